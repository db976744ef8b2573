// However the player leaves the page: what was played is kept, and the next page can keep more.
'use strict';
const assert = require('assert');
const path = require('path');
const { isDeepStrictEqual } = require('util');
const { test, before, after, beforeEach, afterEach } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone, changed } = require('./browser.js');

const SCREEN = { w: 915, h: 412, dense: 1 };

const pause = (ms) => new Promise((done) => setTimeout(done, ms));

let server, url, browser, phone;
before(async () => {
  server = await serve(path.join(__dirname, '../../build/web/trial'), 0);
  url = `http://localhost:${server.address().port}/#run`;
});
after(() => server.close());
beforeEach(async () => {
  browser = await Browser.open();
  phone = await another();
});
afterEach(() => browser.close());

async function another() {
  const phone = await Phone.open(browser, SCREEN);
  await phone.visit(url);
  await phone.until('decoder', 'The decoder');
  return phone;
}

// What the save tells of all runs before this one.
async function played() {
  assert(await phone.run('page.isAlone'), 'This page may not save');
  const { stats } = await phone.run(`JSON.parse(Module.FS.readFile(HOME + '/save.json', { encoding: 'utf8' }))`);
  return { runs: stats.runs, seconds: stats.total_time };
}

async function reload() {
  await phone.run('window.old = true');
  await phone.send('Page.reload');
  await phone.until('!window.old && running', 'The page after a reload');
}

async function press(page, sentence) {
  await page.until(`!element('told').hidden && element('told').innerText.startsWith('${sentence}')`, sentence);
  await page.run(`document.querySelector('#told button').click()`);
}

test('Reloading right after the first touch, while the sounds are read', async () => {
  await phone.tap(450, 350);
  await reload();
  assert.equal((await played()).runs, 1);
});

for (const [how, leave] of Object.entries({
  'Reloading': reload,
  'Reloading, where the database forgets what comes last,': async () => {
    await phone.run('IDBObjectStore.prototype.put = () => {}');
    await reload();
  },
  'Closing the page': async () => {
    await phone.close();
    phone = await another();
  },
  'Going elsewhere': async () => {
    await phone.send('Page.navigate', { url: 'about:blank' });
    phone = await another();
  },
})) {
  test(`${how} in the middle of a run`, async () => {
    await phone.tap(450, 350);
    await phone.plays(6);
    await leave();
    const { runs, seconds } = await played();
    assert.equal(runs, 1);
    assert(seconds >= 4, `${seconds} seconds were kept`);
  });
}

test('A link that leads nowhere leaves the game running', async () => {
  await phone.send('Network.setBypassServiceWorker', { bypass: true });  // it would open the game there
  await phone.refuse('*/nowhere', { responseCode: 204 });
  await phone.tap(450, 350);
  await phone.run(`location.href = 'nowhere'`);
  await phone.plays(1);
  await phone.see((now, before) => !isDeepStrictEqual(now, before), 'A game that moves');
});

test('A page that comes back as it was reads again what others have written', async () => {
  await phone.run(`window.old = true; dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))`);
  await phone.until('!window.old && running', 'The page anew');
});

test('Who comes back from another tab finds the game paused', async () => {
  await phone.tap(450, 350);  // from now on it fills the screen, which the other tab ends
  await phone.until('document.fullscreenElement', 'The full screen');
  const paused = await phone.pauses();
  await phone.run(`press('AC Back')`);
  await phone.see((now) => changed(paused, now) > 0.5, 'The run');
  const { targetId } = await browser.send('Target.createTarget', { url: 'about:blank' });
  await browser.send('Target.activateTarget', { targetId });
  await phone.until('document.hidden', 'The background');
  await pause(1000);
  await browser.send('Target.closeTarget', { targetId });
  await phone.send('Page.bringToFront');
  await phone.see((now) => changed(paused, now) < 0.2, 'The pause again');
});

test('The player goes on in another window, and back in the first', async () => {
  await phone.tap(450, 350);
  await phone.plays(3);
  const other = await Phone.open(browser, SCREEN);
  await other.send('Page.navigate', { url });
  await press(other, 'The game is already open in another window.');
  await other.until('running', 'The game in the other window');
  const first = phone;
  phone = other;
  assert.equal((await played()).runs, 1);
  await other.tap(450, 350);
  await other.plays(1);
  await first.send('Page.bringToFront');
  await press(first, 'You went on in another window.');
  await first.until('running', 'The game in the first window');
  phone = first;
  assert.equal((await played()).runs, 2);
  assert.equal(await other.run('running'), false);
});

test('A window that has slept writes nothing over what another saved meanwhile', async () => {
  const asleep = phone;
  const other = await Phone.open(browser, SCREEN);
  await asleep.until('document.hidden', 'The background');
  await asleep.run('written');
  await asleep.send('Page.setWebLifecycleState', { state: 'frozen' });
  await other.send('Page.navigate', { url });
  await press(other, 'The game is already open in another window.');
  await other.until('running', 'The game in the other window');
  await other.tap(450, 350);
  await other.plays(3);
  await other.close();
  await asleep.send('Page.setWebLifecycleState', { state: 'active' });
  await asleep.until('!running', 'The news');
  phone = await another();
  assert.equal((await played()).runs, 2);
});

test('The browser is asked to keep the files for good, but only after a run', async () => {
  await phone.close();
  phone = await Phone.open(browser,
    { ...SCREEN, before: 'navigator.storage.persist = async () => { window.question = true; };' });
  await phone.send('Storage.clearDataForOrigin', { origin: new URL(url).origin, storageTypes: 'all' });
  await phone.visit(url);
  await phone.until(`performance.getEntriesByName('up to date').length`, 'All that it fetches by itself');
  await phone.pauses();
  assert(!await phone.run('window.question'));
  await phone.run(`press('Right'); press('Return')`);  // gives up
  await phone.until(`press('Return'); window.question`, 'The question after the report');
});
