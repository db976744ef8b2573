// Stores the player's files in one record, which is written completely or not at all.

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

// Some browsers' databases never answer when they are asked first, and die in the background.
function inTime(answer) {
  return Promise.race([answer, seconds(3).then(() => { throw new Error('The database is silent'); })]);
}

async function openDatabase() {
  const request = indexedDB.open('brambleroam', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('player');
  database = await inTime(answerOf(request));
  database.onclose = () => { database = null; };
  return database;
}

async function retry(work) {
  for (let tries = 3; ; --tries) {
    try {
      return await work();
    } catch (fault) {
      database = null;
      if (tries === 1 || !await isStillAlone()) throw fault;
    }
  }
}

async function findRecord() {
  const table = (await openDatabase()).transaction('player').objectStore('player');
  return await inTime(answerOf(table.get('files'))) ?? {};
}

async function writeRecord(files) {
  const change = (database ?? await openDatabase())
    .transaction('player', 'readwrite', { durability: 'strict' });
  change.objectStore('player').put(files, 'files');
  change.commit?.();  // without waiting for an answer, as the page may end now
  await inTime(new Promise((done, fail) => {
    change.oncomplete = done;
    change.onabort = () => fail(change.error);
  }));
}

// Where a page ends, Safari forgets what it is just writing into the database. Only this is quick
// enough then, but holds no more than the save itself. It is never older than the record.
const lastWords = {
  name: 'brambleroam',
  keep(files) {
    try {
      localStorage.setItem(this.name, new TextDecoder().decode(files['save.json']));
      return true;
    } catch (fault) {
      console.error(fault);
      this.forget();
      return false;
    }
  },
  find() {
    try {
      return localStorage.getItem(this.name);
    } catch {
      return null;
    }
  },
  forget() {
    if (this.find() !== null) localStorage.removeItem(this.name);
  },
};

async function readPlayer(alone) {
  try {
    const files = await retry(findRecord), known = files['save.json'], save = lastWords.find();
    if (!alone) return files;
    if (save && save !== new TextDecoder().decode(known)) {
      if (known) files['save.bak'] = known;
      files['save.json'] = new TextEncoder().encode(save);
      await retry(() => writeRecord(files));
    }
    lastWords.forget();
    return files;
  } catch (fault) {
    console.error(fault);
    unread = true;
    return {};
  }
}

let writes = 0;
let isLeaving = false;  // and may be seen again as it was, long after others have written
addEventListener('pagehide', (event) => { isLeaving = event.persisted; });
addEventListener('pageshow', (event) => {
  if (!event.persisted) return;
  running = page.isAlone = false;
  location.reload();
});

async function writePlayer() {
  writing = false;
  const files = {};
  for (const name of Module.FS.readdir(HOME))
    if (name[0] !== '.') files[name] = Module.FS.readFile(`${HOME}/${name}`);
  const count = ++writes;
  const kept = files['save.json'] && lastWords.keep(files);
  if (isLeaving && kept) return;
  try {
    await retry(() => count === writes && writeRecord(files));  // or an older one could come last
    refused = false;
    if (count === writes && page.isAlone) lastWords.forget();
  } catch (fault) {
    console.error(fault);
    refused = true;
    setTimeout(page.store, 5000);
  }
}

Object.assign(page, {
  isAlone: true,
  canKeep: () => !unread,
  askToKeep: () => unread || navigator.storage?.persist?.(),

  // All that is written in one go becomes one record. False when the last one was refused.
  store() {
    if (unread || !page.isAlone) return false;
    if (!writing) written = Promise.resolve().then(writePlayer);
    writing = true;
    return !refused;
  },
});
