import { townDay } from './calendar/dates';
import { now } from './clock';
import { hookPoint } from './hooks';
import { type Action, call, run } from './operations-table';
import { timeSet } from './phone-clock';
import { stillOpen } from './sheets/sheets';
import { inPlace } from './views/kept-scroll';
import { redraw } from './views/redraw';

/** What stands on the screen since yesterday, or by a wrong clock, is drawn as it is now: many leave the app open overnight. */

/** What an open sheet tells of the day, and what draws it again. */
const TELLS: Record<string, Action> = {
  '.cal': call('calAgain'),
  '#k42b': call('v42BRe'),
  '#k19b': call('todayAgain'),
  '#tdS': call('tideAgain'),
  '#prS': call('openPrayer'),
  '#btS': call('openBoat'),
  '#k23day': call('k23Day'),
  '#fishS': call('fishAgain'),
  '.fi-k': call('v3Fish'),
  '#k35f': call('k35Free'),
  '#foodSheet': call('openFoodNow', true),
  '#openNowSheet': call('openOpenNow', true),
  '#sheet .sheet-in': call('pageAgain'),
};

function drawAnew(): void {
  inPlace(redraw);
  // Those behind it are drawn when back leads to them.
  for (const view of document.querySelectorAll('#views > .view:not(.on)')) view.removeAttribute('lang');
  for (const [part, again] of Object.entries(TELLS))
    if ([...document.querySelectorAll(part)].some(stillOpen)) void run(again);
}

/** Another day has begun in the town, or the app was away for long. */
export const newDay = hookPoint('newDay', drawAnew, ['kept sheets']);

const MINUTE = 60_000;
const LONG = 60 * MINUTE;

const FIELDS = ['textarea', 'input:not([type="checkbox"], [type="radio"], [type="range"], [type="file"])'];
const WRITTEN = `:is(.view, .sheet).on :is(${FIELDS.join()}):not([data-on-input], [data-on-input] *)`;

/** The day that the screen shows and by which clock, when somebody last had it before them, and when they last typed. */
const seen = { day: '', clock: 0, at: 0, typed: 0 };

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
  if ((seen.day === townDay() && seen.clock === timeSet.times) || isTyping()) return;
  Object.assign(seen, { day: townDay(), clock: timeSet.times });
  newDay();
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
  Object.assign(seen, { day: townDay(), at: now() });
  addEventListener('input', () => {
    seen.typed = now();
  });
  document.addEventListener('visibilitychange', look);
  setInterval(look, MINUTE);
  timeSet.tell = look;
  look();
}
