// Drives Chromium through a pipe, as a phone would be held.
'use strict';
const { spawn } = require('child_process');
const fs = require('fs');
const os = require('os');
const path = require('path');
const { afterEach } = require('node:test');

const FLAGS = ['--headless', '--disable-quic', '--no-first-run', '--disable-background-networking',
  '--disable-component-update', '--disable-sync', '--remote-debugging-pipe',
  '--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-gpu',
  '--autoplay-policy=user-gesture-required'];
// ms until what is waited for must have come. A busy machine needs minutes for what else takes a
// moment, and only a fault lasts so long.
const PATIENCE = 5 * 60000;

const pause = (ms) => new Promise((done) => setTimeout(done, ms));

// What pages throw and nothing catches. It fails the test in which it happens.
const faults = [];
function failOnFaults() {
  if (faults.length) throw new Error(`The page threw:${faults.splice(0).map((fault) => '\n  ' + fault).join('')}`);
}
if (process.env.NODE_TEST_CONTEXT) afterEach(failOnFaults);
process.on('exit', failOnFaults);  // outside of tests, or after the last

// From now on `played` tells for how many seconds the game has moved. A frame moves it by a tenth at
// most: on a busy machine that is less than the clock says.
const COUNT_PLAY = `
  played = 0;
  if (!window.countsPlay) {
    countsPlay = true;
    const run = runFrame;
    let last = performance.now();
    runFrame = (now = performance.now()) => {
      played += Math.min(Math.max(now - last, 0) / 1000, 0.1);
      last = now;
      run(now);
    };
  }
  0`;

// Share of the picture.
function changed(a, b) {
  return a.filter((value, i) => Math.abs(value - b[i]) > 12).length / a.length;
}

class Browser {
  // With the same folder it is the same phone again.
  static async open(folder = fs.mkdtempSync(path.join(os.tmpdir(), 'page-'))) {
    const browser = new Browser();
    browser.folder = folder;
    const flags = [...FLAGS, `--user-data-dir=${folder}`];
    if (process.getuid() === 0) flags.push('--no-sandbox');  // Chromium wants this from root
    browser.process = spawn('chromium', [...flags, 'about:blank'],
      { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'], detached: true });
    browser.waiting = new Map();
    browser.listeners = [];
    browser.count = 0;
    let rest = '';
    browser.process.stdio[4].setEncoding('utf8').on('data', (text) => {
      const messages = (rest + text).split('\0');
      rest = messages.pop();
      for (const message of messages) browser.hear(JSON.parse(message));
    });
    browser.process.stdio[3].on('error', () => {});  // it was killed
    browser.ended = new Promise((done) => browser.process.on('exit', done));
    return browser;
  }

  hear({ id, result, error, method, params, sessionId }) {
    const call = this.waiting.get(id);
    this.waiting.delete(id);
    if (error) call?.fail(new Error(`${call.method}: ${error.message}`));
    else if (call) call.done(result);
    else for (const listener of this.listeners) listener(method, params, sessionId);
  }

  send(method, params = {}, sessionId) {
    const id = ++this.count;
    this.process.stdio[3].write(JSON.stringify({ id, method, params, sessionId }) + '\0');
    return new Promise((done, fail) => {
      const timer = setTimeout(fail, PATIENCE, new Error(`${method}: no answer`)).unref();
      this.waiting.set(id, { method, fail, done: (result) => { clearTimeout(timer); done(result); } });
    });
  }

  // Without another word, as when the battery is empty.
  async kill() {
    try {
      process.kill(-this.process.pid, 'SIGKILL');
    } catch {
      // it has ended by itself
    }
    await this.ended;
  }

  async close() {
    await this.kill();
    fs.rmSync(this.folder, { recursive: true, force: true, maxRetries: 5 });
  }
}

// A page on a phone's screen: `w` x `h` points of `dense` x `dense` pixels.
class Phone {
  static async open(browser, { w, h, dense = 2, notch = {}, before = '' }) {
    const phone = new Phone();
    phone.browser = browser;
    const { targetId } = await browser.send('Target.createTarget', { url: 'about:blank' });
    phone.target = targetId;
    phone.session = (await browser.send('Target.attachToTarget', { targetId, flatten: true })).sessionId;
    phone.said = [];
    browser.listeners.push((method, params, session) => {
      if (session !== phone.session) return;
      if (method === 'Runtime.consoleAPICalled')
        phone.said.push(params.args.map((part) => part.value ?? part.description).join(' '));
      if (method === 'Runtime.exceptionThrown') {
        const { text, exception } = params.exceptionDetails;
        const fault = `${text} ${exception?.description ?? exception?.value ?? ''}`;
        phone.said.push(fault);
        faults.push(fault);
      }
    });
    await phone.send('Page.enable');
    await phone.send('Runtime.enable');
    await phone.send('Network.enable');
    await phone.send('Page.addScriptToEvaluateOnNewDocument', { source: before });
    await phone.send('Emulation.setTouchEmulationEnabled', { enabled: true, maxTouchPoints: 5 });
    await phone.send('Emulation.setEmitTouchEventsForMouse', { enabled: true, configuration: 'mobile' });
    await phone.resize({ w, h, dense, notch });
    return phone;
  }

  send(method, params) {
    return this.browser.send(method, params, this.session);
  }

  close() {
    return this.browser.send('Target.closeTarget', { targetId: this.target });
  }

  async resize({ w, h, dense = 2, notch = {} }) {
    await this.send('Emulation.setDeviceMetricsOverride', { width: w, height: h, deviceScaleFactor: dense,
      mobile: true, screenOrientation: w > h ? { type: 'landscapePrimary', angle: 90 }
        : { type: 'portraitPrimary', angle: 0 } });
    await this.send('Emulation.setSafeAreaInsetsOverride', { insets: notch });
  }

  async run(code) {
    const { result, exceptionDetails } = await this.send('Runtime.evaluate',
      { expression: code, awaitPromise: true, returnByValue: true, userGesture: false });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  // Until the code gives something true.
  async until(code, what, patience = PATIENCE) {
    for (const end = Date.now() + patience; Date.now() < end;) {
      const value = await this.run(code).catch(() => false);
      if (value) return value;
      await pause(20);
    }
    throw new Error(`${what} never came.${this.said.map((line) => '\n  ' + line).join('')}`);
  }

  async visit(url) {
    await this.send('Page.navigate', { url });
    await this.until('running && element("start").hidden', 'The first picture');
  }

  // Some servers send a page in place of what they haven't got.
  async refuse(urlPattern, answer = { responseCode: 404 }) {
    this.browser.listeners.push((method, { requestId }, session) => {
      if (session === this.session && method === 'Fetch.requestPaused')
        this.send('Fetch.fulfillRequest', { requestId, ...answer });
    });
    await this.send('Fetch.enable', { patterns: [{ urlPattern }] });
  }

  // What the game prints.
  async hears(line) {
    for (const end = Date.now() + PATIENCE; Date.now() < end;) {
      if (this.said.includes(line)) return;
      await pause(20);
    }
    throw new Error(`"${line}" was never printed, but:${this.said.map((other) => '\n  ' + other).join('')}`);
  }

  // The game's picture in 96 x 43 grey values.
  look() {
    return this.run(`(() => {
      frame();
      const small = new OffscreenCanvas(96, 43).getContext('2d');
      small.drawImage(canvas, 0, 0, 96, 43);
      return Array.from(small.getImageData(0, 0, 96, 43).data).filter((_, i) => i % 4 === 1);
    })()`);
  }

  // Until `enough` is true for the picture and the one from half a second before.
  async see(enough, what) {
    let before = await this.look();
    for (const end = Date.now() + PATIENCE; Date.now() < end;) {
      await pause(500);
      const now = await this.look();
      if (enough(now, before)) return now;
      before = now;
    }
    throw new Error(`${what} was never seen.`);
  }

  // How the pause looks, behind which only water and clouds move.
  async pauses() {
    const run = await this.look();
    await this.run(`press('AC Back')`);
    return this.see((now, before) => changed(run, now) > 0.5 && changed(before, now) < 0.1, 'The pause');
  }

  async plays(seconds) {
    await this.run(COUNT_PLAY);
    await this.until(`played > ${seconds}`, `${seconds} seconds of play`);
  }

  touch(kind, ...points) {
    return this.send('Input.dispatchTouchEvent',
      { type: kind, touchPoints: points.map(([x, y], id) => ({ x, y, id })) });
  }

  async tap(x, y) {
    await this.touch('touchStart', [x, y]);
    await this.touch('touchEnd');
  }

  async picture(file) {
    const { data } = await this.send('Page.captureScreenshot', { format: 'png' });
    if (file) fs.writeFileSync(file, Buffer.from(data, 'base64'));
    return data;
  }
}

module.exports = { Browser, Phone, COUNT_PLAY, PATIENCE, changed, faults };
