// What a player is told when something is missing. The page is never just empty.
'use strict';
const assert = require('assert');
const path = require('path');
const { test, before, after, afterEach } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

const SCREEN = { w: 844, h: 390, dense: 1 };

let server, url, browser, phone;
before(async () => {
  server = await serve(path.join(__dirname, '../../build/web/site'), 0);
  url = `http://localhost:${server.address().port}/`;
  browser = await Browser.open();
});
after(async () => {
  await browser.close();
  server.close();
});
afterEach(() => phone.close());

async function sentence() {
  await phone.send('Page.navigate', { url });
  return phone.until(`!element('told').hidden && element('told').innerText`, 'A sentence');
}

test('Without WebGL 2', async () => {
  phone = await Phone.open(browser,
    { ...SCREEN, before: 'HTMLCanvasElement.prototype.getContext = () => null' });
  assert.match(await sentence(), /This browser has no WebGL 2.*one\.$/s);  // and no button
});

test('Without a network at the first start', async () => {
  phone = await Phone.open(browser, SCREEN);
  await phone.send('Network.setBlockedURLs', { urls: ['*/files/*'] });
  assert.match(await sentence(), /could not be fetched/);
  await phone.send('Network.setBlockedURLs', { urls: [] });
  const [x, y] = await phone.run(`(({ x, y }) => [x, y])(document.querySelector('#told button').getBoundingClientRect())`);
  await phone.tap(x + 5, y + 5);
  await phone.until(`running && element('start').hidden`, 'The game after another try');
});

test('A page that could not start leaves the save to another window', async () => {
  const first = phone = await Phone.open(browser, SCREEN);
  await phone.send('Network.setBlockedURLs', { urls: ['*/files/*'] });
  await phone.send('Storage.clearDataForOrigin', { origin: new URL(url).origin, storageTypes: 'all' });
  assert.match(await sentence(), /could not be fetched/);
  phone = await Phone.open(browser, SCREEN);
  assert.match(await sentence(), /already open/);
  await phone.run(`document.querySelector('#told button').click()`);
  await phone.until('running && page.isAlone', 'The game');
  await first.close();
});

test('Where nothing can be kept', async () => {
  phone = await Phone.open(browser, { ...SCREEN, before: `
    indexedDB.open = BroadcastChannel = function () { throw new DOMException('refused', 'SecurityError'); };` });
  await phone.visit(url);
  await phone.hears('This browser keeps nothing here: perhaps this is a private window. What you do will be lost when you close it.');
});

test('Upright', async () => {
  phone = await Phone.open(browser, SCREEN);
  await phone.visit(url);
  await phone.resize({ w: 390, h: 844, dense: 1 });
  await phone.until(`element('turn').checkVisibility() && element('turn').innerText === 'Turn your screen, or tap it, to play.'`, 'The sentence');
  await phone.resize(SCREEN);
  await phone.until(`!element('turn').checkVisibility()`, 'The game');
});

for (const [what, happens] of Object.entries({
  'A fault while the page is hidden': `
    const runs = Module._page_frame;
    Module._page_frame = () => {
      Module._page_frame = runs;
      throw new Error('A fault');
    };
    document.dispatchEvent(new Event('visibilitychange'));`,
  'Graphics that were lost in the background and never return': `
    seconds = () => new Promise((done) => setTimeout(done, 100));
    graphics.getExtension('WEBGL_lose_context').loseContext();`,
})) {
  test(what, async () => {
    phone = await Phone.open(browser, SCREEN);
    await phone.visit(url);
    const { targetId } = await browser.send('Target.createTarget', { url: 'about:blank' });
    await browser.send('Target.activateTarget', { targetId });
    await phone.until('document.hidden', 'The background');
    await phone.run(happens);
    await new Promise((done) => setTimeout(done, 1000));
    await browser.send('Target.closeTarget', { targetId });
    await phone.send('Page.bringToFront');
    await phone.until(`!element('told').hidden && /has stopped/.test(element('told').innerText)`, 'A sentence');
  });
}

test('The page speaks as the game does, which begins in the language of the phone', async () => {
  phone = await Phone.open(browser, SCREEN);
  await phone.send('Storage.clearDataForOrigin', { origin: new URL(url).origin, storageTypes: 'all' });
  const userAgent = await phone.run('navigator.userAgent');
  await phone.send('Emulation.setUserAgentOverride', { userAgent, acceptLanguage: 'es-ES' });
  await phone.visit(url);
  assert.equal(await phone.run(`t('Otra vez')`), 'Otra vez');
  assert.equal(await phone.run(`JSON.parse(Module.FS.readFile(HOME + '/save.json', { encoding: 'utf8' })).settings.lang`), 'es');
  await phone.send('Emulation.setUserAgentOverride', { userAgent, acceptLanguage: 'en-US' });
  await phone.visit(url);
  assert.equal(await phone.run(`t('Otra vez')`), 'Otra vez');
});
