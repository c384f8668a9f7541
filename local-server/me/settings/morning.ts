import { toAnswer } from '../../../src/business/studio/booking-days';
import type { MorningSummary } from '../../../src/me/types';
import { isBought, lastDay } from '../../../src/places/orders/states';
import { add, momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, signedIn } from '../../asking/ask';
import { flag } from '../../asking/fields';
import { muchOf, wantedToday } from '../../business/owner/promised';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { noteTo, tellOwners, toStudio } from '../notes/notes';

declare module '../../store/town' {
  interface Business {
    /** When it gets its next summary of a day; absent when it wants none. */
    morning?: number;
  }
  interface Person {
    /** No word a year after a trip. */
    no_memory?: boolean;
    /** The last day of the trip that they were reminded of. */
    reminded?: string;
  }
}

/** What comes without being asked for: a business's day at six, and a word a year after a trip. */
export const morningRoutes: Routes = {
  'GET provider/morning': (ask): MorningSummary => {
    const business = ownBusiness(ask);
    return { preview: summaryOf(ask.town, business), on: business.morning !== undefined };
  },
  'PATCH provider/morning': ask => {
    ownBusiness(ask).morning = flag(ask.body, 'on') ? nextSix() : undefined;
  },
  'GET me/memory': (ask): { off: boolean } => ({ off: signedIn(ask).no_memory === true }),
  'PATCH me/memory': ask => {
    signedIn(ask).no_memory = flag(ask.body, 'off');
  },
};

const nextSix = (): number => {
  const today = momentOf(`${townDay()} 06:00`);
  return today > Date.now() ? today : momentOf(`${townDay(1)} 06:00`);
};

function summaryOf(town: Town, business: Business, today = wantedToday(town, business)): string {
  const waiting = town.orders.filter(order => order.business === business.id && toAnswer(order)).length;
  return [
    `Good morning, ${business.name}!`,
    today.length ? 'Booked today:' : 'Nothing is booked today.',
    ...today.map(one => joined(one.time, muchOf(one), one.stay?.does, one.client.name)),
    waiting ? `Waiting for your answer: ${waiting}` : 'Nothing waits for your answer.',
  ].join('\n');
}

/** It comes on days with bookings. */
function morning(town: Town, business: Business): void {
  business.morning = nextSix();
  const today = wantedToday(town, business);
  if (today.length)
    tellOwners(
      town,
      business,
      joined('Your day', nice(townDay())),
      summaryOf(town, business, today),
      toStudio(business, 'bookings'),
      { about: `day of ${business.id}`, holds: 'now' },
    );
}

/** A word a year after a trip, once. */
export const memoryTimes: Happening = {
  tend(town) {
    const day = add(townDay(), -365);
    for (const order of town.orders) {
      if (lastDay(order) !== day || !isBought(order)) continue;
      const guest = town.people.find(({ id }) => id === order.person);
      if (!guest || guest.no_memory || guest.reminded === day) continue;
      guest.reminded = day;
      noteTo(town, guest, {
        grp: 'zandrel',
        title: 'Zandrel misses you',
        body: `A year ago you were here: ${order.item.title}`,
        link: `?order=${order.code}`,
      });
    }
  },
};

export const morningTimes: Happening = waits(
  ({ businesses }) => businesses,
  business => business.morning,
  morning,
);
