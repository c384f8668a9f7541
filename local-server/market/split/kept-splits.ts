import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { type Said, tell } from '../../concerned/tell';
import type { Personal } from '../../store/personal';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { whichOrder } from '../orders/order-notes';
import { GOES_BACK, sendBack } from '../paying/sent-back';

declare module '../../store/town' {
  interface Town {
    /** Bookings that friends pay together. */
    splits?: KeptSplit[];
  }
}

declare module '../paying/kept-prompts' {
  interface Buys {
    /** The phone with it: two who pay the same share are asked both, and one gets it back. */
    share: { share: string; phone: string };
  }
}

/** Who pays which part of a booking. */

export interface KeptSplit {
  /** The code of its order. */
  order: string;
  until: number;
  /** The first one is the guest's own. */
  shares: KeptShare[];
  /** Its time has run out. */
  missed?: true;
}

export interface KeptShare {
  token: string;
  name: string;
  share: number;
  /** The friend's number in international digits, and the account that was asked under it. */
  phone?: string;
  asked?: number;
  /** Whose account has paid it, 0 for nobody's; absent while it is unpaid. */
  by?: number;
  /** So much of it went back; all of it. */
  returned?: number;
  back?: true;
}

/** Friends read who pays with them, until one of them leaves. */
export const shareRecords: Personal = {
  forgets({ splits = [], orders }, id) {
    for (const { order, shares } of splits)
      for (const [i, share] of shares.entries()) {
        const guest = i === 0 && orders.some(({ code, person }) => code === order && person === id);
        if (guest || share.by === id) share.name = 'A friend';
      }
  },
};

export const splitOf = (town: Town, { code }: Pick<KeptOrder, 'code'>): KeptSplit | undefined =>
  town.splits?.find(({ order }) => order === code);

/** Opens a friend's share. */
export const linkTo = (token: string): string => `?split=${token}`;

const tellFriend = (town: Town, order: KeptOrder, { token }: KeptShare, says: Said): unknown =>
  tell(town, ['order', order], ({ link }) => (link === linkTo(token) ? says : undefined));

/** What a friend has paid and not got back. */
const openOn = ({ by, share, returned = 0 }: KeptShare): number => (by === undefined ? 0 : share - returned);

/**
 * Money of a booking goes back to everybody who has paid for it, to each in proportion: `all` is what is paid and has not
 * gone back. Each share goes back to the phone that paid it. Gives what of them is for the guest who booked, and what was
 * paid without a share.
 */
export function sharesBack(town: Town, order: KeptOrder, amount: number, all: number, reason: string) {
  let [money, open, own] = [amount, all, 0];
  for (const share of splitOf(town, order)?.shares ?? []) {
    const had = openOn(share);
    if (!had) continue;
    const part = Math.round((money * had) / open);
    [money, open] = [money - part, open - had];
    share.returned = (share.returned ?? 0) + part;
    if (!openOn(share)) share.back = true;
    const person = share.by!;
    const paid = town.prompts?.find(
      ({ status, pays }) => status === 'paid' && 'share' in pays && pays.share === share.token,
    );
    const about = { what: whichOrder(order), order: order.code, link: linkTo(share.token) };
    sendBack(town, { person, phone: paid?.phone ?? '', receipt: paid?.receipt, amount: part, ...about });
    // Without an account they hear it from the guest, who would take it for their own money.
    const title = person ? GOES_BACK : `Money goes back to ${share.name}`;
    if (person === order.person) own += part;
    else tellFriend(town, order, share, { title, more: joined(money0(part), reason) });
  }
  return { own, rest: money };
}

/** The numbers of friends are known as long as both accounts are there. */
export const splitRecords: Personal = {
  tells: ({ splits = [] }, person) => ({
    shares: splits.flatMap(({ order, shares }) =>
      shares
        .filter(({ by, asked }) => by === person || asked === person)
        .map(({ name, phone, share }) => ({ order, name, phone, share })),
    ),
  }),
  forgets({ splits = [], orders }, person) {
    for (const { order: code, shares } of splits) {
      const isOwn = orders.some(order => order.code === code && order.person === person);
      for (const share of shares)
        if (isOwn || share.asked === person) Object.assign(share, { phone: undefined, asked: undefined });
    }
  },
};
