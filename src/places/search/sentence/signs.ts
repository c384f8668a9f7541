import { ENGLISH, isMoney, MONTHS } from './english-words';
import type { Language } from './small-words';

/**
 * Figures and signs: dates, hours and sums as they are written in the five languages. What means something in one language
 * only stands in its own table, the rest in one for each kind of thing. Within a table no row waits for another.
 */
type Row = [sign: RegExp, means: string | ((...found: string[]) => string)];

/** A number is no day when minutes, a month or what it counts stand behind it. */
const DAY = '([0-3]?\\d)\\b\\.?(?!\\d|[.:,h/]\\d| ?(?:uhr|h|%|€|\\$)(?!\\p{L}))';

/** "Dal 3", "am 5." and "tarehe 2" are days. */
const dayAfter = (words: string): Row => [new RegExp(`(?<=\\b(?:${words}) +)${DAY}`, 'gu'), '$1th'];
/** "Il 3": the word itself says nothing. */
const dayOn = (words: string): Row => [new RegExp(`\\b(?:${words}) +${DAY}`, 'gu'), 'on $1th'];

const LANGUAGES: Record<Language, Row[]> = {
  en: [
    [/\b2day\b/g, 'today'],
    [/\b2(?:nite|night)\b/g, 'tonight'],
    [/\b2(?:mor?row|moro)\b/g, 'tomorrow'],
    [/\b(\d\d?)ish\b/g, 'at $1'],
    [/(\d) am\b(?=$|[,.]| (?:on|for|tomorrow|today)\b)/g, '$1am'],
  ],
  de: [
    dayAfter('(?<!\\d ?)am|vom'),
    dayOn('zum|dem|(?<!auf )den'),
    [/(?<=\bab )([0-3]?\d)\.(?= |$)/g, '$1th'],
    [/\b([0-3]?\d)\.? ?(?:bis|-|–) ?([0-3]?\d)\.(?=[ ,]|$)/g, '$1th to $2th'],
    [/\b([0-3]?\d)te[nr]?(?!\p{L})/gu, '$1th'],
    [/\bam tag\b/g, 'pro tag'],
    [/\bauf den (?=\d)/g, 'bis '],
    [/\bje (?=\d)/g, 'jeweils '],
  ],
  it: [
    dayAfter('dal|al|(?<!prima )del'),
    dayOn('il'),
    [new RegExp(`\\bprima del ${DAY}`, 'gu'), 'prima di on $1th'],
    // "La barca delle 14".
    [
      /\b(?:delle|per le) (?=\d\d?(?:[:.]\d\d)?(?:[,.;?!]|$))|(?<=\b(?:volo|aereo|barca) )delle (?=\d)|(?<=\b(?:x|sono|quasi) )le (?=\d)/g,
      'alle ',
    ],
    [/\ball['’]una\b/g, 'alle 1'],
    [/\bper un['’]ora\b/g, 'for 1 hour'],
    [/(?<!\b(?:verso|dopo|entro) )\bl['’]un[oa]\b/g, 'each'],
    // "All'11", "l'8".
    [/\b(d?al)l['’](?=\d)/g, '$1 '],
    [/\bl['’](?=\d)/g, 'il '],
    [/(?<!\bentro )\b(?:a )?l['’](?=(?:ora|anno|unita)\b)/g, 'per '],
    [/(?<=\b\d\d? )ore (1[3-9]|2[0-3])\b(?! ?(?:min|eur|sc|pers|[€$]))/g, ', $1h'],
  ],
  fr: [
    dayAfter('du'),
    dayOn('le'),
    [/\b1er\b/g, '1th'],
    // "31 décembre au 3 janvier"; in Kiswahili "au" is "or".
    [/(?<=\d (?:janvier|fevrier|mars|avril|mai|juin|juillet|aout|[a-z]+bre)) au (?=\d)/g, ' to '],
    [/(?<!\b(?:dans|fin de) )(?:\b(?:a|(?<!\bfin )de) )?\bl['’](?=(?:heure|annee|unite)\b)/g, 'per '],
    [/\b(1[3-9]|2[0-3]) heures\b/g, '$1h'],
    [/(\d)j\b/g, '$1 jours'],
  ],
  sw: [dayAfter('tarehe'), [/\bmwezi wa (\d\d?)\b/g, (all, month) => MONTHS[Number(month) - 1] ?? all!]],
};

// ---- days and hours ----

/** A date in figures; Americans write the month first. */
function date(all: string, one: string, other: string, year = ''): string {
  const [day, month] = Number(other) > 12 ? [other, one] : [one, other];
  const name = MONTHS[Number(month) - 1];
  return name && Number(day) <= 31 ? ` ${day} ${name} ${year.length === 2 ? `20${year}` : year} ` : all;
}

const HOUR = '([01]?\\d|2[0-4])';
const MINUTES = '([0-5]\\d)';

/** Around "15.20": what makes it an hour of 24, an hour, or a day. */
const ON_ITS_DAY = /(?:day|di|tag|domani|demain|morgen|tomorrow|tmrw) $/;
const LEAVES = /^ (?:flight|plane|boat|today|tomorrow|oggi|domani|heute|morgen|demain|leo|kesho)\b/;
const AT = /\b(?:alle|dalle|at|um|gegen|von|ore|a|bis|ab|le) $/;
const ON = /\b(?:am|vom|bis|ab|zum|il|le|dal|al) $/;

/** What two numbers with a sign between them are, by what stands around them. */
function both(...found: string[]): string {
  const [all = '', hour = '', sign, minutes = '', at, text = ''] = found;
  const [before, behind] = [text.slice(0, Number(at)), text.slice(Number(at) + all.length)];
  const isMarked = /^[- ]?(?:[ap]m|h|uhr|hrs)\b/.test(behind);
  if (sign === ':' || isMarked) return `${hour}h${minutes}`;
  // "8h30" say those who count the hours to 24.
  if (sign !== '.' || ON_ITS_DAY.test(before) || LEAVES.test(behind)) return `${hour}h${minutes}h`;
  if (ON.test(before) && Number(minutes) <= 12) return date(all, hour, minutes);
  const isRound = Number(hour) > 5 && Number(minutes) % 15 === 0;
  return isRound || AT.test(before) ? `${hour}h${minutes}` : all;
}

const MONEY = [...ENGLISH.keys()].filter(isMoney).join('|');
/** "10,50 euros" and "$12.50" are no hours, and no two numbers: such a sum stays one word, "10p50". */
const CENTS: Row[] = [
  [new RegExp(`(?<=\\d)[.,](?=\\d\\d? ?(?:[€$£]|(?:${MONEY})\\b)(?! ?\\d))`, 'g'), 'p'],
  [new RegExp(`(?<=(?:[€$£]|\\b(?:${MONEY})) ?\\d[\\d.,]*)[.,](?=\\d\\d(?!\\d))`, 'g'), 'p'],
];

const DAYS_AND_HOURS: Row[] = [
  [/\b(20\d\d)-(\d\d?)-(\d\d?)\b/g, (all, year, month, day) => date(all!, day!, month!, year)],
  // Halves and quarters are no days, and what is always open is no July.
  [/(?<![\d/])(?!1\/[2348]\b|[23]\/[34]\b|24\/7)(\d\d?)\/(\d\d?)(?:\/(\d{4}|\d\d))?(?![\d/])/g, date],
  [/(?<=\b(?:on|am|il|le|from|vom|dal|du|tarehe|to|bis|al|au|hadi) )(\d)\/(\d)()\b/g, date],
  [/\b(\d\d?)\.(\d\d?)\.(\d{4}|\d\d)?(?!\d)/g, date],
  [
    new RegExp(`(?<!\\d[.,]?)\\b${HOUR}(:|\\.| ?h ?)${MINUTES}(?=(?:[ap]m|h|uhr)?\\b)(?![.,]?\\d)`, 'g'),
    both,
  ],
  // "730pm", "7 30 pm", "1930h"; in "for 4 19h" each number is one of its own.
  [
    new RegExp(`\\b${HOUR}(?: (?=[3-5]))?${MINUTES} ?([ap]m|h|uhr|hrs)\\b`, 'g'),
    (_, hour, minutes, mark) => `${hour}h${minutes}${/m/.test(mark!) ? mark : 'h'}`,
  ],
  // "Ore 9", "h 14"; but whoever wants a massage of "2h" is there for so long.
  [
    new RegExp(`(?<!\\d ?)\\b(?:ore|h) ?${HOUR}(?:\\.${MINUTES})?\\b(?!h)`, 'g'),
    (_, hour, minutes) => (minutes ? `${hour}h${minutes}h` : `${hour}h`),
  ],
  [/(?<!\b(?:at|a|vers|de|des|entre|et|alle|from) )\b([1-5]) ?h\b/g, '$1 hours'],
  [/(\d) (h|pm)\b/g, '$1$2'],
  [/(\d) ?sept?\b/g, '$1 september'],
  [/(\d) ?giu\b/g, '$1 giugno'],
];

/** Behind a day that is known, a number is another one. */
const MORE_DAYS: Row[] = [
  [
    /(?<=\d(?:st|nd|rd|th) ?(?:-|–|to|till|until|bis|bis zum|al|au|hadi|mpaka) ?)([0-3]?\d)\b\.?(?!\d|[.:,h/]\d)/g,
    '$1th',
  ],
  [/(?<=\dth (?:oder|or|ou|o|und|and|et|e|na) )([0-3]?\d)\b(?=\.|,|$)\.?/g, '$1th'],
];

// ---- sums and measures ----

const SUMS: Row[] = [
  // "KSh5000", "5000/-", "5,000.00", "€50-70", "1.5k".
  [/\b(ksh?s?|kes|usd|eur|sh)\.?(?=\d)/g, '$1 '],
  [/(?<=\d) ?\/[-=]/g, ' kes '],
  [/(?<=\d{3})[.,]00\b/g, ''],
  [/([€$£]) ?(\d+) ?[-–] ?(\d+)/g, '$2-$3$1'],
  [/(\d)[.,'’](?=\d{3}(?!\d))/g, '$1'],
  [
    /(\d+)[.,](\d+)(?:m| ?mio| ?mln|milion\w*|million\w*)\b/g,
    (_, whole, part) => String(Number(`${whole}.${part}`) * 1_000_000),
  ],
  [/(\d+)[.,](\d+) ?k\b/g, (_, whole, part) => `${Math.round(Number(`${whole}.${part}`) * 10)} hundred `],
  [/(?<![.,]\d*)(\d) ?k\b/g, '$1 thousand'],
  [/(?<=\b(?:under|below|max|kes|ksh|sh) ?\d+) ?m\b/g, ' million'],
  [/(\d) ?mio\b/g, '$1 million'],
  // One of them costs so much.
  [/(?<=(?:\d{3}|\b(?:max(?:i|imum)?|plus de|moins de|isizidi|chini ya) \d\d) )(?:piece|kipande)\b/g, 'each'],
];

const MEASURES: Row[] = [
  // So large it is: "1,20 x 1,50", "3x4 metres".
  [
    /\b(\d+)(?:[.,]\d+)? ?[x×] ?(\d+)(?:[.,]\d+)?(?: ?c?m(?:et\p{L}*)?)?\b(?! ?\p{L}|[.,]?\d)/gu,
    '$1 x $2 metre',
  ],
  // Half a kilo more is one more.
  [
    /\b(\d+)[.,]\d\d?(?= ?(?:kg|kilo|chil|lit|l\b|std|stunde|hour|ore\b))/g,
    (_, whole) => `${Number(whole) + 1}`,
  ],
  [/(\d) ?gr\b/g, '$1 gram'],
  [/(\d) ?l\b(?!['’])/g, '$1 litre'],
  [/(\d) ?m\b(?!['’-])/g, '$1 metre'],
  // "5kg", "3ppl" and "4yr", but "5pm", "2nd" and "19h30".
  [/(\d)(?=(?!(?:am|pm|st|nd|rd|th|er|gr|h\d\d)\b)\p{L}{2,})/gu, '$1 '],
];

const SIGNS: Row[] = [
  [/(?<=\d(?: *(?:\p{L}+|[€$£]))?) ?\/ ?(?=\p{L})/gu, ' per '],
  [/(\d)[- ]?uhr\b/g, '$1h'],
  [/\bx(?=\d)/g, 'x '],
  [/\$/g, ' usd '],
  [/€/g, ' eur '],
  [/£/g, ' gbp '],
  [/</g, ' under '],
  [/[+&]/g, ' and '],
  [/(?<=\d(?:st|nd|rd|th|h|am|pm)?\.?) ?[-–—] ?(?=\d|mid|mezz|mitt|min)| [-–—] /g, ' to '],
];

/** Whoever can be called there is no number of anything. */
const CALLED = /(?<![\d.,])(?:(?:\+|0)\d(?: ?\d){7,}|\d{3} \d{6,7}|\d{9,})(?!\d)/g;

/** The text with words in place of signs. */
export function spelledOut(text: string, language?: Language): string {
  if (!/[\d$€£<+&–—-]|['’]una\b/.test(text)) return text;
  const own = language ? LANGUAGES[language] : Object.values(LANGUAGES).flat();
  return [CENTS, own, DAYS_AND_HOURS, MORE_DAYS, SUMS, MEASURES, SIGNS]
    .flat()
    .reduce((all, [sign, means]) => all.replace(sign, means as string), text.replace(CALLED, ' '));
}
