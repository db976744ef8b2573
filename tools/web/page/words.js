// Messages of the page itself to the player.

let words;
speak(navigator.language.replace('-', '_'));  // until the game has read its settings

function speak(code) {
  words = /^es/.test(code) ? {} : release.words[wordsFor(code)];
  document.documentElement.lang = code.replace('_', '-');
}

// As the game itself chooses, see languages.cpp.
function wordsFor(device) {
  const known = Object.keys(release.words), language = device.split('_')[0];
  if (known.includes(device)) return device;
  if (known.includes('zh_HK') && /^zh_(Hant|TW|HK|MO)/.test(device)) return 'zh_HK';
  return known.sort().find((code) => code.split('_')[0] === language) ?? 'en';
}

function t(text) {
  return words[text] ?? text;
}

function element(id) {
  return document.getElementById(id);
}

// Without a caption there is no button, for errors that no action can solve.
function tell(text, caption = 'OK', then = () => {}) {
  const told = element('told'), button = told.querySelector('button');
  told.querySelector('p').textContent = text;
  button.textContent = caption;
  button.hidden = !caption;
  button.onclick = () => { told.hidden = true; then(); };
  told.hidden = false;
}

function giveUp(text, fault) {
  if (fault) console.error(fault);
  running = false;
  page.silence(true);
  page.keepScreenOn(false);
  if (windows) windows.onmessage = giveWay;
  tell(text, t('Otra vez'), () => location.reload());
}

Object.assign(page, { speak, tell });
