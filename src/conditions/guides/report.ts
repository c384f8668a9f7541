/*
 * Takes a report of a problem in town and sends it with a place and a photo where there are any.
 * `v3Report` both opens the form and, tapped from inside it, switches the kind kept in `about`.
 * `v3ReportGo` collects the photo and the position side by side, sends everything in one request
 * and closes the form only once the server has answered.
 */
import '../../shell/parts/steps.css';
import './guides.css';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { emblem, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { k29T, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { v3Loc } from './need';
import { photoField, sentPhoto, withoutPhoto } from './photo';

/** A hurt donkey or dumped rubbish reaches the people who can help. Nobody needs an account for it. */

type Kind = 'donkey' | 'rubbish' | 'other';

/**
 * The emoji and the name make the button; the hint becomes the placeholder of the note.
 */
const KINDS: Record<Kind, [emoji: string, name: Word, hint: Word]> = {
  donkey: ['🫏', 'Hurt or sick donkey', 'A donkey with a sore leg tied near the market'],
  rubbish: ['🗑', 'Dumped rubbish', 'Rubbish dumped behind the jetty'],
  other: ['⚠️', 'Something else', 'Rubbish dumped behind the jetty'],
};

/** What the open form is about. */
let about: Kind = 'donkey';

/**
 * The buttons are drawn from `about`, so it has to be set before this runs; `type="button"` keeps
 * a tap on them from submitting the form.
 */
const kinds = (): Html =>
  html`<div class="chooser" id="gdKinds">${Object.entries(KINDS).map(
    ([kind, [emoji, name]]) =>
      html`<button type="button" aria-pressed="${String(kind === about)}" ${tap('v3Report', kind as Kind)}>${emblem(emoji)} ${label(name)}</button>`,
  )}</div>`;

/** Opens the form; in the open one only what it is about changes. */
export function v3Report(kind: Kind = 'donkey'): void {
  about = kind;
  const hint = k29T(KINDS[kind][2]);
  const open = isOpen('sheet') ? $('gdKinds') : null;
  if (open) {
    // Only the buttons are drawn again, so a note already typed and a photo already picked survive
    // the change of kind.
    redraw(open, kinds());
    input(open.closest('form')!, 'note').placeholder = hint;
    return;
  }
  openSheet(
    html`${sheetHead(html`📣 Report a problem`)}<form novalidate ${on('submit', 'v3ReportGo', self)}>${kinds()}<label class="field">What and where<textarea name="note" rows="3" maxlength="500" placeholder="${hint}"></textarea></label>${photoField()}<p class="mut">Your location is added so the right people can find it.</p><button class="btn gold wide">Send report</button></form>`,
  );
}

export const v3ReportGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'note', async () => {
    // The kind is read before the waiting begins, because a tap during the upload could still
    // change `about`.
    const [kind, note] = [about, typed(form, 'note')];
    // Neither of the two holds the report back: a failed upload comes out as `lost`, and an
    // unknown position as undefined.
    const [{ photo, lost }, place] = await Promise.all([sentPhoto(form), v3Loc()]);
    // Spreading an undefined place adds no keys, so a report without a position simply lacks
    // `lat`, `lng` and `acc`.
    const sent = await oneTap<{ message: string }>(
      'reports/field',
      { kind, note },
      { along: { photo, ...place } },
    );
    if (!sent) return;
    closeSheet();
    // The server's own words come first; the sentence about the photo is added only when one was
    // picked and not sent.
    toast(html`${serverText(sent.message)}.${withoutPhoto(lost)}`, 4000);
  });
