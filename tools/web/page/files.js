// Downloads the game's files. They are kept in the browser's cache, under names that depend on
// their content, so that the next start needs no network.

const store = 'caches' in window ? caches.open('brambleroam').catch(() => null) : Promise.resolve(null);
const PATIENCE = 6;  // seconds without an answer after which the network counts as missing
const SILENCE = 20;  // seconds without progress after which a download is given up
const kept = new Set();  // names in that cache
const storing = [];      // promises of the files that are being stored
let connected = navigator.onLine;
let outdated = false;  // the server has a newer release, and no longer the files of this one
addEventListener('online', () => { connected = !outdated; });

// A broken cache is treated as empty.
async function findKept(name) {
  return (await store)?.match(name).catch(() => null);
}

async function listKept() {
  for (const request of await (await store)?.keys().catch(() => []) ?? [])
    kept.add(new URL(request.url).pathname.split('/').slice(-2).join('/'));
}

// Some servers send an HTML page instead of an error.
function isFile(answer) {
  return answer.ok && !answer.headers.get('content-type')?.startsWith('text/html');
}

let heard = 0;  // how often something has come, of any file: servers may send one after the other

// Fails when the download stalls. Only counts time during which the page is active.
async function unlessSilent(piece, stop) {
  let clock, silence = 0, last = heard;
  const end = new Promise((done, fail) => {
    clock = setInterval(() => {
      silence = heard === last ? silence + 1 : 0;
      last = heard;
      if (silence < SILENCE) return;
      connected = false;
      fail(new TypeError('The network is silent.'));
      stop.abort();
    }, 1000);
  });
  try {
    const come = await Promise.race([piece, end]);
    ++heard;
    return come;
  } finally {
    clearInterval(clock);
  }
}

// `early` is the response, if it was requested already.
async function download(name, early) {
  const stop = new AbortController();
  const answer = await unlessSilent(early ?? fetch(name, { signal: stop.signal }), stop);
  const reader = answer.body.getReader();
  const body = new ReadableStream({
    async pull(to) {
      const { done, value } = await unlessSilent(reader.read(), stop);
      if (done) to.close();
      else to.enqueue(value);
    },
  });
  return new Response(body, answer);
}

async function load(name) {
  const early = asked[name];
  delete asked[name];
  const known = early ? null : await findKept(name);
  if (known) return known;
  const disconnect = () => { connected = false; };
  const late = setTimeout(disconnect, PATIENCE * 1000);
  const answer = await download(name, early).finally(() => clearTimeout(late)).catch(async (fault) => {
    disconnect();
    const old = await findKept(name);
    if (old) return old;
    throw fault;
  });
  const found = isFile(answer);
  outdated ||= !found && (answer.ok || answer.status === 404);  // others may only be busy
  connected = found && !outdated;
  if (!found) throw new Error(`${name}: ${answer.status}`);
  const copy = answer.clone();
  // Must not delay the first frame.
  storing.push(started.then(() => keep(name, copy)).catch(() => {}));
  return answer;
}

async function keep(name, answer) {
  await (await store).put(name, answer);
  kept.add(name);
}

async function forget(name) {
  kept.delete(name);
  await (await store)?.delete(name);
}

// Files that every start needs are compressed, if the browser can decompress them.
async function loadStart(name, kind) {
  const answer = await load(startFile(name));
  const bars = document.querySelectorAll('progress');
  const count = new TransformStream({
    transform(bytes, to) {
      for (const bar of bars) bar.value += bytes.length / release.size;
      to.enqueue(bytes);
    },
  });
  let bytes = answer.body.pipeThrough(count);
  if (packed) {
    const unpacker = new DecompressionStream('gzip');
    bytes.pipeTo(unpacker.writable).catch(() => forget(startFile(name)));  // the next one may be whole
    bytes = unpacker.readable;
  }
  return new Response(bytes, { headers: { 'content-type': kind } });
}

const contents = new Map();  // of the game's files, by their paths

function unpack(bytes) {
  const size = new DataView(bytes).getUint32(0, true);
  const list = JSON.parse(new TextDecoder().decode(new Uint8Array(bytes, 4, size)));
  let at = 4 + size;
  for (const [name, length, like, from] of list) {
    let content = new Uint8Array(bytes, at, length);
    at += length;
    if (like) {
      const whole = contents.get(like).slice();
      whole.set(content, from);
      content = whole;
    }
    contents.set(name, content);
    Module.FS.mkdirTree('/game/' + name.slice(0, name.lastIndexOf('/')));
    Module.FS.writeFile('/game/' + name, content, { canOwn: true });
  }
}

function networkIsFree() {
  const network = navigator.connection;
  return network ? !network.saveData && network.type !== 'cellular' : isInstalled;
}

const CREATURE = /^assets\/vorlan\//, LARGE = /^assets\/(vorlan|larger)\/|^audio\/mus_/;

// `names` maps path prefixes to packs; `soon` and `ahead` are lists of such prefixes.
let packs = { names: {}, soon: [], ahead: [] };
const here = new Set(), coming = new Set();

function packOf(path) {
  let start = path;
  while (start && !packs.names[start])
    start = start.slice(0, Math.max(start.lastIndexOf('/'), start.lastIndexOf('_'), 0));
  return packs.names[start];
}

const once = (event) => new Promise((done) => addEventListener(event, done, { once: true }));
let reconnection = null;  // all missing files wait for the same one

// Until the server answers in any way: not every one knows HEAD.
async function reconnect() {
  let answer = null;
  while (!answer) {
    await Promise.race([seconds(5), once('online')]);
    const stop = new AbortController();
    const question = fetch('./', { method: 'HEAD', cache: 'no-store', signal: stop.signal });
    answer = await unlessSilent(question, stop).catch(() => null);
  }
}

function networkMayBeBack() {
  reconnection ??= reconnect().finally(() => { reconnection = null; });
  return reconnection;
}

// Retries until the network works. Undefined if the server no longer has the file.
async function insistOn(pack) {
  while (!outdated || kept.has(pack)) {
    try {
      return await (await load(pack)).arrayBuffer();
    } catch {
      await networkMayBeBack();
    }
  }
}

async function bring(pack) {
  coming.add(pack);
  while (!here.has(pack)) {
    const bytes = await insistOn(pack);
    if (!bytes) return;
    try {
      unpack(bytes);
      here.add(pack);
      page.arrivals++;
      dispatchEvent(new Event('arrival'));
    } catch (fault) {
      console.error(fault);
      await Promise.all([forget(pack), seconds(5)]);  // the next one may be whole
    }
  }
}

async function whenHere(path) {
  while (!page.fetch(path)) await once('arrival');
}

// Caves and shops are only needed later in a run, but then their pictures must be available at
// once.
function bringSoon() {
  packs.soon.forEach(page.fetch);
}

// Downloads creatures and effects in advance, one by one, if the connection isn't metered. Music
// and the fonts of other scripts are large, and only downloaded when needed.
async function bringAhead() {
  if (!networkIsFree() || !await store) return;
  await seconds(5);
  for (const pack of packs.ahead.map(packOf)) {
    if (kept.has(pack)) continue;
    await insistOn(pack);
    await Promise.all(storing);
    if (!kept.has(pack)) return;  // there is no room for more
  }
}

Object.assign(page, {
  arrivals: 0,

  has(path) {
    const pack = packOf(path);
    return !pack || here.has(pack);
  },
  isComing: (path) => page.has(path) || coming.has(packOf(path)),
  // True if the file is available or known to be missing; otherwise it starts the download.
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
