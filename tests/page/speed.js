// Measures what a phone in the middle range would feel: a processor slowed down fourfold and 10
// Mbit/s. The numbers are for people: other work on the machine makes them worse.
'use strict';
const path = require('path');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

const SCREEN = { w: 915, h: 412, dense: 1 };
const SLOWER = 4, MBIT = 1e6 / 8;
const WATCH = `
  const work = [], ask = requestAnimationFrame.bind(window);
  requestAnimationFrame = (then) => ask((now) => {
    const start = performance.now();
    then(now);
    work.push(performance.now() - start);
  });`;

// Does nothing but clear its screen: what it takes is the browser's and the machine's own.
const EMPTY = `<canvas id="canvas"></canvas><script>
  const gl = canvas.getContext('webgl2');
  (function frame() {
    requestAnimationFrame(frame);
    gl.clearColor(Math.random(), 0, 0, 1);
    gl.clear(gl.COLOR_BUFFER_BIT);
  })();</script>`;

const pause = (ms) => new Promise((done) => setTimeout(done, ms));

// What is measured, and how many milliseconds a frame may take in the middle and in the slowest
// hundredth.
const SCENES = [
  { name: 'The menu', site: 'site/', play: () => pause(10000), middle: 2, slowest: 5 },
  { name: 'A walk', site: 'trial/#run', play: walk, middle: 2, slowest: 5 },
  { name: 'A fight at all its caps', site: 'trial/#fight', play: () => pause(10000), slowest: 8 },
];

async function walk(phone) {
  const [x, y] = [SCREEN.w / 2, SCREEN.h / 2];  // where a card lies, if one is shown
  for (let i = 0; i < 16; ++i) {
    const angle = i * 2.4;  // never back the same way
    await phone.touch('touchStart', [x, y]);
    await phone.touch('touchMove', [x + 90 * Math.cos(angle), y + 90 * Math.sin(angle)]);
    await pause(800);
    await phone.touch('touchEnd');
  }
}

function line(what, value, wanted, unit) {
  const wish = wanted ? `   wanted ${wanted}` : '';
  console.log(`${what.padEnd(56)} ${value.toFixed(1).padStart(6)} ${unit.padEnd(2)}${wish}`);
}

async function openSlowly(browser) {
  const phone = await Phone.open(browser, { ...SCREEN, before: WATCH });
  await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  return phone;
}

async function measureFrames(phone, { name, play, middle, slowest }) {
  await phone.run('work.length = 0');
  await play(phone);
  const work = (await phone.run('work')).sort((a, b) => a - b);
  line(`${name}: work for a frame in the middle`, work[work.length >> 1], middle, 'ms');
  line(`${name}: in the slowest hundredth`, work[Math.floor(work.length * 0.99)], slowest, 'ms');
  await phone.close();
}

// The browser's own graphics take a while to start, which no player waits for: this starts them.
async function measureEmptyPage(browser) {
  const phone = await openSlowly(browser);
  await phone.send('Page.navigate', { url: 'data:text/html,' + encodeURIComponent(EMPTY) });
  await pause(2000);
  await measureFrames(phone, { name: 'An empty page', play: () => pause(5000) });
}

async function measure(browser, url, scene) {
  const phone = await openSlowly(browser);
  await phone.send('Network.emulateNetworkConditions',
    { offline: false, latency: 0, downloadThroughput: 10 * MBIT, uploadThroughput: MBIT });
  await phone.visit(url);
  const first = await phone.run(`performance.getEntriesByName('first picture')[0].startTime`);
  line(`${scene.name}: first picture, empty cache`, first / 1000, 2, 's');
  // Once, after the first touch, all effects are read: that is not what a walk costs.
  await phone.tap(450, 350);
  await pause(8000);
  await phone.until('[...coming].every((pack) => here.has(pack))', 'All creatures');
  await measureFrames(phone, scene);
}

async function main() {
  const server = await serve(path.join(__dirname, '../../build/web'), 0);
  const browser = await Browser.open();
  try {
    await measureEmptyPage(browser);
    for (const scene of SCENES)
      await measure(browser, `http://localhost:${server.address().port}/${scene.site}`, scene);
  } finally {
    await browser.close();
    server.close();
  }
}
main();
