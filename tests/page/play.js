// One play on one phone, from the first start to one without a network.
'use strict';
const assert = require('assert');
const path = require('path');
const { test, before, after } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone, changed } = require('./browser.js');

const SCREEN = { w: 915, h: 412, dense: 1 };
// All that the page plays also goes through here.
const LISTEN = `
  const connect = AudioNode.prototype.connect;
  AudioNode.prototype.connect = function (to, ...rest) {
    if (to === this.context.destination) {
      window.ear ??= new AnalyserNode(this.context);
      connect.call(this, ear);
    }
    return connect.call(this, to, ...rest);
  };
  function loudness() {
    const wave = new Float32Array(ear.fftSize);
    ear.getFloatTimeDomainData(wave);
    return Math.max(...wave.map(Math.abs));
  }`;

const CREATURE = `Object.keys(packs.names).some((start) => /vorlan/.test(start) && page.has(start))`;

const pause = (ms) => new Promise((done) => setTimeout(done, ms));
const save = (phone) => phone.run(`JSON.parse(Module.FS.readFile(HOME + '/save.json', { encoding: 'utf8' }))`);

let server, url, browser, phone;
before(async () => {
  server = await serve(path.join(__dirname, '../../build/web/trial'), 0);
  url = `http://localhost:${server.address().port}/#run`;
  browser = await Browser.open();
  phone = await Phone.open(browser, { ...SCREEN, before: LISTEN });
  // So nothing is fetched ahead.
  await phone.send('Emulation.setDataSaverOverride', { dataSaverEnabled: true });
  await phone.visit(url);
});
after(async () => {
  await browser.close();
  server.close();
});

// Comes first: later in the run, cards may stand where the pause should open.
test('Lost graphics are painted again', async () => {
  const before = await phone.pauses();
  await phone.run(`card = graphics.getExtension('WEBGL_lose_context'); card.loseContext()`);
  await pause(200);
  await phone.run('card.restoreContext()');
  await phone.until('!graphics.isContextLost()', 'The graphics');
  await phone.see((now) => changed(before, now) < 0.1, 'The picture from before');
  await phone.run(`press('AC Back')`);
  await phone.see((now) => changed(before, now) > 0.5, 'The run');
});

test('A finger steers', async () => {
  const start = await phone.look();
  await phone.plays(0.5);
  const still = changed(start, await phone.look());
  let most = 0;
  for (const [x, y] of [[90, 0], [0, 90], [-90, 0], [0, -90]]) {  // something may be in the way
    await phone.touch('touchStart', [250, 200]);
    await phone.touch('touchMove', [250 + x, 200 + y]);
    await phone.plays(0.7);
    most = Math.max(most, changed(start, await phone.look()));
    await phone.touch('touchEnd');
  }
  assert(most > 0.3 && most > 2 * still, `${most} of the picture has changed, and ${still} without a finger`);
});

test('After the first touch there is music', async () => {
  await phone.until('loudness() > 0.001', 'Music');
});

test('The letters of every language come when they are wanted', async () => {
  for (const face of ['Inter_vi', 'NotoCJK_ja', 'NotoCJK_zh_CN', 'NotoCJK_zh_HK']) {
    const file = `fonts/${face}.otf`;
    await phone.until(`page.fetch('${file}') && Module.FS.analyzePath('/game/${file}').exists`, file);
  }
});

test('The screen stays on', async () => {
  await phone.until('wakeLock && !wakeLock.released', 'The lock');
});

test('The screen may go off again, however often it was asked to stay on', async () => {
  await phone.run(`
    locks = [wakeLock];
    const request = navigator.wakeLock.request.bind(navigator.wakeLock);
    navigator.wakeLock.request = (kind) => request(kind).then((lock) => (locks.push(lock), lock));
    page.keepScreenOn(true);
    page.keepScreenOn(true);`);
  await pause(300);
  await phone.run('page.keepScreenOn(false)');
  await phone.until('locks.every((lock) => lock.released)', 'The end of all locks');
  await phone.run('page.keepScreenOn(true)');
  await phone.until('!wakeLock.released', 'The lock');
});

test('In the background it is silent', async () => {
  const { targetId } = await browser.send('Target.createTarget', { url: 'about:blank' });
  await browser.send('Target.activateTarget', { targetId });
  await phone.until('document.hidden && speaker.state === "suspended"', 'Silence');
  await browser.send('Target.closeTarget', { targetId });
  await phone.send('Page.bringToFront');
  await phone.until('speaker.state === "running"', 'Sound');
});

test('After an update an old page knows what it can still get', async () => {
  const creature = (which) => phone.until(`Object.entries(packs.names).find(([start, pack]) =>
    /vorlan/.test(start) && ${which})?.[0]`, which);
  const unpacked = await creature('here.has(pack)');
  await phone.run(`load(packOf('${await creature('!here.has(pack)')}')).then((file) => file.blob()).then(() => 0)`);
  const stored = await creature('!here.has(pack) && kept.has(pack)');
  await phone.refuse('*/files/*');
  const other = await creature('!here.has(pack) && !kept.has(pack)');
  assert.equal(await phone.run(`page.lacks('${other}')`), false);
  await phone.run(`page.fetch('${other}')`);
  await phone.until(`page.lacks('${other}')`, 'The refusal');
  assert.equal(await phone.run(`page.lacks('${unpacked}')`), false);
  await phone.run(`page.fetch('${stored}')`);
  await phone.until(`page.has('${stored}')`, 'What was kept');
});

test('A killed browser keeps the save, and starts without a network', async () => {
  const { created } = await save(phone);
  await phone.until(`caches.match('./').then(Boolean)`, 'The page in the cache');
  await phone.until('navigator.serviceWorker.getRegistration().then((worker) => worker?.active)', 'The worker');
  await browser.kill();
  server.closeAllConnections?.();
  server.close();
  browser = await Browser.open(browser.folder);
  phone = await Phone.open(browser, SCREEN);
  await phone.visit(url);
  assert.strictEqual((await save(phone)).created, created);
  await phone.until(CREATURE, 'A creature that was here before');
});
