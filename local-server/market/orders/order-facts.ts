import {
  type Facts,
  factsIn,
  GIFT,
  noteOf,
  placeWords,
  withChosen,
} from '../../../src/places/orders/booking-note';
import { joined } from '../../../src/shell/text/text';
import { type Fields, isHour, record, text, texts, whole } from '../../asking/fields';
import type { KeptOrder } from './kept-order';

/** What an order holds beside its day. Before there were these fields, its note alone told it. */
export const orderFacts = ({ facts, note }: Partial<Pick<KeptOrder, 'facts' | 'note'>>): Facts =>
  facts ?? factsIn(note);

/** Where somebody comes to the guest, or takes them. */
export const placeOf = (order: Pick<KeptOrder, 'facts' | 'note'>): string | undefined => {
  const { place, to } = orderFacts(order);
  return place ?? to;
};

/** Its note says what it holds now. */
export function holdsNow(order: KeptOrder, news: Partial<Facts>): void {
  order.facts = { ...orderFacts(order), ...news };
  const { gift_msg: card } = order.facts;
  const note = noteOf({ date: order.date_for ?? '', qty: order.qty, ...order.facts });
  order.note = withChosen(note, { gift: card !== undefined, card });
}

const MOST_SEATS = 60;

/** The same as a page sends it; pages of earlier days have the note alone. */
export function factsSent(
  body: Fields,
  note: string,
  { option, gift, card }: { option?: string; gift: boolean; card: string },
): Facts {
  if (!body.facts) return factsIn(note);
  const facts = record(body, 'facts');
  const words = (name: string): string | undefined => placeWords(text(facts, name)) || undefined;
  const count = (name: string): number | undefined => (facts[name] ? whole(facts, name, 1, 100) : undefined);
  const hour = (name: string): string | undefined => (isHour(facts[name]) ? facts[name] : undefined);
  return {
    time: hour('time'),
    place: words('place'),
    people: count('people'),
    kids: count('kids'),
    nights: (['range', 'days', 'months'] as const).find(one => one === facts.nights),
    flight: words('flight'),
    lands: hour('lands'),
    to: words('to'),
    option: option ?? words('option'),
    seats: facts.seats ? texts(facts, 'seats', MOST_SEATS) : undefined,
    gift_msg: (gift && card) || undefined,
    note: joined(gift && GIFT, text(facts, 'note', 'long')),
  };
}
