// Plays sounds and music with the Web Audio API; the worker decodes the files.

const VOICES = 14;
const MIDDLE = Math.SQRT1_2;  // gain of a centred sound in each channel
const QUEUED = 8;             // blocks of a song, 0.19 s each
const ALL = 1 << 20;

const effects = [{}];  // by id, from 1 on; each has its `buffer` once it is decoded
const streams = [{ gain: 0 }, { gain: 0 }];
const voices = [];
let speaker = null, silent = false;
let speakerOpened;
const canPlay = Promise.all([decoderIsReady, new Promise((done) => { speakerOpened = done; })]);
let lastRead = canPlay;  // of the effects

function bufferOf(blocks) {
  const [{ rate, channels }] = blocks;
  const length = blocks.reduce((sum, block) => sum + block.channels[0].length, 0);
  const buffer = new AudioBuffer({ length, numberOfChannels: channels.length, sampleRate: rate });
  let at = 0;
  for (const block of blocks) {
    block.channels.forEach((samples, i) => buffer.copyToChannel(samples, i, at));
    at += block.channels[0].length;
  }
  return buffer;
}

// Browsers only allow this during a touch event.
function openSpeaker() {
  try {
    // At the sample rate of the files, so that the blocks of a song join seamlessly.
    speaker = new AudioContext({ sampleRate: 44100 });
  } catch (fault) {
    return console.error(fault);  // the game is silent
  }
  for (let i = 0; i < VOICES; ++i) voices.push(addGain());
  for (const stream of streams) {
    stream.output = addGain();
    stream.output.gain.value = stream.gain;
  }
  speakerOpened();
}

function addGain() {
  const node = new GainNode(speaker, { gain: 0 });
  node.connect(speaker.destination);
  return node;
}

async function readEffect(effect, path) {
  await whenHere(path);
  if (!contents.has(path)) return;
  const blocks = [];
  await new Promise((over) => {
    const tape = openTape(path, (block) => {
      if (block.channels.length) return blocks.push(block);
      closeTape(tape);
      over();
    });
    windTape(tape, ALL);
  });
  if (blocks.length) effect.buffer = bufferOf(blocks);
}

// Each block starts at the end of the previous one, and requests another when it is over.
function queueBlock(song, block, output) {
  if (!block.channels.length) return;
  const source = new AudioBufferSourceNode(speaker, { buffer: bufferOf([block]) });
  source.connect(output);
  // At the start, and after a stall in which the buffer ran empty.
  if (song.ends < speaker.currentTime) song.ends = speaker.currentTime + 0.05;
  source.start(song.ends);
  song.ends += source.buffer.duration;
  song.sources.add(source);
  source.onended = () => {
    song.sources.delete(source);
    if (!song.stopped) windTape(song.tape, 1);
  };
}

function stopSong(song) {
  song.stopped = true;
  if (song.tape) closeTape(song.tape);
  for (const source of song.sources) source.stop();
}

Object.assign(page, {
  silence(on) {
    silent = on;
    if (on) speaker?.suspend();
    else speaker?.resume();
  },

  // Sounds are decoded one after the other, so that pictures don't have to wait for all of them.
  addEffect(path) {
    const effect = {};
    lastRead = lastRead.then(() => readEffect(effect, path)).catch(console.error);
    return effects.push(effect) - 1;
  },
  hasEffect: (number) => Boolean(effects[number].buffer),
  freeVoices: () => voices.filter((voice) => !voice.busy).length,
  playEffect(number, gain, pitch) {
    // While the browser blocks sound, effects would queue up and then play all at once.
    if (speaker?.state !== 'running') return false;
    const { buffer } = effects[number], voice = voices.find(({ busy }) => !busy);
    if (!buffer || !voice) return false;
    const source = new AudioBufferSourceNode(speaker, { buffer, playbackRate: pitch });
    source.connect(voice);
    source.onended = () => { voice.busy = false; };
    voice.busy = true;
    voice.gain.value = buffer.numberOfChannels === 1 ? gain * MIDDLE : gain;
    source.start();
    return true;
  },

  async playStream(number, path, from) {
    const stream = streams[number], song = { sources: new Set(), ends: 0 };
    if (stream.song) stopSong(stream.song);
    stream.song = song;
    await canPlay;
    await whenHere(path);
    if (song.stopped || !contents.has(path)) return;
    song.tape = openTape(path, (block) => queueBlock(song, block, stream.output),
      { loop: true, from });
    windTape(song.tape, QUEUED);
  },
  setStream(number, gain) {
    streams[number].gain = gain;
    if (speaker) streams[number].output.gain.value = gain;
  },
});
