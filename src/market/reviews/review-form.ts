/*
 * Draws one review form in the second sheet and sends what it holds. Three openers feed `open`,
 * each with its own key into `OPENINGS`; the key picks the wording and decides whether there is a
 * photo field, and it travels on in the form's handlers. A photo is uploaded as soon as it is
 * picked and leaves its URL in a hidden field, which sending reads later. Once a review has gone
 * through, the orders are read again, and so are the listing's reviews if the catalogue has it.
 */
import type { NewReview } from './types';
import './review-form.css';
import { upload } from '../../media/upload';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { reviewWord } from '../../places/orders/states';
import { reviewFields, reviewIn } from '../../places/reviews/review-fields';
import { needName } from '../../server/account/need-account';
import { noNetwork } from '../../server/requests/failure';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { loadReviews } from './review-box';

/** Saying how it was: one form, opened from a listing, from My trips and from My orders. */

interface Opening {
  send: Word;
  thanks: Word;
  /** The button that takes a photo, and what it says while one is sent, then, and when that failed. */
  photo?: [add: Word, sending: Word, added: Word, failed?: Word];
}

/**
 * `satisfies` checks each entry yet keeps the exact keys, so `From` is the union of these names.
 * An entry without `photo` gets a form without a photo field.
 */
const OPENINGS = {
  listing: {
    send: 'Post review',
    thanks: 'Asante! Review posted',
    photo: ['📷 Add photo', 'Uploading…', 'Photo added ✓'],
  },
  trips: { send: 'Send review', thanks: 'Thank you — your review is up' },
  orders: {
    send: 'Send review',
    thanks: 'Thank you. Your review is up.',
    photo: [
      'Add a photo of your own',
      'Uploading',
      'Photo added. Tap to change it.',
      'The photo did not upload. Tap to try again.',
    ],
  },
} satisfies Record<string, Opening>;

type From = keyof typeof OPENINGS;

/**
 * The hidden input is found again by its name `photo`, and progress is written into the `status`
 * span; both names are used by the handlers below.
 */
const photoField = (from: From, [add]: NonNullable<Opening['photo']>): Html =>
  html`<input type="hidden" name="photo">${filePicker('image', html`<span role="status">${label(add)}</span>`, on('change', 'revPhotoPicked', from, self))}`;

function open(from: From, item: number, title: Html, sub?: string, stars = 5): void {
  const { send, photo }: Opening = OPENINGS[from];
  openSheet(
    html`${sheetHead(title, { sub })}<form class="rv-f" novalidate ${on('submit', 'sendReview', from, item, self)}>${reviewFields(stars)}${
      photo && photoField(from, photo)
    }<button class="btn gold wide">${label(send)}</button></form>`,
    'sheet2',
  );
}

/**
 * Takes the app id, but the review is sent under the server's number, so a listing without one
 * opens nothing.
 */
export function openReview(id: string): void {
  const item = v30Item(id);
  if (item?.srvId && needName(call('openReview', id)))
    open('listing', item.srvId, html`Review · ${item.name}`);
}

/**
 * Here `id` is already the server's number. A listing that is not in the catalogue still gets its
 * form, just without a name under the title.
 */
export function v42Review(id: number): void {
  if (needName(call('v42Review', id))) open('trips', id, html`Your review`, itemBySrv(id)?.name);
}

export function k27Review(code: string): void {
  const [order] = ordersWith([code]);
  if (!order) return;
  const title = label(reviewWord(order, 'How was it?'));
  // Someone who was let down starts with no stars chosen instead of the usual five.
  open('orders', order.item.id, title, order.item.title, order.let_down ? 0 : 5);
}

/** Sends the picked photo at once; the review waits for it. */
export async function revPhotoPicked(from: From, picker: HTMLInputElement): Promise<void> {
  const file = picker.files?.[0];
  const [, sending, added, failed] = (OPENINGS[from] as Opening).photo!;
  if (!file) return;
  const form = picker.form!;
  const button = form.querySelector<HTMLButtonElement>('.btn.wide')!;
  const say = (text: Html): void => draw(form.querySelector('[role="status"]'), text);
  // The send button rests during the upload, or the review could leave without its photo.
  button.disabled = true;
  say(label(sending));
  try {
    input(form, 'photo').value = (await upload(file)).url;
    say(label(added));
  } catch (error) {
    // A failed second pick also drops the photo that was uploaded before it, so the field agrees
    // with the message shown.
    input(form, 'photo').value = '';
    // The opening's own words are used only when it has some and the network was missing;
    // otherwise the reason from `tell` is shown.
    tell(error, why => say(failed && noNetwork(error) ? label(failed) : why));
  } finally {
    button.disabled = false;
    // A browser reports no change when the same file is picked twice, so the picker is emptied to
    // let a retry through.
    picker.value = '';
  }
}

export const sendReview = (from: From, item: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'body', async () => {
    // A form without a photo field gives null here and an unused one gives empty text; in both
    // cases `photo` is left out of the body.
    const photo = (form.elements.namedItem('photo') as HTMLInputElement | null)?.value;
    const { stars, body } = reviewIn(form);
    const review: NewReview = {
      item_id: item,
      rating: stars,
      body,
      ...(photo && { photo }),
    };
    // Without a truthy answer the sheet stays open, with everything that was typed still in it.
    if (!(await oneTap('reviews', review))) return;
    closeSheetOf(form);
    toast(html`${label(OPENINGS[from].thanks)}`);
    const shown = itemBySrv(item);
    if (shown) void loadReviews(shown);
    void lookAtOrders();
  });
