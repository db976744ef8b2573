// Takes pictures of the game on phones, in the usual sizes of both browsers: look at them in
// build/web/pictures.
'use strict';
const fs = require('fs');
const path = require('path');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

const NOTCH = { left: 47, right: 47, bottom: 21 };
const SCREENS = {
  'chrome': { w: 915, h: 332, dense: 2.625 },
  'chrome-full-screen': { w: 915, h: 412, dense: 2.625 },
  'safari': { w: 844, h: 340, dense: 3, notch: NOTCH },
  'safari-home-screen': { w: 844, h: 390, dense: 3, notch: NOTCH },
  'safari-upright': { w: 390, h: 664, dense: 3, notch: { top: 0, bottom: 0 } },
};

async function main() {
  const folder = path.join(__dirname, '../../build/web/pictures');
  fs.mkdirSync(folder, { recursive: true });
  const server = await serve(path.join(__dirname, '../../build/web/site'), 0);
  for (const [name, screen] of Object.entries(SCREENS)) {
    const browser = await Browser.open();  // in the same one, the page before may still be closing
    try {
      const phone = await Phone.open(browser, screen);
      await phone.visit(`http://localhost:${server.address().port}/`);
      await phone.touch('touchStart', [200, 220]);
      await phone.touch('touchMove', [260, 190]);
      await new Promise((done) => setTimeout(done, 4000));
      await phone.picture(path.join(folder, `${name}.png`));
    } finally {
      await browser.close();
    }
  }
  server.close();
  console.log('Pictures of the game on phones lie in build/web/pictures.');
}
main();
