/*
 * Puts up the form in which a fisherman announces a catch, and sends it for the chosen business.
 * The picture is kept in this module and not in the form: fishPost empties it, fishPhotoGo fills
 * it once a file is chosen, and fishPostGo sends it with the typed fields. A new form therefore
 * has to be opened through fishPost. After a successful post the list of catches takes the form's
 * place.
 */
import './fish.css';
import { funPhoto } from '../../media/photo-field';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { filePicker } from '../../shell/parts/file-picker';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { fishAgain } from './fresh-fish';

/** A fisherman tells what the boat brings. */

const FISH = [
  'Red snapper (Changu)',
  'Kingfish (Nguru)',
  'Tuna (Jodari)',
  'Octopus (Pweza)',
  'Rabbitfish (Tafi)',
  'Parrotfish (Pono)',
  'Prawns (Kamba)',
  'Lobster (Kamba kochi)',
  'Squid (Ngisi)',
];

/** The picture of the catch that is being written. */
let photo = '';

const IN_TWO_HOURS = 2 * 3_600_000;

export function fishPost(of = workedOn()): void {
  // A picture left from an earlier form would otherwise be sent with this catch.
  photo = '';
  // Day and hour in the field both come from this one moment, so a form opened at 23:00 suggests
  // 01:00 of the next day.
  const at = now() + IN_TWO_HOURS;
  openSheet(
    html`${sheetHead(html`Post today's catch`, { sub: whichBusiness(of), back: tap('fishOpen') })}<form novalidate ${on(
      'submit',
      'fishPostGo',
      of,
      self,
    )}>${field('text', 'species', 'Fish', {
      placeholder: html`Red snapper, tuna, kingfish, octopus…`,
      enter: 'next',
      more: html`list="fishN" maxlength="60"`,
    })}<datalist id="fishN">${FISH.map(name => html`<option>${name}</option>`)}</datalist><div class="fi-2">${field('whole', 'kg', 'Kilos')}${field('price', 'price_kg', 'KES per kilo', { enter: 'next' })}</div>${field(
      'text',
      'landing',
      'Landing',
      {
        value: 'Zandrel fish market',
        more: html`maxlength="60"`,
      },
    )}<label class="field">Ready at<input type="datetime-local" name="ready_at" value="${townDay(0, at)}T${townClock(at)}"></label>${filePicker(
      'image',
      html`Photo (optional)`,
      on('change', 'fishPhotoGo', self),
      { look: 'btn wide' },
    )}<button class="btn gold wide fi-go">Post — buyers get an alert</button></form>`,
  );
}

export async function fishPhotoGo(chosen: HTMLInputElement): Promise<void> {
  try {
    const sent = await funPhoto(chosen);
    // Without a result the picture chosen before, if there was one, stays.
    if (!sent) return;
    photo = sent;
    toast(html`Photo ready`);
  } catch (error) {
    tell(error);
  }
}

/** Which field a refusal is about cannot be told: it stands under the first. */
export const fishPostGo = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'species', async () => {
    // The browser's field joins day and hour with a T, while ready_at has a space: "T14:30" is
    // sent as " 14:30". No picture is sent as null, not as an empty text.
    const posted = await oneTap(ofBusiness(of, 'catches'), {
      species: typed(form, 'species'),
      landing: typed(form, 'landing'),
      kg: Number(typed(form, 'kg')),
      price_kg: Number(typed(form, 'price_kg')),
      ready_at: typed(form, 'ready_at').replace('T', ' '),
      photo: photo || null,
    });
    if (!posted) return;
    toast(html`🐟 Posted`);
    // The list is drawn only if the form is still open; whoever closed it meanwhile just gets the
    // message.
    if (stillOpen(form)) await fishAgain();
  });
