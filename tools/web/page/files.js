// The game's files. Once here they stay in the browser's cache, under names that never mean another
// content, so that the next start needs no network.

const store = 'caches' in window ? caches.open('game').catch(() => null) : Promise.resolve(null);
const PATIENCE = 6;  // seconds: a network that doesn't answer is none
const kept = new Set();  // names in that cache
let connected = navigator.onLine;
let outdated = false;  // the server has a newer release, and nothing for this one any more

async function listKept() {
  for (const request of await (await store)?.keys() ?? [])
    kept.add(new URL(request.url).pathname.split('/').slice(-2).join('/'));
}

async function load(name) {
  const find = async () => (await store)?.match(name);
  // At the first visit nothing is kept yet, and the first picture doesn't wait for a look there.
  const isFirstVisit = !navigator.serviceWorker?.controller && !kept.size;
  const known = isFirstVisit ? null : await find();
  if (known) return known;
  const lost = () => { connected = false; };
  const silence = setTimeout(lost, PATIENCE * 1000);
  const answer = await fetch(name).finally(() => clearTimeout(silence)).catch(async (fault) => {
    lost();
    const old = await find();
    if (old) return old;
    throw fault;
  });
  outdated ||= answer.status === 404;
  connected = !outdated;
  if (!answer.ok) throw new Error(`${name}: ${answer.status}`);
  const copy = answer.clone();
  // Nothing may delay the first picture.
  started.then(async () => {
    await (await store).put(name, copy);
    kept.add(name);
  }).catch(() => {});  // then it isn't there without a network
  return answer;
}

// What every start needs comes packed where the browser can unpack it.
async function loadStart(name, kind) {
  const packed = 'DecompressionStream' in window;
  const answer = await load(packed ? name + '.z' : name);
  const bar = element('start').querySelector('progress');
  const count = new TransformStream({
    transform(bytes, to) {
      bar.value += bytes.length / release.size;
      to.enqueue(bytes);
    },
  });
  let bytes = answer.body.pipeThrough(count);
  if (packed) bytes = bytes.pipeThrough(new DecompressionStream('gzip'));
  return new Response(bytes, { headers: { 'content-type': kind } });
}

function unpack(bytes) {
  const size = new DataView(bytes).getUint32(0, true);
  const list = JSON.parse(new TextDecoder().decode(new Uint8Array(bytes, 4, size)));
  let at = 4 + size;
  for (const [name, length, like, from] of list) {
    let content = new Uint8Array(bytes, at, length);
    at += length;
    if (like) {
      const whole = Module.FS.readFile('/game/' + like);
      whole.set(content, from);
      content = whole;
    }
    Module.FS.mkdirTree('/game/' + name.slice(0, name.lastIndexOf('/')));
    Module.FS.writeFile('/game/' + name, content, { canOwn: true });
  }
}

let packs = {};  // the beginning of a file's path to the name of its pack
const here = new Set(), coming = new Set();

function packOf(path) {
  for (let start = path; start; start = start.slice(0, Math.max(start.search(/[/_][^/_]*$/), 0)))
    if (packs[start]) return packs[start];
}

async function bring(pack) {
  coming.add(pack);
  while (!here.has(pack) && !outdated) {
    try {
      unpack(await (await load(pack)).arrayBuffer());
      here.add(pack);
      page.arrivals++;
    } catch {
      await Promise.race([seconds(5), new Promise((done) => addEventListener('online', done))]);
    }
  }
}

// So that the next start needs no network, and what is no longer used makes room.
async function keepRelease() {
  const cache = await store;
  if (!cache) return;
  const names = [release.program, release.script, release.first, release.decoder]
    .flatMap((name) => [name, name + '.z']);
  const answer = await fetch('./', { cache: 'no-cache' }), text = await answer.text();
  // The server may already have the next release, of which nothing is here yet.
  if (answer.ok && names.every((name) => name.endsWith('.z') || text.includes(name)))
    await cache.put('./', new Response(text, { headers: { 'content-type': 'text/html' } }));
  const used = new Set([...names, ...Object.values(packs)]);
  for (const name of kept)
    if (page.isAlone && name.startsWith('files/') && !used.has(name)) await cache.delete(name);
  await navigator.serviceWorker?.register('worker.js');
}

// A run comes to caves and shops only after a while, but then their walls have to be there.
function bringPlaces() {
  for (const start in packs) if (/world|shop/.test(start)) page.fetch(start);
}

// Creatures and effects are fetched ahead, one by one, where that costs the player nothing. Music
// and far scripts are large and wait until they are wanted.
async function bringAhead() {
  const network = navigator.connection;
  const free = network ? !network.saveData && network.type !== 'cellular' : isInstalled;
  if (!free || !await store) return;
  await seconds(5);
  for (const [start, pack] of Object.entries(packs))
    if (/vorlan|sfx/.test(start) && !kept.has(pack)) await (await load(pack)).arrayBuffer();
}

Object.assign(page, {
  arrivals: 0,

  has(path) {
    const pack = packOf(path);
    return !pack || here.has(pack);
  },
  // True when there is nothing to wait for.
  fetch(path) {
    const pack = packOf(path);
    if (!page.has(path) && !coming.has(pack)) bring(pack);
    return page.has(path);
  },
  lacks(path) {
    const pack = packOf(path);
    return !page.has(path) && !connected && !kept.has(pack);
  },
});
