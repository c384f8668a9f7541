/*
 * Shows how many figures are out at each hour and puts a chosen time on the map. Opening builds a
 * form, and moving its slider changes that form only. Submitting it or tapping Live ends in one
 * shared function, which stores the time in S.clock as minutes since midnight, or null for the
 * real clock, and then has the map redrawn. The form names its handlers as strings, so these names
 * must agree with the table of operations.
 */
import './day-clock.css';
import { SEAFRONT, STREET_W } from '../../../map/moving/fly-to';
import { around } from '../../../map/moving/home';
import { animateVB } from '../../../map/moving/transitions';
import { vb } from '../../../map/view';
import { townDay, townMoment } from '../../../shell/calendar/dates';
import { type Html, html } from '../../../shell/markup';
import { call, on, self, tap } from '../../../shell/operations-table';
import { sheetHead } from '../../../shell/parts/parts';
import { xGroup, xRow } from '../../../shell/parts/rows';
import { openSheet } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';
import { hhmm } from '../../../shell/text/text';
import { wholeText } from '../../../shell/text/words';
import { kindOf } from '../kinds';
import { actRefresh } from '../layer/layer';
import { actorsAll } from '../model/actors';
import { actorActive, qzNow, windowText } from '../model/schedule';
import { drawOnMap } from '../on-map';
import type { Actor } from '../types';
import { emojiOf } from './about';
import { showMap } from './follow';

/** The day clock: how many are out at each hour, and the map at any of them. */

const MINUTE = 60_000;
/**
 * Minutes between two stops of the slider. They count from 0, so the last stop is 1430, which is
 * 23:50, although the maximum is 1439.
 */
const STEP = 10;

/**
 * hhmm takes hours with a fraction: 1030 minutes are 17.17 hours and read 17:10.
 */
const clockText = (minutes: number): string => hhmm(minutes / 60);

/** How many are out at each hour of the day that the map shows. */
function counts(): number[] {
  // Each hour is tested at its first moment: somebody out 16:30–19:15 counts at 17, 18 and 19, but
  // not at 16.
  const midnight = townMoment(townDay(0, qzNow()));
  const moving = actorsAll().filter(actor => !kindOf(actor).fixed);
  return Array.from(
    { length: 24 },
    (_, hour) => moving.filter(actor => actorActive(actor, midnight + hour * 60 * MINUTE)).length,
  );
}

/**
 * Heights are shares of the busiest hour: 2 out where the most is 8 gives 0.25. The floor of 1
 * keeps a day with nobody out from dividing by zero.
 */
function bars(hour: number): Html {
  const out = counts();
  const most = Math.max(...out, 1);
  return html`<div class="dc-bars" aria-hidden="true">${out.map(
    (count, at) =>
      html`<i class="${at === hour && 'on'}" style="--out:${(count / most).toFixed(2)}" title="${at}:00 · ${count}"></i>`,
  )}</div>`;
}

const row = (actor: Actor): Html =>
  xRow(
    emojiOf(actor),
    html`${wholeText(actor.name)}`,
    call('actorCard', actor.id),
    html`${windowText(actor)}`,
  );

/** Who is out on a few days only can be watched on any other. */
const special = (): Html =>
  xGroup(
    'Only on their day',
    actorsAll()
      .filter(({ dates }) => dates)
      .sort((a, b) => a.dates!.localeCompare(b.dates!))
      .map(row),
  );

/**
 * One reading of the time gives both the day and the minutes, so midnight can't fall between them.
 * At 17:13 that makes 1033 and marks bar 17.
 */
export function openClock(): void {
  const at = qzNow();
  const minutes = Math.floor((at - townMoment(townDay(0, at))) / MINUTE);
  openSheet(
    html`<form id="dayClock" ${on('submit', 'clockShow', self)}>${sheetHead(html`🕓 Shela through the day`, {
      sub: html`Slide to see who is out at any hour — school run, prayers, the fish landing, sunset sails. “Live” follows the real clock.`,
    })}${bars(Math.floor(minutes / 60))}<input type="range" name="at" min="0" max="1439" step="${STEP}" value="${minutes}" aria-label="Time of day" ${on(
      'input',
      'clockSlide',
      self,
    )}><div class="dc-foot"><output>${clockText(minutes)}</output><button type="button" class="btn" ${tap('clockLive')}>Live</button
      ><button class="btn gold">Show this time</button></div></form>${special()}`,
  );
}

/** The time goes with the finger, and so does the bar of its hour. */
export function clockSlide(slider: HTMLInputElement): void {
  // Bars are found by their position, so their order in the form has to stay that of the hours.
  const minutes = Number(slider.value);
  const sheet = slider.form!;
  sheet.querySelector('output')!.textContent = clockText(minutes);
  slider.ariaValueText = clockText(minutes);
  for (const [hour, bar] of sheet.querySelectorAll('.dc-bars i').entries())
    bar.classList.toggle('on', hour === Math.floor(minutes / 60));
}

/** In wider views nobody is to be seen. */
const SEEN_W = 30;

/**
 * The time is stored before anything is redrawn, since the redrawing is what brings it to the map.
 */
function show(minutes: number | null): void {
  S.clock = minutes;
  showMap();
  if (vb[2] > SEEN_W) animateVB(around(SEAFRONT, STREET_W));
  actRefresh();
  drawOnMap();
}

export const clockShow = (form: HTMLFormElement): void =>
  show(Number((form.elements.namedItem('at') as HTMLInputElement).value));

/**
 * Null and not 0, because 0 is midnight, a time that the slider can choose.
 */
export const clockLive = (): void => show(null);
