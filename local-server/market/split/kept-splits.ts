import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { tell } from '../../concerned/tell';
import type { Personal } from '../../store/personal';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import type { KeptPrompt } from '../paying/kept-prompts';
import { goneOf, paidOn } from '../paying/paid';
import { GOES_BACK } from '../paying/sent-back';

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

/** What has paid a share. */
const paysFor = (pays: KeptPrompt['pays'], { token }: KeptShare): boolean =>
  'share' in pays && pays.share === token;

/** The share that a payment was for. */
export const shareIn = (split: KeptSplit | undefined, pays: KeptPrompt['pays']): KeptShare | undefined =>
  split?.shares.find(share => paysFor(pays, share));

/** So much of a share went back. */
export const returnedOf = (town: Town, share: KeptShare): number =>
  paidOn(town, pays => paysFor(pays, share)).reduce((sum, paid) => sum + goneOf(town, paid), 0);

/** It is paid, and not all of it went back. */
export const isPaid = (town: Town, share: KeptShare): boolean =>
  share.by !== undefined && returnedOf(town, share) < share.share;

/** Who has paid a share hears what of it goes back. */
export function tellBack(town: Town, order: KeptOrder, share: KeptShare, part: number, reason: string): void {
  // Without an account they hear it from the guest, who would take it for their own money.
  const title = share.by ? GOES_BACK : `Money goes back to ${share.name}`;
  const says = { title, more: joined(money0(part), reason) };
  tell(town, ['order', order], ({ link }) => (link === linkTo(share.token) ? says : undefined));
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
