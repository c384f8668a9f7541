/*
 * Shows the replies to a post in a sheet and sends new ones. k30Replies draws the sheet and read
 * fills its list; stickers, words and photos all go out through send, which then raises the count
 * and reads the list again. A photo is uploaded as soon as it is picked, and its address waits in
 * K30.rph until k30Send takes it along. While `uploading` is true k30Send refuses, so a reply
 * cannot leave without its photo.
 */
import './replies.css';
import { upload } from '../../media/upload';
import { LETTERS } from '../../places/limits';
import { needName } from '../../server/account/need-account';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ago } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html, join } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { typedAgain } from '../../shell/sheets/unsent';
import { toast } from '../../shell/toast';
import { authorName, k30Av, k30Redraw } from '../feed/card';
import { STICKERS, type Sticker } from '../kinds';
import { K30, k30Find } from '../state';
import type { PostReply, Replies } from '../types';
import { why } from '../why';
import { k30St } from './stickers';

/** What people answer to a post: words, a photo or a sticker. */

const TO_CHOOSE = 44;
/**
 * Both are sizes in px for k30St: 44 in the bar to choose from, 72 in a reply.
 */
const SAID = 72;

/** Opens the replies to a post. */
export function k30Replies(id: number): void {
  // Whoever signed in to send their reply finds it as they wrote it.
  if (document.querySelector(`.sheet.on #k30rl[data-post="${id}"]`)) return void read(id);
  // K30.rph outlives the sheet, so a photo left from one post would otherwise go out with a reply
  // to another.
  K30.rph = '';
  openSheet(
    html`${sheetHead(html`Replies`)}<div id="k30rl" data-post="${id}"><p class="k30ld">…</p></div><div id="k30rph"></div><div id="k30sb" hidden>${STICKERS.map(
      sticker => html`<button ${tap('k30Stick', id, sticker)}>${k30St(sticker, TO_CHOOSE)}</button>`,
    )}</div><form class="k30rf" ${on('submit', 'k30Send', id)}><button type="button" class="x-ib" aria-label="Stickers" ${tap(
      'showStickers',
    )}>${ki('smile')}</button><label class="x-ib"><input type="file" accept="image/*" aria-label="Add a photo" ${on(
      'change',
      'k30RPhoto',
      self,
    )}>${ki('camera')}</label><input id="k30rt" maxlength="${LETTERS.reply}" aria-label="Write a reply" placeholder="Write a reply" autocomplete="off" enterkeyhint="send"><button class="k30go" aria-label="Send">${IGI.send()}</button></form>`,
  );
  void read(id);
}

/** Shows the replies, while their sheet is open. */
async function read(id: number): Promise<void> {
  // The list is looked up by its post when the answer is there: one for post 5 that comes late
  // does not land in the sheet of post 7.
  const show = (markup: Html): void => draw(document.querySelector(`#k30rl[data-post="${id}"]`), markup);
  try {
    const { replies } = await api<Replies>('GET', `posts/${id}/replies`);
    show(
      replies.length
        ? join(replies.map(row))
        : html`<p class="k30ld">No replies yet. Say something kind.</p>`,
    );
  } catch (error) {
    show(html`<p class="k30ld">${why(error, html`No signal — try again in a moment`)}</p>`);
  }
}

/**
 * Each part is left out when it is empty; k30St does the same for a reply without a sticker.
 */
const row = ({ user, body, sticker, photo, at }: PostReply): Html =>
  html`<article class="k30r">${k30Av(user)}<div><p><b class="no-sw">${authorName(user)}</b> <small>${ago(at)} ago</small></p>${
    body && html`<p class="no-sw" dir="auto">${body}</p>`
  }${k30St(sticker, SAID)}${photo && html`<img class="k30rp" src="${img(photo)}" alt="" loading="lazy">`}</div></article>`;

export function showStickers(): void {
  const bar = $('k30sb');
  if (bar) bar.hidden = !bar.hidden;
}

// ---- the photo of the next reply ----

let uploading = false;

export async function k30RPhoto(field: HTMLInputElement): Promise<void> {
  const [file] = field.files ?? [];
  const preview = $('k30rph');
  // One upload at a time: a file picked while another is under way is not taken.
  if (!file || !preview || uploading) return;
  if (SV.on && !SV.user) return void run(call('openAccount', 'in'));
  toast(html`Uploading…`);
  // Set before the first wait, so that a tap on Send right after picking already meets it.
  uploading = true;
  try {
    const { url } = await upload(file);
    // The sheet may show another post by now.
    if (!preview.isConnected) return;
    K30.rph = url;
    draw(
      preview,
      html`<img src="${img(url)}" alt="" width="64" height="64"><button aria-label="Remove" ${tap('dropReplyPhoto')}>✕</button>`,
    );
  } catch (error) {
    tell(error);
  } finally {
    // Runs also after an error and after the early return above; a flag left true would block
    // photos and words alike.
    uploading = false;
    // With the field empty, picking the same file again counts as a change.
    field.value = '';
  }
}

export function dropReplyPhoto(): void {
  K30.rph = '';
  clear($('k30rph'));
}

// ---- sending ----

/** True once the server has it. */
async function send(
  id: number,
  reply: { sticker: Sticker } | { body: string; photo: string },
): Promise<boolean> {
  // Once the name is there, k30Replies runs again; it finds this sheet still open and reads the
  // list without drawing the sheet anew.
  if (!needName(call('k30Replies', id))) return false;
  try {
    // No answer means not sent: false goes back and the caller leaves the words and the photo
    // alone.
    if (!(await oneTap(`posts/${id}/replies`, reply))) return false;
  } catch (error) {
    tell(error);
    return false;
  }
  k30Bump(id);
  // The caller does not wait for the list. Scrolling does, since only the drawn list has the
  // height that includes the new reply.
  void read(id).then(() => {
    const list = $('k30rl');
    list?.scrollTo({ top: list.scrollHeight });
  });
  return true;
}

/** One more reply to a post. */
function k30Bump(id: number): void {
  const post = k30Find(id);
  if (post) post.comments++;
  k30Redraw(id);
}

/**
 * Words and a photo that are being prepared stay for the next reply; only the bar closes, and only
 * after success.
 */
export async function k30Stick(id: number, sticker: Sticker): Promise<void> {
  if (await send(id, { sticker })) $('k30sb')?.toggleAttribute('hidden', true);
}

export async function k30Send(id: number): Promise<void> {
  if (uploading) return toast(html`Wait, still uploading…`);
  const field = $<HTMLInputElement>('k30rt')!;
  // Noted before the wait, to compare with afterwards. If 'Hi' is sent and the field says 'Hi
  // there' by the time the answer comes, it is not emptied.
  const [body, photo] = [field.value.trim(), K30.rph];
  if (!body && !photo) return;
  if (!(await send(id, { body, photo }))) return void typedAgain(field);
  // Somebody may have written on meanwhile.
  if (field.value.trim() === body) field.value = '';
  // A photo picked during the sending has another address and stays for the next reply.
  if (K30.rph === photo) dropReplyPhoto();
}
