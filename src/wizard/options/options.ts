/*
 * Shows, edits and saves the options of one product. qzwVarLoad fills the shared `open`, either
 * from what the phone still keeps or from the town, and drawRows draws it. Edits change the rows
 * in place and mostly go through `hold`, which keeps a copy on the phone and registers `save` with
 * the queue. `save` brings the rows together with what others have written, and `take` puts the
 * answer back into them. Work that outlasts a request holds on to its own Open record, because
 * `open` may belong to another listing by then.
 */
import './options.css';
import { keptEach } from '../../server/account/kept';
import { type Beginner, begunBy } from '../../server/account/person';
import { type Rows, saveRows } from '../../server/changed/changed';
import { isRefused } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { noNumber, WHOLE } from '../../shell/parts/form';
import { notLoaded } from '../../shell/parts/parts';
import { wholeIn } from '../../shell/text/text';
import type { Word } from '../../words';
import { holdBeside, isShown, saveBeside } from '../queue';
import { qzwSess } from '../state';
import type { ListingDraft, ProductOption, SavedOptions } from '../types';
import { QZW_SIZES } from './sizes';

/** The colours, sizes and options of a product: each has its own stock, and costs more where it does. */

interface Open {
  /**
   * Compared by identity, here and with the session, to tell whether this listing is still the one
   * on the screen.
   */
  draft: ListingDraft;
  /**
   * A row that came from the town carries `was`, the stock as it was last read. Stock that differs
   * from `was` is a count somebody typed.
   */
  rows: ProductOption[];
  /** The options as the town had them last. */
  known: SavedOptions;
  /** Something was changed since they were sent. */
  changed?: boolean;
  /** Why they were not saved: the panel's own line speaks of the fields by then. */
  why?: Html;
}

/**
 * Also the key under which the queue knows this part of a draft: `hold`, `varSave` and `save` must
 * pass the same one.
 */
const NAME = 'Colours, sizes and options';

/** The options of the listing that is open; none while they could not be read, and then nothing is saved over them. */
let open: Open | undefined;

/** What the town does not have yet, by the listing. */
const phoneOf = (by?: Beginner) => keptEach<Pick<Open, 'rows' | 'known'>>('qzw-options', by);

/** Whether the town lacks options of a listing. */
export const lacksOptions = (id: number): boolean => phoneOf().of(id) !== undefined;

/** The listings with such options. */
export const keptOptions = (): number[] => Object.keys(phoneOf().all()).map(Number);

/** What an earlier page has left waits with the rest of its listing, also while nobody looks at it. */
export function holdOptions(draft: ListingDraft): void {
  // Three cases: with nothing left on the phone, `open` is emptied, so that qzwVarLoad reads
  // afresh; options left for another listing than the open one replace it; and if this listing is
  // open already, its rows stay, since they may be newer than the copy.
  const left = phoneOf().of(draft.id);
  if (open?.draft !== draft || !left) open = left && { ...left, draft };
  if (open) hold(open);
}

/**
 * The mark of the whole list travels on its first row, so an empty list has none.
 */
const knownAs = (variants: ProductOption[]): SavedOptions => ({ variants, mark: variants[0]?.mark });

const path = ({ id }: ListingDraft): string => `wiz/items/${id}/variants`;

export async function qzwVarLoad(): Promise<void> {
  const draft = qzwSess?.it;
  if (!draft || !$('qzwVar')) return;
  // This comes before the request, so that options the town lacks are shown again and not covered
  // by its older ones.
  holdOptions(draft);
  if (open) return drawRows();
  try {
    const rows = await api<ProductOption[]>('GET', path(draft));
    // Another listing may have been opened during the request; its options must not be replaced by
    // these.
    if (qzwSess?.it !== draft) return;
    open = {
      draft,
      known: knownAs(rows),
      rows: rows.map(row => ({ ...row, was: row.stock })),
    };
    drawRows();
  } catch (error) {
    draw($('qzwVar'), notLoaded(error));
  }
}

/**
 * Cannot be mistaken for a position in QZW_SIZES, which is what the other values of the select
 * are.
 */
const OWN = 'own';

/**
 * Needs `open`. The handlers carry the position of their row from the time of drawing, so whatever
 * adds or removes rows has to draw again, or a field would change the wrong one.
 */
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
    )}<option value="${OWN}">My own sizes…</option></select></label><label class="field" id="voOwn" hidden>My own sizes<input maxlength="200" placeholder="e.g. 1 kg, 2 kg"></label><label class="field">Stock each<input id="voN" ${WHOLE()} placeholder="3"></label><button type="button" class="btn wide" ${tap(
      'varMake',
    )}>Make the combinations</button></div>${
      rows.length
        ? rows.map((row, at) => line(row, at, draft.photos.length))
        : html`<p>No options yet — one price and one stock for all.</p>`
    }<div class="x-buttons"><button type="button" class="btn" ${tap('varAdd')}>${
      rows.length ? html`＋ One more` : html`＋ Add one option by hand`
    }</button>${rows.length > 0 && html`<button type="button" class="btn" ${tap('varSave')}>Save the options</button>`}</div><div id="voWhy"></div>`,
  );
  drawWhy();
}

const drawWhy = (): void =>
  draw($('voWhy'), html`${open?.why && html`<p class="field-e" role="alert">${open.why}</p>`}`);

/**
 * A stock of 0 is shown as 0, because it means sold out, while an extra price of 0 leaves the
 * field empty. A photo that is no longer in the draft gives -1, and no photo is selected.
 */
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

/**
 * Empty parts vanish: "red, , navy" gives two names. varMake relies on it when it reads the first
 * letter of each colour.
 */
const parts = (text: string): string[] => text.split(',').flatMap(part => part.trim() || []);

const MOST = 80;

/** Every colour in every size. */
export function combined(colours: readonly string[], sizes: readonly string[]): string[] {
  if (!colours.length || !sizes.length) return [...colours, ...sizes];
  return colours.flatMap(colour => sizes.map(size => `${colour} / ${size}`));
}

type Named = Pick<ProductOption, 'name'>;

const sameName = (one: Named, other: Named): boolean => one.name.toLowerCase() === other.name.toLowerCase();

/** The same, without those that are there already and not more than there is room for. */
export function added(rows: readonly ProductOption[], names: readonly string[]): string[] {
  const isThere = (name: string): boolean => rows.some(row => sameName(row, { name }));
  // Without Math.max, 82 rows would give slice(0, -2), which lets through all names but the last
  // two instead of none.
  return names.filter(name => !isThere(name)).slice(0, Math.max(0, MOST - rows.length));
}

const typed = (id: string): string => $<HTMLInputElement>(id)!.value;

export function varMake(): void {
  const colours = parts(typed('voC')).map(colour => colour[0]!.toUpperCase() + colour.slice(1));
  const chart = typed('voS');
  const own = document.querySelector<HTMLInputElement>('#voOwn input')!.value;
  // The value is text, so the first chart, "0", still counts as chosen; only the empty value means
  // no sizes.
  const sizes = chart === OWN ? parts(own) : chart ? QZW_SIZES[Number(chart)]![1] : [];
  const names = combined(colours, sizes);
  if (!names.length) return qzwStatus('Type colours or choose sizes first', true);
  if (noNumber($<HTMLInputElement>('voN')!)) return;
  const stock = whole(typed('voN'));
  open!.rows.push(...added(open!.rows, names).map(name => ({ name, price_delta: 0, stock })));
  drawRows();
  hold(open!);
}

/** "1,500" and "−200" are numbers too. What is none goes as it was typed, and the town says so. */
export function whole(text: string): number | null {
  const digits = text.trim().replace(/[−–]/, '-');
  // The cast lets text such as "2.5" through in a field typed as a number. Code that calculates
  // with a stock or price has to reckon with that.
  return digits === '' ? null : (wholeIn(digits) ?? (digits as unknown as number));
}

/**
 * It does not draw again, as the field shows the text already. An emptied stock becomes null, not
 * counted, but an emptied price becomes 0. A photo is chosen by its position and stored as its
 * path.
 */
export function varSet(at: number, field: 'name' | 'stock' | 'price_delta' | 'photo', text: string): void {
  const now = open!;
  const { rows, draft } = now;
  const row = rows[at]!;
  if (field === 'name') row.name = text.trim();
  else if (field === 'photo') row.photo = text === '' ? null : draft.photos[Number(text)]!;
  else if (field === 'stock') row.stock = whole(text);
  else row.price_delta = whole(text) ?? 0;
  hold(now);
}

/** They go with the button of the whole product, or with their own; in a draft by themselves. */
function hold(now: Open, by = begunBy()): void {
  const { draft, rows, known } = now;
  // Set even while a save is under way: `save` looks at it after the answer and holds again what
  // was typed in between.
  now.changed = true;
  phoneOf(by).put(draft.id, { rows, known });
  holdBeside(draft, NAME, {
    save: () => save(now, by),
    // If these options are open, they are let go as well, so the next qzwVarLoad asks the town.
    drop() {
      if (open === now) open = undefined;
      phoneOf(by).put(draft.id);
    },
    agreed: !isShown(draft),
  });
}

/**
 * The new row is not held yet. It goes along with the next change or with varSave.
 */
export function varAdd(): void {
  const { rows } = open!;
  rows.push({ name: `Option ${rows.length + 1}`, price_delta: 0, stock: null });
  drawRows();
}

export function varDel(at: number): void {
  open!.rows.splice(at, 1);
  drawRows();
  hold(open!);
}

/**
 * Holding first makes sure that the queue has something under this name, including rows that
 * varAdd has only drawn.
 */
export function varSave(): Promise<void> {
  hold(open!);
  return saveBeside(open!.draft, NAME);
}

type Written = Pick<ProductOption, 'name' | 'price_delta' | 'photo'>;

/** What people write of an option; its stock changes with each sale. */
const written = ({ name, price_delta, photo = null }: ProductOption): Written => ({
  name,
  price_delta,
  photo,
});
/**
 * New rows have no number, so their position stands in. It is valid only within the same array,
 * which is why `save` and `take` both work with `own` and not with the current rows.
 */
const keyOf = ({ id }: ProductOption, at: number): string =>
  id === undefined ? `new ${at}` : `option ${id}`;
/**
 * None of these keys looks like an array index, so the object keeps the order of the rows. `save`
 * needs that order to match the answer.
 */
const byKey = <T>(rows: ProductOption[], of: (row: ProductOption) => T): Rows<T> =>
  Object.fromEntries(rows.map((row, at) => [keyOf(row, at), of(row)]));

const optionText = (row?: Written): Html =>
  row
    ? dotted(
        row.name,
        row.price_delta !== 0 && html`+ KES ${row.price_delta}`,
        row.photo && html`With a photo`,
      )
    : html`Removed`;

async function save(now: Open, by: Beginner): Promise<void> {
  const { draft } = now;
  const says = (text?: Word, isWrong?: boolean): void => {
    if (qzwSess?.it === draft) qzwStatus(text, isWrong);
  };
  Object.assign(now, { changed: false, why: undefined });
  drawWhy();
  says('Saving the options…');
  // Rows without a name are not sent; `take` leaves them where they are.
  const own = now.rows.filter(({ name }) => name);
  // Copies, because people may go on typing in the rows during the request. `take` finds what they
  // typed by comparing each row with its copy.
  const sent = byKey(own, row => ({ ...row }));
  let there = byKey(now.known.variants, row => row);
  let keys: string[] = [];
  try {
    const saved = await saveRows<SavedOptions, Written, SavedOptions>(
      now.known,
      byKey(own, written),
      ({ variants }) => {
        there = { ...there, ...byKey(variants, row => row) };
        return byKey(variants, written);
      },
      () => [NAME, optionText],
      (chosen, mark) => {
        // Somebody else may have added the same one.
        const isDouble = (key: string): boolean =>
          !there[key] && Object.keys(chosen).some(one => there[one] && sameName(chosen[one]!, chosen[key]!));
        // If Green was added here as "new 2" while a colleague saved Green as "option 9", the new
        // one is dropped and theirs is kept.
        keys = Object.keys(chosen).filter(key => !isDouble(key));
        const variants = keys.map(key => {
          // A row that only the town had is sent with `was` equal to its stock, so it does not
          // pass for a new count.
          const row = sent[key] ?? { ...there[key]!, was: there[key]!.stock };
          // Not counted is null: what isn't sent at all was never read.
          return { ...row, ...chosen[key]!, stock: row.stock ?? null, was: row.was ?? null };
        });
        return api('POST', path(draft), { variants, mark });
      },
      async () => knownAs(await api<ProductOption[]>('GET', path(draft))),
    );
    if (!saved) return says('Not saved yet', true);
    now.known = saved;
    // The answer has no keys, so its variants are matched by position: they must come back in the
    // order in which they were sent.
    take(now, own, sent, Object.fromEntries(keys.map((key, at) => [key, saved.variants[at]!])));
    // What was typed meanwhile is held anew on top of the state just saved. Otherwise nothing is
    // outstanding, and the queue is told so.
    if (now.changed) hold(now, by);
    else {
      phoneOf(by).put(draft.id);
      holdBeside(draft, NAME);
    }
    if (saved.stock !== undefined) {
      draft.stock = saved.stock;
      const field = document.querySelector<HTMLInputElement>('#qzwB [name="stock"]');
      if (field && qzwSess?.it === draft) field.value = String(saved.stock);
    }
    says('Options saved ✓');
  } catch (error) {
    // The stock moved while somebody typed a count. Read as 4, typed as 9 and meanwhile 2 in the
    // town, the row becomes 2 with `was` 2, and the count has to be typed again. Rows whose `was`
    // still agrees keep what was typed.
    if (error instanceof RequestFailure && error.reason === 'counted') {
      for (const { id, stock } of error.answer.now as ProductOption[]) {
        const row = now.rows.find(one => one.id === id);
        if (row && row.was !== stock) Object.assign(row, { stock, was: stock });
      }
      if (open === now && $('qzwVar')) drawRows();
    }
    says();
    // Only a refusal is explained beside the options. Either way the error goes on to the caller,
    // which must not take the options for saved.
    if (isRefused(error)) now.why = html`${error.message}`;
    drawWhy();
    throw error;
  }
}

/** The rows take what was saved; what was typed in them meanwhile is newer. */
function take(now: Open, own: ProductOption[], sent: Rows<ProductOption>, saved: Rows<ProductOption>): void {
  const mine = byKey(own, row => row);
  const shown = JSON.stringify(now.rows.map(written));
  // The order matters: the typed fields are picked out before the answer overwrites the row, then
  // laid over it. If a price was sent as 0 and changed to 50 during the request, it stays 50,
  // while untouched fields take the town's values.
  const rows = Object.entries(saved).map(([key, given]): ProductOption => {
    const row = mine[key] ?? given;
    const before = sent[key] ?? row;
    const typed = Object.entries(row).filter(
      ([field, value]) => value !== before[field as keyof ProductOption],
    );
    return Object.assign(row, given, Object.fromEntries(typed), { was: given.stock });
  });
  // A row that was removed during the request does not come back, and a dropped double disappears.
  // Rows added meanwhile stay, and those of colleagues follow at the end.
  now.rows = [
    ...now.rows.filter(row => rows.includes(row) || !own.includes(row)),
    ...rows.filter(row => !own.includes(row)),
  ];
  // An answer that changes no name, price or photo leaves the fields alone, so nobody is
  // interrupted while typing.
  if (JSON.stringify(now.rows.map(written)) !== shown && open === now && $('qzwVar')) drawRows();
}
