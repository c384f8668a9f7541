import './cart.css';
import { forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { hasRules, k31Know } from '../../places/catalogue/good-to-know';
import { type ItemRecord, k31Det } from '../../places/catalogue/item-record';
import { k31Ack, k31Acked } from '../../places/catalogue/rules-read';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { ruleOf } from '../offers/rules';
import type { v30Add } from './cart';

/** Before a listing with house rules goes into the cart for the first time, its rules are read. */

/** Nobody waits longer than this for a thing to lie in the cart. */
const PATIENCE = 2500;

const recordOf = async (item: CatalogueItem): Promise<ItemRecord> =>
  (await Promise.race([k31Det(item), wait(PATIENCE)])) ?? {};

type Add = (...wish: Parameters<typeof v30Add>) => Promise<boolean>;

/** The step on adding: lets everything through that has nothing to say, or has said it. */
export async function goodToKnow(next: Add, ...wish: Parameters<Add>): Promise<boolean> {
  const item = v30Item(wish[0]);
  return !item || (await rulesRead(item, html`Add to cart`)) ? next(...wish) : false;
}

/** On a day that is too near nothing comes back any more, whatever the rule says for others. */
function forDay(record: ItemRecord, item: CatalogueItem, day?: string): ItemRecord {
  const rule = ruleOf(item, day);
  const { attrs = {} } = record;
  return attrs.pol_cancel && rule !== ruleOf(item)
    ? { ...record, attrs: { ...attrs, pol_cancel: rule } }
    : record;
}

/** Whether nothing has to be read before it is bought, for that day if it has one, or it has been read now. */
export async function rulesRead(item: CatalogueItem, goOn: Html, day?: string): Promise<boolean> {
  if (!item.srvId || !SV.on || !forSale(item)) return true;
  const details = await recordOf(item);
  if (k31Acked(item.srvId, details)) return true;
  const rules = forSale(item) && hasRules(details) ? k31Know(forDay(details, item, day)) : [];
  return !rules.length || read({ item, details, rules, goOn });
}

/** Rules on the screen or behind them in the queue: several things are asked about one after the other. */
interface Question {
  item: CatalogueItem;
  details: ItemRecord;
  rules: string[];
  /** What the button says that leads on. */
  goOn: Html;
  answer(read: boolean): void;
}
const questions: Question[] = [];
let agreed = false;

/** Shows the rules over whatever is open; true once they have been read, false when they were closed. */
function read(question: Omit<Question, 'answer'>): Promise<boolean> {
  after('closeSheet', 'good to know', (_, layer) => {
    if (layer === 'sheet2' && !isOpen(layer)) answered();
  });
  return new Promise(answer => {
    questions.push({ ...question, answer });
    if (questions.length === 1) ask(questions[0]!);
  });
}

function ask(question: Question): void {
  agreed = false;
  openSheet(sheet(question), 'sheet2');
}

function answered(): void {
  questions.shift()?.answer(agreed);
  if (questions[0]) ask(questions[0]);
}

const sheet = ({ item, rules, goOn }: Question): Html =>
  html`${sheetHead(html`Good to know`, {
    sub: item.name,
    picture: html`<span class="ct-p">${listingPicture(item)}</span>`,
  })}<ul class="x-rx know">${rules.map(
    rule => html`<li>${rule}</li>`,
  )}</ul><label class="tick"><input type="checkbox" ${on('change', 'knowTick', self)}> I've read this</label><button class="btn gold wide" disabled ${tap(
    'knowAdd',
  )}>${goOn}</button>`;

export function knowTick(box: HTMLInputElement): void {
  box.closest('.sheet-in')!.querySelector<HTMLButtonElement>('.btn.gold')!.disabled = !box.checked;
}

export function knowAdd(): void {
  const [question] = questions;
  if (question) k31Ack(question.item.srvId!, question.details);
  agreed = true;
  closeSheet('sheet2');
}
