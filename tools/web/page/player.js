// The player's files: one record, written whole or not at all.

const HOME = '/libsdl/brambleroam';
let database = null, writing = false;
let unread = false;  // then nothing is written over what may well be whole
let refused = false;
let written = Promise.resolve();  // the last record, or its refusal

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
    unread = true;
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
    change.commit?.();  // or it would be undone where the page ends now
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

// ---- Only one window writes

const windows = navigator.locks && new BroadcastChannel('player');
let releaseLock = () => {};

// One that is just closing, or still saving, may hold on for a moment.
async function takeLock(patience = 1) {
  if (!navigator.locks) return true;
  for (; patience > 0; patience -= 0.1) {
    const got = await new Promise((answer) => {
      navigator.locks.request('player', { ifAvailable: true }, (lock) => {
        answer(Boolean(lock));
        return lock && new Promise((done) => { releaseLock = done; });
      });
    });
    if (got) return true;
    await seconds(0.1);
  }
  return false;
}

// A game forgotten in another window shall not keep the player from saving in this one.
async function askToPlayHere(text) {
  await new Promise((done) => tell(text, t('Jugar aquí'), done));
  windows.postMessage('');
}

// The player wants to play in another window.
async function giveWay() {
  hide(true);
  await written;
  if (refused) return seeWhoLooks();  // only this one has what could not be saved
  running = page.isAlone = false;
  releaseLock();
  await askToPlayHere(t('Has seguido en otra ventana.'));
  location.reload();
}

Object.assign(page, {
  isAlone: true,
  canKeep: () => !unread,

  // All that is written in one go becomes one record. False when the last one was refused.
  store() {
    if (unread || !page.isAlone) return false;
    if (!writing) written = Promise.resolve().then(writePlayer);
    writing = true;
    return !refused;
  },
});
