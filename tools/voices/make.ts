/*
 * Speaks the recorded stops with mespeak in Node, has a browser page turn the sound into files,
 * and writes these where the local server keeps its sounds. Sound crosses between Node and the
 * page as base64 text in both directions.
 */
import { writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { SAMPLE_RECORDINGS } from '../../local-server/sample/conditions/walks/recordings';
import { WALKS } from '../../local-server/sample/conditions/walks/walks';
import { withPage } from '../page-tool';

/**
 * Exists only in the page; the declaration lets the callback given to `evaluate` pass the type
 * check.
 */
declare const voiceFile: (spoken: string) => Promise<string>;

interface Speaker {
  loadConfig(config: unknown): void;
  loadVoice(voice: unknown): void;
  speak(text: string, how: { rawdata: 'buffer'; speed: number }): Buffer;
}

/** Words a minute: a guide who is in no hurry. */
const SPEED = 140;

function speaker(): (text: string) => string {
  // An ES module has no `require` of its own, and this one also loads the JSON files.
  const load = createRequire(import.meta.url);
  const voice: Speaker = load('mespeak');
  voice.loadConfig(load('mespeak/src/mespeak_config.json'));
  voice.loadVoice(load('mespeak/voices/en/en-us.json'));
  return text => voice.speak(text, { rawdata: 'buffer', speed: SPEED }).toString('base64');
}

/** Speaks the sample recordings of the audio walks for the local server. */
export async function makeVoices(root: string, chromium: string): Promise<void> {
  const say = speaker();
  const texts = SAMPLE_RECORDINGS.map(({ walk, stop }) => {
    // `stop` is an index into the walk's stops. An unknown walk or stop throws here, before any
    // file is written.
    const { name, text } = WALKS.find(({ id }) => id === walk)!.stops[stop]!;
    return say(`${name}. ${text}`);
  });
  await withPage({ entry: `${root}/tools/voices/page.ts`, ready: 'voiceFile', chromium }, async page => {
    // A page may sound once it has been tapped.
    await page.mouse.click(5, 5);
    // The callback runs in the browser and cannot see Node's variables, so the texts go in as an
    // argument. `Promise.all` keeps their order, which the index below relies on.
    const files = await page.evaluate(all => Promise.all(all.map(text => voiceFile(text))), texts);
    for (const [at, file] of files.entries())
      writeFileSync(
        `${root}/local-server/sample/sounds/${SAMPLE_RECORDINGS[at]!.url.split('/').pop()}`,
        Buffer.from(file, 'base64'),
      );
  });
}
