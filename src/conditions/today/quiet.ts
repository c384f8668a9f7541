/*
 * Shows open-air places with how full they are, judged by the people who share their position.
 * v349Quiet refreshes the live positions first, and quietest() then filters, cuts, counts and
 * sorts. With fewer than five positions no fullness is told: guests get an explanation without a
 * list, admins the rows marked as a sample.
 */
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import { liveRefresh } from '../../town/living/presence/live';
import { QZV } from '../../town/living/state';
import type { Word } from '../../words';
import { type PassportStamp, v349Stamps } from './passport';
import { sample, v349Adm } from './sample-mark';

/** Where it is quiet now, told by how many people share their position there. */

const OPEN_AIR = /beach|jetty|dune|square|fort|museum|market/i;
/**
 * The cut comes before the counting, so these are the first eight open-air places in passport
 * order, not the eight quietest of all.
 */
const MOST = 8;
/** With fewer people nothing can be said, and somebody could be made out. */
const ENOUGH = 5;
const NEAR = 90 / M_PER_UNIT;

/** The places with how many people are there, the quietest first. */
export const quietest = (
  places: readonly PassportStamp[],
  people: readonly MapPoint[],
): (PassportStamp & { count: number })[] =>
  places
    .filter(({ n, s }) => OPEN_AIR.test(`${n} ${s}`))
    .slice(0, MOST)
    .map(place => ({
      ...place,
      count: people.filter(([x, y]) => Math.hypot(x - place.x, y - place.y) <= NEAR).length,
    }))
    .sort((a, b) => a.count - b.count);

/**
 * Words stand in for the number: 0 is calm, 1 to 3 are a few people, 4 or more is busy.
 */
function howFull(count: number): Word {
  if (!count) return 'calm';
  return count < 4 ? 'a few people' : 'busy';
}

/** Where few people are now. */
export async function v349Quiet(): Promise<void> {
  await liveRefresh();
  // Entries without a position drop out here and do not count towards ENOUGH: six entries, two of
  // them without one, make four people, which is too few.
  const people = QZV.live.flatMap(({ _to }) => (_to ? [_to] : []));
  const known = people.length >= ENOUGH;
  const rows = quietest(v349Stamps(), people).map(({ n, x, y, count }) =>
    xTold(
      html`🍃`,
      n,
      label(known ? howFull(count) : 'sample'),
      html`<button class="btn" ${tap('xRoute', x, y, n)}>Walk</button>`,
    ),
  );
  openSheet(
    html`${sheetHead(html`Quiet places now`, {
      sub: known
        ? html`From people who share their location on the live map. No one is named.`
        : html`Not enough people are sharing their location to tell yet. This fills in by itself as the app is used.`,
    })}${!known && sample(html`The list below shows how it will look.`)}${
      (known || v349Adm()) && html`<section class="x-group"><div class="x-card">${rows}</div></section>`
    }`,
  );
}
