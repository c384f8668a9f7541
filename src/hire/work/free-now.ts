/*
 * Draws the box where somebody says when they can be called: free for some hours, in emergencies,
 * at an evening rate, and on which days not. It only reads the profile; wkNow, wkPref, wkEvening
 * and wkDays send what is tapped. They and wkDraw find parts of it by the ids wkPct and wkOff, so
 * these must stay.
 */
import { starText } from '../../places/card/stars';
import { dayIn, from, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { WHOLE } from '../../shell/parts/form';
import type { OwnWork } from './profile-types';

/** When somebody who is live can be called. */

export const WOMAN_WAITS = (): Html => html`The team looks at your ID first. Then people find you so.`;

/**
 * Six weeks. Blocked days beyond them have no button here but still count in the summary.
 */
const DAYS_AHEAD = 42;

/**
 * Cuts out the characters as they stand, with no change of time zone: "2027-03-05 21:30:00" gives
 * "21:30".
 */
export const timeOf = (until: string): string => until.slice(11, 16);

export function freeNow({ p }: OwnWork): Html {
  const {
    available_now: free,
    available_until,
    callout,
    women_only,
    woman_waits,
    evening_pct,
    blocked,
    stars,
  } = p;
  const hours: [number, Html][] = [
    [3, html`3 hours`],
    [6, html`6 hours`],
    [12, html`Tonight (12 h)`],
  ];
  // Zero hours is how wkNow is told to end being free.
  if (free) hours.push([0, html`Not free`]);
  // The key is also the name under which wkPref sends the tick, and wkPref turns the box back when
  // that fails.
  const pref = (key: 'callout' | 'women_only', ticked: boolean, text: Html): Html =>
    html`<label class="check"><input type="checkbox" ${ticked ? 'checked' : ''} ${on('change', 'wkPref', key, self)}>${text}</label>`;
  // An evening rate of 0 leaves the field empty, so that the placeholder shows.
  return html`<section class="x-box ${free && 'wk-free'}"><h3>${
    !free
      ? html`Are you free now?`
      : available_until
        ? html`● Free now — until ${timeOf(available_until)}`
        : html`● Free now`
  }</h3><p class="mut">People looking for help tonight see you first.</p><div class="chooser">${hours.map(
    ([count, text]) => html`<button type="button" ${tap('wkNow', count, self)}>${text}</button>`,
  )}</div>${pref('callout', callout, html`Send me emergency call-outs when I am free`)}${pref(
    'women_only',
    women_only,
    html`I am a woman — show me when someone asks for women only`,
  )}${woman_waits && html`<p class="mut">${WOMAN_WAITS()}</p>`}<form id="wkPct" class="wk-pct" novalidate ${on('submit', 'wkEvening', self)}><label>Evening / emergency rate: + <input name="evening_pct" ${WHOLE()} min="0" max="200" placeholder="0" value="${
    evening_pct || ''
  }"> %</label><button class="btn">Save</button></form><details id="wkOff"><summary>Days off (${blocked.length})</summary><p class="mut">Tap the days you can’t work. Requests on those days are refused.</p><div class="chooser">${from(
    townDay(),
    DAYS_AHEAD,
  ).map(
    day =>
      html`<button type="button" aria-pressed="${String(blocked.includes(day))}" ${tap('wkDays', day, self)}>${dayIn(day, 'weekday')} ${dayIn(
        day,
        'brief',
      )}</button>`,
  )}</div></details><div class="x-buttons"><button class="btn" ${tap('v329Jobs')}>Shifts &amp; jobs</button><button class="btn" ${tap(
    'v329Earn',
  )}>My earnings</button><button class="btn" ${tap('v329Courses')}>Courses &amp; badges</button></div>${
    stars && html`<p>${starText(stars.avg)} ${html`from ${stars.n} [client|clients]`}</p>`
  }</section>`;
}
