// What a phone has besides a screen: a keyboard on the glass or beside it, a clipboard, a notch, a
// back button.
'use strict';
const assert = require('assert');
const path = require('path');
const { test, before, after } = require('node:test');
const { serve } = require('../../tools/web/serve.js');
const { Browser, Phone } = require('./browser.js');

const SCREEN = { w: 844, h: 390, dense: 1 };
const FRENCH_KEYS = `Object.defineProperty(navigator, 'keyboard',
  { value: { getLayoutMap: async () => new Map([['KeyW', 'z']]) } })`;

const key = (name, more = '') =>
  `KeyboardEvent('keydown', { key: '${name}', code: '${name}', bubbles: true, cancelable: true, ${more} })`;

let server, browser, phone;
before(async () => {
  server = await serve(path.join(__dirname, '../../build/web/trial'), 0);
  browser = await Browser.open();
  phone = await Phone.open(browser, { ...SCREEN, before: FRENCH_KEYS });
  await phone.visit(`http://localhost:${server.address().port}/`);
});
after(async () => {
  await browser.close();
  server.close();
});

test('A finger that the system takes for itself presses nothing', async () => {
  await phone.touch('touchStart', [140, 40]);
  await phone.touch('touchCancel');
  await phone.hears('cancelled');
  assert(await phone.run('field.hidden'));
});

test('One types, corrects, composes and pastes', async () => {
  await phone.tap(140, 40);
  await phone.until('document.activeElement === field', 'The keyboard');
  await phone.send('Input.insertText', { text: 'Zoë 🐸x' });
  await phone.hears('wrote Zoë 🐸x');
  const key = { key: 'Backspace', code: 'Backspace', windowsVirtualKeyCode: 8 };
  for (let i = 0; i < 2; ++i) {
    await phone.send('Input.dispatchKeyEvent', { type: 'keyDown', ...key });
    await phone.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key });
  }
  await phone.hears('wrote Zoë ');
  await phone.send('Input.imeSetComposition', { text: 'ko', selectionStart: 2, selectionEnd: 2 });
  await phone.hears('wrote Zoë ko');
  await phone.send('Input.insertText', { text: 'こ' });
  await phone.hears('wrote Zoë こ');
  await browser.send('Browser.grantPermissions', { permissions: ['clipboardReadWrite', 'clipboardSanitizedWrite'] });
  await phone.run(`navigator.clipboard.writeText('${'long '.repeat(20)}')`);
  await phone.send('Input.dispatchKeyEvent', { type: 'keyDown', commands: ['paste'] });
  await phone.hears('wrote Zoë こ' + 'long '.repeat(20));
});

test('The game copies and pastes whole texts, also where the browser refuses', async () => {
  await phone.run(`press('F1')`);
  await phone.hears('copied');
  await phone.run(`press('F2')`);
  await phone.hears('pasted 200000 letters');
  await phone.run(`navigator.clipboard.readText = navigator.clipboard.writeText = () => Promise.reject()`);
  const answer = async (text) => {
    await phone.until(`!element('clipboard').hidden`, 'The box');
    assert(await phone.run(`canvas.dispatchEvent(new ${key('Tab')})`), 'The game behind it heard a key');
    if (text) await phone.run(`document.querySelector('#clipboard textarea').value = '${text}'`);
    await phone.run(`document.querySelector('#clipboard button').click()`);
  };
  phone.said = [];
  await phone.run(`press('F1')`);
  await answer();
  await phone.hears('copied');
  await phone.run(`press('F2')`);
  await answer('by hand');
  await phone.hears('pasted 7 letters');
  await phone.run(`press('F2')`);
  await answer();
  await phone.hears('pasted nothing');
});

test('The notch stays free, whichever side it is on', async () => {
  await phone.resize({ ...SCREEN, notch: { left: 47 } });
  await phone.hears('free 87 to 1558 of 1558');
  await phone.resize({ ...SCREEN, notch: { right: 47 } });
  await phone.hears('free 0 to 1471 of 1558');
});

test('A key is named as it is printed, and released with Command', async () => {
  const command = { key: 'Meta', code: 'MetaLeft', windowsVirtualKeyCode: 91 };
  await phone.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...command });
  await phone.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key: 'z', code: 'KeyW', windowsVirtualKeyCode: 90 });
  await phone.send('Input.dispatchKeyEvent', { type: 'keyUp', ...command });
  await phone.hears('released Z');
});

test('The browser reloads and fills the screen, but opens no menu and moves no focus', async () => {
  for (const [event, goesOn] of [[key('F5'), true], [key('F11'), true], [key('Tab'), false],
    [key('r', 'ctrlKey: true'), true], [key('r', 'metaKey: true'), true],
    [`MouseEvent('contextmenu', { cancelable: true })`, false]])
    assert.equal(await phone.run(`canvas.dispatchEvent(new ${event})`), goesOn, event);
});

test('Where nothing lies before the game, the next press of the back button leaves it', async () => {
  await phone.run(`history.replaceState(null, '')`);
  await phone.send('Page.resetNavigationHistory');
  await phone.tap(700, 300);
  await phone.until('history.state === 2', 'The touch');
  await phone.run('page.leave()');
  await phone.until('!history.state', 'The first entry');
});

test('The back button reaches the game', async () => {
  await phone.tap(700, 300);
  await phone.run('history.back()');
  await phone.hears('back');
});
