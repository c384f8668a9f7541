/*
 * Lets the team post that a flight is late, or change a note already posted today. Opening the
 * page loads the notes and forgets any change that was begun; picking a note fills the form and
 * remembers which one it was. Saving sends the mark of that note only while the flight number is
 * still the same. If somebody else changed it meanwhile, the page is loaded again and the typed
 * values are put back.
 */
import './planning.css';
import '../../shell/parts/steps.css';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { choice, field, fieldError, refill, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheetOf, panelOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { AIRLINES } from '../../town/boats/timetable';
import { late } from './arrivals';
import type { Arrivals, FlightNote } from './types';

/** The team tells that a flight is late; everybody whose trip uses it hears of it. */

const USUAL = '60';
/**
 * Shown as the placeholder of the flight field; it is not sent.
 */
const EXAMPLE: string = 'JM 8150';

/** What has been said of today's flights, and the note that is being changed. */
let notes: FlightNote[] = [];
/**
 * Set by changeFlightNote and cleared whenever the page is opened. Undefined means that the form
 * is for a new note.
 */
let changed: FlightNote | undefined;

/** Where the team tells that a flight is late. */
export const k32TeamFlight = (): Promise<void> =>
  openPage<Pick<Arrivals, 'notes'>>(
    // The form is there without them.
    () => api<Arrivals>('GET', 'team/arrivals').catch(() => ({ notes: [] })),
    today => {
      // The buttons carry places in this list, so it must be the same list that the form below
      // draws.
      notes = today.notes;
      // The form is drawn empty, so a note picked earlier must not lend its mark to what is typed
      // next.
      changed = undefined;
      return form();
    },
  );

/**
 * A plain button by type, so that a tap on it does not submit anything.
 */
const change = (at: number): Html =>
  html` <button type="button" class="link" ${tap('changeFlightNote', at)}>Change</button>`;

/**
 * Reads the notes from the module, so they have to be set before it is called. The form starts
 * with today and 60 minutes.
 */
const form = (): Html =>
  html`${sheetHead(html`Post a flight note`, {
    sub: html`Everyone whose trip uses this flight hears about it, and can move their boat pickup.`,
  })}${notes.map((one, at) => late(one, change(at)))}<form novalidate ${on('submit', 'saveFlightNote', self)}><label class="field">Day<input type="date" name="day" value="${townDay()}"></label>${choice(
    'airline',
    'Airline',
    [...AIRLINES.map(name => [name, html`${name}`] as const), ['Other', 'Other']],
  )}<div class="two-fields">${field('text', 'flight', 'Flight', {
    placeholder: html`${EXAMPLE}`,
    enter: 'next',
    more: html`maxlength="10" autocapitalize="characters"`,
  })}${field('whole', 'delay', 'Minutes late', { value: USUAL, enter: 'next' })}</div><label class="field">Note<textarea name="note" rows="2" maxlength="200" dir="auto"></textarea></label><button class="btn gold wide">Post</button></form>`;

/**
 * Works on the form in the open first sheet, so the page must be drawn before. The delay is turned
 * into text because form fields hold text.
 */
const fill = ({ delay, ...note }: FlightNote & { day: string }): void =>
  refill(panelOf('sheet')!.querySelector('form')!, { ...note, delay: String(delay) });

/** Puts a note that stands into the form. */
export function changeFlightNote(at: number): void {
  changed = notes[at]!;
  // A note has no day of its own here; those listed are today’s, so today is put in.
  fill({ ...changed, day: townDay() });
}

export async function saveFlightNote(form: HTMLFormElement): Promise<void> {
  const one = (name: string): string => typed(form, name);
  // Checked before the question below, so nobody is asked to confirm a note that cannot be sent.
  if (!one('flight')) return fieldError(form, 'flight', 'Type the number of the flight');
  // Posting reaches many people at once, so nothing goes out until sure agrees.
  if (!sure(form.querySelector('button.wide')!, 'Tell everybody on this flight?')) return;
  await sendForm(form, 'flight', async () => {
    const note = {
      day: one('day'),
      airline: one('airline'),
      flight: one('flight'),
      note: one('note'),
      delay: Number(one('delay')),
    };
    // The mark belongs to the note that was picked. If the flight number was typed over, this is a
    // note about another flight and goes without a mark.
    const mark = changed?.flight === note.flight ? changed.mark : undefined;
    // Loading the page again draws an empty form, so filling must wait for it. The values come
    // from the note read above, as the old form is gone by then.
    const sent = await oneTap<{ told: number }>('team/flights/notes', { ...note, mark }).catch(
      changedMeanwhile(() => k32TeamFlight().then(() => fill(note))),
    );
    // No answer means that nothing was told: the form stays for another try.
    if (!sent) return;
    closeSheetOf(form);
    toast(html`${sent.told} [person|people] told`, 4000);
  });
}
