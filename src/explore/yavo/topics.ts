import { meanings, spoken } from '../../places/search/match';
import { tie } from '../../places/search/other-words';

/** What a question is about, in any language of the app. The town's server asks the same table. */

/** The words of a topic, each also with its endings, and turns of phrase. The first topic that fits is meant. */
const TABLE = [
  [
    'emergency',
    'emergency police rescue accident ambulance sos drown',
    /^(please )?(help me|hilfe|aiuto|au secours|msaada|nisaidie(ni)?|hilf mir|aiutatemi|aidez moi)( please)?$/,
  ],
  ['cheaper', 'cheaper'],
  ['add', '', /^add to my plan$/],
  ['familyPlan', '', /^family friendly/],
  [
    'plan',
    'plan planen plane itinerary pianificare pianifica planifier planifie surprise uberraschung sorpresa siku mpango',
    /\b(my|family|whole|perfect|one|meinen|ganzen|giornata|journee) day\b|\b(mein(en)? tag|mia giornata|ma journee)\b/,
  ],
  ['wellness', 'wellness yoga spa massage'],
  ['fishing', 'fishing', /\bsport fish\b/],
  ['race', 'race mbio'],
  [
    'way',
    'direction scan plaque qr lost',
    /\b(how do i get|take me|where is|find .*shop|wo ist|wie komme ich|dove si trova|come arrivo|ou est|comment aller|iko wapi)\b/,
  ],
  ['shop', 'duka souvenir puzzle shop', /\bmap\b/],
  ['passport', 'passport stamp'],
  ['tideCurve', '', /\bfull tide\b/],
  ['bookSail', '', /^book it$/],
  ['feast', '', /^book a feast$/],
  ['allFood', '', /^show all food$/],
  ['openSail', 'split', /\bopen sail\b/],
  ['tide', 'tide maji walk flood path kupwa', /\bzu fu(ß|ss)|\b(a piedi|a pied|kwa miguu)\b/],
  ['weather', 'weather wind'],
  ['prayer', 'prayer mosque sala'],
  ['sunset', 'sunset sail dhow'],
  ['food', 'halal food eat restaurant dinner lunch breakfast'],
  ['events', 'event festival month maulidi'],
  ['transport', 'boat transport airport manda ferry taxi', /\bget to\b/],
  ['land', 'land plot'],
  ['phrases', 'swahili kiswahili phrase language'],
  ['mangrove', 'mangrove impact'],
  ['help', 'help nini', /\bwhat can\b/],
] as const satisfies readonly (readonly [string, string, RegExp?])[];

export type Topic = (typeof TABLE)[number][0];

/** The word itself, or with an ending: "plans" and "planning", but not "plant". */
const withEndings = (word: string): string => `${word}(?:e?s|${word.at(-1)}?(?:ing|ed))?`;

const TOPICS = TABLE.map(([topic, words, phrase]: readonly [Topic, string, RegExp?]) => ({
  topic,
  word: words ? new RegExp(`^(?:${words.split(' ').map(withEndings).join('|')})$`) : undefined,
  phrase,
}));

/** These ask for help, and not yet for the rescue: who "needs help with a plan" is in no danger. */
const HELP = /^(help|hilfe|aiuto|msaada)$/;

export function topicOf(question: string): Topic | undefined {
  const text = spoken(question);
  const words = tie(text)
    .split(' ')
    .flatMap(word => (HELP.test(word) ? word : meanings(word)));
  return TOPICS.find(({ word, phrase }) => phrase?.test(text) || words.some(one => word?.test(one)))?.topic;
}
