import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html } from '../../shell/markup';
import { built, call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { dial, empty, fact, facts, sheetHead, tag, tags } from '../../shell/parts';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { money } from '../../shell/text';
import { toast } from '../../shell/toast';
import { keep } from '../card/saved';
import { thumbHTML } from '../card/thumb';
import { v30Item } from '../catalogue/find';
import { GONE, type ItemRecord, k31Det } from '../catalogue/item-record';
import { bookable } from '../categories/sections';
import type { CatalogueItem } from '../types';
import { catLabel, longName, stars } from './place-data';

/** The full sheet of one listing. */

const plain = (name: string): string => name.replaceAll("'", '');

function head(item: CatalogueItem): Html {
  const saved = S.saves.has(item.id);
  const by =
    item.shop &&
    html`<button class="x-link" ${tap('openShop', item.shop.slug)}>by ${item.shop.name}${
      !!item.rating && html` · <span class="xp-r">★ ${item.rating.toFixed(1)}</span>`
    }&nbsp;›</button>`;
  return sheetHead(item.name, {
    picture: thumbHTML(item),
    sub: html`${item.area} · ${item.sub || catLabel(item.cat)}${by}`,
    tools: html`<div class="x-tools"><button class="x-ib" title="Share" ${tap('shareThing', 'place', item.id, plain(item.name))}>${ki('share')}</button
      ><button class="x-ib" title="${saved ? 'Saved' : 'Save'}" aria-pressed="${String(saved)}" ${tap(
        call('xSave', item.id),
        call('openDetail', item.id),
      )}>${IGI.save(saved)}</button></div>`,
  });
}

const thumbOf = (photo: string): string => photo.replace('.jpg', '_t.jpg');

const photoRow = (photos: readonly string[]): Html =>
  html`<div class="x-strip hscroll">${photos.map(
    photo => html`<img src="${thumbOf(photo)}" alt="" loading="lazy" data-lost="remove">`,
  )}</div>`;

const amenities = (list: string): Html =>
  tags(
    list
      .split(';')
      .filter(Boolean)
      .map(one => tag(one.trim())),
  );

function mainAction(item: CatalogueItem): Html {
  if (!bookable(item))
    return html`<button class="btn gold wide" ${tap('guideAdd', item.id)}>Add to my Zandrel guide</button>`;
  return item.bookType === 'instant'
    ? html`<button class="btn gold wide" ${tap('bookFlow', item.id)}>Book now · M-Pesa</button>`
    : html`<button class="btn wide" ${tap('requestFlow', item.id)}>Send request — no payment yet</button>`;
}

/** Keeps a listing that cannot be booked; one that is kept already stays. */
export function guideAdd(id: string): void {
  if (keep('item', id)) toast(html`ℹ️ Saved to your guide`);
}

const shared = (item: CatalogueItem, words: RegExp): boolean =>
  item.cat === 'experience' && words.test(item.name);

const ask = (item: CatalogueItem): Html => {
  const name = plain(item.name);
  const action = item.shop?.whatsapp
    ? tap('waTo', item.shop.whatsapp, `Hello, I am interested in ${name} on Marhalo Zandrel.`)
    : tap('waChat', `Hello Marhalo Zandrel, I am interested in: ${name} (${item.area}). `);
  return html`<button class="btn plain wide" ${action}>💬 Ask on WhatsApp</button>`;
};

const instant = (item: CatalogueItem): boolean => item.bookType === 'instant';

/** Opens the detail of a listing; steps add to the sheet or claim listings that have a page of their own. */
export const openDetail = hookPoint(
  'openDetail',
  (id: string): void => {
    const item = v30Item(id);
    if (item?.id !== id) return toast(html`${GONE}`);
    openSheet(
      html`<div id="itemSheet" class="${longName(item.name)}" data-item="${id}">${head(item)}${tags(
        item.halal && tag('HALAL ASSURED', 'good'),
        tag(item.tier),
        tag(instant(item) ? '⚡ Instant book' : '⏳ Request to book', 'gold'),
      )}<p class="x-text no-sw">${item.desc}</p>${(item.photos?.length ?? 0) > 1 && photoRow(item.photos!)}${
        item.amenities && amenities(item.amenities)
      }${facts(
        fact(
          'Price',
          item.price ? `${money(item.price)}${item.cat === 'stay' ? ' / night' : ''}` : 'Free / on request',
        ),
        fact('Cancellation', instant(item) ? 'Flexible — free 24h before' : 'Enquiry — host confirms'),
        item.phone && fact('Contact', dial(item.phone)),
      )}<div class="x-stack">${mainAction(item)}${
        shared(item, /sail|dhow/i) &&
        html`<button class="btn plain wide" ${tap('openOpenSail')}>⛵ Join / create an open sail (split cost)</button>`
      }${
        shared(item, /fish/i) &&
        html`<button class="btn plain wide" ${tap('openOpenFish')}>🎣 Join / create an open fishing boat (split cost)</button>`
      }<button class="btn plain wide" ${tap('addToPlan', id)}>🗓️ Add to my day plan</button>${ask(item)}</div>${
        item.srvId &&
        html`<section class="x-rev"><h3>Reviews</h3><p>${stars(item.rating, item.nReviews)}</p><button class="link" ${tap(
          'v336Reviews',
          `item:${item.srvId}`,
          item.name,
        )}>What others say ›</button></section>`
      }</div>`,
    );
    void k31Det(item).then(record => showRecord(item, record));
  },
  ['reviews', 'product page', 'booking extras'],
);

// ---- what only some listings need: a prescription, a word on privacy ----

const MEDICAL = /^(pharm|care)\.|^store\.pharmacy$/;
const BUYING = /^(Buy|Book|Reserve|Add to|Kikapu|Request)/i;

/** The record arrives later than the sheet, which may show another listing by then. */
function showRecord(item: CatalogueItem, record?: ItemRecord): void {
  const sheet = $('itemSheet');
  if (sheet?.dataset.item !== item.id) return;
  if (!v30Item(item.id)) draw(sheet, html`${sheetHead(item.name)}${empty(GONE)}`);
  else if (record && !sheet.querySelector('.x-rx')) prescriptionNote(sheet, item, record);
}

function prescriptionNote(sheet: HTMLElement, item: CatalogueItem, record: ItemRecord): void {
  const { kind = '' } = record;
  const attrs = (record.attrs ?? {}) as { rx?: boolean; expiry?: string; batch?: string };
  if (!attrs.rx && !MEDICAL.test(kind)) return;
  const care = kind.startsWith('care.');
  const text = attrs.rx
    ? html`<b>Needs a prescription</b> This is shown so you know it is in stock. It cannot be ordered here: take your prescription to the pharmacy, or message them.`
    : care
      ? html`Your request only says who, where and when. Please do not write medical details here — tell the health worker directly.`
      : attrs.expiry && html`Expires ${attrs.expiry}${attrs.batch && ` · batch ${attrs.batch}`}`;
  const askThem =
    item.shop &&
    html`<button class="btn plain" ${tap('chatStart', item.shop.slug, item.shop.name)}>💬 ${
      care ? 'Ask the clinic' : 'Ask the pharmacist'
    }</button>`;
  if (!text && !(item.shop && built('chatStart'))) return;
  insert(
    sheet.querySelector('.x-stack')!,
    'before',
    html`<aside class="x-rx ${attrs.rx && 'warn'}"><p>${text}</p>${askThem}</aside>`,
  );
  if (!attrs.rx) return;
  for (const button of panelOf('sheet')!.querySelectorAll('button'))
    if (BUYING.test(button.textContent!.trim())) button.hidden = true;
}
