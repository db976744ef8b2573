// A phone has the game when the web space gets a newer release.
'use strict';
const assert = require('assert');
const fs = require('fs');
const os = require('os');
const path = require('path');
const { test, beforeEach, afterEach } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

const SITE = path.join(__dirname, '../../build/web/site');

// The same site, in a folder where files can be exchanged.
function copySite() {
  const copy = fs.mkdtempSync(path.join(os.tmpdir(), 'site-'));
  fs.mkdirSync(path.join(copy, 'files'));
  for (const name of fs.readdirSync(SITE, { recursive: true }))
    if (fs.statSync(path.join(SITE, name)).isFile())
      fs.symlinkSync(path.join(SITE, name), path.join(copy, name));
  return copy;
}

const PAGE = { responseCode: 200, responseHeaders: [{ name: 'content-type', value: 'text/html' }] };

let site, server, browser, phone, release;
beforeEach(async () => {
  site = copySite();
  release = JSON.parse(/const release = (.*);/.exec(fs.readFileSync(path.join(site, 'index.html'), 'utf8'))[1]);
  server = await serve(site, 0);
  browser = await Browser.open();
});
afterEach(async () => {
  phone = null;
  await browser.close();
  server.close();
  fs.rmSync(site, { recursive: true });
});

async function open() {
  await phone?.close();
  phone = await Phone.open(browser, { w: 844, h: 390, dense: 1 });
  await phone.send('Emulation.setDataSaverOverride', { dataSaverEnabled: true });
}

const visit = () => phone.visit(`http://localhost:${server.address().port}/`);

// The release that opens. At its end it has looked for a newer one.
async function opened() {
  await phone.until(`performance.getEntriesByName('up to date').length`, 'The look for a newer release');
  return phone.run('release.program');
}

async function start() {
  await open();
  await visit();
  const name = await opened();
  await phone.run('navigator.serviceWorker.ready.then(() => 0)');
  return name;
}

function write(name, text) {
  fs.rmSync(path.join(site, name), { force: true });
  fs.writeFileSync(path.join(site, name), text);
}

for (const [answer, missing] of Object.entries({ '404': undefined, 'a page': PAGE })) {
  test(`The old release goes on until the new one is whole, where ${answer} stands for what is missing`, async () => {
    const old = await start(), next = 'files/newer';
    write('index.html', fs.readFileSync(path.join(site, 'index.html'), 'utf8').replace(old, next));
    for (let i = 0; i < 2; ++i) {
      await open();
      await phone.refuse(`*/${next}*`, missing);
      await visit();
      assert.equal(await opened(), old);
    }
    fs.renameSync(path.join(site, old + '.z'), path.join(site, next + '.z'));
    assert.equal(await start(), old);
    assert.equal(await start(), next);
  });
}

test('What the player has stays there after an update', async () => {
  await start();
  const pack = await phone.run(`Object.entries(packs.names).find(([start, pack]) => CREATURE.test(start) && kept.has(pack))[1]`);
  write('files/newer_list', fs.readFileSync(path.join(site, release.packs), 'utf8').replace(pack, 'files/newer'));
  write('files/newer', fs.readFileSync(path.join(site, pack)));
  write('index.html', fs.readFileSync(path.join(site, 'index.html'), 'utf8').replace(release.packs, 'files/newer_list'));
  await start();
  assert(await phone.run(`kept.has('files/newer') && kept.has('${pack}')`));
});

test('A page that has lost its decoder to an update still looks for the new release', async () => {
  await open();
  await phone.refuse(`*/${release.decoder}*`);
  await visit();
  await opened();
});

test('What was damaged while it was kept is fetched again', async () => {
  await start();
  await phone.run(`caches.open('brambleroam').then((all) => all.put(startFile(release.program), new Response('?')))`);
  await open();
  await phone.send('Page.navigate', { url: `http://localhost:${server.address().port}/` });
  await phone.until(`!element('told').hidden`, 'A sentence');
  await phone.run(`document.querySelector('#told button').click()`);
  await phone.until('running', 'The game after another try');
});

test('A release that cannot start gives way to a repaired one', async () => {
  const good = fs.readFileSync(path.join(site, 'index.html'), 'utf8');
  await start();
  write('index.html', good.replace('Module.callMain()', 'throw new Error("broken")'));
  await start();
  write('index.html', good + '<!-- repaired -->');
  await open();
  await phone.send('Page.navigate', { url: `http://localhost:${server.address().port}/` });
  await phone.until(`!element('told').hidden`, 'A sentence');
  await phone.run(`document.querySelector('#told button').click()`);
  await phone.until('running', 'The repaired game');
});

test('The game starts where the cache has a fault', async () => {
  await open();
  await phone.send('Page.addScriptToEvaluateOnNewDocument',
    { source: `Cache.prototype.match = Cache.prototype.keys = () => Promise.reject(new Error('cache'))` });
  await visit();
});

test('The page opens without a network, however slow its cache is', async () => {
  const worker = fs.readFileSync(path.join(site, 'worker.js'), 'utf8');
  write('worker.js', `const find = caches.match.bind(caches);
    caches.match = (name) => new Promise((done) => setTimeout(done, 2500)).then(() => find(name));
    ${worker}`);
  await start();
  await phone.until('navigator.serviceWorker.controller', 'The worker');
  server.removeAllListeners('request').on('request', () => {});  // it never answers
  await open();
  await visit();
});
