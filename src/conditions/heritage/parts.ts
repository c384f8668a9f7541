import './heritage.css';
import { xArt } from '../../places/card/art';
import { v334Pic } from '../../places/heritage/pictures';
import { V334 } from '../../places/heritage/state';
import type { HeritageSite, SitePage, SitePhoto, Source } from '../../places/heritage/types';
import { api } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { fact, facts } from '../../shell/parts/parts';
import { wholeText } from '../../shell/text/words';
import type { Word } from '../../words';

/** What the screens of heritage sites and culture topics have in common. */

/** Reads what is known about a site, and keeps it for the other screens. */
export async function readSite(slug: string): Promise<SitePage> {
  const page = await api<SitePage>('GET', `heritage-sites/${slug}`);
  V334.pages[slug] = page;
  return page;
}

/** The areas that one can walk to; to all others one goes by boat. */
export const onFoot = ({ area }: HeritageSite): boolean => area === 'Zandrel Town' || area === 'Shela';

/** The picture of a site or topic; behind it the drawing that stands in for one. */
export const picture = (name: string, photo?: SitePhoto): Html =>
  html`<span class="he-p">${xArt('history', name)}${
    photo &&
    html`<img src="${v334Pic(photo)}" alt="" loading="lazy" decoding="async" data-lost="remove" data-of="${name}">`
  }</span>`;

/** How one gets to a site, where its page says nothing else. */
const V335_HOW: Record<HeritageSite['zone'], Word> = {
  town: 'On foot in the old town',
  shela: 'On foot in Shela',
  manda: 'By boat across the channel · any licensed boat',
  west: 'By boat along the channel, or a long walk',
  pate: 'Pate island · a boat of 40 hp or more, or a sailing dhow as a long day',
};

/** What one wants to know before one goes; `price` is that of the site's listing. */
export const siteFacts = ({ zone }: HeritageSite, page?: SitePage, price?: Html | string | false): Html =>
  facts(
    fact(
      'Entry',
      page?.fee ? wholeText(page.fee) : price || html`Ask at the gate — we are confirming the charge`,
    ),
    fact('Getting there', page?.getting ? wholeText(page.getting.how) : label(V335_HOW[zone])),
    fact('Allow', html`About an hour here`),
  );

export const paragraphs = (texts: readonly string[] = []): Html[] =>
  texts.map(text => html`<p class="he-text">${wholeText(text)}</p>`);

export const timeline = (rows: SitePage['timeline'] = []): Html | false =>
  rows.length > 0 &&
  html`<h3>Timeline</h3><ol class="he-time">${rows.map(({ y, t }) => html`<li><b>${y}</b><span>${wholeText(t)}</span></li>`)}</ol>`;

export const visiting = (text?: string): Html | false =>
  text !== undefined && text !== '' && html`<h3>Visiting</h3><p class="he-text">${wholeText(text)}</p>`;

const source = ({ t, u }: Source): Html =>
  html`<li>${u ? html`<button class="link" ${tap('openExt', u)}>${t}</button>` : wholeText(t)}</li>`;

export const sourceList = (sources: readonly Source[] = []): Html | false =>
  sources.length > 0 && html`<h3>Sources</h3><ul class="he-src">${sources.map(source)}</ul>`;

export const thinNote = (): Html =>
  html`<p class="mut">This page is short because we only write what we can show a source for.</p>`;

/** What the button says that leads to where one gives. */
export const donateWord = ({ label: own }: NonNullable<SitePage['donate']>): Html =>
  own ? html`${wholeText(own)}` : html`Donate`;

export const donate = (gift: SitePage['donate']): Html | undefined =>
  gift && html`<button class="btn" ${tap('openExt', gift.url)}>${donateWord(gift)}</button>`;
