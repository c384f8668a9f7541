import './options.css';
import { changedTo } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { notLoaded } from '../../shell/parts/parts';
import { qzwSess } from '../state';
import type { ListingDraft, ProductOption } from '../types';
import { QZW_SIZES } from './sizes';

/** The colours, sizes and options of a product: each has its own stock, and costs more where it does. */

/** The options of the listing that is open; none while they could not be read, and then nothing is saved over them. */
let open:
  | {
      draft: ListingDraft;
      rows: ProductOption[];
      later?: ReturnType<typeof setTimeout>;
      /** The town does not have all of it yet. */
      unsaved?: boolean;
    }
  | undefined;

const path = ({ id }: ListingDraft): string => `wiz/items/${id}/variants`;

export async function qzwVarLoad(): Promise<void> {
  const draft = qzwSess?.it;
  if (!draft || !$('qzwVar')) return;
  if (open?.draft === draft && open.unsaved) return drawRows();
  open = undefined;
  try {
    const rows = await api<ProductOption[]>('GET', path(draft));
    if (qzwSess?.it !== draft) return;
    open = { draft, rows: rows.map(row => ({ ...row, was: row.stock })) };
    drawRows();
  } catch (error) {
    draw($('qzwVar'), notLoaded(error));
  }
}

const OWN = 'own';

function drawRows(): void {
  const { draft, rows } = open!;
  draw(
    $('qzwVar'),
    html`<p class="mut">Each one has its own stock, and an extra price if it costs more. Buyers choose one.</p><div class="vo-m"><label class="field">Colours<input id="voC" maxlength="200" placeholder="e.g. red, navy, gold"></label><label class="field">Sizes<select id="voS" ${on(
      'change',
      'varOwn',
      value,
    )}><option value="">No sizes</option>${QZW_SIZES.map(
      ([name], at) => html`<option value="${at}">${label(name)}</option>`,
    )}<option value="${OWN}">My own sizes…</option></select></label><label class="field" id="voOwn" hidden>My own sizes<input maxlength="200" placeholder="e.g. 1 kg, 2 kg"></label><label class="field">Stock each<input id="voN" inputmode="numeric" maxlength="6" placeholder="3"></label><button type="button" class="btn plain wide" ${tap(
      'varMake',
    )}>Make the combinations</button></div>${
      rows.length
        ? rows.map((row, at) => line(row, at, draft.photos.length))
        : html`<p>No options yet — one price and one stock for all.</p>`
    }<div class="x-buttons"><button type="button" class="btn plain" ${tap('varAdd')}>${
      rows.length ? html`＋ One more` : html`＋ Add one option by hand`
    }</button>${rows.length > 0 && html`<button type="button" class="btn" ${tap('varSave')}>Save the options</button>`}</div>`,
  );
}

function line({ name, stock, price_delta, photo }: ProductOption, at: number, photos: number): Html {
  const chosen = open!.draft.photos.indexOf(photo ?? '');
  // Keyboards for numbers alone have no minus, and an option may cost less.
  const number = (field: 'stock' | 'price_delta', current: number | null | undefined, words: Html): Html =>
    html`<label>${words}<input inputmode="${field === 'stock' ? 'numeric' : 'text'}" maxlength="9" placeholder="—" value="${current || (field === 'stock' ? current : '')}" ${on(
      'change',
      'varSet',
      at,
      field,
      value,
    )}></label>`;
  return html`<div class="vo"><p><input aria-label="The option" maxlength="60" value="${name}" ${on('change', 'varSet', at, 'name', value)}><button type="button" class="x-ib" aria-label="Remove" ${tap(
    'varDel',
    at,
  )}>✕</button></p><p>${number('stock', stock, html`Stock`)}${number('price_delta', price_delta, html`+ KES`)}</p>${
    photos > 0 &&
    html`<p><select aria-label="Its photo…" ${on(
      'change',
      'varSet',
      at,
      'photo',
      value,
    )}><option value="">Its photo…</option>${Array.from(
      { length: photos },
      (_, i) => html`<option value="${i}" ${i === chosen && html`selected`}>Photo ${i + 1}</option>`,
    )}</select></p>`
  }</div>`;
}

export const varOwn = (chosen: string): void => void $('voOwn')!.toggleAttribute('hidden', chosen !== OWN);

const parts = (text: string): string[] => text.split(',').flatMap(part => part.trim() || []);

const MOST = 80;

/** Every colour in every size. */
export function combined(colours: readonly string[], sizes: readonly string[]): string[] {
  if (!colours.length || !sizes.length) return [...colours, ...sizes];
  return colours.flatMap(colour => sizes.map(size => `${colour} / ${size}`));
}

/** The same, without those that are there already and not more than there is room for. */
export function added(rows: readonly ProductOption[], names: readonly string[]): string[] {
  const there = new Set(rows.map(({ name }) => name.toLowerCase()));
  return names.filter(name => !there.has(name.toLowerCase())).slice(0, Math.max(0, MOST - rows.length));
}

const typed = (id: string): string => $<HTMLInputElement>(id)!.value;

export function varMake(): Promise<void> | void {
  const colours = parts(typed('voC')).map(colour => colour[0]!.toUpperCase() + colour.slice(1));
  const chart = typed('voS');
  const own = document.querySelector<HTMLInputElement>('#voOwn input')!.value;
  const sizes = chart === OWN ? parts(own) : chart ? QZW_SIZES[Number(chart)]![1] : [];
  const names = combined(colours, sizes);
  if (!names.length) return qzwStatus('Type colours or choose sizes first', true);
  const stock = whole(typed('voN'));
  open!.rows.push(...added(open!.rows, names).map(name => ({ name, price_delta: 0, stock })));
  drawRows();
  return save();
}

/** "1,500" and "−200" are numbers too. */
export const whole = (text: string): number | null =>
  text.trim() === ''
    ? null
    : Math.round(Number(text.replace(/[−–]/, '-').replace(/[\s,.](?=\d{3}(?!\d))/g, ''))) || 0;

const PAUSE = 900;

/** A burst of changes is saved once. */
export function varSet(at: number, field: 'name' | 'stock' | 'price_delta' | 'photo', text: string): void {
  const { rows, draft, later } = open!;
  const row = rows[at]!;
  if (field === 'name') row.name = text.trim();
  else if (field === 'photo') row.photo = text === '' ? null : draft.photos[Number(text)]!;
  else if (field === 'stock') row.stock = whole(text);
  else row.price_delta = whole(text) ?? 0;
  clearTimeout(later);
  Object.assign(open!, { unsaved: true, later: setTimeout(() => void save(), PAUSE) });
}

export function varAdd(): void {
  const { rows } = open!;
  rows.push({ name: `Option ${rows.length + 1}`, price_delta: 0, stock: null });
  drawRows();
}

export function varDel(at: number): Promise<void> {
  open!.rows.splice(at, 1);
  drawRows();
  return save();
}

export const varSave = (): Promise<void> => save();

let turn = 0;

async function save(): Promise<void> {
  const now = open!;
  const { draft, rows } = now;
  clearTimeout(now.later);
  Object.assign(now, { unsaved: true, later: undefined });
  const mine = ++turn;
  const sent = rows.filter(({ name }) => name);
  const stocks = sent.map(({ stock }) => stock);
  qzwStatus('Saving the options…');
  try {
    const { variants, stock } = await api<{ variants: ProductOption[]; stock?: number }>(
      'POST',
      path(draft),
      {
        variants: sent,
      },
    );
    // Rows may have been changed meanwhile: of the answer they take their numbers, and what is left of them.
    for (const [i, row] of sent.entries()) {
      const { id, stock: left = stocks[i] } = variants[i] ?? {};
      row.id ??= id;
      row.was = left;
      if (row.stock === stocks[i]) row.stock = left!;
    }
    if (mine !== turn) return;
    now.unsaved = now.later !== undefined;
    if (stock !== undefined) {
      draft.stock = stock;
      const field = document.querySelector<HTMLInputElement>('#qzwB [name="stock"]');
      if (field && qzwSess?.it === draft) field.value = String(stock);
    }
    qzwStatus('Options saved ✓');
  } catch (error) {
    const { variants } = (changedTo(error) ?? {}) as { variants?: ProductOption[] };
    for (const { id, stock } of variants ?? []) {
      const row = rows.find(one => one.id === id);
      if (row && row.was !== stock) Object.assign(row, { stock, was: stock });
    }
    if (variants && open === now && $('qzwVar')) drawRows();
    qzwStatus(html`${(error as Error).message}`, true);
  }
}
