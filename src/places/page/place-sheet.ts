/*
 * Shows one place inside the explore sheet and keeps a trail of steps for the way back. Opening a
 * place puts the sheet's current mode and map view into XS.hist, sets XS.mode and XS.place, and
 * then draws; closing takes the last step off and either shows an earlier place or restores the
 * map, the sheet's height and its scroll. Each drawing asks xPlaceData again and builds named
 * blocks from the answer, so a redraw picks up changed likes, saves and plan entries. XS has to be
 * set before show runs, because the blocks, the map flight and the later requests read the open
 * place from it.
 */
import './place-sheet.css';
import { animateVB } from '../../map/moving/transitions';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { mk, vb } from '../../map/view';
import { img } from '../../server/requests/api';
import { type Block, placeBlocks, xsRender, xsSnap } from '../../shell/explore/explore-sheet';
import { type EarlierSheet, type OpenPlace, XS } from '../../shell/explore/explore-state';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { emblem, type Html, html } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { facts } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { QZVid } from '../../shell/storage/light-copies';
import { go } from '../../shell/views/views';
import { apart, walkFromPoint, xXY } from '../../town/streets/distance';
import { xArt } from '../card/art';
import { cardRow, xItemCard } from '../card/cards';
import { act, actRow, headLine } from '../card/place-head';
import { isLiked, V31, v31K, v31N } from '../card/social';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { isRead, k31Det, knownRecord } from '../catalogue/item-record';
import { hadNow } from '../catalogue/opening-shown';
import { toldRows } from '../catalogue/owner-answers';
import { xCredit } from '../catalogue/photos';
import { openers } from '../lightbox/photo-row';
import type { Clip } from '../types';
import { showPlace } from '../village/printed-state';
import { isPicked } from '../visit';
import { longName, type PlaceData, type PlacePhoto, sellerLink, xPlaceData } from './place-data';

/** One place in the explore sheet, and the way back through the places looked at before. */

const KEEP = 20;
/** Widest view in which a place is shown. */
const CLOSE = 160 / M_PER_UNIT;

/** In a view this close a place is shown without coming closer. */
const HELD = 30;

/** Puts the place into the part of the map that the sheet leaves free: above it, on wide screens beside it. */
function flyTo([x, y]: MapPoint, ms: number): void {
  // This first mk is needed for its width and height, from which the shift below is worked out. A
  // view 24 units wide keeps its 24; one 80 units wide changes to CLOSE.
  const [, , w, h] = mk(x, y, vb[2] <= HELD ? vb[2] : CLOSE);
  // Aiming to the left of the place or below it moves the place right or up on the screen. With w
  // at 20 the aim lies 3 units to the left on a wide screen; with h at 30 it lies 6.6 units lower
  // on a narrow one.
  animateVB(xIsWide() ? mk(x - 0.15 * w, y, w) : mk(x, y + 0.22 * h, w), ms);
}

/**
 * Draws whatever XS.place holds, so callers set that first. The block builder is handed over
 * before xsRender, and the scroll returns to the top because the same body element held the
 * earlier content.
 */
function show(snap: 'half', ms: number): void {
  placeBlocks.give(xPlaceHTML);
  showPlace(XS.place?.kind === 'sm' ? XS.place.id : null);
  xsRender();
  $('xsBody')!.scrollTop = 0;
  xsSnap(snap);
  const at = XS.place && xPlaceData(XS.place.kind, XS.place.id)?.xy;
  if (at) flyTo(at, ms);
  const item = XS.place?.kind === 'item' && v30Item(XS.place.id);
  // The server may have taken it off since, or know that it needs a prescription.
  if (item) {
    // Noted before the request starts, since afterwards the listing may count as read. A second
    // drawing follows just when the record was not known and brings answers to show.
    const known = isRead(item);
    void k31Det(item).then(record => !known && record?.told?.length && xPlaceAgain());
  }
  const likes = XS.place && likesOf(XS.place);
  if (likes) run(call('v31Soc', [likes]));
}

/** The map and the sheet as they stand. */
const standing = (): EarlierSheet['snap'] => ({
  box: [...vb],
  y: $('xsBody')?.scrollTop ?? 0,
  state: XS.state,
});

/** Puts the map and the sheet back as they stood; the content may still be growing. */
function putBack({ box, y, state }: NonNullable<EarlierSheet['snap']>): void {
  animateVB(box, 450);
  xsSnap(state);
  // The browser caps scrollTop at the height that the content has at that moment, so one early
  // attempt could stop short of y. That is why it is set at once, in the next frame and again
  // after 300 ms.
  const scroll = (): void => {
    $('xsBody')!.scrollTop = y;
  };
  scroll();
  requestAnimationFrame(scroll);
  setTimeout(scroll, 300);
}

/** Opens a place in the explore sheet. */
export const xPlace = hookPoint(
  'xPlace',
  (kind: string, id: string): void => {
    // During the find-it game such a place is handed on, and the sheet and its trail stay
    // untouched.
    if (kind === 'sm' && S.findIt) return void run(call('openShelaPlace', id));
    // Tested before anything changes, so an unknown place leaves the sheet, the tab and the trail
    // as they are.
    if (!xPlaceData(kind, id)) return;
    closeSheet();
    if (S.tab !== 'ramani') go('ramani');
    const { mode, cat, place } = XS;
    // Opening the place that is already shown adds no step, or Back would lead to the same place
    // again. The step is recorded before XS.mode and XS.place are overwritten, as it must hold the
    // earlier values.
    if (mode !== 'place' || place?.kind !== kind || place.id !== id) {
      XS.hist.push({ mode, cat, place, snap: standing() });
      // Drops the oldest steps beyond KEEP: with 21 entries one goes, and with 5 the count is -15,
      // which splice treats as zero.
      XS.hist.splice(0, XS.hist.length - KEEP);
    }
    XS.mode = 'place';
    XS.place = { kind, id };
    show('half', 550);
  },
  ['sheet kept under'],
);

/** Steps back to what the sheet showed before. */
export const xPlaceClose = hookPoint('xPlaceClose', (): void => {
  // With no steps left, Back ends at the home view.
  const before: EarlierSheet = XS.hist.pop() ?? { mode: 'home', cat: null, place: null };
  XS.mode = before.mode;
  XS.cat = before.cat;
  XS.place = before.mode === 'place' ? before.place : null;
  // An earlier place is drawn and flown to afresh, so the view kept with its step is not used;
  // that view serves steps to a list or to home.
  if (XS.place) return show('half', 450);
  showPlace(null);
  // Drawn before putBack, which sets a scroll position within this content.
  xsRender();
  if (before.snap) putBack(before.snap);
  else xsSnap(XS.mode === 'list' ? 'half' : 'peek');
});

// ---- the sheet's content ----

/** The key of a listing's likes; other places have none. */
const likesOf = ({ kind, id }: OpenPlace): string | false => kind === 'item' && v31K({ t: 'item', id });

/** A listing is liked here as on every card. */
function like(place: OpenPlace, name: string): Html | false {
  // False means that this place cannot be liked, and the whole button is then left out.
  const key = likesOf(place);
  const on = key !== false && isLiked(key);
  return (
    key !== false &&
    act(
      html`<span class="xp-like" data-lk="${key}">${IGI.heart(on)}<span>${v31N(
        V31.soc[key]?.likes,
      )}</span></span>`,
      'Like',
      html`aria-label="Like ${name}" aria-pressed="${String(on)}" data-main="like" ${tap('v31Like', key)}`,
    )
  );
}

/** It goes into the same plan as from its card on the map. */
function plan({ kind, id }: OpenPlace, name: string): Html {
  // The plan files a listing under 'it' instead of 'item'. The same pair goes to isPicked and
  // askDay, so the button's state and its action concern one entry.
  const picked = [kind === 'item' ? 'it' : kind, id] as const;
  const on = isPicked(...picked);
  return act(
    ki('plan'),
    on ? 'In my plan' : 'Add to plan',
    html`aria-pressed="${String(on)}" ${tap('askDay', ...picked, name, call('xPlaceAgain'))}`,
  );
}

/** Something of the open place has changed. */
export function xPlaceAgain(): void {
  // An answer can arrive after the person has stepped back to a list, which has no need of a
  // redraw.
  if (XS.mode === 'place') xsRender();
}

/**
 * Takes out straight apostrophes, so "Ali's Boats" becomes "Alis Boats"; curly ones stay.
 */
const plain = (name: string): string => name.replaceAll("'", '');

/**
 * An entry is falsy when the place lacks what the button needs. Directions passes !book as the
 * last argument of act while Book passes true, so at most one of the two carries that flag.
 */
function actions(place: PlaceData): Html {
  const { name, xy, book, phone, wa, save } = place;
  const saved = save !== undefined && S.saves.has(save);
  return actRow(
    xy &&
      act(
        ki('walk'),
        'Directions',
        tap('xRoute', Number(xy[0].toFixed(2)), Number(xy[1].toFixed(2)), plain(name)),
        !book,
      ),
    book && act(ki('calendar'), 'Book', html`aria-label="Book ${name}" data-main ${tap(book)}`, true),
    phone && html`<a href="tel:${phone.replace(/[^+\d]/g, '')}">${ki('call')}<span>Call</span></a>`,
    wa &&
      act(
        ki('chat'),
        'WhatsApp',
        tap('waTo', wa, `Hello from Marhalo Zandrel — I found ${plain(name)} on the app`),
      ),
    XS.place && plan(XS.place, name),
    XS.place && like(XS.place, name),
    save &&
      act(
        IGI.save(saved),
        saved ? 'Saved' : 'Save',
        html`aria-label="Save ${name}" aria-pressed="${String(saved)}" data-main="save" ${tap('xSave', save)}`,
      ),
    act(ki('share'), 'Share', html`data-main="share" ${tap(place.share)}`),
  );
}

const photo = (entry: PlacePhoto, i: number, opener: Html): Html =>
  html`<figure class="xp-ph ${i === 0 && 'big'}"><img src="${entry.f}" alt="" loading="lazy" data-lost="parent">${
    i === 0 && entry.c && html`<figcaption class="x-credit">${xCredit(entry)}</figcaption>`
  }${opener}</figure>`;

/**
 * Browsers generally let a video start by itself if it is muted, and playsinline keeps phones from
 * switching to full screen.
 */
export const film = ({ url, poster = '' }: Clip, opener: Html): Html =>
  html`<figure class="xp-ph big"><video src="${QZVid(img(url))}" poster="${img(poster)}" muted loop autoplay playsinline data-lost="parent"></video>${opener}</figure>`;

/**
 * Film and photos come first, with the drawing at the end of their strip; without them the info
 * rows stand here, and failing those the drawing alone.
 */
function media({ photos, art, clip, info, cat, name, emo }: PlaceData): Html {
  const drawing = html`<figure class="xp-ph big xp-none">${art ?? xArt(cat || 'service', name, emo)}</figure>`;
  if (photos.length || clip) {
    const films = clip ? [{ u: clip.url, poster: clip.poster }] : [];
    // Film and photos share one list of openers, so the indexes must keep step: with a clip, photo
    // 0 takes over[1], without one over[0].
    const over = openers([...films, ...photos.map(({ f, c }) => ({ u: f, credit: c }))]);
    return html`<div class="xp-photos xp-drawn hscroll">${clip && film(clip, over[0]!)}${photos.map(
      (one, i) => photo(one, i, over[i + films.length]!),
    )}${drawing}</div>`;
  }
  if (info?.length)
    return html`<ul class="xp-info">${info.map(([icon, text]) => html`<li><span aria-hidden="true">${emblem(icon)}</span>${text}</li>`)}</ul>`;
  return html`<div class="xp-photos">${drawing}</div>`;
}

const claimBox = (): Html =>
  html`<aside class="x-rx"><b>Is this your business?</b><p>It's listed from the Shela map so guests can find it. Claim it free to add your photos, hours and prices, and take bookings.</p><button class="btn gold" ${tap(
    'claimSheet',
  )}>Claim this business</button></aside>`;

const NEAR = 6;

/** A shop and its listing are one thing to people. */
function nearby(at: MapPoint, id: string, name: string): Html | false {
  // Listings without a position, the place itself and its namesakes are dropped before the cut, so
  // they use up none of the NEAR slots. Distances of 12, 3 and 7 come out as 3, 7, 12.
  const near = DB.items
    .flatMap(item => {
      const xy = item.id !== id && item.name !== name && xXY(item);
      return xy ? [{ item, away: apart(at, xy) }] : [];
    })
    .sort((a, b) => a.away - b.away)
    .slice(0, NEAR);
  // The choice depends on distance from this place, while the cards receive the point from
  // walkFromPoint if there is one.
  return (
    near.length > 0 &&
    html`<h3>Nearby</h3>${cardRow(near.map(({ item }) => xItemCard(item, walkFromPoint() ?? at)))}`
  );
}

const more = (action: Action): Html => html`<button class="btn wide" ${tap(action)}>More details</button>`;

/**
 * Gives a list of one or none, so that spreading it leaves no empty block behind.
 */
const block = (name: string, markup?: Html | false | null | ''): Block[] =>
  markup ? [{ name, markup }] : [];

/** The open place as named blocks, between which other features put theirs. */
export const xPlaceHTML = hookPoint('xPlaceHTML', (): Block[] => {
  // Looked up at each drawing; if the place is gone by then, a single 'missing' block replaces all
  // the others.
  const place = XS.place && xPlaceData(XS.place.kind, XS.place.id);
  if (!place) return block('missing', html`<p class="mut">Not found.</p>`);
  const item = XS.place!.kind === 'item' ? v30Item(XS.place!.id) : undefined;
  const told = item ? toldRows(knownRecord(item).told) : [];
  const head = html`<header class="xs-head xp-head"><div class="xs-hi"><h2 class="${longName(place.name)}">${place.name}</h2>${headLine('is', place.sub, place.rate)}${headLine('costs', place.line)}${place.beside}${headLine('now', item && hadNow(item))}${item && sellerLink(item)}</div><button class="xs-back" title="Back" ${tap('xPlaceClose')}>‹ Back</button></header>`;
  return [
    ...block('head', head),
    ...block('actions', actions(place)),
    ...block('media', media(place)),
    ...block('text', place.desc && html`<p class="xp-text">${place.desc}</p>`),
    ...block('told', told.length > 0 && facts(told)),
    ...block('claim', place.claim && claimBox()),
    ...block('more', place.more && more(place.more)),
    ...block('nearby', place.xy && nearby(place.xy, XS.place!.id, place.name)),
  ];
}, [
  'suggest a fix',
  'team media',
  'team content',
  'checked businesses',
  'group and trust',
  'units and parent',
  'place profile',
  'heritage',
  'sample listing',
  'best time',
  'top pick',
]);
