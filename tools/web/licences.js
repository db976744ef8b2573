// The licences of all that the page contains, from the sources and packages that it is made of. What
// has none here stops the build.
'use strict';
const fs = require('fs');
const path = require('path');

const checkout = path.join(__dirname, '../..');
const sources = path.join(checkout, 'build/web/sources');

// By their folders there.
const LIBRARIES = {
  'libsdl2': ['SDL', 'LICENSE.txt'],
  'freetype': ['FreeType', 'docs/FTL.TXT'],
  'libogg': ['Ogg', 'COPYING'],
  'libvorbis': ['Vorbis', 'COPYING'],
  'libpng1.6': ['libpng', 'LICENSE'],
  'zlib': ['zlib', 'LICENSE'],
  'llvm-toolchain-16': ['libc++, libc++abi, libunwind, compiler-rt', 'libcxx/LICENSE.TXT'],
};

// What a Debian package's copyright file says of its own code: who wrote it, and the licence's text.
function packageLicence(name) {
  const parts = fs.readFileSync(`/usr/share/doc/${name}/copyright`, 'utf8').split(/\n{2,}/);
  const own = parts.filter((part) => /^Files:\s+(\*\s|include\/)/.test(part));
  const text = parts.find((part) => part.startsWith('License: Expat\n'));
  if (!own.length || !text) throw new Error(`${name}: its licence is not where it was`);
  const authors = own.map((part) => `Copyright ${/^Copyright:\s*(.*)/m.exec(part)[1]}\n`).join('');
  return authors + text.replace(/.*/, '').replace(/^ \.?/gm, '');
}

function licences() {
  const found = fs.readdirSync(sources, { withFileTypes: true }).filter((entry) => entry.isDirectory())
    .map(({ name }) => {
      if (!LIBRARIES[name]) throw new Error(`tools/web/licences.js lacks the licence of ${name}`);
      const [title, file] = LIBRARIES[name];
      return [title, fs.readFileSync(path.join(sources, name, file), 'utf8')];
    });
  return [
    ...found,
    ['JSON for Modern C++', packageLicence('nlohmann-json3-dev')],
    ['Emscripten', packageLicence('emscripten')],
    ['musl', fs.readFileSync('/usr/share/emscripten/system/lib/libc/musl/COPYRIGHT', 'utf8')],
    ['Pixelify Sans, Inter, Noto', fs.readFileSync(path.join(checkout, 'fonts/OFL.txt'), 'utf8')],
  ];
}

const escape = (text) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

// A page of its own, which a button of the game opens in another window.
function licencesPage() {
  const parts = licences().map(([title, text]) =>
    `<details><summary>${escape(title)}</summary><pre>${escape(text.trim())}</pre></details>`);
  return fs.readFileSync(path.join(__dirname, 'licences.html'), 'utf8')
    .replace('LICENCES', () => parts.join('\n'));
}
module.exports = { licencesPage };
