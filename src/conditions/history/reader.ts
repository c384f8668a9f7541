/*
 * Builds one long sheet with a page for each period and story, in the order of k36All, and moves
 * within it. Pages are found again by the id made from their slug, which turning to an entry and
 * opening the book at one both rely on. After the sheet is opened or redrawn, the page counter has
 * to be started anew, since it watches the page elements themselves. Actions on a page are only
 * named in its markup and run when tapped.
 */
import { DB } from '../../places/catalogue/db';
import { listingPicture } from '../../places/listing-art/listing-art';
import { sumLine } from '../../places/prices/first-sum';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { k36Icons } from './actions';
import { continues, historyBook, k36All, k36By, k36Pic, picturesOf } from './entries';
import { followPages, turnTo } from './pages';
import { checkMark, shot } from './parts';
import type { HistoryEntry } from './types';
import { k36Gloss } from './words';

/** The history to read from page to page: each period is followed by its stories. */

const MOST_MADE = 6;

/**
 * An item without a price invites the reader to ask for one, so that the line under the name is
 * not left empty.
 */
const product = (item: CatalogueItem): Html =>
  html`<button ${tap('k30Pop', 'item', item.id)}><span>${listingPicture(item)}</span><b>${item.name}</b><small>${
    item.price ? sumLine(item, true) : html`Ask for a price`
  }</small></button>`;

/** What is still made as the entry tells. */
function madeToday(entry: HistoryEntry): Html | false {
  // Without a pattern nothing can fit, so the catalogue is not searched. A pattern that is no
  // valid expression ends the same way further down: continues then answers false for every text.
  if (!entry.shop) return false;
  const fits = continues(entry);
  const items = DB.items
    .filter(({ srvId, name, desc, cat }) => srvId && fits(`${name} ${desc} ${cat}`))
    .slice(0, MOST_MADE);
  // The heading appears only together with at least one item.
  return (
    items.length > 0 &&
    html`<h3>Made in Zandrel today, from this tradition</h3><div class="k36-made hscroll">${items.map(product)}</div>`
  );
}

/** The stories of a period; from a story the others of its time. */
function others({ slug, parent, entries }: HistoryEntry): Html | false {
  // A story looks up its parent and takes the entries there except itself: one of three siblings
  // shows the other two. A period takes its own entries. A parent that is not in the book gives an
  // empty list, and the section is left out.
  const near = (parent ? k36By(parent)?.entries : entries)?.filter(entry => entry.slug !== slug) ?? [];
  return (
    near.length > 0 &&
    html`<h3>${parent ? html`More from this time` : html`In this period`}</h3><ul class="k36-near">${near.map(
      entry =>
        html`<li><button ${tap('k36ReelTo', entry.slug)}><b>${entry.title}</b><small>${entry.short}</small></button></li>`,
    )}</ul>`
  );
}

/**
 * A source without an address, such as a printed book, is shown as plain text instead of a button.
 */
const sources = ({ sources: all }: HistoryEntry): Html | false =>
  all.length > 0 &&
  html`<details><summary>Sources</summary><ul>${all.map(
    ([name, address]) =>
      html`<li>${address ? html`<button class="link" ${tap('openExt', address)}>${name}</button>` : name}</li>`,
  )}</ul></details>`;

/**
 * The mark travels with the new status, so the decision refers to the entry as it was drawn here.
 * Whoever wrote an entry sees a note in place of the approve button, but may still send an
 * approved one back to check.
 */
const teamTools = ({ slug, status, mark, own }: HistoryEntry): Html =>
  html`<div class="x-buttons"><button class="btn" ${tap('k36Edit', slug)}>Edit</button><button class="btn" ${tap(
    'k36Photo',
    slug,
  )}>Add a slide</button>${
    status === 'ok'
      ? html`<button class="btn" ${tap('k36Set', slug, 'check', mark)}>Back to check</button>`
      : !own && html`<button class="btn gold" ${tap('k36Set', slug, 'ok', mark)}>Approve</button>`
  }</div>${
    own && status !== 'ok' && html`<p class="mut">You have written this: a colleague approves it.</p>`
  }`;

function head(entry: HistoryEntry): Html {
  const first = k36Pic(entry);
  // This counts the picture borrowed from the site too, so an entry without photos of its own has
  // a count of 1 at most and shows no number.
  const count = picturesOf(entry).length;
  return first
    ? html`<button class="k36-top" aria-label="See the photos" ${tap('k36Slides', entry.slug, 0)}>${shot(first)}${
        first.c && html`<small>${first.c}</small>`
      }${count > 1 && html`<em>${count} [photo|photos]</em>`}</button>`
    : html`<p class="k36-star" aria-hidden="true">✦</p>`;
}

/**
 * The class is what followPages collects, the id what turnTo is given. Paragraphs are parted at
 * blank lines, as the team's form asks for them.
 */
const page = (entry: HistoryEntry): Html =>
  html`<article class="k36-page" id="k36-${entry.slug}">${head(entry)}<div class="k36-text"><p class="k36-when">${joined(
    entry.label,
    entry.parent && k36By(entry.parent)?.title,
  )}</p><h2>${entry.title}</h2>${checkMark(entry)}${entry.body
    .split(/\n\s*\n/)
    .map(
      text => html`<p>${k36Gloss(text, entry.words)}</p>`,
    )}${k36Icons(entry)}${madeToday(entry)}${others(entry)}${sources(
    entry,
  )}${historyBook().team === true && teamTools(entry)}</div></article>`;

const reader = (): Html =>
  html`<div class="k36 k36-reader whole-page" id="k36Reel"><header><button class="k36-back" ${tap('qzBack')}>‹ History</button><span id="k36At"></span></header>${k36All().map(
    page,
  )}</div>`;

/** Opens the reader at an entry, or turns to it. */
export function k36Reel(slug: string): void {
  // The sheet must be drawn before the page can be looked up. A slug without a page leaves the
  // reader where it is.
  if (!shownPart('k36Reel')) openSheet(reader());
  turnTo($(`k36-${slug}`), 'instant');
  // Counting comes after turning, because followPages reports the page at the current scroll
  // position at once.
  countPages();
}

/**
 * Pages are counted from zero, so page 0 of 40 reads “1 / 40”.
 */
const countPages = (): void => followPages(at => draw($('k36At'), html`${at + 1} / ${k36All().length}`));

/**
 * Smooth only for near pages: turnTo jumps to one more than two screens away.
 */
export const k36ReelTo = (slug: string): void => turnTo($(`k36-${slug}`), 'smooth');

/** Draws the open reader anew; whoever reads stays where they are. */
export function readerAgain(): void {
  redraw($('k36Reel'), reader());
  // The redrawn header has an empty counter, and the observer may still hold page elements that
  // were replaced.
  countPages();
}
