// Starts the game and calls it for each frame. src/engine/browser is its side of the page: the game
// calls `page`, whose parts stand in these files, and what it offers in turn begins with _page.

const canvas = element('canvas');
const upright = matchMedia('(orientation: portrait) and (pointer: coarse)');

let seen;  // is called with the first picture
const started = new Promise((done) => { seen = done; });

function seconds(n) {
  return new Promise((done) => setTimeout(done, n * 1000));
}

// ---- Frames

const STOPPED = t('El juego se ha parado por un fallo. Lo que habías guardado sigue ahí.');
let running = false;
let graphics = null;
let lost = false;  // the graphics, until the browser brings them back
let isUpright = upright.matches;  // to ask the browser would take long in each frame
upright.addEventListener('change', () => { isUpright = upright.matches; });

// `now` is when the display's frame began, which is more even than the calls.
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

// Mostly they come back by themselves, but some only when the page is seen again.
async function waitForGraphics() {
  await seconds(10);
  if (graphics.isContextLost() && !document.hidden) giveUp(STOPPED);
}

let full = false;  // the whole screen is the game's, and its end means the back button
const seeFull = () => { full = !document.hidden && Boolean(document.fullscreenElement); };

function hide(hidden) {
  if (!running) return;
  // Another tab ends that, too, but the page hears of it only after it is seen again.
  full = false;
  if (!hidden) seconds(0.5).then(seeFull);
  Module._page_hidden(hidden);
  if (hidden) runFrame();  // none comes by itself any more, and the game has to save
  else if (graphics.isContextLost()) waitForGraphics();
  stayAwake();
}

function seeWhoLooks() {
  hide(document.hidden || upright.matches);
}

function listen() {
  if (page.isAlone && windows) windows.onmessage = giveWay;
  for (const kind of ['touchend', 'mouseup', 'keydown']) addEventListener(kind, touch);
  addEventListener('popstate', () => press('AC Back'));
  // In full screen the back button only ends that.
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

// The compiled script looks for this name.
var Module = { canvas, noInitialRun: true };

// Brings the game's file system. The program starts by itself when it has come, too.
async function runScript(answer) {
  const script = document.createElement('script');
  script.src = URL.createObjectURL(await answer.blob());
  document.head.append(script);
  await new Promise((done) => { script.onload = done; });
}

async function unpackFirst(answer, script) {
  const bytes = await answer.arrayBuffer();
  await script;
  HEAP8 ??= new Int8Array();  // writing a file looks at the program's memory, which comes later
  unpack(bytes);
  packs = JSON.parse(Module.FS.readFile('/game/packs.json', { encoding: 'utf8' }));
  Module.FS.mkdirTree(HOME);
  new FontFace('Game', Module.FS.readFile('/game/fonts/PixelifySansFix.ttf')).load()
    .then((face) => document.fonts.add(face), console.error);
}

async function start() {
  // What is small comes first and is made ready while the program is still on its way.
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
  // Another window that is just closing may still write.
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
  if (!page.isAlone) return;  // the player has gone on in another window meanwhile
  page.isAlone = alone;
  Module.callMain();
  running = true;
  listen();
  frame();
  requestAnimationFrame(keepRunning);
  element('start').hidden = true;
  performance.mark('first picture');
  seen();
  // A browser's sound takes up to 0.1 s to wake, and all stands still meanwhile: better now than
  // when the player begins to steer.
  if (window.AudioContext) new AudioContext().close();
  seconds(5).then(bringSoon);  // the sounds and the first creatures go before
  await startDecoder();
  navigator.storage?.persist?.();
  await insistOnKeeping();
  performance.mark('up to date');
  await bringAhead();
}

start().catch(async (fault) => {
  if (!element('start').hidden) await Promise.race([forgetFaulty(), seconds(PATIENCE)]).catch(() => {});
  if (element('start').hidden) console.error(fault);
  else giveUp(t('El juego no ha podido empezar en este navegador. Actualízalo o prueba con otro.'), fault);
});
