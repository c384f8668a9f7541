import './sections.css';
import { v30Item } from '../../places/catalogue/find';
import { V341_N } from '../../places/categories/category-names';
import { type CategoryKey, V45_ORD } from '../../places/categories/category-tabs';
import { feedStands } from '../../places/feed/feed';
import { qzfOn } from '../../places/feed/filter';
import { photosOf } from '../../places/listing-art/listing-art';
import { linkUp } from '../../places/sharing/link-table';
import type { FeedEntry } from '../../places/types';
import { wait } from '../../shell/clock';
import { type Html, html, isEmpty, label, nothing } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { money } from '../../shell/text/money';
import { wordsNow } from '../../shell/text/words';
import { seasons } from '../card/best-months';
import { cardRow, fillRows } from '../card/card-row';
import { openUntil } from '../card/open-until';
import { type PlainCard, plainCard } from '../card/plain-card';
import { drawCollections } from '../collections/row';
import { drawForYou } from '../for-you/home-section';
import { markOf } from '../groups/groups';
import { drawTopPicks } from '../picks/top-row';
import { V45 } from '../state';
import { allOf, type Group, type Groups, groupsOf, MADE_HERE, v45Feed } from './section-groups';
import { noShops, shopGroups, someOfEach } from './shop-section';

/** The sections of the explore sheet, one for each category. */

/** Of each group so many show until one is chosen. */
const OF_EACH = 2;
/** Of a chosen group so many. */
const MOST = 40;

/** Where everything of a category is found. */
function everything(category: CategoryKey): Action {
  const group = V45.sub[category] ?? '';
  const places: Partial<Record<CategoryKey, Action>> = {
    her: call('k36Open'),
    svc: call('hireOpen'),
    shop: call('shopZandrel', group),
  };
  return places[category] ?? call('v43All', category, group);
}

function head(category: CategoryKey, { chosen }: Section, all: Action): Html {
  const name = label(V341_N[category]!);
  const title = html`<b>${name}</b>${chosen && html` · ${label(chosen.name)}`}`;
  return html`<h3><small>Our picks in</small><button ${tap(all)}>${title}</button></h3>`;
}

const groupChips = (category: CategoryKey, { groups, chosen }: Section, all: Action): Html =>
  html`<div class="v45-subs hscroll k22m"><button aria-pressed="${String(!chosen)}" ${tap(all)}>See all</button>${groups.map(
    group =>
      html`<button aria-pressed="${String(group === chosen)}" ${tap('v45Sub', category, group.key)}>${group.key === MADE_HERE && '★ '}${label(group.name)}<i>${
        group.first.length + group.entries.length
      }</i></button>`,
  )}</div>`;

const endCard = (category: CategoryKey, all: Action): Html =>
  html`<button class="k35end" ${tap(all)}><b>See all</b><span>${label(V341_N[category]!)} ›</span></button>`;

/** What a section shows: its groups, and the cards of the chosen one or the best of each. */
interface Section extends Groups {
  chosen?: Group;
  first: PlainCard[];
  row: FeedEntry[];
}

function sectionOf(category: CategoryKey): Section {
  const shop = category === 'shop';
  const { groups, instead } = shop ? { groups: shopGroups() } : groupsOf(category, v45Feed(category));
  const chosen = groups.find(({ key }) => key === V45.sub[category]);
  if (!chosen) delete V45.sub[category];
  const some = chosen ? [chosen] : groups.map(bestOf);
  const row = shop && !chosen ? someOfEach(groups) : some.flatMap(({ entries }) => entries);
  return { groups, instead, chosen, first: some.flatMap(({ first }) => first), row: row.slice(0, MOST) };
}

/** Some of a group; with people in it they stand for it. */
const bestOf = (group: Group): Group => ({
  ...group,
  first: group.first.slice(0, OF_EACH),
  entries: group.first.length ? [] : group.entries.slice(0, OF_EACH),
});

/** The inside of a section. */
function v45Sec(category: CategoryKey, section: Section): Html {
  const { first, row, instead } = section;
  const all = everything(category);
  const end = endCard(category, all);
  if (isBare(section))
    return html`${head(category, section, all)}<p class="mut">${instead!.lead}</p>${cardRow(
      category,
      category,
      [],
      {
        first: instead!.cards.map(plainCard),
        end,
      },
    )}`;
  return html`${head(category, section, all)}${groupChips(category, section, all)}${cardRow(
    category,
    category,
    row,
    {
      first: first.map(plainCard),
      end,
    },
  )}`;
}

const isBare = ({ first, row }: Section): boolean => !first.length && !row.length;

/** What each section showed when it was drawn last. */
const drawn: Partial<Record<CategoryKey, string>> = {};

/** The score moves a card, but does not change it. */
const withoutScore = (key: string, value: unknown): unknown => (key === 's' ? undefined : value);

/** The town may have a listing drawn that has a photo. */
const photoOf = ({ t, id }: FeedEntry): string | undefined => {
  const item = t === 'item' ? v30Item(id) : undefined;
  return item && photosOf(item)[0];
};

/** Draws one section, unless it shows the same already. */
export function drawSection(home: HTMLElement, category: CategoryKey): void {
  const section = home.querySelector<HTMLElement>(`#v45-${category}`);
  if (!section) return;
  const now = sectionOf(category);
  const groups = now.groups.map(({ key, entries }) => [key, entries.length]);
  const full = !isBare(now) || now.instead !== undefined;
  // A filter may leave out all that is sold.
  const noneSold = category === 'shop' && linkUp.whole && !qzfOn();
  // The same cards read differently in another language or currency.
  const text = JSON.stringify(
    [
      noneSold,
      V45.sub[category],
      groups,
      now.first,
      now.instead,
      now.row,
      seasons(now.row),
      now.row.map(openUntil),
      now.row.map(markOf),
      now.row.map(photoOf),
      wordsNow(),
      money(1000),
    ],
    withoutScore,
  );
  V45.rows[category] = now.row;
  if (drawn[category] === text) return;
  drawn[category] = text;
  const inside = full ? v45Sec(category, now) : noneSold ? noShops() : nothing;
  section.hidden = isEmpty(inside);
  // Without cards it takes no more room than its words.
  section.classList.toggle('v45-few', !full);
  for (const look of ['chosen', 'k27sub']) section.classList.toggle(look, V45.sub[category] !== undefined);
  draw(section, inside);
}

let drawing = 0;

/** Draws all sections, each in a moment of its own so that the page stays free; a newer call takes over. */
export async function drawSections(home: HTMLElement): Promise<void> {
  const mine = ++drawing;
  fillRows(home);
  const parts = [
    ...V45_ORD.flatMap(category => [() => void allOf(category), () => drawSection(home, category)]),
    drawForYou,
    drawCollections,
    drawTopPicks,
  ];
  for (const drawPart of parts) {
    await wait(0);
    await feedStands();
    // A place may have been opened in the same sheet.
    if (mine !== drawing || !$('v45none')) return;
    drawPart();
  }
  $('v45none')!.hidden = home.querySelector('.v45-sec[data-k]:not([hidden])') !== null;
}
