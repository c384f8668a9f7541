/*
 * Draws the wizard's step for photos and films, as five parts that each sit in a div with an id of
 * their own. The whole step is drawn once by markup; after that drawMedia and drawClips replace
 * single parts by id while uploads go on. What they show comes from two places: the draft holds
 * what has been uploaded, and lineOf(draft) holds what waits, was refused or needs a warning.
 * Buttons carry only an action's name and a position, so a list must be drawn anew whenever it
 * changes.
 */
import './media.css';
import { MOST_CLIPS, MOST_PHOTOS } from '../../places/limits';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { QZVid } from '../../shell/storage/light-copies';
import { qzwKind } from '../catalog';
import { qzwSess, shows } from '../state';
import type { StepView } from '../steps/step-view';
import type { ListingDraft } from '../types';
import { captions, qzwCapLoad } from './captions';
import { preview } from './previews';
import { thumb } from './thumb';
import { qzwPhotoTips } from './tips';
import { lineOf, type Outgoing, waitingPhotos } from './waiting';

/** Step 5: photos and short films. Its parts are drawn anew by themselves, so that nothing typed is lost. */

const PARTS: [id: string, draw: (draft: ListingDraft) => Html | false][] = [
  ['qzwWarn', warnings],
  ['qzwPhotos', photos],
  ['qzwTips', tips],
  ['qzwClips', clips],
  ['qzwCaps', captions],
];

/**
 * Used for the first drawing and for every later one, so the id stays the same. A part with
 * nothing to show still leaves its div, where a later drawing can go.
 */
const part = ([id, draw]: (typeof PARTS)[number], draft: ListingDraft): Html =>
  html`<div id="${id}">${draw(draft)}</div>`;

const markup = (draft: ListingDraft): Html =>
  html`<h2>Photos and videos</h2><p class="mut">Up to ${MOST_PHOTOS} photos and ${MOST_CLIPS} short videos. They are shrunk on your phone first, so they upload fast. The first photo is the cover.</p>${PARTS.map(
    one => part(one, draft),
  )}`;

/** Shows what has changed among the photos and films of a draft, where they can be seen. */
export function drawMedia(draft: ListingDraft): void {
  // Uploads go on for drafts that are not open, and they call this too; without the check they
  // would draw over another draft's step.
  if (!shows(draft, 5)) return;
  for (const one of PARTS) redraw($(one[0]), part(one, draft));
  void qzwCapLoad();
}

/**
 * Leaves the other parts alone while a film tells how it gets on, so that captions being typed are
 * not touched.
 */
export function drawClips(draft: ListingDraft): void {
  if (shows(draft, 5)) redraw($('qzwClips'), part(['qzwClips', clips], draft));
}

function warnings(draft: ListingDraft): Html {
  // The same warning can come from several photos; keyed by its text it is shown once, at the
  // place where it first came up.
  const all = new Map(lineOf(draft).warnings.map(text => [text.text, text]));
  return html`${all.size > 0 && html`<div class="ck-e" role="status">${[...all.values()].map(text => html`<p>${text}</p>`)}</div>`}`;
}

// ---- photos ----

function photos(draft: ListingDraft): Html {
  const { photos } = draft;
  const waiting = waitingPhotos(draft);
  // Waiting photos count as well, though the heading counts only uploaded ones: with 2 uploaded
  // and 3 waiting it says 2, while 5 places are taken. Refused ones take no place.
  const room = photos.length + waiting.length < MOST_PHOTOS;
  return html`<h3>Photos (${photos.length}/${MOST_PHOTOS})</h3><div class="qzw-ph">${photos.map((photo, at) =>
    tile(photo, at, photos.length - 1),
  )}${waiting.map(onItsWay)}${lineOf(draft).refused.map(notTaken)}</div>${
    room &&
    html`<div class="x-buttons">${filePicker('image', html`＋ Add photos`, html`name="photos" ${on('change', 'qzwAddPh', self)}`, { many: true })}</div>`
  }<p class="mut">Tips: daylight, the phone held level, the best view first. Wide rooms, tidy beds, people enjoying it.</p>`;
}

/**
 * The cover has no buttons for cover or earlier, and the last photo none for later. A single photo
 * is both, so it can only be removed.
 */
const tile = (photo: string, at: number, last: number): Html =>
  html`<figure>${thumb(photo)}${at === 0 && html`<b>Cover</b>`}${dropTile(photoNo(at), tap('qzwPh', at, 'del'))}<figcaption>${
    at > 0 &&
    html`<button title="Make it the cover" aria-label="Make it the cover: ${photoNo(at)}" ${tap('qzwPh', at, 'cover')}>★</button><button aria-label="Earlier: ${photoNo(at)}" ${tap('qzwPh', at, 'left')}>◀</button>`
  }${at < last && html`<button aria-label="Later: ${photoNo(at)}" ${tap('qzwPh', at, 'right')}>▶</button>`}</figcaption></figure>`;

const onItsWay = (one: Outgoing): Html => html`<figure class="way">${small(one)}<b>On its way…</b></figure>`;

/**
 * The position is the one in the line's refused list, where qzwLeaveOut looks it up, so that list
 * has to be drawn whole and in order.
 */
const notTaken = (one: Outgoing, at: number): Html =>
  html`<figure class="way">${small(one)}<b>Not taken</b>${dropTile(html`${one.name}`, tap('qzwLeaveOut', at))}</figure>`;

function small(one: Outgoing): Html {
  // There is none until showAll has made it and draws again, or when the phone cannot draw the
  // photo; the empty element stands in its place.
  const picture = preview(one);
  return picture ? html`<img src="${picture}" alt="">` : html`<i></i>`;
}

function tips({ kind, photos }: ListingDraft): Html {
  const spec = qzwKind(kind);
  // Measurements come from the open session, where sendOne puts them under the photo's url. Photos
  // without any are judged by their number alone.
  const all = qzwPhotoTips(spec?.S.key, photos, qzwSess?.meta ?? {});
  return html`${all.length > 0 && html`<div class="ck-e"><b>Photo tips for this listing</b>${all.map(tip => html`<p>• ${tip}</p>`)}</div>`}`;
}

// ---- films ----

function clips(draft: ListingDraft): Html {
  const { clips, share_reels: shared } = draft;
  const { film, filmFailed, list } = lineOf(draft);
  // After a failure the film's text stays as the message, but the picker comes back. The list is
  // asked too, because a film that lets photos go first may have no text yet.
  const busy = (film !== undefined && !filmFailed) || list.some(one => one.film);
  // With a poster nothing of a film is loaded before it is played; without one, the browser is
  // asked for its metadata. The box for sharing appears only when the draft has a value for it:
  // false shows it unticked, null not at all.
  return html`<h3>Videos — reels (${clips.length}/${MOST_CLIPS})</h3><p class="mut">Made into 9:16 reels (720 × 1280), 30 seconds at most. A wide video gets a soft blurred background.</p>${
    clips.length > 0 &&
    html`<div class="qzw-ph">${clips.map(
      ({ url, poster }, at) =>
        html`<figure class="clip"><video src="${QZVid(img(url))}" ${poster && html`poster="${img(poster)}"`} preload="${
          poster ? 'none' : 'metadata'
        }" muted playsinline controls></video><button class="btn" ${tap('qzwClipDel', at)}>✕ Remove</button></figure>`,
    )}</div>`
  }${
    clips.length < MOST_CLIPS &&
    !busy &&
    html`<div class="x-buttons">${filePicker('video', html`＋ Add a video`, on('change', 'qzwAddVid', self))}</div>`
  }<p id="qzwVidS" class="${filmFailed && 'bad'}" role="status" ${busy && html`aria-busy="true"`}>${film}</p>${
    shared != null &&
    html`<label class="check"><input type="checkbox" ${shared && html`checked`} ${on('change', 'qzwShareReels', self)}><span>Marhalo Zandrel may feature our videos — the <b>Zandrel reel of the week</b> wins a free week in Top Picks.</span></label>`
  }`;
}

export const mediaStep: StepView = {
  asks: ['photos', 'clips', 'share_reels', 'Photos'],
  markup,
  // Captions are loaded once the step's markup is on the page, as drawMedia does after each
  // redraw.
  drawn: () => void qzwCapLoad(),
};
