// Pictures and sounds are decoded beside the game, by a worker.

let decoder = null;  // once it has said that it is ready
let decoderReady;
const decoderIsReady = new Promise((done) => { decoderReady = done; });
let lastTape = 0;
const pictures = [null];  // by their order; what has been taken is gone
const tapes = new Map();  // what takes the blocks of each sound; an empty one is the end

async function startDecoder() {
  let program;
  // The game is silent meanwhile, and reads its pictures by itself.
  while (!program) {
    program = await loadStart(release.decoder, '').then((file) => file.text()).catch(() => null);
    if (!program && outdated) return;  // the next start has a newer one
    if (!program) await seconds(5);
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
  const file = contents.get(path).slice();  // a copy, which may go over as it is
  decoder.postMessage({ ...wish, path, file }, [file.buffer]);
}

// A tape gives as many blocks as it is wound for.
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
