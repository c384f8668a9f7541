import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { k26Bar } from '../../shell/parts/undo-bar';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { type Beginner, NOBODY, writer } from '../account/person';
import { tellLeftOpen } from './left-open';
import { drop, nextMoment, notTaken, type OutboxEntry, save, wordsIn } from './outbox';

/** What saves or sends itself and was refused later: why, and the words that were written. */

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

/** What somebody has typed or chosen in a change; paths of photos say nothing. */
const textsIn = (said: unknown): string[] =>
  said instanceof Object
    ? Object.values(said).flatMap(textsIn)
    : typeof said === 'boolean' || /^(\/.*)?$/.test(String(said ?? ''))
      ? []
      : [String(said)];

/**
 * Tells the same of what saves itself in a way of its own: under its `name` it stands there once, until it is told anew or
 * put aside. Without a reason it was taken after all, or left.
 */
export async function tellLater(
  name: string,
  what: string,
  said: object,
  why?: string,
  by: Beginner = writer,
): Promise<void> {
  const key = `${by()} ${name}`;
  // Until the end of 2026 its key did not say whose it is.
  for (const before of [name, key]) drop({ key: before });
  if (!why) return;
  const d = { text: textsIn(said).join('\n') };
  save({ m: 'PATCH', p: '', d, key, at: nextMoment(), who: by() ?? NOBODY, h: {}, why, what });
  if (by() === writer()) await tellNotTaken();
}

const list = (): Html => html`${sheetHead(html`Not taken`)}${notTaken().map(row)}`;

const row = ({ key, d, p, what, why }: OutboxEntry): Html => {
  const words = wordsIn(d);
  const name = what ?? (p.endsWith('report') && html`A report`);
  return html`<article class="x-stack"><p>${name && html`${name}<br>`}<b>${words ? words.split('\n').map(line => html`${line}<br>`) : !name && html`A small change<br>`}</b><span class="mut">${why}</span></p><div class="x-two">${
    words && html`<button class="btn" ${tap('ntCopy', key)}>Copy</button>`
  }<button class="btn" ${tap('ntDrop', key)}>Done</button></div></article>`;
};

export async function ntCopy(key: string): Promise<void> {
  await navigator.clipboard.writeText(wordsIn(notTaken().find(one => one.key === key)?.d)).then(
    () => toast(html`Copied`),
    // It can be marked and copied by hand.
    () => {},
  );
}

export function ntDrop(key: string): void {
  drop({ key });
  const sheet = $('notTaken');
  if (!sheet) return;
  if (notTaken().length) redraw(sheet, list());
  else closeSheetOf(sheet);
}
