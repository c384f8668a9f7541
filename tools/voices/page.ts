import { recorded } from '../sounds/record';

/** Enough for a voice. */
const BITS = 24_000;

/** What was spoken, as the text of a small file. */
async function voiceFile(spoken: string): Promise<string> {
  const bytes = Uint8Array.from(atob(spoken), letter => letter.charCodeAt(0));
  return recorded(await new AudioContext().decodeAudioData(bytes.buffer), BITS);
}

Object.assign(window, { voiceFile });
