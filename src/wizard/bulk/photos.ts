import '../../shell/parts/media-tiles.css';
import { BULK_PHOTOS } from '../../places/limits';
import { keptDraft } from '../../server/account/kept-draft';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { newKey } from '../../server/requests/outbox';
import { tell } from '../../server/requests/send-form';
import { isAnswer } from '../../server/requests/sent-once';
import { type Html, html } from '../../shell/markup';
import { on, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
import { choice } from '../../shell/parts/form';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { formSent } from '../../shell/sheets/unsent';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { CONDITIONS, named, RETURNS, WAYS_TO_GET, WAYS_TO_PAY } from '../goods';
import { filesOf } from '../media/adding';
import { thumb } from '../media/thumb';
import { noSignal, photoUp } from '../media/uploads';
import { BK, type Bulk, shown } from './state';
import { bkMark, bkRow, kindOptions, showRows } from './table';
import { choosePhotos, drawTabs } from './tabs';
import type { BulkRow } from './types';

/** Each photo becomes a product, or joins the one before it. */

/** Chosen photos wait on the phone until they are products. */
export const phone = keptDraft<Bulk['ph']>('qz-bulk');

const ticks = (name: string, title: Html, all: readonly Word[], chosen: number): Html =>
  html`<fieldset class="chooser"><legend>${title}</legend>${chips(
    'checkbox',
    name,
    named(all),
    all.slice(0, chosen),
  )}</fieldset>`;

export const photosTab = (at: Bulk): Html =>
  html`<h2>Add many products from photos</h2><p class="mut">Choose up to ${BULK_PHOTOS} photos. Each photo becomes a product — or join photos of the same product. The AI fills each one from its photos (name, details, colours); you add the price and stock, check, and publish.</p><div id="bkPh"></div><p id="bkUp" role="status"></p><form id="bkPhF" novalidate ${on('submit', 'bkMake')}>${phone.line()}<label class="field">What are they? (optional)<select name="kind"><option value="">Let the AI decide for each</option>${kindOptions(at)}</select></label><section class="x-box"><h3>The same for all of them</h3><p class="mut">Change any of them later, one by one.</p>${choice(
    'pol_returns',
    'Returns',
    named(RETURNS),
  )}${ticks('pol_pay', html`Buyers pay by`, WAYS_TO_PAY, 2)}${ticks('ship', html`How buyers get it`, WAYS_TO_GET, 2)}${choice(
    'condition',
    'Condition',
    [['', 'Each one'], ...named(CONDITIONS)],
  )}</section><label class="check"><input type="checkbox" id="bkAi" checked><span>Let the AI fill each one from its photos</span></label></form>`;

// ---- the chosen photos ----

export function drawPhotos(at: Bulk): void {
  const { ph } = at;
  redraw(
    $('bkPh'),
    html`<div id="bkPh">${
      ph.length > 0 &&
      html`<div class="m-tiles">${ph.map((one, i) => tile(one, i, ph[i - 1]?.g === one.g))}${
        ph.length < BULK_PHOTOS && choosePhotos(html`＋ Photos`, 'm-more')
      }</div><p class="mut">Numbers show which product each photo belongs to. Join ◀ puts a photo with the one before it (front, back, label of the same thing).</p>`
    }</div>`,
  );
  keepPhotos(at);
  drawTabs(at);
}

const keepPhotos = ({ ph }: Bulk): void => (ph.length ? phone.keep(ph) : phone.done());

const tile = ({ url, g }: Bulk['ph'][number], at: number, joined: boolean): Html =>
  html`<div class="bu-t ${joined && 'same'}"><div class="m-tile">${thumb(url)}<b>${g + 1}</b>${dropTile(photoNo(at), tap('bkDel', at))}</div>${
    at > 0 && html`<button class="link" ${tap('bkJoin', at)}>${joined ? html`Split` : html`Join ◀`}</button>`
  }</div>`;

export async function bkAddPh(picker: HTMLInputElement): Promise<void> {
  const at = BK();
  const files = filesOf(picker).slice(0, BULK_PHOTOS - at.ph.length);
  const failed: Html[] = [];
  const says = (now?: Html): void =>
    draw($('bkUp'), html`${now}${failed.map(one => html`<small class="bad">${one}</small>`)}`);
  for (const [i, file] of files.entries()) {
    says(html`Photo ${i + 1} of ${files.length}: making it ready…`);
    try {
      const url = await photoUp(file, () => says(noSignal()));
      // The tool may have been opened anew after the steps of a product.
      const now = BK();
      if (now?.as !== at.as) return;
      now.ph.push({ url, g: (now.ph.at(-1)?.g ?? -1) + 1 });
      if (shown(at)) drawPhotos(now);
      else keepPhotos(now);
    } catch (error) {
      failed.push(html`${file.name}: ${(error as Error).message}`);
    }
  }
  says();
}

type Photos = Bulk['ph'];

/** Numbers the products in the order in which they show. */
function numbered(ph: Photos): Photos {
  const order = [...new Set(ph.map(({ g }) => g))];
  return ph.map(one => ({ ...one, g: order.indexOf(one.g) }));
}

/** Joins a photo, and those that belong with it, to the product before it; or makes a new product of them. */
export function joined(ph: Photos, at: number): Photos {
  const { g } = ph[at]!;
  const before = ph[at - 1]!.g;
  const to = before === g ? g + 0.5 : before;
  const other = ph.findIndex((one, i) => i > at && one.g !== g);
  const end = before === g || other < 0 ? ph.length : other;
  return numbered(ph.map((one, i) => (i >= at && i < end && one.g === g ? { ...one, g: to } : one)));
}

export function bkJoin(at: number): void {
  BK().ph = joined(BK().ph, at);
  drawPhotos(BK());
}

export function bkDel(at: number): void {
  BK().ph = numbered(BK().ph.toSpliced(at, 1));
  drawPhotos(BK());
}

// ---- products out of them ----

interface Making {
  groups: string[][];
  kind: string;
  attrs: Record<string, string | string[]>;
}

/** Products whose answer was lost: the next tap asks for the same ones, and they are made once. */
const unanswered = new WeakMap<Bulk, { making: Making; key: string }>();

function chosen({ ph }: Bulk): Making {
  const form = $<HTMLFormElement>('bkPhF')!;
  const said = new FormData(form);
  const ticked = (name: string): string[] => said.getAll(name).map(String);
  const [kind = '', pol_returns = '', condition] = ['kind', 'pol_returns', 'condition'].flatMap(ticked);
  return {
    groups: [...new Set(ph.map(({ g }) => g))].map(product =>
      ph.filter(({ g }) => g === product).map(({ url }) => url),
    ),
    kind,
    attrs: { pol_returns, pol_pay: ticked('pol_pay'), ship: ticked('ship'), ...(condition && { condition }) },
  };
}

export async function bkMake(): Promise<void> {
  const button = $<HTMLButtonElement>('bkGo');
  if (!button || button.disabled) return;
  const at = BK();
  const form = $<HTMLFormElement>('bkPhF')!;
  const sent = unanswered.get(at) ?? { making: chosen(at), key: newKey() };
  unanswered.set(at, sent);
  const fills = $<HTMLInputElement>('bkAi')!.checked;
  button.disabled = true;
  draw(button, html`Making the products…`);
  let made: { rows: BulkRow[]; ids: number[] };
  try {
    made = await api('POST', ofBusiness(at.as, 'wiz/bulk'), sent.making, { key: sent.key });
  } catch (error) {
    if (isAnswer(error)) unanswered.delete(at);
    button.disabled = false;
    draw(button, html`Try again`);
    return tell(error);
  }
  unanswered.delete(at);
  formSent(form);
  const gone = new Set(sent.making.groups.flat());
  at.ph = numbered(at.ph.filter(({ url }) => !gone.has(url)));
  keepPhotos(at);
  at.rows = [...made.rows, ...at.rows.filter(({ id }) => !made.ids.includes(id))];
  if (shown(at) === at) {
    at.tab = 'table';
    drawPhotos(at);
    showRows(at);
    $('qzwB')!.scrollTop = 0;
  }
  if (fills) await fillAll(at, made.ids);
}

/** One after another, so that each product shows what was found as soon as it was; also when its steps are open by then. */
async function fillAll(at: Bulk, ids: number[]): Promise<void> {
  for (const id of ids) {
    bkMark(at, id, html`The AI is looking…`);
    try {
      const { row, error } = await api<{ row: BulkRow; error?: string }>('POST', 'wiz/bulk/ai', { id });
      bkRow(at, row, error === undefined ? undefined : html`${serverText(error)}`);
    } catch (error) {
      bkMark(at, id, html`${(error as Error).message}`);
    }
  }
}
