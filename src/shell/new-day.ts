import { townDay } from './calendar/dates';
import { sayDaysAnew } from './calendar/day-text';
import { now } from './clock';
import { hookPoint } from './hooks';
import { type Action, call, run } from './operations-table';
import { timeSet } from './phone-clock';
import { isOpen, panelOf, stillOpen } from './sheets/sheets';
import { inPlace } from './views/kept-scroll';
import { redraw } from './views/redraw';

/** What stands on the screen since yesterday, or by a wrong clock, is drawn as it is now: many leave the app open overnight. */

const HOUR = 'data-tells-hour';
const DAY = 'data-tells-day';

/** What is still before the person and tells the hour or the day, by what draws it again. */
const telling = (...marks: string[]): string[] =>
  marks.flatMap(mark =>
    [...document.querySelectorAll(`[${mark}]`)].filter(stillOpen).map(part => part.getAttribute(mark)!),
  );

/** Has each of them drawn once; whoever reads there stays where they are. */
async function tellAnew(...marks: string[]): Promise<void> {
  for (const again of new Set(telling(...marks))) {
    if (!telling(...marks).includes(again)) continue;
    const panel = panelOf('sheet')!;
    const { scrollTop } = panel;
    await run(JSON.parse(again) as Action[]);
    panel.scrollTop = scrollTop;
  }
}

function drawAnew(): void {
  inPlace(redraw);
  // Those behind it are drawn when back leads to them.
  for (const view of document.querySelectorAll('#views > .view:not(.on)')) view.removeAttribute('lang');
  void tellAnew(DAY, HOUR);
  if (isOpen('sheet')) void run(call('pageAgain'));
}

/** Another day has begun in the town, or the app was away for long. */
export const newDay = hookPoint('newDay', drawAnew, ['kept sheets']);

const MINUTE = 60_000;
const LONG = 60 * MINUTE;

const FIELDS = ['textarea', 'input:not([type="checkbox"], [type="radio"], [type="range"], [type="file"])'];
const WRITTEN = `:is(.view, .sheet).on :is(${FIELDS.join()}):not([data-on-input], [data-on-input] *)`;

/** So often what tells the hour is drawn again: tides turn and kitchens close while a phone lies on the table. */
const QUARTER = 15 * MINUTE;
const quarter = (): number => Math.floor(now() / QUARTER);

/** What the screen shows: its day, its quarter of an hour and by which clock; when somebody last had it before them, typed and tapped. */
const seen = { day: '', quarter: 0, clock: 0, at: 0, typed: 0, tapped: 0 };

/** What is typed and not sent would be lost, and nobody is disturbed in the midst of a word. */
const isTyping = (): boolean =>
  Math.abs(now() - seen.typed) < MINUTE ||
  [...document.querySelectorAll<HTMLInputElement>(WRITTEN)].some(
    field => field.value !== field.defaultValue && field.checkVisibility(),
  );

function look(): void {
  if (document.hidden) return;
  // What has to wait for somebody who types is asked again in a minute.
  if (now() - seen.at > LONG) seen.day = '';
  seen.at = now();
  if (seen.day !== townDay()) sayDaysAnew();
  const isNewDay = seen.day !== townDay() || seen.clock !== timeSet.times;
  // Nothing moves under a finger because an hour has gone by.
  const isOld = seen.quarter !== quarter() && Math.abs(now() - seen.tapped) > MINUTE;
  if (!(isNewDay || isOld) || isTyping()) return;
  Object.assign(seen, { day: townDay(), quarter: quarter(), clock: timeSet.times });
  if (isNewDay) newDay();
  else void tellAnew(HOUR);
}

let drawn = 0;
let later: ReturnType<typeof setTimeout> | undefined;

/** What stands there was read without signal. On a line that comes and goes the screen stays quiet for a while. */
export function shownAnew(): void {
  clearTimeout(later);
  if (Math.abs(now() - drawn) < MINUTE || isTyping()) {
    later = setTimeout(shownAnew, MINUTE);
    return;
  }
  drawn = now();
  drawAnew();
}

export function startDays(): void {
  Object.assign(seen, { day: townDay(), quarter: quarter(), at: now() });
  addEventListener('input', () => {
    seen.typed = now();
  });
  addEventListener('click', () => {
    seen.tapped = now();
  });
  document.addEventListener('visibilitychange', look);
  setInterval(look, MINUTE);
  timeSet.tell = look;
  look();
}
