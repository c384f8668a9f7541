import './long-list.css';
import { whenNear } from '../ahead';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, insert } from '../page';

/** Lists of many rows: a few are written at once, the next when the end of those comes near. */

export interface Row {
  (): Html;
  /** What it stands for, in lists to which something may come late. */
  of?: string;
}
export const rowOf = (of: string, drawn: () => Html): Row => Object.assign(drawn, { of });

interface Long {
  rows: readonly Row[];
  drawn: number;
  part: number;
  end?: IntersectionObserver;
  more?: () => Promise<unknown>;
}

const lists: Record<string, Long> = {};

interface Look {
  look?: string;
  /** So many rows are written at once. */
  part?: number;
  /** The rows are items of a list. */
  items?: true;
}

/** Cards with pictures are much to draw, rows of text are not. */
const PART = 10;
export const TEXTS = 50;
/** The next part is written so far ahead, px. */
const AHEAD = 1600;

/** What can be tapped stays where it is: what comes late follows it, wherever it belongs. */
function asTheyStand(rows: Row[], { rows: were, drawn }: Long): void {
  const stand = new Map(were.slice(0, drawn).map(({ of }, at) => [of, at]));
  const place = ({ of }: Row): number => stand.get(of) ?? drawn;
  rows.sort((a, b) => place(a) - place(b));
}

/** The list with its first rows, or with as many as it has shown already. More may be put to the end of `rows` later. */
export function drawnOf(id: string, rows: Row[], anew: boolean, how: Look = {}): Html {
  const { look, part = PART, items } = how;
  const known = lists[id];
  if (known && !anew && $(id)) asTheyStand(rows, known);
  known?.end?.disconnect();
  const drawn = Math.min(rows.length, anew || !known ? part : Math.max(part, known.drawn));
  lists[id] = { rows, drawn, part, end: known?.end };
  const first = rows.slice(0, drawn).map(row => row());
  return items
    ? html`<ul id="${id}" class="${look}">${first}</ul>`
    : html`<div id="${id}" class="${look}">${first}</div>`;
}

/**
 * From now on the list grows while `view` scrolls. When all its rows are drawn, `more` adds some to the end of them; when it
 * adds none, that was all.
 */
export function goesOn(id: string, view: Element | null, more?: () => Promise<unknown>): void {
  const list = lists[id];
  const place = $(id);
  if (!list || !place) return;
  list.end?.disconnect();
  list.more = more;
  list.end = whenNear(view, AHEAD, () => void listOn(id));
  watch(list, place);
}

function watch({ drawn, rows, more, end }: Long, { lastElementChild }: HTMLElement): void {
  if (lastElementChild && (drawn < rows.length || more)) end!.observe(lastElementChild);
}

/** Lists of a sheet that back has brought back, or that was read again, go on. */
export function listsAgain(): void {
  for (const [id, list] of Object.entries(lists)) {
    const place = $(id);
    if (place && list.end) watch(list, place);
  }
}

/** Draws the next rows of a list, or asks for them. */
export async function listOn(id: string): Promise<void> {
  const list = lists[id]!;
  const place = $(id);
  // The screen may have gone in the same moment.
  if (!place) return;
  if (list.drawn >= list.rows.length && !(await arrived(id, list, place))) return;
  const next = list.rows.slice(list.drawn, list.drawn + list.part);
  list.drawn += next.length;
  insert(place, 'append', html`${next.map(row => row())}`);
  watch(list, place);
}

/** Tells whether more rows have come for a list that is still there. */
async function arrived(id: string, list: Long, place: HTMLElement): Promise<boolean> {
  const foot = (text: Html): void => {
    $(`${id}-on`)?.remove();
    if (lists[id] === list && place.isConnected)
      insert(place, 'after', html`<div id="${id}-on" class="list-on">${text}</div>`);
  };
  foot(html`<p>Loading more…</p>`);
  try {
    await list.more!();
  } catch {
    foot(
      html`<p role="status">The next ones did not arrive</p><button class="btn" ${tap('listOn', id)}>Try again</button>`,
    );
    return false;
  }
  $(`${id}-on`)?.remove();
  return lists[id] === list && place.isConnected && list.drawn < list.rows.length;
}
