import { MY_POSITION } from '../../places/orders/where-to';
import { v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { joined } from '../cart/cart';
import type { Drop } from './types';

/** Places to which shopping is brought, and how the server is told of them. */

export const V337_VIL = [
  'Shela',
  'Zandrel Town',
  'Manda',
  'Ras Kitau',
  'Matondoni',
  'Kipungani',
  'Mokowe',
] as const;

/** The village that a text about an area means; empty for none. */
export function v337Vil(area: string): string {
  if (/shela|mararani|kasa beach/i.test(area)) return 'Shela';
  if (/zandrel|langoni|mkomani/i.test(area)) return 'Zandrel Town';
  return V337_VIL.find(village => area.toLowerCase().includes(village.toLowerCase())) ?? '';
}

export const HOW = ['here', 'later', 'pickup'] as const;
export type How = (typeof HOW)[number];

export interface DropChoice {
  how: How;
  /** The place in words, and its village. */
  text: string;
  area: string;
  /** YYYY-MM-DDTHH:MM, or "soon" for as soon as it is ready; empty for the round that the cards promise. */
  when: string;
  /** The booked place that was chosen. */
  bk: string;
  lat: number | null;
  lng: number | null;
}

export interface BookedPlace {
  key: string;
  title: string;
  by: string;
  date: string;
  /** The last day on which a meal can come to a house. */
  until?: string;
  /** HH:MM or empty. */
  time: string;
  cat: string;
  area: string;
  lat?: number;
  lng?: number;
  src: 'in this cart' | 'booked';
  /** Its code or token: what is handed over there goes where it goes. */
  trip?: string;
}

const WET = /sail|dhow|boat|snorkel|fishing|cruise/i;

/** Half an hour before it begins, on the same day. */
const halfAnHourBefore = (time: string): string => v346Fmt(Math.max(0, v346Hm(time) - 30));

/** When things are handed over there: YYYY-MM-DD HH:MM. */
export const handedAt = ({ date, time, cat }: BookedPlace): string =>
  `${date} ${time ? halfAnHourBefore(time) : cat === 'stay' ? '15:00' : '09:00'}`;

export function bookedDrop(place: BookedPlace): Drop {
  const { title, by, time, cat, area, lat, lng, trip } = place;
  const boat = cat.includes('transport') || WET.test(title);
  return {
    kind: cat === 'stay' ? 'house' : boat ? 'boat' : 'jetty',
    text: joined(title, by, time && `starts ${time}`).slice(0, 160),
    area: v337Vil(area),
    lat: lat ?? null,
    lng: lng ?? null,
    when: handedAt(place).replace(' ', 'T'),
    trip,
  };
}

const KINDS: [Drop['kind'], RegExp][] = [
  ['room', /room|chumba/i],
  ['jetty', /jetty|gati/i],
];

export function typedDrop({ text, area, when, lat, lng }: DropChoice): Drop {
  const here = lat !== null && !text;
  const kind = here ? 'here' : (KINDS.find(([, words]) => words.test(text))?.[0] ?? 'house');
  return { kind, text: here ? MY_POSITION : text, area, lat, lng, when };
}
