import './stock.css';
import { listingState } from '../../places/listing-state';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { toolOf } from '../../server/account/own-business';
import { shopMay } from '../../server/account/rights';
import { type Names, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { pagesOf } from '../../server/requests/pages';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dayIn, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { qzwPanel, removePanel } from '../../shell/panel/panel';
import { noNumber, numberIn, typed, WHOLE } from '../../shell/parts/form';
import { drawnOf, goesOn, type Row, TEXTS } from '../../shell/parts/long-list';
import { empty, notLoaded } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { typedForms, typedIn, typeFormsAgain } from '../../shell/sheets/unsent';
import { smallPhoto } from '../../shell/storage/light-copies';
import { xOffline } from '../../shell/toast';
import { stopScan } from './scan';
import type { StockChange, StockRow } from './types';

/** A shop counts what it has while it sells. */

const SK = {
  as: '',
  q: '',
  rows: [] as StockRow[],
  /** The latest question to the server: an older answer never takes the place of a newer one. */
  asked: 0,
  typing: undefined as ReturnType<typeof setTimeout> | undefined,
};

/** `back` is the product whose steps were open: the list is as long as it was, and shows it again. */
export async function qzwStock(as = workedOn(), back?: number): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwStock', as))) return;
  const many = back ? SK.rows.length : 0;
  Object.assign(SK, { as, q: back ? SK.q : '', rows: [] });
  const body = qzwPanel(toolOf('Stock & prices', as), foot(), () => {
    stopScan();
    removePanel();
  });
  draw(
    body,
    html`<p>Tap Sold 1 as you sell, +1 when new stock comes in. Saved prices change at once everywhere. Set “Tell me at” to get a reminder when it runs low.</p><div class="sk-q">${searchField(
      'Search a product, code or barcode',
      on('input', 'skTyped', value),
      { id: 'skQ', value: SK.q },
    )}${'BarcodeDetector' in window && html`<button class="btn" ${tap('skScan')}>📷 Scan</button>`}</div><div id="skCam"></div><div id="skL"><p class="mut" role="status">Opening…</p></div>`,
  );
  await skLoad(many);
  if (back) $(`sk-${back}`)?.scrollIntoView({ block: 'center' });
}

/** Whoever only stands at the counter counts, and changes no listings. */
const lists = (): boolean => SK.as !== '' || shopMay('run');

const foot = (): Html =>
  html`<button class="btn" ${tap('qzwClose')}>Close</button>${
    lists() && html`<button class="btn" ${tap('qzwBulk', SK.as)}>＋ Add many products</button>`
  }`;

const path = (query = ''): string => ofBusiness(SK.as, `wiz/stock${query}`);

const LIST = 'skRows';

/** Reads the list for what is searched for; `many` are drawn at once where more is wanted than its first. */
async function skLoad(many = 0): Promise<void> {
  const turn = ++SK.asked;
  const list = $('skL');
  const products = pagesOf<StockRow>(path(SK.q && `?q=${encodeURIComponent(SK.q)}`), ({ id }) => id);
  const rows: Row[] = [];
  const readOn = async (more?: number): Promise<void> => {
    for (const product of await products.next(more)) rows.push(() => card(product));
  };
  try {
    await readOn(many);
    if (turn !== SK.asked || !list?.isConnected) return;
    SK.rows = products.all;
    draw(
      list,
      rows.length
        ? drawnOf(LIST, rows, !many, { part: TEXTS })
        : empty(SK.q ? html`Nothing matches.` : html`No products yet.`, false),
    );
    goesOn(LIST, $('qzwB'), readOn);
  } catch (error) {
    if (turn === SK.asked && list?.isConnected) draw(list, notLoaded(error));
  }
}

const PAUSE = 450;

export function skTyped(typed: string): void {
  clearTimeout(SK.typing);
  SK.typing = setTimeout(() => skFind(typed), PAUSE);
}

export function skFind(typed: string): Promise<void> {
  SK.q = typed.trim();
  return skLoad();
}

// ---- one product ----

const DAY = 86_400_000;
const SOON = 31;

const inDays = (day: string): number => Math.round((Date.parse(day) - now()) / DAY);

const isLow = ({ stock, low_at }: StockRow): boolean =>
  stock !== undefined && low_at !== undefined && stock <= low_at;

/** So many more, or fewer, of a product or of one of its options. */
const byOne = (id: number, delta: number, option?: number): StockChange =>
  option ? { id, variants: [{ id: option, delta }] } : { id, delta };

/** What is left, with a button on each side. Of what nobody has counted, one more would make it the only one. */
const counter = (id: number, left: number | undefined, option = 0): Html =>
  html`<button class="btn" ${tap('skSet', byOne(id, -1, option))}>Sold 1</button><b class="sk-n">${left ?? '∞'}</b><button class="btn" ${
    left === undefined ? tap('skMany', id, option, self) : tap('skSet', byOne(id, 1, option))
  }>+1</button>`;

function card(row: StockRow): Html {
  const { id, title, photo, sku, status, expires, stock, low_at, price, variants } = row;
  return html`<article id="sk-${id}" class="x-box sk ${status === 'hidden' && 'off'}">${
    photo
      ? html`<img src="${smallPhoto(img(photo))}" alt="" loading="lazy" data-lost="remove">`
      : html`<i></i>`
  }<div><b>${title}</b><small>${sku && `${sku} · `}${listingState(status)}${
    expires &&
    (expires < townDay()
      ? html` <b class="bad">· past its date, not sold any more</b>`
      : html` <span class="${inDays(expires) < SOON && 'bad'}">· expires ${dayIn(expires, 'dated')}</span>`)
  }${isLow(row) && html` <b class="bad">· low</b>`}</small></div>${
    variants.length
      ? variants.map(
          ({ id: option, name, price_delta, stock: left }) =>
            html`<p class="sk-s"><span>${name}${price_delta !== 0 && ` ${price_delta > 0 ? '+' : ''}${price_delta}`}</span>${counter(id, left, option)}</p>`,
        )
      : html`<p class="sk-s">${counter(id, stock)}<button class="btn" ${tap('skMany', id, 0, self)}>+ many</button></p>`
  }<form class="sk-p" novalidate ${on('submit', 'skSave', id, self)}><label>KES <input name="price" data-kind="price" ${WHOLE()} value="${price}"></label><label>Tell me at <input name="low_at" ${WHOLE()} value="${low_at}" placeholder="—"></label>${
    lists() && html`<button type="button" class="link" ${tap('skEdit', id)}>Edit</button>`
  }<button class="btn gold">Save</button><span class="unsent">Not saved yet</span></form></article>`;
}

/** For each product the latest change: its card shows no older answer. */
const turns = new Map<number, number>();

type Typed = Pick<StockChange, 'price' | 'low_at'>;

const TYPED: Names<Typed> = { price: ['Price', price => html`KES ${price}`], low_at: 'Tell me at' };

/** For each product the change sent last. The next one waits for it: of two on their way the later could arrive first. */
const sending = new Map<number, Promise<void>>();

/** Changes a product after what was sent for it before, and shows it as it is by then. */
function change(id: number, send: () => Promise<StockRow[]>): Promise<void> {
  const turn = (turns.get(id) ?? 0) + 1;
  turns.set(id, turn);
  $(`sk-${id}`)?.setAttribute('aria-busy', 'true');
  const work = async (): Promise<void> => {
    try {
      const [row] = await send();
      const at = SK.rows.findIndex(one => one.id === id);
      if (row && at >= 0) SK.rows[at] = row;
      if (row && turns.get(id) === turn) cardAgain(row);
    } finally {
      if (turns.get(id) === turn) $(`sk-${id}`)?.removeAttribute('aria-busy');
    }
  };
  const sent = Promise.resolve(sending.get(id)).then(work);
  sending.set(
    id,
    sent.catch(() => {}),
  );
  return sent;
}

/** What is typed in the card meanwhile stays. */
function cardAgain(row: StockRow): void {
  const place = $(`sk-${row.id}`)?.parentElement ?? null;
  const typed = typedForms(place);
  redraw($(`sk-${row.id}`), card(row));
  typeFormsAgain(place, typed);
}

const send = (sent: StockChange): Promise<StockRow[]> => api('POST', path(), { changes: [sent] });

/** Every tap counts, and counts once: when the answer is lost the same change goes out again. */
export const skSet = (one: StockChange): Promise<void> =>
  change(one.id, () =>
    send(one).catch(error => (noNetwork(error) ? send(one) : Promise.reject(error))),
  ).catch(tell);

/** Puts the typed numbers of a product in force. */
export function skSave(id: number, form: HTMLFormElement): Promise<void> | void {
  const row = (): StockRow => SK.rows.find(one => one.id === id)!;
  return sendForm(form, 'price', async () => {
    const names = Object.keys(typedIn(form));
    const changed: Typed = Object.fromEntries(names.map(name => [name, typed(form, name)]));
    let saved: StockRow[] | undefined;
    await change(id, async () => {
      saved = await saveShared<Typed, StockRow[]>(row(), changed, TYPED, body => send({ id, ...body }));
      return saved ?? [];
    });
    return saved !== undefined;
  });
}

/** Asks in the card how many came in; where nobody has counted, how many there are. */
export function skMany(id: number, option: number, button: HTMLElement): void {
  const row = SK.rows.find(one => one.id === id)!;
  const { stock } = row.variants.find(one => one.id === option) ?? row;
  const [asks, go] =
    stock === undefined ? [html`How many are there?`, html`Save`] : [html`How many came in?`, html`Add`];
  draw(
    button.closest('.sk-s'),
    html`<label>${asks} <input id="skIn" ${WHOLE()}></label><button class="btn" ${tap('skAdd', id, option)}>${go}</button>`,
  );
  $('skIn')?.focus();
}

export function skAdd(id: number, option: number): Promise<void> | void {
  const many = $<HTMLInputElement>('skIn')!;
  if (noNumber(many)) return;
  const delta = numberIn(many) ?? 0;
  if (delta > 0) return skSet(byOne(id, delta, option));
  cardAgain(SK.rows.find(row => row.id === id)!);
}

const PRICE_STEP = 7;

/** Opens the whole listing, and comes back. */
export function skEdit(id: number): void {
  const { as } = SK;
  void import('../wizard').then(({ qzwOpen }) =>
    qzwOpen({ id, as, step: PRICE_STEP, onDone: call('qzwStock', as, id) }),
  );
}

export { skScan } from './scan';
