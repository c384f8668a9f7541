import './page.css';
import { v30IsSaved } from '../../places/card/saved';
import { isFollowed, v31N } from '../../places/card/social';
import { DB } from '../../places/catalogue/db';
import { v35Seen } from '../../places/catalogue/phone-lists';
import { providerOf, provNow } from '../../places/catalogue/providers';
import { EMO } from '../../places/catalogue/tables';
import { itemEntry } from '../../places/feed/feed';
import type { CatalogueItem } from '../../places/types';
import { meIsTeam, ownsShop } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { v35Ev } from '../../server/usage/usage';
import { closeOverlay, overlayOpen } from '../../shell/back/overlays';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { emblem, type Html, html, label, nothing, type Part } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { dial, empty, tag, tags } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { headView, v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { contacts, unclaimed } from './contacts';
import { SHOWN } from './shown';
import type { BizPapers, BizProfile, ProfileHealth } from './types';

/** The public face of a business: who they are, how to reach them, and what they have. */

const REELS = 'reels';

export async function v31Biz(slug: string): Promise<void> {
  for (const id of ['v30R', 'v30Pop'] as const) if (overlayOpen(id)) closeOverlay(id);
  closeSheet('sheet2');
  closeSheet();
  v35Seen('biz', slug);
  v35Ev('view_biz');
  const row = provNow().find(shop => shop.slug === slug) ?? providerOf(slug);
  const shop = (row ?? { slug, name: '' }) as BizProfile;
  Object.assign(SHOWN, { slug, group: '', shop, health: undefined, papers: undefined });
  v30View('biz', title(shop));
  if (row) drawPage();
  else draw($('bizBody'), html`<p class="mut" role="status">Loading…</p>`);
  // What is known of the next business is not drawn over by what comes late for this one.
  const take = <K extends 'health' | 'papers'>(key: K) =>
    api<(typeof SHOWN)[K]>('GET', `biz/${slug}/${key}`).then(
      answer => {
        if (SHOWN.slug !== slug) return;
        SHOWN[key] = answer;
        drawPage();
      },
      () => {},
    );
  const more = [take('papers'), mayKeep(slug) && take('health')];
  try {
    const answer = await api<BizProfile>('GET', `biz/${slug}`);
    if (SHOWN.slug !== slug) return;
    SHOWN.shop = { ...shop, ...answer };
    headView($('v-biz')!, title(SHOWN.shop));
    drawPage();
  } catch (error) {
    // With what the phone knows the page stands; a business that is gone says so.
    if (SHOWN.slug === slug && !(row && noNetwork(error)))
      draw($('bizBody'), empty((error as Error).message));
  }
  await Promise.all(more);
}

const title = ({ name }: BizProfile): Html => (name ? html`${name}` : html`Business`);

const mayKeep = (slug: string): boolean => meIsTeam() || ownsShop(slug);

const itemsOf = (slug: string): CatalogueItem[] => DB.items.filter(({ shop }) => shop?.slug === slug);

function drawPage(): void {
  const shop = SHOWN.shop!;
  draw(
    $('bizBody'),
    html`${head(shop)}${about(shop)}${actions(shop)}${contacts(shop)}${unclaimed(shop)}${papers(SHOWN.papers)}${
      shop.photo_credit && html`<p class="bz-note">📷 ${shop.photo_credit}</p>`
    }${captains(shop)}${health(SHOWN.health)}<section id="bizGrid">${grid(shop)}</section>`,
  );
}

// ---- who they are ----

const logo = ({ logo: path, name }: BizProfile): Html =>
  path
    ? html`<img src="${smallPhoto(img(path))}" alt="" data-lost="remove">`
    : html`<b>${name[0] ?? '?'}</b>`;

const count = (number: Part, what: Html): Html => html`<span><b>${number}</b><small>${what}</small></span>`;

function head(shop: BizProfile): Html {
  const posts = itemsOf(shop.slug).length || (shop.listings ?? 0);
  const { followers = 0, rating, reviews = 0, story, slug, name } = shop;
  return html`<header class="bz-h">${
    story
      ? html`<button class="bz-l ring" aria-label="The story of ${name}" ${tap('storyOf', slug)}>${logo(shop)}</button>`
      : html`<span class="bz-l">${logo(shop)}</span>`
  }${count(posts, posts === 1 ? html`post` : html`posts`)}${count(
    v31N(followers) || '0',
    followers === 1 ? html`follower` : html`followers`,
  )}${count(rating ? `★ ${rating}` : '—', reviews === 1 ? html`1 review` : html`${reviews} reviews`)}</header>`;
}

const about = ({
  name,
  vetted,
  kind = '',
  checked_on,
  bio,
  tagline,
  area,
  women_owned,
  youth_owned,
}: BizProfile): Html =>
  html`<div class="bz-a"><h3>${name}${vetted && html` <span title="Vetted by Marhalo Zandrel">${ki('check')}</span>`}</h3>${
    vetted && html`<p class="mut">Vetted by Marhalo Zandrel</p>`
  }${kind && html`<p class="mut">${serverText(kind)}</p>`}${
    checked_on && html`<p class="mut">✓ Last checked by the Marhalo Zandrel team: ${checked_on}</p>`
  }${(bio || tagline) && html`<p class="x-text">${bio || tagline}</p>`}${area && html`<p class="mut">📍 ${area}</p>`}${tags(
    women_owned && tag(html`Women-owned`, 'gold'),
    youth_owned && tag(html`Youth-owned`, 'gold'),
  )}</div>`;

function actions({ slug, name }: BizProfile): Html {
  const follows = isFollowed(slug);
  const own = SV.shops.some(shop => shop.slug === slug);
  const saved = v30IsSaved('vendor', slug);
  return html`<div class="bz-b"><button class="btn" data-fol="${slug}" aria-pressed="${String(follows)}" ${tap('v31Follow', slug, self)}>${
    follows ? html`Following` : html`Follow`
  }</button>${!own && html`<button class="btn plain" ${tap('chatStart', slug, name)}>Message</button>`}${
    itemsOf(slug).length > 0 && html`<button class="btn plain" ${tap('bizPlay', 0)}>Book</button>`
  }<button class="btn plain bz-s" data-sv="vendor:${slug}" aria-label="Save ${name}" aria-pressed="${String(saved)}" ${tap(
    'v40Save',
    'vendor',
    slug,
  )}>${IGI.save(saved)}</button></div>${
    meIsTeam() &&
    html`<div class="bz-b"><button class="btn plain" ${tap('v34BizEdit', slug)}>Edit</button><button class="btn plain" ${tap(
      'studioOpen',
      slug,
      'items',
    )}>Studio</button></div>`
  }`;
}

// ---- what the team has checked ----

/** Papers of the owner; all others are licences. */
const OWN_PAPERS = ['id', 'permit'];

function papers(known: BizPapers | undefined): Html {
  if (!known) return nothing;
  const { badges, health } = known;
  return html`${tags(badges.map(({ label: text }) => tag(html`✓ ${serverText(text)}`, 'good')))}${
    health &&
    html`<div class="x-card bz-m"><p><b>${health.roles.map(role => serverText(role)).join(' · ')}</b>${
      health.level && html` · level ${health.level}`
    }</p>${health.depts.length > 0 && html`<p>${health.depts.map(one => serverText(one)).join(' · ')}</p>`}${
      health.emergency_phone &&
      html`<p>${dial(health.emergency_phone, html`Emergency: ${health.emergency_phone}`)}${
        health.emergency_hours && ` · ${health.emergency_hours}`
      }</p>`
    }${
      badges.every(({ k }) => OWN_PAPERS.includes(k)) &&
      html`<p class="mut">Licences not yet checked by Marhalo Zandrel.</p>`
    }</div>`
  }`;
}

function captains({ captains: all = [] }: BizProfile): Html {
  if (!all.length) return nothing;
  return html`<h3>${all.length === 1 ? html`Captain` : html`Captains`}</h3><div class="x-card">${all.map(
    ({ id, name, photo, headline }) =>
      html`<button class="x-row" ${tap('v327Person', id)}><span class="x-row-i bz-p">${
        photo ? html`<img src="${smallPhoto(img(photo))}" alt="" data-lost="remove">` : name[0]
      }</span><span class="x-row-t"><b>Capt. ${name}</b>${headline && html`<small>${headline}</small>`}</span><span class="x-row-go" aria-hidden="true">›</span></button>`,
  )}</div>`;
}

const V35_MISS: Record<string, Word> = {
  picture: 'a profile picture',
  cover: 'their own cover photo',
  about: 'a few lines about them',
  hours: 'opening hours',
  contact: 'a phone or WhatsApp',
  pin: 'the pin on the map',
  photos: '3 of their own photos',
  links: 'a website or Instagram link',
  listing: 'something to book or buy',
};

function health(known: ProfileHealth | undefined): Html {
  if (!known) return nothing;
  const { score, of, missing } = known;
  const lacks = missing.map((key, i) => {
    const text = V35_MISS[key];
    return html`${i > 0 && ' · '}${text ? label(text) : key}`;
  });
  const unclaimedHere = providerOf(SHOWN.slug)?.claimed === false;
  return html`<div class="x-card bz-m"><progress max="${of}" value="${score}" aria-label="Profile ${score} of ${of}"></progress><p><b>Profile ${score} of ${of}</b></p><p class="mut">${
    lacks.length ? html`Still missing: ${lacks}` : html`Complete — well done.`
  }</p>${
    meIsTeam() &&
    unclaimedHere &&
    html`<button class="btn plain" ${tap('v35Invite', SHOWN.slug)}>Invite the owner</button>`
  }</div>`;
}

// ---- what they have ----

const GROUPS: Record<string, [name: Word, icon: string]> = {
  stay: ['Rooms', '🛏'],
  food: ['Menu', '🍽'],
  experience: ['Trips', '⛵'],
  shop: ['Shop', '🛍'],
  service: ['Services', '🧰'],
  transport: ['Boats', '🚤'],
  classified: ['Shop', '🛍'],
};
const MOST_GROUPS = 6;

/** A group of its own, else that of its category. */
const groupOf = ({ sub, cat }: CatalogueItem): string => sub || cat;

const groupName = (group: string): Html =>
  GROUPS[group] ? label(GROUPS[group][0]) : html`${serverText(group)}`;

const listed = (slug: string, group: string): CatalogueItem[] =>
  itemsOf(slug).filter(item => !group || (group === REELS ? item.clips?.length : groupOf(item) === group));

function grid(shop: BizProfile): Html {
  const { slug } = shop;
  const { group } = SHOWN;
  const groups = [...new Set(itemsOf(slug).map(groupOf))].slice(0, MOST_GROUPS);
  const cells = listed(slug, group).map(cell);
  const reels = group === REELS;
  return html`<div class="bz-g hscroll"><button ${tap('openShop', slug)}><i>${ki('info')}</i>About</button>${groups.map(
    one =>
      html`<button aria-pressed="${String(one === group)}" ${tap('v31BizGrid', slug, one === group ? '' : one)}><i>${emblem(html`${GROUPS[one]?.[1] ?? '✨'}`)}</i>${groupName(one)}</button>`,
  )}</div><div class="bz-t" role="tablist"><button role="tab" aria-selected="${String(!reels)}" aria-label="Everything" ${tap(
    'v31BizGrid',
    slug,
    '',
  )}>${ki('grid')}</button><button role="tab" aria-selected="${String(reels)}" aria-label="Reels" ${tap(
    'v31BizGrid',
    slug,
    REELS,
  )}>${ki('reel')}</button></div>${cells.length ? html`<div class="bz-x">${cells}</div>` : none(shop, reels)}`;
}

function none({ name, slug }: BizProfile, reels: boolean): Html {
  if (providerOf(slug)?.claimed !== false)
    return empty(reels ? html`No reels yet` : html`Nothing here yet`, false);
  return html`<div class="bz-n"><p><b>Nothing to book here yet</b></p><p class="mut">${name} has not joined Marhalo Zandrel yet. Use the buttons above to reach them directly — or tell them you would like to book here.</p><button class="btn plain" ${tap(
    'claimSheet',
  )}>This is my business — claim it free</button></div>`;
}

function cell(item: CatalogueItem, at: number): Html {
  const { imgs, clip } = itemEntry(item);
  const mark = clip ? '▶' : imgs.length > 1 && '❐';
  return html`<button aria-label="${item.name}" ${tap('bizPlay', at)}>${
    imgs[0]
      ? html`<img src="${smallPhoto(imgs[0])}" alt="" loading="lazy" data-lost="remove">`
      : html`<span>${emblem(EMO[item.cat] ?? '📍')}</span>`
  }${mark && html`<i aria-hidden="true">${mark}</i>`}</button>`;
}

/** Shows a group of its listings: none for all of them. */
export function v31BizGrid(slug: string, group = ''): void {
  if (SHOWN.slug !== slug || !SHOWN.shop) return;
  SHOWN.group = group;
  draw($('bizGrid'), grid(SHOWN.shop));
}

/** Plays what the grid shows, from one of them on. */
export function bizPlay(at: number): void {
  const { slug, group } = SHOWN;
  const item = listed(slug, group)[at];
  if (item) run(call('businessReels', slug, { t: 'item', id: item.id }));
}
