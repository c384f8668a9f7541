/*
 * Keeps the collection of carved doors: lists everyone's or the person's own, shows one door, and
 * adds a new one from a photo. Each list that arrives is put into `known`, from which
 * `funDoorView` takes a door by its id. Adding runs from the picked photo through a guess at the
 * style to the form, and from there through `sendWithPlace` to the server. `adding` carries the
 * door through these steps, so the form can be drawn again from it at any time.
 */
import './boards.css';
import { llXY } from '../../map/units';
import { funPhoto } from '../../media/photo-field';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dayIn } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { funNeed } from './gate';
import { openBoard } from './parts';
import type { DoorFind, DoorStyle } from './types';
import { sendWithPlace } from './where';

/** The carved doors that people have found. */

const STYLES: Word[] = ['Swahili', 'Omani', 'Indian (Gujarati)', 'Modern', 'Not sure'];

/** All doors that were listed in this run: back leads to earlier lists. */
const known = new Map<number, DoorFind>();

/** The door that is being added, and what was read from its carving. */
const adding = { photo: '', style: 'Not sure', note: '', read: {} as DoorStyle };

// ---- all doors ----

/** How many there are, and how many of each style. */
function counts(doors: readonly DoorFind[]): Html {
  // A `Set` keeps the order of first appearance, so Omani, Swahili, Omani reads "3 doors · Omani 2
  // · Swahili 1". Styles without a door are not listed.
  const styles = [...new Set(doors.map(({ style }) => style))];
  const each = styles.map(
    style => html` · ${serverText(style)} ${doors.filter(one => one.style === style).length}`,
  );
  return html`<p class="mut">${html`${doors.length} [door|doors]`}${each}</p>`;
}

const card = ({ id, photo, style }: DoorFind): Html =>
  html`<button class="cu-door" ${tap('funDoorView', id)}><img src="${img(photo)}" alt="" loading="lazy" data-lost="remove"><b>${serverText(
    style,
  )}</b></button>`;

/**
 * With the server on and nobody signed in, the button leads to `funNeed` instead of the camera, so
 * no photo is taken in vain.
 */
const addButton = (): Html =>
  SV.on && !SV.user
    ? html`<button class="btn gold" ${tap('funNeed', call('funDoors'))}>📷 Add a door</button>`
    : filePicker(
        'image',
        html`📷 Add a door`,
        html`capture="environment" ${on('change', 'funDoorAdd', self)}`,
        {
          look: 'btn gold',
        },
      );

const board = (doors: readonly DoorFind[], mine: boolean): Html =>
  html`${sheetHead(html`🚪 Door hunter`, {
    sub: html`Zandrel's carved doors tell who built the house: Swahili, Omani, Indian… Photograph one from the lane (never step inside uninvited) and add it to the collection.`,
  })}<div class="x-buttons">${addButton()}<button class="btn" ${tap('funDoors', !mine)}>${
    mine ? html`Everyone's doors` : html`My album`
  }</button></div>${
    doors.length
      ? html`${counts(doors)}<div class="cu-doors">${doors.map(card)}</div>`
      : empty(html`No doors yet — be the first door hunter.`, false)
  }`;

export async function funDoors(mine = false, sent = false): Promise<void> {
  // Just the person's own album needs the gate; everyone's doors can be seen without it. The call
  // handed over has `true` in it, so it stands for the album and not for the full list.
  if (mine && !funNeed(call('funDoors', true))) return;
  const draw = (doors: DoorFind[]): Html => {
    // Has to happen with each list, as the cards carry nothing but an id. Entries are never
    // removed, and a door that is listed again replaces its older copy.
    for (const door of doors) known.set(door.id, door);
    return board(doors, mine);
  };
  await openBoard(mine ? 'doors?mine=1' : 'doors', draw, sent);
}

export function funDoorView(id: number): void {
  const door = known.get(id);
  if (!door) return;
  const { photo, style, note, who, created_at, lat, lng, mine } = door;
  // Turns the position into map units with two decimals, so 512.3456 becomes 512.35 in the
  // button's call. The cast is needed because `map` returns a plain array type.
  const [x, y] = llXY(lat, lng).map(at => Number(at.toFixed(2))) as [number, number];
  openSheet(
    html`<img class="cu-photo" src="${img(photo)}" alt="" data-lost="remove">${sheetHead(html`${serverText(style)} door`)}${
      note && html`<p class="cu-quote">${note}</p>`
    }<p class="mut">by ${joined(who, dayIn(created_at.slice(0, 10), 'brief'))}</p><div class="x-buttons"><button class="btn" ${tap(
      call('closeSheet'),
      call('xRoute', x, y, 'Carved door'),
    )}>🚶 Walk there</button>${
      mine
        ? html`<button class="btn" ${tap('funDel', 'doors', id, self)}>Remove</button>`
        : html`<button class="btn" aria-label="Report" ${tap('funReport', 'doors', id, self)}>${ki('flag')}</button>`
    }</div>`,
  );
}

// ---- adding one ----

const styles = (): Html =>
  html`<fieldset class="chooser" id="doorStyles"><legend>Which style?</legend>${STYLES.map(
    style =>
      html`<button type="button" aria-pressed="${String(style === adding.style)}" ${tap('funDoorStyle', style)}>${serverText(
        style,
      )}</button>`,
  )}</fieldset>`;

/**
 * Draws nothing when no style was read, which includes a request that failed and left an empty
 * object.
 */
const thought = ({ style, why }: DoorStyle): Html | false =>
  style !== undefined &&
  html`<p class="mut">Yavo thinks: <b>${serverText(style)}</b>${why && html` — ${serverText(why)}`}</p>`;

const doorForm = (): void =>
  openSheet(
    html`${sheetHead(html`📷 Add a door`)}<form novalidate ${on('submit', 'funDoorSave', self)}><img class="cu-photo" src="${img(
      adding.photo,
    )}" alt="">${thought(adding.read)}${styles()}<label class="field">A note (optional)<input name="note" maxlength="200" autocomplete="off" value="${
      adding.note
    }" placeholder="Brass studs, a chain pattern, house no. S123…"></label><button class="btn gold wide">📍 Save it where I am</button></form>`,
  );

export async function funDoorAdd(field: HTMLInputElement): Promise<void> {
  if (!funNeed(call('funDoors'))) return;
  try {
    const photo = await funPhoto(field);
    // Without a photo the adding ends quietly, and `adding` is left as it was.
    if (!photo) return;
    toast(html`🔎 Looking at the carving…`, 6000);
    // The guess is a help and not a condition: if it fails, the form still opens, with "Not sure"
    // chosen.
    const read = await api<DoorStyle>('POST', 'doors/style', { photo }).catch((): DoorStyle => ({}));
    // Everything is set at once, and the note is emptied, so nothing from an earlier door slips
    // into this one.
    Object.assign(adding, { photo, read, style: read.style ?? 'Not sure', note: '' });
    doorForm();
  } catch (error) {
    tell(error);
  }
}

export function funDoorStyle(style: string): void {
  adding.style = style;
  // Draws the styles alone. The whole form would take its note from `adding`, where the words
  // being typed are not stored until it is submitted.
  redraw($('doorStyles'), styles());
}

export function funDoorSave(form: HTMLFormElement): Promise<void> {
  // Stored before anything can fail, since `doorForm` draws the note from here when the form is
  // needed again.
  adding.note = typed(form, 'note');
  const send = async (place: { lat: number; lng: number }): Promise<void> => {
    const { photo, style, note } = adding;
    const sent = await oneTap<{ mine: number }>('doors', { photo, style, note }, { along: place });
    // No answer means no toast and no album; photo, style and note stay in `adding` for another
    // try.
    if (!sent) return;
    toast(html`🚪 Door ${sent.mine} in your album`);
    void funDoors(true, true);
  };
  return sendWithPlace(form, 'note', send, doorForm);
}
