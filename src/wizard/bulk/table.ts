import { ofBusiness } from '../../server/account/of-business';
import { type Beginner, begunBy } from '../../server/account/person';
import { savesEach, WAITS } from '../../server/account/saves-itself';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendFields } from '../../server/requests/field-by-field';
import { tellLater } from '../../server/requests/not-taken';
import { tell } from '../../server/requests/send-form';
import { wait } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { dotted, type Html, html, label, nothing } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { valueIn } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { qzwKind, qzwSections } from '../catalog';
import { filesOf } from '../media/adding';
import { thumb } from '../media/thumb';
import { notSentYet, photoUp } from '../media/uploads';
import { lacksOptions } from '../options/options';
import { isLeft, tableWords, unsent } from '../queue';
import { named } from '../steps/title';
import { BK, type Bulk, shown } from './state';
import { drawTabs } from './tabs';
import type { BulkRow, TableChanges as Changes, WareDetail } from './types';

/** The waiting products: what still misses is typed here, and what is ready goes on sale. */

/** Shows them as they are now; what waits in the steps of one joins them once it is saved. */
export function showRows(at: Bulk): void {
  after('listingSaved', 'products', (_, id) => void stepsSaved(id));
  drawTable(at);
  drawTabs(at);
}

function drawTable(at: Bulk): void {
  const { rows } = at;
  const kinds = kindOptions(at);
  draw(
    $('bkTable'),
    html`<h2>Check and publish</h2><p class="mut">Type the price and stock; anything still missing shows under each one. Tick the ones to publish. ${readyText(at)}</p>${
      rows.length
        ? html`<div class="x-two"><button class="btn" ${tap('bkAll', 1)}>Tick all</button><button class="btn" ${tap(
            'bkAll',
            0,
          )}>Untick all</button></div>${rows.map(row => line(at, row, kinds))}`
        : empty(html`Nothing waiting — add products from photos or a sheet.`, false)
    }`,
  );
}

function readyText({ rows }: Bulk): Html {
  const ready = rows.filter(({ id, ok, status }) => ok && status === 'draft' && !isUnsaved(id)).length;
  return html`<span id="buReady">${html`${ready} ready.`}</span>`;
}

/** What goods of this business can be. */
export const kindOptions = ({ as }: Bulk): Html =>
  html`${qzwSections(as)
    .filter(({ cat }) => cat === 'shop')
    .map(
      section =>
        html`<optgroup label="${serverText(section.label)}">${section.types
          .filter(({ off }) => !off)
          .map(
            ({ key, label: name }) =>
              html`<option value="${section.key}.${key}">${serverText(name)}</option>`,
          )}</optgroup>`,
    )}`;

const DETAILS: Record<WareDetail, [title: Word, more: Html | false]> = {
  expiry: ['Expires', false],
  batch: ['Batch no.', false],
  pack: ['Size / pack', false],
};

const asked = (id: number, name: string, title: Word, was?: string | number | null, more?: Html): Html =>
  html`<label class="field">${label(title)}<input name="${name}" value="${was}" maxlength="80" autocomplete="off" ${more} ${on(
    'input',
    'bkSet',
    id,
    name,
    self,
  )}></label>`;

/** What similar things cost. */
function guess({ ai_price: { low, high } = {} }: BulkRow): Html {
  const one = low ?? high;
  if (one === undefined) return nothing;
  return low !== undefined && high !== undefined ? html`AI: ${low}–${high}` : html`AI: ${one}`;
}

/** `kinds` is the same for all rows; the row's own one stands before them. */
function line(at: Bulk, row: BulkRow, kinds = kindOptions(at)): Html {
  const { id, photo, status, wants } = row;
  // What the town does not have yet stands there as it was typed.
  const typed = tableWords().of(id);
  const inSteps = isLeft(id) ? unsent().find(one => one.id === id) : undefined;
  const { title, price, stock, kind } = { ...row, ...inSteps, ...typed };
  const a = { ...row.a, ...inSteps?.attrs, ...typed?.a };
  const waits = status === 'draft';
  // What is on sale changes in its steps, with a button, and so does what waits there.
  const off = (!waits || inSteps) && html`disabled`;
  return html`<article id="bu-${id}" class="x-box bu-r ${!waits && 'off'}"><label class="check"><input type="checkbox" aria-label="Publish" ${
    waits ? !at.unticked.has(id) && 'checked' : 'disabled'
  } ${on('change', 'bkOne', id, self)}></label>${photo ? thumb(photo) : html`<i></i>`}<input name="title" aria-label="Product name" placeholder="Product name" maxlength="120" autocomplete="off" value="${named(
    title,
  )}" ${off} ${on('input', 'bkSet', id, 'title', self)}><div class="bu-f">${asked(id, 'price', 'Price KES', price, html`inputmode="numeric" placeholder="${guess(row)}" ${off}`)}${asked(
    id,
    'stock',
    'Stock',
    stock,
    html`inputmode="numeric" ${off}`,
  )}<label class="field bu-k">Kind<select name="kind" ${off} ${on('change', 'bkSet', id, 'kind', self)}><option value="${kind}">${kind ? serverText(qzwKind(kind)?.T.label) : html`Kind…`}</option>${kinds}</select></label>${
    waits &&
    html`${wants.map(detail => asked(id, detail, DETAILS[detail][0], a[detail], detail === 'expiry' ? html`type="date"` : undefined))}${asked(
      id,
      'sku',
      'Barcode / code',
      a.sku,
    )}`
  }</div>${
    waits &&
    !photo &&
    filePicker('image', html`📷 Needs a photo`, on('change', 'bkPhoto', id, self), {
      look: 'btn bu-np',
    })
  }${foot(at, row)}</article>`;
}

const SHOWN = 4;

function foot({ says }: Bulk, { id, status, ok, missing, dup }: BulkRow): Html {
  const needs = missing.map(({ l }) => serverText(l));
  return html`<div class="bu-e"><p>${
    dup &&
    html`<span>⚠ Same barcode as “${dup}” already in your stock — add the quantity there instead?</span>`
  }${says.has(id) && html`<span>${says.get(id)}</span>`}${
    status !== 'draft'
      ? html`<b>${serverText(status)}</b>`
      : ok
        ? isUnsaved(id)
          ? html`Not saved yet`
          : html`<b class="good">✓ ready</b>`
        : html`Still needs: ${needs.slice(0, SHOWN).join(', ')}${needs.length > SHOWN && '…'}`
  }</p><button class="link" ${tap('bkOpen', id)}>open the steps</button></div>`;
}

// ---- one row changes ----

/** Puts a row in its place, with what is to be said under it. */
export function bkRow(at: Bulk, row: BulkRow, says?: Html): void {
  const now = shown(at);
  if (!now) return;
  const known = now.rows.some(({ id }) => id === row.id);
  now.rows = known ? now.rows.map(one => (one.id === row.id ? row : one)) : [row, ...now.rows];
  if (says) now.says.set(row.id, says);
  else now.says.delete(row.id);
  if (!known) return showRows(now);
  drawRow(now, row);
  redraw($('buReady'), readyText(now));
}

async function stepsSaved(id: number): Promise<void> {
  const at = BK();
  if (!at || !shown(at)?.rows.some(row => row.id === id)) return;
  const [row] = await readRow(id).catch(() => []);
  if (row) bkRow(at, row);
}

const readRow = (id: number): Promise<BulkRow[]> =>
  api<BulkRow[]>('GET', `wiz/bulk?ids=${id}`, undefined, {});

export function bkMark(at: Bulk, id: number, says: Html): void {
  const row = shown(at)?.rows.find(one => one.id === id);
  if (row) bkRow(at, row, says);
}

/** Whoever types in a field of the row goes on: it keeps its words and the keyboard. */
function drawRow(at: Bulk, row: BulkRow): void {
  const place = $(`bu-${row.id}`);
  const field = document.activeElement as HTMLInputElement;
  const name = place?.contains(field) && field.name;
  // What is drawn as it stands there already is not touched.
  if (name) field.defaultValue = field.value;
  redraw(place, line(at, row));
  if (!name || field.isConnected) return;
  $(`bu-${row.id}`)?.querySelector(`[name="${name}"]`)?.replaceWith(field);
  field.focus({ preventScroll: true });
}

/** Something of a product is only on the phone, typed here or in its steps. */
const isUnsaved = (id: number): boolean =>
  tableWords().of(id) !== undefined || lacksOptions(id) || isLeft(id);

/** Where each product was changed last that is still to be sent. */
const changedIn: Record<string, Bulk> = {};

const saving = savesEach(tableWords, send, (id, why) => {
  if (changedIn[id]) bkMark(changedIn[id], Number(id), label(WAITS[why]));
});

/** What an earlier page has left goes out, too. */
export function saveLeft(at: Bulk): Promise<boolean> {
  for (const { id } of at.rows) changedIn[id] = at;
  return saving().now();
}

const DETAIL = ['expiry', 'batch', 'pack', 'sku'];

/** After the last key, ms. */
const PAUSE = 700;

/** The phone has it with each key; it goes out after the last one. */
export function bkSet(id: number, name: string, field: HTMLInputElement): void {
  const typed = valueIn(field);
  put(BK(), id, DETAIL.includes(name) ? { a: { [name]: typed } } : { [name]: typed });
  saving().soon(PAUSE);
}

function put(at: Bulk, id: number, changes: Changes, by?: Beginner): void {
  changedIn[id] = at;
  tableWords(by).put(id, over(tableWords(by).of(id), changes));
}

const over = (before: Changes = {}, { a, ...changes }: Changes = {}): Changes => ({
  ...before,
  ...changes,
  ...(a && { a: { ...before.a, ...a } }),
});

const fieldsOf = ({ a = {}, ...rest }: Changes): Changes[] => [
  ...Object.entries(rest).map(([name, value]) => ({ [name]: value })),
  ...Object.entries(a).map(([name, value]) => ({ a: { [name]: value } })),
];

const NAMES: Names<Changes> = {
  title: 'Product name',
  price: 'Price KES',
  stock: 'Stock',
  photos: 'Photos',
  kind: ['Kind', kind => serverText(qzwKind(kind)?.T.label)],
  a: ['Details', details => dotted(...Object.values(details ?? {}))],
};

async function send(name: string, by: Beginner): Promise<void> {
  const at = changedIn[name];
  if (!at) return;
  const id = Number(name);
  const inTable = (): BulkRow | undefined => (shown(at) ?? at).rows.find(row => row.id === id);
  const phone = tableWords(by);
  const typed = {
    get: () => phone.of(id) ?? {},
    set: (left: Changes) => phone.put(id, fieldsOf(left).length ? left : undefined),
    by,
  };
  const row = inTable() ?? (await readRow(id))[0];
  // It was thrown away meanwhile.
  if (!row) return phone.put(id);
  // What is refused goes again once its row is changed, or the table is opened.
  delete changedIn[name];
  let from = row;
  let why = '';
  const sendPart = async (part: Changes): Promise<void> => {
    const sent = { ...part, ...(part.a && { a: { ...from.a, ...part.a } }) };
    const saved = await saveShared(from, sent, NAMES, body =>
      api<BulkRow[]>('PATCH', 'wiz/bulk', { rows: [{ id, ...body }] }),
    );
    // Whoever leaves it to a colleague sees what that one has written.
    [from = from] = saved ?? (await readRow(id));
  };
  const leaveOut = (part: Changes, error: Error): void => {
    why = error.message;
    typed.set(over(part, typed.get()));
  };
  await sendFields(typed, sendPart, leaveOut, { split: fieldsOf, join: over }).catch(error => {
    changedIn[name] = at;
    throw error;
  });
  if (inTable()) bkRow(at, from, why ? html`${why}` : undefined);
  await tellLater(`product ${id}`, from.title, typed.get(), shown(at) ? '' : why, by);
}

export async function bkPhoto(id: number, picker: HTMLInputElement): Promise<void> {
  const at = BK();
  const by = begunBy();
  const [photo] = filesOf(picker);
  if (!photo) return;
  bkMark(at, id, html`Making the photo ready…`);
  try {
    const url = await photoUp(photo, () => bkMark(at, id, notSentYet()), by);
    put(at, id, { photos: [url] }, by);
    await saving(by).now();
  } catch (error) {
    bkMark(at, id, html`${(error as Error).message}`);
  }
}

export async function bkOpen(id: number): Promise<void> {
  const { as } = BK();
  // They begin with what was typed here.
  await Promise.race([tableWords().of(id) && saving().now(), wait(PATIENCE)]);
  void import('../wizard').then(({ qzwOpen }) => qzwOpen({ id, as, onDone: call('qzwBulk', as, id) }));
}

// ---- publishing ----

export function bkOne(id: number, box: HTMLInputElement): void {
  if (box.checked) BK().unticked.delete(id);
  else BK().unticked.add(id);
}

export function bkAll(on: 0 | 1): void {
  const at = BK();
  at.unticked = new Set(on ? [] : at.rows.map(({ id }) => id));
  for (const box of $('bkTable')!.querySelectorAll<HTMLInputElement>('.bu-r > .check input:enabled'))
    box.checked = on === 1;
}

/** So long publishing waits for what was typed a moment before, ms. */
const PATIENCE = 3000;

export async function bkPub(): Promise<void> {
  const at = BK();
  const button = $<HTMLButtonElement>('bkPub')!;
  const ids = at.rows
    .filter(({ id, status }) => status === 'draft' && !at.unticked.has(id))
    .map(({ id }) => id);
  if (!ids.length || button.disabled) return;
  button.disabled = true;
  draw(button, html`Publishing…`);
  try {
    await Promise.race([saveLeft(at), wait(PATIENCE)]);
    // What was typed into the others is not in the town yet, such as their price.
    const saved = ids.filter(id => !isUnsaved(id));
    const { published } = await api<{ published: number }>('POST', 'wiz/bulk/publish', { ids: saved });
    const all = at.rows.map(({ id }) => id).join(',');
    at.rows = await api<BulkRow[]>('GET', ofBusiness(at.as, `wiz/bulk?ids=${all}`));
    if (shown(at) === at) showRows(at);
    const left = ids.length - published;
    toast(
      html`${published} published${left > 0 && html` · ${left} still need something (shown under each)`}`,
      4000,
    );
  } catch (error) {
    tell(error);
  } finally {
    button.disabled = false;
    draw(button, html`Publish the ticked`);
  }
}
