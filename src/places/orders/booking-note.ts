import { add } from '../../shell/calendar/dates';
import { joined } from '../../shell/text/text';
import type { CartLine } from '../cart';

/**
 * What a booking holds stands in fields. For whoever reads it, one text in English is written from them, its parts joined
 * by " · ". Only what was booked before there were these fields is read out of its text.
 */

/** What a booking holds beside its day and how much of it. */
export type Facts = Pick<
  CartLine,
  | 'time'
  | 'place'
  | 'people'
  | 'kids'
  | 'helpers'
  | 'nights'
  | 'flight'
  | 'lands'
  | 'to'
  | 'option'
  | 'seats'
  | 'gift'
  | 'gift_msg'
  | 'asked'
  /** This is only ever shown. */
  | 'note'
>;

/** An order, as far as it says what it holds. */
export interface Held {
  facts?: Facts;
  note?: string;
}

/** What was booked before there were fields, or comes from a town without them, says all of it in its note. */
export const orderFacts = ({ facts, note }: Held): Facts => facts ?? factsIn(note);

export const peopleNote = (count: number): string => (count === 1 ? '1 person' : `${count} people`);
export const nightsNote = (count: number): string => (count === 1 ? '1 night' : `${count} nights`);

function endNote({ date, qty, nights }: Pick<CartLine, 'date' | 'qty' | 'nights'>): string {
  if (!date || !nights) return '';
  return nights === 'range'
    ? `check-out ${add(date, qty)}`
    : joined(nightsNote(qty), nights === 'months' && 'monthly stay');
}

/** What people write themselves, so that nobody takes it for the time or the seats that were booked. */
const ownWords = (text: string): string => text.trim().replace(/\b(Time|Seats) (?=\d)/g, '$1: ');

/** A place as it stands in a note. */
export const placeWords = (place: string): string => ownWords(place).replaceAll(' · ', ', ');

/** Where a porter waits who is booked with a boat from the airport. */
export const THE_BOAT = 'the airport boat';

/** Where somebody comes to the guest, as they wrote it. */
const comeTo = (place?: string): string | false => !!place?.trim() && `Come to: ${placeWords(place)}`;

/** What is said of a way: the flight that it waits for, where it leads, and the children on board. */
export const wayNote = ({ flight, lands, to, kids }: Partial<Facts>): string =>
  joined(
    (flight || lands) && `Flight ${placeWords(flight || UNNAMED)}${lands ? ` lands ${lands}` : ''}`,
    to && `Going to ${placeWords(to)}`,
    kids && (kids === 1 ? '1 child under 12' : `${kids} children under 12`),
  );

/** What an order of a line holds; `words` is what the guest tells all businesses. */
export const factsOf = (line: CartLine, words = ''): Facts => {
  const { time, place, people, kids, helpers, nights, flight, lands, to, option, seats, asked, note } = line;
  const facts = { time, place, people, kids, helpers, nights, flight, lands, to, option, seats, asked };
  return { ...facts, note: joined(note, words) };
};

/** The note of a line of the cart, or of what was booked with it. */
export const noteOf = (line: Omit<CartLine, 'id'>, words = ''): string =>
  joined(
    line.time && `Time ${line.time}`,
    comeTo(line.place),
    line.people && peopleNote(line.people),
    endNote(line),
    wayNote(line),
    line.asked && ownWords(`Asked for: ${line.asked}`),
    ownWords(line.note),
    line.gift && GIFT,
    line.option && `Option: ${line.option}`,
    line.seats?.length && `Seats ${line.seats.join(', ')}`,
    ownWords(words),
  );

export const GIFT = 'Gift wrap';

type Said = Omit<Facts, 'note'>;

const UNNAMED = '—';

const FACTS: [said: RegExp, fact: (value: string, more?: string) => Said][] = [
  [/^Time (\d\d:\d\d)$/, time => ({ time })],
  // Carts of earlier versions say where a porter waits in these words.
  [/^(?:Come to: |Meet (?=the airport boat$))(.+)$/, place => ({ place })],
  [/^(\d+) (?:person|people)$/, people => ({ people: Number(people) })],
  [/^check-out \d{4}-\d\d-\d\d$/, () => ({ nights: 'range' })],
  [/^\d+ nights?$/, () => ({ nights: 'days' })],
  [/^monthly stay$/, () => ({ nights: 'months' })],
  [/^Option: (.+)$/, option => ({ option })],
  [/^Gift wrap$/, () => ({ gift: 1 })],
  [/^Card: (.+)$/, gift_msg => ({ gift_msg })],
  [/^Asked for: (.+)$/, asked => ({ asked })],
  [/^Seats (.+)$/, seats => ({ seats: seats.split(', ') })],
  // A sail only says when its guest flies: "Flight at 18:00".
  [
    /^Flight (?!at \d)(.+?)(?: lands (\d\d:\d\d))?$/,
    (flight, lands) => ({ flight: flight === UNNAMED ? undefined : flight, lands }),
  ],
  [/^Going to (.+)$/, to => ({ to })],
  [/^(\d+) child(?:ren)? under 12$/, kids => ({ kids: Number(kids) })],
];

/** What a note says of the booking, and the rest of it: for what was booked before it stood in fields. */
function factsIn(note = ''): Facts {
  const rest: string[] = [];
  const facts: Said = {};
  for (const part of note.split(' · ')) {
    const [said, fact] = FACTS.find(([said]) => said.test(part)) ?? [];
    const [, value, more] = said?.exec(part) ?? [];
    if (fact) Object.assign(facts, fact(value!, more));
    else rest.push(part);
  }
  return { ...facts, note: joined(...rest) };
}

/** Somebody comes to the guest, who has said where. */
export const comesToGuest = ({ comes_to, ...order }: Held & { comes_to?: string }): boolean =>
  (comes_to ?? orderFacts(order).place ?? '') !== '';

/** A boat or a porter waits for a flight. */
export const waitsForFlight = ({ flight, lands }: Partial<Facts>): boolean => Boolean(flight || lands);

/** The landing that a line of the cart is timed to, its day and hour; empty for none. */
export const landingOf = ({ date, lands }: Pick<CartLine, 'date' | 'lands'>): string =>
  date && lands ? `${date} ${lands}` : '';

/** A line that an earlier version of the app has saved or sent has all of it in its note. */
export function withFacts(line: CartLine): CartLine {
  if (line.inFields) return line;
  const { note, ...facts } = factsIn(line.note);
  return { ...facts, ...line, note, inFields: true };
}
