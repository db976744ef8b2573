// A network that comes and goes, as on a train.
'use strict';
const assert = require('assert');
const path = require('path');
const { test, before, after } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

let server, url, browser, phone;
before(async () => {
  server = await serve(path.join(__dirname, '../../build/web/site'), 0);
  browser = await Browser.open();
  phone = await Phone.open(browser, { w: 844, h: 390, dense: 1 });
  await phone.send('Emulation.setDataSaverOverride', { dataSaverEnabled: true });
  url = `http://localhost:${server.address().port}/`;
  await phone.visit(url);
  await phone.until(`performance.getEntriesByName('up to date').length && packs.soon.every(page.has)`,
    'All that it fetches by itself');
});
after(async () => {
  await browser.close();
  server.close();
});

test('The licences open in a window of their own, without a network too, and close it', async () => {
  await phone.until('navigator.serviceWorker.controller', 'The worker');
  const [whole] = server.listeners('request');
  server.removeAllListeners('request').on('request', (request, answer) => {
    if (request.url === '/licences.html') answer.destroy();
    else whole(request, answer);
  });
  const other = await Phone.open(browser, { w: 844, h: 390, dense: 1 });
  await other.send('Page.navigate', { url: url + 'licences.html' });
  await other.until(`/FreeType/.test(document.body.innerText)`, 'The licences');
  assert(await other.run(`
    let closes = false;
    window.close = () => { closes = true; };
    document.querySelector('a').click();
    closes`));
  await other.close();
  server.removeAllListeners('request').on('request', whole);
});

test('The game knows at once that the network is back', async () => {
  assert(await phone.run(`connected = false; dispatchEvent(new Event('online')); connected`));
});

test('Without a server only one question is repeated, and any answer to it brings all files', async () => {
  await phone.run(`
    answers = fetch;
    requests = [];
    fetch = async (name) => { requests.push(name); throw new TypeError('No server'); };
    missing = Object.keys(packs.names).filter((path) =>
      CREATURE.test(path) && !page.isComing(path) && !kept.has(packOf(path))).slice(0, 3);
    missing.forEach(page.fetch)`);
  await phone.until(`dispatchEvent(new Event('online')); requests.length > 9`, 'The repeated question');
  const files = await phone.run(`requests.filter((name) => name !== './')`);
  assert.equal(new Set(files).size, files.length, `Asked for again: ${files}`);
  await phone.run(`
    fetch = (name, how) => (how.method === 'HEAD' ? Promise.resolve(new Response(null, { status: 501 }))
      : answers(name, how)); 0`);
  await phone.until('missing.every(page.has)', 'All files');
  await phone.run('fetch = answers; 0');
});

// The next time the file is asked for, only its beginning comes.
function answerHalf(name, then) {
  const [whole] = server.listeners('request');
  server.removeAllListeners('request').on('request', (request, answer) => {
    if (request.url !== `/${name}`) return whole(request, answer);
    server.removeAllListeners('request').on('request', whole);
    answer.writeHead(200, { 'content-length': 1000 }).write('half');
    then(answer);
  });
}

test('A file that stands still half-way counts as out of reach, and is fetched again', async () => {
  const path = await phone.run(`Object.keys(packs.names).find((path) =>
    CREATURE.test(path) && !page.isComing(path) && !kept.has(packOf(path)))`);
  answerHalf(await phone.run(`packOf('${path}')`), () => {});
  await phone.run(`
    const second = setInterval;
    setInterval = (then, ms) => second(then, ms / 20);
    page.fetch('${path}')`);
  await phone.until(`page.lacks('${path}')`, 'The silence');
  await phone.until(`page.has('${path}')`, 'The file');
});

test('A file that breaks off is kept after another try', async () => {
  const name = await phone.run('forget(release.packs).then(() => release.packs)');
  answerHalf(name, (answer) => setTimeout(() => answer.destroy(), 100));
  await phone.run('insistOnKeeping()');
  assert(await phone.run('kept.has(release.packs)'));
});

test('A lost request does not end what is fetched ahead', async () => {
  await phone.until('packs.soon.every(page.has)', 'What the run needs soon');  // nothing else fails now
  await phone.send('Emulation.setDataSaverOverride', { dataSaverEnabled: false });
  await phone.send('Network.setBlockedURLs', { urls: ['*/files/*'] });
  await phone.run(`seconds = () => new Promise((done) => setTimeout(done, 100)); bringAhead(); 0`);
  await phone.until('!connected', 'The loss');
  await phone.send('Network.setBlockedURLs', { urls: [] });
  await phone.until('packs.ahead.filter((path) => kept.has(packOf(path))).length > 20', 'What lies ahead');
});

test('Without room nothing more is fetched ahead', async () => {
  const fetched = await phone.run(`
    let tries = 0;
    keep = async () => { ++tries; throw new Error('full'); };
    bringAhead().then(() => tries)`);
  assert(fetched <= 2, `${fetched} files were fetched`);  // the test before may still fetch one
});
