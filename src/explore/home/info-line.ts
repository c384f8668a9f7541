import './info-line.css';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { headExtras } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { allBuilt, call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { hhmm } from '../../shell/text/text';
import { prayerTimes } from '../../town/conditions/sun';
import { k30Tide } from '../../town/conditions/tide-text';

/** The next prayer and the tide take turns at one place in the sheet's head; each leads to its own screen. */

const DAY = 86_400_000;

/** The next prayer; after the last one of the day, tomorrow's first. */
function nextPrayer(): Html {
  const clock = townClock();
  const today = prayerTimes(new Date(now())).filter(([name]) => name !== 'Sunrise');
  const [name, at] = today.find(([, hours]) => hhmm(hours) > clock) ?? prayerTimes(new Date(now() + DAY))[0]!;
  return html`${label(name)} ${hhmm(at)}`;
}

function sunset(): Html {
  const [, at] = prayerTimes(new Date(now())).find(([name]) => name === 'Maghrib')!;
  return html`Sunset ${hhmm(at)}`;
}

const LINES = [
  { icon: 'minaret', action: call('openPrayer'), text: nextPrayer },
  { icon: 'tide', action: call('openTide'), text: () => k30Tide() ?? sunset() },
];

/** Whose turn it is. */
let turn = 0;

function v341Info(): Html {
  const lines = LINES.filter(({ action }) => allBuilt(action));
  const line = lines[turn % lines.length];
  return line ? html`<button ${tap(line.action)}>${ki(line.icon)}${line.text()}</button>` : nothing;
}

const place = (): Html => html`<div id="k11info">${v341Info()}</div>`;

/** Gives the place to the other one, unless somebody is about to tap it. */
export function k36Info(): void {
  const line = $('k11info');
  if (!line?.checkVisibility() || line.matches(':hover, :focus-within')) return;
  turn++;
  draw(line, v341Info());
}

const TURN = 5000;

export function startInfoLine(): void {
  headExtras.give(place);
  const head = document.querySelector('.k11hd');
  if (head) insert(head, 'append', place());
  setInterval(k36Info, TURN);
}
