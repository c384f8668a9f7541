import type { PageBlock } from '../../explore/category/page-block';
import { v341Row } from '../../explore/category/parts';
import { V341 } from '../../explore/category/state';
import type { InterestKey } from '../../explore/interest/state';
import type { SearchScreen } from '../../explore/search-screen/results';
import { above } from '../../explore/search-screen/rows';
import { k25MarkItems } from '../../places/marks/marked';
import { type Html, html } from '../../shell/markup';
import { v341H } from '../../shell/parts/section-head';
import { asksFor, k25Find, k25Row, packageRows } from './find';
import { headed } from './in-start';

/** Ready-made plans on the category pages, in the search and under what somebody feels like today. */

const SHOWN = 4;
const ON_PAGES = ['boats', 'exp', 'svc'];
/** They stand under the first of these that the page has. */
const UNDER = ['sailing today', 'tiles', 'groups'];

export function onCategory(blocks: PageBlock[], category: string): PageBlock[] | undefined {
  if (!ON_PAGES.includes(category) || V341.sub) return undefined;
  const rows = k25Row(k25Find('', category).slice(0, SHOWN));
  const drawn = blocks.filter(({ markup, fill }) => markup.text || fill);
  const under = UNDER.flatMap(one => drawn.find(({ name }) => name === one) ?? [])[0];
  if (!rows.text || !under) return undefined;
  const at = blocks.indexOf(under) + 1;
  const markup = html`${v341H('Ready-made plans')}${rows}`;
  return [...blocks.slice(0, at), { name: 'ready-made plans', markup }, ...blocks.slice(at)];
}

const FOR_TODAY = 3;
const FAMILIES: readonly InterestKey[] = ['exp', 'food'];
const MOST_LIKED = 8;

/** What families liked; one thing alone is no choice. */
function familiesLiked(): Html | false {
  const entries = k25MarkItems('family').slice(0, MOST_LIKED);
  return entries.length > 1 && html`${v341H('Families liked')}${v341Row(entries, 'exp', 'k25m_family')}`;
}

export function forToday(body: Html, interest: InterestKey): Html {
  const rows = k25Row(k25Find('', interest).slice(0, FOR_TODAY));
  return html`${rows.text && html`${v341H('Ready-made plans')}${rows}`}${
    FAMILIES.includes(interest) && familiesLiked()
  }${body}`;
}

const IN_RESULTS = 3;

/** The search shows those that answer the text. */
export function inSearch(screen: SearchScreen, text: string): SearchScreen | undefined {
  if (!asksFor(text).length) return undefined;
  const all = k25Find(text);
  const plans = headed(html`Ready-made plans <i>${all.length}</i>`, packageRows(all.slice(0, IN_RESULTS)));
  if (!plans.length) return undefined;
  const count = screen.count + all.length;
  // What was asked for comes first.
  if (screen.things && !screen.comesNear) {
    screen.beside?.push(...plans);
    return { ...screen, count };
  }
  // "Nothing by that name" would be wrong under them.
  return { ...screen, rows: above(plans, screen.count ? screen.rows : [].values()), count };
}
