/*
 * Turns chosen photos into draft products. A photo's number g says which product it belongs to, so
 * joining, splitting and deleting come down to changing numbers or the list, after which the tiles
 * are drawn again. bkMake sends the grouped photo addresses with the form's common values, takes
 * the used photos off the list, puts the new rows into the shared Bulk and can then have the AI
 * fill them one by one. Answers may arrive after the tool was closed or opened anew, so the page
 * is drawn only after asking shown.
 */
import '../../shell/parts/media-tiles.css';
import { BULK_PHOTOS } from '../../places/limits';
import { keptDraft } from '../../server/account/kept-draft';
import { ofBusiness } from '../../server/account/of-business';
import { begunBy, writer } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { newKey } from '../../server/requests/outbox';
import { tell } from '../../server/requests/send-form';
import { isAnswer } from '../../server/requests/sent-once';
import { after } from '../../shell/hooks';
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
import { addPhotos, type ChosenPhotos, chosen, photosChanged, picture, setPhotos } from '../media/chosen';
import { BK, type Bulk, type BulkPhoto, productsOf, shown } from './state';
import { bkMark, bkRow, kindOptions, showRows } from './table';
import { choosePhotos, drawTabs } from './tabs';
import type { BulkRow } from './types';

/** Each photo becomes a product, or joins the one before it. */

const phone = keptDraft<BulkPhoto[]>('qz-bulk');

/** By who chose them, and for which business: they go on while the tool is closed. */
const all = new Map<string, ChosenPhotos<BulkPhoto>>();

export function photosFor(as: string): ChosenPhotos<BulkPhoto> {
  const left = phone.begin(as);
  // The business may be empty, so the writer is part of the name too: two people on one phone do
  // not get each other's list.
  const name = `${writer()} ${as}`;
  const by = begunBy();
  const photos = all.get(name) ?? {
    list: [],
    by,
    left: () => left,
    keep: list => phone.keep(list, as, by),
    draw() {
      // Looked up at the moment of drawing: this record outlives the tool, and a Bulk remembered
      // from its making could be one that is closed by now.
      const now = shown({ as });
      if (now) drawPhotos(now);
    },
    says(now, refused) {
      if (shown({ as }))
        draw($('bkUp'), html`${now}${refused.map(one => html`<small class="bad">${one}</small>`)}`);
    },
  };
  all.set(name, photos);
  // BK() is asked when the screen is left, so the list emptied is that of the tool open then, not
  // the one this call was made for.
  after('screenLeft', 'bulk photos', (_, { id }) => {
    if (id === 'qz-bulk') setPhotos(BK().photos, []);
  });
  return photos;
}

/**
 * The first `chosen` words start ticked, so the order of the list decides the defaults: with 2,
 * its first two.
 */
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

function drawPhotos(at: Bulk): void {
  // The list keeps its own numbers, and the renumbered copies serve for display: 0, 0, 3 shows as
  // 1, 1, 2. Each tile still gets the record from the list. For the first photo all[-1] is
  // undefined, so it never counts as joined.
  const { list } = at.photos;
  redraw(
    $('bkPh'),
    html`<div id="bkPh">${
      list.length > 0 &&
      html`<div class="m-tiles">${numbered(list).map(({ g }, i, all) => tile(list[i]!, g, i, all[i - 1]?.g === g))}${
        list.length < BULK_PHOTOS && choosePhotos(html`＋ Photos`, 'm-more')
      }</div><p class="mut">Numbers show which product each photo belongs to. Join ◀ puts a photo with the one before it (front, back, label of the same thing).</p>`
    }</div>`,
  );
  drawTabs(at);
}

/**
 * The first tile has no join button, because joined() reads the photo before it.
 */
const tile = (photo: BulkPhoto, product: number, at: number, joined: boolean): Html =>
  html`<div class="bu-t ${joined && 'same'}"><div class="m-tile ${!photo.url && 'way'}">${picture(photo)}<b>${product + 1}</b>${dropTile(photoNo(at), tap('bkDel', at))}</div>${
    at > 0 && html`<button class="link" ${tap('bkJoin', at)}>${joined ? html`Split` : html`Join ◀`}</button>`
  }</div>`;

export async function bkAddPh(picker: HTMLInputElement): Promise<void> {
  const { photos } = BK();
  // Counts on from the last photo, or from 0 in an empty list: after 0, 0, 1 two new photos get 2
  // and 3, a product each until someone joins them.
  const next = (photos.list.at(-1)?.g ?? -1) + 1;
  // Cut to the room that is left; with a full list this is slice(0, 0), and nothing is added.
  const files = filesOf(picker).slice(0, BULK_PHOTOS - photos.list.length);
  await addPhotos(
    photos,
    chosen(files).map((one, i) => ({ ...one, g: next + i })),
  );
}

type Photos = readonly { g: number }[];

/** Numbers the products in the order in which they show. */
function numbered(ph: Photos): Photos {
  // A Set keeps the order of first appearance, so gaps and halves vanish: 0, 0.5, 2 becomes 0, 1,
  // 2.
  const order = [...new Set(ph.map(({ g }) => g))];
  return ph.map(one => ({ ...one, g: order.indexOf(one.g) }));
}

/** Joins a photo, and those that belong with it, to the product before it; or makes a new product of them. */
export function joined(ph: Photos, at: number): Photos {
  // `at` must be 1 or more. If the photo before has the same number this is a split, otherwise a
  // join.
  const { g } = ph[at]!;
  const before = ph[at - 1]!.g;
  // The half equals no whole number, which is all a split needs: 0, 0, 1 split at 1 gives 0, 0.5,
  // 1 and then 0, 1, 2.
  const to = before === g ? g + 0.5 : before;
  // A join takes the run of photos up to the next product: 0, 1, 1, 2 joined at 1 gives 0, 0, 0, 2
  // and then 0, 0, 0, 1. If no other product follows, the run goes to the end of the list.
  const other = ph.findIndex((one, i) => i > at && one.g !== g);
  const end = before === g || other < 0 ? ph.length : other;
  return numbered(ph.map((one, i) => (i >= at && i < end && one.g === g ? { ...one, g: to } : one)));
}

export function bkJoin(at: number): void {
  const { photos } = BK();
  // They stay the same records: some are on their way.
  for (const [i, { g }] of joined(photos.list, at).entries()) photos.list[i]!.g = g;
  photosChanged(photos);
}

export function bkDel(at: number): void {
  const { photos } = BK();
  // The others keep their numbers. A gap does no harm, since grouping asks just whether numbers
  // are equal.
  setPhotos(photos, photos.list.toSpliced(at, 1));
}

// ---- products out of them ----

interface Making {
  groups: string[][];
  kind: string;
  attrs: Record<string, string | string[]>;
}

/** Products whose answer was lost: the next tap asks for the same ones, and they are made once. */
const unanswered = new WeakMap<Bulk, { making: Making; key: string }>();

function makingOf(at: Bulk): Making {
  const form = $<HTMLFormElement>('bkPhF')!;
  const said = new FormData(form);
  const ticked = (name: string): string[] => said.getAll(name).map(String);
  // Each of these three names must give exactly one value: flatMap flattens the answers, so a
  // field without one would move those after it a place forward.
  const [kind = '', pol_returns = '', condition] = ['kind', 'pol_returns', 'condition'].flatMap(ticked);
  // productsOf leaves out a product while any of its photos has no address yet. An empty condition
  // is not sent at all.
  return {
    groups: productsOf(at),
    kind,
    attrs: { pol_returns, pol_pay: ticked('pol_pay'), ship: ticked('ship'), ...(condition && { condition }) },
  };
}

export async function bkMake(): Promise<void> {
  const button = $<HTMLButtonElement>('bkGo');
  // The disabled button is what stops a second sending, also when the form is submitted from the
  // keyboard.
  if (!button || button.disabled) return;
  const at = BK();
  const form = $<HTMLFormElement>('bkPhF')!;
  // After a lost answer the earlier content goes out again under its key; form and photos are not
  // read anew. It is stored before the request, so that a failure finds it there.
  const sent = unanswered.get(at) ?? { making: makingOf(at), key: newKey() };
  unanswered.set(at, sent);
  // Read before the request, since the form may be gone from the page afterwards.
  const fills = $<HTMLInputElement>('bkAi')!.checked;
  button.disabled = true;
  draw(button, html`Making the products…`);
  let made: { rows: BulkRow[]; ids: number[] };
  try {
    made = await api('POST', ofBusiness(at.as, 'wiz/bulk'), sent.making, { key: sent.key });
  } catch (error) {
    // A real answer settles the matter, so the next tap reads the form again and takes a new key.
    // Without one the entry stays.
    if (isAnswer(error)) unanswered.delete(at);
    button.disabled = false;
    draw(button, html`Try again`);
    return tell(error);
  }
  unanswered.delete(at);
  formSent(form);
  // Matched by address: photos still on their way, or added while the request ran, stay in the
  // list.
  const gone = new Set(sent.making.groups.flat());
  setPhotos(
    at.photos,
    at.photos.list.filter(({ url }) => !url || !gone.has(url)),
  );
  // A repeated request may bring rows that are in the table already; the old ones with those ids
  // give way, so none stands twice.
  at.rows = [...made.rows, ...at.rows.filter(({ id }) => !made.ids.includes(id))];
  // shown compares the business alone. The same tool must still be open, not a later one for that
  // business.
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
      // A failure can come inside the answer, with a row to show, or be thrown, and then the old
      // row just gets the message. Either way the next product has its turn.
      const { row, error } = await api<{ row: BulkRow; error?: string }>('POST', 'wiz/bulk/ai', { id });
      bkRow(at, row, error === undefined ? undefined : html`${serverText(error)}`);
    } catch (error) {
      bkMark(at, id, html`${(error as Error).message}`);
    }
  }
}
