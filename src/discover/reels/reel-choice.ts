import './reel-choice.css';
import { k30PopClose } from '../../places/pop/pop-card';
import type { FeedEntry } from '../../places/types';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { V36 } from '../state';
import type { ReelFilter } from '../types';
import { v36Build, v36Find } from './reel-groups';
import { openAt, v31ReelsTab } from './reels';

/** Choices over the reels: from a card an area and a category, from Discover everything or what one follows. */

type Near = Pick<ReelFilter, 'area' | 'cat'>;

const AREAS: [area: string, name: Word][] = [
  ['', 'Everywhere'],
  ['Shela', 'Shela'],
  ['Zandrel Town', 'Zandrel Old Town'],
  ['Manda', 'Manda'],
];
const CATEGORIES: [cat: string, name: Word][] = [
  ['', 'All'],
  ['transport', 'Boats'],
  ['stay', 'Stays'],
  ['experience', 'Things to do'],
  ['food', 'Food'],
  ['shop', 'Shop Zandrel'],
  ['history', 'History'],
];

const chip = (name: Word, chosen: boolean, action: Html): Html =>
  html`<button aria-pressed="${String(chosen)}" ${action}>${label(name)}</button>`;

const nearby = ({ area, cat }: Near): Html =>
  html`<div class="hscroll">${AREAS.map(([key, name]) =>
    chip(name, key === area, tap('k30Reels', { area: key })),
  )}</div><div class="hscroll">${CATEGORIES.map(([key, name]) =>
    chip(name, key === cat, tap('k30Reels', { cat: key })),
  )}</div>`;

const whose = (): Html =>
  html`<div class="hscroll">${chip('For you', V36.from === 'discover', tap('v31RTab', 'you'))}${chip(
    'Following',
    V36.from === 'following',
    tap('v31RTab', 'fol'),
  )}</div>`;

const CHOICES: Record<string, () => Html> = {
  card: () => nearby(V36.f),
  discover: whose,
  following: whose,
};

/** Draws the choices that fit the way on which the reels were opened. */
export function k30ReelBar(): void {
  draw($('krBar'), CHOICES[V36.from]?.() ?? nothing);
  $('krBar')?.querySelector('[aria-pressed="true"]')?.scrollIntoView({ block: 'nearest', inline: 'center' });
}

/** Plays what there is in an area, of a category or both; what is not given stays as it was chosen last. */
export function k30Reels(near: Partial<Near>): void {
  Object.assign(V36.f, near);
  V36.from = 'card';
  k30PopClose();
  while (!v36Build().length && (V36.f.area || V36.f.cat)) {
    toast(html`No reels here yet. Showing everything nearby.`);
    // Of two conditions the area stays.
    if (V36.f.area && V36.f.cat) V36.f.cat = '';
    else Object.assign(V36.f, { area: '', cat: '' });
  }
  openAt(0);
}

export function v31RTab(whom: 'you' | 'fol'): void {
  if (whom === 'you') return v31ReelsTab();
  V36.from = 'following';
  if (v36Build().length) return void openAt(0);
  toast(html`Follow businesses to see their reels here`);
  V36.from = 'discover';
  v36Build();
}

/** Plays what a business has, from one of its things on. */
export function businessReels(slug: string, entry: Pick<FeedEntry, 't' | 'id'>): void {
  V36.f.shop = slug;
  V36.from = 'business';
  v36Build();
  const k = v36Find(entry);
  // A listing without a picture of its own has no reel: it shows its page.
  if (k < 0 && entry.t === 'item') return void run(call('xPlace', 'item', entry.id));
  openAt(Math.max(0, k));
}
