import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { llXY } from '../../map/units';
import type { HeritageSite } from '../../places/heritage/types';
import { qzAppUrl } from '../../places/sharing/links';
import { kept } from '../../server/account/kept';
import { api } from '../../server/requests/api';
import { v3Share } from '../../shell/copy';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { k36By, k36Site } from './entries';
import type { HistoryEntry } from './types';

/** What one can do with an entry of the history. */

const liked = kept<string[]>('qz36-liked', [], (own, before) => [...own, ...before]);

const button = (icon: string, word: Word, action: Html): Html =>
  html`<button ${action}>${ki(icon)}<span>${label(word)}</span></button>`;

function likeButton({ slug, title }: HistoryEntry): Html {
  const on = liked.get().includes(slug);
  return html`<button class="${on && 'on'}" aria-pressed="${String(on)}" aria-label="Like ${title}" ${tap('k36Like', slug, self)}>${ki(
    on ? 'heartf' : 'heart',
  )}<span>${on ? html`Liked` : html`Like`}</span></button>`;
}

/** So far north one goes by speedboat. */
const NORTH = -2.2;
export const K34_NORTH = ({ lat }: HeritageSite): boolean => lat > NORTH;

/** The way to a site, also over the water; one in the north is a day of the plan. */
export const wayTo = (site: HeritageSite): Html =>
  K34_NORTH(site) ? tap('k34Add', site.slug, true) : tap('xRoute', ...llXY(site.lat, site.lng), site.name);

/** The buttons of an entry. Where there is no plan yet, everything can be shared. */
export function k36Icons(entry: HistoryEntry): Html {
  const { slug } = entry;
  const site = k36Site(entry.site);
  return html`<div class="k36-do">${
    site && [button('pin', 'Map', tap('k36Map', site.slug)), button('walk', 'Get there', wayTo(site))]
  }${likeButton(entry)}${
    site ? button('plan', 'Plan', tap('k34Add', site.slug)) : button('share', 'Share', tap('k36Share', slug))
  }</div>`;
}

export function k36Like(slug: string, from: HTMLElement): void {
  const before = liked.get();
  if (before.includes(slug)) return;
  liked.set([...before, slug]);
  redraw(from, likeButton(k36By(slug)!));
  // The phone keeps it, whether the town hears of it or not.
  api('POST', `history/${slug}/like`, {}).catch(() => {});
}

export function k36Share(slug: string): Promise<unknown> | void {
  const entry = k36By(slug);
  if (entry) return v3Share(`${qzAppUrl()}?history=${encodeURIComponent(slug)}`, entry.title, entry.short);
}

/** How wide the map shows the place, in map units, and how long the flight there takes, ms. */
const NEAR = 18;
const FLIGHT = 700;

/** Puts the book away and shows the site on the map. */
export function k36Map(slug: string): void {
  const site = k36Site(slug);
  if (!site) return;
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  xsSnap('peek');
  animateVB(around(llXY(site.lat, site.lng), NEAR), FLIGHT);
  toast(html`${site.name}`);
}
