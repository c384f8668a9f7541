/*
 * Holds what somebody in trouble or with something to report can do: a form to the team, a way out
 * of the lanes and a word on the clean-up. Submitting the form sends it as "safety"; the second
 * button has type "button", so it sends "environment" without submitting the form as well. Both
 * end in sendAnom, which checks the text, adds the contact and the position, and hands the report
 * to the shared sending of forms.
 */
import './sheets.css';
import { hereNow } from '../../map/gps/position';
import { LETTERS } from '../../places/limits';
import { sendForm } from '../../server/requests/send-form';
import { contact, contactIn, send } from '../../server/usage/tell-team';
import { leaveScreens } from '../../shell/back/overlays';
import { html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';

/** Below the numbers of the emergency sheet. */
export const reportForm = (): void =>
  draw(
    $('sosMore'),
    html`<h3>Report an anomaly</h3><form novalidate ${on(
      'submit',
      'sendAnom',
      'safety',
      self,
    )}><div class="field"><textarea name="text" rows="2" maxlength="${LETTERS.complaint}" aria-label="Report an anomaly" placeholder="What did you witness? (illegal fishing, pollution, unsafe boat, harassment…)"></textarea></div>${contact()}<p class="mut">Where you are goes along, when your phone knows it.</p><div class="x-two"><button class="btn gold">🚨 Report to safety desk</button><button type="button" class="btn" ${tap(
      'sendAnom',
      'environment',
      self,
    )}>🌊 Environment report</button></div></form><h3>Tunafanya Zandrel Bora</h3><div class="x-card sos-clean"><p>Push for a clean environment: log beach litter and join the monthly clean-up.</p><button class="btn" ${tap(
      'nextCleanUp',
    )}>Join next clean-up</button></div>`,
  );

/** The way out lies on the map: nothing lies over that any more, whoever was asked. */
export function imLost(): void {
  // Has to come before openSheet, so that the new sheet is not among the things that are left.
  leaveScreens();
  openSheet(
    html`${sheetHead(html`🧭 Lost in the lanes?`, {
      sub: html`Tap Find me to see where you are, then Walk me to be led along the lanes to any house, shop or jetty.`,
    })}<div class="x-two"><button class="btn" ${tap(
      call('closeSheet'),
      call('go', 'ramani'),
      call('centreMe'),
    )}>📍 Find me</button><button class="btn" ${tap(call('closeSheet'), call('xDir'))}>🚶 Walk me somewhere</button></div>`,
  );
}

/**
 * Goes to the team unchanged as the kind of the report.
 */
type Anomaly = 'safety' | 'environment';

/** Whoever writes from a boat that drifts is looked for there. */
function placeHere(): object {
  // Without a position the empty object makes lat undefined, and the report goes without
  // coordinates. The comparison with undefined keeps a latitude of 0, as this is a real place on
  // the equator.
  const { lat, lng } = hereNow() ?? {};
  return lat === undefined ? {} : { lat, lng };
}

/** Tells the team what somebody has seen. Without signal it waits on the phone, and says so. */
export function sendAnom(kind: Anomaly, from: HTMLElement): Promise<void> | void {
  // The form itself and a button inside it both work here, since closest begins with the element
  // it is called on. An element outside a form would break the next step.
  const form = from.closest('form')!;
  const text = typed(form, 'text');
  // Stops before anything is sent, with the message at the field.
  if (!text) return fieldError(form, 'text', 'Describe what you saw');
  // The position is read inside the callback, so it is that of the moment of sending, not of
  // opening the form.
  return sendForm(form, 'text', () =>
    send(
      'report',
      { kind, reason: text, contact: contactIn(form), ...placeHere() },
      html`✅ Asante — the team has it`,
      'sheet',
    ),
  );
}

/**
 * Signs nobody up: day and hour are fixed text.
 */
export const nextCleanUp = (): void => toast(html`Saturdays at 07:00 on Shela beach — just come along`, 5000);
