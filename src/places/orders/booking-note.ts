import type { CartLine } from '../../market/types';
import { add } from '../../shell/calendar/dates';
import { joined } from '../../shell/text/text';

/**
 * What a business reads of a booking: one text in English, its parts joined by " · ". A town's server reads the start
 * time and the seats out of it. It is written and read here, and nowhere else.
 */

export const peopleNote = (count: number): string => (count === 1 ? '1 person' : `${count} people`);
export const nightsNote = (count: number): string => (count === 1 ? '1 night' : `${count} nights`);

function endNote({ date, qty, nights }: CartLine): string {
  if (!date || !nights) return '';
  return nights === 'range'
    ? `check-out ${add(date, qty)}`
    : joined(nightsNote(qty), nights === 'months' && 'monthly stay');
}

/** What people write themselves, so that nobody takes it for the time or the seats that were booked. */
export const ownWords = (text: string): string => text.trim().replace(/\b(Time|Seats) (?=\d)/g, '$1: ');

/** What somebody has searched for, where its booking has no field for all of it. */
export const askedNote = (said?: string): string => (said ? ownWords(`Asked for: ${said}`) : '');
/** A note with nothing but their own words of it, which are in no other language than theirs. */
export const asSaid = (note: string): string => note.replace(/(^| · )Asked for: /, '$1');

/** Where a boat or a porter takes somebody. */
export const goingTo = (place?: string): string | false => !!place && `Going to ${place}`;
/** The same as it stands in a note. */
export const goesTo = (note: string): string | undefined =>
  /(?:^| · )Going to ([^·]+?)(?= · |$)/.exec(note)?.[1];

/** How many children a boat trip's note names. */
export const kidsIn = (note: string): number | undefined =>
  Number(/(?:^| · )(\d+) child(?:ren)? under 12(?= · |$)/.exec(note)?.[1]) || undefined;

/** A place as it stands in a note. */
export const placeWords = (place: string): string => ownWords(place).replaceAll(' · ', ', ');

/** Where somebody comes to the guest, as they wrote it. */
const comeTo = (place?: string): string | false => !!place?.trim() && `Come to: ${placeWords(place)}`;

/** A note without where the guest lives. */
export const withoutPlace = (note: string): string =>
  joined(...note.split(' · ').filter(part => !part.startsWith('Come to: ')));

/** The note of a line of the cart; `words` is what the guest tells all businesses. */
export const noteOf = (line: CartLine, words = ''): string =>
  joined(
    line.time && `Time ${line.time}`,
    comeTo(line.place),
    line.people && peopleNote(line.people),
    endNote(line),
    line.note,
    line.gift && GIFT,
    line.option && `Option: ${line.option}`,
    line.seats?.length && `Seats ${line.seats.join(', ')}`,
    ownWords(words),
  );

/** What an order names beside its note, which only the cart writes. */
interface Chosen {
  option?: string;
  gift?: boolean;
  /** The words for the card that goes with a gift. */
  card?: string;
}

export const GIFT = 'Gift wrap';

/** The note with all that was chosen, so that whoever reads it needs to look nowhere else. */
export function withChosen(note: string, { option, gift, card }: Chosen): string {
  const parts = note.split(' · ');
  const chosen = [
    gift && GIFT,
    gift && card && `Card: ${ownWords(card).replaceAll(' · ', ', ')}`,
    option && `Option: ${option}`,
  ];
  return joined(note, ...chosen.filter(one => one && !parts.includes(one)));
}

type Facts = Pick<CartLine, 'time' | 'place' | 'people' | 'nights' | 'option' | 'seats' | 'gift_msg'>;

const FACTS: [said: RegExp, fact: (value: string) => Facts][] = [
  [/^Time (\d\d:\d\d)$/, time => ({ time })],
  // Carts of earlier versions say where a porter waits in these words.
  [/^(?:Come to: |Meet (?=the airport boat$))(.+)$/, place => ({ place })],
  [/^(\d+) (?:person|people)$/, people => ({ people: Number(people) })],
  [/^check-out \d{4}-\d\d-\d\d$/, () => ({ nights: 'range' })],
  [/^\d+ nights?$/, () => ({ nights: 'days' })],
  [/^monthly stay$/, () => ({ nights: 'months' })],
  [/^Option: (.+)$/, option => ({ option })],
  [/^Card: (.+)$/, gift_msg => ({ gift_msg })],
  [/^Seats (.+)$/, seats => ({ seats: seats.split(', ') })],
];

/** What a note says of the booking, and the rest of it. */
export function factsIn(note = ''): Facts & { note: string } {
  const rest: string[] = [];
  const facts: Facts = {};
  for (const part of note.split(' · ')) {
    const [said, fact] = FACTS.find(([said]) => said.test(part)) ?? [];
    if (fact) Object.assign(facts, fact(said!.exec(part)![1]!));
    else rest.push(part);
  }
  return { ...facts, note: joined(...rest) };
}

/** Somebody comes to the guest, who has said where. */
export const comesToGuest = ({ note }: { note?: string }): boolean => factsIn(note).place !== undefined;

/** The place that a note names: where somebody comes, or where they take the guest. */
export const placeIn = (note: string): string | undefined => factsIn(note).place ?? goesTo(note);

/** The same note for another place: where something is collected that goes elsewhere, that alone changes. */
export function toPlace(note: string, place: string): string {
  const says = factsIn(note).place ? 'Come to: ' : 'Going to ';
  return note
    .split(' · ')
    .map(part => (part.startsWith(says) ? says + placeWords(place) : part))
    .join(' · ');
}

/** The flight that somebody is fetched from. A sail only says when its guest flies: "Flight at 18:00". */
const FLIGHT = /(?:^| · )Flight (?!at \d)([^·]+?)(?: lands (\d\d:\d\d))?(?= · |$)/;
const UNNAMED = '—';

/** The flight that a note names, and no other word of it. */
export function flightIn(note: string): string | undefined {
  const [, flight] = FLIGHT.exec(note) ?? [];
  return flight === UNNAMED ? undefined : flight;
}

export const waitsForFlight = (note: string): boolean => FLIGHT.test(note);
/** When that flight lands, where the note says it. */
export const landsIn = (note: string): string | undefined => FLIGHT.exec(note)?.[2];

/** The landing that a line of the cart is timed to, its day and hour; empty for none. */
export function landingOf({ date, note }: Pick<CartLine, 'date' | 'note'>): string {
  const lands = landsIn(note);
  return date && lands ? `${date} ${lands}` : '';
}

/** The same note for another hour, and for another landing. */
export const atHour = (note: string, time: string, lands: string): string =>
  note
    .replace(/^Time \d\d:\d\d/, `Time ${time}`)
    .replace(FLIGHT, flight => flight.replace(/ lands \d\d:\d\d$/, ` lands ${lands}`));

/** What an order says in no field of its own: the gift, what its guest needs, and their words. */
export const saidBeside = (text: string): string =>
  joined(
    ...text.split(' · ').filter(part => {
      const { gift_msg, place, note } = factsIn(part);
      return gift_msg || place || (note && !waitsForFlight(note) && !goesTo(note) && !kidsIn(note));
    }),
  );

/** A line that an earlier version of the app has saved, or a friend has sent: all of it stands in the note. */
export function withFacts(line: CartLine): CartLine {
  const parts = line.note.split(' · ').filter(part => !line.gift || part !== GIFT);
  const { note, ...facts } = factsIn(joined(...parts));
  return { ...facts, ...line, note };
}
