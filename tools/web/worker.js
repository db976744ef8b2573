// Opens the page where there is no network. All other files are the page's own business.
'use strict';
const PATIENCE = 1500;  // ms for a network that doesn't answer

addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(clients.claim()));
addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.respondWith(open(event.request));
});

async function open(request) {
  const kept = await caches.match('./');
  if (!kept) return fetch(request);
  const fresh = fetch(request, { cache: 'no-cache' }).then((answer) => (answer.ok ? answer : kept));
  const enough = new Promise((done) => setTimeout(done, PATIENCE, kept));
  return Promise.race([fresh, enough]).catch(() => kept);
}
