/*
 * Draws the page of one heritage site and opens it, unless the site has a listing, in which case
 * the listing opens instead. Reading the page also stores it in shared state, where the button
 * actions find it again by slug. Sections whose data is missing or empty mostly give false and so
 * leave no heading behind. Whether a site can be reached on foot decides several things at once:
 * the map button, the boat button and the filter for guides.
 */
import { act } from '../../places/card/place-head';
import { pictureRow } from '../../places/card/row';
import { v334Load } from '../../places/heritage/load';
import { v335ItemOf } from '../../places/heritage/match';
import { v334Pic } from '../../places/heritage/pictures';
import type { SiteNear, SiteOffer, SitePage, SitePhoto } from '../../places/heritage/types';
import { meIsTeam } from '../../server/account/rights';
import { keptCopy } from '../../server/copies/kept-copies';
import { img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { sheetHead, tag, tags } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { QZVid } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import {
  donateWord,
  onFoot,
  paragraphs,
  readSite,
  siteFacts,
  sourceList,
  thinNote,
  timeline,
  visiting,
} from './parts';
import { walkThrough } from './walk-through';

/** The page of one heritage site: its pictures and its story, and how one gets there. */

const caption = ({ c, similar }: SitePhoto): Html | false =>
  (similar || c !== undefined) &&
  html`<figcaption class="x-credit">${similar && html`Similar photo · `}${c}</figcaption>`;

/**
 * The image has an empty alt because the button around it already has a spoken name; the caption
 * stays outside the button.
 */
function photo(one: SitePhoto): Html {
  const address = v334Pic(one);
  const shown = html`<img src="${address}" alt="" loading="lazy" data-lost="parent">`;
  return html`<figure><button aria-label="Show the photo large" ${tap('qzLight', [address])}>${shown}</button>${caption(one)}</figure>`;
}

/**
 * Missing lists count as empty, and without either kind there is no strip at all. Videos come
 * before photos.
 */
const media = ({ videos = [], photos = [] }: SitePage): Html | false =>
  videos.length + photos.length > 0 &&
  html`<div class="he-media hscroll">${videos.map(
    ({ f }) =>
      html`<figure><video src="${QZVid(img(f))}" controls playsinline preload="metadata"></video></figure>`,
  )}${photos.map(photo)}</div>`;

/**
 * `v334Plan` redraws the button with this same function and reads `aria-pressed` back as the
 * present state, so the attribute must stay true to `on`.
 */
export const planButton = (slug: string, on: boolean): Html =>
  act(
    ki('calendar'),
    on ? 'In my plan ✓' : 'Add to my plan',
    html`aria-pressed="${String(on)}" ${tap('v334Plan', slug, self)}`,
  );

function actions(site: SitePage): Html {
  const { slug, in_plan = false, donate: gift } = site;
  // Inside this method the name stands for a yes or no and hides the function `near` further down.
  const near = onFoot(site);
  // The plan button needs a connection and is left out without one. The boat button closes the
  // sheet first and then sets the filter, and it appears only for sites one cannot walk to.
  return html`<div class="acts hscroll">${SV.on && planButton(slug, in_plan)}${act(
    ki(near ? 'walk' : 'map'),
    near ? 'Walk me there' : 'On the map',
    tap('v334Go', slug),
    true,
  )}${
    !near && act(ki('boat'), 'Boat there', tap(call('closeSheet'), call('qzfSet', { cat: 'boats' }, true)))
  }${act(ki('share'), 'Share', tap('v334Share', slug))}${gift && act(ki('heart'), donateWord(gift), tap('openExt', gift.url))}</div>`;
}

/** The story is long: it opens when somebody wants to read on. */
const history = (texts: readonly string[] = []): Html | false =>
  texts.length > 0 &&
  html`<div hidden>${paragraphs(texts)}</div><button class="btn wide" aria-expanded="false" ${tap('v334More', self)}>Read more ›</button>`;

/**
 * Depends on the markup in `history`: the story must be the element directly before the button, so
 * nothing may be put between them.
 */
export function v334More(button: HTMLElement): void {
  const story = button.previousElementSibling as HTMLElement;
  story.hidden = !story.hidden;
  // Both the attribute and the wording are taken from the story after it was switched, which keeps
  // the three in step.
  button.ariaExpanded = String(!story.hidden);
  draw(button, story.hidden ? html`Read more ›` : html`Show less`);
}

/**
 * Each of these buttons opens the same history; the era that was tapped is not passed on.
 */
const eras = (list: SitePage['eras'] = []): Html | false =>
  list.length > 0 &&
  html`<h3>In the history of Zandrel</h3><div class="chooser">${list.map(
    ({ when, title }) =>
      html`<button ${tap('v334History')}>${joined(wholeText(when), wholeText(title))}</button>`,
  )}</div>`;

/**
 * A price of 0 reads like a missing one: "Ask the price".
 */
const offer = ({ id, title, by, price, photo: picture }: SiteOffer): Html =>
  pictureRow(call('v334Book', id), {
    cat: 'experience',
    name: title,
    picture: picture && img(picture),
    line: html`${by} · ${price ? money(price) : html`Ask the price`}`,
  });

function offers(site: SitePage): Html {
  const { book = [], area } = site;
  if (book.length)
    return html`<h3>Guides, walks and boats for this place</h3><div class="x-card">${book.map(offer)}</div>`;
  // The area narrows the filter only for sites on foot: one in Shela gives `cat` 'exp' with `area`
  // 'Shela', one on Pate gives `cat` alone, since spreading false adds nothing.
  const filter = { cat: 'exp', ...(onFoot(site) && { area }) };
  return html`<h3>Go with someone who knows it</h3><button class="link" ${tap(
    call('closeSheet'),
    call('qzfSet', filter, true),
  )}>See guides, walks and trips ›</button>`;
}

const near = (sites: readonly SiteNear[] = []): Html | false =>
  sites.length > 0 &&
  html`<h3>A short walk away</h3><div class="chooser">${sites.map(
    ({ slug, name, m }) => html`<button ${tap('v334Site', slug)}>${name} · ${m} m</button>`,
  )}</div>`;

/**
 * The slug is encoded here because it becomes part of a query; for everybody outside the team the
 * result is false.
 */
const teamPage = (slug: string): Html | false =>
  meIsTeam() &&
  html`<p><button class="link" ${tap('openExt', img(`/admin/?tab=heritage&s=${encodeURIComponent(slug)}`))}>✎ Edit this page (team)</button></p>`;

/**
 * The site is handed to `siteFacts` twice: the first gives the zone, the second the fee and the
 * way there. No listing price is passed, so without a fee the entry line tells people to ask at
 * the gate.
 */
const sitePage = (site: SitePage): Html =>
  html`<article class="he" id="heSite" data-site="${site.slug}">${media(site)}${sheetHead(site.name, {
    sub: joined(wholeText(site.kind), wholeText(site.period), site.area),
  })}${tags(site.marks?.map(mark => tag(wholeText(mark), 'gold')))}<p class="he-lead">${wholeText(site.summary)}</p>${walkThrough(
    site.slug,
  )}${actions(site)}${siteFacts(site, site)}<button class="btn wide" ${tap('v335Trip', [site.slug])}>＋ Heritage day trip</button>${history(
    site.history,
  )}${timeline(site.timeline)}${visiting(site.visit)}${eras(site.eras)}${offers(site)}${near(site.near)}${
    site.approx && html`<p class="mut">The pin for this place is approximate.</p>`
  }${site.thin && html`${thinNote()}<p class="mut">Know more? Tell us below.</p>`}${sourceList(site.sources)}${
    site.sources?.length &&
    html`<p class="mut">Written for Marhalo Zandrel from these sources. Dates follow the sources; where they disagree, we say so.</p>`
  }<p><button class="link" ${tap('v334Suggest', site.slug)}>Something to correct or add?</button></p>${teamPage(site.slug)}</article>`;

/** Opens a site: with its listing when it has one, else on a page of its own. */
export async function v334Site(slug: string): Promise<void> {
  await v334Load();
  const item = v335ItemOf(slug);
  // Ends here for a site with a listing, so its own page is neither read nor stored.
  if (item) return void run(call('xPlace', 'item', item.id));
  // Without a connection the page can only come from a kept copy. When there is none, the offline
  // notice takes the place of a request bound to fail.
  if (!SV.on && keptCopy(`heritage-sites/${slug}`) === null) return void xOffline();
  try {
    // The sheet opens only once the page has been read; a failure is told and leaves the screen as
    // it was.
    openSheet(sitePage(await readSite(slug)));
  } catch (error) {
    tell(error);
  }
}
