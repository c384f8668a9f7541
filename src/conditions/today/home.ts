/*
 * Brings the guest back to where they sleep: a house that is known starts the route straight away,
 * an unknown one opens a sheet with a search. Input in that sheet runs the search, its hits go
 * into K19S.hc, and the button on a row carries only the index of its hit. The drawn rows and
 * K19S.hc therefore have to stay in step. Choosing a house and forgetting it both end by closing
 * the sheet and showing a toast.
 */
import { EMO } from '../../places/catalogue/tables';
import { recentOrders } from '../../places/orders/my-orders';
import { readWords } from '../../places/search/fits';
import { backTo, sleepAt } from '../../places/the-stay';
import { SV } from '../../server/state';
import { emblem, html } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { searchField } from '../../shell/parts/search-field';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { type WalkTarget, walkCands } from '../../town/walking/walk-search';
import { K19S } from './state';
import { trail } from './trail';

/** The way back to where the guest is staying. */

/** Shows the way back to the house; one that is not known is asked for. */
export async function v349Home(): Promise<void> {
  // Right after the start nobody has asked yet what is booked.
  if (!backTo()) await recentOrders();
  // Asked a second time, since the wait above may have changed the answer; if there is still no
  // house, the guest picks one.
  const home = backTo();
  if (home) run(call('xRoute', home.x, home.y, home.n));
  else v349HomePick();
}

function v349HomePick(): void {
  const home = trail.home.get();
  openSheet(
    html`${sheetHead(html`Where are you staying?`, {
      sub: SV.user
        ? html`Saved on this phone and in your account. One tap then walks you back from anywhere.`
        : html`Saved on this phone only. One tap then walks you back from anywhere.`,
    })}${searchField('Where are you staying?', on('input', 'v349HomeS', value), {
      id: 'k19h',
      placeholder: 'House, hotel or house number (S123)',
    })}<div id="k19hr"></div>${
      home && html`<button class="btn wide" ${tap('forgetHome')}>Forget where I am staying</button>`
    }`,
  );
  // The field can only take the focus once the sheet is on the page; if it is gone again by then,
  // nothing happens.
  setTimeout(() => $('k19h')?.focus(), 80);
}

const MOST = 8;
const SEARCHED = 60;

/** What fits, first where people sleep. */
function houses(asked: string): WalkTarget[] {
  const all = walkCands(asked, SEARCHED);
  const sleeps = ({ e }: WalkTarget): boolean => e === EMO.stay || e === '🏠';
  // Both filters keep the order of the search within their group: with 3 places to sleep among 20
  // hits, those 3 come first and the first 5 others fill up the eight.
  return [...all.filter(sleeps), ...all.filter(place => !sleeps(place))].slice(0, MOST);
}

export async function v349HomeS(text: string): Promise<void> {
  await readWords();
  const asked = text.trim();
  // Below two characters the list is emptied, so neither rows nor “Nothing found” are drawn; from
  // two on, an empty result does show that line.
  K19S.hc = asked.length < 2 ? [] : houses(asked);
  draw(
    $('k19hr'),
    html`${
      K19S.hc.length > 0 &&
      html`<div class="x-card">${K19S.hc.map(({ n, s, e }, at) =>
        xTold(emblem(e), n, s, html`<button class="btn" ${tap('v349HomeSet', at)}>This is it</button>`),
      )}</div>`
    }${
      asked.length > 1 &&
      !K19S.hc.length &&
      empty(html`Nothing found. Try the house number, like S123.`, false)
    }`,
  );
}

export function v349HomeSet(index: number): void {
  // The index is valid only for the array from which the rows were drawn, so K19S.hc must not
  // change without a new drawing.
  const house = K19S.hc[index]!;
  sleepAt(house);
  closeSheet();
  toast(html`Saved. “Find my way back” now walks you to ${house.n}`, 4500);
}

export function forgetHome(): void {
  trail.home.remove();
  closeSheet();
  toast(html`Cleared`);
}
