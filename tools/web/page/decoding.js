// Decodes pictures and sounds in a worker, so that the game doesn't have to wait.

let decoder = null;  // set once it has reported that it is ready
let decoderReady;
const decoderIsReady = new Promise((done) => { decoderReady = done; });
let lastTape = 0;
const pictures = [null];  // decoded pictures by request number, until the game takes them
const tapes = new Map();  // callbacks for the blocks of each sound; an empty block marks the end

async function startDecoder() {
  let program;
  // Until it is loaded the game has no sound, and decodes pictures by itself.
  while (!program) {
    program = await loadStart(release.decoder, '').then((file) => file.text()).catch(() => null);
    if (!program && outdated) return;  // the next start has a newer one
    if (!program) await networkMayBeBack();
  }
  const worker = new Worker(URL.createObjectURL(new Blob([program])));
  worker.onmessage = ({ data }) => {
    if (data.picture) pictures[data.picture] = data;
    else if (data.tape) tapes.get(data.tape)?.(data);
    else decoderReady(decoder = worker);
  };
  await Promise.race([decoderIsReady, seconds(5)]);
}

function sendFile(path, wish) {
  const file = contents.get(path).slice();  // a copy, which can be transferred
  decoder.postMessage({ ...wish, path, file }, [file.buffer]);
}

// A stream only decodes as many blocks as are requested.
function openTape(path, take, { loop = false, from = 0 } = {}) {
  tapes.set(++lastTape, take);
  sendFile(path, { tape: lastTape, loop, from });
  return lastTape;
}
const windTape = (tape, blocks) => decoder.postMessage({ tape, blocks });
function closeTape(tape) {
  tapes.delete(tape);
  decoder.postMessage({ tape });
}

Object.assign(page, {
  pictures,
  orderPicture(path) {
    if (!decoder || !contents.has(path)) return 0;
    const picture = pictures.push(null) - 1;
    sendFile(path, { picture });
    return picture;
  },
  hasPicture: (order) => Boolean(pictures[order]),
});
