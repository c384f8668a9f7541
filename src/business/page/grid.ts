/*
 * Builds the lower part of a business's page as markup: group buttons, tabs, and a grid of
 * pictures from the catalogue entries of one slug. The group kept in SHOWN decides which entries
 * become cells, and a tap on a group or on the first two tabs sends another group to v31BizGrid. A
 * cell passes on its place in the filtered list, not an id; bizPlay looks that place up with the
 * same filter, so both must keep the same order.
 */
import { DB } from '../../places/catalogue/db';
import { providerOf } from '../../places/catalogue/providers';
import { listingArt, photosOf } from '../../places/listing-art/listing-art';
import { costOf } from '../../places/prices/day-prices';
import type { CatalogueItem } from '../../places/types';
import { visitDays, visitParty } from '../../places/visit';
import { img } from '../../server/requests/api';
import { dayIn, daysBetween } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, nightsText } from '../../shell/parts/parts';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { SHOWN } from './shown';
import type { BizProfile } from './types';

/** What a business has, as pictures in a grid, with what its rooms cost in the nights that somebody looks for. */

const REELS = 'reels';

export const itemsOf = (slug: string): CatalogueItem[] => DB.items.filter(({ shop }) => shop?.slug === slug);

// ---- the nights that somebody looks for ----

/** They as a line of the cart; none while no days are known. */
export function nights(): { qty: number; date: string; people: number } | undefined {
  // From day 9 to day 12 gives a qty of 3: the nights between, not the days touched. A party of 0
  // counts as one person.
  const days = visitDays();
  return days && { qty: daysBetween(days.from, days.to), date: days.from, people: visitParty() || 1 };
}

/**
 * A stay without srvId, or with a price of 0, does not count. The page uses the same test to
 * choose whose day prices are read and what "Book" takes first.
 */
export const isRoom = ({ cat, srvId, price }: CatalogueItem): boolean =>
  cat === 'stay' && Boolean(srvId && price);

/** What a room costs in these nights. */
function forNights(item: CatalogueItem): Html | false {
  const line = isRoom(item) && nights();
  return line ? html`<small>${money0(costOf(line, item))}</small>` : false;
}

function whichNights(items: CatalogueItem[]): Html | false {
  // Looks at all items of the business, not at the chosen group, so the line also stands over
  // cells that are no rooms.
  const line = items.some(isRoom) && nights();
  if (!line) return false;
  // The days are there for certain: nights gives a line only when visitDays does.
  const { from, to } = visitDays()!;
  return html`<p class="mut bz-when">${dotted(html`Price for ${nightsText(line.qty)}`, `${dayIn(from, 'brief')} – ${dayIn(to, 'brief')}`)}</p>`;
}

// ---- what they have ----

const GROUPS: Record<string, [name: Word, icon: string]> = {
  stay: ['Rooms', '🛏'],
  food: ['Menu', '🍽'],
  experience: ['Trips|tours', '⛵'],
  shop: ['Shop', '🛍'],
  service: ['Services', '🧰'],
  transport: ['Boats', '🚤'],
  classified: ['Shop', '🛍'],
};
const MOST_GROUPS = 6;

/** A group of its own, else that of its category. */
const groupOf = ({ sub, cat }: CatalogueItem): string => sub || cat;

const groupName = (group: string): Html =>
  // Words joined by strokes may break after each.
  GROUPS[group] ? label(GROUPS[group][0]) : html`${serverText(group).replaceAll('/', '/\u200b')}`;

/**
 * An empty group lets everything through. REELS is tested before the real groups and goes by
 * clips, so an item can show there and under its own group too.
 */
export const listed = (slug: string, group: string): CatalogueItem[] =>
  itemsOf(slug).filter(item => !group || (group === REELS ? item.clips?.length : groupOf(item) === group));

export function grid(shop: BizProfile): Html {
  const { slug } = shop;
  const { group } = SHOWN;
  const reels = group === REELS;
  const items = itemsOf(slug);
  // A Set keeps the order in which groups are first met, so the catalogue decides which six get a
  // button. Items of a seventh still show while no group is chosen.
  const groups = [...new Set(items.map(groupOf))].slice(0, MOST_GROUPS);
  // Each cell gets its index within listed. The films go in front only afterwards: behind two
  // films the first listing still says 0, as bizPlay expects.
  const cells = [...(reels ? films(shop) : []), ...listed(slug, group).map(cell)];
  const round = (one: string): Html => {
    const [photo] = items.filter(item => groupOf(item) === one).flatMap(photosOf);
    const chosen = one === group;
    // Tapping the chosen group sends an empty one, which shows everything again.
    return html`<button aria-pressed="${String(chosen)}" ${tap('v31BizGrid', slug, chosen ? '' : one)}><i>${emblem(GROUPS[one]?.[1] ?? '✨')}${
      photo && picture(photo, one)
    }</i><span>${groupName(one)}</span></button>`;
  };
  const tab = (icon: string, name: Word, on: boolean, chosen: string): Html =>
    html`<button role="tab" aria-selected="${String(on)}" aria-label="${label(name)}" ${tap('v31BizGrid', slug, chosen)}>${ki(icon)}</button>`;
  return html`<div class="bz-g hscroll"><button ${tap('openShop', slug)}><i>${ki('info')}</i><span>${label('About|them')}</span></button>${groups.map(
    round,
  )}</div><div class="bz-t" role="tablist">${tab('grid', 'Everything', !reels, '')}${tab('reel', 'Reels', reels, REELS)}<button aria-label="Reviews" ${tap('v336Reviews', `vendor:${slug}`, shop.name)}>${ki('star')}</button></div>${
    cells.length ? html`${whichNights(items)}<div class="bz-x">${cells}</div>` : none(shop, reels)
  }`;
}

const picture = (photo: string, of: string): Html =>
  html`<img src="${smallPhoto(photo)}" alt="" loading="lazy" decoding="async" data-lost="remove" data-of="${of}">`;

function none({ name, slug }: BizProfile, reels: boolean): Html {
  // The invitation to claim needs claimed to be exactly false and no items at all; a provider that
  // is not known gets the plain note.
  if (providerOf(slug)?.claimed !== false || itemsOf(slug).length)
    return empty(reels ? html`No reels yet` : html`Nothing here yet`, false);
  return html`<div class="xt-empty"><h3>Nothing to book here yet</h3><p>${name} has not joined Marhalo Zandrel yet. Use the buttons above to reach them directly — or tell them you would like to book here.</p><button class="btn" ${tap(
    'claimSheet',
  )}>This is my business — claim it free</button></div>`;
}

/** The films of the business itself. */
const films = ({ slug, name, videos = [] }: BizProfile): Html[] =>
  videos
    .filter(({ hidden }) => !hidden)
    .map(
      ({ poster, caption }) =>
        html`<button aria-label="${caption || name}" ${tap('businessReels', slug, { t: 'vendor', id: slug })}>${
          poster && picture(img(poster), name)
        }<i aria-hidden="true">▶</i></button>`,
    );

function cell(item: CatalogueItem, at: number): Html {
  const photos = photosOf(item);
  // A clip goes before the number of photos; a single photo without a clip gets no mark.
  const mark = item.clips?.length ? '▶' : photos.length > 1 && ki('layers');
  return html`<button aria-label="${item.name}" ${tap('bizPlay', at)}>${
    photos[0] ? picture(photos[0], item.id) : listingArt(item)
  }${mark && html`<i aria-hidden="true">${mark}</i>`}${forNights(item)}</button>`;
}
