import { storedJson } from '../../shell/storage/stored';

/** Adverts for the top row: by the app ids of their listings, and those that were reported as seen in this run. */
export const V311 = { ads: {} as Record<string, number>, seen: new Set<number>() };

/** Server ids of the listings that the team picked, in its order. */
export const V323 = { picks: [] as number[] };

/** The last advert that somebody opened: an order of its listing within a week counts as its work. */
interface AdClick {
  ad: number;
  /** App id of the listing. */
  item: string;
  /** When, ms. */
  at: number;
}

export const adClick = storedJson<AdClick | null>('qz-ad-click', null);
