/*
 * Lists the adverts that businesses have booked and lets the team put one live or refuse it. Both
 * routes draw on bookedAdverts, so an advert that has been answered is no longer found there.
 * Refusing ends the advert with a reason and takes it off the town's list.
 */
import type { WaitingPromo } from '../../../src/staff/reports/types';
import { behindBusiness } from '../../accounts/one-person';
import { allowed, team } from '../../accounts/rights';
import { advertEnds, bookedAdverts, type KeptPromo, promosIn, setLive } from '../../adverts/kept';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, text } from '../../asking/fields';
import type { Town } from '../../store/town';
import { notOwnWord } from '../own-word';

/** Adverts that businesses have booked, until the team puts them live or refuses them. */
export const waitingPromoRoutes: Routes = {
  'GET team/promos/pending': (ask): WaitingPromo[] => {
    allowed(ask, team);
    return bookedAdverts(ask.town).map(({ id, title, advertiser, starts, ends, line, booked }) => ({
      id,
      title,
      biz: advertiser,
      starts,
      ends,
      line,
      pending: booked!.paid ? 2 : 1,
    }));
  },
  'POST team/promos/:id/approve': ask => {
    allowed(ask, team);
    const promo = promoIn(ask);
    // Stands before the choice, so an unpaid advert can be neither approved nor refused.
    if (!promo.booked!.paid) refuse(409, 'This advert is not paid yet');
    if (flag(ask.body, 'reject')) refusePromo(ask.town, promo, text(ask.body, 'reason'));
    else {
      const business = ask.town.businesses.find(({ id }) => id === promo.booked!.business);
      if (business) notOwnWord(ask, behindBusiness(business));
      setLive(ask.town, promo, true);
    }
  },
};

/**
 * A second answer to the same advert ends here with 409, as does an id that is not a number,
 * because NaN equals nothing.
 */
const promoIn = ({ town, params }: Ask): KeptPromo =>
  bookedAdverts(town).find(({ id }) => id === Number(params.id)) ??
  refuse(409, 'Somebody of the team has answered this one', 'changed');

/** Its money goes back, and a free week can be used again. */
function refusePromo(town: Town, promo: KeptPromo, reason: string): void {
  // The filter below compares objects, so promo must be the stored one and not a copy.
  advertEnds(town, promo, reason);
  town.promos = promosIn(town).filter(one => one !== promo);
}
