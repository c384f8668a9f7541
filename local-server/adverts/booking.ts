/*
 * Sells weeks in the advert banner to a business and answers what they cost. A booking reads and
 * checks the request, works out the price, and only then creates a hidden promo or takes over the
 * unpaid one. A price of zero goes straight to `advertPaid`; otherwise `askForMoney` gets the same
 * `pays` record, and the promo stays unpaid until `advertPaid` runs.
 */
import { MOVEMENTS, SCENE_KEYS } from '../../src/adverts/kinds';
import type { AdvertBooked, AdvertPlan } from '../../src/adverts/types';
import { add, townDay } from '../../src/shell/calendar/dates';
import { kenyan } from '../../src/shell/text/phone';
import { ownBusiness } from '../accounts/rights';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { day, oneOf, text, whole } from '../asking/fields';
import { PLANS } from '../business/owner/plans';
import { offersOf } from '../market/offers/deals';
import { askForMoney } from '../market/paying/prompts';
import { asShown } from '../market/paying/shown-sum';
import { type Business, nextId, type Town } from '../store/town';
import { advertPaid, BLANK, type KeptPromo, promosIn } from './kept';

/** A business books weeks in the moving banner. They are paid first, then the team puts the advert live. */

/** Whole shillings. */
const WEEK = 2500;
const MOST_WEEKS = 4;

export const bookingRoutes: Routes = {
  'GET tiers': () => ({ tiers: PLANS, promo_week_kes: WEEK }),
  'GET provider/promo': (ask): AdvertPlan => ({ free: freeWeek(ask.town, ownBusiness(ask)) ? 1 : 0 }),
  'POST provider/promo': (ask): AdvertBooked => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    const weeks = whole(body, 'weeks', 1, MOST_WEEKS);
    const today = townDay();
    const starts = day(body, 'starts') || today;
    // Days are YYYY-MM-DD, so comparing them as text puts them in calendar order.
    if (starts < today) refuse(400, 'This day is over already');
    // `ends` is the last day itself: 2 weeks from 2027-03-01 add 13 days and end on 2027-03-14.
    const wish = {
      title: text(body, 'title') || refuse(400, 'Give it a headline'),
      line: text(body, 'line'),
      anim: oneOf(body, 'anim', MOVEMENTS),
      scene: oneOf(body, 'scene', SCENE_KEYS),
      starts,
      ends: add(starts, 7 * weeks - 1),
    };
    const free = freeWeek(town, business);
    // The free month takes one week off: 3 weeks make 2 × 2500 = 5000, a single week makes 0.
    const total = asShown(ask, { what: wish.title, sum: (weeks - (free ? 1 : 0)) * WEEK });
    const phone = kenyan(text(body, 'phone'));
    if (total && !phone) refuse(400, 'Add a Kenyan phone number for M-Pesa');

    // No promo is touched before this point, so a refusal above leaves none behind.
    const promo = unpaidOf(town, business) ?? begin(town, business);
    // `booked` is replaced whole, so nothing of an earlier try or an ended run stays in it.
    Object.assign(promo, wish, { booked: { business: business.id, weeks, free } });
    // A later try overwrites this same promo, so `wish` travels with the payment and `advertPaid`
    // writes back what that payment was for.
    const pays = { advert: promo.id, weeks, free, wish };
    // `advertPaid` sets the `booked.paid` that `freeWeek` looks for, which uses up the month.
    if (!total) {
      advertPaid(town, pays);
      return {
        message: 'This week is included in Premium. The team checks your advert before it goes live.',
      };
    }
    const { message, code } = askForMoney(town, { person: signedIn(ask).id, phone, total, pays });
    return { message, code };
  },
};

/** What was not paid is not booked: the next try takes its place. */
const unpaidOf = (town: Town, { id }: Business): KeptPromo | undefined =>
  promosIn(town).find(({ booked }) => booked?.business === id && !booked.paid);

/**
 * `paid: true` here is the promo's own flag, apart from `booked.paid`, which tells whether the
 * money came.
 */
function begin(town: Town, { name, slug }: Business): KeptPromo {
  const promo: KeptPromo = {
    ...BLANK,
    id: nextId(town),
    title: '',
    counted: {},
    status: 'hidden',
    paid: true,
    advertiser: name,
    action: `shop:${slug}`,
    places: ['top'],
  };
  promosIn(town).push(promo);
  return promo;
}

/** The month, for a Premium business that has not used its free week yet. */
function freeWeek(town: Town, { id, slug }: Business): string | undefined {
  // The month is that of the booking day, not of `starts`. An unpaid try does not use it up.
  const month = townDay().slice(0, 7);
  const used = promosIn(town).some(
    ({ booked }) => booked?.business === id && booked.paid && booked.free === month,
  );
  return offersOf(town).tiers[slug] === 'premium' && !used ? month : undefined;
}
