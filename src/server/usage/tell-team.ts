/*
 * Lets people write to the team from a sheet: a problem, an idea, a free message, or a report
 * about a post or parcel. Each form names its submit operation, feedbackSend or reportSend, which
 * reads the fields and hands a request to send through sendForm. send posts it, closes the sheet
 * and shows a toast. The contact field exists only while nobody is signed in, so drawing and
 * reading it depend on the same SV.user.
 */
import { LETTERS } from '../../places/limits';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, type Layer, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { settings } from '../link/settings';
import { api } from '../requests/api';
import { sendForm } from '../requests/send-form';
import { SV } from '../state';

/** What people tell the team: problems, ideas, and what is wrong with a post. */

/** Sends it; what waits on the phone for a signal is told as waiting. */
export async function send(path: string, body: object, thanks: Html, layer?: Layer): Promise<void> {
  // An answer of null counts as delivered, so the thanks are shown. If api rejects, nothing below
  // runs: the sheet stays open and the caller gets the rejection.
  const { queued } = (await api<{ queued?: boolean } | null>('POST', path, body)) ?? {};
  if (layer) closeSheet(layer);
  toast(queued ? html`Saved on your phone — it will send when you have signal` : thanks, 3500);
}

type Kind = 'problem' | 'idea';

/**
 * A further kind needs its entry here and also its own button in v35Feedback, which writes out
 * both choices one by one.
 */
const KINDS: Record<Kind, { title: Word; name: Word; ask: Word; hint: Word }> = {
  problem: {
    title: 'Report a problem',
    name: 'A problem',
    ask: 'What went wrong, and where?',
    hint: 'I tapped … and then …',
  },
  idea: {
    title: 'Share an idea',
    name: 'An idea',
    ask: 'What would make Marhalo Zandrel better?',
    hint: 'I wish I could…',
  },
};

/** How the team answers somebody who is not signed in. */
export const contact = (): Html | false =>
  !SV.user &&
  html`<label class="field">Phone or email, if you want an answer (optional)<input name="contact" maxlength="80" autocapitalize="none"></label>`;

/**
 * For a signed-in person the form has no such field, so this gives an empty string instead of
 * looking for it.
 */
export const contactIn = (form: HTMLFormElement): string => (SV.user ? '' : typed(form, 'contact'));

/**
 * The kind travels in the submit action, not in a field, and self becomes the form element that
 * feedbackSend receives. The name "text" must stay the same in both places.
 */
const form = (kind: Kind, ask: Html, hint?: Word, text = ''): Html =>
  html`<form novalidate ${on('submit', 'feedbackSend', kind, self)}><label class="field">${ask}<textarea name="text" rows="5" maxlength="${LETTERS.complaint}" ${
    hint && html`placeholder="${label(hint)}"`
  }>${text}</textarea></label>${contact()}<p class="mut">The team reads every one. We add the screen you were on and the app version — nothing else.</p><div class="x-stack"><button class="btn gold wide">Send</button></div></form>`;

/** Anything else that somebody asks the team; `text` begins it. */
export const writeToTeam = (text: string): void =>
  openSheet(
    html`${sheetHead(html`Write to Marhalo Zandrel`)}${form('problem', html`Your message`, undefined, text)}`,
  );

/** The form that tells the team of a problem or an idea. */
export function v35Feedback(kind: Kind = 'problem'): void {
  const { title, ask, hint } = KINDS[kind];
  // Tapping a choice runs v35Feedback again with the other kind, which builds title, question,
  // hint and submit action anew.
  const choice = (one: Kind): Html =>
    html`<button type="button" aria-pressed="${String(one === kind)}" ${tap('v35Feedback', one)}>${label(KINDS[one].name)}</button>`;
  openSheet(
    html`${sheetHead(label(title))}<div class="seg">${choice('problem')}${choice('idea')}</div>${form(kind, label(ask), hint)}`,
  );
}

/**
 * An empty text ends at the field error and no request is made. The form promises that only the
 * screen and the app version are added, which are at and v here; adding more would make that
 * sentence untrue.
 */
export function feedbackSend(kind: Kind, form: HTMLFormElement): Promise<void> | void {
  const text = typed(form, 'text');
  if (!text) return fieldError(form, 'text', 'Write a few words first');
  return sendForm(form, 'text', () =>
    send(
      'feedback',
      { kind, text, contact: contactIn(form), at: S.tab, v: settings.version },
      html`✅ Asante — the team has it`,
      'sheet',
    ),
  );
}

/** Asks what is wrong with something that others have put up. */
export const svReport = (kind: 'post' | 'parcel', id: number | string): void =>
  openSheet(
    html`${sheetHead(html`What is wrong with it?`, { sub: html`Marhalo Zandrel will review it` })}<form novalidate ${on(
      'submit',
      'reportSend',
      kind,
      id,
      self,
    )}><div class="field"><textarea name="reason" rows="3" maxlength="${LETTERS.complaint}" aria-label="What is wrong with it?"></textarea></div>${contact()}<div class="x-two"><button type="button" class="btn" ${tap(
      'closeSheet',
      'sheet2',
    )}>Cancel</button><button class="btn gold">Send</button></div></form>`,
    'sheet2',
  );

/**
 * The arguments follow the order in which svReport lists them in its submit action: kind, id, then
 * the form for self. The layer must be the one svReport opens, "sheet2".
 */
export const reportSend = (kind: string, target_id: number | string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'reason', () =>
    send(
      'report',
      { kind, target_id, reason: typed(form, 'reason'), contact: contactIn(form) },
      html`Thank you — we will look at it`,
      'sheet2',
    ),
  );
