/*
 * Holds the advert being edited, builds the full form for it and saves it; the shorter promotion
 * sheet uses the same state and helpers. edit must run before a form is built, because begins and
 * slot read `edited`. Words and ticks live in the form until it is sent, while pictures and films
 * change `edited` as soon as they are uploaded or removed. v345Save joins both into one body, and
 * savePromo compares it with the copy that the form carries.
 */
import type { SentMedia } from '../../media/editor/send';
import { cmUploadVideo } from '../../media/upload-video';
import { changesIn, type Name, onePhoto, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { draw, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ADVERT_ACTION, SPACE_KEYS } from '../kinds';
import type { Space, TeamPromotion } from '../types';
import { advertsChanged, V345 } from './adverts';
import { V345_SPACES, v345Where } from './tables';

/** The team writes an advert, and says where and when it shows. */

type Media = 'image' | 'clip';

/** The advert that is edited, as it was read, and its media. */
export const edited = { id: 0, image: '', clip: '', from: {} as Partial<TeamPromotion> };

/** Makes this advert the edited one; nothing for a new one. */
export const edit = (from: Partial<TeamPromotion> = {}): void => {
  // The media are taken out of `from` because they change during editing, while `from` stays as it
  // was read. After a removal `edited.image` is empty and `from.image` still has the old path,
  // which is how the change is noticed.
  const { id = 0, image = '', clip = '' } = from;
  Object.assign(edited, { id, image, clip, from });
};

/**
 * Covers both editors: label, emoji, colours, order and pin come from the promotion sheet. Where
 * an entry is a pair, its function turns the stored value into something readable.
 */
const NAMES: Record<string, Name<never>> = {
  name: 'Its name (for the team)',
  advertiser: 'Advertiser',
  title: 'Headline',
  line: 'One line',
  offer: 'The offer (optional)',
  cta: 'Button',
  action: 'What the button opens',
  places: ['Where it shows', (places: string[]) => v345Where({ places })],
  image: ['Photo', onePhoto],
  clip: ['Video', (path: string) => path && html`Video added ✓`],
  starts: ['Starts', nice],
  ends: ['Ends', nice],
  paid_flag: ['Paid', (paid: number) => (paid ? html`Yes` : html`No`)],
  status: ['Live|advert', (status: string) => (status === 'live' ? html`Yes` : html`No`)],
  tag: 'Label',
  emoji: 'Emoji (no picture)',
  color1: 'Colour 1',
  color2: 'Colour 2',
  sort: 'Order|place',
  pinned: 'Pin first',
};

/** What the button opens may be gone. */
export const wrongField = (status: number): string => (status === 404 ? 'action' : 'title');

/** On the form: what it begins with. Words of another day come back with theirs. */
export const begins = (): Html => html`data-from="${JSON.stringify(edited.from)}"`;

/** Saves what an editor holds; false when its person went back to it. */
export async function savePromo(form: HTMLFormElement, id: number, body: object): Promise<boolean> {
  // Read from the form and not from `edited`, which may belong to another advert by now. A form
  // without begins() has nothing to parse here and throws.
  const from: Partial<TeamPromotion> = JSON.parse(form.dataset.from!);
  const saved = await saveShared(from, body, NAMES as Record<never, never>, async sent => {
    // An id of 0 means a new advert, which is posted whole. For an existing one changesIn works
    // out the body from what was read and what is to be sent.
    await (id
      ? api('PATCH', `team/promos/${id}`, changesIn(from, { ...sent }))
      : oneTap('team/promos', body));
    return true;
  });
  // The callback returns true after the request, so any other result of saveShared means that
  // nothing was saved here.
  return saved === true;
}

export const text = (
  name: keyof TeamPromotion & string,
  title: Word,
  longest: number,
  value = '',
  placeholder?: Word,
): Html =>
  field('text', name, title, { value, placeholder, enter: 'next', more: html`maxlength="${longest}"` });

export const dayField = (name: 'starts' | 'ends', title: Word, value = ''): Html =>
  html`<label class="field">${label(title)}<input type="date" name="${name}" value="${value}"></label>`;

const tick = (name: string, ticked: boolean, title: Html): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${ticked && 'checked'}> ${title}</label>`;

const MEDIA: Record<Media, [title: Word, choose: Word]> = {
  image: ['Picture (the still, also the video’s first frame)', 'Choose a picture'],
  clip: ['Video (MP4, 8–15 seconds, under 4 MB)', 'Choose a video'],
};

/**
 * The id on the outer element is what showMedia looks for when it draws the slot again, so the two
 * must agree.
 */
export function slot(what: Media): Html {
  const [title, choose] = MEDIA[what];
  const there = edited[what];
  const shown = what === 'image' ? html`<img src="${img(there)}" alt="">` : html`Video added ✓`;
  return html`<div class="field ad-f" id="ad-${what}">${label(title)}<p>${there ? shown : html`None`}${
    there && html`<button type="button" class="link" ${tap('adWithout', what)}>Remove</button>`
  }</p>${filePicker(what === 'image' ? 'image' : 'video', label(choose), on('change', 'v345Up', self, what), {
    look: 'btn wide',
  })}</div>`;
}

export function v345Edit(id: number): void {
  // For a new advert the id is 0, nothing is found, and the form starts from an empty object.
  const one: Partial<TeamPromotion> = V345.P.find(promo => promo.id === id) ?? {};
  const { places = [] } = one;
  // The default button text goes into the starting copy as well as the field. If the stored text
  // is empty, both sides then say "Book now", and an untouched form does not count as a change.
  edit({ ...one, cta: one.cta || 'Book now' });
  openSheet(
    html`${sheetHead(id ? html`Edit the advert` : html`New advert`)}<form novalidate ${begins()} ${on('submit', 'v345Save', self, id)}>${text(
      'name',
      'Its name (for the team)',
      80,
      one.name,
    )}${text('advertiser', 'Advertiser', 80, one.advertiser, 'Leave empty for our own notices')}${text(
      'title',
      'Headline',
      80,
      one.title,
    )}${text('line', 'One line', 140, one.line)}${text('offer', 'The offer (optional)', 140, one.offer)}<div class="ad-two">${text(
      'cta',
      'Button',
      24,
      one.cta || 'Book now',
    )}${text('action', 'What the button opens', 300, one.action)}</div><p class="mut">item:N opens a listing, shop:name a business, event:N an event, url: a web page.</p><fieldset class="ad-w"><legend>Where it shows</legend>${SPACE_KEYS.map(
      key => tick(`in-${key}`, places.includes(key), label(V345_SPACES[key][0])),
    )}<p class="mut">With none ticked it shows in every space.</p></fieldset>${slot('image')}${slot('clip')}<div class="ad-two">${dayField('starts', 'Starts', one.starts)}${dayField(
      'ends',
      'Ends',
      one.ends,
    )}</div>${tick('paid', one.paid === true, html`A paid advert (shows the small “Ad” mark)`)}${tick(
      'live',
      one.status !== 'hidden',
      label('Live|advert'),
    )}<button class="btn gold wide" data-main>Save</button></form>`,
  );
}

/**
 * In bytes, and for films alone; a file of exactly this size still passes.
 */
const HEAVIEST = 15_000_000;

/** Pixels along its longer side. */
const PICTURE = 1400;

/** A picture is cropped and brightened before anybody sees it; at first it keeps its own shape. */
const inEditor = (file: File): Promise<SentMedia | undefined> =>
  import('../../media/editor/send').then(({ editAndSend }) =>
    editAndSend(file, { ratio: 'orig', long: PICTURE }),
  );

/** Sends the chosen picture or film and shows it in its place. */
export async function v345Up(chosen: HTMLInputElement, what: Media): Promise<void> {
  // Closing the picker without a choice leaves no file.
  const file = chosen.files?.[0];
  if (!file) return;
  if (what === 'clip' && file.size > HEAVIEST)
    return toast(html`That video is too big — under 4 MB is best, 15 MB at most`, 4000);
  const place = chosen.closest<HTMLElement>('.ad-f')!;
  // Remembered before the wait, to compare with `edited` afterwards. Two new adverts both have id
  // 0, so the check below also asks whether this slot is still on the page.
  const { id } = edited;
  draw(place.querySelector('p'), html`<span role="status">Uploading…</span>`);
  try {
    // The kind of the answer decides where it goes, not the slot that was used. A film's poster
    // fills the picture when there is none yet, and a picture already chosen stays. If nothing
    // comes back, `edited` is left alone.
    const sent = await (what === 'clip' ? cmUploadVideo(file) : inEditor(file));
    // Another advert may be open by now.
    if (edited.id !== id || !place.isConnected) return;
    // A picture may have been set in motion.
    if (sent?.kind === 'video')
      Object.assign(edited, { clip: sent.url, image: edited.image || (sent.poster ?? '') });
    else if (sent) edited.image = sent.url;
  } catch (error) {
    tell(error);
  }
  // Also reached after an error or an empty answer, so that "Uploading…" gives way to what was
  // there before.
  showMedia();
}

export function adWithout(what: Media): void {
  // Nothing is sent yet; the removal reaches the server when the form is saved.
  edited[what] = '';
  showMedia();
}

function showMedia(): void {
  // Both slots are drawn because one upload can change both, as a film with its poster does.
  for (const what of ['image', 'clip'] as const) redraw(document.getElementById(`ad-${what}`), slot(what));
}

/** An advert whose space is gone shows nowhere, and has none ticked: so it stays until somebody ticks one. */
function placesFrom(chosen: Space[]): string[] {
  // Only known spaces are compared. With places ['old'] and nothing ticked, both sides agree on
  // every key and ['old'] is kept; sending the empty choice instead would show the advert in every
  // space. As soon as one tick differs, the ticked ones replace the whole list.
  const { places = [] } = edited.from;
  const isSame = SPACE_KEYS.every(key => places.includes(key) === chosen.includes(key));
  return isSame ? places : chosen;
}

export function v345Save(form: HTMLFormElement, id: number): Promise<void> | void {
  const one = (name: string): string => typed(form, name);
  const ticked = (name: string): boolean => input(form, name).checked;
  // The first field that fails ends the check, before anything is sent.
  if (!one('title')) return fieldError(form, 'title', 'Give it a headline');
  if (!one('action')) return fieldError(form, 'action', 'Say what the button opens');
  if (!ADVERT_ACTION.test(one('action'))) return fieldError(form, 'action', 'An advert cannot open this');
  // Taken at the moment of saving, so an upload still on its way is not part of this body.
  const { image, clip } = edited;
  const body = {
    name: one('name'),
    advertiser: one('advertiser'),
    title: one('title'),
    line: one('line'),
    offer: one('offer'),
    cta: one('cta') || 'Book now',
    action: one('action'),
    image,
    clip,
    places: placesFrom(SPACE_KEYS.filter(key => ticked(`in-${key}`))),
    starts: one('starts'),
    ends: one('ends'),
    paid_flag: Number(ticked('paid')),
    status: ticked('live') ? 'live' : 'hidden',
  };
  // When savePromo says false the sheet stays open with its words. Otherwise it closes first, and
  // the screen behind it is read anew.
  return sendForm(form, wrongField, async () => {
    if (!(await savePromo(form, id, body))) return;
    closeSheetOf(form);
    toast(html`Saved`);
    await advertsChanged();
  });
}
