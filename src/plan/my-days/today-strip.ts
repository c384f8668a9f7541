/*
 * Puts a strip of fourteen days, today first, under the markup it is handed. The strip is drawn at
 * once from what K29 holds while a load runs beside it, and is drawn again in place if that brings
 * newer data.
 */
import './my-days.css';
import { dayIn, from, nice, townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { v341H } from '../../shell/parts/section-head';
import { dayPicks } from './picks';
import { K29, k29Load, k29Marks } from './whats-on';

/** The next two weeks in the Today sheet: how much is on each day. */

const DAYS = 14;
/**
 * Above this the button shows "9+ on", while its label still says the full count, such as 12.
 */
const MOST = 9;

function day(date: string, index: number): Html {
  const count = k29Marks(date);
  const said = count ? html`${nice(date)}, ${html`${count} on`}` : html`${nice(date)}`;
  return html`<button aria-label="${said}" ${tap('k29Days', [date])}><small>${
    index ? dayIn(date, 'weekday') : html`Today`
  }</small><b>${Number(date.slice(8))}</b><i>${count > 0 && html`${count > MOST ? `${MOST}+` : count} on`}</i></button>`;
}

/**
 * The redraw finds the section by its id, so that must stay. An empty list clears the days chosen
 * before.
 */
function k29StripHTML(): Html {
  const { length } = dayPicks();
  return html`<section id="k29s">${v341H(
    'What is on, day by day',
    html`<button class="link" ${tap('k29Days', [])}>Calendar</button>`,
  )}<div class="md-w hscroll">${from(townDay(), DAYS).map(day)}</div><div class="md-b"><button class="btn" ${tap('k29Days', [])}>Pick several days</button><button class="btn" ${tap(
    call('closeSheet'),
    call('v44Plan'),
  )}>Plan my days</button>${
    length > 0 &&
    html`<button class="btn" ${tap('k29Edit')}>${ki('check')}${html`My days · ${length}`}</button>`
  }</div></section>`;
}

/** Puts the days below the question what somebody is after. */
export function withDaysAhead(row: Html): Html {
  // Noted before loading: a read that is skipped or fails leaves K29.at alone, and then nothing is
  // redrawn.
  const { at } = K29;
  void k29Load().then(() => {
    if (K29.at !== at) redraw($('k29s'), k29StripHTML());
  });
  return html`${row}${k29StripHTML()}`;
}
