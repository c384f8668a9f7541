/*
 * Draws the form of one survey record and takes it from the first input to the queue. The draft
 * `SVF` is the state that everything here shares: `svyForm` starts a new one, `formAnew` draws the
 * whole form from it, and `svyKeep` copies the fields back into it on each input. Saving reads the
 * fields once more, checks what a lane lacks and waits for `svyQueue`; the kept draft and the
 * sheet are finished with only after that has worked. Photos go their own way: they are added to
 * the draft directly and drawn into a box inside the form.
 */
import { renderMap } from '../../map/commit';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html, label, type Part } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { svyShapesRefresh } from '../../town/survey/refresh';
import type { Word } from '../../words';
import { largePhoto } from '../large-photo';
import { type Begun, begin, type Draft, formDrawn, keepOnPhone, openForm, phone, SVF } from './draft';
import { ASKED, asked, kindOf, LOOKS } from './fields';
import { svyArea, v347Len } from './geometry';
import { SURVEY_KINDS, type SurveyKind } from './kinds';
import { addName, nameChooser, typedName } from './name-chooser';
import { namesKept } from './names';
import { type SurveyBody, svyLoad, svyQueue } from './queue';
import { SVY } from './state';
import type { LatLng, SurveyRecord } from './types';

/** One record of the survey, as it is written down. */

export function svyForm(record: Begun): void {
  begin(record);
  formAnew();
}

/** Shows it again as it stands. */
export function formAnew(): void {
  // The hidden button is there for the Enter key: the form's own visible buttons have the type
  // "button", and a browser does not submit a form of several text fields by Enter without a
  // submit button. That submit leads to `svyGo`.
  openSheet(
    html`${sheetHead(SVF.id ? html`Edit survey record` : html`New survey record`)}<p class="svy-at">${position()} <button class="link" ${tap('svyMove')}>${
      SVF.kind !== 'street' ? html`move` : SVF.ring ? html`draw it again` : html`draw its line`
    }</button></p>${SVF.hint && html`<p class="mut">${SVF.hint}</p>`}${phone.line()}<form id="svyF" data-keeps novalidate ${on('submit', 'svyGo')} ${on('input', 'svyKeep')}><button hidden></button><div class="chooser">${SURVEY_KINDS.map(kindButton)}</div>${fields()}${note()}${photos()}<div class="x-two"><button type="button" class="btn" ${tap('svySave')}>Save</button>${
      SVF.id !== 0 &&
      html`<button type="button" class="btn" ${tap('svyDelete', Number(SVF.id), self)}>Remove</button>`
    }</div><p class="mut">Saved on this phone first — it uploads when there is signal.</p></form>`,
  );
  // Comes after the sheet is opened, because the box `svyT` that it fills is part of that markup.
  svyThumbs();
  formDrawn();
}

const kindButton = (kind: SurveyKind): Html => {
  const [icon, name] = kindOf(kind);
  return html`<button type="button" aria-pressed="${String(kind === SVF.kind)}" ${tap('svyKind', kind)}>${icon} ${label(name)}</button>`;
};

export function svyKind(kind: SurveyKind): void {
  // Has to run before the kind changes. It reads the questions of `SVF.kind`, and with the new
  // kind it would look for fields that the form on the screen does not have. Answers of the old
  // kind stay in `props`, so switching back shows them again.
  svyKeep();
  SVF.kind = kind;
  formAnew();
}

/**
 * An outline or line goes before a single point. The same ring reads as a length for a street and
 * as an area for any other kind, so a change of kind changes this text. The loose comparisons with
 * null also catch values that are undefined, while an accuracy of 0 is still shown.
 */
function position(): Html {
  const { kind, ring, lat, lng, acc_m } = SVF;
  const exact = acc_m != null && html` · ±${acc_m} m`;
  if (ring && kind === 'street')
    return html`🛣 Line · ${ring.length} points · ${Math.round(v347Len(ring))} m${exact}`;
  if (ring) return html`⬛ Outline · ${ring.length} corners · ${Math.round(svyArea(ring))} m²${exact}`;
  if (lat == null || lng == null) return html`No position`;
  return html`📍 ${lat.toFixed(6)}, ${lng.toFixed(6)}${exact}`;
}

const EXAMPLE: string = 'Nyumba ya Moyo';

const nameField = (placeholder: Part): Html =>
  field('text', 'name', 'Name', {
    value: SVF.name,
    enter: 'next',
    placeholder: html`${placeholder}`,
    more: html`maxlength="100"`,
  });

/**
 * A building has no plain name field, since its names come from `nameChooser`. `svyKeep` makes the
 * same distinction when it reads the name, so the two must change together.
 */
function fields(): Html {
  const { kind, props, ref } = SVF;
  const own = asked(ASKED[kind], props);
  const number = field('text', 'ref', 'Map number', {
    value: ref,
    enter: 'next',
    placeholder: html`S123`,
    more: html`maxlength="20" autocapitalize="characters"`,
  });
  if (kind === 'building') {
    // The fold starts open as soon as one of its answers is filled in, such as 2 floors, so that
    // what was recorded is in sight.
    const open = LOOKS.some(({ key }) => props[key]);
    return html`${number}${own}${nameChooser()}<details ${open && html`open`}><summary>How it looks (floors, door, walls, roof)</summary>${asked(LOOKS, props)}</details>`;
  }
  const optional = kind === 'tree' || kind === 'street';
  return html`${nameField(optional ? html`optional` : EXAMPLE)}${number}${own}${
    kind === 'business' &&
    html`<label class="check"><input type="checkbox" name="public" ${SVF.public && html`checked`}>Show it on the public map now</label>`
  }`;
}

function note(): Html {
  const { kind } = SVF;
  const asks: Word = kind === 'note' || kind === 'street' ? 'What should change here?' : 'Notes and edits';
  const example: Word =
    kind === 'street'
      ? 'What is wrong on the map, where it leads, what stands on each corner…'
      : kind === 'note'
        ? 'Write the edit you want on the map here.'
        : 'What you see, and anything the map should change here.';
  // The first line break after the tag is not part of the text.
  return html`<label class="field">${label(asks)}<textarea name="note" rows="${kind === 'note' ? 4 : 2}" maxlength="1000" placeholder="${label(example)}">\n${SVF.note}</textarea></label>`;
}

// ---- photos ----

const TAGS: Record<'street' | 'other', Record<string, Word>> = {
  street: {
    north: 'from north',
    east: 'from east',
    south: 'from south',
    west: 'from west',
    corner: 'corner',
    detail: 'detail',
  },
  other: { door: 'door', outside: 'outside', inside: 'inside', detail: 'detail' },
};

/**
 * Each tag has its own picker, and the tag goes along to `svyAddPhotos`. The box `svyT` stays
 * empty here until `svyThumbs` fills it.
 */
function photos(): Html {
  const { kind } = SVF;
  const tags = Object.entries(TAGS[kind === 'street' ? 'street' : 'other']);
  return html`<fieldset><legend>${
    kind === 'building'
      ? html`Photos (door, outside, inside — for the drawn 3D look)`
      : kind === 'street'
        ? html`Photos (stand at each end or corner and photograph along the lane)`
        : html`Photos`
  }</legend><div class="x-buttons">${tags.map(([tag, name]) =>
    filePicker('image', html`📷 ${label(name)}`, on('change', 'svyAddPhotos', self, tag), { many: true }),
  )}</div><div id="svyT" class="svy-t"></div>${
    kind === 'building' &&
    html`<label class="check"><input type="checkbox" name="door_ok" ${SVF.props.door_ok && html`checked`}>The owner agreed: guests may see the door photo on arrival</label>`
  }</fieldset>`;
}

/**
 * Looks in both tables whatever the kind is now, because a photo keeps its tag when the kind is
 * changed afterwards. A tag that neither table has is shown as it is.
 */
const tagName = (tag: string): Part => {
  const name = TAGS.street[tag] ?? TAGS.other[tag];
  return name ? label(name) : tag;
};

/**
 * Drawn apart from the form, so that adding a photo leaves the typed fields alone. Photos the
 * record already has come first, then the new ones from their object addresses.
 */
function svyThumbs(): void {
  const shown = (picture: string, text: Html): Html =>
    html`<figure><img src="${picture}" alt=""><figcaption>${text}</figcaption></figure>`;
  draw(
    $('svyT'),
    html`${SVF.photos.map(({ thumb, tag }) => shown(img(thumb), html`${tagName(tag)}`))}${SVF.fresh.map(
      ({ url, tag }) => shown(url, html`${tagName(tag)} · new`),
    )}`,
  );
}

export async function svyAddPhotos(picked: HTMLInputElement, tag: string): Promise<void> {
  // Held on to because `SVF` may be another draft by the time a photo is ready; the photos belong
  // to the one they were picked for.
  const draft = SVF;
  for (const file of [...(picked.files ?? [])]) {
    // Walls and doors are drawn after these photos.
    const blob = await largePhoto(file);
    draft.fresh.push({ tag, blob, url: URL.createObjectURL(blob) });
  }
  // Without this, choosing the same file again would fire no change event.
  picked.value = '';
  svyThumbs();
  keepOnPhone();
}

// ---- keeping and saving ----

/** Takes over what stands in the fields. */
export function svyKeep(): void {
  // With no form on the screen the draft stays as it is, instead of being overwritten with empty
  // values.
  const open = openForm();
  if (!open) return;
  const data = new FormData(open);
  const of = (name: string): string => String(data.get(name) ?? '').trim();
  const { kind, props } = SVF;
  for (const { key, keyboard } of [...ASKED[kind], ...(kind === 'building' ? LOOKS : [])])
    props[key] = keyboard ? typed(open, key) : of(key);
  Object.assign(SVF, { ref: of('ref'), note: of('note') });
  // An unticked box is missing from the form data just like a box that was not drawn. Asking the
  // form first keeps the flag of those kinds that do not show this box.
  if (open.elements.namedItem('public')) SVF.public = data.has('public');
  if (kind !== 'building') SVF.name = of('name');
  else {
    // The names of a building are taken from the draft and not from the form data; a name still
    // being typed gets there through `addName`.
    const { name, links } = namesKept(SVF.names);
    Object.assign(SVF, { name });
    props.links = links;
    if (data.has('door_ok')) props.door_ok = 1;
    else delete props.door_ok;
  }
  keepOnPhone();
}

/** What a lane still lacks to be of use. */
function missing({ kind, props, ring, ref, lat }: Draft): [field: string, text: Word] | undefined {
  if (kind !== 'street') return undefined;
  // A point is not enough for these two states, while a lane that is "wide" or "blocked" passes
  // with either a line or a point.
  if ((props.state === 'moved' || props.state === 'new') && !ring)
    return ['state', 'Draw its line first: tap “draw its line” at the top of this form'];
  if (props.state === 'gone' && !ref) return ['ref', 'Give the lane’s map number (like S-95) to take it off'];
  return ring || lat != null ? undefined : ['ref', 'Tap the lane on the map first'];
}

/**
 * True while `svyQueue` is at work, so that a second tap on Save does not queue the record twice.
 */
let saving = false;

/** "Go" on the keyboard: it adds the name that was typed, and another one may follow. */
export function svyGo(): unknown {
  const typed = typedName();
  return typed ? addName(typed) : svySave();
}

export async function svySave(): Promise<void> {
  if (saving) return;
  // A name left in the box is added before saving. If `addName` does not take it, nothing is saved
  // and the form stays open.
  const left = typedName();
  if (left && !addName(left)) return;
  svyKeep();
  const lacks = missing(SVF);
  if (lacks) return fieldError(openForm()!, lacks[0], lacks[1]);
  const { kind, name, ref, note, props, public: seen, acc_m, ring, lat, lng, id, fresh } = SVF;
  const body: SurveyBody = { kind, name, ref, note, props, public: seen, acc_m, ring, lat, lng };
  saving = true;
  try {
    // Only a numeric id is passed on: 12 stays 12, while 0 for a new record and an id such as
    // "local-5" both become null.
    const cid = await svyQueue(
      body,
      Number(id) || null,
      fresh.map(({ tag, blob }) => ({ tag, blob })),
    );
    // Puts a new record in the list at once under a local id, before the server has given it one.
    if (!id) SVY.list = [{ ...body, id: `local-${cid}`, photos: [] }, ...SVY.list];
  } catch {
    return toast(html`This phone cannot keep the record: free some space and save again`, 5000);
  } finally {
    saving = false;
  }
  // Reached only once the record is queued; after a failure the draft and the open sheet are still
  // there for another try.
  phone.done();
  closeSheet();
  toast(SV.on ? html`✅ Saved` : html`✅ Saved on the phone — uploads when there is signal`);
  renderMap();
}

export async function svyDelete(id: number, button: HTMLButtonElement): Promise<void> {
  // Unless the request succeeds, the form and the kept draft stay as they are.
  if (!(await sendOnce(button, () => api('DELETE', `survey/${id}`)))) return;
  phone.done();
  toast(html`Removed`);
  closeSheetOf(button);
  await svyLoad();
  await svyShapesRefresh(true);
}

/**
 * The record's own point goes first, else the first corner of its ring, which is not the middle.
 * Without either it is undefined. Drawing a record again sets `lat` and `lng` to null, so its new
 * ring then decides.
 */
export const pointOf = ({
  ring,
  lat,
  lng,
}: Pick<SurveyRecord, 'ring' | 'lat' | 'lng'>): LatLng | undefined =>
  lat != null && lng != null ? [lat, lng] : ring?.[0];
