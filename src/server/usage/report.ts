/*
 * Builds the page on which the team reads what people searched for, picked and walked to. openPage
 * fetches the counts for the last DAYS days, and the callback turns the answer into a note, the
 * suggestions and one section for each entry of KINDS. Kinds without counts leave no section.
 */
import { type Html, html, label } from '../../shell/markup';
import { empty, sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { openPage } from '../requests/open-page';
import type { Wanted } from '../types';

/** What people wanted in the last days, as far as they let the app count it. */

const DAYS = 7;
const MOST = 8;

/**
 * The order here is the order on the page. A counted kind that is missing here, such as "today",
 * is not shown.
 */
const KINDS: [kind: string, title: Word][] = [
  ['search0', 'Searched and not found'],
  ['search', 'Searched'],
  ['interest', 'Interest picked on the map'],
  ['walk', 'Walked to'],
  ['soldout', 'Sold out'],
];

/**
 * The default covers a kind that the answer leaves out. Cutting to MOST keeps the top entries only
 * because the server sends the most frequent first.
 */
const list = (title: Word, counts: Wanted['counts'][string] = []): Html | false =>
  counts.length > 0 &&
  html`<section><h3>${label(title)}</h3><dl class="x-facts">${counts
    .slice(0, MOST)
    .map(
      ({ val, n }) => html`<div class="x-fact"><dt dir="auto">${val}</dt><dd><b>${n}</b></dd></div>`,
    )}</dl></section>`;

const suggestions = ({ advice }: Wanted): Html =>
  advice.length
    ? html`<section><h3>Suggestions</h3>${advice.map(({ text }) => html`<p class="x-text">› ${serverText(text)}</p>`)}</section>`
    : empty(html`No suggestions yet. They appear as people use the app.`, false);

/** What people looked for, in numbers without names. */
export const v350Report = (): Promise<void> =>
  openPage<Wanted>(
    `admin/wanted?days=${DAYS}`,
    told =>
      html`${sheetHead(html`What Zandrel wanted`, {
        sub: html`Last ${DAYS} days. Nameless counts from people who said yes.`,
      })}${told.note && html`<p class="mut">${serverText(told.note)}</p>`}${suggestions(told)}${KINDS.map(([kind, title]) => list(title, told.counts[kind]))}`,
  );
