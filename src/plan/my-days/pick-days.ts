import './my-days.css';
import { dayOut } from '../../market/booking/day-out';
import { recentOrders } from '../../places/orders/my-orders';
import { visitDays } from '../../places/visit';
import { cal } from '../../shell/calendar/calendar';
import { townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { peopleText } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { v30View } from '../../shell/views/view-head';
import { bookedOn, inOrder, plannedOn, stillPicked } from '../booked-days';
import { planDay, planFoot, planSum } from '../parts';
import { party } from '../party';
import { orderNote, pickLine } from './lines';
import {
  ahead,
  dayPicks,
  hourOf,
  k29Has,
  k29Save,
  k29Total,
  listingOf,
  nameOfPick,
  priceText,
  readPicks,
  whenAndWhere,
} from './picks';
import { type DayRow, K29, k29Any, k29Load, k29Marks, k29Rows } from './whats-on';

/** "Pick your days": what is on, to be ticked day by day. */

/** Shows what is on during these days. */
export function k29Days(days: readonly string[]): void {
  closeSheet();
  K29.sel = [...days];
  K29.out = [];
  pickDaysAgain();
  // Whoever comes for a day sees what is on then, not the calendar over it.
  if (days.length) $('k29l')!.scrollIntoView();
}

/** The days that were chosen here before, else the next outing's; today is asked for most, while no other visit is known. */
export function k30Plan(): void {
  const { from = townDay(), to = '9999' } = visitDays() ?? {};
  const days = K29.sel.filter(day => day >= from && day <= to);
  k29Days(days.length ? days : [dayOut() || from]);
}

/** Shows the days as they were chosen. */
export function pickDaysAgain(): void {
  draw(
    v30View('k29d', 'Pick your days'),
    html`<p class="mut">Days with something on are marked. Tap as many days as you like, then tick what you want to do.</p><div id="k29cal"></div><div id="k29l"></div>${bar()}`,
  );
  drawAll();
  const { at } = K29;
  void k29Load().then(() => {
    if (K29.at !== at) drawAll();
  });
  void recentOrders().then(k29Draw);
}

function drawAll(): void {
  const calendar = $('k29cal');
  if (!calendar) return;
  const marks = Object.keys(K29.data.days)
    .map(day => [day, k29Marks(day)] as const)
    .filter(([, count]) => count > 0);
  cal(calendar, {
    modes: ['days'],
    days: K29.sel,
    prices: Object.fromEntries(marks),
    money: count => k29T('{1} on', count),
    counts: true,
    onChange: ({ dates }) => {
      K29.sel = dates;
      k29Draw();
    },
  });
  k29Draw();
}

/** Draws the lists and the bar again, where they are. */
export function k29Draw(): void {
  redraw($('k29l'), html`<div id="k29l">${k29List()}</div>`);
  redraw(document.querySelector('#k29dBody > .pn-f'), bar());
  // What sails in the morning is no idea for this afternoon, nor what is full.
  void readPicks([...K29.rows.values(), ...ahead()]).then(isNew => isNew && k29Draw());
}

function k29List(): Html {
  K29.rows.clear();
  if (!K29.sel.length)
    return html`<p class="md-none">${ki('calendar')} Tap a day above to see what is on.</p>`;
  const ideas = k29Any();
  return html`${[...K29.sel].sort().map(day => {
    const planned = plannedOn(day);
    const standing = [...bookedOn(day), ...planned];
    const isNew = ({ kind, ref }: DayRow): boolean => kind !== 'it' || !planned.some(({ id }) => id === ref);
    const offered = stillPicked(k29Rows(day, ideas));
    const others = othersOn(day).filter(({ k }) => !offered.some(row => row.k === k));
    const rows = [...others, ...offered].filter(isNew);
    for (const row of rows) K29.rows.set(row.k, row);
    const set = offered.filter(({ kind }) => kind !== 'it').length;
    return planDay(day, [...inOrder(standing), ...rows.map(k29RowHTML)], {
      about: set
        ? html`${set} on that day`
        : !standing.length &&
          (rows.length > 0
            ? html`Nothing set that day yet: ideas for any day below`
            : html`Nothing set that day yet`),
    });
  })}`;
}

/** What was picked on a card or a page stands on its day, too; one that was just taken out can be picked again. */
const othersOn = (day: string): DayRow[] =>
  [...stillPicked(dayPicks()), ...K29.out]
    .filter(({ d }) => d === day)
    .map(pick => ({ ...pick, tag: 'Any day' }));

function k29RowHTML(row: DayRow): Html {
  const { k, kind, ref, tag } = row;
  const name = nameOfPick(row);
  const picked = k29Has(k);
  return pickLine(row, {
    when: label(tag),
    price: priceText(row),
    about: dotted(whenAndWhere(row), orderNote(listingOf(row), row.d, hourOf(row))),
    open: tap('k29Tick', k),
    tool: html`<button class="pn-b" aria-label="More details: ${name}" ${tap('k29More2', kind, ref, row.d)}>${ki('info')}</button><button class="pn-b md-t" aria-label="${
      picked ? html`Picked: ${name}` : html`Pick: ${name}`
    }" aria-pressed="${String(picked)}" ${tap('k29Tick', k)}><i aria-hidden="true">${picked && '✓'}</i></button>`,
  });
}

/** Picks what the lists offer, or takes it out again. */
export function k29Tick(key: string): void {
  const picks = dayPicks();
  const row = K29.rows.get(key);
  K29.out = K29.out.filter(({ k }) => k !== key);
  if (k29Has(key)) {
    k29Save(picks.filter(({ k }) => k !== key));
    if (row) K29.out.push(row);
  } else if (row) {
    const { tag: _, ...pick } = row;
    k29Save([...picks, pick]);
  }
  k29Draw();
}

const planDays = (): Html => html`<button class="btn" ${tap('k29Plan')}>Plan my days</button>`;

function bar(): Html {
  const { length } = stillPicked(ahead());
  if (!length)
    return planFoot(false, planDays(), html`Tick what you want: it stays in My days until you book it.`);
  const total = k29Total();
  return planFoot(
    html`<div class="md-s">${planSum(
      html`${html`${length} picked`} · ${peopleText(party().people)}`,
      total ? html`About ${money0(total)}` : html`Nothing to pay yet`,
    )}<button class="link" ${tap('k29Edit')}>Edit</button></div>${planDays()}`,
    html`<button class="btn gold" ${tap('k29Cart')}>Add to cart</button>`,
  );
}
