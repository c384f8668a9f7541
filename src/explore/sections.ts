import { type CategoryKey, V45_ORD, V341_N } from '../places/categories';
import { feedNow } from '../places/feed';
import { v43Name } from '../places/sub-groups';
import { type Html, html, nothing } from '../shell/markup';
import { type Action, allBuilt, call, tap } from '../shell/operations-table';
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

/** The inside of a section; empty when there is nothing to show. */
export function v45Sec(category: CategoryKey): Html | null {
  const groups = grouped(category, v45Feed(category));
  if (!groups.length) return null;
  const chosen = groups.find(({ key }) => key === V45.sub[category]);
  if (!chosen) delete V45.sub[category];
  const row = chosen?.entries ?? groups.flatMap(({ entries }) => entries.slice(0, OF_EACH));
  V45.rows[category] = row;
  const all = everything(category);
  return html`${head(category, all)}${groupChips(category, groups, all)}<div class="v39-row xs-row hscroll">${row.map(
    (entry, index) => v45Card(entry, category, category, index),
  )}${all && endCard(category, all)}</div>`;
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
