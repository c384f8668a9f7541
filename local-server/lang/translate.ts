import { APP_LANGS } from '../../src/shell/text/languages';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { text } from '../asking/fields';
import { DOORSTEP } from '../market/food/doorstep';
import { WRITTEN } from '../sample/lang/sample-translations';

/** What people wrote, in another language: the practice town knows its own sample texts and what is said at doors. */
export const translateRoutes: Routes = {
  'POST translate': (ask): { text: string } => ({ text: translated(ask) }),
};

const KNOWN = [...DOORSTEP, ...WRITTEN];

export function translated(ask: Ask): string {
  signedIn(ask);
  const said = plain(text(ask.body, 'text', 'long'));
  // English is asked for as "en-gb".
  const to = text(ask.body, 'to').slice(0, 2);
  const known = KNOWN.find(sentence => sentence.some(words => plain(words) === said));
  return (
    known?.[(APP_LANGS as readonly string[]).indexOf(to)] ??
    refuse(422, 'The practice town cannot translate this sentence')
  );
}

const plain = (words: string): string =>
  words
    .toLowerCase()
    .replace(/[’']/g, "'")
    .replace(/[.!?,¿¡]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
