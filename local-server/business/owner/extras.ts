import type { GoogleKit, MeetingPlan, Ramadan } from '../../../src/business/owner/extras-types';
import {
  add,
  daysBetween,
  from,
  moment,
  momentOf,
  nice,
  townDay,
  townTime,
} from '../../../src/shell/calendar/dates';
import { hijri } from '../../../src/shell/calendar/hijri';
import { hhmm, joined } from '../../../src/shell/text/text';
import { prayerTimes } from '../../../src/town/conditions/sun';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { tell } from '../../concerned/tell';
import { beginsAt } from '../../market/orders/begins';
import type { KeptOrder } from '../../market/orders/kept-order';
import { meetingOf } from '../../market/orders/meeting';
import { openOrders } from '../../market/orders/open-orders';
import { tellBusiness, tellGuest } from '../../market/orders/order-notes';
import { orderFor } from '../../market/orders/whose-order';
import { ownUpload } from '../../media/uploads';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** It serves food in the daytime during Ramadan: on which day it said so, for the one of then or the next. */
    ramadan_said?: string;
  }
  interface Town {
    /** For tests: the day by which Ramadan is reckoned. */
    ramadan_today?: string;
  }
}

declare module '../../market/orders/kept-order' {
  interface KeptOrder {
    /** Its business was asked who meets the guest on this day. */
    meeter_asked?: string;
  }
}

/** Small things that help a business along. */
export const extraRoutes: Routes = {
  'GET provider/google-kit': (ask): GoogleKit => kitOf(ask, ownBusiness(ask)),
  'GET ramadan': ({ town }): Ramadan => ({
    ...fasting(ramadanToday(town)),
    quiet:
      'During Ramadan, please do not eat, drink or smoke in the street by day. Many kitchens open after sunset.',
    open: town.businesses
      .filter(({ ramadan_said, status }) => isForRamadan(town, ramadan_said) && status === 'live')
      .map(({ slug, name, area = '' }) => ({ slug, name, area })),
  }),
  'PATCH provider/ramadan': ask => {
    ownBusiness(ask).ramadan_said = flag(ask.body, 'open') ? ramadanToday(ask.town) : undefined;
  },
  'GET provider/orders/:code/meeter': (ask): Partial<MeetingPlan> => marked(planOf(bookingFor(ask))),
  'POST provider/orders/:code/meeter': ask => {
    const order = bookingFor(ask);
    const { body } = ask;
    stillAs(body, planOf(order));
    const at = momentOf(text(body, 'at'));
    if (!(at > Date.now())) refuse(400, 'Choose when they meet');
    const kept = order.meeter?.photo;
    order.meeter = {
      name: text(body, 'name') || refuse(400, 'Type their name'),
      photo:
        body.photo && body.photo !== kept ? ownUpload(ask, body.photo, 'photo') : String(body.photo || ''),
      sign: text(body, 'sign'),
      at: townTime(at),
      begins: beginsAt(order),
    };
  },
};

function planOf(order: KeptOrder): Partial<MeetingPlan> {
  const { date_for, time } = order;
  const { meeter, at = date_for ? `${date_for} ${time || '12:00'}` : '' } = meetingOf(order) ?? {};
  return { at, ...meeter };
}

const HOUR = 3_600_000;
const TOLD_BEFORE = 2 * HOUR;

// ---- the profile on the map of others ----

const kitOf = ({ base }: Ask, business: Business): GoogleKit => {
  const { name, slug, kind = '', bio, tagline = '', phone, whatsapp, area = '', lat, lng, hours } = business;
  const { cover, gallery = [] } = business;
  return {
    steps: [
      'Open Google Business and sign in with the business’s own account',
      'Tap “Add your business” and copy the lines below, one by one',
      'Put the pin exactly on your door',
      'Add your photos, the cover first',
      'Ask for the check: Google sends a code or calls you',
    ],
    name,
    category: kind,
    description: bio || tagline,
    area,
    phone: phone || whatsapp ? `+${phone || whatsapp}` : '',
    website: `${base}/app/#shop=${slug}`,
    pin: lat != null && lng != null ? { lat, lng } : undefined,
    hours: hours || undefined,
    photos: [...new Set([cover ?? '', ...gallery])].filter(Boolean),
    sync: 'When you change your hours or your number here, change them there too.',
  };
};

// ---- Ramadan ----

const RAMADAN = 9;
const YEAR = 354;

const ramadanToday = ({ ramadan_today = townDay() }: Town): string => ramadan_today;

/** Whether no Ramadan has ended since that day: each has its own answer. */
function isForRamadan(town: Town, said = ''): boolean {
  const since = said ? daysBetween(said, ramadanToday(town)) : YEAR;
  return since < YEAR && !from(add(said, 1), since).some(isFeast);
}

/** The day after Ramadan. */
function isFeast(day: string): boolean {
  const { m, d } = hijri(day);
  return m === RAMADAN + 1 && d === 1;
}

/** Its first and last day, and when people eat, on a day that lies in it. */
function fasting(today: string): Partial<Ramadan> {
  const { m, d } = hijri(today);
  if (m !== RAMADAN) return {};
  const from = add(today, 1 - d);
  const times = prayerTimes(today);
  return {
    from,
    to: add(from, hijri(add(from, 29)).m === RAMADAN ? 29 : 28),
    iftar: hhmm(times[4]![1]),
    suhoor_ends: hhmm(times[0]![1]),
  };
}

// ---- who meets the guest ----

function bookingFor(ask: Ask): KeptOrder {
  const { order, as } = orderFor(ask);
  return as === 'business' ? order : refuse(403, 'Only the business can say who comes');
}

/** Guests of these arrive; somebody stands there for them. */
const ARRIVES = ['stay', 'transport'];

/** When the guest hears who it is. */
function tellsAt(order: KeptOrder): number | undefined {
  const meeting = order.meeter?.told ? undefined : meetingOf(order);
  return meeting && momentOf(meeting.at) - TOLD_BEFORE;
}

function tellMeeter(town: Town, order: KeptOrder): void {
  const { meeter, at } = meetingOf(order)!;
  order.meeter!.told = true;
  const { code } = order;
  const more = joined(moment(at), meeter.sign);
  tellGuest(town, order, `${meeter.name} meets you`, more, `?go=meet&o=${code}`);
  // Whoever sails with them knows where they are then.
  tell(town, ['order', order], ({ as }) =>
    as === 'does' ? { title: `${meeter.name} meets your guest`, more } : undefined,
  );
}

export const meeterTimes: Happening = {
  ...waits(openOrders, tellsAt, tellMeeter),
  /** The day before, the business is asked once. */
  tend(town) {
    const tomorrow = townDay(1);
    for (const order of town.orders) {
      if (order.date_for !== tomorrow || order.meeter_asked === tomorrow || order.status !== 'confirmed')
        continue;
      if (!ARRIVES.includes(order.cat ?? '')) continue;
      order.meeter_asked = tomorrow;
      tellBusiness(
        town,
        order,
        `Who meets your guest on ${nice(tomorrow)}?`,
        '',
        `?go=meeter&o=${order.code}`,
      );
    }
  },
};
