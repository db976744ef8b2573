// A phone has the game when the web space gets a newer release.
'use strict';
const assert = require('assert');
const fs = require('fs');
const os = require('os');
const path = require('path');
const { test } = require('node:test');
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

test('The old release goes on until the new one is whole', async () => {
  const site = copySite(), server = await serve(site, 0), browser = await Browser.open();
  let phone;
  // The release that the next start opens. At its end it has looked for a newer one.
  const start = async () => {
    await phone?.close();
    phone = await Phone.open(browser, { w: 844, h: 390, dense: 1 });
    await phone.send('Emulation.setDataSaverOverride', { dataSaverEnabled: true });
    await phone.visit(`http://localhost:${server.address().port}/`);
    await phone.until(`performance.getEntriesByName('up to date').length`, 'The look for a newer release');
    return phone.run('release.program');
  };
  try {
    const old = await start(), next = 'files/newer';
    const page = path.join(site, 'index.html'), text = fs.readFileSync(page, 'utf8');
    fs.unlinkSync(page);
    fs.writeFileSync(page, text.replace(old, next));  // its program is not there yet
    assert.equal(await start(), old);
    assert.equal(await start(), old);
    fs.renameSync(path.join(site, old + '.z'), path.join(site, next + '.z'));
    assert.equal(await start(), old);
    assert.equal(await start(), next);
  } finally {
    await browser.close();
    server.close();
    fs.rmSync(site, { recursive: true });
  }
});
