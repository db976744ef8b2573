// Opens the game's page and that of the licences as they are kept here, with or without a network.
// All other files, and newer releases, are the page's own business.
'use strict';
const PATIENCE = 1500;  // ms

addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(clients.claim()));
addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.respondWith(open(event.request));
});

function open(request) {
  const name = request.url.endsWith('/licences.html') ? 'licences.html' : './';
  const kept = caches.match(name).then((page) => page ?? Promise.reject());
  // What the last page still writes can hold up the cache for long.
  const late = new Promise((done, fail) => setTimeout(fail, PATIENCE));
  return Promise.race([kept, late]).catch(() => Promise.any([kept, fetch(request)]));
}
