import './info-line.css';
import { MC } from '../../map/mc';
import { townClock, townDay } from '../../shell/calendar/dates';
import { headExtras } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { insert, redraw } from '../../shell/page';
import { hhmm } from '../../shell/text/text';
import { shoreInShort } from '../../town/conditions/conditions';
import { prayersOn } from '../../town/conditions/sun';
import { k24Area } from '../interest/area';

/** The way to the Today sheet, in the explore sheet's head; under it the next prayer and the tide take turns. */

/** The next prayer; after the last one of the day, tomorrow's first. */
function nextPrayer(): Html {
  const clock = townClock();
  const today = prayersOn();
  const [name, at] = today.find(([, hours]) => hhmm(hours) > clock) ?? prayersOn(townDay(1))[0]!;
  return html`${label(name)} ${hhmm(at)}`;
}

function sunset(): Html {
  const [, at] = prayersOn().find(([name]) => name === 'Maghrib')!;
  return html`Sunset ${hhmm(at)}`;
}

/** Without tides the end of the day stands there. */
function shore(): Html {
  const path = shoreInShort();
  return path ? label(path) : sunset();
}

const LINES = [
  { icon: 'minaret', text: nextPrayer },
  { icon: 'tide', text: shore },
];

/** Whose turn it is. */
let turn = 0;

function v341Info(): Html {
  const { icon, text } = LINES[turn % LINES.length]!;
  return html`${ki(icon)}${text()}`;
}

/** Greets with the day, and leads to what it holds. */
const k24Greet = (): Html =>
  html`<button class="k24td" ${tap('v349Today', 'today')}><b>Today in ${k24Area()} ›</b><small id="k11info">${v341Info()}</small></button>`;

/** Gives the place to the other one, unless somebody is about to tap it. */
export function k36Info(): void {
  const greeting = document.querySelector('.k24td');
  if (greeting?.closest('[inert]') || !greeting?.checkVisibility() || greeting.matches(':hover, :focus'))
    return;
  turn++;
  redraw(greeting, k24Greet());
}

const TURN = 5000;

export function startInfoLine(): void {
  headExtras.give(k24Greet);
  const head = document.querySelector('.k11hd');
  if (head) insert(head, 'append', k24Greet());
  // While the map moves the page has enough to do.
  setInterval(() => MC.moving || document.hidden || k36Info(), TURN);
}
