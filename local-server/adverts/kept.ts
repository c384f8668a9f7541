import type { Promotion, TeamPromotion } from '../../src/adverts/types';
import { goesBack } from '../../src/places/orders/gives-back';
import { add, daysBetween, nice, townDay } from '../../src/shell/calendar/dates';
import { deadlineOf } from '../../src/shell/calendar/deadline';
import { joined } from '../../src/shell/text/text';
import { refuse } from '../asking/ask';
import { paidOn, unusedBack } from '../market/paying/paid';
import { tellOwners } from '../me/notes/notes';
import { isHere, type Town } from '../store/town';
import { ofBusiness, untilSeen, type Waiting } from '../store/waiting';

declare module '../store/town' {
  interface Town {
    promos?: KeptPromo[];
  }
}

declare module '../market/paying/kept-prompts' {
  interface Buys {
    advert: AdvertPaid;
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
  /** When its money came. */
  since?: number;
  /** It has been live: its weeks are set. */
  ran?: true;
  /** The team has paused it on this day: what is left of its weeks waits. */
  paused?: string;
  /** Its weeks are over, and its owners have heard so. */
  over?: true;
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

/** What businesses have booked, until the team puts it live or refuses it. */
export const bookedAdverts = (town: Town): KeptPromo[] =>
  promosIn(town).filter(({ booked }) => booked && !booked.ran);

/** Once it is paid, its business waits for the team. */
export const advertsWait = (town: Town): Waiting[] =>
  bookedAdverts(town)
    .filter(({ booked }) => booked!.paid)
    .map(({ id, title, starts, booked }) =>
      untilSeen({
        kind: 'advert',
        code: id,
        what: joined(title, starts && nice(starts)),
        since: booked!.since,
        ...ofBusiness(town.businesses.find(one => one.id === booked!.business)),
      }),
    );

const DAY = 86_400_000;

/** What a business has paid for runs until its last day; long after that nobody is told any more. */
export const advertsRun = (town: Town): Waiting[] =>
  promosIn(town).flatMap(({ id, title, ends, booked }) => {
    const business = town.businesses.find(one => one.id === booked?.business);
    if (!business || !booked?.ran || booked.paused || booked.over || ends < townDay(-7)) return [];
    const until = deadlineOf(ends);
    return {
      kind: 'advert runs',
      code: id,
      person: 0,
      what: title,
      link: '',
      asked: business.owners,
      by: business,
      work: '?dash=ads',
      remind: [until - 2 * DAY],
      until,
      ends() {
        booked.over = true;
        return '';
      },
    };
  });

/** Puts an advert live, or pauses it. A booked one gets all its weeks, however late it comes or long it waits. */
export function setLive(town: Town, promo: KeptPromo, live: boolean): void {
  if (!live) return pause(town, promo);
  mayRun(promo);
  promo.status = 'live';
  const { booked, starts, ends } = promo;
  if (!booked || (booked.ran && !booked.paused)) return;
  const { paused = starts } = booked;
  const late = Math.max(0, Math.min(daysBetween(starts, townDay()), daysBetween(paused, townDay())));
  // The team may have taken its days away: then it runs until somebody pauses it.
  if (starts && ends) Object.assign(promo, { starts: add(starts, late), ends: add(ends, late) });
  Object.assign(booked, { ran: true, paused: undefined });
  tellAdvertiser(
    town,
    promo,
    'Your advert runs on Explore',
    [promo.starts, promo.ends].map(nice).join(' – '),
  );
}

function pause(town: Town, promo: KeptPromo): void {
  const runs = promo.status === 'live' && isOwed(promo);
  promo.status = 'hidden';
  if (!runs) return;
  promo.booked!.paused = townDay();
  tellAdvertiser(town, promo, 'Your advert is paused, and keeps its days', '');
}

function tellAdvertiser(town: Town, { booked, title }: KeptPromo, says: string, more: string): void {
  const business = town.businesses.find(({ id }) => id === booked?.business);
  if (business) tellOwners(town, business, says, joined(title, more), '?dash=ads');
}

/** How much of its weeks a paid advert has still to run, between 0 and 1. */
function unused({ booked, ends }: KeptPromo): number {
  if (!booked?.paid) return 0;
  const left = daysBetween(booked.paused ?? townDay(), ends) + 1;
  // One that is still to begin has more days ahead than were paid.
  return booked.ran ? Math.min(1, Math.max(0, left) / (7 * booked.weeks)) : 1;
}

/** A business still has to get something for its money. */
export const isOwed = (promo: KeptPromo): boolean => unused(promo) > 0;

/** An advert that was paid does not run any more: the money of the time that is left goes back, and its owner hears of it. */
export function advertEnds(town: Town, promo: KeptPromo, reason = ''): void {
  const part = unused(promo);
  promo.status = 'hidden';
  if (!part) return;
  const paid = paidOn(town, pays => 'advert' in pays && pays.advert === promo.id);
  const back = unusedBack(town, paid, { what: promo.title }, part);
  // It can be booked once more, with its free week.
  promo.booked = { ...promo.booked!, paid: undefined, ran: undefined, paused: undefined };
  const money = back && goesBack(back);
  tellAdvertiser(town, promo, 'Your advert cannot run', joined(reason, money));
}

/** An advert as it was booked when its money was asked for. */
interface AdvertPaid extends Pick<Booked, 'weeks' | 'free'> {
  advert: number;
  wish?: Partial<KeptPromo>;
}

/** The money has come, and buys what it was asked for; false when nobody waits for it any more. */
export function advertPaid(town: Town, { advert, wish, weeks, free }: AdvertPaid): boolean {
  const promo = promosIn(town).find(({ id }) => id === advert);
  if (!promo?.booked || promo.booked.paid || !isHere(town, promo.booked)) return false;
  Object.assign(promo, wish, { booked: { ...promo.booked, weeks, free, paid: true, since: Date.now() } });
  return true;
}
