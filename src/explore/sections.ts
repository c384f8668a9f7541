import { type CategoryKey, V45_ORD, V341_N } from '../places/categories';
import { feedNow } from '../places/feed';
import { v43Name } from '../places/sub-groups';
import { type Html, html, join, nothing } from '../shell/markup';
import { type Action, allBuilt, call, tap } from '../shell/operations-table';
import { insert } from '../shell/page';
import { v45Card } from './cards';
import { drawOnce } from './draw-once';
import { type Group, grouped, v45Feed } from './section-list';
import { V45 } from './state';

/** The sections of the explore sheet, one for each category. */

/** Of each group so many show until one is chosen. */
const OF_EACH = 2;

/** Where everything of a category is found. */
function everything(category: CategoryKey): Action | undefined {
  const group = V45.sub[category] ?? '';
  const places: Partial<Record<CategoryKey, Action>> = {
    her: call('k30History'),
    svc: call('hireOpen'),
    shop: call('shopZandrel', group),
  };
  const action = places[category] ?? call('v43All', category, group === 'more' ? '' : group);
  return allBuilt(action) ? action : undefined;
}

function head(category: CategoryKey, all?: Action): Html {
  const name = V341_N[category]!;
  const group = V45.sub[category];
  const title = html`<b>${name}</b>${group && html` · ${v43Name(category, group)}`}`;
  return html`<h3><small>Our picks in</small>${all ? html`<button ${tap(all)}>${title}</button>` : title}</h3>`;
}

function groupChips(category: CategoryKey, groups: readonly Group[], all?: Action): Html {
  const chosen = V45.sub[category];
  return html`<div class="v45-subs hscroll">${
    all && html`<button aria-pressed="${String(!chosen)}" ${tap(all)}>See all</button>`
  }${groups.map(
    ({ key, entries }) =>
      html`<button aria-pressed="${String(key === chosen)}" ${tap('v45Sub', category, key)}>${v43Name(category, key)}<i>${
        entries.length
      }</i></button>`,
  )}</div>`;
}

const endCard = (category: CategoryKey, all: Action): Html =>
  html`<button class="k35end" ${tap(all)}><b>See all</b><span>${V341_N[category]} ›</span></button>`;

/** So many cards of a row are there from the start; the others come when it is scrolled. */
const AT_FIRST = 4;

const cardsOf = (category: CategoryKey, from: number, to?: number): Html[] =>
  (V45.rows[category] ?? [])
    .slice(from, to)
    .map((entry, at) => v45Card(entry, category, category, from + at));

const lastCard = (category: CategoryKey): Html | undefined => {
  const all = everything(category);
  return all && endCard(category, all);
};

/** The inside of a section; nothing when there is nothing to show. */
export function v45Sec(category: CategoryKey): Html | null {
  const groups = grouped(category, v45Feed(category));
  if (!groups.length) return null;
  const chosen = groups.find(({ key }) => key === V45.sub[category]);
  if (!chosen) delete V45.sub[category];
  const row = chosen?.entries ?? groups.flatMap(({ entries }) => entries.slice(0, OF_EACH));
  V45.rows[category] = row;
  const all = everything(category);
  const later = row.slice(AT_FIRST).map(({ id }) => id);
  return html`${head(category, all)}${groupChips(category, groups, all)}<div class="v39-row xs-row hscroll" ${
    later.length > 0 && html`data-later="${later.join(' ')}"`
  }>${cardsOf(category, 0, AT_FIRST)}${!later.length && lastCard(category)}</div>`;
}

/** Draws the other cards of a row, once. */
function fillRow(row: HTMLElement): void {
  const category = row.closest<HTMLElement>('.v45-sec')?.dataset.k as CategoryKey | undefined;
  if (!category || !row.dataset.later) return;
  delete row.dataset.later;
  insert(row, 'append', join([cardsOf(category, AT_FIRST), lastCard(category)]));
}

/** Draws one section. */
export function drawSection(home: HTMLElement, category: CategoryKey): void {
  const section = home.querySelector<HTMLElement>(`#v45-${category}`);
  if (!section) return;
  const markup = v45Sec(category);
  section.hidden = !markup;
  drawOnce(section, markup ?? nothing);
}

const breath = (): Promise<void> => new Promise(done => setTimeout(done));

let drawing = 0;

/** Whoever scrolls a row sideways gets all of it. */
export function fillScrolled({ target }: Event): void {
  if (target instanceof HTMLElement && target.dataset.later) fillRow(target);
}

/** Draws all sections, each in a moment of its own so that the page stays free; a newer call takes over. */
export async function drawSections(home: HTMLElement): Promise<void> {
  const mine = ++drawing;
  feedNow();
  for (const category of V45_ORD) {
    await breath();
    if (mine !== drawing) return;
    drawSection(home, category);
  }
}
