/*
 * Guests split an unpaid booking here and move its deadline, while friends open and pay their
 * shares. The two order routes work only on the caller's own order; the two token routes ask for
 * no sign-in, so holding the link is enough. Opening the split makes the tokens that the later
 * routes need. Paying only starts a prompt here: the share counts once its money has come in.
 */
import type { MyShare, ShareView, Split } from '../../../src/market/split/types';
import type { Payment } from '../../../src/market/types';
import { termsOfShare } from '../../../src/places/orders/terms';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { type Fields, records, text } from '../../asking/fields';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { isDue } from '../paying/sent-back';
import { asShown } from '../paying/shown-sum';
import { linkTo, splitOf } from './kept-splits';
import { newSplit, payBy, sharesOf, shareView, shareWith, splitFor, whyNoShare } from './splits';

/** Sharing the cost of a booking: the guest asks, and whoever has the link of a share sees and pays it. */
export const splitRoutes: Routes = {
  'POST orders/:code/split': (ask): Split => {
    const split = newSplit(ask.town, ownOrder(ask), signedIn(ask), friendsIn(ask.body));
    return splitFor(ask.town, split, ask.base);
  },
  'POST orders/:code/pot': ask => {
    const split = splitOf(ask.town, ownOrder(ask)) ?? refuse(409, 'This booking is not split');
    const until = momentOf(text(ask.body, 'until'));
    if (Number.isNaN(until)) refuse(400, 'Pick a day and a time');
    payBy(ask.town, split, until);
    // The answer reads the split again because payBy cuts a later wish down to the last minute
    // before the booked day.
    return { until: townTime(split.until) };
  },
  'GET me/shares': (ask): MyShare[] => sharesOf(ask.town, signedIn(ask)),
  'GET split/:token': ({ town, params }): ShareView => {
    const found = shareWith(town, params.token);
    const { by = 0, token } = found.share;
    return { ...shareView(town, found), due_back: isDue(town, by, linkTo(token)) || undefined };
  },
  'POST split/:token/pay': (ask): Payment => {
    const { town, params, body, person } = ask;
    const found = shareWith(town, params.token);
    // This runs before anybody is asked for money, and shareCame asks it again on arrival, since
    // another phone may have paid meanwhile.
    const why = whyNoShare(town, found, Date.now());
    if (why) refuse(409, why);
    const { token } = found.share;
    const total = asShown(ask, termsOfShare(shareView(town, found)));
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    // Without a session the payer is 0, which still marks the share as paid.
    return promptAnswer(
      askForMoney(town, { person: person?.id ?? 0, phone, total, pays: { share: token, phone } }),
    );
  },
};

const MOST = 30;

/**
 * The phone may stay empty: such a friend gets no note and needs the link from the guest.
 */
const friendsIn = (body: Fields): { name: string; phone: string }[] =>
  records(body, 'people', MOST, `At most ${MOST} friends can share`).map(friend => ({
    name: text(friend, 'name') || refuse(400, 'Every friend needs a name'),
    phone: text(friend, 'phone'),
  }));
