import { isBought } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
import type { OrderCase } from '../../../src/staff/reports/types';
import { type Behind, behindBusiness } from '../../accounts/one-person';
import { admin, allowed, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type KeptOrder, sellerOf } from '../../market/orders/kept-order';
import { canGoBack, givePartBack } from '../../market/orders/money-back';
import type { Town } from '../../store/town';
import { notOwnWord } from '../own-word';

/** One booking with all that belongs to it, for when something went wrong. */
export const caseRoutes: Routes = {
  'GET team/orders/:code/case': (ask): OrderCase => {
    allowed(ask, staffOnly);
    const all = caseOf(ask.town, orderIn(ask));
    return marked(all, decided(all));
  },
  'POST team/orders/:code/hold': ask => {
    allowed(ask, staffOnly);
    const order = orderAsSeen(ask);
    const reason = text(ask.body, 'reason') || refuse(400, 'Say why');
    const on = flag(ask.body, 'on');
    if (!on) notOwnWord(ask, ...behind(ask.town, order));
    order.payout_hold = on ? reason : undefined;
  },
  'POST team/orders/:code/refund': (ask): { note: string } => {
    const { id: by } = allowed(ask, admin);
    const order = orderAsSeen(ask);
    if (!isBought(order)) refuse(409, 'Nothing of this booking can go back: it is not paid, or it is over');
    notOwnWord(ask, ...behind(ask.town, order));
    const amount = whole(ask.body, 'amount', 1, 10_000_000);
    const reason = text(ask.body, 'reason') || refuse(400, 'Say why');
    givePartBack(ask.town, order, { amount, reason, by, at: Date.now() });
    return { note: 'Recorded, and the guest knows. This practice town moves no money.' };
  },
};

const orderIn = ({ town, params }: Ask): KeptOrder =>
  town.orders.find(({ code }) => code === params.code) ?? refuse(404, 'There is no booking with this code');

/** Its guest and its business: the money is theirs. */
function behind({ businesses }: Town, { person, business }: KeptOrder): Behind[] {
  const seller = businesses.find(({ id }) => id === business);
  return [{ people: [person] }, ...(seller ? [behindBusiness(seller)] : [])];
}

/** What somebody decides upon: who gives money back has seen what went back before. */
const decided = ({ order: { status, hold, left }, refunds }: OrderCase) => ({ status, hold, left, refunds });

function orderAsSeen(ask: Ask): KeptOrder {
  const order = orderIn(ask);
  const now = caseOf(ask.town, order);
  stillAs(ask.body, now, decided(now));
  return order;
}

function caseOf(town: Town, order: KeptOrder): OrderCase {
  const { code, item, amount, person, business, status, receipt = null, payout_hold } = order;
  const guest = town.people.find(({ id }) => id === person);
  const house = town.businesses.find(({ id }) => id === business);
  const chat = town.chats?.find(one => one.person === person && one.business === business);
  const nameOf = (by: number): string => town.people.find(({ id }) => id === by)?.name ?? 'Marhalo Zandrel';
  return {
    order: {
      code,
      item: { title: item.title },
      amount,
      status,
      receipt,
      client: { name: guest?.name ?? order.guest ?? '', phone: guest?.phone || order.phone },
      provider: {
        name: sellerOf(town, order)?.name ?? '',
        // Else its owner is called.
        phone: house?.phone || town.people.find(({ id }) => id === house?.owners[0])?.phone,
      },
      hold: payout_hold !== undefined,
      hold_reason: payout_hold ?? '',
      voucher_amt: order.gifted ?? 0,
      points_used: order.points ?? 0,
      donation: order.donation ?? 0,
      left: canGoBack(order),
    },
    refunds: (order.refunds ?? []).map(({ reason, by, amount }) => ({ reason, by_name: nameOf(by), amount })),
    chat: (chat?.messages ?? []).map(({ by, at, body }) => ({
      from_biz: by === 'business',
      body,
      created_at: townTime(at),
    })),
  };
}
