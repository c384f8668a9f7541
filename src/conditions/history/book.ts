import { modAdmin } from '../../server/account/rights';
import { offline } from '../../server/link/offline-banner';
import { afterPaint } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { V38_SK } from '../../shell/parts/skeleton';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { k36Icons } from './actions';
import { historyBook, K36, k36Load, k36Pic, picturesOf } from './entries';
import { checkMark, shot } from './parts';
import { k36Reel, readerAgain } from './reader';
import { k34Book0 } from './then-and-now';
import type { HistoryEntry, TownBook } from './types';
import { k36Gloss } from './words';

/** The history of the town as a timeline: a row for each period. */

function photo(entry: HistoryEntry): Html {
  const first = k36Pic(entry);
  const count = picturesOf(entry).length;
  return first
    ? html`<button class="k36-pic" aria-label="Photos: ${entry.title}" ${tap('k36Slides', entry.slug, 0)}>${shot(first)}${
        count > 1 && html`<em>${count}</em>`
      }</button>`
    : html`<button class="k36-pic k36-star" aria-label="${entry.title}" ${tap('k36Reel', entry.slug)}>✦</button>`;
}

const row = (entry: HistoryEntry): Html =>
  html`<li class="k36-row"><b class="k36-year">${entry.label.replace(/^About /, '')}</b><div><h3><button ${tap(
    'k36Reel',
    entry.slug,
  )}>${entry.title}</button></h3>${checkMark(entry)}<p class="k36-first">${k36Gloss(
    entry.body.split(/\n\s*\n/)[0]!,
    entry.words,
  )}</p><button class="link" ${tap('k36Reel', entry.slug)}>Read more ›</button></div>${photo(entry)}${k36Icons(
    entry,
  )}</li>${K36.all && html`<li class="k36-in"><ul>${entry.entries?.map(story)}</ul></li>`}`;

const story = (entry: HistoryEntry): Html => {
  const first = k36Pic(entry);
  const waits = historyBook().team === true && entry.status !== 'ok';
  return html`<li><button ${tap('k36Reel', entry.slug)}><span class="k36-small">${first ? shot(first) : '✦'}</span><span><b>${
    entry.title
  }</b><small>${entry.label}${waits && html` · to check`}</small><span>${entry.short}</span></span></button></li>`;
};

const waiting = ({ team, pending = 0 }: TownBook): Html | false =>
  team === true &&
  pending > 0 &&
  html`<p class="k36-wait">${html`${pending} [entry|entries] to check before the public sees [it|them]`}${modAdmin() && html`<button class="btn gold" ${tap('k36ApproveAll', self)}>Approve all</button>`}</p>`;

const timeline = (book: TownBook): Html =>
  html`<div class="k36 whole-page" id="historyBook"><header><button class="k36-back" ${tap('qzBack')}>‹ Back</button><h2>History of Zandrel</h2><button aria-pressed="${String(
    K36.all,
  )}" ${tap('showWholeHistory')}>${K36.all ? html`Timeline` : html`View all`}</button></header>${waiting(
    book,
  )}<p class="k36-lead">Thirteen centuries of Zandrel: the towns, the people, the things they made. Tap a picture for its photos, a title for the full story.</p><ol>${book.periods.map(
    row,
  )}</ol><p class="k36-foot">Written for Marhalo Zandrel from the sources listed on each entry. Photos: openly licensed, credited on each slide.</p></div>`;

/** Draws what is open of the book anew. */
export function k36Draw(): void {
  if ($('historyBook')) redraw($('historyBook'), timeline(historyBook()));
  if ($('k36Reel')) readerAgain();
}

/** Shows the stories of each period too, or only the periods. */
export function showWholeHistory(): void {
  K36.all = !K36.all;
  k36Draw();
}

/** Opens the book, at an entry when one is named. What the phone has shows at once. */
export async function k36Open(slug?: string): Promise<void> {
  if (slug && shownPart('k36Reel')) return k36Reel(slug);
  let fresh: Promise<TownBook> | undefined;
  if (!historyBook().periods.length) {
    openSheet(V38_SK);
    fresh = k36Load();
    await fresh;
  }
  const book = historyBook();
  if (!book.periods.length) return k34Book0();
  openSheet(timeline(book));
  if (slug) k36Reel(slug);
  const known = !slug || $(`k36-${slug}`);
  // What is there is read before the town is asked for news.
  await new Promise<void>(afterPaint);
  if ((await (fresh ?? k36Load())) !== book) k36Draw();
  if (known || !$('k36Reel')) return;
  if ($(`k36-${slug}`)) k36Reel(slug);
  // The book that the phone has kept may be older than the story.
  else toast(offline() ? html`This needs the internet` : html`This story is not here any more`);
}

/** The history book, as older links call it. */
export const v334History = (): Promise<void> => k36Open();
export const k34Book = (): Promise<void> => k36Open();

/** The team has changed something: the open book shows it. */
export async function changed(): Promise<void> {
  await k36Load();
  k36Draw();
}
