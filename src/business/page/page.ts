import './page.css';
import { v30IsSaved } from '../../places/card/saved';
import { isFollowed, v31N } from '../../places/card/social';
import { starText } from '../../places/card/stars';
import { buying, v346IsRest } from '../../places/catalogue/buying';
import { openingMark, openingOf } from '../../places/catalogue/opening-shown';
import { v35Seen } from '../../places/catalogue/phone-lists';
import { keepProvider, providerOf } from '../../places/catalogue/providers';
import { readPrices } from '../../places/prices/day-prices';
import { daysOf } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { meIsTeam, ownsShop } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { v35Ev } from '../../server/usage/usage';
import { returning } from '../../shell/back/returning';
import { dayIn } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html, label, nothing, type Part } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { dial, empty, tag, tags } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { headView, v30View, v31HeadIcons } from '../../shell/views/view-head';
import { openFromHere, v34Head } from '../../shell/views/view-stack';
import type { Word } from '../../words';
import { contacts, unclaimed } from './contacts';
import { grid, isRoom, itemsOf, listed, nights } from './grid';
import { SHOWN, type Shown } from './shown';
import type { BizPapers, BizProfile, ProfileHealth } from './types';

/** The public face of a business: who they are, how to reach them, and what they have. */

/** The pages that were shown before: they stand at once, whole and as they were left. */
const earlier = new Map<string, Shown>();

/** Opens the public page of a business. */
export async function v31Biz(slug: string): Promise<void> {
  v35Seen('biz', slug);
  v35Ev('view_biz');
  openFromHere(() => {
    choose(slug);
    v30View('biz', title());
    bizDraw();
    if (!returning.on) requestAnimationFrame(toTop);
  });
  await readAll();
}

/** With the frame that shows it: earlier the browser would lay out the page twice. */
const toTop = (): void => {
  $('v-biz')!.scrollTop = 0;
};

/** Reads the page anew where it stands, after its business was changed. */
export function bizAgain(slug: string): Promise<void> | undefined {
  return SHOWN.slug === slug ? readAll() : undefined;
}

function choose(slug: string): void {
  if (SHOWN.slug) earlier.set(SHOWN.slug, { ...SHOWN });
  const known = earlier.get(slug);
  const row = providerOf(slug) as BizProfile | undefined;
  const shop = (row || known?.shop) && ({ ...known?.shop, ...row } as BizProfile);
  const { health, papers } = known ?? {};
  Object.assign(SHOWN, {
    slug,
    shop,
    health,
    papers,
    group: returning.on && known ? known.group : '',
    why: undefined,
  });
}

async function readAll(): Promise<void> {
  const { slug } = SHOWN;
  // What comes late for one business is not drawn over the next one.
  const take = <K extends 'shop' | 'health' | 'papers'>(key: K, path: string): Promise<void> =>
    api<Shown[K]>('GET', `biz/${slug}${path}`).then(answer => {
      if (SHOWN.slug !== slug) return;
      SHOWN[key] = answer;
      // Without the business there is nothing to add to; what was said about that stays.
      if (SHOWN.shop) drawSoon();
      if (key === 'shop') keepProvider(SHOWN.shop!);
    });
  const quietly = (): void => {};
  await Promise.all([
    take('shop', '').catch((error: Error) => {
      // With what the phone knows the page stands; a business that is gone says so.
      if (SHOWN.slug !== slug || (SHOWN.shop && noNetwork(error))) return;
      SHOWN.why = error.message;
      draw($('bizBody'), empty(error.message));
    }),
    take('papers', '/papers').catch(quietly),
    mayKeep(slug) && take('health', '/health').catch(quietly),
    readRooms(slug),
  ]);
}

const title = (): Html => {
  const { name, vetted } = SHOWN.shop ?? {};
  return name ? html`${name}${vetted && html` ${ki('check')}`}` : html`Business`;
};

const mayKeep = (slug: string): boolean => meIsTeam() || ownsShop(slug);

async function readRooms(slug: string): Promise<void> {
  const line = nights();
  const rooms = line ? itemsOf(slug).filter(isRoom) : [];
  const asked = rooms.map(item => ({ item, days: daysOf(line!, item.cat) }));
  if ((await readPrices(asked)) && SHOWN.slug === slug) drawSoon();
}

/** What can be booked or asked for here: what a restaurant cooks is fetched by a runner. */
const toBook = (slug: string): CatalogueItem[] =>
  itemsOf(slug).filter(item => buying(item) !== 'no' && !v346IsRest(item));

/** Books a room of the house, or the only thing that there is; where there are several, they are looked at first. */
export function bizBook(): void {
  const items = toBook(SHOWN.slug);
  const room = items.find(isRoom);
  if (room) run(call('v42Book', room.id, '', '', true));
  else if (items.length === 1) run(call('v42Open', items[0]!.id));
  else if (items[0]) run(call('businessReels', SHOWN.slug, { t: 'item', id: items[0].id }));
}

/** Answers that come together are drawn together: the page moves once at most. */
const TOGETHER = 40;
let soon: ReturnType<typeof setTimeout> | undefined;

function drawSoon(): void {
  clearTimeout(soon);
  soon = setTimeout(() => {
    headView($('v-biz')!, title());
    v31HeadIcons();
    v34Head();
    bizDraw();
  }, TOGETHER);
}

/** Draws the page; where it stands already, only what has changed of it. */
export function bizDraw(): void {
  // The list of businesses may come after the page.
  SHOWN.shop ??= providerOf(SHOWN.slug);
  const { shop } = SHOWN;
  const body = $('bizBody');
  if (!body) return;
  if (!shop) return draw(body, SHOWN.why ? empty(SHOWN.why) : V38_SK);
  const top = html`<div id="bizTop" data-of="${shop.slug}">${who(shop)}</div>`;
  const things = html`<section id="bizGrid">${grid(shop)}</section>`;
  if ($('bizTop')?.dataset.of !== shop.slug) draw(body, html`${top}${things}`);
  else
    inPlace(() => {
      redraw($('bizTop'), top);
      if (things.text !== drawn) redraw($('bizGrid'), things);
    });
  drawn = things.text;
}

/** What it offers, as it was drawn last: most answers change nothing there. */
let drawn = '';

/** Whoever looks at the grid goes on looking at the same row, whatever comes in above it. */
function inPlace(change: () => void): void {
  const view = $('v-biz')!;
  if (!view.scrollTop) return change();
  const top = (): number => $('bizGrid')!.getBoundingClientRect().top;
  const before = top();
  change();
  if (before < view.clientHeight / 2) view.scrollTop += top() - before;
}

const who = (shop: BizProfile): Html =>
  html`${head(shop)}${about(shop)}${actions(shop)}${contacts(shop)}${unclaimed(shop)}${papers(SHOWN.papers)}${
    shop.photo_credit && html`<p class="bz-note">📷 ${shop.photo_credit}</p>`
  }${captains(shop)}${mayKeep(shop.slug) && health(SHOWN.health)}`;

// ---- who they are ----

/** Its sign, else what it looks like. */
const logo = ({ logo: sign, cover, name }: BizProfile): Html => {
  const path = sign || cover;
  return path
    ? html`<img src="${smallPhoto(img(path))}" alt="" data-lost="remove" data-of="${name}">`
    : html`<b>${name[0] ?? '?'}</b>`;
};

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
  )}${count(rating ? starText(rating) : '—', html`${reviews} [review|reviews]`)}</header>`;
}

function about(shop: BizProfile): Html {
  const { name, vetted, kind = '', checked_on, bio, tagline, area, women_owned, youth_owned } = shop;
  return html`<div class="bz-a"><h3>${name}${vetted && html` <span title="Vetted by Marhalo Zandrel">${ki('check')}</span>`}</h3>${
    vetted && html`<p class="mut">Vetted by Marhalo Zandrel</p>`
  }${tagline && tagline !== bio && html`<p><b>${tagline}</b></p>`}${kind && html`<p class="mut">${serverText(kind)}</p>`}${
    checked_on &&
    html`<p class="mut">✓ Last checked by the Marhalo Zandrel team: ${dayIn(checked_on, 'dated')}</p>`
  }${bio && html`<p class="x-text">${bio}</p>`}${area && html`<p class="mut">📍 ${area}</p>`}${
    openingOf(shop) === 'closed today' && html`<p>${openingMark(shop)}</p>`
  }${tags(women_owned && tag(html`Women-owned`, 'gold'), youth_owned && tag(html`Youth-owned`, 'gold'))}</div>`;
}

function actions({ slug, name }: BizProfile): Html {
  const follows = isFollowed(slug);
  const own = SV.shops.some(shop => shop.slug === slug);
  const saved = v30IsSaved('vendor', slug);
  return html`<div class="bz-b">${
    own
      ? html`<button class="btn" ${tap('studioOpen', slug, 'profile')}>Studio</button>`
      : html`<button class="btn" data-fol="${slug}" aria-pressed="${String(follows)}" ${tap('v31Follow', slug, self)}>${
          follows ? html`Following` : html`Follow`
        }</button><button class="btn" ${tap('chatStart', slug, name)}>Message</button>`
  }${
    toBook(slug).length
      ? html`<button class="btn gold" ${tap('bizBook')}>Book</button>`
      : itemsOf(slug).some(v346IsRest) &&
        html`<button class="btn gold" ${tap('v346Errand', name)}>Send a runner</button>`
  }<button class="btn bz-s" data-sv="vendor:${slug}" aria-label="Save ${name}" aria-pressed="${String(saved)}" ${tap(
    'v40Save',
    'vendor',
    slug,
  )}>${IGI.save(saved)}</button></div>${
    meIsTeam() &&
    html`<div class="bz-b"><button class="btn" ${tap('v34BizEdit', slug)}>Edit</button><button class="btn" ${tap(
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
    html`<button class="btn" ${tap('v35Invite', SHOWN.slug)}>Invite the owner</button>`
  }</div>`;
}

/** Shows a group of its listings: none for all of them. */
export function v31BizGrid(slug: string, group = ''): void {
  if (SHOWN.slug !== slug || !SHOWN.shop) return;
  SHOWN.group = group;
  const { offsetHeight } = $('bizGrid')!;
  bizDraw();
  // What was tapped stays under the finger, also when there is less to show.
  $('bizGrid')!.style.minHeight = `${offsetHeight}px`;
}

/** Plays what the grid shows, from one of them on. */
export function bizPlay(at: number): void {
  const { slug, group } = SHOWN;
  const item = listed(slug, group)[at];
  if (item) run(call('businessReels', slug, { t: 'item', id: item.id }));
}
