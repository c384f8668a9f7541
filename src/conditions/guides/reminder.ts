/*
 * Sets a single reminder for later today with a timer in the page. `v3Remind` draws the form,
 * `v3RemindSet` turns the chosen town time into a delay, and `remind` speaks up when it has
 * passed. Nothing is stored, so reloading the app drops the reminder.
 */
import './guides.css';
import { sendForm } from '../../server/requests/send-form';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html, label } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { askForNotes, systemNote } from '../../shell/system-notes';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';

/** One reminder for today; it lives as long as the app is open. */

export const v3Remind = (): void =>
  openSheet(
    html`${sheetHead(html`⏰ Remind me`)}<form novalidate ${on('submit', 'v3RemindSet', self)}><label class="field">At<input type="time" name="at" value="17:30"></label><label class="field">${label('To|do')}<input name="what" maxlength="80" autocomplete="off" enterkeyhint="go" value="${k29T(
      'Leave the beach for the last boat',
    )}"></label><button class="btn gold wide">Set reminder</button></form><p class="mut gd-end">Works while Marhalo Zandrel is open on this phone.</p>`,
  );

/**
 * Kept outside the form, so that a new reminder can cancel the one before.
 */
let waiting: ReturnType<typeof setTimeout> | undefined;

/** The time is that of the town's clocks. */
export const v3RemindSet = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'at', async () => {
    const [at, what] = [typed(form, 'at'), typed(form, 'what')];
    // Milliseconds from now: at 17:00 a reminder for 17:30 leaves 1,800,000.
    const left = townMoment(townDay(), at) - now();
    // Written as a negation so that NaN is refused along with zero and times gone by; a timer
    // would fire at once for any of them.
    if (!(left > 0)) return fieldError(form, 'at', 'Pick a time later today');
    askForNotes();
    // The old timer is cleared only after the new time has passed the check, so a refused time
    // leaves the earlier reminder in force.
    clearTimeout(waiting);
    waiting = setTimeout(() => remind(what), left);
    closeSheet();
    toast(html`⏰ Set for ${at}`);
  });

function remind(what: string): void {
  toast(html`⏰ ${what}`, 9000);
  void run(call('pushAlert', `⏰ ${what}`));
  void systemNote(what);
  // Not every browser can vibrate, hence the optional call; the pattern is two buzzes of 300 ms
  // with a pause of 100 ms.
  navigator.vibrate?.([300, 100, 300]);
}
