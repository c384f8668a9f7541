import type { Promotion, TeamPromotion } from '../../src/adverts/types';
import { add, daysBetween, townDay } from '../../src/shell/calendar/dates';
import { refuse } from '../asking/ask';
import { tellOwners } from '../me/notes/notes';
import type { Town } from '../store/town';

declare module '../store/town' {
  interface Town {
    promos?: KeptPromo[];
  }
}

/** Everything that the town advertises, and when it runs. */

export interface KeptPromo extends Omit<TeamPromotion, 'waits' | 'paid_flag' | 'mark'> {
  /** Views and taps by day. */
  counted: Record<string, [views: number, taps: number]>;
  booked?: Booked;
}

/** What a business has booked by itself. */
interface Booked {
  business: number;
  weeks: number;
  paid?: true;
  /** It has been live: its weeks are set. */
  ran?: true;
  /** The month of which a free week is in it. */
  free?: string;
}

export const promosIn = (town: Town): KeptPromo[] => (town.promos ??= []);

const runs = ({ status, starts, ends }: KeptPromo, today = townDay()): boolean =>
  status === 'live' && (!starts || starts <= today) && (!ends || ends >= today);

/** What runs today, the pinned ones first. */
export const running = (town: Town): KeptPromo[] =>
  promosIn(town)
    .filter(promo => runs(promo))
    .sort((a, b) => Number(b.pinned) - Number(a.pinned) || a.sort - b.sort);

/** As the team gets it, and as guests do. */
export const forTeam = ({ counted, booked, ...promo }: KeptPromo): TeamPromotion => ({
  ...promo,
  paid_flag: Number(promo.paid),
  waits: booked && !booked.ran ? (booked.paid ? 'team' : 'payment') : undefined,
});

/** What its editors write: taps count by themselves. */
export const written = ({ clicks: _, counted: __, ...promo }: KeptPromo) => promo;

export function forGuests(kept: KeptPromo): Promotion {
  const { counted, booked, name, advertiser, status, starts, ends, pinned, sort, clicks, ...promotion } =
    kept;
  return promotion;
}

/** Without anything said about it yet. */
export const BLANK: Omit<KeptPromo, 'id' | 'title' | 'action' | 'counted'> = {
  name: '',
  advertiser: '',
  line: '',
  tag: '',
  emoji: '',
  image: '',
  clip: '',
  offer: '',
  cta: '',
  color1: '',
  color2: '',
  anim: '',
  scene: '',
  paid: false,
  places: [],
  status: 'live',
  starts: '',
  ends: '',
  pinned: false,
  sort: 0,
  clicks: 0,
};

export function mayRun({ booked }: KeptPromo): void {
  if (booked && !booked.paid) refuse(409, 'This advert is not paid yet');
}

/** Puts an advert live, or takes it off. A booked one that comes late gets its weeks all the same. */
export function setLive(town: Town, promo: KeptPromo, live: boolean): void {
  if (live) mayRun(promo);
  promo.status = live ? 'live' : 'hidden';
  const { booked, starts, ends } = promo;
  if (!live || !booked || booked.ran) return;
  booked.ran = true;
  const late = Math.max(0, daysBetween(starts, townDay()));
  Object.assign(promo, { starts: add(starts, late), ends: add(ends, late) });
  const business = town.businesses.find(({ id }) => id === booked.business)!;
  const days = `${promo.title} · ${promo.starts} – ${promo.ends}`;
  tellOwners(town, business, 'Your advert is on Explore', days, '?dash=ads');
}

/** An advert as it was booked when its money was asked for. */
export interface AdvertPaid extends Pick<Booked, 'weeks' | 'free'> {
  advert: number;
  wish?: Partial<KeptPromo>;
}

/** The money has come, and buys what it was asked for; false when nobody waits for it any more. */
export function advertPaid(town: Town, { advert, wish, weeks, free }: AdvertPaid): boolean {
  const promo = promosIn(town).find(({ id }) => id === advert);
  if (!promo?.booked || promo.booked.paid) return false;
  Object.assign(promo, wish, { booked: { ...promo.booked, weeks, free, paid: true } });
  return true;
}
