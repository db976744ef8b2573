// Opens the page as it is kept here, with or without a network. All other files, and newer releases,
// are the page's own business.
'use strict';
const PATIENCE = 1500;  // ms

addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(clients.claim()));
addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.respondWith(open(event.request));
});

async function open(request) {
  const kept = caches.match('./');
  // What the last page still writes can hold up the cache for long.
  const late = new Promise((done) => setTimeout(done, PATIENCE));
  return await Promise.race([kept, late]) ?? fetch(request).catch(async () => await kept ?? Response.error());
}
