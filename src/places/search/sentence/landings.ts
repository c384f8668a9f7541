import { CALLED, landingOf } from '../../../town/boats/jetty-list';
import { meanings, spoken } from './match';
import { tie } from './things';

/** Where boats stop, as people call it: the jetties that a sentence names. */

/** The jetty that a word means, by its id. */
export const landingCalled = (word: string): string | undefined => landingOf(meanings(word));

const PLACE = `(?:${CALLED.map(([, names]) => names.split(' ')[0]).join('|')})`;
const RUINS = '(?:ruins|ruinen|rovine|ruines|magofu|magofuni)';
const KIND = `(?:${RUINS}|town|stadt|citta|ville|mji)`;
const OLD = '(?:old|alten?|antiche|vecchie|vieilles|anciennes)';
/** What stands there, how old it is, and on which island: "the ruins of Pate", "Shela town", "the old ruins on Manda". */
const BESIDE = new RegExp(
  [
    `\\b${OLD} (?=${KIND}\\b)`,
    `\\b${KIND} (?:of|di|de|du|von|ya) (?=${PLACE}\\b)`,
    `(?<=\\b${PLACE})(?: ${KIND}\\b)+`,
    `(?<=\\b(?:${PLACE}|${KIND})) (?:on|in|auf|sur|su) ${PLACE}\\b`,
  ].join('|'),
  'g',
);

const ONLY_RUINS = new RegExp(`\\b${RUINS}\\b`, 'g');

/** The words of a sentence that speaks of a way, each place by its own name alone; "the ruins" are those of Takwa. */
export const wordsOfWay = (text: string): string[] =>
  tie(spoken(text).replace(BESIDE, '').replace(ONLY_RUINS, 'takwa')).split(' ');

const TO = new Set(
  'to for nach aufs zu zum zur per verso pour vers kwenda hadi nipeleke nitafikaje'.split(' '),
);
/** In French and Italian these also say where something is: "dîner à Shela". */
const TO_OR_AT = new Set([...TO, ...'a al alla alle au aux'.split(' ')]);
export const FROM = new Set('from von vom da dalla dal de du depuis kutoka toka'.split(' '));
const THE = new Set('the la le lo il les die den das'.split(' '));

/** The jetty that a sentence names behind such a word. */
function behind(leads: ReadonlySet<string>, text: string): string | undefined {
  const words = wordsOfWay(text);
  const at = words.findIndex(
    (word, at) => leads.has(words[THE.has(words[at - 1]!) ? at - 2 : at - 1]!) && landingCalled(word),
  );
  return words[at] && landingCalled(words[at]);
}

/**
 * Where somebody wants to be taken, when the sentence says so: "boat to the airport" leads there, an "airport boat" may not.
 * `isWay` is false where it asks for something that may be had there.
 */
export const boundFor = (text: string, isWay = true): string | undefined =>
  behind(isWay ? TO_OR_AT : TO, text);

/** Where they want to be fetched. */
export const fetchedAt = (text: string): string | undefined => behind(FROM, text);
