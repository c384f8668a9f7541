import { clamp } from '../../map/units';
import './dates.css';
import { MOST_PEOPLE } from '../../places/limits';
import { readCosts } from '../../places/prices/day-prices';
import { sayPeople, sayVisit, visitRuns } from '../../places/visit';
import { type CalendarPick, type CalState, cal, calSel } from '../../shell/calendar/calendar';
import { add, nice, townTime } from '../../shell/calendar/dates';
import { html, nothing } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import { notices, noticesHTML } from '../../town/conditions/notices';
import { calmest, wxApply } from '../boat-weather';
import { landing, outingsOn, stillPicked, unbooked } from '../booked-days';
import { readHours } from '../hours';
import { ahead, wantedOf } from '../my-days/picks';
import { repaint } from '../parts';
import { party } from '../party';
import { daysPage } from './days-page';
import { planEntries } from './entries';
import { datesPlan } from './fill-dates';
import { datesLines } from './lines';
import { V44P } from './state';

/** "Plan my Zandrel days": chosen days are filled around the sun, the tide and the weather. */

const MOST_DAYS = 14;

type Start = Pick<CalState, 'mode' | 'a' | 'b' | 'days'>;

/** The first stretch of the visit. */
function known(): Start {
  const [nights = []] = visitRuns();
  const [a = '', last = a] = [nights[0], nights.at(-1)];
  return { mode: 'range', a, b: last && add(last, 1), days: [] };
}

/** Opens the planner; `days` are chosen already. Whoever comes with days sees the plan, not the calendar over it. */
export function v44Plan(days: readonly string[] = []): void {
  const start: Start = days.length ? { mode: 'days', a: '', b: '', days: [...days] } : known();
  open(start);
  const pick = calSel({ ...start, months: [] });
  void choose(pick).then(() => plannedDates(pick).length && $('k44note')?.scrollIntoView());
}

/** What back and another language return to: the days as they were chosen, unless the visit has others by now. */
export function showDatesPlanAgain(): void {
  const { pick } = V44P;
  const said = known();
  if (!pick || (pick.mode === 'range' && pick.b && `${pick.a} ${pick.b}` !== `${said.a} ${said.b}`))
    return v44Plan();
  const { mode, a, b, dates } = pick;
  open({ mode, a, b, days: mode === 'days' ? dates : [] });
  void v44PlanDraw();
}

function open(start: Start): void {
  draw(
    v30View('k44p', 'Plan my Zandrel days'),
    html`<p class="mut">Pick the days you are here — we plan each day around the sun, prayer times and the tide, from real listings.</p><div id="k44cal"></div><div id="k44note"></div><div id="k44plan"></div>`,
  );
  cal($('k44cal')!, { modes: ['range', 'days'], ...start, onChange: tapped });
}

/** Other days: the boat trips that were moved belonged to the ones before. */
function choose(pick: CalendarPick): Promise<void> {
  Object.assign(V44P, { pick, moves: {} });
  return v44PlanDraw();
}

/** Whoever has tapped the last day looks for the plan, which lies under the calendar. */
async function tapped(pick: CalendarPick): Promise<void> {
  if (pick.mode === 'range') sayVisit({ from: pick.a, to: pick.b });
  await choose(pick);
  if (pick.mode === 'range' && pick.b)
    $('k44note')!.scrollIntoView({ behavior: k22Calm() ? 'auto' : 'smooth' });
}

/** Every chosen day; the day of leaving is a day too. */
const plannedDates = ({ mode, b, dates }: CalendarPick): string[] =>
  mode === 'days' ? dates : b ? [...dates, b] : [];

/** The last drawing that began; what an earlier one has waited for is dropped. */
let drawing = 0;

/** Done when the plan stands: what begins at another hour than was thought has made way. */
const v44PlanDraw = (): Promise<void> => (V44P.stands = drawPlan());

async function drawPlan(): Promise<void> {
  const mine = ++drawing;
  const { pick, shift, moves } = V44P;
  const dates = pick ? plannedDates(pick) : [];
  if (!pick || !dates.length) {
    V44P.plan = null;
    return draw($('k44plan'), nothing);
  }
  void tellNotices(dates, mine);
  const ashore = landing(dates);
  const [from = ''] = [townTime(), ashore].sort().reverse();
  const entries = unbooked(planEntries(), dates);
  const picks = stillPicked(ahead());
  const plan = datesPlan(
    entries,
    dates.slice(0, MOST_DAYS),
    shift,
    picks,
    from,
    outingsOn,
    ashore.slice(0, 10),
  );
  wxApply(plan, moves, () => void v44PlanDraw());
  V44P.plan = plan;
  const paint = (): void => repaint($('k44plan')!, daysPage(plan, pick));
  paint();
  const lines = datesLines(plan, pick);
  const isNew = await readHours([...lines, ...wantedOf(picks)]);
  if (mine !== drawing) return V44P.stands;
  // What begins at another hour, or is taken, makes way for something else.
  if (isNew) return drawPlan();
  void readCosts(lines).then(other => other && mine === drawing && paint());
}

async function tellNotices(dates: string[], mine: number): Promise<void> {
  const all = await notices(dates);
  if (mine === drawing) draw($('k44note'), noticesHTML(all) || nothing);
}

/** The boat trips of a windy day change places with those of the calmest one. */
export async function v316Swap(day: number): Promise<void> {
  const { plan, moves } = V44P;
  if (!plan) return;
  const calm = calmest(plan, day);
  if (calm < 0) return toast(html`No calmer day in your plan`);
  moves[day] = calm;
  await v44PlanDraw();
  toast(html`Boat trips moved to ${nice(plan.days[calm]!.date)}`);
}

/** The days are planned for one more, or one fewer. */
export function planForPeople(by: number): void {
  sayPeople(clamp(party().people + by, 1, MOST_PEOPLE));
  void v44PlanDraw();
}

export function proposeOthers(): void {
  V44P.shift++;
  V44P.moves = {};
  void v44PlanDraw();
}
