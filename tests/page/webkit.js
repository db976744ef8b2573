// The engine of iPhones forgets more than Chromium does when a page ends, so the save is also tried
// in the nearest relative that runs here.
'use strict';
const assert = require('assert');
const fs = require('fs');
const net = require('net');
const path = require('path');
const { spawn } = require('child_process');
const { once } = require('events');
const { test, before, after } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { COUNT_PLAY, PATIENCE, faults } = require('./browser.js');

const SITE = path.join(__dirname, '../../build/web/trial');
const BROWSER = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser';

// This browser's driver doesn't tell what a page throws, so the page does.
const REPORT = `for (const kind of ['error', 'unhandledrejection'])
  addEventListener(kind, ({ reason, error, message }) =>
    navigator.sendBeacon('/thrown', String(reason ?? error ?? message)));`;

const pause = (ms) => new Promise((done) => setTimeout(done, ms));

async function freePort() {
  const taken = net.createServer().listen(0);
  await once(taken, 'listening');
  const { port } = taken.address();
  await new Promise((done) => taken.close(done));
  return port;
}

// A window driven by the W3C's protocol for that.
class Window {
  static async open() {
    const window = new Window();
    window.screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1000x600x24'],
      { stdio: ['ignore', 'pipe', 'ignore'] });
    const [display] = await once(window.screen.stdout, 'data');
    const port = await freePort();
    window.driver = spawn('WebKitWebDriver', [`--port=${port}`], { stdio: 'ignore', detached: true,
      env: { ...process.env, DISPLAY: `:${String(display).trim()}`, LIBGL_ALWAYS_SOFTWARE: '1',
        WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' } });  // it can't make one as root
    window.address = `http://127.0.0.1:${port}`;
    await window.insist(() => window.send('GET', '/status'));
    const { sessionId } = await window.send('POST', '/session', { capabilities: { alwaysMatch:
      { 'webkitgtk:browserOptions': { binary: BROWSER, args: ['--automation'] } } } });
    window.address += `/session/${sessionId}`;
    return window;
  }

  async send(method, what, body) {
    const answer = await fetch(this.address + what, { method, body: body && JSON.stringify(body),
      headers: { 'Content-Type': 'application/json' } });  // newer drivers refuse others
    const { value } = await answer.json();
    if (value?.error) throw new Error(`${what}: ${value.message}`);
    return value;
  }

  async insist(ask) {
    for (const end = Date.now() + PATIENCE; ; await pause(100)) {
      const value = await ask().catch((fault) => { if (Date.now() > end) throw fault; });
      if (value) return value;
      if (Date.now() > end) throw new Error(`It never came: ${ask}`);
    }
  }

  run(code) {
    return this.send('POST', '/execute/sync', { script: `return (0, eval)(${JSON.stringify(code)});`, args: [] });
  }

  async visit(url) {
    await this.send('POST', '/url', { url });
    await this.started();
  }

  started() {
    return this.insist(() => this.run('running && Boolean(decoder)'));
  }

  click() {
    return this.send('POST', '/actions', { actions: [{ type: 'pointer', id: 'mouse', actions: [
      { type: 'pointerMove', x: 300, y: 300, duration: 0 }, { type: 'pointerDown', button: 0 },
      { type: 'pause', duration: 50 }, { type: 'pointerUp', button: 0 }] }] });
  }

  close() {
    process.kill(-this.driver.pid, 'SIGKILL');
    this.screen.kill();
  }
}

function collectFaults(server) {
  const page = fs.readFileSync(path.join(SITE, 'index.html'), 'utf8').replace('<script>', '$&' + REPORT);
  const [serveFile] = server.listeners('request');
  server.removeAllListeners('request').on('request', (request, answer) => {
    if (request.url === '/thrown')
      request.setEncoding('utf8').on('data', (fault) => faults.push(fault)).on('end', () => answer.end());
    else if (/^\/(\?|$)/.test(request.url)) answer.writeHead(200, { 'content-type': 'text/html' }).end(page);
    else serveFile(request, answer);
  });
}

let server, url, window;
before(async () => {
  server = await serve(SITE, 0);
  collectFaults(server);
  url = `http://localhost:${server.address().port}/#run`;
  window = await Window.open();
});
after(() => {
  window?.close();
  server.close();
  server.closeAllConnections();
});

test('Every run is kept, however the page is left', async () => {
  await window.visit(url);
  // Each leads to the next run. No other may begin on the way, as it would be counted, too.
  const leave = {
    'reloading': () => window.send('POST', '/refresh', {}).then(() => window.started()),
    'another page': () => window.send('POST', '/url', { url: 'about:blank' }).then(() => window.visit(url)),
    'the game again': () => window.visit(url.replace('#run', '?again')).then(() => window.visit(url)),
  };
  let runs = 0, seconds = 0;
  for (const how in leave) {
    await window.click();
    await window.run(COUNT_PLAY);
    await window.insist(() => window.run('played > 4'));
    await leave[how]();
    const { stats } = JSON.parse(await window.run(`Module.FS.readFile(HOME + '/save.json', { encoding: 'utf8' })`));
    assert.equal(stats.runs, ++runs, how);
    assert(stats.total_time > seconds + 2, `${how}: ${stats.total_time - seconds} seconds were kept`);
    seconds = stats.total_time;
  }
});
