/*
 * Builds the sheet of one area as markup and keeps it in step with what its reader does there.
 * v9Prof looks up the id and hands the area to page, which puts together the pictures, the
 * buttons, the texts, the ways there and the listings near by. Like and Save write to state that
 * is kept elsewhere and then redraw only the row of buttons, so the rest of the sheet stays as it
 * is.
 */
import './area.css';
import { v8Plane, v9Raft } from '../../map/overview/overview-art';
import { llXY } from '../../map/units';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { xArt } from '../card/art';
import { businessTap } from '../card/card-taps';
import { xImg } from '../card/cards';
import { act } from '../card/place-head';
import { v30IsSaved, v30Save } from '../card/saved';
import { starText } from '../card/stars';
import { DB } from '../catalogue/db';
import { xCredit, xPh } from '../catalogue/photos';
import { openers } from '../lightbox/photo-row';
import { boatThere, businessAfloat, isAfloat } from '../pop/afloat';
import { type AreaProfile, areaPictures, V9_ORDER, V9_P } from '../pop/areas';
import { likeArea, V9 } from '../pop/kept-areas';
import { sumLine } from '../prices/first-sum';
import type { CatalogueItem } from '../types';

/** The page of a town, a village, an island or a house on the water. */

const MOST_NEAR = 12;

/** What can be booked around an area, the best rated first. */
export function v9Near({ at, r }: AreaProfile): CatalogueItem[] {
  // Listings have their place in the units of the map, so the area's position is turned into the
  // same before distances are measured; r counts in these units too.
  const [x, y] = llXY(...at);
  // A listing without x has no place and is left out, and an area whose r is 0 gets none at all. A
  // missing rating counts as 0 and comes last. The sort works on the array that the filters have
  // made, so DB.items keeps its order.
  return DB.items
    .filter(item => item.x !== undefined && Math.hypot(item.x - x, item.y! - y) <= r)
    .filter(({ name }) => r > 0 && !name.startsWith('Sample'))
    .sort((a, b) => (b.rating || 0) - (a.rating || 0))
    .slice(0, MOST_NEAR);
}

// ---- pictures ----

interface Picture {
  f: string;
  /**
   * Who is credited; the caption is drawn only where this is set.
   */
  c?: string;
  s?: number;
}

/**
 * An area with pics gets its pictures from areaPictures, without credits. Otherwise its ph keys
 * are looked up one by one, and a key for which xPh has nothing adds no picture instead of an
 * empty one.
 */
const picturesOf = (area: AreaProfile): Picture[] =>
  area.pics ? areaPictures(area).map(f => ({ f })) : area.ph.flatMap(key => xPh(key) ?? []);

/**
 * The first picture loads at once, as it is the one in view when the page opens; the later ones
 * wait until they are scrolled near.
 */
const photo = (picture: Picture, i: number, opener: Html): Html =>
  html`<figure><img src="${picture.f}" alt="" ${i > 0 && html`loading="lazy"`} data-lost="parent">${
    picture.c && html`<figcaption class="x-credit">${xCredit(picture)}</figcaption>`
  }${opener}</figure>`;

/** Who is still to send photos is drawn on the sea. */
const onTheSea = (id: string, claim = false): Html =>
  html`<figure class="ar-sea"><svg viewBox="-60 -40 120 64" aria-hidden="true">${
    id === 'airport' ? html`<g transform="rotate(-24) scale(2.2)">${v8Plane()}</g>` : v9Raft(1.9)
  }</svg>${
    claim && html`<figcaption class="x-credit">Photos and videos come from the owner</figcaption>`
  }</figure>`;

/** An area whose photos are on their way, or cannot be had, has a drawing like every place. */
const drawing = (id: string, { ph, her, topic, claim, n }: AreaProfile): Html =>
  ph.length || her || topic ? html`<figure>${xArt('history', n)}</figure>` : onTheSea(id, claim);

/**
 * The openers are taken by index, so they must come in the order of the pictures. Without pictures
 * a drawing fills the strip, and dots appear only from two pictures on.
 */
function strip(id: string, area: AreaProfile): Html {
  const pictures = picturesOf(area);
  const over = openers(pictures.map(({ f, c }) => ({ u: f, credit: c })));
  return html`<div class="ar-pics hscroll">${pictures.length ? pictures.map((one, i) => photo(one, i, over[i]!)) : drawing(id, area)}</div>${
    pictures.length > 1 &&
    html`<p class="ar-dots" aria-hidden="true">${pictures.map((_, i) => html`<i class="${i === 0 && 'on'}"></i>`)}</p>`
  }`;
}

/** The dots follow the pictures. */
function follow({ target }: Event): void {
  // The listener sits on the whole panel, so other things that scroll in it are heard here too and
  // have to be sorted out by their class.
  const row = target as HTMLElement;
  if (!row.classList.contains('ar-pics')) return;
  // In a row 360 wide that is scrolled by 500, 500 / 360 is 1.39 and rounds to 1, so the second
  // dot is on. It changes when a picture is halfway in.
  const shown = Math.round(row.scrollLeft / row.clientWidth);
  for (const [i, dot] of [...document.querySelectorAll('.ar-dots i')].entries())
    dot.classList.toggle('on', i === shown);
}

// ---- buttons ----

/** Its question for the assistant, and what answers that where there is none. */
export const askAbout = ({ n, q, asks }: AreaProfile): Action =>
  call('xYavo', serverText(q), false, asks ?? 'found', asks ? q : n);

/**
 * The id must be a key of V9_P: v9Prof has checked that before page comes here. v9Like and v9Save
 * find the row again by its id areaActs, so it has to keep it.
 */
function actions(id: string): Html {
  const area = V9_P[id]!;
  const { n, at } = area;
  const [liked, saved] = [V9.liked[id] === true, v30IsSaved('place', id)];
  return html`<div class="acts hscroll" id="areaActs">${act(
    IGI.heart(liked),
    liked ? 'Liked' : 'Like',
    html`aria-label="Like ${n}" aria-pressed="${String(liked)}" ${tap('v9Like', id)}`,
  )}${act(
    IGI.save(saved),
    saved ? 'Saved' : 'Save',
    html`aria-label="Save ${n}" aria-pressed="${String(saved)}" ${tap('v9Save', id)}`,
  )}${act(ki('share'), 'Share', tap('shareThing', 'place', `v9-${id}`, n))}${act(
    html`✨`,
    'Ask Yavo',
    tap(call('closeSheet'), askAbout(area)),
  )}${act(ki('map'), 'Map', tap(call('closeSheet'), call('v8Fly', ...at)))}</div>`;
}

/**
 * The row is drawn after the change, since actions reads V9.liked anew.
 */
export function v9Like(id: string): void {
  likeArea(id, !V9.liked[id]);
  redraw($('areaActs'), actions(id));
}

export function v9Save(id: string): void {
  // Has to be read before v30Save. The toast comes only if the state really differs afterwards, so
  // a save that changed nothing is not announced.
  const before = v30IsSaved('place', id);
  const on = v30Save('place', id);
  if (on !== before) toast(on ? html`Saved. Find it under Me, Saved.` : html`Removed from Saved`);
  redraw($('areaActs'), actions(id));
}

/**
 * What an area can name as the second part of a book entry, with the action it leads to. The
 * airport boat takes no notice of the area, while the boat taxi is made for it.
 */
const BOOK = { 'airport boat': () => call('airportOpen'), 'boat taxi': boatThere };

const booking = (area: AreaProfile): Html[] =>
  (area.book ?? []).map(
    ([name, what]) =>
      html`<button class="btn gold" ${tap(call('closeSheet'), BOOK[what](area))}>${label(name)}</button>`,
  );

/**
 * A place that is itself afloat is offered no boat taxi. The taxi button is gold only where the
 * area has no book list, because the booking buttons are gold already.
 */
const ways = (area: AreaProfile): Html =>
  html`<div class="ar-ways">${booking(area)}${
    !isAfloat(area) &&
    html`<button class="btn ${!area.book && 'gold'}" ${tap(call('closeSheet'), boatThere(area))}>🚤 Boat taxi</button>`
  }<button class="btn" ${tap(call('closeSheet'), call('hireService', 'guide'))}>🧭 A local guide</button></div>`;

// ---- the rest of the page ----

const offer = (item: CatalogueItem): Html =>
  html`<button ${tap('xPlace', 'item', item.id)}><span class="ar-pic">${xImg(item)}</span><b>${item.name}</b><small>${dotted(
    item.price > 0 && sumLine(item, true),
    !!item.rating && starText(item.rating),
  )}</small></button>`;

/**
 * The heading goes together with the row, so an area with nothing near shows neither.
 */
function offers(area: AreaProfile): Html | false {
  const near = v9Near(area);
  return near.length > 0 && html`<h3>Book here</h3><div class="ar-near">${near.map(offer)}</div>`;
}

const claim = (name: string): Html =>
  html`<p class="ar-claim">Is this your business? <button class="link" ${tap(
    'waChat',
    `Hello Marhalo Zandrel, I run ${name} and would like to add it to the app.`,
  )}>Tell us and we'll set up your profile</button> — your photos, videos, menu and bookings.</p>`;

/**
 * Without an id there is no button, which is how an area outside the round gets a head without
 * arrows.
 */
const leaf = (name: Html, sign: string, id: string | undefined): Html | undefined =>
  id
    ? html`<button class="x-ib" aria-label="${name}" title="${name}" ${tap('v9Prof', id)}>${sign}</button>`
    : undefined;

/** The areas before and after one; what heritage and culture add is not leafed through. */
function beside(id: string): [before?: string, after?: string] {
  // indexOf gives -1 for an area outside the round, which then has no neighbours. At the first
  // area, at(-1) takes the last one; at the last, the remainder leads back to the start: with 10
  // areas, (9 + 1) % 10 is 0.
  const at = V9_ORDER.indexOf(id);
  return at < 0 ? [] : [V9_ORDER.at(at - 1), V9_ORDER[(at + 1) % V9_ORDER.length]];
}

/**
 * v9Prof looks for the id areaSheet to tell whether an area page is open already.
 */
function page(id: string, area: AreaProfile): Html {
  const [before, after] = beside(id);
  return html`<div id="areaSheet" data-area="${id}">${sheetHead(area.n, {
    sub: dotted(serverText(area.kind), area.approx && html`position approximate`),
    picture: leaf(html`Previous`, '‹', before),
    tools: leaf(html`Next`, '›', after),
  })}${strip(id, area)}${actions(id)}<p class="x-text">${serverText(area.about)}</p>${
    area.tips && html`<ul class="ar-tips">${area.tips.map(tip => html`<li>💡 ${serverText(tip)}</li>`)}</ul>`
  }${ways(area)}${offers(area)}${area.claim && claim(area.n)}</div>`;
}

/** Opens the page of an area. Who leafs on stays on one page: back leaves it at once. */
export const v9Prof = hookPoint(
  'v9Prof',
  (id: string): void => {
    const area = V9_P[id];
    const business = businessAfloat(id);
    // This comes before the check for an unknown area, so a business afloat is reached even if
    // V9_P has no entry for its id.
    if (business) return void run(businessTap(business));
    if (!area) return;
    const leafing = isOpen('sheet') && $('areaSheet') !== null;
    (leafing ? sheetAgain : openSheet)(page(id, area));
    // Scroll events do not bubble, so the panel has to listen in the capture phase. As follow is
    // the same function each time, adding it again to the same panel while leafing does not make
    // it run twice.
    panelOf('sheet')!.addEventListener('scroll', follow, true);
  },
  ['heritage', 'airlines'],
);
