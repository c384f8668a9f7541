import './planning.css';
import '../../shell/parts/steps.css';
import { sayOnce } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { AIRLINES } from '../../town/boats/timetable';

/** The team tells that a flight is late; everybody whose trip uses it hears of it. */

const USUAL = '60';
const EXAMPLE: string = 'JM 8150';

export function k32TeamFlight(): void {
  openSheet(
    html`${sheetHead(html`Post a flight note`, {
      sub: html`Everyone whose trip uses this flight hears about it, and can move their boat pickup.`,
    })}<form novalidate ${on('submit', 'k32FlightGo', self)}><label class="field">Day<input type="date" name="day" value="${townDay()}"></label>${choice(
      'airline',
      'Airline',
      [...AIRLINES.map(name => [name, html`${name}`] as const), ['Other', 'Other']],
    )}<div class="two-fields">${field('text', 'flight', 'Flight', {
      placeholder: html`${EXAMPLE}`,
      enter: 'next',
      more: html`maxlength="10" autocapitalize="characters"`,
    })}${field('text', 'delay', 'Minutes late', {
      value: USUAL,
      enter: 'next',
      more: html`type="number" inputmode="numeric" min="0"`,
    })}</div><label class="field">Note<textarea name="note" rows="2" maxlength="200" dir="auto"></textarea></label><button class="btn gold wide">Post</button></form>`,
  );
}

export async function k32FlightGo(form: HTMLFormElement): Promise<void> {
  const one = (name: string): string => typed(form, name);
  if (!one('flight')) return fieldError(form, 'flight', 'Type the number of the flight');
  await sendForm(form, 'flight', async () => {
    const note = { day: one('day'), airline: one('airline'), flight: one('flight'), note: one('note') };
    const sent = await sayOnce<{ told: number }>('team/flights/notes', {
      ...note,
      delay: Number(one('delay')),
    });
    if (!sent) return;
    closeSheetOf(form);
    toast(html`${sent.told} [person|people] told`, 4000);
  });
}
