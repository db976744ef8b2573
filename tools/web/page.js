// The page around the game: it brings the game's files, keeps the player's, and does what elsewhere
// a phone's system does. src/engine/browser calls `page`; what it offers in turn begins with _page.
'use strict';

const element = (id) => document.getElementById(id);
const canvas = element('canvas'), field = element('field');
const isPhone = matchMedia('(pointer: coarse)').matches;
const isInstalled = !matchMedia('(display-mode: browser)').matches || navigator.standalone === true;
const upright = matchMedia('(orientation: portrait) and (pointer: coarse)');
const seconds = (n) => new Promise((done) => setTimeout(done, n * 1000));

let seen;  // is called with the first picture
const started = new Promise((done) => { seen = done; });

// ---- What the player is told

const spoken = navigator.language.replace('-', '_');
const words = /^es/.test(spoken) ? {}
  : release.words[spoken] ?? release.words[spoken.slice(0, 2)] ?? release.words.en;

function t(text) {
  return words[text] ?? text;
}

function tell(text, button = 'OK', then = () => {}) {
  const told = element('told');
  told.querySelector('p').textContent = text;
  told.querySelector('button').textContent = button;
  told.querySelector('button').onclick = () => { told.hidden = true; then(); };
  told.hidden = false;
}

function giveUp(text, fault) {
  if (fault) console.error(fault);
  running = false;
  tell(text, t('Otra vez'), () => location.reload());
}

// ---- The game's files: once here they stay in the browser's cache, under names that never mean
// another content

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
  const cache = await store, known = await cache?.match(name);
  if (known) return known;
  const lost = () => { connected = false; };
  const silence = setTimeout(lost, PATIENCE * 1000);
  const answer = await fetch(name).finally(() => clearTimeout(silence)).catch((fault) => {
    lost();
    throw fault;
  });
  outdated ||= answer.status === 404;
  connected = !outdated;
  if (!answer.ok) throw new Error(`${name}: ${answer.status}`);
  const copy = cache && answer.clone();
  // Nothing may delay the first picture.
  if (copy) started.then(() => cache.put(name, copy)).then(() => kept.add(name), () => {});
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

// ---- The player's files: one record, written whole or not at all

const HOME = '/libsdl/brambleroam';
let database = null, writing = false, refused = false;

function answerOf(request) {
  return new Promise((done, fail) => {
    request.onsuccess = () => done(request.result);
    request.onerror = () => fail(request.error);
  });
}

async function openDatabase() {
  const request = indexedDB.open('brambleroam', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('player');
  database = await answerOf(request);
  database.onclose = () => { database = null; };
  return database;
}

async function readPlayer() {
  try {
    const table = (await openDatabase()).transaction('player').objectStore('player');
    return await answerOf(table.get('files')) ?? {};
  } catch (fault) {
    console.error(fault);
    refused = true;
    return {};
  }
}

async function writePlayer() {
  writing = false;
  const files = {};
  for (const name of Module.FS.readdir(HOME))
    if (name[0] !== '.') files[name] = Module.FS.readFile(`${HOME}/${name}`);
  try {
    const change = (database ?? await openDatabase())
      .transaction('player', 'readwrite', { durability: 'strict' });
    change.objectStore('player').put(files, 'files');
    await new Promise((done, fail) => {
      change.oncomplete = done;
      change.onabort = () => fail(change.error);
    });
    refused = false;
  } catch (fault) {
    console.error(fault);
    database = null;
    refused = true;
    setTimeout(page.store, 5000);
  }
}

// Only one window writes. One that is just closing may hold on for a moment.
async function takeLock() {
  if (!navigator.locks) return true;
  for (let tries = 0; tries < 10; ++tries) {
    const got = await new Promise((answer) => {
      navigator.locks.request('player', { ifAvailable: true }, (lock) => {
        answer(Boolean(lock));
        return lock && new Promise(() => {});  // until the page is closed
      });
    });
    if (got) return true;
    await seconds(0.1);
  }
  return false;
}

// ---- Pictures and sounds are decoded beside the game, by a worker

let decoder = null;
const pictures = [null];  // by their order; what has been taken is gone
const tapes = [];         // the blocks that have come of each sound

async function startDecoder() {
  const program = await (await loadStart(release.decoder, '')).text();
  decoder = new Worker(URL.createObjectURL(new Blob([program])));
  decoder.onmessage = ({ data }) => (data.picture ? pictures[data.picture] = data : takeBlock(data));
}

function takeBlock(block) {
  const tape = tapes[block.tape];
  if (!tape) return;  // it was closed in the meantime
  --tape.asked;
  if (block.bytes.length) tape.blocks.push(block);
  else tape.over = true;
}

function sendFile(path, wish) {
  decoder.postMessage({ ...wish, path, file: Module.FS.readFile('/game/' + path) });
}

const decoding = {
  pictures,
  orderPicture(path) {
    if (!decoder || !Module.FS.analyzePath('/game/' + path).exists) return 0;
    const picture = pictures.push(null) - 1;
    sendFile(path, { picture });
    return picture;
  },
  hasPicture: (order) => Boolean(pictures[order]),
  takePicture(order) {
    const { bytes } = pictures[order];
    delete pictures[order];
    return bytes;
  },

  openTape(path, loop) {
    const over = !decoder || !Module.FS.analyzePath('/game/' + path).exists;
    const tape = tapes.push({ blocks: [], asked: 0, over }) - 1;
    if (!over) sendFile(path, { tape, loop });
    return tape;
  },
  windTape(tape, blocks) {
    const more = blocks - tapes[tape].asked;
    if (more <= 0) return;
    tapes[tape].asked += more;
    decoder.postMessage({ tape, blocks: more });
  },
  isTapeOver: (tape) => tapes[tape].over,
  blockSize: (tape) => tapes[tape].blocks[0]?.bytes.length,
  blockPart: (tape, what) => tapes[tape].blocks[0][what],
  takeBlock: (tape) => tapes[tape].blocks.shift().bytes,
  closeTape(tape) {
    delete tapes[tape];
    decoder?.postMessage({ tape });
  },
};

// ---- What the game asks for

const page = {
  ...decoding,
  isPhone,
  hasTouch: navigator.maxTouchPoints > 0,
  mayBeHeard: () => touched && decoder !== null,
  isAlone: true,
  arrivals: 0,
  tell,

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
  // All that is written in one go becomes one record. False when the last one was refused.
  store() {
    if (!writing) queueMicrotask(writePlayer);
    writing = true;
    return !refused;
  },

  inset: (side) => parseFloat(getComputedStyle(element('notch'))[`padding${side}`]),
  leave: () => history.back(),
  vibrate: (length) => navigator.vibrate?.(length * 1000),
  keepScreenOn(on) {
    awake = on;
    stayAwake();
  },

  // Phones bring up their keyboard for a field of the page only, so one lies over the game's. Its
  // right end stays free for the cross there.
  startTyping(x, y, w, h) {
    if (!isPhone) return;
    const wide = innerWidth, high = innerHeight;
    Object.assign(field.style, { left: `${x * wide}px`, top: `${y * high}px`,
      width: `${w * wide - h * high}px`, height: `${h * high}px` });
    field.hidden = false;
    field.value = typed = FILLER;
    field.focus();
  },
  stopTyping: () => field.blur(),
  paste: () => navigator.clipboard?.readText().then(type, () => {}),
  copy: (text) => navigator.clipboard?.writeText(text).catch(() => {}),
};

let awake = false, wakeLock = null;
async function stayAwake() {
  if (awake && !document.hidden) wakeLock = await navigator.wakeLock?.request('screen').catch(() => null);
  if (!awake) wakeLock?.release();
}

// ---- Typing: what changes in the field goes on to the game

const FILLER = ' ';  // phones don't tell of the delete key in an empty field
let typed = FILLER;

const press = (key) => Module.ccall('page_pressed', null, ['string'], [key]);
const type = (text) => Module.ccall('page_typed', null, ['string'], [text]);

field.addEventListener('input', (event) => {
  const before = Array.from(typed), after = Array.from(field.value);
  let same = 0;
  while (same < before.length && before[same] === after[same]) ++same;
  for (let i = same; i < before.length; ++i) press('Backspace');
  const added = after.slice(same).join('');
  if (added === '\n') press('Return');
  else if (added) type(added);
  if (!event.isComposing && (added === '\n' || !field.value)) field.value = FILLER;
  typed = field.value;
});
field.addEventListener('blur', () => {
  field.hidden = true;
  scrollTo(0, 0);  // back from where the keyboard has pushed it
});
for (const kind of ['keydown', 'keypress', 'keyup'])
  field.addEventListener(kind, (event) => event.stopPropagation());

// ---- Frames

let running = false, touched = false;
let graphics = null;

function frame() {
  if (!running || upright.matches || graphics.isContextLost()) return;
  try {
    Module._page_frame();
  } catch (fault) {
    giveUp(t('El juego se ha parado por un fallo. Lo que habías guardado sigue ahí.'), fault);
  }
}

function keepRunning() {
  requestAnimationFrame(keepRunning);
  frame();
}

// Browsers allow sound, full screen, the keyboard and the clipboard only while they tell of a
// touch, so the game hears of it at once.
function touch() {
  if (!running) return;
  touched = true;
  if (!history.state) history.pushState('game', '');  // for the back button
  if (isPhone && !isInstalled && !document.fullscreenElement && field.hidden)
    document.documentElement.requestFullscreen?.({ navigationUI: 'hide' })
      .then(() => screen.orientation.lock('landscape')).catch(() => {});
  if (window.AL?.currentCtx && !AL.paused) AL.currentCtx.audioCtx.resume();
  frame();
}

function hide(hidden) {
  if (!running) return;
  Module._page_hidden(hidden);
  Module._page_frame();  // none comes by itself any more, and the game has to save
  stayAwake();
}

function listen() {
  for (const kind of ['touchend', 'mouseup', 'keydown']) addEventListener(kind, touch);
  addEventListener('popstate', () => press('AC Back'));
  // In full screen the back button only ends that.
  addEventListener('fullscreenchange', () => document.fullscreenElement || press('AC Back'));
  document.addEventListener('visibilitychange', () => hide(document.hidden));
  upright.addEventListener('change', () => hide(upright.matches));
  // SDL asks for the canvas's size only when the window's has changed.
  new ResizeObserver(() => dispatchEvent(new Event('resize'))).observe(canvas);
  new ResizeObserver(() => Module._page_turned()).observe(element('notch'));
  canvas.addEventListener('webglcontextrestored', () => Module._page_lost_graphics());
}

function askToTurn() {
  element('turn').querySelector('p').textContent = t('Gira el teléfono para jugar.');
  element('turn').hidden = !upright.matches;
}

// ---- The start

// The compiled script looks for this name.
var Module = { canvas, noInitialRun: true };

function runScript(text) {
  return new Promise((done) => {
    Module.onRuntimeInitialized = done;
    const script = document.createElement('script');
    script.src = URL.createObjectURL(new Blob([text]));
    document.head.append(script);
  });
}

async function start() {
  askToTurn();
  upright.addEventListener('change', askToTurn);
  canvas.addEventListener('webglcontextlost', (event) => event.preventDefault());
  const program = loadStart(release.program, 'application/wasm').then(WebAssembly.compileStreaming);
  Module.instantiateWasm = (imports, done) => {
    program.then((module) => WebAssembly.instantiate(module, imports)).then(done);
    return {};
  };
  const script = loadStart(release.script, 'text/javascript').then((answer) => answer.text());
  const first = loadStart(release.first, '').then((answer) => answer.arrayBuffer());
  const others = Promise.all([readPlayer(), takeLock(), listKept()]);
  // The graphics take a while to wake up, too.
  graphics = canvas.getContext('webgl2', { alpha: false, antialias: false, depth: false });
  if (!graphics)
    return giveUp(t('Este navegador no ofrece WebGL 2, y sin él el juego no se puede ver. Actualízalo o prueba con otro.'));

  try {
    await Promise.all([program, script, first]);
  } catch (fault) {
    return giveUp(t('No se ha podido traer el juego. Comprueba la conexión y prueba otra vez.'), fault);
  }
  await runScript(await script);
  const [player, alone] = await others;
  page.isAlone = alone;
  unpack(await first);
  packs = JSON.parse(Module.FS.readFile('/game/packs.json', { encoding: 'utf8' }));
  Module.FS.mkdirTree(HOME);
  new FontFace('Game', Module.FS.readFile('/game/fonts/PixelifySansFix.ttf')).load()
    .then((face) => document.fonts.add(face), console.error);
  for (const name in player) Module.FS.writeFile(`${HOME}/${name}`, player[name]);

  running = true;
  Module.callMain();
  listen();
  frame();
  keepRunning();
  element('start').hidden = true;
  performance.mark('first picture');
  seen();
  await startDecoder().catch(console.error);
  navigator.storage?.persist?.();
  await keepRelease();
  await bringAhead();
}

start().catch((fault) => (running ? console.error(fault)
  : giveUp(t('El juego no ha podido empezar en este navegador. Actualízalo o prueba con otro.'), fault)));
