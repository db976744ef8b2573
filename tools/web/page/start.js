// Starts the game and calls it for each frame. The game calls the methods of `page`, which are in
// these files; the functions it exports in src/engine/browser begin with _page.

const canvas = element('canvas');
const upright = matchMedia('(orientation: portrait) and (pointer: coarse)');

let seen;  // called when the first frame is shown
const started = new Promise((done) => { seen = done; });

function seconds(n) {
  return new Promise((done) => setTimeout(done, n * 1000));
}

// ---- Frames

const STOPPED = t('El juego se ha parado por un fallo. Lo que habías guardado sigue ahí.');
let running = false;
let graphics = null;
let lost = false;  // the WebGL context was lost, until the browser restores it
let isUpright = upright.matches;  // cached, because asking the browser in each frame is slow
upright.addEventListener('change', () => { isUpright = upright.matches; });

// `now` is the start of the display's frame, which is more regular than the time of the call.
function frame(now = performance.now()) {
  if (running && !isUpright && !lost) runFrame(now);
}

function runFrame(now = performance.now()) {
  try {
    Module._page_frame(now / 1000);
  } catch (fault) {
    giveUp(STOPPED, fault);
  }
}

function keepRunning(now) {
  requestAnimationFrame(keepRunning);
  frame(now);
}

// Usually the context is restored automatically, but in some browsers only when the page is visible
// again.
async function waitForGraphics() {
  await seconds(10);
  if (graphics.isContextLost() && !document.hidden) giveUp(STOPPED);
}

let full = false;  // in full screen: its end means that the back button was pressed
const seeFull = () => { full = !document.hidden && Boolean(document.fullscreenElement); };

function hide(hidden) {
  if (!running) return;
  // Changing to another tab also ends it, but the event only arrives when the page is visible
  // again.
  full = false;
  if (!hidden) seconds(0.5).then(seeFull);
  Module._page_hidden(hidden);
  if (hidden) runFrame();  // hidden pages get no frames, but the game has to save
  else if (graphics.isContextLost()) waitForGraphics();
  stayAwake();
}

function seeWhoLooks() {
  hide(document.hidden || upright.matches);
}

// The keys that reload the page, fill the screen and zoom.
function isForBrowser({ key, ctrlKey, metaKey }) {
  return /^F(5|11)$/.test(key) || ((ctrlKey || metaKey) && /^[r0=+-]$/i.test(key));
}

function listenToKeys() {
  // SDL would take all of them.
  addEventListener('keydown', (event) => isForBrowser(event) && event.stopPropagation(), true);
  addEventListener('keyup', (event) => event.key === 'Meta' && Module._page_released_command());
  // While the browser's menu is open, it doesn't tell which keys are released.
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
}

// The game's signs show what is printed on the letter keys, where the browser knows.
async function labelKeys() {
  for (const [code, letter] of await navigator.keyboard.getLayoutMap())
    if (/^Key.$/.test(code) && /^\p{L}$/u.test(letter))
      Module.ccall('page_labelled', null, ['string', 'number'], [code[3], letter.codePointAt(0)]);
}

function listen() {
  if (page.isAlone && windows) windows.onmessage = giveWay;
  listenToKeys();
  labelKeys().catch(() => {});
  for (const kind of ['touchend', 'mouseup', 'keydown']) addEventListener(kind, touch);
  addEventListener('popstate', () => press('AC Back'));
  // In full screen browsers only leave that mode when the back button is pressed, so the game gets
  // the press here.
  addEventListener('fullscreenchange', () => {
    if (full && !document.fullscreenElement) press('AC Back');
    seeFull();
  });
  document.addEventListener('visibilitychange', seeWhoLooks);
  upright.addEventListener('change', seeWhoLooks);
  // SDL asks for the canvas's size only when the window's has changed.
  new ResizeObserver(() => dispatchEvent(new Event('resize'))).observe(canvas);
  new ResizeObserver(() => Module._page_turned()).observe(element('notch'));
}

function askToTurn() {
  element('turn').querySelector('p').textContent = canTurn
    ? t('Gira la pantalla, o tócala, para jugar.')
    : t('Gira la pantalla para jugar. ¿No gira? Quita el bloqueo de rotación.');
  element('turn').hidden = !upright.matches;
  element('turn').onclick = fillScreen;
}

// ---- The start

// The compiled script expects this name.
var Module = { canvas, noInitialRun: true };

// Loads the game's file system. The program then starts by itself, once it is loaded too.
async function runScript(answer) {
  const script = document.createElement('script');
  script.src = URL.createObjectURL(await answer.blob());
  document.head.append(script);
  await new Promise((done) => { script.onload = done; });
}

async function unpackFirst(answer, script) {
  const bytes = await answer.arrayBuffer();
  await script;
  HEAP8 ??= new Int8Array();  // writing a file needs the program's memory, which is created later
  unpack(bytes);
  packs = JSON.parse(Module.FS.readFile('/game/packs.json', { encoding: 'utf8' }));
  Module.FS.mkdirTree(HOME);
  new FontFace('Game', Module.FS.readFile('/game/fonts/PixelifySansFix.ttf')).load()
    .then((face) => document.fonts.add(face), console.error);
}

async function start() {
  // Small files are loaded first, and prepared while the program is still being downloaded.
  const program = loadStart(release.program, 'application/wasm').then(WebAssembly.compileStreaming);
  const ready = new Promise((done, fail) => {
    Module.onRuntimeInitialized = done;
    Module.instantiateWasm = (imports, take) => {
      program.then((module) => WebAssembly.instantiate(module, imports)).then(take).catch(fail);
      return {};
    };
  });
  const script = loadStart(release.script, 'text/javascript').then(runScript);
  const first = loadStart(release.first, '').then((answer) => unpackFirst(answer, script));
  // Another window may still be saving while it closes.
  const others = takeLock().then((alone) => Promise.all([alone, alone && readPlayer(true), listKept()]));
  askToTurn();
  upright.addEventListener('change', askToTurn);
  canvas.addEventListener('webglcontextlost', (event) => {
    event.preventDefault();  // or they would never come back
    lost = true;
    waitForGraphics();
  });
  canvas.addEventListener('webglcontextrestored', () => {
    lost = false;
    if (running) Module._page_restored_graphics();
  });
  // The graphics take a while to wake up, too.
  graphics = canvas.getContext('webgl2', { alpha: false, antialias: false, depth: false });
  if (!graphics)
    return tell(t('Este navegador no ofrece WebGL 2, y sin él el juego no se puede ver. Actualízalo o prueba con otro.'), '');

  try {
    await Promise.all([program, script, first]);
  } catch (fault) {
    if (fault instanceof WebAssembly.CompileError) throw fault;
    if (outdated && await forgetPage()) return location.reload();  // to the newest
    return giveUp(t('No se ha podido traer el juego. Comprueba la conexión y prueba otra vez.'), fault);
  }
  let [alone, player] = await others;
  if (!alone) {
    alone = await takeOver();
    player = await readPlayer(alone);
  }
  await ready;
  for (const name in player) Module.FS.writeFile(`${HOME}/${name}`, player[name]);

  while (lost) await seconds(0.1);
  if (!page.isAlone) return;  // the player has continued in another window
  page.isAlone = alone;
  Module.callMain();
  running = true;
  listen();
  frame();
  requestAnimationFrame(keepRunning);
  element('start').hidden = true;
  performance.mark('first picture');
  seen();
  // Starting the sound blocks a browser for up to 0.1 s: better now than when the player begins to
  // steer.
  if (window.AudioContext) new AudioContext().close();
  seconds(5).then(bringSoon);  // sounds and the first creatures have priority
  await startDecoder();
  await insistOnKeeping();
  performance.mark('up to date');
  await bringAhead();
}

start().catch(async (fault) => {
  if (!element('start').hidden) await Promise.race([forgetFaulty(), seconds(PATIENCE)]).catch(() => {});
  if (element('start').hidden) console.error(fault);
  else giveUp(t('El juego no ha podido empezar en este navegador. Actualízalo o prueba con otro.'), fault);
});
