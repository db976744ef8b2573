// Pictures and sounds are decoded beside the game, by a worker.

let decoder = null;
const pictures = [null];  // by their order; what has been taken is gone
const tapes = [];         // the blocks that have come of each sound

async function startDecoder() {
  let program;
  // The game is silent meanwhile, and reads its pictures by itself.
  while (!program) {
    program = await loadStart(release.decoder, '').then((file) => file.text()).catch(() => null);
    if (!program && outdated) return;  // the next start has a newer one
    if (!program) await seconds(5);
  }
  decoder = new Worker(URL.createObjectURL(new Blob([program])));
  decoder.onmessage = ({ data }) => (data.picture ? pictures[data.picture] = data : takeBlock(data));
}

function takeBlock(block) {
  const tape = tapes[block.tape];
  if (!tape) return;  // it was closed in the meantime
  --tape.asked;
  if (block.bytes.length) tape.blocks.push(block);
  else tape.over = true;
}

function sendFile(path, wish) {
  const file = contents.get(path).slice();  // a copy, which may go over as it is
  decoder.postMessage({ ...wish, path, file }, [file.buffer]);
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
  takePicture(order) {
    const { bytes } = pictures[order];
    delete pictures[order];
    return bytes;
  },

  openTape(path, loop) {
    const over = !decoder || !contents.has(path);
    const tape = tapes.push({ blocks: [], asked: 0, over }) - 1;
    if (!over) sendFile(path, { tape, loop });
    return tape;
  },
  windTape(tape, blocks) {
    const more = blocks - tapes[tape].asked;
    if (more <= 0) return;
    tapes[tape].asked += more;
    decoder.postMessage({ tape, blocks: more });
  },
  isTapeOver: (tape) => tapes[tape].over,
  blockSize: (tape) => tapes[tape].blocks[0]?.bytes.length,
  blockPart: (tape, what) => tapes[tape].blocks[0][what],
  takeBlock: (tape) => tapes[tape].blocks.shift().bytes,
  closeTape(tape) {
    delete tapes[tape];
    decoder?.postMessage({ tape });
  },
});
