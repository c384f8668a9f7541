import { v30Item } from '../../places/catalogue/find';
import { v334Load } from '../../places/heritage/load';
import { v335ItemOf, v335SiteOf } from '../../places/heritage/match';
import { V334 } from '../../places/heritage/state';
import type { HeritageSite, SitePage } from '../../places/heritage/types';
import type { CatalogueItem } from '../../places/types';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { tag, tags } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import { donate, paragraphs, readSite, siteFacts, sourceList, thinNote, timeline, visiting } from './parts';
import { walkThrough } from './walk-through';

/** What the place sheet of a listing tells when it is a heritage site. */

/** The site whose whole history is shown. */
let shown = '';

const marks = ({ unesco }: HeritageSite, page?: SitePage): Html =>
  tags(
    unesco
      ? tag(html`UNESCO World Heritage Site · 2001`, 'gold')
      : page?.marks?.map(mark => tag(wholeText(mark), 'gold')),
  );

const whole = (page: SitePage): Html =>
  html`${paragraphs(page.history)}${timeline(page.timeline)}${visiting(page.visit)}${sourceList(page.sources)}${page.thin && thinNote()}`;

function v335Block(site: HeritageSite, item?: CatalogueItem): Html {
  const page = V334.pages[site.slug];
  const open = shown === site.slug && page !== undefined;
  return html`<section class="he" id="heBlock" data-site="${site.slug}">${marks(site, page)}<p class="he-lead">${wholeText(site.summary)}</p>${walkThrough(
    site.slug,
  )}${siteFacts(site, page, !!item?.price && money(item.price))}${open && whole(page)}<button class="btn wide" aria-expanded="${String(open)}" ${tap(
    'v335More',
    site.slug,
  )}>${open ? html`Show less` : html`Read more: the full history and timeline ›`}</button><div class="x-buttons"><button class="btn" ${tap(
    'v335Trip',
    [site.slug],
  )}>＋ Heritage day trip</button><button class="btn" ${tap('v334Hub')}>All heritage sites</button><button class="btn" ${tap(
    'v334History',
  )}>History of Zandrel</button>${donate(page?.donate)}</div></section>`;
}

/** Draws the block again when it is still the one on screen. */
function again({ slug }: HeritageSite): void {
  const block = $('heBlock');
  const site = V334.sites?.find(one => one.slug === slug);
  if (site && block?.dataset.site === slug) redraw(block, v335Block(site, v335ItemOf(slug)));
}

/** Shows the full history, or hides it. */
export async function v335More(slug: string): Promise<void> {
  try {
    if (!V334.pages[slug]) await readSite(slug);
  } catch (error) {
    return tell(error);
  }
  shown = shown === slug ? '' : slug;
  const [site] = (await v334Load()).filter(one => one.slug === slug);
  if (site) again(site);
}

/** Sites whose page is on its way. */
const asked = new Set<string>();

/** Reads what the list of sites does not tell; without it the block stays short. */
function complete(site: HeritageSite): void {
  const { slug } = site;
  if (V334.pages[slug] || asked.has(slug) || !SV.on) return;
  asked.add(slug);
  readSite(slug)
    .then(() => again(site))
    .catch(() => {})
    .finally(() => asked.delete(slug));
}

/** The story of the site stands in the place of the listing's own text. */
export function heritageBlock(blocks: Block[]): Block[] | undefined {
  const item = XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;
  const site = item && v335SiteOf(item);
  if (!site) return undefined;
  complete(site);
  const block = { name: 'heritage', markup: v335Block(site, item) };
  const text = blocks.findIndex(({ name }) => name === 'text');
  if (text >= 0) return blocks.with(text, block);
  const more = blocks.findIndex(({ name }) => name === 'more');
  return blocks.toSpliced(more < 0 ? blocks.length : more, 0, block);
}
