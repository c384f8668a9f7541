/*
 * Keeps a small business's records in one sheet with four tabs: the morning message, a form, the
 * stock and the receipts. Opening a tab stores it in V350, reads the ledger and whatever else that
 * tab needs, and then draws the page from both the answer and the shared state. Saving an entry
 * leads to the tab where its effect can be seen, which reads everything again. The morning message
 * and the receipts live outside the ledger's answer, so they must be read before their page is
 * drawn.
 */
import '../tools.css';
import { shopMay } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { pagesOf } from '../../server/requests/pages';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { drawnOf, goesOn, type Row, TEXTS } from '../../shell/parts/long-list';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { grouped } from '../../shell/text/text';
import { mixedText, serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { readSheet } from '../read-sheet';
import type { BookEntry, DayBook, EntryKind } from './types';

/** The day-book of a small business: what it sells, gets and pays, and what that makes of the morning. */

type Tab = 'today' | 'rec' | 'stock' | 'rcp';

/**
 * The order of the keys is the order of the tabs on screen, because the head walks through this
 * object.
 */
const TABS: Record<Tab, Word> = { today: 'Today', rec: 'Record|book', stock: 'Stock', rcp: 'Receipts' };

/** The open tab, and the morning message as it was last read. */
const V350: { tab: Tab; morning: string } = { tab: 'today', morning: '' };

/**
 * Marks the open tab from V350 at the moment it is called, so the tab has to be stored before the
 * head is built.
 */
const head = (): Html =>
  html`${sheetHead(SV.shop!.name || html`My business`)}<div class="tab-row hscroll" role="tablist" aria-label="Day-book">${Object.entries(
    TABS,
  ).map(
    ([key, name]) =>
      html`<button class="${key === V350.tab && 'on'}" role="tab" aria-selected="${String(key === V350.tab)}" ${tap(
        'v350Biz',
        key as Tab,
      )}>${label(name)}</button>`,
  )}</div>`;

/** In the owner's language; what they have called their things stays as it is. */
const morning = (): string => V350.morning.split('\n').map(mixedText).join('\n');

/**
 * The slug becomes one segment of the address, so it is encoded; a slash inside it would otherwise
 * change the path.
 */
const path = (end: string): string => `providers/${encodeURIComponent(SV.shop!.slug)}/${end}`;

/**
 * Ledger and morning message are asked for together to save a wait. The message is requested for
 * the Today tab alone.
 */
async function read(): Promise<DayBook> {
  const [led, morning] = await Promise.all([
    api<DayBook>('GET', path('ledger')),
    V350.tab === 'today' ? api<{ text: string }>('GET', path('morning')) : undefined,
  ]);
  // On the other tabs no message was asked for, and the one read last is kept instead of being
  // emptied.
  V350.morning = morning?.text ?? V350.morning;
  // Awaited before the ledger is handed back, because the receipts page draws from the shared
  // variable and not from the ledger.
  if (V350.tab === 'rcp') await readReceipts();
  return led;
}

/** The receipts that have come, and what reads on. */
let receipts: { rows: Row[]; more(): Promise<void> } | undefined;

/**
 * Starts the list afresh and fetches its first page. Later pages are pushed into the same array,
 * so whoever holds the rows sees them grow. The shared variable is replaced after the first page
 * has arrived; if that fails, the earlier list stays.
 */
async function readReceipts(): Promise<void> {
  // The receipt number tells pagesOf which sale a row is. It can be taken as present because sales
  // are the entries that carry one.
  const sales = pagesOf<BookEntry>(path('receipts'), ({ receipt_no }) => receipt_no!);
  const rows: Row[] = [];
  const more = async (): Promise<void> => {
    for (const sale of await sales.next()) rows.push(() => receipt(sale));
  };
  await more();
  receipts = { rows, more };
}

const RECEIPTS = 'v350Rcp';

/** The day-book of a small business. */
export function v350Biz(tab = V350.tab): Promise<void> | void {
  if (!SV.on) return void xOffline();
  if (!shopMay('till'))
    return openSheet(
      html`${sheetHead(html`My business today`)}${empty(
        html`This is for a business listed on Marhalo Zandrel. List yours in Me → Business first.`,
        false,
      )}`,
    );
  // Has to come before the next line: head() and read() both look at the stored tab, and would
  // otherwise mark and load the previous one.
  V350.tab = tab;
  // The way to read on is looked up after the sheet has been read. Looked up earlier, it would
  // belong to the former list or be undefined.
  return readSheet(head(), read(), PAGES[tab]).then(() => goesOn(RECEIPTS, panelOf('sheet'), receipts?.more));
}

/**
 * One page for each tab. In the stock list a quantity of 2 or less is marked, and one below zero
 * is shown as 0: with 4 in and 7 sold the ledger says -3 and the page says "0 in stock".
 */
const PAGES: Record<Tab, (book: DayBook) => Html> = {
  today: () =>
    html`<p class="x-aside bt-m">${morning()}</p><button class="btn gold wide" ${tap('v350Copy')}>Copy the morning message</button><p class="mut">Built from what you record here. Record each sale and each delivery of stock and this message gets better every day.</p>`,
  rec: ({ stock }) =>
    html`<form class="bt-f" novalidate ${on('submit', 'v350Rec', self)}>${choice('kind', 'What happened', [
      ['sale', 'I sold'],
      ['stock_in', 'Stock came in'],
      ['expense', 'I paid an expense'],
    ])}${field('text', 'item', 'What|book', {
      placeholder: 'For example: chapati',
      enter: 'next',
      more: html`list="v350Names" maxlength="80"`,
    })}<datalist id="v350Names">${stock.map(({ item }) => html`<option>${item}</option>`)}</datalist><div class="bt-2">${field('whole', 'qty', 'How many', { enter: 'next' })}${field('price', 'amount', 'KSh in total', { enter: 'next' })}</div>${field('text', 'note', 'Note (optional)', { more: html`maxlength="200"` })}<button class="btn gold wide">Save</button></form>`,
  stock: ({ stock }) =>
    stock.length
      ? html`<ul class="bt-l">${stock.map(
          ({ item, qty }) =>
            html`<li><b>${item}</b><span class="${qty <= 2 && 'bad'}">${html`${Math.max(0, qty)} in stock`}</span></li>`,
        )}</ul>`
      : empty(html`Nothing yet. Record “Stock came in” and it is counted down as you sell.`, false),
  rcp: ({ etims }) =>
    html`<p class="mut">${
      etims
        ? html`Receipt numbers for your own records. eTIMS: ${serverText(etims)}. These are not tax receipts.`
        : html`Receipt numbers for your own records. eTIMS: not connected. These are not tax receipts.`
    }</p>${
      receipts?.rows.length
        ? drawnOf(RECEIPTS, receipts.rows, true, { look: 'bt-l', part: TEXTS, items: true })
        : empty(html`No sales recorded yet.`, false)
    }`,
};

const ksh = (amount: number): string => `KSh ${grouped(amount)}`;

/**
 * A sale of four reads "0001 · Flour × 4" with the day beneath it and "KSh 1,200" at the side.
 */
const receipt = ({ receipt_no, item, qty, day, amount }: BookEntry): Html =>
  html`<li><div><b>${receipt_no} · ${item} × ${qty}</b><small>${nice(day)}</small></div><span>${ksh(amount)}</span></li>`;

/** The tab that shows what was recorded. */
const SHOWS: Record<EntryKind, Tab> = { sale: 'rcp', stock_in: 'stock', expense: 'today' };

/**
 * Checks the entry, sends it and opens the tab that shows the result. The checks differ by kind
 * because an expense may go without a thing and a quantity, while a sale may go without an amount.
 */
export function v350Rec(form: HTMLFormElement): Promise<void> | void {
  const kind = typed(form, 'kind') as EntryKind;
  const item = typed(form, 'item');
  const qty = Number(typed(form, 'qty'));
  const amount = Number(typed(form, 'amount'));
  // An empty quantity turns into 0 and is refused like a typed 0. The error goes to the item
  // first, and to the quantity once an item is there.
  if (kind !== 'expense' && (!item || qty < 1))
    return fieldError(form, item ? 'qty' : 'item', 'Say what and how many');
  if (kind === 'expense' && !amount) return fieldError(form, 'amount', 'Say how much you paid');
  return sendForm(form, 'item', async () => {
    const entry = { kind, item, qty, amount, note: typed(form, 'note') };
    const saved = await oneTap<{ receipt_no?: string }>(path('ledger'), entry);
    // Nothing came back, so neither a message nor another tab may suggest that the entry was
    // saved. The form stays for another tap.
    if (!saved) return;
    toast(saved.receipt_no ? html`Saved. Receipt ${saved.receipt_no}` : html`Saved`);
    await v350Biz(SHOWS[kind]);
  });
}

/**
 * Copies the text in the same wording as the page shows. A refused write to the clipboard ends in
 * a message to the owner instead of a rejected promise.
 */
export async function v350Copy(): Promise<void> {
  await navigator.clipboard.writeText(morning()).then(
    () => toast(html`Copied`),
    () => toast(html`Could not copy`),
  );
}
