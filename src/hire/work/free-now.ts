import { starText } from '../../places/card/stars';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { dayIn, from, moment, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import { type OwnWork, WK, wkTook } from './own-profile';
import type { WorkProfile } from './profile-types';

/** When somebody can be called, with whom they sail, and the video call at which the team sees their ID. */

const DAYS_AHEAD = 42;

const timeOf = (until: string): string => until.slice(11, 16);

export function freeNow({ p }: OwnWork): Html {
  const { available_now: free, available_until, callout, women_only, evening_pct, blocked, stars } = p;
  const hours: [number, Html][] = [
    [3, html`3 hours`],
    [6, html`6 hours`],
    [12, html`Tonight (12 h)`],
  ];
  if (free) hours.push([0, html`Not free`]);
  const pref = (key: 'callout' | 'women_only', ticked: boolean, text: Html): Html =>
    html`<label class="check"><input type="checkbox" ${ticked ? 'checked' : ''} ${on('change', 'wkPref', key, self)}>${text}</label>`;
  return html`<section class="x-card qzw-box ${free && 'wk-free'}"><h3>${
    free ? html`● Free now — until ${timeOf(available_until)}` : html`Are you free now?`
  }</h3><p class="mut">People looking for help tonight see you first.</p><div class="chooser">${hours.map(
    ([count, text]) => html`<button type="button" ${tap('wkNow', count, self)}>${text}</button>`,
  )}</div>${pref('callout', callout, html`Send me emergency call-outs when I am free`)}${pref(
    'women_only',
    women_only,
    html`I am a woman — show me when someone asks for women only`,
  )}<label class="wk-pct">Evening / emergency rate: + <input inputmode="numeric" maxlength="3" placeholder="0" value="${
    evening_pct || ''
  }" ${on('change', 'wkPref', 'evening_pct', self)}> %</label><details id="wkOff"><summary>Days off (${blocked.length})</summary><p class="mut">Tap the days you can’t work. Requests on those days are refused.</p><div class="chooser">${from(
    townDay(),
    DAYS_AHEAD,
  ).map(
    day =>
      html`<button type="button" aria-pressed="${String(blocked.includes(day))}" ${tap('wkDays', day, self)}>${dayIn(day, 'weekday')} ${dayIn(
        day,
        'brief',
      )}</button>`,
  )}</div></details><div class="x-buttons"><button class="btn plain" ${tap('v329Jobs')}>Shifts &amp; jobs</button><button class="btn plain" ${tap(
    'v329Earn',
  )}>My earnings</button><button class="btn plain" ${tap('v329Courses')}>Courses &amp; badges</button></div>${
    stars && html`<p>${starText(stars.avg)} ${html`from ${stars.n} [client|clients]`}</p>`
  }</section>`;
}

export function wkNow(hours: number, button: HTMLButtonElement): Promise<boolean> {
  const at = WK();
  return sendOnce(button, async () => {
    const { until } = await api<{ until: string | null }>('POST', 'me/work/now', { hours });
    wkTook(at, { available_now: until !== null, available_until: until ?? '' });
    toast(until ? html`Free now — until ${timeOf(until)}` : html`Not free now`);
  });
}

/** One preference; the step stays as it is. */
export async function wkPref(
  key: 'callout' | 'women_only' | 'evening_pct',
  field: HTMLInputElement,
): Promise<void> {
  const at = WK();
  const isTick = field.type === 'checkbox';
  try {
    const sent = { [key]: isTick ? Number(field.checked) : field.value };
    Object.assign(at.p, await api<Partial<WorkProfile>>('POST', 'me/work/prefs', sent));
  } catch (error) {
    if (isTick) field.checked = !field.checked;
    tell(error);
  }
}

export function wkDays(day: string, button: HTMLButtonElement): Promise<boolean> {
  const at = WK();
  const before = at.p.blocked;
  const off = before.includes(day);
  const blocked = off ? before.filter(one => one !== day) : [...before, day];
  return sendOnce(button, async () => {
    Object.assign(at.p, await api<Partial<WorkProfile>>('POST', 'me/work/days', { blocked }));
    button.setAttribute('aria-pressed', String(!off));
    draw($('wkOff')?.querySelector('summary') ?? null, html`Days off (${at.p.blocked.length})`);
  });
}

// ---- the crew of a captain ----

/** The latest search: an older answer never takes the place of a newer one. */
let asked = 0;

export async function wkCrewFind(typed: string): Promise<void> {
  const turn = ++asked;
  const place = $('wkCrew');
  const q = typed.trim();
  if (q.length < 2) return clear(place);
  const found = await api<WorkProfile['crew']>('GET', `work/find?q=${encodeURIComponent(q)}`).catch(
    () => null,
  );
  if (!found || turn !== asked) return;
  const others = found.filter(({ id }) => id !== WK().p.id);
  draw(
    place,
    others.length
      ? html`${others.map(({ id, name }) => html`<button type="button" ${tap('wkCrew', id, true)}>＋ ${name}</button>`)}`
      : html`<p class="mut">No one by that name — they make a work profile first.</p>`,
  );
}

export async function wkCrew(id: number, joins: boolean): Promise<void> {
  const at = WK();
  const others = at.p.crew.map(mate => mate.id).filter(mate => mate !== id);
  try {
    const crew = joins ? [...others, id] : others;
    wkTook(at, await api<Partial<WorkProfile>>('POST', 'me/work/crew', { crew }));
  } catch (error) {
    tell(error);
  }
}

// ---- the video call ----

export async function wkVideoCall(button: HTMLButtonElement): Promise<void> {
  const at = WK();
  const slot = $<HTMLInputElement>('wkSlot')!.value.replace('T', ' ');
  if (!slot) return toast(html`Pick a day and time`);
  await sendOnce(button, async () => {
    const booked = await api<{ slot: string }>('POST', 'me/work/video-check', { slot });
    toast(html`Booked — join at ${moment(booked.slot)} with the link`, 4000);
    wkTook(at, await api<WorkProfile>('GET', 'me/work'));
  });
}
