/*
 * Lets people change the words and media of a post that exists already. cmEdit puts a working copy
 * and the starting values into CM.edit; the tile row of media-row.ts works on that copy and has
 * cmEditPre redraw it. keepMedia stores the media on the phone as long as they differ from the
 * start. cmEditSave sends the changes through saveShared and drops the stored media only after
 * success.
 */
import './compose.css';
import { LETTERS } from '../../places/limits';
import { keptDraft } from '../../server/account/kept-draft';
import { type Names, photosText, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet, shownPart } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { loadPosts } from '../feed/load';
import { CM, k30Find } from '../state';
import type { PostDraft, SentMedia } from '../types';
import { cmAgain, cmPickers, cmRow, drawRow } from './media-row';
import { sentMedia, takeOut, uploading } from './uploads';

const phone = keptDraft<SentMedia[]>('qz-media');

/** Changing a post: its words, pictures and films. */
export function cmEdit(id: number): void {
  const post = k30Find(id);
  if (!post) return;
  const { body, media, mark } = post;
  // Each media object is copied, so uploads and removals do not touch the post itself before it is
  // saved. Media kept from an earlier try win over the post's own, while from still holds the post
  // as it is now.
  CM.edit = {
    id,
    media: (phone.begin(id) ?? media).map(one => ({ ...one })),
    from: { body, media: sentMedia(media), mark },
  };
  // The first line break after the tag is not part of the text.
  openSheet(
    html`${sheetHead(html`✏️ Edit post`)}<form novalidate ${on('submit', 'cmEditSave', id, self)}><textarea id="ceTxt" name="body" rows="4" maxlength="${LETTERS.post}" dir="auto" aria-label="Your words">\n${post.body}</textarea>${cmRow(
      'ceMedia',
    )}<div class="k30bar" data-keeps>${cmPickers('ceMedia')}</div>${phone.line()}<button class="btn gold wide">Save</button></form>`,
  );
  keepMedia();
}

export function cmEditPre(): void {
  drawRow('ceMedia');
  // The last upload may end after its post was left.
  if (shownPart('ceMedia')) keepMedia();
}

/** Words are kept like those of any form. */
function keepMedia(): void {
  const { media, from } = CM.edit!;
  const sent = sentMedia(media);
  // Compared as text, so order counts too. Taking one of three photos out keeps the other two on
  // the phone; a list equal to the start clears what was kept.
  if (media.some(({ url }) => !url) || JSON.stringify(sent) !== JSON.stringify(from.media)) phone.keep(sent);
  else phone.done();
}

export function cmEditRm(at: number): void {
  const { media } = CM.edit!;
  takeOut(media, media[at]);
  cmEditPre();
}

const NAMES: Names<Pick<PostDraft, 'body' | 'media'>> = {
  body: 'Words',
  media: ['Photos', photosText],
};

export async function cmEditSave(id: number, form: HTMLFormElement): Promise<void> {
  const { edit } = CM;
  // CM holds one edit at a time, and a form of another post must not save it.
  if (edit?.id !== id) return;
  if (uploading(edit.media)) {
    void cmAgain('ceMedia');
    return toast(html`Wait — still uploading…`);
  }
  const words = input(form, 'body');
  // Words typed during the request would not be part of it, so the field is locked until sendForm
  // is through.
  words.readOnly = true;
  await sendForm(form, 'body', async () => {
    const { from, media } = edit;
    const changes = { body: words.value, media: sentMedia(media) };
    const saved = await saveShared(from, changes, NAMES, async sent => {
      await api('PATCH', `posts/${id}`, sent);
      return true;
    });
    // Without a save, the sheet and the kept media stay for another try.
    if (!saved) return false;
    phone.done();
    closeSheetOf(form);
    toast(html`✅ Updated`);
    loadPosts();
  });
  words.readOnly = false;
}
