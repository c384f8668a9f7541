/*
 * Builds the closing blocks of a category page: tips, rows from related categories, the offer of a
 * shared boat and the buttons to the next pages. The first three look the category up in a fixed
 * table or list and give false when it has no place there, while k29PageEnd draws its block for
 * any category. Suggestions from related categories are ranked by v341Rank and lean towards the
 * area in V341, so they change with the state of the page.
 */
import './leads-on.css';
import { V341_N } from '../../places/categories/category-names';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import type { Word } from '../../words';
import { v45Feed } from '../home/section-groups';
import { iconOf } from '../home/tabs';
import { v341Area } from './entry-facts';
import { v341Rank } from './order';
import { v341Row } from './parts';
import { V341 } from './state';

/** The end of a category page: what is good to know, and where to go from here. */

const V341_TIP: Record<string, [title: Word, ...sentences: Word[]]> = {
  stay: [
    'Good to know',
    'Most houses in Shela and Zandrel Old Town are reached on foot from the jetty. A porter can meet you at the boat: book one.',
    'Many houses come with a cook. Ask before you shop for food.',
    'December to March and July to September fill early.',
  ],
  boats: [
    'Good to know',
    'Boat taxis run between Zandrel Town, Shela and Manda all day; agree the fare before you step in.',
    'The wind decides the sail. A captain may move a trip to a calmer hour.',
    'Boats have to carry life-jackets. Ask for yours.',
  ],
  shop: [
    'Good to know',
    'Made in Zandrel is listed first: woven, carved, sewn or grown in the islands.',
    'One cart goes to one place: your house, your boat or the jetty.',
    'Large pieces can be packed and shipped. Ask the seller.',
  ],
  exp: [
    'Good to know',
    'The old town is best on foot in the morning, before the heat.',
    'Dress to cover shoulders and knees in town and near mosques.',
    'Sunset is the busiest hour on the water. Book the sail a day ahead.',
  ],
  her: [
    'Reading the town',
    'Zandrel Old Town is a UNESCO World Heritage site, lived in without a break for centuries.',
    'A carved door tells who built the house and when.',
    'Ask before you photograph people or enter a mosque.',
  ],
  svc: [
    'Good to know',
    'People listed here are registered with Marhalo Zandrel before they appear.',
    'Phone numbers are shared only when both sides agree.',
    'You pay the person directly unless the listing says otherwise.',
  ],
};

export function tips(category: string): Html | false {
  // A category without tips gives an empty list, so title is undefined and the block is left out.
  const [title, ...sentences] = V341_TIP[category] ?? [];
  return (
    title !== undefined &&
    html`<aside class="x-aside k11tip"><h3>${label(title)}</h3>${sentences.map(sentence => html`<p>${label(sentence)}</p>`)}</aside>`
  );
}

/**
 * The order of the categories is the order of their cards in the row.
 */
const V341_WITH: Record<string, [title: Word, ...categories: string[]]> = {
  stay: ['Goes well with stays', 'exp', 'boats', 'svc'],
  boats: ['Goes well with boats', 'exp', 'stay', 'shop'],
  shop: ['Goes well with shopping', 'exp', 'svc', 'boats'],
  exp: ['Goes well with things to do', 'boats', 'stay', 'shop'],
  her: ['Goes well with history', 'exp', 'boats', 'stay'],
  svc: ['Goes well with services', 'stay', 'boats', 'exp'],
};
const OF_EACH = 3;

/** The best of a related category, near the chosen area where there is something. */
function bestOf(category: string) {
  const all = v45Feed(category);
  // Nearness is a preference, not a condition: if no entry lies in the chosen area, the whole feed
  // is ranked instead. A single near entry is enough to shut out those from elsewhere, so a
  // category may give fewer than three cards.
  const near = all.filter(entry => v341Area(entry) === V341.area);
  // Ranking has to come before the cut, or the three kept would just be the first of the feed. The
  // copy carries its own category in ck because the row is drawn under the category of the page.
  return v341Rank(near.length ? near : all, category)
    .slice(0, OF_EACH)
    .map(entry => ({ ...entry, ck: category }));
}

export function goesWellWith(category: string): Html | false {
  const [title, ...related] = V341_WITH[category] ?? [];
  // Three related categories with up to three entries each make at most nine cards, grouped by
  // category and not ranked against one another.
  const entries = related.flatMap(bestOf);
  return (
    title !== undefined &&
    entries.length > 0 &&
    html`${v341H(title)}${v341Row(entries, category, `${category}_with`)}`
  );
}

const ON_BOATS = ['stay', 'exp', 'boats'];

export const sharedBoat = (category: string): Html | false =>
  ON_BOATS.includes(category) &&
  html`<button class="x-aside k11share" ${tap('openOpenSail')}>${ki('dhow')}<span><b>Share the boat, split the cost</b
    ><small>Join a shared sail or tour with other guests.</small></span></button>`;

/** The round in which one page leads to the next; those without a name come later. */
const K29_PG = ['boats', 'stay', 'shop', 'exp', 'her', 'svc', 'food', 'prop'];
/**
 * Counted after keys without a name are dropped, so a nameless one does not use up a place.
 */
const NEXT = 4;

export function k29PageEnd(category: string): Html {
  // For 'shop' at is 2: the round goes on with exp, her, svc, food and prop, then wraps to boats
  // and stay, and the page itself is left out. A category outside the round gives -1; slice(0)
  // then takes the whole list, and Math.max keeps the second slice empty, where slice(0, -1) would
  // repeat nearly all of it.
  const at = K29_PG.indexOf(category);
  const next = [...K29_PG.slice(at + 1), ...K29_PG.slice(0, Math.max(0, at))]
    .filter(key => V341_N[key])
    .slice(0, NEXT);
  return html`${v341H('Keep exploring')}<div class="k29end">${next.map(
    key =>
      html`<button ${tap('v341Home', key)}>${ki(iconOf(key))}<b>${label(V341_N[key]!)}</b><i aria-hidden="true">›</i></button>`,
  )}</div>`;
}
