import { kept, newFirst } from '../../server/account/kept';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { tenths } from '../../shell/text/text';
import { v30Item } from '../catalogue/find';
import type { FeedEntry } from '../types';

/** What people think of things, as every screen shows it. */
export interface SocialCounts {
  likes: number;
  comments: number;
  views: number;
  liked: boolean;
}

export const likedStore = kept<Record<string, boolean>>('qz30-liked', {}, (own, before) => ({
  ...own,
  ...before,
}));
export const hideStore = kept<string[]>(
  'qz31-hide',
  [],
  newFirst(one => one),
);

/** Likes and counts, and what somebody does not want to see. */
export const V31 = {
  /** Counts by social key. */
  soc: {} as Record<string, SocialCounts>,
  /** The person's own likes as they were last set on this phone. */
  liked: likedStore.get(),
  /** Things that the person does not want to see, each a kind, a colon and an id. */
  hide: new Set(hideStore.get()),
  /** Films play without sound until the person wants it. */
  muted: true,
};

/** Somebody else is signed in: what they like and hide is theirs, and the counts tell their own likes, too. */
export function readOwnLikes(): void {
  Object.assign(V31, { soc: {}, liked: likedStore.get(), hide: new Set(hideStore.get()) });
}

/** The key under which likes and comments of an entry are counted. */
export const v31K = ({ t, id }: Pick<FeedEntry, 't' | 'id'>): string =>
  `${t}:${(t === 'item' && v30Item(id)?.srvId) || id}`;

export const isLiked = (key: string): boolean => V31.soc[key]?.liked ?? V31.liked[key] ?? false;
export const isHidden = ({ t, id }: FeedEntry): boolean => V31.hide.has(`${t}:${id}`);
export const isFollowed = (slug: string): boolean => SV.following.includes(slug);

/** How often a thing was looked at, over its picture. */
export const viewsMark = (key: string): Html => {
  const views = V31.soc[key]?.views;
  return views ? html`${ki('look')}${v31N(views)}` : nothing;
};

const short = (n: number): string => tenths(n).replace(/\D0$/, '');

/** A count in the room of four letters: 1.3K. Nothing for none. */
export function v31N(n: number | undefined): string {
  if (!n) return '';
  if (n < 1000) return String(n);
  if (n < 10_000) return `${short(n / 1000)}K`;
  return n < 1_000_000 ? `${Math.round(n / 1000)}K` : `${tenths(n / 1_000_000)}M`;
}
