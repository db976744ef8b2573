// Features of phones: on-screen keyboard, notch, back button, full screen, wake lock.

const isPhone = matchMedia('(pointer: coarse)').matches;
const isInstalled = !matchMedia('(display-mode: browser)').matches || navigator.standalone === true;
const canTurn = isPhone && !isInstalled && document.fullscreenEnabled && 'lock' in screen.orientation;

// Browsers only allow sound, full screen, the keyboard and the clipboard during a touch event, so
// the game handles it at once.
function touch() {
  if (!running) return;
  // For the back button, which may be pressed twice between two touches.
  for (let left = history.state ?? 0; left < 2;) history.pushState(++left, '');
  if (field.hidden) fillScreen();
  if (!speaker) openSpeaker();
  else if (!silent) speaker.resume();
  frame();
}

// The system has cancelled a touch, which SDL would report as lifted.
addEventListener('touchcancel', () => running && Module._page_cancelled_touches(), true);

function fillScreen() {
  if (isPhone && !isInstalled && !document.fullscreenElement)
    document.documentElement.requestFullscreen?.({ navigationUI: 'hide' })
      .then(() => screen.orientation.lock('landscape')).catch(() => {});
}

let awake = false, wakeLock = null, lockSettled = Promise.resolve();
async function settleLock() {
  const held = wakeLock && !wakeLock.released;  // hidden pages lose it
  if (awake && !document.hidden && !held)
    wakeLock = await navigator.wakeLock?.request('screen').catch(() => null);
  if (!awake) await wakeLock?.release();
}

// One request after the other, or a second lock would replace one that is never released.
function stayAwake() {
  lockSettled = lockSettled.then(settleLock);
}

// ---- Typing: what changes in a field of the page goes on to the game

const field = element('field');
const FILLER = ' ';  // phones send no event for the delete key in an empty field
let typed = FILLER;

const press = (key) => Module.ccall('page_pressed', null, ['string'], [key]);
const AT_ONCE = 1000;  // characters: the program's stack is small
function type(letters) {
  for (let i = 0; i < letters.length; i += AT_ONCE)
    Module.ccall('page_typed', null, ['string'], [letters.slice(i, i + AT_ONCE).join('')]);
}

field.addEventListener('input', (event) => {
  const before = Array.from(typed), after = Array.from(field.value);
  let same = 0;
  while (same < before.length && before[same] === after[same]) ++same;
  for (let i = same; i < before.length; ++i) press('Backspace');
  const added = after.slice(same), isEnter = added.join('') === '\n';
  if (isEnter) press('Return');
  else type(added);
  if (!event.isComposing && (isEnter || !field.value)) field.value = FILLER;
  typed = field.value;
});
field.addEventListener('blur', () => {
  field.hidden = true;
  scrollTo(0, 0);  // undoes the scrolling caused by the keyboard
});
for (const kind of ['keydown', 'keypress', 'keyup'])
  field.addEventListener(kind, (event) => event.stopPropagation());

// ---- What the game asks for

Object.assign(page, {
  isPhone,
  hasTouch: navigator.maxTouchPoints > 0,
  inset: (side) => parseFloat(getComputedStyle(element('notch'))[`padding${side}`]),
  leave() {
    const depth = history.state ?? 0;
    history.go(-1 - depth);
    // Does nothing if there is no previous page. Then at least the next press leaves the game.
    if (depth) seconds(1).then(() => history.state === depth && history.go(-depth));
  },
  vibrate: (length) => navigator.vibrate?.(length * 1000),
  keepScreenOn(on) {
    awake = on;
    stayAwake();
  },

  // Phones only show their keyboard for an HTML field, so one is placed over the game's. It leaves
  // the clear button at the right end free.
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
  openAddress: (address) => open(address, '_blank', 'noopener'),
});
