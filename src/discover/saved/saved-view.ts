/*
 * Draws the page of what a person has kept, with a tab for each kind, and carries out what its
 * buttons ask for. A kind passes through two steps: marksOf reads the state that holds it and
 * gives marks of a kind and an id, and ROW names the function that looks a mark up and builds its
 * row. A thing that cannot be found gives empty markup, which v30Saved drops before it counts
 * rows. Buttons name their operations as text, so renaming v30Saved, savedOff or savedToCart means
 * changing those names too. After a removal the page is drawn anew from the state, not patched.
 */
import { SV } from '../../server/state';
import './saved-view.css';
import { businessTap } from '../../places/card/card-taps';
import { myVendors, v30IsSaved, v30Save } from '../../places/card/saved';
import { eventsAhead, k29EvKeep, k29EvList, savedLine } from '../../places/card/saved-events';
import { isFollowed } from '../../places/card/social';
import { forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { EMO } from '../../places/catalogue/tables';
import { listingPicture } from '../../places/listing-art/listing-art';
import { fullPage } from '../../places/page/full-page';
import { areaPictures, V9_P } from '../../places/pop/areas';
import { V9 } from '../../places/pop/kept-areas';
import { k30Data } from '../../places/pop/pop-data';
import { sumLine } from '../../places/prices/first-sum';
import { type SavedMark, V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { follow } from '../../server/account/follow';
import { img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { hookPoint } from '../../shell/hooks';
import { IGI } from '../../shell/icons/igi';
import { dotted, emblem, Html, html, isEmpty, label, nothing, type Part } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { enter } from '../../shell/views/tab-keys';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';

/** What the person keeps: listings, businesses, places. */

type Kind = SavedMark['t'] | 'event';
/**
 * The id is text for each kind. Event ids go through String on their way in, so a comparison with
 * an event must convert its id as well.
 */
type Mark = { t: Kind; id: string };

/**
 * The order counts twice: it is the order of the tabs, and firstKept searches in it. With no items
 * but one vendor and one place kept, the page opens on the vendors.
 */
const KINDS: [kind: Kind, name: Word][] = [
  ['item', 'Items'],
  ['vendor', 'My vendors'],
  ['place', 'Places'],
  ['event', 'Events'],
];

/**
 * Lays out the row that all kinds share. The remove button takes its kind and id from the mark, so
 * a caller supplies only what differs and any further button.
 */
const row = (
  { t, id }: Mark,
  {
    picture,
    face,
    name,
    line,
    open,
    button,
  }: {
    /**
     * Ready markup goes in as it is, and text becomes the address of an image. Without either, and
     * also for an empty text, the emblem of the face stands there.
     */
    picture?: string | Html;
    face: string;
    name: string;
    line: Part;
    open: Action;
    button?: Html | false;
  },
): Html =>
  html`<div class="x-box sv-r"><button class="sv-o" ${tap(open)}><span class="sv-p">${
    picture instanceof Html
      ? picture
      : picture
        ? html`<img src="${picture}" alt="" loading="lazy" data-lost="remove">`
        : emblem(face)
  }</span><span><b>${name}</b><small>${line}</small></span></button>${button}<button title="Remove" aria-label="Remove ${name}" ${tap(
    'savedOff',
    t,
    id,
  )}>✕</button></div>`;

/** It can go into the cart from here. */
const inShop = (item: CatalogueItem): boolean => item.srvId !== undefined && forSale(item);

function itemRow(mark: Mark): Html {
  const item = v30Item(mark.id);
  if (!item) return nothing;
  // Only a stock of exactly 0 reads as sold out; a listing without a stock figure says nothing of
  // it. Where the price is 0 or absent, the area takes its place in the line.
  const { id, cat, name, price, area, stock } = item;
  return row(mark, {
    picture: listingPicture(item),
    face: EMO[cat] ?? '📍',
    name,
    line: dotted(
      price ? sumLine(item, true) : area,
      stock === 0 && (SV.user ? html`sold out — we’ll tell you when it’s back` : html`Sold out`),
    ),
    open: call('openDetail', id),
    button: html`<button class="sv-l" title="Add to a list" aria-label="Add ${name} to a list" ${tap('v344ListPick', id)}>＋ List</button>${
      inShop(item) &&
      html`<button title="Add to cart" aria-label="Add ${name} to the cart" ${tap('v344Add', id)}>🧺</button>`
    }`,
  });
}

function vendorRow(mark: Mark): Html {
  const shop = providerOf(mark.id);
  if (!shop) return nothing;
  const { slug, name, kind = '', cover } = shop;
  return row(mark, {
    picture: cover && img(cover),
    face: '🏪',
    name,
    line: serverText(kind),
    open: businessTap(slug),
    button: html`<button title="Message" aria-label="Message ${name}" ${tap('chatStart', slug, name.replaceAll("'", ''))}>💬</button>`,
  });
}

/** A figure or a place that was liked on the map; its mark names the kind and the thing. */
function mapRow(mark: Mark): Html {
  // The kind ends at the first colon, since \w matches none: "beach:a:b" gives the kind "beach"
  // and the id "a:b". A mark of another form leaves the kind empty, so nothing is looked up and
  // the row stays out.
  const [, kind = '', id = ''] = /^(\w+):(.+)$/.exec(mark.id) ?? [];
  const known = kind && k30Data(kind, id);
  if (!known) return nothing;
  const { name, pics, emo, area } = known;
  return row(mark, { picture: pics[0], face: emo ?? '📍', name, line: area, open: fullPage(kind, id) });
}

/**
 * Areas and things liked on the map are both kept as places. The table of areas is asked first,
 * and an id it does not hold is then read as a mark from the map.
 */
function placeRow(mark: Mark): Html {
  const area = V9_P[mark.id];
  if (!area) return mapRow(mark);
  const [picture] = areaPictures(area);
  return row(mark, {
    picture,
    face: '📍',
    name: area.n,
    line: serverText(area.kind),
    open: call('v9Prof', mark.id),
  });
}

function eventRow(mark: Mark): Html {
  // Counts on a mark that marksOf made from this same list of events. Any other id would find
  // nothing, and reading the title would throw.
  const event = eventsAhead().find(({ id }) => String(id) === mark.id)!;
  return row(mark, {
    face: '🎉',
    name: event.title,
    line: savedLine(event),
    open: call('evOpen', event.id),
  });
}

/**
 * The Record type makes the compiler ask for a row function as soon as a new kind is added.
 */
const ROW: Record<Kind, (mark: Mark) => Html> = {
  item: itemRow,
  vendor: vendorRow,
  place: placeRow,
  event: eventRow,
};

const none = (): Html =>
  html`<div class="sv-none"><p class="mut">Nothing saved yet — tap ${IGI.save()} on anything in Discover.</p><button class="btn gold" ${tap(
    'v30Discover',
  )}>Discover Zandrel</button></div>`;

function marksOf(kind: Kind): Mark[] {
  // Events and vendors have lists of their own; V30.saved is read here for items alone.
  if (kind === 'event') return eventsAhead().map(({ id }) => ({ t: kind, id: String(id) }));
  if (kind === 'vendor') return myVendors().map(id => ({ t: kind, id }));
  if (kind !== 'place') return V30.saved.filter(({ t }) => t === kind);
  // A key alone does not mean kept, its value must be truthy: { a: true, b: false } gives a mark
  // for a only.
  return Object.keys(V9.saved)
    .filter(id => V9.saved[id])
    .map(id => ({ t: kind, id }));
}

/**
 * Marks whose listing is no longer found fall out here just as they do in the rows, so the goods
 * are never more than the item rows shown.
 */
const savedGoods = (): CatalogueItem[] =>
  marksOf('item')
    .flatMap(({ id }) => v30Item(id) ?? [])
    .filter(inShop);

/** The first kind of which something is kept. */
const firstKept = (): Kind => KINDS.find(([kind]) => marksOf(kind).length)?.[0] ?? 'item';

/** The page of what somebody has saved. */
export const v30Saved = hookPoint(
  'v30Saved',
  (kind: Kind = firstKept()): void => {
    const marks = marksOf(kind);
    // Counting after the filter lets the page say that nothing is saved when marks exist but none
    // of them leads to a thing.
    const rows = marks.map(ROW[kind]).filter(markup => !isEmpty(markup));
    // Compared with the rows to choose the words of the button: 3 rows of which 2 can be bought
    // offer "what is sold here", 3 of 3 offer "them all".
    const sold = savedGoods();
    const body = v30View('saved', 'Saved|list');
    // Has to be read before draw, because the focused button may be replaced with the old markup
    // and the answer would then be lost.
    const byKey = body.contains(document.activeElement);
    draw(
      body,
      html`<div class="seg" role="tablist">${KINDS.map(
        ([key, name]) =>
          html`<button class="${key === kind && 'on'}" role="tab" aria-selected="${String(key === kind)}" ${tap('v30Saved', key)}>${label(name)}</button>`,
      )}</div><div id="savedList" data-kind="${kind}">${rows.length ? rows : none()}</div>${
        kind === 'item' &&
        sold.length > 0 &&
        html`<button class="btn gold wide" ${tap('savedToCart')}>${
          sold.length === rows.length
            ? html`🧺 Put them all in the cart`
            : html`🧺 Put what is sold here in the cart`
        }</button>`
      }`,
    );
    if (byKey) enter($('savedList'));
  },
  ['lists', 'compare and walk'],
);

export async function savedOff(kind: Kind, id: string): Promise<void> {
  // Taken before anything is awaited, so that a late answer from the server does not draw this
  // page over another one.
  const still = staying();
  if (kind === 'event') {
    k29EvKeep(k29EvList().filter(event => String(event.id) !== id));
    toast(html`Removed`);
  } else if (v30IsSaved(kind, id)) v30Save(kind, id);
  // A business can be followed as well as saved, and following needs its own request. A failure
  // goes to tell and ends there, so the page is still drawn with what is true by then.
  if (kind === 'vendor' && isFollowed(id)) await follow(id, () => html`Removed`).catch(tell);
  if (still()) v30Saved(kind);
}

/** Everything that is kept and sold goes into the cart, and the cart opens. */
export function savedToCart(): void {
  // One v30Add for each of the goods, then v30Cart at the end: two goods make a list of three
  // actions.
  run([...savedGoods().map(({ id }) => call('v30Add', id, 1, true)), call('v30Cart')]);
}
