/*
 * Builds the bar at the foot of the screen from a fixed row of five buttons and the current tab.
 * drawNav makes all the markup again each time: the tab decides which button is lit, and the
 * account, the counts and the last drawn tab decide the pictures and badges. Features supply the
 * media address and the number of unread notes through providers, and hang their own refreshing on
 * drawNav.
 */
import { SV } from '../../server/state';
import type { Word } from '../../words';
import { XS } from '../explore/explore-state';
import { hookPoint, provider } from '../hooks';
import { ki } from '../icons/icons';
import { V33_COL, V33_SKY } from '../icons/pictures';
import { type Html, html, label } from '../markup';
import { type Action, call, tap } from '../operations-table';
import { $, draw } from '../page';
import { countBadge } from '../parts/count-badge';
import { S, type TabId } from '../state';

type Slot = 'explore' | 'discover' | 'quick' | 'community' | 'me';

/**
 * The button that is lit for each tab. A tab that is not listed, such as ramani, lights explore,
 * while plan is listed with null so that no button is lit.
 */
const SLOT_OF: Record<TabId, Slot | null> = {
  mimi: 'me',
  trips: 'me',
  team: 'me',
  k29send: 'me',
  saved: 'me',
  k31cmp: 'me',
  cart: 'me',
  k42t: 'me',
  k42c: 'me',
  k42set: 'me',
  k322l: 'me',
  k322v: 'me',
  v345: 'me',
  foodMine: 'me',
  foodOrder: 'me',
  foodKitchen: 'me',
  foodTeam: 'me',
  foodJobs: 'me',
  discover: 'discover',
  reels: 'discover',
  biz: 'discover',
  quick: 'quick',
  jamii: 'community',
  plan: null,
};

interface Button {
  slot: Slot;
  icon: () => Html;
  name: Word;
  action: Action;
}

/**
 * A function and not a list, because the picture functions it names are constants set further down
 * and can't be read while the module loads.
 */
const buttons = (): Button[] => [
  { slot: 'explore', icon: () => ki('explore'), name: 'Explore', action: call('xExplore') },
  { slot: 'discover', icon: () => ki('zidaka'), name: 'Discover', action: call('v30Discover') },
  {
    slot: 'quick',
    icon: quickPictures,
    name: 'Quick',
    action: call('quickOpen'),
  },
  {
    slot: 'community',
    icon: () => ki('people'),
    name: 'Community',
    action: call('go', 'jamii'),
  },
  { slot: 'me', icon: myPicture, name: 'Me', action: call('go', 'mimi') },
];

/** The tab for which the bar was drawn last: the pictures turn only when it changes. */
let drawnFor: TabId | undefined;

/**
 * Turns only on the way into or out of quick: from discover to quick it does, from discover to me
 * it doesn't. Drawing the same tab again leaves the turn out.
 */
const quickPictures = (): Html => {
  const turns = drawnFor !== S.tab && [drawnFor, S.tab].includes('quick');
  return html`<span class="kn-qb ${turns && 'turns'}"><img class="kq-sky" src="${V33_SKY}" alt="">${
    S.tab === 'quick' && html`<img class="kq-col" src="${V33_COL}" alt="">`
  }</span>`;
};

const myPicture = (): Html =>
  SV.user?.avatar ? html`<img class="kn-pic" src="${picture(SV.user.avatar)}" alt="">` : ki('kofia');

/** The full address of a media path. */
export const picture = provider((path: string): string => path);

/** How many notes the person has not read. */
export const unreadNotes = provider((): number => 0);

/** What waits for the person behind the Me button. */
const xActive = (): number =>
  S.trips.length + XS.orders + XS.others + S.alerts.filter(alert => !alert.read).length;

function button({ slot, icon, name, action }: Button): Html {
  const current = slot === (S.tab in SLOT_OF ? SLOT_OF[S.tab] : 'explore');
  // The two numbers are not added: unread notes show only when xActive gives 0.
  const waiting = slot === 'me' ? xActive() || unreadNotes() : 0;
  return html`<button class="kn-b kn-${slot} ${current && 'on'}" ${tap(action)}
    ${current && html`aria-current="page"`}><span class="kn-i">${icon()}${countBadge(waiting)}</span
    ><span class="kn-l">${label(name)}</span></button>`;
}

/** Draws the bar at the foot of the screen; also the moment at which features refresh what a new screen changes. */
export const drawNav = hookPoint('drawNav', (): void => {
  const bar = $('nav');
  if (!bar) return;
  const before = [...bar.children];
  // The place in the row is kept, not the element, since drawing may put new buttons there. When
  // the keyboard is elsewhere this is -1, no child is found and the focus stays where it is.
  const focused = before.indexOf(document.activeElement!);
  draw(bar, html`${buttons().map(button)}`);
  // Set only after the markup is made, because quickPictures compares the tab before with the one
  // now.
  drawnFor = S.tab;
  (bar.children[focused] as HTMLElement | undefined)?.focus({ preventScroll: true });
}, [
  'open orders',
  'header icons',
  'quick sheet',
  'new-content dots',
  'cart count',
  'notification count',
  'tab trail',
  'low map mode',
]);
