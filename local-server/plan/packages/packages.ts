/*
 * Offers ready-made packages, takes requests for them and carries each request through the team's
 * answer. A guest's wish is checked against the offer, priced and kept as 'new'; the team, the
 * practice town or the deadline then answers it. Confirming one that costs something makes an
 * order, and from then on the order decides what the guest reads about place, payment and being
 * off. Requests live in `town.package_requests` with the newest last, and `counts` is what adds to
 * that list and replaces in it.
 */
import { seaKindIn } from '../../../src/places/categories/sea-trips';
import { MOST_PEOPLE } from '../../../src/places/limits';
import { isOff, unpaid } from '../../../src/places/orders/states';
import { k25Total } from '../../../src/plan/packages/total';
import type { Package, PackageRequest, PackageStatus, PackageWish } from '../../../src/plan/packages/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { admin, allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { day, type Fields, oneOf, texts, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { noSailOn } from '../../boats/sails/sails';
import { seaKindOf } from '../../boats/trips';
import { happened } from '../../concerned/tell';
import { mostIn } from '../../market/booking/same-thing';
import { ended } from '../../market/orders/ending';
import type { KeptOrder } from '../../market/orders/kept-order';
import { placeOf } from '../../market/orders/order-facts';
import { closePayment } from '../../market/paying/kept-payments';
import { playing } from '../../market/paying/playing';
import { live } from '../../places/on-sale';
import { type Happening, waits } from '../../store/happenings';
import { nextId, type Town } from '../../store/town';
import { halfway, knownBy, type Waiting, withinDays } from '../../store/waiting';
import { orderPackage } from './package-orders';
import { PACKAGES, SAMPLES } from './town-packages';

declare module '../../store/town' {
  interface Town {
    /** What guests ask of ready-made plans; the sample ones are there once the team has added them. */
    package_requests?: KeptPackageRequest[];
    sample_packages?: boolean;
  }
}

/** Ready-made plans, and what guests ask of them. Nothing is paid before the team has confirmed it. */

export interface KeptPackageRequest
  extends Omit<PackageRequest, 'who' | 'phone' | 'title' | 'sample' | 'mark' | 'to_pay'> {
  /**
   * Title and sample mark are not kept with the request; `told` looks them up by this slug.
   */
  slug: string;
  person: number;
  made?: number;
  /** When the practice town answers by itself. */
  due?: number;
}

export const requestsOf = (town: Town): KeptPackageRequest[] => town.package_requests ?? [];

/** The sample ones that the team has added, hidden or not. */
export const samplePackages = ({ sample_packages }: Town): readonly Package[] =>
  sample_packages ? SAMPLES : [];

/** As many as the largest boat takes that makes such a trip. */
function mostAboard(town: Town, { cat, title }: Package): number | undefined {
  if (cat !== 'boats') return undefined;
  // If the title names no kind of sea trip, all live items that are a sea trip of some kind are
  // considered.
  const kind = seaKindIn(title);
  const trips = live(town).filter(item => (kind ? seaKindOf(item) === kind : seaKindOf(item) !== ''));
  // Boats for 8 and 12 give 12. With no fitting boat the maximum is 0, which becomes `undefined`,
  // and `boatGoes` reads that as no limit.
  return Math.max(0, ...trips.map(item => mostIn(town, item) ?? 0)) || undefined;
}

/**
 * `uses` adds the kept requests, whatever their status, to the package's own figure: 30 and 4
 * requests show 34.
 */
const onOffer = (town: Town): Package[] =>
  [...PACKAGES, ...(town.samples_hidden ? [] : samplePackages(town))].map(one => ({
    ...one,
    most: mostAboard(town, one),
    uses: (one.uses ?? 0) + requestsOf(town).filter(({ slug }) => slug === one.slug).length,
  }));

/**
 * Searches the samples even when the town has hidden or removed them, so that earlier requests
 * keep their title. The slug must be one of these lists' own; requests get theirs from a package
 * on offer.
 */
export const known = (slug: string): Package => [...PACKAGES, ...SAMPLES].find(one => one.slug === slug)!;

/** What was asked for, as far as the package offers it. */
function wishIn(body: Fields, { times, jetties, menus = [], extras = [] }: Package): PackageWish {
  const keys = extras.map(({ k }) => k);
  const wish: PackageWish = {
    day: day(body, 'day') || refuse(400, 'Choose the day'),
    time: oneOf(body, 'time', times),
    jetty: oneOf(body, 'jetty', jetties),
    people: whole(body, 'people', 1, MOST_PEOPLE),
    servings: whole(body, 'servings', 1, MOST_PEOPLE),
    menu: menus.length ? oneOf(body, 'menu', ['', ...menus.map(({ k }) => k)]) : '',
    extras: [...new Set(texts(body, 'extras', 20))],
  };
  // One unknown extra refuses the whole wish instead of being left out unnoticed. Repeated keys
  // have been merged by then.
  if (!wish.extras.every(key => keys.includes(key))) refuse(409, 'Not all of this is offered any more');
  const begins = momentOf(`${wish.day} ${wish.time}`);
  // The day alone would let an hour pass that is already over today, so the exact moment is
  // compared as well.
  if (wish.day < townDay() || begins < Date.now()) refuse(400, 'That time is over. Choose a later one.');
  return wish;
}

const orderOf = (town: Town, { order }: KeptPackageRequest): KeptOrder | undefined =>
  order ? town.orders.find(({ code }) => code === order) : undefined;

/**
 * The kept status stays as it is; only the answer says 'off' once the order is off. The order's
 * place also comes before the jetty first chosen, since the guest may have named a house since.
 */
function told(town: Town, request: KeptPackageRequest): PackageRequest {
  const { id, slug, choices, total, status, order: code } = request;
  const { title, sample } = known(slug);
  const order = orderOf(town, request);
  const to_pay = order && unpaid(order) ? true : undefined;
  const place = (order && placeOf(order)) ?? choices.jetty;
  return {
    id,
    title,
    sample,
    choices: { ...choices, jetty: place },
    total,
    status: order && isOff(order) ? 'off' : status,
    order: code,
    to_pay,
  };
}

const askedBy = (town: Town, person: number): PackageRequest[] =>
  requestsOf(town)
    .filter(request => request.person === person)
    .map(request => told(town, request));

export const packageRoutes: Routes = {
  'GET packages': ({ town }): { packages: Package[] } => ({ packages: onOffer(town) }),

  'POST packages/:slug/request': (ask): { total: number } => {
    const { town, body, params } = ask;
    const { id: person } = signedIn(ask);
    const { slug } = params;
    const wanted =
      onOffer(town).find(one => one.slug === slug) ?? refuse(404, 'This package is no longer offered');
    const choices = wishIn(body, wanted);
    boatGoes(town, wanted, choices);
    // The price is worked out here from the checked choices; no sum is read from what the guest
    // sends.
    const total = k25Total(choices, wanted);
    const made = Date.now();
    // `due` lies three beats after asking: with a beat of 1000 ms, 3000 ms later. Then the
    // practice town answers, unless the team was quicker.
    const due = made + 3 * playing(town).beat;
    counts(town, { id: nextId(town), slug: wanted.slug, person, choices, total, status: 'new', made, due });
    return { total };
  },
  'GET me/packages': (ask): { requests: PackageRequest[] } => {
    return { requests: askedBy(ask.town, signedIn(ask).id).reverse() };
  },

  'GET admin/packages/requests': (ask): { requests: PackageRequest[] } => {
    allowed(ask, staffOnly);
    const { town } = ask;
    const forTeam = (request: KeptPackageRequest): PackageRequest => {
      const { name: who, phone } = town.people.find(({ id }) => id === request.person) ?? {};
      // The mark is made from the kept status, not from the 'off' that `told` may show. The
      // answering route compares with the same kept status, so the two must stay alike.
      return marked({ ...told(town, request), who, phone }, request.status);
    };
    return { requests: requestsOf(town).map(forTeam).reverse() };
  },
  'POST admin/packages/requests/:id': ask => {
    allowed(ask, staffOnly);
    const request = requestsOf(ask.town).find(({ id }) => id === Number(ask.params.id));
    if (!request) return refuse(404, 'There is no such request');
    stillAs(ask.body, {}, request.status, 'Somebody of the team has answered this one');
    const status = oneOf(ask.body, 'status', ['confirmed', 'declined', 'done']);
    // These checks apply to confirming only. A request whose time is over can still be declined or
    // marked done.
    if (status === 'confirmed' && beginsAt(request) < Date.now()) refuse(409, 'Its time is over');
    if (status === 'confirmed' && request.status === 'declined')
      refuse(409, 'Its guest has read that it is not possible');
    // Checked again on confirming, because boats on sale and the wind may have changed since the
    // guest asked.
    if (status === 'confirmed') boatGoes(ask.town, known(request.slug), request.choices);
    answered(ask.town, request, status);
  },
  'POST admin/packages/samples': ask => {
    allowed(ask, admin);
    const { town } = ask;
    const add = oneOf(ask.body, 'action', ['add', 'remove']) === 'add';
    // Tells how many were added: adding twice gives 0 the second time, and so does removing.
    // Removing only clears the flag, so requests for samples stay.
    const packages = add && !town.sample_packages ? SAMPLES.length : 0;
    town.sample_packages = add;
    return { packages };
  },
};

/** A package with a boat is neither asked for nor promised for more than fit, nor while the wind keeps it in. */
function boatGoes(town: Town, one: Package, { day, people }: PackageWish): void {
  const most = mostAboard(town, one);
  if (most && people > most) refuse(409, `At most ${most} people go together`);
  // `noSailOn` supplies the reason that the guest reads in the refusal. It is asked only for
  // packages in the category 'boats'.
  const staysIn = one.cat === 'boats' && noSailOn(town, { day });
  if (staysIn) refuse(409, staysIn);
}

/** Asked for again for the same day: of those that stand alike the newer one counts. */
function counts(town: Town, request: KeptPackageRequest): void {
  const { person, slug, choices, status } = request;
  // Status is part of the comparison, so a new request leaves an already confirmed one standing
  // until it is confirmed itself. That is why `answered` calls this again after changing the
  // status.
  const others = requestsOf(town).filter(
    one =>
      one !== request &&
      (one.person !== person ||
        one.slug !== slug ||
        one.choices.day !== choices.day ||
        one.status !== status),
  );
  // Replaced requests may have an order, which must be called off too, or the guest would keep two
  // for the same day.
  for (const one of requestsOf(town))
    if (one !== request && !others.includes(one)) callOff(town, one, 'You have asked for it again', 100);
  // The request goes to the end even if it was in the list before, and the routes reverse the list
  // to show the latest first.
  town.package_requests = [...others, request];
}

/** What was paid for it goes back. */
function callOff(town: Town, request: KeptPackageRequest, why: string, wished?: number): void {
  const order = orderOf(town, request);
  // Without an order, or with one that is already off, there is nothing to end, so a repeated call
  // changes nothing.
  if (!order || isOff(order)) return;
  closePayment(town, order.code, why);
  ended(town, order, Date.now(), why, wished);
}

/** The guest hears of an answer once. */
function answered(town: Town, request: KeptPackageRequest, status: PackageStatus): void {
  // Removed before anything else, so that the practice town does not answer after the team has.
  delete request.due;
  if (request.status === status) return;
  request.status = status;
  if (status === 'confirmed') {
    // The status has to be set before this call, as it decides which older requests are replaced.
    // Their orders are called off before the new order is made.
    counts(town, request);
    // A package with a total of 0 gets no order; the request itself then stands as the booking.
    if (request.total) request.order = orderPackage(town, request, known(request.slug)).code;
  }
  // Whoever has an order reads there that it is off, and where the money is.
  if (status === 'declined' && request.order) return callOff(town, request, 'This package is not possible');
  if (status === 'confirmed')
    happened(town, ['package', request], status, { guests: 'Your package is confirmed' });
  if (status === 'declined')
    happened(town, ['package', request], 'off by seller', { guests: 'This package is not possible' });
}

const beginsAt = ({ choices }: KeptPackageRequest): number => momentOf(`${choices.day} ${choices.time}`);

/** The team answers within days. */
export function packageWaits(request: KeptPackageRequest): Waiting | undefined {
  // An answered request no longer waits for the team, so it has no deadline and no reminder.
  if (request.status !== 'new') return undefined;
  const { id, person, slug, made = Date.now() } = request;
  // The deadline takes account of both when the request was made and when the package begins. The
  // reminder is set between asking and this deadline.
  const until = withinDays(knownBy(beginsAt(request), made), made);
  return {
    kind: 'package',
    of: ['package', request],
    code: id,
    person,
    what: known(slug).title,
    since: made,
    link: '?go=packages',
    remind: halfway(made, until),
    until,
    // Left unanswered, the request counts as declined. It is still 'new' and so has no order to
    // end.
    ends() {
      request.status = 'declined';
      return '';
    },
  };
}

/** Its guest has left: the team calls it off where it was ordered. */
export const packageOff = (town: Town, request: KeptPackageRequest): void =>
  void happened(town, ['package', request], 'off by guest', {
    sellers: 'A guest has left: this package is off',
  });

/** The team of the practice town answers by itself. */
function packageHappens(town: Town, request: KeptPackageRequest): void {
  const { host } = playing(town);
  // A silent host clears `due` without answering, so the request no longer comes up here and is
  // left to the team. Any host other than 'silent' or 'accepts' declines.
  if (host === 'silent') delete request.due;
  else answered(town, request, host === 'accepts' ? 'confirmed' : 'declined');
}

export const packageTimes: Happening = waits(
  town => town.package_requests,
  ({ due }) => due,
  packageHappens,
);
