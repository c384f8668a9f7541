/*
 * Turns a free note into the fields of a listing with regular expressions alone. Both routes read
 * the note through noteIn and get title, description, price and open questions from written. The
 * route without a listing adds a tip on prices; the one for a listing knows its kind, and so also
 * looks for that kind's fields and amenities.
 */
import { money0 } from '../../src/shell/text/money';
import type { KindSpec } from '../../src/wizard/kind-spec';
import type { WizardField } from '../../src/wizard/types';
import { ownBusiness } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { text } from '../asking/fields';
import { ownListing } from './drafts';
import { kindOf } from './kinds';

/** Writes a listing out of a note by simple rules: all it says, somebody has said. */
export const writerRoutes: Routes = {
  'POST provider/ai/listing': ask => {
    const { id } = ownBusiness(ask, 'prepare');
    const prices = ask.town.items
      .filter(item => item.business === id && item.price > 0)
      .map(one => one.price);
    // Without a priced listing this is 0, which becomes '' below; Math.min of no prices would give
    // Infinity.
    const tip =
      prices.length &&
      `Your other listings cost ${money0(Math.min(...prices))} to ${money0(Math.max(...prices))}`;
    return { ...written(noteIn(ask)), price_tip: tip || '' };
  },
  'POST wiz/items/:id/ai': ask => {
    const spec = kindOf(ownListing(ask).kind ?? '') ?? refuse(409, 'Choose what it is');
    const note = noteIn(ask);
    return { ...written(note), attrs: answersIn(note, spec), amenities: amenitiesIn(note, spec) };
  },
};

function noteIn({ body }: Ask): string {
  const note = text(body, 'text', 'toWriter');
  return note.length < 10 ? refuse(400, 'Say a little more first') : note;
}

/**
 * The number stands in the first group after the currency, as in "KES 3,500", or in the second
 * before it, as in "3500 bob". There is no g flag, so test and exec can share the pattern without
 * keeping a position.
 */
const PRICE = /(?:kes|ksh|bei)\.?\s*([\d,]{2,})|([\d,]{2,})\s*(?:kes|ksh|shillings|bob|\/=)/i;
/**
 * The first row that fits wins: "per person per night" gives "per person".
 */
const UNITS: [said: RegExp, unit: string][] = [
  [/per person|each|kwa (kila )?mtu/i, 'per person'],
  [/per night|a night|kwa usiku/i, 'per night'],
  [/per hour|an hour|kwa saa/i, 'per hour'],
  [/per day|a day|kwa siku/i, 'per day'],
  [/whole boat|boti nzima/i, 'per boat'],
];
const WANTED: [said: RegExp, question: string][] = [
  [PRICE, 'What does it cost?'],
  [/\d+\s*(people|guests|persons)|watu\s*\d+/i, 'How many people fit?'],
  [/\b(shela|town|mji|langoni|mkomani|manda|jetty|beach|pwani|gati)\b/i, 'Where is it?'],
  [/\b(saa|asubuhi|jioni|\d+ ?(am|pm)|\d\d:\d\d|morning|evening|sunset)\b/i, 'At what time?'],
];

const sentence = (words: string): string => words.charAt(0).toUpperCase() + words.slice(1);

/** The first thing that was said is the name, all of it the description. */
function written(note: string) {
  const said = note.split(/(?<=[.!?])\s+|\n+/).map(one => sentence(one.trim()));
  const [, before, after] = PRICE.exec(note) ?? [];
  // "A quiet house, 3 bedrooms" gives "A quiet house"; the name is cut at 70 characters.
  const title = said[0]!
    .split(/[,.;:!?]/)[0]!
    .slice(0, 70)
    .trim();
  return {
    title,
    description: `${said.map(one => (/[.!?]$/.test(one) ? one : `${one}.`)).join(' ')}\n\nKaribuni: ${title}.`,
    price: Number((before ?? after ?? '').replaceAll(',', '')),
    unit: UNITS.find(([words]) => words.test(note))?.[1] ?? '',
    book_type: /\b(ask|call|request|uliza|piga simu)\b/i.test(note) ? 'request' : '',
    questions: WANTED.filter(([words]) => !words.test(note)).map(([, question]) => question),
  };
}

/** How people write down the numbers that are asked for. */
const NUMBERS: Record<string, RegExp> = {
  capacity: /(\d+)\s*(?:people|guests|persons|seats)|watu\s*(\d+)/i,
  guests: /(\d+)\s*(?:people|guests|persons)|watu\s*(\d+)/i,
  group: /(\d+)\s*(?:people|guests|persons)|watu\s*(\d+)/i,
  bedrooms: /(\d+)[\s-]*(?:bed)?rooms?|vyumba\s*(\d+)/i,
  bathrooms: /(\d+)\s*bath|bafu\s*(\d+)/i,
  seats: /(\d+)\s*seats|viti\s*(\d+)/i,
  duration: /(\d+(?:\.5)?)\s*(?:hours?|hrs?)|masaa\s*(\d+)/i,
};

/**
 * Must stay in ascending order, as answerIn takes the first that is long enough.
 */
const LENGTHS = [30, 60, 90, 120, 180, 240, 300, 360, 480, 1440, 2880];

/**
 * The words must begin where a word begins but may run on: "boat" is found in "boats", not in
 * "speedboat". Signs in them are escaped to be taken literally.
 */
const says = (note: string, words: string): boolean =>
  new RegExp(`(?<!\\w)${words.replace(/\W/g, '\\$&')}`, 'i').test(note);

function answerIn(note: string, { k, t, o = [] }: WizardField): unknown {
  const [, before, after] = NUMBERS[k]?.exec(note) ?? [];
  // NaN when nothing was found; both lines below turn that into undefined.
  const number = Number(before ?? after);
  if (t === 'num') return number || undefined;
  // Rounds up to a length on offer: 2.5 hours are 150 minutes and give 180. Beyond 48 hours there
  // is no answer.
  if (t === 'dur') return LENGTHS.find(minutes => minutes >= number * 60);
  const named = o.filter(one => says(note, one));
  // A single choice takes the first option in the field's order, not in the note's.
  return t === 'multi' ? (named.length > 0 ? named : undefined) : named[0];
}

/**
 * Fields the note doesn't speak of are left out altogether.
 */
const answersIn = (note: string, { fields }: KindSpec): Record<string, unknown> =>
  Object.fromEntries(
    fields.map(field => [field.k, answerIn(note, field)]).filter(([, answer]) => answer !== undefined),
  );

/** What amenities are also called. */
const ALSO: Record<string, RegExp> = {
  'Soft drinks': /\bsoda/i,
  Fruit: /matunda|\bfruit/i,
  Water: /\bmaji|\bwater/i,
  'Life-jackets': /maboya|life.?jacket/i,
  Breakfast: /kifungua kinywa|breakfast/i,
  Rooftop: /\broof|darini/i,
};

/**
 * A name with a row in ALSO is sought by that pattern alone, the others by their own words.
 */
const amenitiesIn = (note: string, { amen }: KindSpec): string[] =>
  Object.values(amen)
    .flat()
    .filter(name => ALSO[name]?.test(note) ?? says(note, name));
