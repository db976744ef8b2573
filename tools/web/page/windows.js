// Makes sure that only one of several windows uses the player's files.

const windows = navigator.locks && openChannel();
let releaseLock = () => {};

function openChannel() {
  try {
    return new BroadcastChannel('player');
  } catch {
    return null;  // Firefox with all cookies blocked: there nothing is kept, either
  }
}

// A suspended page learns late that another one took over: the first answer may be outdated, the
// second one is current.
async function isStillAlone() {
  for (let i = 0; i < 2; ++i) await navigator.locks?.query().catch(() => {});
  return page.isAlone;
}

function requestLock(how) {
  return new Promise((answer) => {
    navigator.locks.request('player', how, (lock) => {
      answer(Boolean(lock));
      return lock && new Promise((done) => { releaseLock = done; });
    }).catch((fault) => { fault.name === 'AbortError' ? goOnElsewhere() : answer(true); });
  });
}

// A window that is closing or still saving may keep the lock for a moment.
async function takeLock(patience = 1) {
  if (!navigator.locks) return true;
  for (; patience > 0; patience -= 0.1) {
    if (await requestLock({ ifAvailable: true })) return true;
    await seconds(0.1);
  }
  return false;
}

// A game left open in another window must not prevent saving in this one. Phones suspend such
// windows: they can't answer, but have saved before.
async function takeOver() {
  let stays = false;
  windows.onmessage = () => { stays = true; };
  await askToPlayHere(t('El juego ya está abierto en otra ventana. Si juegas aquí, la partida de allí termina.'));
  return await takeLock(5) || (!stays && requestLock({ steal: true }));
}

async function askToPlayHere(text) {
  await new Promise((done) => tell(text, t('Jugar aquí'), done));
  windows.postMessage('');
}

async function goOnElsewhere() {
  running = page.isAlone = false;
  releaseLock();
  await askToPlayHere(t('Has seguido en otra ventana.'));
  location.reload();
}

// The player wants to play in another window.
async function giveWay() {
  if (!await isStillAlone()) return;
  hide(true);
  await written;
  if (!refused) return goOnElsewhere();
  windows.postMessage('');  // only this window has the data that could not be saved
  seeWhoLooks();
}
