// What the page itself tells the player, in plain sentences.

const spoken = navigator.language.replace('-', '_');
const words = /^es/.test(spoken) ? {}
  : release.words[spoken] ?? release.words[spoken.slice(0, 2)] ?? release.words.en;

function t(text) {
  return words[text] ?? text;
}

function element(id) {
  return document.getElementById(id);
}

// Without a caption there is no button: nothing would help.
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

page.tell = tell;
