// Copy and paste. If the browser doesn't allow them, the player copies by hand, from or into a text
// box.

function showBox(sentence, text) {
  const box = element('clipboard'), area = box.querySelector('textarea');
  box.querySelector('p').textContent = sentence;
  area.value = text;
  area.readOnly = Boolean(text);
  box.hidden = false;
  area.focus();
  area.select();
  return new Promise((done) => {
    box.querySelector('button').onclick = () => {
      box.hidden = true;
      done(area.value);
    };
  });
}

// The game behind the box hears no key, wherever the focus is.
for (const kind of ['keydown', 'keypress', 'keyup'])
  addEventListener(kind, (event) => element('clipboard').hidden || event.stopPropagation(), true);

// The game reads the text from `page.pasted`. An empty text counts as none.
function answerWith(order, text) {
  page.pasted = new TextEncoder().encode(text);
  Module._page_answered(order, page.pasted.length || -1);
}

Object.assign(page, {
  async copy(order, text) {
    try {
      await navigator.clipboard.writeText(text);
    } catch {
      await showBox(t('Copia este texto.'), text);
    }
    answerWith(order, text);
  },
  async paste(order) {
    let text;
    try {
      text = await navigator.clipboard.readText();
    } catch {
      text = await showBox(t('Pega aquí el texto.'), '');
    }
    answerWith(order, text);
  },
});
