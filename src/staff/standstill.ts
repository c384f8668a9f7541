/*
 * Lets the team announce that boats stay in or that M-Pesa is down, until an hour they pick, and
 * lets them end it again. Each of the two has a box drawn from the same server answer, and its
 * forms all submit to one function. That function sends the hour together with the mark of the
 * answer, passes the new state on to the app, and opens the sheet again.
 */
import { xTeamOnly } from '../server/account/team-only';
import { townSays } from '../server/link/standstill';
import { api } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { sendForm } from '../server/requests/send-form';
import type { Standstill } from '../server/types';
import { fieldTime } from '../shell/calendar/dates';
import { byWhen } from '../shell/calendar/deadline';
import { type Html, html, label } from '../shell/markup';
import { on, self } from '../shell/operations-table';
import { fieldError, input } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { sure } from '../shell/parts/sure';
import type { Word } from '../words';
import type { StandstillDesk } from './types';

/** What does not work in the whole town is said once, and everybody whom it concerns hears of it. */

type What = keyof Standstill;

/**
 * The type asks for words for each key of Standstill, so a new key does not compile until it has
 * them. Its box must also be added by hand in teamStandstill.
 */
const WHAT: Record<What, Record<'name' | 'about' | 'works', Word>> = {
  boats: {
    name: 'Storm: all boats stay in',
    about:
      'Whoever has booked a boat until then chooses another day or the money, and nobody can ask for one.',
    works: 'Boats sail again',
  },
  mpesa: {
    name: 'No M-Pesa, or no network',
    about:
      'Whoever has to pay until then has longer, no phone is asked for money, and who cannot answer lets nobody down.',
    works: 'M-Pesa works again',
  },
};

/** An hour can be changed as long as it has not come; without one it works again. */
const part = (what: What, { mark, [what]: until }: StandstillDesk): Html => {
  const { name, about, works } = WHAT[what];
  // Both forms of a box submit the same action. The one that ends the standstill has no field
  // `until`, and standstillGo tells them apart by that alone.
  const sends = on('submit', 'standstillGo', what, mark ?? '', self);
  return html`<section class="x-box"><h3>${label(name)}</h3><p class="mut">${label(about)}</p>${
    until &&
    html`<p class="ck-e">Until ${byWhen(until)}</p><form novalidate ${sends}><button class="btn gold wide">${label(works)}</button></form>`
  }<form novalidate ${sends}><label class="field">Until (Zandrel time)<input type="datetime-local" name="until" min="${fieldTime()}" ${
    until && html`value="${fieldTime(until)}"`
  } required></label><button class="btn ${!until && 'gold'} wide">Tell everybody</button></form></section>`;
};

/**
 * Whoever does not pass xTeamOnly gets no sheet, and nothing is asked of the server.
 */
export async function teamStandstill(): Promise<void> {
  if (!xTeamOnly()) return;
  await openPage<StandstillDesk>(
    'team/standstill',
    desk =>
      html`${sheetHead(html`Storm, or no M-Pesa`)}<div class="x-stack">${part('boats', desk)}${part('mpesa', desk)}</div>`,
  );
}

export async function standstillGo(what: What, mark: string, form: HTMLFormElement): Promise<void> {
  // Three cases come out of this: undefined when the form has no such field, which ends the
  // standstill; an empty string when no time was picked, which is an error; and otherwise the new
  // hour.
  const until = input(form, 'until')?.value;
  if (until === '') return fieldError(form, 'until', 'Pick a time within the next seven days');
  // Only setting an hour needs the second tap, because it is what everybody concerned is told.
  // Ending a standstill goes through at once.
  if (until && !sure(form.querySelector('button')!, 'Tap again: everybody concerned is told')) return;
  await sendForm(form, 'until', async () => {
    // The mark is split off because townSays is to get the standstills alone. Opening the sheet
    // again then brings a new mark for the next change.
    const { mark: _, ...said } = await api<StandstillDesk>('POST', 'team/standstill', { what, until, mark });
    townSays(said);
    await teamStandstill();
  });
}
