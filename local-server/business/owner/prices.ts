/*
 * Lets an owner close days of a listing, set price rules and choose what guests get back on
 * cancelling. Every route first finds the business of the signed-in owner, and what belongs to
 * somebody else is answered as if it were not there. Price rules and cancel rules live in the
 * offers of the town, which are replaced by a changed copy, while closed days are kept on the
 * listing. After a price rule is added or removed, `listingsChanged` has to be called.
 */
import type { OpenDays, PriceMeeting, PriceRule } from '../../../src/business/owner/types';
import type { CancelRules } from '../../../src/market/offers/types';
import { closedOn } from '../../../src/places/catalogue/opening';
import { CANCEL_RULES } from '../../../src/places/orders/gives-back';
import { from, nice, townDay } from '../../../src/shell/calendar/dates';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { day, flag, oneOf, text, whole } from '../../asking/fields';
import { oneOn, season } from '../../market/booking/day-price';
import { bookedDays } from '../../market/booking/rooms';
import { isOver, offersOf } from '../../market/offers/deals';
import { type Listing, nextId, type Town } from '../../store/town';
import { listingsChanged } from '../profile';

/** When a business sells, for how much, and what guests get back. */
export const priceRoutes: Routes = {
  'GET provider/items/:id/days': (ask): OpenDays => daysOf(ask, listingIn(ask)),
  'POST provider/items/:id/days': (ask): OpenDays => {
    const item = listingIn(ask);
    const date = day(ask.body, 'date');
    if (date < townDay()) refuse(400, 'That day is over — pick another day');
    const closed = flag(ask.body, 'closed');
    // Closing a booked day is refused, but opening one is not checked, since that takes nothing
    // from a guest.
    if (closed && bookedDays(ask.town, item).includes(date))
      refuse(409, `${nice(date)} is booked — talk to the guest first`);
    // The day itself is taken out first, so closing it twice leaves it in the list once, and
    // opening it needs no more than this. Days that are over are dropped on the way, which keeps
    // the list from growing for ever.
    const others = (item.more?.closed_days ?? []).filter(one => one !== date && one >= townDay());
    item.more = { ...item.more, closed_days: closed ? [...others, date].sort() : others };
    item.changed = Date.now();
    return daysOf(ask, item);
  },

  'GET provider/prices': (ask): PriceRule[] => {
    const { town } = ask;
    const { id: business } = ownBusiness(ask);
    // A rule for one listing belongs to the business of that listing; without a listing,
    // `provider_id` decides, and the rule covers whatever the business sells.
    return offersOf(town).deals.flatMap(deal => {
      const item = town.items.find(({ id }) => id === deal.item_id);
      if (isOver(deal) || (item?.business ?? deal.provider_id) !== business) return [];
      const { id, label, pct, kind, starts, ends } = deal;
      const own = item ? [item] : town.items.filter(one => one.business === business);
      return {
        id,
        label,
        pct,
        kind,
        starts,
        ends,
        item: item?.title,
        meets: kind === 'season' ? own.flatMap(one => meeting(town, one, starts, ends)) : undefined,
      };
    });
  },
  'POST provider/prices': (ask): { id: number } => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    const kind = oneOf(body, 'kind', ['season', 'lastminute']);
    const pct = whole(body, 'pct', -90, 300);
    // Zero is inside the range accepted above but would change nothing, so it is refused
    // separately.
    if (!pct) refuse(400, 'Say by how many percent the price changes');
    // A last-minute rule has no days: both stay empty, and two empty texts pass the order check
    // below. A season of a single day passes too, since the last day may equal the first.
    const [starts, ends] = kind === 'season' ? [day(body, 'starts'), day(body, 'ends')] : ['', ''];
    if (kind === 'season' && !(starts && ends)) refuse(400, 'A season needs its first and its last day');
    if (ends < starts) refuse(400, 'The last day comes after the first');
    const label = text(body, 'label') || refuse(400, 'Give it a name');
    const deal = { id: nextId(town), provider_id: business.id, kind, pct, label, starts, ends };
    const offers = offersOf(town);
    // What was set last counts on days that two rules name.
    town.offers = { ...offers, deals: [deal, ...offers.deals] };
    listingsChanged(ask, business);
    return { id: deal.id };
  },
  'DELETE provider/prices/:id': ask => {
    const { town, params } = ask;
    const business = ownBusiness(ask);
    const offers = offersOf(town);
    // An unknown id leaves `gone` undefined and ends in the same 404 as a rule of another
    // business.
    const gone = offers.deals.find(({ id }) => id === Number(params.id));
    const seller = town.items.find(({ id }) => id === gone?.item_id)?.business ?? gone?.provider_id;
    if (!gone || seller !== business.id) return refuse(404, 'This price is not here any more');
    town.offers = { ...offers, deals: offers.deals.filter(deal => deal !== gone) };
    listingsChanged(ask, business);
  },

  'POST provider/cancel-policy': (ask): Pick<CancelRules, 'shops'> => {
    const { slug } = ownBusiness(ask);
    const offers = offersOf(ask.town);
    // The choice is stored under the slug of the business, next to those of others, and must be
    // one of the names in `CANCEL_RULES`.
    const rules = { ...offers.rules, [slug]: oneOf(ask.body, 'policy', Object.keys(CANCEL_RULES)) };
    ask.town.offers = { ...offers, rules };
    return { shops: rules };
  },
};

/** The first day on which a listing has a season of its own as well, and what it costs then. */
function meeting(town: Town, item: Listing, starts: string, ends: string): PriceMeeting[] {
  // The later of the first day and today is where the search begins, so a season that started last
  // week is looked at from today. Sorting works because the dates are text with the year first.
  const days = from([starts, townDay()].sort()[1]!, MOST_DAYS).filter(one => one <= ends);
  const date = item.status === 'live' && days.find(one => season(town, item, one) !== 0);
  return date ? [{ title: item.title, day: date, price: oneOn(town, item, date) }] : [];
}

/**
 * A leap year has 366 days, so the lists of days cover a full year. A season that goes on beyond
 * that is searched no further.
 */
const MOST_DAYS = 366;

/**
 * An id that is not a number becomes NaN, equals no listing and is answered with 404.
 */
function listingIn(ask: Ask): Listing {
  const { id: business } = ownBusiness(ask);
  const item = ask.town.items.find(one => one.id === Number(ask.params.id) && one.business === business);
  return item ?? refuse(404, 'This listing is not here any more');
}

/**
 * Three different reasons why a day cannot be sold: the owner closed it for this listing, it is
 * booked, or the business as a whole is shut.
 */
function daysOf(ask: Ask, item: Listing): OpenDays {
  const { closed } = ownBusiness(ask);
  return {
    closed: item.more?.closed_days ?? [],
    booked: bookedDays(ask.town, item),
    shut: from(townDay(), MOST_DAYS).filter(one => closedOn(closed, one)),
  };
}
