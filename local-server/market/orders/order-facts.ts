import { type Facts, orderFacts, placeWords, THE_BOAT } from '../../../src/places/orders/booking-note';
import { type Fields, isHour, record, text, texts, whole } from '../../asking/fields';
import { type KeptOrder, writtenNote } from './kept-order';

type Noted = Pick<KeptOrder, 'facts' | 'note'>;

/** What says where somebody comes to the guest, or takes them: who waits at their boat goes on with them. */
export const placeFact = (order: Noted): 'place' | 'to' => {
  const { place, to } = orderFacts(order);
  return place && !(place === THE_BOAT && to) ? 'place' : 'to';
};
export const placeOf = (order: Noted): string | undefined => orderFacts(order)[placeFact(order)];

/** Its note says what it holds now. */
export function holdsNow(order: KeptOrder, news: Partial<Facts>): void {
  order.facts = { ...orderFacts(order), ...news };
  order.note = writtenNote(order, order.facts);
}

const MOST_SEATS = 60;

/** What a page sends in fields; pages of earlier days have the note alone. */
export function factsSent(body: Fields): Facts {
  const note = text(body, 'note', 'long');
  if (!body.facts) return orderFacts({ note });
  const facts = record(body, 'facts');
  const words = (name: string): string | undefined => placeWords(text(facts, name)) || undefined;
  const count = (name: string): number | undefined => (facts[name] ? whole(facts, name, 1, 100) : undefined);
  const hour = (name: string): string | undefined => (isHour(facts[name]) ? facts[name] : undefined);
  return {
    time: hour('time'),
    place: words('place'),
    people: count('people'),
    kids: count('kids'),
    helpers: count('helpers'),
    nights: (['range', 'days', 'months'] as const).find(one => one === facts.nights),
    flight: words('flight'),
    lands: hour('lands'),
    to: words('to'),
    option: words('option'),
    seats: facts.seats ? texts(facts, 'seats', MOST_SEATS) : undefined,
    asked: words('asked'),
    note: text(facts, 'note', 'long'),
  };
}
