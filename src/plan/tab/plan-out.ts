/*
 * Turns a planned day into markup: a slot line for each step, then the total and the buttons. The
 * lines pass through withWays, whose result gives both the day that is shown and the fares in the
 * sum. The swap and remove buttons carry a step's index, so the markup holds only for the steps as
 * they stand and must be drawn again after a change.
 */
import { v30Item } from '../../places/catalogue/find';
import { guestsOf } from '../../places/visit';
import { townMoment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { S } from '../../shell/state';
import { seaOn } from '../../town/boats/known-sea';
import { type Conditions, getConditions } from '../../town/conditions/conditions';
import { shoreHoursOn } from '../../town/conditions/shore-walk';
import type { Word } from '../../words';
import { eatsAll, kitchenAsked } from '../eats';
import { orderNote } from '../my-days/lines';
import { planDay, planFoot, planSum, slotLine } from '../parts';
import { costByRoom, namesByRoom } from '../rooms';
import { stillToAsk } from '../trip-plan/book';
import { faresOf, shown, withWays } from '../way-home';
import { clockOf, dayCost, momentOfStep, people, planLines } from './lines';
import { P } from './state';
import type { DayPlan, DayStep } from './types';

/** The planned day, step by step, with what it comes to. */

const WHAT: Record<Exclude<DayStep['what'], 'stay'>, Word> = {
  work: 'Work block',
  breakfast: 'Breakfast',
  activity: 'Activity|plan',
  dinner: 'Dinner',
};

const nights = (): Html => html`Check-in · ${P.nights} [night|nights]`;

/**
 * Tested before BY_SHORE and on the name alone, so a sunset sail in Shela tells of the sunset and
 * the sea, not of the shore.
 */
const AT_SEA = /sail|fish/i;
const BY_SHORE = /beach|shore|dune|shela/i;

/** A few words about a step: what the house has, what the wind does. */
function noteOf({ what, id }: DayStep, { sunset, advice }: Conditions, sea: string | false): Html {
  // Work has no id, and an id may be missing from the catalogue. The empty defaults let the tests
  // below run on text in both cases.
  const { name = '', area = '', amenities = '' } = (id && v30Item(id)) || {};
  if (what === 'stay') return html`${amenities.split(';').slice(0, 3).join(' · ')}`;
  if (what === 'work') return html`Reliable Wi-Fi at your hotel — Yavo guards your morning.`;
  // Unless eatsAll() holds, a meal shows just its area; the two meal texts below rely on this line
  // coming first.
  if (what !== 'activity' && !eatsAll()) return html`${area}`;
  if (what === 'breakfast') return html`Mahamri + spiced tea.`;
  if (what === 'dinner')
    return S.party === 'family'
      ? html`Women-group feast — kids welcome.`
      : html`Rooftop seafood under the stars.`;
  if (AT_SEA.test(name)) return dotted(html`sunset ${sunset}`, sea);
  return BY_SHORE.test(`${name} ${area}`) ? label(advice) : html`${area}`;
}

function line(step: DayStep, index: number, date: string): Html {
  const item = step.id ? v30Item(step.id) : undefined;
  const title = step.what === 'stay' ? nights() : label(WHAT[step.what]);
  // A reason found here takes the place of the price and drops the sea note. dayCost counts such
  // an item as nothing, so the line and the total agree.
  const why = orderNote(item, date);
  // Must match the party in planLines, or a line's price would be for other guests or nights than
  // the total.
  const party = { ...guestsOf(people()), nights: P.nights, date };
  return slotLine({
    when: html`${clockOf(step)} — ${title}`,
    item,
    icon: '💼',
    title: item ? namesByRoom(item, party) : title,
    about: noteOf(step, getConditions(new Date(momentOfStep(step, date))), !why && seaOn(date)),
    price: why ?? (item && costByRoom(item, party)),
    open: item && tap(call('goOutOn', date), call('openDetail', item.id)),
    change: item && tap('swapStep', index),
    remove: tap('mpRemove', index),
  });
}

/**
 * Relies on the steps being sorted by time: 08:30 to 19:30 gives “08:30 → 19:30”.
 */
const runs = (steps: DayStep[]): string =>
  steps.length ? `${clockOf(steps[0]!)} → ${clockOf(steps.at(-1)!)}` : '—';

export function planOut(plan: DayPlan): Html {
  const { date, steps } = plan;
  // Noon stands for the whole day here, while each line asks for the conditions at its own hour.
  const { season, sunset } = getConditions(new Date(townMoment(date, '12:00')));
  const shore = shoreHoursOn(date);
  // Steps without a catalogue item, such as work, give no cart line, so they add nothing to the
  // sum or the questions at the foot.
  const lines = planLines(plan);
  const told = withWays(
    date,
    steps.map((step, index) => ({
      item: v30Item(step.id ?? ''),
      t: clockOf(step),
      markup: line(step, index, date),
    })),
    people(),
    v30Item(plan.stayId ?? ''),
    steps.some(({ what }) => what === 'stay'),
  );
  return html`${kitchenAsked(lines.map(({ item }) => item))}${planDay(date, shown(told), {
    about: html`${label(season)} · ${shore && html`Shela shore walk and back: set out ${shore}`}${shore && ' · '}${html`sunset ${sunset}`} · ${html`edit anything before you submit`}`,
  })}<p class="mut">${html`Day runs: ${runs(steps)}`}</p><div class="x-stack"><button class="btn wide" ${tap('saveTripPlan')}>💾 Save & invite my party</button><button class="btn wide" ${tap(
    'planTrail',
  )}>🗺 See my day as a trail on the map</button></div>${planFoot(
    planSum(html`Total budget · ${peopleText(people())}`, dayCost(plan), faresOf(told)),
    html`<button class="btn gold" ${tap('submitPlan')}>✅ Submit & pay</button>`,
    stillToAsk(lines.map(({ item, party }) => ({ it: item, date: party.date ?? '' }))),
  )}`;
}
