/*
 * Lets the team edit an entry, add a slide to it and decide whether the public sees it. The two
 * forms open in the second sheet, above the book, and their submit handlers send what was typed.
 * Successful changes end in reloading the book and redrawing whatever of it is open, so the next
 * action starts from the new state. The entry being edited is shared between opening the form and
 * saving it, so a save needs a form opened before it.
 */
import { smaller } from '../../media/upload';
import { changedMeanwhile, type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { changed } from './book';
import { k36By } from './entries';
import type { HistoryEntry, HistoryStatus, HistoryTexts } from './types';

/** How the team writes the history and approves it. */

const NAMES = {
  label: 'When',
  title: 'Title',
  short: 'One line',
  body: 'The story',
} satisfies Names<HistoryTexts>;

/** The entry as the form began with it. */
let edited: HistoryEntry;

/**
 * The name serves as the key of the text, the name of the field and the way to its caption;
 * k36Save reads the field back under the same name.
 */
const line = (name: keyof HistoryTexts, value: string, longest: number): Html =>
  field('text', name, NAMES[name], { value, enter: 'next', more: html`maxlength="${longest}"` });

export function k36Edit(slug: string): void {
  const entry = k36By(slug);
  if (!entry) return;
  // Holds on to the object that filled the form. Reloading the book puts new objects in its place
  // but leaves this one alone, so the save can still tell what the writer started from.
  edited = entry;
  const { label: when, title, short, body } = entry;
  openSheet(
    html`${sheetHead(html`Edit: ${title}`)}<form novalidate ${on('submit', 'k36Save', slug, self)}>${line(
      'label',
      when,
      60,
    )}${line('title', title, 120)}${line(
      'short',
      short,
      200,
    )}<label class="field">The story (a blank line between paragraphs)<textarea name="body" rows="10" maxlength="20000">${body}</textarea></label><p class="mut">Write it in your own words. Do not copy sentences from books or websites; add the source instead.</p><button class="btn gold wide">Save</button></form>`,
    'sheet2',
  );
}

export const k36Save = (slug: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'body', async () => {
    // All four texts are gathered, changed or not; saveShared gets them along with the entry as it
    // was.
    const texts: HistoryTexts = {
      label: typed(form, 'label'),
      title: typed(form, 'title'),
      short: typed(form, 'short'),
      body: typed(form, 'body'),
    };
    // The function passed in does the sending, with the body that saveShared hands to it, and
    // returns true to report that the request went through.
    const saved = await saveShared(edited, texts, NAMES, async body => {
      await api('POST', `team/history/${slug}`, body);
      return true;
    });
    // Without a saved result the form stays open, so the typed text is not lost.
    if (!saved) return;
    // The sheet closes and the message appears before the reload is awaited, so a slow connection
    // does not hold them back.
    closeSheet('sheet2');
    toast(html`Saved`);
    await changed();
  });

/**
 * Submitting leads to k36PhotoGo, which reads the fields by the names given here: photo, caption
 * and by.
 */
export const k36Photo = (slug: string): void =>
  openSheet(
    html`${sheetHead(html`Add a slide`)}<form novalidate ${on(
      'submit',
      'k36PhotoGo',
      slug,
      self,
    )}><label class="field">Photo<input type="file" name="photo" accept="image/*"></label>${field(
      'text',
      'caption',
      'What it shows',
      { placeholder: 'e.g. A Zandrel door carved in the 1800s', enter: 'next' },
    )}${field('text', 'by', 'Photo by', {
      placeholder: 'Your name, or the owner who gave permission',
      more: html`maxlength="200"`,
    })}<p class="mut">Only your own photos, or ones you have written permission to use.</p><button class="btn gold wide">Upload</button></form>`,
    'sheet2',
  );

export function k36PhotoGo(slug: string, form: HTMLFormElement): Promise<void> | void {
  // A file input with nothing chosen has an empty list, which makes the photo undefined.
  const [photo] = input(form, 'photo').files!;
  // Stops before sendForm, so that nothing is sent without a picture.
  if (!photo) return fieldError(form, 'photo', 'Choose a photo');
  return sendForm(form, 'photo', async () => {
    const by = typed(form, 'by');
    const sent = new FormData();
    // The picture is made smaller before it is sent. This happens inside the function given to
    // sendForm, so a failure here is handled like one of the request.
    sent.set('photo', await smaller(photo));
    sent.set('caption', typed(form, 'caption'));
    // An empty name gives an empty credit rather than a bare “Photo: ”; “Town archive” becomes
    // “Photo: Town archive”.
    sent.set('credit', by && `Photo: ${by}`);
    await api('POST', `team/history/${slug}/photo`, sent);
    closeSheet('sheet2');
    toast(html`Slide added`);
    await changed();
  });
}

/** Sends a change and says what has come of it. */
async function decide(path: string, body: object, done: Html): Promise<void> {
  try {
    // A rejected request goes to changedMeanwhile first, which is given the reload to use. The
    // message of success follows only if that does not throw; otherwise the error is told below.
    await api('POST', path, body).catch(changedMeanwhile(changed));
    toast(done);
    await changed();
  } catch (error) {
    tell(error);
  }
}

/** `mark` is that of the entry which its person has read. */
export const k36Set = (slug: string, status: HistoryStatus, mark?: string): Promise<void> =>
  decide(
    `team/history/${slug}`,
    { status, mark: mark || undefined },
    status === 'ok' ? html`Approved: the public can see it now` : html`Back to check`,
  );

/**
 * The button is handed to sure, and nothing is sent unless that returns true. The text asks for a
 * second tap because this one step concerns all waiting entries.
 */
export async function k36ApproveAll(button?: HTMLElement): Promise<void> {
  if (sure(button, 'Tap again: everybody reads them then'))
    await decide('team/history-approve-all', {}, label('All approved'));
}
