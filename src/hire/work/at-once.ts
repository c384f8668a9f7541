import { api } from '../../server/requests/api';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { toast } from '../../shell/toast';
import { timeOf, WOMAN_WAITS } from './free-now';
import { WK, wkTook } from './own-profile';
import type { OwnWork, WorkProfile } from './profile-types';

/** What is settled at once, beside the profile: being free, days off, the crew of a captain, and the video call. */

export function wkNow(hours: number, button: HTMLButtonElement): Promise<boolean> {
  const at = WK();
  return sendOnce(button, async () => {
    const { until } = await api<{ until: string | null }>('POST', 'me/work/now', { hours });
    wkTook(at, { available_now: until != null, available_until: until ?? '' });
    toast(until ? html`Free now — until ${timeOf(until)}` : html`Not free now`);
  });
}

/** One preference; the step stays as it is. */
async function prefer(at: OwnWork, sent: object): Promise<void> {
  Object.assign(at.p, await api<Partial<WorkProfile>>('POST', 'me/work/prefs', sent));
}

export async function wkPref(key: 'callout' | 'women_only', box: HTMLInputElement): Promise<void> {
  const at = WK();
  try {
    await prefer(at, { [key]: Number(box.checked) });
    if (key === 'women_only' && at.p.woman_waits) toast(WOMAN_WAITS(), 4000);
  } catch (error) {
    box.checked = !box.checked;
    tell(error);
  }
}

/** What guests pay more in the evening: half a number must not be in force. */
export const wkEvening = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'evening_pct', async () => {
    await prefer(WK(), { evening_pct: typed(form, 'evening_pct') });
    toast(html`Saved`);
  });

export function wkDays(day: string, button: HTMLButtonElement): Promise<boolean> {
  const at = WK();
  const before = at.p.blocked;
  const off = before.includes(day);
  // The change counts: another phone may have marked more days. Older towns know the list alone.
  const blocked = off ? before.filter(one => one !== day) : [...before, day];
  return sendOnce(button, async () => {
    const sent = { day, off: !off, blocked };
    Object.assign(at.p, await api<Partial<WorkProfile>>('POST', 'me/work/days', sent));
    button.setAttribute('aria-pressed', String(!off));
    draw($('wkOff')?.querySelector('summary') ?? null, html`Days off (${at.p.blocked.length})`);
  });
}

// ---- the crew of a captain ----

/** The latest search: an older answer never takes the place of a newer one. */
let asked = 0;

export async function wkCrewFind(name: string): Promise<void> {
  const turn = ++asked;
  const place = $('wkCrew');
  const q = name.trim();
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
    wkTook(at, await api<Partial<WorkProfile>>('POST', 'me/work/crew', { id, joins, crew }));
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
    toast(html`Booked for ${moment(booked.slot)} — join with the link`, 4000);
    wkTook(at, await api<WorkProfile>('GET', 'me/work'));
  });
}
