// Updates, and the release that starts without a network.

// False if the server doesn't have one of them.
async function keepAll(names) {
  for (const name of names) {
    if (kept.has(name)) continue;
    const file = await download(name);
    if (!isFile(file)) return false;
    await keep(name, file);
  }
  return true;
}

// Files in the cache that an update changes. On a metered connection only one creature, and no
// music.
function successorsIn(names) {
  const changed = Object.entries(names)
    .filter(([start, pack]) => pack !== packs.names[start] && kept.has(packs.names[start]));
  const someone = changed.find(([start]) => CREATURE.test(start));
  return changed.filter((one) => networkIsFree() || one === someone || !LARGE.test(one[0]))
    .map(([, pack]) => pack);
}

// The next start uses the cached page and needs no network. A newer release replaces it once all
// files that it needs to start are cached, with those that the player already had offline.
async function keepRelease() {
  const cache = await store;
  if (!cache) return;
  await Promise.all(storing);
  const answer = await download('./', fetch('./', { cache: 'no-cache' })), text = await answer.text();
  const newest = answer.ok && /const release = (.*);/.exec(text)?.[1];
  if (!newest) return;
  const { program, script, first, decoder, packs: list } = JSON.parse(newest);
  const needed = [...[program, script, first, decoder].map(startFile), list];
  if (!await keepAll(needed)) return;
  const { names } = await (await cache.match(list)).json();
  if (!await keepAll(successorsIn(names))) return;
  await cache.put('./', new Response(text, { headers: { 'content-type': 'text/html' } }));
  // This page has one name in all releases.
  if (newest !== JSON.stringify(release) || !await cache.match('licences.html')) {
    const licences = await download('licences.html', fetch('licences.html', { cache: 'no-cache' }));
    if (licences.ok) await cache.put('licences.html', licences);
  }
  // Registered only once: browsers look for a newer worker by themselves.
  const workers = navigator.serviceWorker;
  if (workers && !workers.controller) workers.register('worker.js').catch(console.error);
  if (newest !== JSON.stringify(release) || !page.isAlone) return;  // this page still needs its own
  const used = new Set([...needed, ...Object.values(names)]);
  for (const name of kept) if (name.startsWith('files/') && !used.has(name)) await forget(name);
}

async function insistOnKeeping() {
  try {
    await keepRelease();
  } catch (fault) {
    // Only these are network errors. The second one occurs if a download is interrupted while it is
    // being stored.
    if (!(fault instanceof TypeError) && fault.name !== 'NetworkError') throw fault;
    await networkMayBeBack();
    await insistOnKeeping();
  }
}

// For when the browser has deleted files that the cached page needs, and the server only has newer
// ones. Returns whether this was the cached page.
async function forgetPage() {
  const text = await (await findKept('./'))?.text();
  return Boolean(text?.includes(release.program)) && (await store).delete('./');
}

// A cached release that can't start must not stay if the server has another one.
async function forgetFaulty() {
  const newest = await fetch('./', { cache: 'no-store' }), old = await findKept('./');
  if (old && newest.ok && await newest.text() !== await old.text()) await forgetPage();
}
