// Puts the site together: plain files for any web space. Names are made from contents, so that an
// update brings only what has changed.
//   node pack.js MADE PROGRAM SITE    made pictures and sounds, the compiled game, where to write
// With ADDRESS=https://... before it, links to the site show a picture where people share them.
'use strict';
const crypto = require('crypto');
const fs = require('fs');
const path = require('path');
const { execFileSync } = require('child_process');
const { licencesPage } = require('./licences.js');

const [made, program, site] = process.argv.slice(2);
const here = __dirname;
const checkout = path.join(here, '../..');

// What is not in the first pack, which every start needs: the beginning of a file's path names its
// pack, up to a / or a _, because `packOf` in page/files.js cuts paths there. It comes soon after the
// first picture, ahead of time where that costs nothing, or when it is wanted.
const LATER = [
  ['soon', /^assets\/(world\/(altar|cave|lab|lexn|medal|meteor|ui)|machines|portraits|shop)(?=[/_])/],
  ['ahead', /^assets\/vorlan\/\d+|^audio\/sfx/],
  ['wanted', /^assets\/larger\/\d+/],
  ['soon', /^fonts\/Inter_vi\.otf/],
  ['wanted', /^audio\/mus_\w+\.ogg|^fonts\/NotoCJK_\w+\.otf|^data\/lang_(?!en|es\.)\w+\.json/],
];
const ICONS = /^assets\/page\//;  // for the phone's home screen, not for the game
const OLDER = /^assets\/older\//;  // for the earlier revisions, which are no part of the page

function filesBelow(folder, inside = '') {
  return fs.readdirSync(path.join(folder, inside), { withFileTypes: true }).flatMap((entry) => {
    const name = path.posix.join(inside, entry.name);
    return entry.isDirectory() ? filesBelow(folder, name) : [name];
  });
}

function gameFiles() {
  const files = new Map();
  for (const name of filesBelow(made))
    if (!OLDER.test(name)) files.set(name, fs.readFileSync(path.join(made, name)));
  for (const folder of ['data', 'fonts'])
    for (const name of fs.readdirSync(path.join(checkout, folder)))
      if (/\.(json|[ot]tf)$/.test(name))
        files.set(`${folder}/${name}`, fs.readFileSync(path.join(checkout, folder, name)));
  return new Map([...files].filter(([name]) => !/(^|\/)\./.test(name)).sort());
}

// Sheets in other colours differ only in their palette: [name, size, like, from] then has only the
// bytes that replace those of `like`.
function difference(content, like) {
  if (!like || like.length !== content.length) return null;
  let from = 0, to = content.length;
  while (from < to && content[from] === like[from]) ++from;
  while (to > from && content[to - 1] === like[to - 1]) --to;
  return to - from < content.length / 2 ? { from, bytes: content.subarray(from, to) } : null;
}

// The length of the list, the list as JSON, then all contents.
function pack(files) {
  const list = [], contents = [];
  for (const [name, content] of files) {
    const like = name.replace(/\/s\/(?=[^/]+$)/, '/');
    const part = like !== name && difference(content, files.get(like));
    list.push(part ? [name, part.bytes.length, like, part.from] : [name, content.length]);
    contents.push(part ? part.bytes : content);
  }
  const text = Buffer.from(JSON.stringify(list)), length = Buffer.alloc(4);
  length.writeUInt32LE(text.length);
  return Buffer.concat([length, text, ...contents]);
}

const written = new Set();
function write(name, content) {
  fs.mkdirSync(path.dirname(path.join(site, name)), { recursive: true });
  fs.writeFileSync(path.join(site, name), content);
  written.add(name);
}

function writeByContent(content) {
  const name = 'files/' + crypto.createHash('sha256').update(content).digest('hex').slice(0, 12);
  if (!written.has(name)) write(name, content);
  return name;
}

// With a packed twin: not every server packs, and not every browser can unpack by itself. Packing it
// as small as can be takes a while, so that the twin of what has not changed stays.
function writeStart(content) {
  const name = writeByContent(content), file = path.join(site, name), twin = name + '.z';
  if (!fs.existsSync(`${file}.z`)) {
    execFileSync('zopfli', [file]);
    fs.renameSync(`${file}.gz`, `${file}.z`);
  }
  written.add(twin);
  return name;
}

// What the page itself says, in all languages that have it.
function pageWords(source) {
  const texts = [...source.matchAll(/\bt\('([^']+)'/g)].map((match) => match[1]);
  const words = {};
  for (const name of fs.readdirSync(path.join(checkout, 'data'))) {
    const language = /^lang_(\w+)\.json$/.exec(name)?.[1];
    if (!language || language.startsWith('es')) continue;  // Spanish is what they are written in
    const all = JSON.parse(fs.readFileSync(path.join(checkout, 'data', name)));
    words[language] = Object.fromEntries(texts.map((text) => [text, all[text]]));
    const missing = texts.filter((text) => !all[text]);
    if (missing.length) throw new Error(`data/${name} lacks: ${missing.join(' | ')}`);
  }
  return words;
}

function main() {
  const packs = new Map(), first = new Map();
  const list = { names: {}, soon: [], ahead: [], wanted: [] };
  for (const [name, content] of gameFiles()) {
    const [when, rule] = LATER.find(([, files]) => files.test(name)) ?? [];
    const key = rule?.exec(name)[0];
    if (key && !/^([/_]|$)/.test(name.slice(key.length)))
      throw new Error(`The page wouldn't find ${name} in the pack ${key}`);
    if (key && !packs.has(key)) list[when].push(key);
    if (ICONS.test(name)) write(path.basename(name), content);
    else if (!key) first.set(name, content);
    else packs.set(key, (packs.get(key) ?? new Map()).set(name, content));
  }
  for (const [key, files] of packs) list.names[key] = writeByContent(pack(files));
  const packList = Buffer.from(JSON.stringify(list));
  first.set('packs.json', packList);

  const parts = filesBelow(path.join(here, 'page')).filter((name) => name !== 'start.js');
  const source = [...parts, 'start.js']
    .map((name) => fs.readFileSync(path.join(here, 'page', name), 'utf8')).join('\n');
  const release = {
    program: writeStart(fs.readFileSync(program + '.wasm')),
    script: writeStart(fs.readFileSync(program + '.js')),
    first: writeStart(pack(first)),
    decoder: writeStart(fs.readFileSync(path.join(path.dirname(program), 'decoder.js'))),
    packs: writeByContent(packList),  // for pages of the release before, which look ahead
    words: pageWords(source),
  };
  const sizes = [release.program, release.script, release.first]
    .map((name) => fs.statSync(path.join(site, name + '.z')).size);
  release.size = sizes.reduce((sum, size) => sum + size);
  const picture = (content) => `data:image/png;base64,${content.toString('base64')}`;
  write('index.html', fs.readFileSync(path.join(here, 'index.html'), 'utf8')
    .replace('ADDRESS', () => (process.env.ADDRESS ?? '').replace(/[^/]$/, '$&/'))
    .replace('LOGO', () => picture(first.get('assets/ui/logo.png')))
    .replace('WALKER', () => picture(fs.readFileSync(path.join(made, 'assets/vorlan/1/Walk.png'))))
    .replace('RELEASE', () => JSON.stringify(release))
    .replace('PAGE', () => source));
  write('licences.html', licencesPage());
  for (const name of ['worker.js', 'game.webmanifest', 'preview.jpg'])
    write(name, fs.readFileSync(path.join(here, name)));

  for (const name of filesBelow(site)) if (!written.has(name)) fs.unlinkSync(path.join(site, name));
  console.log(`The first picture needs ${sizes.map((n) => (n / 1e6).toFixed(2)).join(' + ')} MB; ` +
    `${packs.size} packs come when they are wanted.`);
}
main();
