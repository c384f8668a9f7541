import { keptEach } from '../../server/account/kept';
import type { Beginner } from '../../server/account/person';
import { savesEach } from '../../server/account/saves-itself';
import { whyRefused } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tellLater } from '../../server/requests/not-taken';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { errorUnder } from '../../shell/parts/form';
import { k29T } from '../../shell/text/words';
import type { ListingDraft } from '../types';
import { thumb } from './thumb';

/** A few words under each photo. They belong to the photo: two listings that show it share them. */

/** What the server calls a photo: the path of its address. */
const qzwMediaPath = (address: string): string =>
  URL.canParse(address) ? new URL(address).pathname : address;

export const captions = ({ photos }: ListingDraft): Html | false =>
  photos.length > 0 &&
  html`<h3>Describe your photos</h3><p class="mut">A few words under each photo, e.g. “Plunge pool”, “Main bedroom”, “Dhow under sail”. Saved as you type.</p>${photos.map(
    photo =>
      html`<label class="qzw-cap">${thumb(photo)}<input maxlength="120" aria-label="What does this photo show?" placeholder="What does this photo show?" data-photo="${qzwMediaPath(
        photo,
      )}" ${on('input', 'qzwCapType', self)}></label>`,
  )}<button class="btn" ${tap('qzwCapAI', self)}>✨ Suggest descriptions</button>`;

const fields = (): HTMLInputElement[] => [
  ...document.querySelectorAll<HTMLInputElement>('#qzwCaps input[data-photo]'),
];
const pathOf = (field: HTMLInputElement): string => field.dataset.photo!;
const isEmpty = ({ value }: HTMLInputElement): boolean => value.trim() === '';

type Captions = Record<string, string>;

/** What each photo says, as far as the server has told or taken it. */
const known: Captions = {};

/** What it does not have yet: that outlives a lost signal and an ended page. */
const phoneOf = (by?: Beginner) => keptEach<string>('qzw-captions', by);

/** Fills the fields that are still empty. */
function fill(found: Captions): HTMLInputElement[] {
  const filled = fields().filter(field => isEmpty(field) && found[pathOf(field)]);
  for (const field of filled) field.value = found[pathOf(field)]!;
  return filled;
}

export async function qzwCapLoad(): Promise<void> {
  // What was typed or cleared is newer.
  const fillKnown = () => fill({ ...known, ...phoneOf().all() });
  fillKnown();
  const paths = fields().filter(isEmpty).map(pathOf);
  if (!paths.length) return;
  const found = await api<Captions>('GET', `media/caps?u=${encodeURIComponent(paths.join(','))}`).catch(
    () => ({}),
  );
  for (const [path, text] of Object.entries(found)) known[path] ??= text;
  fillKnown();
}

/** After the last key, ms. */
const PAUSE = 700;

export function qzwCapType(field: HTMLInputElement): void {
  const path = pathOf(field);
  phoneOf().put(path, field.value.trim());
  field.classList.remove('kept', 'lost');
  saving().soon(PAUSE);
}

function look(path: string, now: 'kept' | 'lost', why?: string): void {
  const field = fields().find(one => pathOf(one) === path);
  field?.classList.remove('kept', 'lost');
  field?.classList.add(now);
  if (field && why) errorUnder(field, field.parentElement!, html`${why}`);
}

const saving = savesEach(phoneOf, save, path => look(path, 'lost'));

/** What was typed without signal goes out. */
export const sendCaptions = (): Promise<boolean> => saving().now();

async function save(path: string, by: Beginner): Promise<void> {
  const phone = phoneOf(by);
  const text = phone.of(path)!;
  const why = await whyRefused(api('PUT', 'media/caps', { caps: { [path]: text } }));
  if (!why) known[path] = text;
  // What was typed meanwhile goes next.
  if (phone.of(path) !== text) return;
  phone.put(path);
  look(path, why ? 'lost' : 'kept', why);
  // Its words stay there, also when nobody sees the photo.
  await tellLater(path, k29T('What does this photo show?'), [text], why, by);
}

const MOST = 8;

export async function qzwCapAI(button: HTMLButtonElement): Promise<void> {
  const urls = fields().filter(isEmpty).map(pathOf).slice(0, MOST);
  if (!urls.length) return;
  button.disabled = true;
  draw(button, html`✨ Looking at the photos…`);
  try {
    const answer = await api<{ captions: Captions }>('POST', 'media/caps/ai', { urls });
    for (const field of fill(answer.captions)) qzwCapType(field);
    draw(button, html`✨ Check them, then they are saved`);
  } catch (error) {
    button.disabled = false;
    draw(button, html`✨ Suggest descriptions`);
    tell(error);
  }
}
