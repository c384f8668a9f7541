/*
 * Makes the lists of a category page as named blocks. The function lists runs each maker of the
 * table for the category, drops those that give false and names the rest. Most makers filter a
 * list in shown and hand it to row, which cuts it, checks that enough is left and draws it. They
 * read shown and V341 without changing them, so readShown must have run for this category and the
 * current group and area.
 */
import './picks.css';
import { titleTap } from '../../places/card/card-taps';
import { entryCosts, entryThumb, entryTitle } from '../../places/card/entry-card';
import { pictureRow } from '../../places/card/row';
import { starText } from '../../places/card/stars';
import { isTownKnown, v30Item } from '../../places/catalogue/find';
import { V341_N } from '../../places/categories/category-names';
import { v43Name } from '../../places/categories/sub-groups';
import { nothingYet } from '../../places/feed/nothing-fits';
import type { FeedEntry } from '../../places/types';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty } from '../../shell/parts/parts';
import { v341H } from '../../shell/parts/section-head';
import { greyLines } from '../../shell/parts/skeleton';
import type { Word } from '../../words';
import { pageTaste } from '../for-you/taste';
import { MADE_HERE } from '../home/section-groups';
import { keyOf } from './entry-facts';
import type { PageBlock } from './page-block';
import { shown } from './page-entries';
import { v341Row } from './parts';
import { inGrid, V341 } from './state';

/** The lists of a category page, from the best picks to what the person has not tried. */

const BEST = 12;
const OTHERS = 10;
const RATED = 8;
const JOURNAL = 24;

type List = Omit<PageBlock, 'name'> | false;

interface Look {
  title: Word | Html;
  more?: Html | false;
  /** With fewer there is no row. */
  least?: number;
  most?: number;
}

/** A heading with a row of cards, when there are enough of them. */
function row(
  category: string,
  name: string,
  entries: FeedEntry[],
  { title, more, least = 1, most = OTHERS }: Look,
): List {
  // Cut from the front, so entries must come in already ordered. The default least of 1 means an
  // empty list never leaves a heading alone, and count tells what is shown, not what was found.
  const first = entries.slice(0, most);
  if (first.length < least) return false;
  return {
    markup: html`${v341H(title, more)}${v341Row(first, category, `${category}_${name}`)}`,
    count: first.length,
  };
}

function nothingHere(category: string): List {
  if (shown.fitting.length) return false;
  // Until the town is known, an empty list does not prove that nothing fits, so the offer to clear
  // the choice is held back.
  if (!isTownKnown())
    return {
      // Its answer is on the way.
      markup: SV.on ? greyLines() : empty(nothingYet(), false),
    };
  // The button clears group and area together, and appears only if one of them is set.
  const { area, sub } = V341;
  const markup = html`<div class="xt-empty"><p>${nothingYet(area)}</p>${
    (area || sub) &&
    html`<button class="btn" ${tap('chooseGroup', '', '')}>Show everything in ${label(V341_N[category]!)}</button>`
  }</div>`;
  return { markup };
}

const topPicks = (category: string): List =>
  row(category, 'top', shown.ranked, {
    title: V341.sub || V341.area ? 'Best match' : 'Top picks',
    more: html`<button ${tap('toggleGrid')}>${inGrid() ? html`Rows` : html`Grid`}</button><button ${tap(
      'v341Find',
      category,
      true,
    )}>See all</button>`,
    most: BEST,
  });

function mostLookedFor(category: string): List {
  // Few things all stand in the first row already.
  if (V341.sub || shown.ranked.length <= BEST) return false;
  // MADE_HERE is told by madeHere and not by sk, which the row below filters on. The filter also
  // makes a new array, so the sort that follows leaves the order of shown.groups alone.
  const kinds = shown.groups.filter(({ key }) => key !== MADE_HERE);
  const most = kinds.sort((a, b) => b.count - a.count)[0]?.key;
  if (!most) return false;
  // The counts are of single listings, but ranked may hold each business once. A group counted as
  // 5 can therefore yield fewer than 3 cards, and then there is no row.
  return row(
    category,
    'best',
    shown.ranked.filter(({ sk }) => sk === most),
    {
      title: html`Most to choose from: ${label(v43Name(category, most))}`,
      more: html`<button ${tap('chooseGroup', most, V341.area)}>More</button>`,
      least: 3,
    },
  );
}

/**
 * Weighs the rating by the number of reviews, so that one perfect mark does not win alone: 5 with
 * no reviews gives about 3.5, 4.5 with 10 reviews about 11.2. Adding 2 keeps the logarithm above
 * zero without reviews.
 */
const renown = ({ rating = 0, nr = 0 }: FeedEntry): number => rating * Math.log(2 + nr);

const reviews = (count: number): Html => html`${count} [review|reviews]`;

const line = (entry: FeedEntry, about: Html | string): Html =>
  html`<li>${pictureRow(titleTap(entry), {
    picture: entryThumb(entry),
    cat: entry.cat ?? 'history',
    name: entryTitle(entry),
    line: about,
  })}</li>`;

function bestRated(category: string): List {
  if (category !== 'exp') return false;
  // Unrated entries go first, which is why about can rely on a rating. The filter returns a new
  // array, so sorting does not disturb shown.fitting.
  const rated = shown.fitting
    .filter(({ rating = 0 }) => rating > 0)
    .sort((a, b) => renown(b) - renown(a))
    .slice(0, RATED);
  if (rated.length < 3) return false;
  const about = (entry: FeedEntry): Html =>
    dotted(
      starText(entry.rating!),
      entry.nr && reviews(entry.nr),
      label(v43Name(category, entry.sk!)),
      entryCosts(entry),
    );
  return {
    markup: html`${v341H('Best rated by guests')}<ol class="k11rank">${rated.map(entry => line(entry, about(entry)))}</ol>`,
    count: rated.length,
  };
}

/** What costs less stands for itself, not for its business. */
const onOffer = (category: string): List =>
  row(
    category,
    'off',
    shown.apart.filter(({ t, id }) => t === 'item' && (v30Item(id)?.offer ?? 0) > 0),
    {
      title: 'On offer|price',
    },
  );

const newHere = (category: string): List =>
  row(
    category,
    'new',
    shown.ranked.filter(({ nw }) => nw),
    { title: 'New this month', least: 2 },
  );

function notTried(category: string): List {
  const { kind, seen } = pageTaste();
  // With fewer than three things opened, nearly everything would count as not tried.
  if (seen.size < 3) return false;
  // The first of them stand in the row of the best picks.
  const others = shown.ranked.slice(BEST);
  // Both tests must hold: the entry itself was not opened, and its group has no weight in the
  // person's taste. As the first 12 are skipped and 3 are needed, the row takes at least 15 ranked
  // entries.
  const fresh = others.filter(entry => !seen.has(keyOf(entry)) && !kind[`${category}/${entry.sk}`]);
  return row(category, 'not', fresh, { title: 'You have not tried', least: 3 });
}

/**
 * An entry with a sub-group shows that group's name, any other its own sub text. No count is
 * given.
 */
const journal = (category: string): List =>
  shown.ranked.length > 0 && {
    markup: html`${v341H('The journal')}<ol class="k11tl">${shown.ranked
      .slice(0, JOURNAL)
      .map(entry => line(entry, entry.sk ? label(v43Name(category, entry.sk)) : entry.sub))}</ol>`,
  };

type Named = [name: string, list: (category: string) => List];

/**
 * The order here is the order of the blocks. The names are also keys: jumpChips matches them to
 * its chips, so a changed name loses its chip.
 */
const LISTS: Named[] = [
  ['nothing here', nothingHere],
  ['top picks', topPicks],
  ['most looked for', mostLookedFor],
  ['best rated', bestRated],
  ['on offer', onOffer],
  ['new here', newHere],
  ['not tried', notTried],
];
const OF_HISTORY: Named[] = [
  ['nothing here', nothingHere],
  ['journal', journal],
];

export const lists = (category: string): PageBlock[] =>
  (category === 'her' ? OF_HISTORY : LISTS).flatMap(([name, list]) => {
    // A maker returns its block without a name; it is added here, so the table stays the one place
    // where names are given.
    const made = list(category);
    return made ? { ...made, name } : [];
  });
