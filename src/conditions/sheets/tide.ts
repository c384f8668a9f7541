/*
 * Shows the tide of the town's day: a curve with a dot for now, whether the shore path can be
 * walked, and the next high and low waters. openTide draws at once from what the phone knows and
 * then asks for the tides; tideAgain draws the same content again into the open sheet. Both go
 * through tideNow, which reads the conditions and the shared FUN afresh, so no state is kept here.
 */
import './sheets.css';
import { dayMonth, momentOf, townDay, townHours, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { tap, tellsHour } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { fact, facts, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { funWalkCard, getConditions, seaLevelAt } from '../../town/conditions/conditions';
import { isLow } from '../../town/conditions/shore';
import { FUN, funTides } from '../../town/conditions/tides';

const HOUR = 3_600_000;

/** The level of the sea each half hour of the town's day, from midnight to midnight. */
function getTideDay(): number[] {
  // Fixed once, so that the points stand on one day even when midnight passes meanwhile.
  const midnight = townMoment(townDay());
  // 48 half hours and one point more, which closes the day at its second midnight.
  return Array.from({ length: 49 }, (_, half) => seaLevelAt(midnight + (half * HOUR) / 2));
}

/**
 * Midnight lies at 40 and the next one at 352, which leaves room in the viewBox for the labels at
 * both ends.
 */
const x = (hour: number): number => 40 + 13 * hour;
/**
 * Level 0 is the middle line at 90, and a higher sea has a smaller y: 0.8 lies at 59.6 and -0.4 at
 * 105.2.
 */
const y = (level: number): number => 90 - 38 * level;

/**
 * Takes the present level from the caller, for the dot; the curve is worked out here.
 */
function chart(level: number): Html {
  const line = getTideDay().map((one, half) => `${x(half / 2)},${y(one).toFixed(1)}`);
  const hour = townHours();
  return html`<svg class="td-chart" viewBox="24 40 344 92" role="img" aria-label="${label('The tide through the day')}"><path d="M${x(0)} 90H${x(24)}" class="td-mid"/><polyline points="${line.join(' ')}"/><circle cx="${x(hour).toFixed(1)}" cy="${y(level).toFixed(1)}" r="5"/>${[0, 6, 12, 18, 24].map(one => html`<text x="${x(one)}" y="126">${one}:00</text>`)}</svg>`;
}

/**
 * A turn of the tide stays in the list for three hours after it has passed.
 */
const PAST = 3 * HOUR;
const MOST = 6;

/** When the sea is highest and lowest next. */
function extremes(): Html | false {
  const { tides } = FUN;
  // Relies on the table being in order of time, since the cut keeps the first six and nothing is
  // sorted here. Without tides the list is empty and the whole block is left out.
  const coming = (tides?.extremes ?? []).filter(({ at }) => momentOf(at) > now() - PAST).slice(0, MOST);
  return (
    coming.length > 0 &&
    html`<ul class="td-next">${coming.map(
      ({ type, at, m }) =>
        html`<li><b>${type === 'high' ? html`High` : isLow(m, tides) ? html`Low` : html`Mid`}${type === 'high' ? ' ↑' : ' ↓'}</b><span>${dayMonth(at)} <b>${at.slice(11, 16)}</b></span><span>${m > 0 && '+'}${m} m</span></li>`,
    )}</ul>`
  );
}

/**
 * The sheet does not wait for the tides, so it opens without signal too.
 */
export function openTide(): void {
  openSheet(html`<div id="tdS" ${tellsHour('tideAgain')}>${tideNow()}</div>`);
  void funTides();
}

/** The tides have come, or new ones. */
export const tideAgain = (): void => draw($('tdS'), tideNow());

/**
 * The curve is drawn unless m is null; a level of 0 is a real one and still gets its curve. The
 * last line names the source of the tides, or says that none have come yet.
 */
function tideNow(): Html {
  const { level, m, tideTxt, season, wind, walkable, advice, sunrise, sunset } = getConditions();
  const { tides } = FUN;
  return html`${sheetHead(html`🌊 Tide today — ${tideTxt}`, { sub: html`${label(season)} · ${label(wind)}` })}${m !== null && chart(level)}${facts(
    fact(
      'Shore path Zandrel ⇄ Shela',
      html`<span class="${walkable ? 'good' : 'bad'}">${label(advice)}</span>`,
    ),
    fact('Sunrise / sunset', `${sunrise} / ${sunset}`),
  )}${
    !walkable &&
    html`<div class="x-stack"><button class="btn gold wide" ${tap('openBoat')}>Book a boat instead</button></div>`
  }${funWalkCard(false)}${extremes()}<p class="mut">${
    tides ? serverText(tides.credit) : html`No tide data yet — connect once to load the week.`
  }</p>`;
}
