// Opens the page as it is kept here, with or without a network. All other files, and newer releases,
// are the page's own business.
'use strict';

addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(clients.claim()));
addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate')
    event.respondWith(caches.match('./').then((kept) => kept ?? fetch(event.request)));
});
