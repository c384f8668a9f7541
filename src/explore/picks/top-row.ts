/*
 * Draws the top row, reports its adverts as seen and plays its films. Drawing chooses the entries
 * anew and leaves them in V45.top; the cards carry only their position there, which v45Top uses to
 * find the entry again. A click on an advert is kept in adClick, where a later order of the same
 * listing finds it.
 */
import { entryCosts, entryLine, entryPicture, entryTitle } from '../../places/card/entry-card';
import { V341_N } from '../../places/categories/category-names';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { tile } from '../card/tile';
import { V45 } from '../state';
import type { TopPick } from '../types';
import { v45TopPick } from './choose';
import { adClick, V311 } from './state';

/** The row "Top picks in Zandrel" of the explore sheet. */

const card = ({ e, k, ad }: TopPick, index: number): Html =>
  tile(call('v45Top', index), {
    picture: entryPicture(e),
    clip: e.clip,
    title: entryTitle(e),
    line: entryCosts(e, true) || entryLine(e),
    marks: html`<small class="v43-sk">${label(V341_N[k]!)}</small>${ad && html`<small class="v39-sim">Sponsored</small>`}`,
  });

/** One thing is no choice. */
const LEAST = 2;

/**
 * Choosing fills V45.top even when the row is too short to be shown.
 */
function row(): Html {
  const picks = v45TopPick();
  if (picks.length < LEAST) return nothing;
  return html`<h3>Top picks in Zandrel</h3><div class="v39-row xs-row hscroll">${picks.map(card)}</div>`;
}

/**
 * The markup last drawn. It starts as undefined, which no markup equals, so the first call goes
 * through even when there is nothing to show.
 */
let shown: string | undefined;

export function drawTopPicks(): void {
  const section = $('v45-top');
  if (!section) return;
  const picks = row();
  // The same markup means the same row: leaving here spares the page a redraw and tellSeen a call.
  if (shown === picks.text) return;
  shown = picks.text;
  section.hidden = !shown;
  draw(section, picks);
  if (shown) tellSeen();
}

/** Each advert is reported once a run. */
function tellSeen(): void {
  // The ids are marked as seen before the request goes out, so a draw in the meantime does not
  // send them again; without a connection they stay unmarked.
  const ids = V45.top.flatMap(({ adId }) => (adId && !V311.seen.has(adId) ? [adId] : []));
  if (!ids.length || !SV.on) return;
  for (const id of ids) V311.seen.add(id);
  api('POST', 'ads/seen', { ids }).catch(() => {});
}

/** Plays the top picks from one of them on. */
export function v45Top(index: number): void {
  const pick = V45.top[index];
  if (!pick) return;
  const { e, adId } = pick;
  if (adId) {
    api('POST', `ads/${adId}/click`).catch(() => {});
    adClick.set({ ad: adId, item: e.id, at: now() });
  }
  // Copies the entries in the order of V45.top, so the index means the same film in v45Play. Each
  // copy takes its category along as ck.
  V45.rows.top = V45.top.map(one => ({ ...one.e, ck: one.k }));
  run(call('v45Play', 'top', index));
}
