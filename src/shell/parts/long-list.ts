import { whenNear } from '../ahead';
import { type Html, html } from '../markup';
import { $, insert } from '../page';

/** Lists of many rows: a few are written at once, the next when the end of those comes near. */

export type Row = () => Html;

interface Long {
  rows: readonly Row[];
  drawn: number;
  end?: IntersectionObserver;
}

const lists: Record<string, Long> = {};

const PART = 10;
/** The next part is written so far ahead, px. */
const AHEAD = 1600;

/** The list with its first rows, or with as many as it has shown already. */
export function drawnOf(id: string, rows: readonly Row[], anew: boolean, look = ''): Html {
  const known = lists[id];
  known?.end?.disconnect();
  const drawn = Math.min(rows.length, anew || !known ? PART : Math.max(PART, known.drawn));
  lists[id] = { rows, drawn };
  return html`<div id="${id}" class="${look}">${rows.slice(0, drawn).map(row => row())}</div>`;
}

/** From now on the list grows while `view` scrolls. */
export function goesOn(id: string, view: Element | null): void {
  const list = lists[id];
  const place = $(id);
  if (!list || !place) return;
  list.end?.disconnect();
  list.end = whenNear(view, AHEAD, () => {
    const next = list.rows.slice(list.drawn, list.drawn + PART);
    list.drawn += next.length;
    insert(place, 'append', html`${next.map(row => row())}`);
    watch();
  });
  const watch = (): void => {
    if (list.drawn < list.rows.length) list.end!.observe(place.lastElementChild!);
  };
  watch();
}
