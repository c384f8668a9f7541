import { random } from '../town/random';
import { SOUNDS } from './sounds';

const RATE = 24_000;
const SECONDS = 9;

const asText = (blob: Blob): Promise<string> =>
  new Promise(done => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).split(',')[1]!);
    reader.readAsDataURL(blob);
  });

/** A sound as the text of its file. It is played while it is recorded, so it takes as long as it lasts. */
async function recorded(name: string): Promise<string> {
  const context = new AudioContext();
  const buffer = context.createBuffer(1, RATE * SECONDS, RATE);
  SOUNDS[name]!(buffer.getChannelData(0), RATE, random(name.length * 977));
  const source = new AudioBufferSourceNode(context, { buffer });
  const out = context.createMediaStreamDestination();
  source.connect(out);
  const recorder = new MediaRecorder(out.stream, {
    mimeType: 'audio/webm;codecs=opus',
    audioBitsPerSecond: 32_000,
  });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  const ended = new Promise(done => {
    recorder.onstop = done;
  });
  recorder.start();
  source.onended = () => recorder.stop();
  source.start();
  await ended;
  return asText(new Blob(pieces));
}

Object.assign(window, { soundNames: Object.keys(SOUNDS), recorded });
