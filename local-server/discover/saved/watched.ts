import { isUnderWay } from '../../../src/places/orders/states';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { leastNights, whyNot } from '../../market/booking/rooms';
import { stockLeft } from '../../market/booking/stock';
import { beginsAt } from '../../market/orders/begins';
import { noteTo } from '../../me/notes/notes';
import { onSale } from '../../places/on-sale';
import { type Happening, waits } from '../../store/happenings';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import { knownBy, type Waiting } from '../../store/waiting';

declare module '../../store/town' {
  interface Person {
    /** How what they have saved was when they last heard of it, by its number. */
    seen?: Record<number, Seen>;
  }
  interface Town {
    /** When somebody last looked whether what people wait for has changed. */
    watched_at?: number;
  }
}

interface Seen {
  price: number;
  gone: boolean;
}

/** People hear when what they have saved sells out, comes back or gets cheaper, and when a day that was full is free again. */

const HOUR = 3_600_000;

export const seenNow = (town: Town, item: Listing): Seen => ({
  price: item.price,
  gone: !onSale(town, item) || stockLeft(town, item) === 0,
});

function news(before: Seen, now: Seen): string {
  if (now.gone) return before.gone ? '' : 'Something that you saved is sold out';
  if (before.gone) return 'Something that you saved is back';
  return now.price < before.price ? 'Something that you saved is cheaper' : '';
}

const tell = (town: Town, person: number, item: Listing, title: string, more: string): void =>
  noteTo(
    town,
    { id: person },
    {
      grp: 'zandrel',
      title,
      body: joined(item.title, more),
      link: `?item=${item.id}`,
    },
  );

function savedChanged(town: Town): void {
  const items = new Map(town.items.map(item => [item.id, item]));
  for (const person of town.people) {
    if (!person.watching?.length) continue;
    const seen: Record<number, Seen> = {};
    for (const item of person.watching.flatMap(id => items.get(id) ?? [])) {
      const before = person.seen?.[item.id];
      const now = seenNow(town, item);
      seen[item.id] = now;
      const title = before && news(before, now);
      if (title) tell(town, person.id, item, title, now.gone ? '' : money0(now.price));
    }
    person.seen = seen;
  }
}

/** Somebody waits for places on a day that was full. */
export interface WantedDay {
  person: number;
  item: number;
  day: string;
  qty?: number;
  since?: number;
  /** They know that it is free; they hear of it again when it was full in between. */
  told?: true;
}

const hasPlace = ({ orders }: Town, { person, item, day }: WantedDay): boolean =>
  orders.some(
    order => order.person === person && order.item.id === item && order.date_for === day && isUnderWay(order),
  );

/** The first who has asked hears of a free day; the next one when it is still free an hour later. */
function daysFree(town: Town): void {
  const asked = new Set<string>();
  const at = Date.now();
  town.waiting = town.waiting.filter(one => one.day >= townDay() && !hasPlace(town, one));
  for (const one of town.waiting) {
    const { person, item: id, day, qty = 1 } = one;
    const turn = `${id} ${day}`;
    const item = withId(town.items, id);
    if (!item || asked.has(turn)) continue;
    const wish = { qty: Math.max(qty, leastNights(item)), day };
    if (!onSale(town, item) || whyNot(town, item, wish, at)) one.told = undefined;
    else if (!one.told) {
      asked.add(turn);
      one.told = true;
      tell(town, person, item, 'A place is free again', nice(day));
    }
  }
}

/** Who has waited for a day in vain hears it while they can still find something else. */
export const daysWanted = (town: Town): Waiting[] =>
  town.waiting.flatMap(one => {
    const { person, item: id, day, since = 0, told } = one;
    const item = withId(town.items, id);
    if (!item || told) return [];
    const time = item.more?.times?.at(-1) ?? '12:00';
    return {
      kind: 'wanted',
      code: `${person} ${id} ${day}`,
      person,
      what: joined(item.title, nice(day)),
      since,
      link: `?item=${id}`,
      remind: [],
      until: knownBy(beginsAt({ date_for: day, time }), since),
      ends() {
        town.waiting = town.waiting.filter(other => other !== one);
        return '';
      },
    };
  });

export const watchTimes: Happening = waits(
  town => [town],
  ({ watched_at = 0 }) => watched_at + HOUR,
  town => {
    town.watched_at = Date.now();
    savedChanged(town);
    daysFree(town);
  },
);
