/*
 * Edits the look of a house or a lane in sheet2, then saves it on the server or on the phone. LK
 * is the draft, and each draw builds the whole form from it, so lookRead has to bring typed text
 * into LK before a redraw or the text is lost. lookEdit starts the draft, the colour and photo
 * actions read, change and redraw it, and lookSave reads it a last time and passes it to save. A
 * shared save is also given was.
 */
import { smallPhoto } from '../../shell/storage/light-copies';
import './look-editor.css';
import { upload } from '../../media/upload';
import { modAdmin } from '../../server/account/rights';
import { type Names, photosText, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ST } from '../state';
import type { BuildingLook } from '../types';
import { takeLook } from './look-table';
import { footprintOf, hasGarden, lookFor } from './looks';

/** Describes a house or a lane: its name, its story, its colours. */

const ROOF = '#f4ecdc';
/**
 * A colour input cannot be empty, so this white and the cream above stand for no colour chosen.
 */
const WALL = '#ffffff';

/**
 * The mark is not for editing: it stays out of the draft and travels in was.
 */
type Written = Omit<BuildingLook, 'mark'>;

/** The look being worked on, and what it was. */
let LK: Written & { id: string; photos: string[] } = { id: '', photos: [] };
let was: BuildingLook = {};

/**
 * Lane ids hold a hyphen, like S-1, and house ids, like S1083, do not.
 */
const isLane = (id: string): boolean => id.includes('-');

export function lookEdit(id: string): void {
  const { mark, ...look } = lookFor(id) ?? {};
  const house = ST.byId.get(id);
  // The photo list is copied because adding and removing photos changes LK.photos in place, which
  // would otherwise alter the very list that lookFor handed out.
  LK = { ...look, id, photos: [...(look.photos ?? [])] };
  // The box shows what holds now, so that saving a name leaves the garden as it is.
  if (house) LK.garden = hasGarden(look, footprintOf(house));
  // Taken after the garden box is settled, so that a box nobody touched does not count as a
  // change.
  was = { ...LK, mark };
  draw();
}

const check = (name: keyof Written, text: Word): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${LK[name] === true && 'checked'}> ${label(text)}</label>`;

/**
 * An empty colour, as Reset leaves it, shows the usual one just like a missing colour.
 */
const picker = (name: 'roof' | 'wall', text: Word, usual: string): Html =>
  html`<input type="color" name="${name}" aria-label="${label(text)}" value="${LK[name] || usual}">`;

const photo = (path: string, i: number): Html =>
  html`<button type="button" aria-label="Remove this photo" ${tap('lookUnphoto', i)}><img src="${smallPhoto(img(path))}" alt="">${ki('close')}</button>`;

const houseFields = (): Html =>
  html`${field('text', 'mood', 'Mood / style', {
    value: LK.mood,
    placeholder: 'Old Swahili coral house · modern villa · makuti beach house',
  })}<fieldset class="lk-colours"><legend>Colours — roof · walls</legend>${picker('roof', 'Roof', ROOF)}${picker('wall', 'Walls', WALL)}<button type="button" class="link" ${tap(
    'lookPlain',
  )}>Reset</button></fieldset><div class="lk-checks">${check('garden', 'Courtyard garden')}${check('pool', 'Pool')}${check(
    'terrace',
    'Roof terrace',
  )}${check('makuti', 'Makuti roof')}</div><h3>Photos (gallery)</h3><div class="x-strip hscroll lk-photos">${LK.photos.map(photo)}${
    SV.on
      ? html`<label class="btn">+ Photo<input type="file" accept="image/*" ${on('change', 'lookPhoto', self)}></label>`
      : html`<p class="mut">Photos once the server is live</p>`
  }</div>`;

function draw(): void {
  const lane = isLane(LK.id);
  openSheet(
    html`${sheetHead(lane ? html`✎ Lane ${LK.id}` : html`✎ House ${LK.id}`)}<form id="lookForm" ${on(
      'submit',
      'lookSave',
      self,
    )}>${field('text', 'name', 'Name', {
      value: LK.name,
      placeholder: lane ? 'Njia ya Msikiti' : 'The house of the blue door',
    })}<label class="field">Description <textarea name="desc" rows="3" maxlength="2000" placeholder="Carved door, blue shutters, bougainvillea over the wall…">${LK.desc}</textarea></label>${
      !lane && houseFields()
    }<button class="btn gold wide">Save</button></form>`,
    'sheet2',
  );
}

/** Takes what the form holds; a picker that shows the default leaves the colour as it was. */
function lookRead(): void {
  const form = $<HTMLFormElement>('lookForm');
  if (!form) return;
  const data = new FormData(form);
  const text = (name: string): string => String(data.get(name) ?? '').trim();
  LK = { ...LK, name: text('name'), desc: text('desc') };
  // The form of a lane has no house fields; reading on would set its mood to empty text and its
  // four boxes to false.
  if (isLane(LK.id)) return;
  // FormData leaves out an unticked box, so being present means ticked.
  const ticked = (name: string): boolean => data.has(name);
  // When no roof colour was chosen the picker still sends #f4ecdc, and LK.roof stays empty instead
  // of storing that default.
  LK = {
    ...LK,
    mood: text('mood'),
    roof: text('roof') === ROOF ? LK.roof : text('roof'),
    wall: text('wall') === WALL ? LK.wall : text('wall'),
    garden: ticked('garden'),
    pool: ticked('pool'),
    terrace: ticked('terrace'),
    makuti: ticked('makuti'),
  };
}

export function lookPlain(): void {
  lookRead();
  // Only this brings a chosen colour back to the default, since lookRead ignores a picker set to
  // it.
  LK = { ...LK, roof: '', wall: '' };
  draw();
}

export function lookUnphoto(i: number): void {
  lookRead();
  // The index fits because each change to the list is followed by a redraw, which numbers the
  // buttons anew.
  LK.photos.splice(i, 1);
  draw();
}

export async function lookPhoto(field: HTMLInputElement): Promise<void> {
  const file = field.files?.[0];
  if (!file) return;
  const { id } = LK;
  try {
    const { url } = await upload(file);
    // Another house or lane may have been opened during the upload, and the photo must not land in
    // its draft.
    if (LK.id !== id) return;
    // Read after the wait, not before it, so that text typed during the upload survives the
    // redraw.
    lookRead();
    LK.photos.push(url);
    draw();
  } catch (error) {
    tell(error);
  }
}

const NAMES: Names<Written> = {
  name: 'Name',
  desc: 'Description',
  mood: 'Mood / style',
  roof: 'Roof',
  wall: 'Walls',
  garden: 'Courtyard garden',
  pool: 'Pool',
  terrace: 'Roof terrace',
  makuti: 'Makuti roof',
  photos: ['Photos (gallery)', photosText],
};

/** An admin saves for everybody; others, and whoever has no server, on this phone. */
async function save(id: string, look: Written): Promise<boolean> {
  const shared = SV.on && modAdmin();
  // The mark from the server's answer is laid over the body that was sent. The last function reads
  // the looks afresh and gives an empty one for an id without any.
  const saved = shared
    ? await saveShared(
        was,
        look,
        NAMES,
        async body => ({
          ...body,
          mark: (await api<BuildingLook | undefined>('PUT', `looks/${id}`, body))?.mark,
        }),
        async () => (await api<Record<string, BuildingLook>>('GET', 'looks', undefined, {}))[id] ?? {},
      )
    : look;
  // When saveShared gives undefined, the look table stays untouched and the caller hears false.
  // The last argument is true for a look kept on this phone.
  if (saved) takeLook(id, saved, !shared);
  return saved !== undefined;
}

export const lookSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'name', async () => {
    lookRead();
    // The id is the key of the look and part of the request path, so it is not saved as a field.
    const { id, ...look } = LK;
    // A save that did not happen ends here, with both sheets still open and the draft intact.
    if (!(await save(id, look))) return false;
    closeSheet('sheet2');
    // The sheet beneath was built from the old look, so it closes as well.
    closeSheet();
    toast(
      SV.on
        ? html`${id} saved`
        : html`${id} saved on this phone — send the number and description to Marhalo Zandrel to publish it`,
    );
  });
