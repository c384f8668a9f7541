/*
 * Puts on `window` the sound names and a function that renders and records one.
 */
import { random } from '../town/random';
import { recorded } from './record';
import { SOUNDS } from './sounds';

const RATE = 24_000;
const SECONDS = 9;

function soundFile(name: string): Promise<string> {
  const buffer = new AudioBuffer({ length: RATE * SECONDS, sampleRate: RATE });
  // The seed follows from the name's length: 'oud' gives 3 * 977 = 2931.
  SOUNDS[name]!(buffer.getChannelData(0), RATE, random(name.length * 977));
  return recorded(buffer);
}

Object.assign(window, { soundNames: Object.keys(SOUNDS), soundFile });
