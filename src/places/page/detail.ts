/*
 * Builds the full sheet of a listing and fills it in two steps. openDetail draws at once from what
 * the catalogue holds, then asks k31Det for the record. When the answer comes, showRecord redraws
 * the facts and the opening line, and prescriptionNote may put a notice above the actions. The
 * listing's id in data-item ties a late answer to its own sheet. Team and guest see the same
 * sheet, apart from the parts that ask for team rights.
 */
import './detail.css';
import { meIsTeam } from '../../server/account/rights';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { dial, empty, fact, facts, sheetHead, tag, tags } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { wayOver } from '../../town/boats/way-over';
import { xXY } from '../../town/streets/distance';
import { act, actRow, headLine } from '../card/place-head';
import { keep } from '../card/saved';
import { stars } from '../card/stars';
import { galleryGroup, thumbHTML } from '../card/thumb';
import { bookable, bookNow, buying, cancelRule } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { gone, type ItemRecord, isRead, k31Det, knownRecord } from '../catalogue/item-record';
import { hadNow } from '../catalogue/opening-shown';
import { toldRows } from '../catalogue/owner-answers';
import { licencePlace } from '../licences/numbers';
import { firstPhoto, photoRow } from '../lightbox/photo-row';
import { photosOf } from '../listing-art/listing-art';
import { k25MarksHTML } from '../marks/marks';
import { firstSum, sumLine, underSum } from '../prices/first-sum';
import type { CatalogueItem } from '../types';
import { kindText, longName, sellerLink } from './place-data';
import { teamOnly } from './team-only';

/** The full sheet of one listing. */

const plain = (name: string): string => name.replaceAll("'", '');

/** Whether it can be had now, and the way there. */
function holdsNow(item: CatalogueItem): Part[] {
  // head and showRecord both draw from these parts, so a change here reaches the first drawing and
  // the later one alike.
  const over = wayOver(item);
  return [hadNow(item), over && html`⛵ ${over}`];
}

/** Its own photos, the first one large; beside the name the way to those like it, or its drawing when it has no photos. */
function head(item: CatalogueItem, photos: readonly string[]): Html {
  // With three photos and a gallery group of one, picture is false; a second listing in the group
  // brings the thumb back.
  return html`${photos.length > 0 && firstPhoto(photos)}${sheetHead(item.name, {
    picture: (!photos.length || galleryGroup(item).length > 1) && thumbHTML(item),
    sub: html`${headLine('is', kindText(item), item.area, stars(item.rating, item.nReviews))}${headLine(
      'now',
      ...holdsNow(item),
    )}${sellerLink(item)}`,
  })}`;
}

function buttons(item: CatalogueItem): Html {
  const saved = S.saves.has(item.id);
  // Apostrophes are taken out before the name goes into the texts of a tap: "Ali's Dhow" becomes
  // "Alis Dhow".
  const name = plain(item.name);
  const chat = item.shop?.whatsapp
    ? tap('waTo', item.shop.whatsapp, `Hello, I am interested in ${name} on Marhalo Zandrel.`)
    : tap('waChat', `Hello Marhalo Zandrel, I am interested in: ${name} (${item.area}). `);
  // Saving runs xSave first and then openDetail, because the label and aria-pressed are read from
  // S.saves while drawing; the other way round they would show the old state. Without a position
  // there is no walk button.
  return actRow(
    xXY(item) && act(ki('walk'), 'Walk me there', tap('k29Walk', item.id)),
    act(ki('chat'), 'Ask on WhatsApp', chat),
    act(ki('plan'), 'Add to my day plan', tap('askDay', 'it', item.id, item.name)),
    act(
      IGI.save(saved),
      saved ? 'Saved' : 'Save',
      html`aria-label="Save ${item.name}" aria-pressed="${String(saved)}" data-main="save" ${tap(
        call('xSave', item.id),
        call('openDetail', item.id),
      )}`,
    ),
    act(ki('share'), 'Share', html`data-main="share" ${tap('shareThing', 'place', item.id, name)}`),
  );
}

/**
 * "Wifi; ; —;Pool" gives two tags, Wifi and Pool: empty pieces and lone dashes are dropped after
 * trimming.
 */
const amenities = (list: string): Html =>
  tags(
    list
      .split(';')
      .map(one => one.trim())
      .filter(one => one && one !== '—')
      .map(one => tag(mixedText(one))),
  );

/** A price that nobody knows yet cannot be paid at once. */
const instant = (item: CatalogueItem): boolean => item.bookType === 'instant' && buying(item) !== 'ask';

/**
 * Picks one main button at most. What is not bookable can go to the guide, except goods marked rx,
 * which get no button. An instant listing whose price must still be asked for gets the request,
 * like those that are booked by request.
 */
function mainAction(item: CatalogueItem): Html | false {
  if (!bookable(item))
    return (
      !item.rx &&
      html`<button class="btn gold wide" ${tap('guideAdd', item.id)}>Add to my Zandrel guide</button>`
    );
  return instant(item)
    ? html`<button class="btn gold wide" data-main ${tap('bookFlow', item.id)}>${item.cat === 'food' ? html`Order` : bookNow()}</button>`
    : html`<button class="btn gold wide" data-main ${tap('requestFlow', item.id)}>Send request — no payment yet</button>`;
}

/** Keeps a listing that cannot be booked; one that is kept already stays. */
export function guideAdd(id: string): void {
  if (keep('item', id)) toast(html`ℹ️ Saved to your guide`);
}

/**
 * Goes by the name, and only for experiences: "Dhow fishing" matches both patterns and gets both
 * buttons, while a stay called "Dhow House" gets neither.
 */
const shared = (item: CatalogueItem, words: RegExp): boolean =>
  item.cat === 'experience' && words.test(item.name);

const actions = (item: CatalogueItem): Html =>
  html`${mainAction(item)}${
    shared(item, /sail|dhow/i) &&
    html`<button class="btn wide" ${tap('openOpenSail')}>⛵ Join / create an open sail (split cost)</button>`
  }${
    shared(item, /fish/i) &&
    html`<button class="btn wide" ${tap('openOpenFish')}>🎣 Join / create an open fishing boat (split cost)</button>`
  }${
    meIsTeam() &&
    item.srvId &&
    html`<button class="btn wide" ${tap(call('closeSheet'), call('xPlace', 'item', item.id))}>Team tools</button>`
  }`;

/**
 * A price of 0 counts as none and is told in words. A stay with a single sum reads "/ night"; with
 * several sums, sumLine words it.
 */
function priceText(item: CatalogueItem): Part {
  if (!item.price) return html`Free / on request`;
  const first = firstSum(item);
  return html`${item.cat === 'stay' && !first.isMany ? html`${first.sum} / night` : sumLine(item)}${underSum(first)}`;
}

/**
 * The cancellation rule is asked for only once the record has been read. Until then an instant
 * listing has no such row and the others say that the host confirms, so showRecord has to draw the
 * facts again.
 */
function factsOf(item: CatalogueItem): Html {
  const rule = isRead(item) && cancelRule(item);
  return facts(
    fact('Price', priceText(item)),
    (rule || !instant(item)) && fact('Cancellation', rule || html`Enquiry — host confirms`),
    item.phone && fact('Contact', dial(item.phone)),
    toldRows(knownRecord(item).told),
  );
}

/** Opens the detail of a listing; steps add to the sheet or claim listings that have a page of their own. */
export const openDetail = hookPoint(
  'openDetail',
  (id: string): void => {
    const item = v30Item(id);
    // Only a listing with exactly this id opens; no match, or one under another id, ends in the
    // toast.
    if (item?.id !== id) return toast(gone());
    const photos = photosOf(item);
    openSheet(
      html`<div id="itemSheet" class="${longName(item.name)}" data-item="${id}">${head(item, photos)}${buttons(item)}${teamOnly(item)}${tags(
        item.halal && tag(html`HALAL ASSURED`, 'good'),
        tag(label(item.tier)),
        tag(instant(item) ? html`⚡ Instant book` : html`⏳ Request to book`, 'gold'),
      )}<p class="x-text">${item.desc}</p>${photoRow(photos, 1)}${
        item.amenities && amenities(item.amenities)
      }<div id="itemFacts">${factsOf(item)}</div><div class="x-stack">${actions(item)}</div>${
        item.srvId && html`<section id="revBox" data-item="${item.srvId}"></section>`
      }${licencePlace(item.shop?.slug)}${k25MarksHTML(item.srvId)}</div>`,
    );
    // Not awaited, so the guest can read the sheet while the record is still on its way.
    void k31Det(item).then(record => showRecord(item, record));
  },
  ['reviews', 'product page', 'left open'],
);

// ---- what only some listings need: a prescription, a word on privacy ----

const MEDICAL = /^(pharm|care)\.|^store\.pharmacy$/;

/** The record arrives later than the sheet, which may show another listing by then. */
function showRecord(item: CatalogueItem, record?: ItemRecord): void {
  const sheet = $('itemSheet');
  // If the guest opened B while A's record was loading, A's answer is dropped here. A closed sheet
  // gives undefined and ends here too.
  if (sheet?.dataset.item !== item.id) return;
  // Looked up anew, since the listing may have left the catalogue during the load; then the whole
  // sheet gives way to a notice. With the listing there but no record, the first drawing stays.
  if (!v30Item(item.id)) draw(sheet, html`${sheetHead(item.name)}${empty(gone())}`);
  else if (record) {
    draw($('itemFacts'), factsOf(item));
    draw(sheet.querySelector('.ph-now'), dotted(...holdsNow(item)));
    // Keeps a second answer for the same sheet from adding a second notice.
    if (!sheet.querySelector('.x-rx')) prescriptionNote(sheet, item, record);
  }
}

function prescriptionNote(sheet: HTMLElement, item: CatalogueItem, record: ItemRecord): void {
  const { kind = '' } = record;
  const attrs = (record.attrs ?? {}) as { rx?: boolean; expiry?: string; batch?: string };
  // Kinds count as medical by the beginning "pharm." or "care.", but store.pharmacy must match as
  // a whole.
  if (!attrs.rx && !MEDICAL.test(kind)) return;
  const care = kind.startsWith('care.');
  // The order decides: a prescription outranks the word on privacy, and that outranks the expiry
  // date. A batch is told only together with an expiry date.
  const text = attrs.rx
    ? html`<b>Needs a prescription</b> This is shown so you know it is in stock. It cannot be ordered here: take your prescription to the pharmacy, or message them.`
    : care
      ? html`Your request only says who, where and when. Please do not write medical details here — tell the health worker directly.`
      : attrs.expiry && dotted(html`Expires ${attrs.expiry}`, attrs.batch && html`batch ${attrs.batch}`);
  const askThem =
    item.shop &&
    html`<button class="btn" ${tap('chatStart', item.shop.slug, item.shop.name)}>${
      care ? html`💬 Ask the clinic` : html`💬 Ask the pharmacist`
    }</button>`;
  // Goods with neither a text nor a shop to ask would leave an empty box.
  if (!text && !item.shop) return;
  const buttons = sheet.querySelector('.x-stack')!;
  insert(buttons, 'before', html`<aside class="x-rx ${attrs.rx && 'warn'}"><p>${text}</p>${askThem}</aside>`);
  // It was drawn as if it were for sale.
  if (attrs.rx) draw(buttons, actions(item));
}
