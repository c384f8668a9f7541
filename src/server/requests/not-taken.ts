import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { k26Bar } from '../../shell/parts/undo-bar';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { tellLeftOpen } from './left-open';
import { drop, notTaken, type OutboxEntry, wordsIn } from './outbox';

/** What was done without signal and refused later: why, and the words that were written. */

const READING = 12_000;

/** After what was asked for and not answered: that may be about money. */
export async function tellNotTaken(): Promise<void> {
  await tellLeftOpen();
  const count = notTaken().length;
  if (!count) return;
  k26Bar(
    html`${count} saved [change was|changes were] not taken`,
    'See why',
    () => openSheet(html`<div id="notTaken">${list()}</div>`, 'sheet2'),
    READING,
  );
}

const list = (): Html => html`${sheetHead(html`Not taken`)}${notTaken().map(row)}`;

const row = ({ key, d, why }: OutboxEntry): Html => {
  const words = wordsIn(d);
  return html`<article class="x-stack"><p><b>${words || html`A small change`}</b><br><span class="mut">${why}</span></p><div class="x-two">${
    words && html`<button class="btn" ${tap('ntCopy', key)}>Copy</button>`
  }<button class="btn" ${tap('ntDrop', key)}>Done</button></div></article>`;
};

const entry = (key: string): OutboxEntry | undefined => notTaken().find(one => one.key === key);

export async function ntCopy(key: string): Promise<void> {
  await navigator.clipboard.writeText(wordsIn(entry(key)?.d)).then(
    () => toast(html`Copied`),
    // It can be marked and copied by hand.
    () => {},
  );
}

export function ntDrop(key: string): void {
  const one = entry(key);
  if (one) drop(one);
  const sheet = $('notTaken');
  if (!sheet) return;
  if (notTaken().length) redraw(sheet, list());
  else closeSheetOf(sheet);
}
