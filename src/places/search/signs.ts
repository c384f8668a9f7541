import { MONTHS } from './english-words';

/** Figures and signs: dates, hours and sums as they are written in the five languages. */

/** A date in figures; Americans write the month first. */
function date(all: string, one: string, other: string, year = ''): string {
  const [day, month] = Number(other) > 12 ? [other, one] : [one, other];
  const name = MONTHS[Number(month) - 1];
  return name && Number(day) <= 31 ? ` ${day} ${name} ${year.length === 2 ? `20${year}` : year} ` : all;
}

/** "Le 2" is a day in French, and in Italian two of something. */
const isFrench = (text: string): boolean =>
  /\b(?:pour|pr|avec|et|en|est|du|des|au|une|jusqu|ou|je|nous|vers|chez)\b|\ble \d+(?: a \d|$)/.test(text);

/** What signs stand for, before they go. */
const SIGNS: [sign: RegExp, means: string | ((...found: string[]) => string)][] = [
  // Whoever can be called there is no number of anything.
  [/(?<![\d.,])(?:(?:\+|0)\d(?: ?\d){7,}|\d{3} \d{6,7}|\d{9,})(?!\d)/g, ' '],
  [
    /\b2(day|mor?row|moro|nite|night)\b/g,
    (_, when) => (when === 'day' ? 'today' : when!.startsWith('n') ? 'tonight' : 'tomorrow'),
  ],
  // "31 décembre au 3 janvier"; in Kiswahili "au" is "or".
  [/(?<=\d (?:janvier|fevrier|mars|avril|mai|juin|juillet|aout|[a-z]+bre)) au (?=\d)/g, ' to '],
  [/(?<=(?:day|di|tag|domani|demain|morgen|tomorrow|tmrw) )([01]?\d|2[0-3])\.([0-5]\d)\b/g, '$1h$2'],
  // So large it is: "1,20 x 1,50", "3x4 metres".
  [
    /\b(\d+)(?:[.,]\d+)? ?[x×] ?(\d+)(?:[.,]\d+)?(?: ?c?m(?:et\p{L}*)?)?\b(?! ?\p{L}|[.,]?\d)/gu,
    '$1 x $2 metre',
  ],
  // "KSh5000", "5000/-", "5,000.00", "€50-70", "1.5k".
  [/\b(ksh?s?|kes|usd|eur|sh)\.?(?=\d)/g, '$1 '],
  [/(?<=\d) ?\/[-=]/g, ' kes '],
  [/(?<=\d{3})[.,]00\b/g, ''],
  [/([€$£]) ?(\d+) ?[-–] ?(\d+)/g, '$2-$3$1'],
  [/\bam tag\b/g, 'pro tag'],
  // "La barca delle 14".
  [
    /\b(?:delle|per le) (?=\d\d?(?:[:.]\d\d)?(?:[,.;?!]|$))|(?<=\b(?:volo|aereo|barca) )delle (?=\d)/g,
    'alle ',
  ],
  // "The 11.40 flight", "our flight is 2.40 tomorrow", "der 11-Uhr-Flug".
  [
    /\b([01]?\d|2[0-3])\.([0-5]\d)(?= (?:flight|plane|boat|today|tomorrow|oggi|domani|heute|morgen|demain|leo|kesho)\b)/g,
    '$1h$2',
  ],
  [/(?<=\d)-uhr\b/g, ' uhr'],
  // "730pm", "7 30 pm", "1930h"; in "for 4 19h" each number is one of its own.
  [
    /\b([01]?\d|2[0-3])(?: (?=[3-5]))?([0-5]\d) ?([ap]m|h|uhr|hrs)\b/g,
    (_, hour, minutes, mark) => `${hour}h${minutes}${/m/.test(mark!) ? mark : 'h'}`,
  ],
  // Half a kilo more is one more.
  [
    /\b(\d+)[.,]\d\d?(?= ?(?:kg|kilo|chil|lit|l\b|std|stunde|hour|ore\b))/g,
    (_, whole) => `${Number(whole) + 1}`,
  ],
  [/\ball['’]una\b/g, 'alle 1'],
  [/\bper un['’]ora\b/g, 'for 1 hour'],
  // "All'11".
  [/\b((?:d?al)?)l?['’](?=\d)/g, (_, way) => `${way || 'il'} `],
  [/\b(20\d\d)-(\d\d?)-(\d\d?)\b/g, (all, year, month, day) => date(all!, day!, month!, year)],
  // "8h30" say those who count the hours to 24.
  [/\b([01]?\d|2[0-4]) ?h ?([0-5]\d)\b/g, '$1h$2h'],
  [/\b([01]?\d|2[0-4])\.([0-5]\d)(?= ?(?:uhr|h)\b)/g, '$1h$2h'],
  [/\b([01]?\d|2[0-4])(?::([0-5]\d)|\.([0-5]\d)(?= ?[ap]m\b))/g, (_, hour, a, b) => `${hour}h${a ?? b}`],
  // Halves and quarters are no days, and what is always open is no July.
  [/(?<![\d/])(?!1\/[2348]\b|[23]\/[34]\b|24\/7)(\d\d?)\/(\d\d?)(?:\/(\d{4}|\d\d))?(?![\d/])/g, date],
  [/(?<=\b(?:on|am|il|le|from|vom|dal|du|tarehe|to|bis|al|au|hadi) )(\d)\/(\d)\b/g, date],
  [/\b(\d\d?)\.(\d\d?)\.(\d{4}|\d\d)?(?!\d)/g, date],
  [/(?<=\b(?:am|vom|bis|ab|zum|il|le|dal|al) )(\d\d?)\.(\d\d?)\b/g, date],
  [/\bauf den (?=\d)/g, 'bis '],
  [/\bje (?=\d)/g, 'jeweils '],
  [/\b([0-3]?\d)\.? ?(?:bis|-|–) ?([0-3]?\d)\.(?=[ ,]|$)/g, '$1th to $2th'],
  [/\bprima del (?=\d)/g, 'prima di il '],
  [/\bl['’]un[oa]\b/g, 'each'],
  // "Il 3", "am 5." and "tarehe 2" are days, and so is what they last to.
  [
    /(?<=\b(?:dal|al|del|(?<!\d ?)am|vom|tarehe|du) +)([0-3]?\d)\b\.?(?!\d|[.:,h/]\d| ?(?:uhr|h|%|€|\$)(?!\p{L}))/gu,
    '$1th',
  ],
  [/\b(?:il|zum|dem|den) +([0-3]?\d)\b\.?(?!\d|[.:,h/]\d| ?(?:uhr|h|%)\b)/g, 'on $1th'],
  [/(?<=\bab )([0-3]?\d)\.(?= |$)/g, '$1th'],
  [/\b([0-3]?\d)(?:te[nr]?|er|°|º)(?!\p{L})/gu, '$1th'],
  [
    /(?<!\b(?:tra|fra|e|dopo|verso|per|entro) )\ble +([0-3]?\d)\b(?![.:,h/]?\d| ?h\b)/g,
    (...found) => (isFrench(found.at(-1)!) ? `on ${found[1]}th` : found[0]!),
  ],
  [
    /(?<=\d(?:st|nd|rd|th) ?(?:-|–|to|till|until|bis|bis zum|al|au|hadi|mpaka) ?)([0-3]?\d)\b\.?(?!\d|[.:,h/]\d)/g,
    '$1th',
  ],
  [/(?<=\dth (?:oder|or|ou|o|und|and|et|e|na) )([0-3]?\d)\b(?=\.|,|$)\.?/g, '$1th'],
  [/\bmwezi wa (\d\d?)\b/g, (all, month) => MONTHS[Number(month) - 1] ?? all!],
  // "Alle 15.20", "19 Uhr 30", "2 ore 20" behind a day.
  [/(?<=\b(?:alle|dalle|at|um|ab|bis|gegen|von|ore|a) )([01]?\d|2[0-3])\.([0-5]\d)\b/g, '$1h$2'],
  [/(?<=\b\d\d? )ore (1[3-9]|2[0-3])\b(?! ?(?:min|eur|sc|pers|[€$]))/g, ', $1h'],
  // Hours: "ore 9", "h 14", "10.30"; but whoever wants a massage of "2h" is there for so long.
  [
    /(?<!\d ?)\b(?:ore|h) ?([01]?\d|2[0-4])(?:\.([0-5]\d))?\b(?!h)/g,
    (_, hour, minutes) => (minutes ? `${hour}h${minutes}h` : `${hour}h`),
  ],
  [/\b([6-9]|1\d|2[0-3])\.(00|15|30|45)\b(?! ?(?:[€$£]|\p{L}*(?:eur|usd|dollar|kes|sh|k)))/gu, '$1h$2'],
  [/(\d) h\b/g, '$1h'],
  [/(?<!\b(?:at|a|vers|de|des|entre|et|alle|from) )\b([1-5])h\b/g, '$1 hours'],
  // Who says "Uhr" counts to 24, too.
  [/(\d) ?uhr\b/g, '$1h'],
  [/\b(\d\d?)ish\b/g, 'at $1'],
  [/(\d)j\b/g, '$1 jours'],
  [/(\d) ?gr\b/g, '$1 gram'],
  [/(\d) ?l\b(?!['’])/g, '$1 litre'],
  // One of them costs so much.
  [/(?<=(?:\d{3}|\b(?:max(?:i|imum)?|plus de|moins de|isizidi|chini ya) \d\d) )(?:piece|kipande)\b/g, 'each'],
  [/(\d)[.,'’](?=\d{3}(?!\d))/g, '$1'],
  [
    /(\d+)[.,](\d+)(?:m| ?mio| ?mln|milion\w*|million\w*)\b/g,
    (_, whole, part) => String(Number(`${whole}.${part}`) * 1_000_000),
  ],
  [/(\d+)[.,](\d+) ?k\b/g, (_, whole, part) => `${Math.round(Number(`${whole}.${part}`) * 10)} hundred `],
  [/(\d) ?k\b/g, '$1 thousand'],
  [/(?<=\b(?:under|below|max|kes|ksh|sh) ?\d+) ?m\b/g, ' million'],
  // "5kg", "3ppl" and "4yr", but "5pm", "2nd" and "19h30".
  [/(\d)(?=(?!(?:am|pm|st|nd|rd|th|er|h\d\d)\b)\p{L}{2,})/gu, '$1 '],
  [
    /(?<!\b(?:entro|dans|fin de) )(?:\b(?:a|(?<!\bfin )de) ?)?\bl['’](?=(?:ora|heure|annee?|anno|unita?e?)\b)/g,
    'per ',
  ],
  [/(?<=\d(?: ?(?:\p{L}+|[€$£]))?) ?\/ ?(?=\p{L})/gu, ' per '],
  [/(\d) ?pm\b/g, '$1pm'],
  // In German it is "on".
  [/(\d) am\b(?=$|[,.]| (?:on|for|tomorrow|today)\b)/g, '$1am'],
  [/(\d) ?m\b(?!['’-])/g, '$1 metre'],
  [/\b(1[3-9]|2[0-3]) heures\b/g, '$1h'],
  [/(\d) ?sept?\b/g, '$1 september'],
  [/(\d) ?giu\b/g, '$1 giugno'],
  [/(\d) ?mio\b/g, '$1 million'],
  [/\bx(?=\d)/g, 'x '],
  [/\$/g, ' usd '],
  [/€/g, ' eur '],
  [/£/g, ' gbp '],
  [/</g, ' under '],
  [/[+&]/g, ' and '],
  [/(?<=\d(?:st|nd|rd|th|h|am|pm)?\.?) ?[-–—] ?(?=\d|mid|mezz|mitt|min)| [-–—] /g, ' to '],
];

/** The text with words in place of signs. */
export const spelledOut = (text: string): string =>
  /[\d$€£<+&–—-]|\ball['’]una\b/.test(text)
    ? SIGNS.reduce((all, [sign, means]) => all.replace(sign, means as string), text)
    : text;
