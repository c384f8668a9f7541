import type { SailList } from '../sails/types';
import '../../shell/parts/steps.css';
import './planner.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, tap, tellsDay, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sampleMark, sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { hhmm, tenths } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { knownSea } from '../../town/boats/known-sea';
import { outing, refusal } from '../../town/boats/may-go';
import { highWater } from '../../town/conditions/high-water';
import { funSunTimes } from '../../town/conditions/sun';
import { funTides } from '../../town/conditions/tides';
import { followForecast } from '../../town/conditions/weather';
import { k23Nice, nextSailing } from '../sails/days';
import { K23 } from '../sails/state';
import { arrangeDay, K23_B, type Plan, type PlannedStop, planDay, type Sky } from './plan';

/** The sheet in which a guest puts a boat day together. It advises; nothing is booked here. */

/** The chosen stops in their order, and when the boat leaves. */
const DAY = { blocks: ['snorkel', 'lunch', 'sunset'], start: 9.5 };

const skyOf = (day: string): Sky => ({
  high: highWater(day),
  sunset: funSunTimes(day).sunset,
});

const k23Plan = (sky = skyOf(K23.day)): Plan => planDay(DAY.blocks, DAY.start, sky);

// ---- the sheet ----

/** What a boat and a seat cost as long as no sail has said it. */
const USUAL = { boat: 39_000, seat: 6500 };

/** A part of a day that is worth a word, hours. */
const LONG = 0.6;

function warning({ warning }: PlannedStop, high = 0): Html | false {
  if (warning === 'dark') return html`This runs past dark.`;
  if (warning === 'too high') return html`This is near high water: the sandbank and reef are covered.`;
  return (
    warning === 'too low' &&
    html`Takwa creek needs high water (about ${hhmm(high)}). At this hour the boat may not get in.`
  );
}

const line = (at: number, content: Html, warns?: unknown): Html =>
  html`<li class="${warns ? 'warn' : ''}"><time>${hhmm(at)}</time><div>${content}</div></li>`;

function row(planned: PlannedStop, high?: number): Html {
  const { stop, a, gap } = planned;
  const warns = warning(planned, high);
  return line(
    a,
    html`<b>${label(K23_B[stop]!.name)}</b>${
      gap > LONG && html`<small>${tenths(gap)} h sailing or resting before this</small>`
    }${warns && html`<p>${warns}</p>`}`,
    warns,
  );
}

function verdict({ rows, warns }: Plan, { high }: Sky): Html | false {
  if (warns)
    return html`<button class="link" ${tap('k23Arrange')}>Arrange it around the tide for me</button>`;
  if (!rows.length) return false;
  return high === undefined
    ? html`<p class="mut">There is no tide forecast for that day yet: only the light is checked.</p>`
    : html`<p class="good">✓ This day fits the tide and the light.</p>`;
}

const chip = ([stop, { name }]: [string, { name: (typeof K23_B)[string]['name'] }]): Html =>
  html`<button aria-pressed="${String(DAY.blocks.includes(stop))}" ${tap('k23Blk', stop)}>${label(name)}</button>`;

const price = (what: Html, shillings: number): Html =>
  html`<div class="bd-p"><span>${what}</span><b>${money(shillings)}</b></div>`;

function k23DayHTML(): Html {
  const sky = skyOf(K23.day);
  const plan = k23Plan(sky);
  const stays = refusal(outing(K23.day), knownSea);
  const { boat, seat } = K23.kinds.day ?? USUAL;
  return html`<div id="k23day" ${tellsDay('k23Day')}>${sheetHead(html`Build your boat day`, {
    sub:
      K23.day === townDay()
        ? html`Pick the stops. The app puts the day against the tide and the light for today, and suggests. You decide.`
        : html`<b>${k23Nice(K23.day)}</b> · ${html`Pick the stops. The app puts the day against the tide and the light, and suggests. You decide.`}`,
  })}<div class="chooser">${Object.entries(K23_B).map(chip)}</div><label class="bd-at"><span>Leaving at</span><input type="time" value="${hhmm(
    DAY.start,
  )}" ${on('change', 'dayStartsAt', value)}></label>${
    plan.rows.length
      ? html`<ol class="bd">${plan.rows.map(one => row(one, sky.high))}${line(plan.end, html`<b>Back at the jetty</b>`)}</ol>`
      : html`<p class="mut">Pick at least one stop.</p>`
  }${stays ? html`<p class="ck-e" role="status">${stays}</p>` : verdict(plan, sky)}<div class="bd-ps">${price(html`${html`Whole boat for the day`} ${sampleMark(true)}`, boat)}${price(
    html`Or a shared seat`,
    seat,
  )}</div><button class="btn gold wide" ${tap(call('closeSheet'), call('k23Sail', 'day'))}>See boat days and start one</button></div>`;
}

/** Opens the planner, with the stops of the last time. A day that is over gives way to the next one. */
export function k23Day(): void {
  K23.day = [K23.day, nextSailing()].sort().at(-1)!;
  openSheet(k23DayHTML());
  void funTides();
  followForecast(k23DayRe);
  void readPrices();
}

/** The sails of the day say what a boat and a seat cost. */
async function readPrices(): Promise<void> {
  if (!SV.on || K23.kinds.day) return;
  const answer = await api<SailList>('GET', `sails?day=${K23.day}&kind=day`).catch(() => undefined);
  if (!answer?.kinds) return;
  K23.kinds = answer.kinds;
  k23DayRe();
}

/** Draws the open planner again; what has not changed stays where it is. */
export function k23DayRe(): void {
  if (isOpen('sheet') && $('k23day')) redraw($('k23day'), k23DayHTML());
}

// ---- choices ----

/** Takes a stop out or adds it; the sunset comes last. */
export function k23Blk(stop: string): void {
  const others = DAY.blocks.filter(one => one !== stop);
  if (others.length === DAY.blocks.length) others.push(stop);
  DAY.blocks = [...others.filter(one => one !== 'sunset'), ...others.filter(one => one === 'sunset')];
  k23DayRe();
}

/** A cleared field keeps the hour from before. */
export function dayStartsAt(time: string): void {
  const [hours, minutes] = time.split(':').map(Number);
  if (minutes !== undefined) DAY.start = hours! + minutes / 60;
  k23DayRe();
}

export function k23Arrange(): void {
  const { stops, leaves, fits } = arrangeDay(DAY.blocks, skyOf(K23.day));
  Object.assign(DAY, { blocks: stops, start: leaves });
  toast(
    fits
      ? html`Arranged around the tide`
      : html`This is the closest fit. One stop still fights the tide today.`,
  );
  k23DayRe();
}
