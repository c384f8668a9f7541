import { now } from '../clock';
import { type Html, html, nothing } from '../markup';
import { draw } from '../page';
import { townDay } from './dates';
import { awayFromTown } from './deadline';

/** A clock time that is near says how soon it is: 14:30 · in 20 min. It goes by the clocks of the town. */

/** So many minutes ahead count as near. */
const NEAR = 240;

function soon(at: string): Html {
  const minutes = Math.ceil((Date.parse(at) - now()) / 60_000);
  if (minutes < 1 || minutes > NEAR) return nothing;
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (!hours) return html` · ${html`in ${rest} min`}`;
  return html` · ${rest ? html`in ${hours} h ${rest} min` : html`in ${hours} h`}`;
}

const MINUTE = 60_000;
let ticking: ReturnType<typeof setInterval> | undefined;

/** Keeps what stands beside the clock times true, for as long as there are any. */
export function v37Rel(): void {
  const marks = document.querySelectorAll<HTMLElement>('.v37-in');
  for (const mark of marks) draw(mark, soon(mark.dataset.at!));
  if (marks.length) return;
  clearInterval(ticking);
  ticking = undefined;
}

/** How soon a time of a day in the town comes, to stand behind it; nothing while it is far off or past. */
export function howSoon(time: string, day = townDay()): Html {
  ticking ??= setInterval(v37Rel, MINUTE);
  const at = `${day}T${time}:00+03:00`;
  return html`<span class="v37-in" data-at="${at}">${soon(at)}</span>`;
}

/** Beside a field for a time, for whoever is where the clocks show another one. */
export const inTownTime = (): Html | false => awayFromTown() && html`This is Zandrel time.`;

export const clockTime = (time: string, day?: string): Html => html`${time}${howSoon(time, day)}`;
