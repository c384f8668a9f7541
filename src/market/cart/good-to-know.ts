import './cart.css';
import { forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { type ItemRecord, k31Det } from '../../places/catalogue/item-record';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { k29T, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';

/** Before a listing with house rules goes into the cart for the first time, its rules are read. */

const agreedTo = storedJson<string[]>('qz31-ack', []);
const KEEP = 300;

export const k31Acked = (id: number): boolean => agreedTo.get().includes(String(id));

export function k31Ack(id: number): void {
  if (!k31Acked(id)) agreedTo.set([...agreedTo.get(), String(id)].slice(-KEEP));
}

/** Nobody waits longer than this for a thing to lie in the cart. */
const PATIENCE = 2500;

const recordOf = async (item: CatalogueItem): Promise<ItemRecord> =>
  (await Promise.race([k31Det(item), wait(PATIENCE)])) ?? {};

const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');
const list = (value: unknown): string[] => (Array.isArray(value) ? value.map(text) : []);

/** At most ten lines that a guest should know. */
export function k31Know({ attrs = {}, made_to_order }: ItemRecord): string[] {
  const { checkin, checkout, min_nights, pol_deposit, wind, pol_notes } = attrs;
  const named = (name: Word, key: string): string =>
    text(attrs[key]) && `${k29T(name)}: ${wholeText(text(attrs[key]))}`;
  const lines = [
    (checkin || checkout) &&
      k29T('Check-in from {1}, check-out by {2}', text(checkin) || '—', text(checkout) || '—'),
    Number(min_nights) > 1 && k29T('At least {1} nights', Number(min_nights)),
    named('Cancellation', 'pol_cancel'),
    Number(pol_deposit) > 0 && k29T('A {1}% deposit when booking', Number(pol_deposit)),
    named('Children', 'pol_children'),
    ...list(attrs.pol_rules).map(wholeText),
    text(attrs.jetty) && k29T('Leaves from {1}', text(attrs.jetty)),
    wind && k29T('Times depend on the wind and the tide'),
    named('Returns', 'pol_returns'),
    ...list(attrs.pol_return_rules).map(wholeText),
    named('Warranty', 'pol_warranty'),
    named('Call-out', 'pol_callout'),
    named('Materials', 'pol_materials'),
    named('Guarantee', 'pol_guarantee'),
    made_to_order && k29T('Made to order, so it takes a few days'),
    text(pol_notes).slice(0, 240),
  ];
  return [...new Set(lines.filter((line): line is string => Boolean(line)))].slice(0, 10);
}

/** Where and when is told, and nothing that has to be agreed to. */
const PLAIN = ['checkin', 'checkout', 'jetty', 'wind'];

function hasRules({ attrs = {}, made_to_order }: ItemRecord): boolean {
  const rules = Object.entries(attrs).filter(([key]) => !PLAIN.includes(key));
  return k31Know({ attrs: Object.fromEntries(rules), made_to_order }).length > 0;
}

type Add = (id: string, qty?: number, quiet?: boolean) => Promise<boolean>;

/** The step on adding: lets everything through that has nothing to say, or has said it. */
export async function goodToKnow(next: Add, id: string, qty?: number, quiet?: boolean): Promise<boolean> {
  const item = v30Item(id);
  if (!item?.srvId || !SV.on || !forSale(item) || k31Acked(item.srvId)) return next(id, qty, quiet);
  const details = await recordOf(item);
  const rules = forSale(item) && hasRules(details) ? k31Know(details) : [];
  return !rules.length || (await read(item, rules)) ? next(id, qty, quiet) : false;
}

/** Rules on the screen or behind them in the queue: several things are asked about one after the other. */
interface Question {
  item: CatalogueItem;
  rules: string[];
  answer(read: boolean): void;
}
const questions: Question[] = [];
let agreed = false;

/** Shows the rules over whatever is open; true once they have been read, false when they were closed. */
function read(item: CatalogueItem, rules: string[]): Promise<boolean> {
  after('closeSheet', 'good to know', (_, layer) => {
    if (layer === 'sheet2' && !isOpen(layer)) answered();
  });
  return new Promise(answer => {
    questions.push({ item, rules, answer });
    if (questions.length === 1) ask(questions[0]!);
  });
}

function ask({ item, rules }: Question): void {
  agreed = false;
  openSheet(sheet(item, rules), 'sheet2');
}

function answered(): void {
  questions.shift()?.answer(agreed);
  if (questions[0]) ask(questions[0]);
}

const sheet = (item: CatalogueItem, rules: string[]): Html =>
  html`${sheetHead(html`Good to know`, {
    sub: item.name,
    picture: html`<span class="ct-p">${listingPicture(item)}</span>`,
  })}<ul class="know">${rules.map(
    rule => html`<li>${rule}</li>`,
  )}</ul><label class="tick"><input type="checkbox" ${on('change', 'knowTick', self)}> I've read this</label><button class="btn gold wide" disabled ${tap(
    'knowAdd',
  )}>Add to cart</button>`;

export function knowTick(box: HTMLInputElement): void {
  box.closest('.sheet-in')!.querySelector<HTMLButtonElement>('.btn.gold')!.disabled = !box.checked;
}

export function knowAdd(): void {
  const sid = questions[0]?.item.srvId;
  if (sid) k31Ack(sid);
  agreed = true;
  closeSheet('sheet2');
}
