/*
 * Draws the header with its categories, menu, search and personal buttons, and keeps it current.
 * k28Bar is the way in: where no bar stands yet it puts one into the frame, otherwise it redraws
 * the one there. The markup is made anew from S, SV and the cart count on each call, so a change
 * to these shows only after the next one. Buttons carry their actions through tap, while the
 * written pages are plain links.
 */
import './desk-bar.css';
import './wide-pages.css';
import { SV } from '../../server/state';
import type { Word } from '../../words';
import { ki } from '../icons/icons';
import { IGI } from '../icons/igi';
import { X_LOGO } from '../icons/pictures';
import { type Html, html, label } from '../markup';
import { type Action, call, tap } from '../operations-table';
import { $, insert, redraw } from '../page';
import { countBadge, withCount } from '../parts/count-badge';
import { S } from '../state';
import { cartCount } from '../views/view-head';
import { shownCategory } from './desk';

/** The bar on top of the web site: the categories, the search, and what is the person's own. */

interface Category {
  /**
   * Serves twice: v341Home is called with it, and here() compares it with what is shown.
   */
  key: string;
  name: Word;
  icon: string;
  /** It stands in the bar from this class of width on, and in the menu below that. */
  from: 'always' | 'wide' | 'widest';
}

/**
 * The order here is the order in the bar and in the menu. Those that are not 'always' are drawn
 * twice, once in each place, and data-from and data-until tell the two copies apart by width.
 */
const K28_NAV: Category[] = [
  { key: 'boats', name: 'Boats', icon: 'dhow', from: 'always' },
  { key: 'stay', name: 'Stays', icon: 'house', from: 'always' },
  { key: 'shop', name: 'Shop Zandrel', icon: 'shopzandrel', from: 'always' },
  { key: 'exp', name: 'Things to do', icon: 'rosette', from: 'always' },
  { key: 'svc', name: 'Services', icon: 'kofia', from: 'wide' },
  { key: 'her', name: 'History', icon: 'eye', from: 'wide' },
  { key: 'food', name: 'Food', icon: 'dele', from: 'widest' },
  { key: 'prop', name: 'Property', icon: 'house', from: 'widest' },
];

/**
 * These are drawn in the menu alone, so entry gets no width for them and their buttons carry no
 * data-until.
 */
const K28_MORE: [name: Word, action: Action][] = [
  ['Markets & vendors', call('v341Home', 'mkt')],
  ['Boats & boat parts', call('v341Home', 'bsale')],
  ['Farm & mainland', call('v341Home', 'farm')],
  ['Groups & co-ops', call('v341Home', 'grp')],
  ['Jobs & shifts', call('v329Jobs')],
  ['Events', call('openEvents')],
  ['Community', call('go', 'jamii')],
  ['Collections and picks', call('v30Discover')],
  ['Zandrel updates', call('v37Follow')],
];

/** The written pages of the site. */
const PAGES: [name: Word, address: string][] = [
  ['The written home page', '/?site'],
  ['About Marhalo Zandrel', '/about/'],
];

/** What is shown: the category, or else the screen. */
const k28Cur = (): string => (S.tab === 'k11h' ? shownCategory() : S.tab);

/**
 * Gives false for whatever is not shown, so the attribute is left out there. On the tab 'k11h' the
 * key has to match the category, on others the tab itself, such as 'cart' or 'mimi'.
 */
const here = (key: string): Html | false => k28Cur() === key && html`aria-current="page"`;

const category = ({ key, name, icon, from }: Category): Html =>
  html`<button data-from="${from}" ${here(key)} ${tap('v341Home', key)}>${ki(icon)}${label(name)}</button>`;

/** Whatever is chosen closes the menu. */
const entry = (name: Word, action: Action, from?: string): Html =>
  html`<button ${from && html`data-until="${from}"`} popovertarget="k28more" popovertargetaction="hide" ${tap(action)}>${label(name)}</button>`;

const more = (): Html =>
  html`<button class="k28m" popovertarget="k28more">More<i aria-hidden="true">▾</i></button><div id="k28more" popover>${K28_NAV.filter(
    ({ from }) => from !== 'always',
  ).map(({ key, name, from }) => entry(name, call('v341Home', key), from))}${K28_MORE.map(([name, action]) =>
    entry(name, action),
  )}${PAGES.map(([name, address]) => html`<a href="${address}">${label(name)}</a>`)}</div>`;

const place = (key: string, name: Word, action: Action): Html =>
  html`<button class="k28p" ${here(key)} ${tap(action)}>${label(name)}</button>`;

const account = (): Html => {
  // Takes the first word of the name. Trimming comes first, since a leading blank would make the
  // first piece of the split empty.
  const name = SV.user?.name?.trim().split(/\s+/)[0];
  // An empty name falls through as a missing one does, which is why this is || and not ??: a
  // person signed in without a name sees "Account".
  return html`<button class="k28a" ${here('mimi')} ${tap('go', 'mimi')}>${
    name || label(SV.user ? 'Account' : 'Sign in')
  }</button>`;
};

/**
 * The line breaks stand inside the tags, before their ">", so that no blank text comes between the
 * elements.
 */
const k28BarHTML = (): Html =>
  html`<header id="k28bar"><button class="k28l" aria-label="Marhalo Zandrel, the map" ${tap('xHome')}><img src="${X_LOGO}" alt=""><b>Marhalo Zandrel</b></button
  ><nav class="k28n" aria-label="What are you looking for">${K28_NAV.map(category)}${more()}</nav
  ><button class="k28s" aria-label="Search Zandrel" ${tap('xSearchOpen')}>${ki('search')}<span>Search Zandrel</span></button
  ><div class="k28r">${place('discover', 'Discover', call('v30Discover'))}${place('mpango', 'Plan|tab', call('go', 'mpango'))}${place(
    'k42t',
    'My trips',
    call('v42Trips', 0),
  )}<button class="x-ib" aria-label="Saved" ${here('saved')} ${tap('v30Saved')}>${ki('heart')}</button
  ><button class="x-ib" aria-label="${withCount('Cart', cartCount())}" ${here('cart')} ${tap('v30Cart')}>${IGI.bag!(false)}${countBadge(
    cartCount(),
  )}</button>${account()}</div></header>`;

/** Escape closes the menu, and nothing under it. */
function closeMenu(event: KeyboardEvent): void {
  // The browser itself closes an open popover on Escape. Here the key is only kept from listeners
  // further out, and with the menu closed it goes on to them.
  if (event.key === 'Escape' && $('k28more')!.checkVisibility()) event.stopPropagation();
}

/** Brings the bar up to date; what is the same stays, also an open menu. */
export function k28Bar(): void {
  const bar = $('k28bar');
  // The key listener is added only along with a new bar, so redrawing does not pile up more of
  // them.
  if (bar) redraw(bar, k28BarHTML());
  else insert($('frame')!, 'prepend', k28BarHTML()).addEventListener('keydown', closeMenu);
}
