import '../../shell/parts/steps.css';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { add, fieldTime } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';

/** The time by which all friends have paid. It is town time, wherever their phones are. */

const USUAL = 48 * 3_600_000;

/** Two days from now; the place is kept until the day before the booking at most. */
export function usualEnd(day?: string | null, at = now()): string {
  const usual = fieldTime(at + USUAL);
  const last = day && `${add(day, -1)}T23:59`;
  return last && last < usual ? last : usual;
}

/** What the time to pay by means. */
export const inTimeOrBack = (): Html =>
  html`If not everyone has paid by then, the booking is cancelled and everyone who paid gets their money back.`;

const payBy = (until: string): Html => html`<p>${html`Everyone pays by ${byWhen(until)}`}</p>`;

export const payByLine = (until: string): Html =>
  html`<div id="spUntil" data-until="${until}">${payBy(until)}</div>`;

/** Sets the time to pay by. When that fails the sheet says which one holds, and offers to try again. */
export async function splitUntil(code: string, wanted: string): Promise<void> {
  const line = $('spUntil');
  const before = line?.dataset.until ?? '';
  // Until the answer is there, nobody asks once more.
  draw(line, payBy(before));
  try {
    const body = { until: wanted.replace('T', ' ') };
    const { until } = await api<{ until: string }>('POST', `orders/${code}/pot`, body);
    draw(line, payBy(until));
    toast(html`Everyone pays by ${byWhen(until)}`, 4000);
  } catch (error) {
    const say = (why: Html): void =>
      draw(
        line,
        html`<div class="ck-e" role="status"><span>${html`Your time could not be set.`} ${why}</span>${payBy(before)}<button class="link" ${tap('splitUntil', code, wanted)}>Try again</button></div>`,
      );
    tell(error, say);
  }
}
