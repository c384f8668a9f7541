import './tabs.css';
import { V343_C } from '../../places/categories/added-categories';
import { V341_N } from '../../places/categories/category-names';
import { tabOf, V39, V39_T } from '../../places/categories/category-tabs';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Word } from '../../words';

/** A button of the category bar. */
interface CategoryTab {
  /** A category whose section stands in the sheet. */
  key?: string;
  icon: string;
  label: Word;
  action: Action;
}

const ADDED: Record<string, string> = {
  food: 'dele',
  mkt: 'bag',
  prop: 'house',
  bsale: 'sailboat',
  farm: 'sprout',
  grp: 'people',
};

/** The icon of a category. */
export const iconOf = (key: string): string => tabOf(key)?.ic ?? ADDED[key] ?? 'grid';

/** The town's history is a book, the others have a page. */
const page = (key: string): Action => (key === 'her' ? call('v334History') : call('v341Home', key));
const added = (key: string): CategoryTab => ({
  icon: iconOf(key),
  label: V341_N[key]!,
  action: page(key),
});

/** Added categories with a button of their own in the bar. */
const IN_BAR = ['food', 'prop'];

/** The category bar: the sections in their order, then the added categories that people ask for most. */
const v39Tabs = (): CategoryTab[] => [
  ...V39_T.map(({ k, ic }) => ({
    key: k,
    icon: ic,
    label: V341_N[k]!,
    action: page(k),
  })),
  ...IN_BAR.filter(key => V343_C[key]).map(added),
];

/** What stands behind "more". */
function k28RestList(): CategoryTab[] {
  return [
    ...Object.keys(V343_C)
      .filter(key => !IN_BAR.includes(key))
      .map(added),
    { icon: 'brief', label: 'Jobs & shifts', action: call('v329Jobs') },
    { icon: 'calendar', label: 'Events', action: call('openEvents') },
    { icon: 'people', label: 'Community', action: call('k27Jamii') },
    { icon: 'bell', label: 'Zandrel updates', action: call('v37Follow') },
  ];
}

const button = ({ key, icon, label: name, action }: CategoryTab): Html =>
  html`<button ${key && html`role="tab" data-k="${key}" aria-selected="${String(key === V39.tab)}"`} ${tap(action)}>${ki(
    icon,
  )}<span>${label(name)}</span></button>`;

/** The panel of the further categories stands open, and stays so when the bar is drawn anew. */
const isOpen = (): boolean => $('k28mr')?.hidden === false;

const moreText = (open: boolean, count: number): Html => (open ? html`Hide` : html`+${count} more`);

/** The bar, and the panel that its last button opens. */
export function tabBar(): Html {
  const bar = v39Tabs();
  const rest = k28RestList();
  const open = isOpen();
  return html`<div class="v39-tabs icon-tabs hscroll"><div role="tablist" aria-label="Categories">${bar.filter(({ key }) => key).map(button)}</div>${bar
    .filter(({ key }) => !key)
    .map(button)}${
    rest.length > 0 &&
    html`<button class="k28mb ${open && 'on'}" aria-expanded="${String(open)}" aria-controls="k28mr" ${tap('k28More', self)}>${ki(
      'grid',
    )}<span>${moreText(open, rest.length)}</span></button>`
  }</div>${rest.length > 0 && html`<div id="k28mr" ${!open && 'hidden'}>${rest.map(button)}</div>`}`;
}

/** Opens and closes the panel of the further categories. */
export function k28More(from?: HTMLElement): void {
  const panel = $('k28mr');
  if (!panel) return;
  panel.hidden = !panel.hidden;
  const open = !panel.hidden;
  from?.classList.toggle('on', open);
  from?.setAttribute('aria-expanded', String(open));
  draw(from?.querySelector('span') ?? null, moreText(open, k28RestList().length));
  if (open && XS.state === 'peek') xsSnap('half');
}
