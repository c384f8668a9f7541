/*
 * Turns an address that opens the program into shared state and into operations to run. `along`
 * copies real days, a number of people and a search into V42. `links` pairs the name of a link
 * with what it needs and with an `open` function, which gets the text of the link and the
 * parameters of the address. `open` hands back what `call` makes, or false where the text does not
 * fit.
 */
import { MOST_PEOPLE } from '../places/limits';
import { orderSeen } from '../places/orders/my-orders';
import { type Links, withoutSignal } from '../places/sharing/link-table';
import { visitDays } from '../places/visit';
import { SV } from '../server/state';
import { add, townDay } from '../shell/calendar/dates';
import { call } from '../shell/operations-table';
import { arriveOn, chooseDay } from './booking/day-out';
import { V42 } from './state';

/**
 * The pattern alone would let 2025-02-30 through, so adding no days must also give back the same
 * text.
 */
const isDay = (text: string): boolean => /^\d{4}-\d\d-\d\d$/.test(text) && add(text, 0) === text;

/**
 * The order matters: `along` takes them apart by position as from, to and people.
 */
const WISHES = ['date', 'out', 'n'];

/**
 * Days and people that an address brings along serve every search and booking, when they are real. A single day of the
 * visit makes it no shorter.
 */
export function along(asked: URLSearchParams): void {
  const [from = '', to = '', people = ''] = WISHES.map(name => asked.get(name) ?? '');
  const visit = visitDays();
  // Days written YYYY-MM-DD sort as text. When the first day is past or not real, `out` is ignored
  // too.
  if (isDay(from) && from >= townDay()) {
    // With a visit from the 10th to the 14th, the 12th alone goes to `chooseDay` and the visit
    // stays; the 14th, its end, goes to `arriveOn`.
    if (isDay(to) && to > from) Object.assign(V42, { a: from, b: to });
    else if (visit && visit.from <= from && from < visit.to) chooseDay(from);
    else arriveOn(from);
  }
  // A missing number is '' and becomes 0, which the next test refuses, as it does NaN and 2.5.
  const n = Number(people);
  if (Number.isInteger(n) && n > 0 && n <= MOST_PEOPLE) V42.n = n;
  // A search replaces the earlier one whole, area and filters included, while days and people
  // stay.
  if (asked.get('go') === 'search')
    Object.assign(V42, { tab: asked.get('tab') ?? '', q: asked.get('q') ?? '', area: '', sub: '', f: {} });
}

/** Links to orders, and to the steps of searching and buying; `o` and `item` say of which order or listing. */
export const links: Links = {
  order: {
    needs: 'server',
    known: code => withoutSignal() && orderSeen(code) !== undefined,
    account: true,
    with: ['late'],
    open: (code, asked) => {
      // Number(null) would be 0 and pass for a delay; NaN fails the comparison, so a link without
      // `late` opens the order. `late=0` still counts.
      const late = Number(asked.get('late') ?? Number.NaN);
      return late >= 0 ? call('boatTime', code, late) : call('openOrder', code);
    },
    atStart: (code, asked) => SV.on && !asked.has('late') && call('cardReturn', code),
  },
  share: { needs: 'catalogue', open: payload => call('openShared', payload) },
  weather: {
    needs: 'server',
    account: true,
    open: code => call('v312Weather', code),
  },
  care: {
    needs: 'catalogue',
    open: text => {
      // Whatever follows the 24 lowercase hex digits is dropped; a shorter text gives false.
      const [id] = /^[0-9a-f]{24}/.exec(text) ?? [];
      return id !== undefined && call('careLink', id);
    },
  },
  list: { needs: 'catalogue', open: token => call('v3ListOpen', token) },
  gift: {
    needs: 'server',
    // Without signal the phone keeps its code.
    known: withoutSignal,
    open: text => {
      // Capitals come first, so "gift12ab" fits as GIFT12AB; "GIFT" alone does not.
      const [code] = /^GIFT[A-Z\d]{1,12}$/.exec(text.toUpperCase()) ?? [];
      return code !== undefined && call('giftOpen', code);
    },
  },
  'go=gifts': { needs: 'server', account: true, open: () => call('v3Gifts') },
  split: { needs: 'server', open: token => call('v3SplitOpen', token) },
  food: { needs: 'server', account: true, open: code => call('v346Track', code) },
  'go=food': { needs: 'server', open: () => call('v346Mine') },
  'go=kitchen': {
    needs: 'server',
    account: true,
    with: ['o'],
    open: (_, asked) => call('v346Kitchen', 'orders', asked.get('o') ?? ''),
  },
  'go=runs': { needs: 'server', account: true, open: () => call('v346Jobs') },
  'go=topack': { needs: 'server', account: true, open: () => call('v343Pack') },
  'go=fish': { needs: 'server', open: () => call('fishOpen') },
  'go=bring': { needs: 'server', open: () => call('v316Bring') },
  'go=search': { needs: 'catalogue', with: ['q', 'tab', ...WISHES], open: () => call('v42Results') },
  'go=trips': { needs: 'server', open: () => call('v42Trips', 0) },
  'go=settings': { open: () => call('v42Settings') },
  'go=checkout': { needs: 'catalogue', open: () => call('v42Checkout') },
  'go=review': {
    needs: 'server',
    with: ['item'],
    open: (_, asked) => Number(asked.get('item')) > 0 && call('v42Review', Number(asked.get('item'))),
  },
  'go=meet': {
    needs: 'server',
    with: ['o', 'k'],
    // `k` wins over `o`, and an empty `k` counts as none.
    open: (_, asked) =>
      asked.get('k') ? call('openBooked', asked.get('k')!) : call('v330Meet', asked.get('o') ?? ''),
  },
  /** For whoever comes along, with or without an account. */
  booked: { needs: 'catalogue', open: key => call('openBooked', key) },
  'go=receipt': {
    needs: 'server',
    with: ['o'],
    open: (_, asked) => call('v330Receipt', asked.get('o') ?? ''),
  },
};
