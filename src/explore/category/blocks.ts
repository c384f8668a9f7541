import { V343_C } from '../../places/categories/added-categories';
import { qzfOn } from '../../places/feed/filter';
import { hookPoint } from '../../shell/hooks';
import { Html, html, isEmpty, label, nothing } from '../../shell/markup';
import { v331FBtn } from '../filter/filter-button';
import { forYou } from '../for-you/for-you';
import { groupsPage } from '../groups/groups-page';
import { shopLine } from '../shelves/shop-line';
import { byMaker, byVillage } from './by';
import { comingUp } from './from-server/coming-up';
import { openToJoin } from './from-server/open-to-join';
import { throughTime } from './from-server/through-time';
import { groupChoice } from './groups';
import { jumpChips } from './jump';
import { goesWellWith, k29PageEnd, sharedBoat, tips } from './leads-on';
import { onTheWater } from './on-the-water';
import type { PageBlock } from './page-block';
import { people } from './people';
import { lists } from './picks';
import { searchForm } from './search-form';
import { V341 } from './state';
import { k23Tiles } from './tiles';

/** Draws a block, or several, for the page of a category; without content there is none. */
type Draw = (category: string) => Html | Omit<PageBlock, 'name'> | PageBlock[] | false;

interface Row {
  name: string;
  /** Only while no sub-group is chosen. */
  whole?: true;
  /** Missing where a step of another folder fills the block. */
  draw?: Draw;
}

const leadLine: Draw = category =>
  V343_C[category] !== undefined && html`<p class="k11lead">${label(V343_C[category].lead)}</p>`;

const keepExploring: Row = { name: 'keep exploring', draw: k29PageEnd };

/** Everything on a category page, from top to bottom. */
const PAGE: Row[] = [
  { name: 'filter', draw: () => qzfOn() && v331FBtn() },
  { name: 'lead line', draw: leadLine },
  { name: 'tiles', whole: true, draw: k23Tiles },
  { name: 'sailing today', whole: true },
  { name: 'search form', draw: category => (category === 'shop' ? shopLine() : searchForm(category)) },
  { name: 'groups', draw: groupChoice },
  // Its chips stand for the other blocks: it is filled when all of them are known.
  { name: 'jump chips', whole: true, draw: category => category !== 'her' && nothing },
  { name: 'by maker', whole: true, draw: byMaker },
  { name: 'by village', whole: true, draw: byVillage },
  {
    name: 'for you',
    whole: true,
    draw: category => category !== 'her' && forYou(category, `${category}_now`),
  },
  { name: 'open to join', draw: openToJoin },
  { name: 'on the water', whole: true, draw: onTheWater },
  { name: 'people', draw: people },
  { name: 'through time', whole: true, draw: throughTime },
  { name: 'lists', draw: lists },
  { name: 'coming up', draw: comingUp },
  { name: 'tips', draw: tips },
  { name: 'goes well with', draw: goesWellWith },
  { name: 'shared boat', draw: sharedBoat },
  keepExploring,
];

/** The groups of people who make things together have a page of their own kind. */
const GROUPS_PAGE: Row[] = [{ name: 'groups page', draw: groupsPage }, keepExploring];

function drawn({ name, whole, draw }: Row, category: string): PageBlock[] {
  if (whole && V341.sub) return [];
  const content = draw ? draw(category) : nothing;
  if (!content) return [];
  if (content instanceof Html) return [{ name, markup: content }];
  return Array.isArray(content) ? content : [{ ...content, name }];
}

/** The blocks of a page; features of other folders put theirs between them. */
export const categoryBlocks = hookPoint(
  'categoryBlocks',
  (category: string): PageBlock[] =>
    (category === 'grp' ? GROUPS_PAGE : PAGE).flatMap(row => drawn(row, category)),
  ['food', 'sailing today', 'ready-made plans', 'shop by need', 'buy again', 'waiting'],
);

/** The same with the chips that lead to them. */
export function withJumpChips(blocks: PageBlock[]): PageBlock[] {
  const full = (some: PageBlock[]): PageBlock[] => some.filter(({ markup }) => !isEmpty(markup));
  const chips = jumpChips(full(blocks));
  return full(blocks.map(block => (block.name === 'jump chips' ? { ...block, markup: chips } : block)));
}
