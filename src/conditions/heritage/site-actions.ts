/*
 * Carries out what the buttons on a site's page ask for: planning, showing on the map, sharing,
 * booking and suggesting a correction. Each gets only a slug or an id, and those that need the
 * site look it up among the pages already read, then in the loaded list. The work that talks to
 * the server redraws a button or closes a sheet only after the answer has come.
 */
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { llXY } from '../../map/units';
import { itemBySrv } from '../../places/catalogue/find';
import { planSite } from '../../places/heritage/plan';
import { V334 } from '../../places/heritage/state';
import type { HeritageSite } from '../../places/heritage/types';
import { webBase } from '../../places/sharing/links';
import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { wait } from '../../shell/clock';
import { v3Share } from '../../shell/copy';
import { html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { anySheet, closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { onFoot } from './parts';
import { planButton } from './site';

/** What the buttons of a site's page do. */

const siteOf = (slug: string): HeritageSite | undefined =>
  V334.pages[slug] ?? V334.sites?.find(site => site.slug === slug);

export async function v334Plan(slug: string, button: HTMLElement): Promise<void> {
  if (!needAccount(call('v334Site', slug))) return;
  try {
    // The button itself holds the present state: pressed means planned, so the wish sent is the
    // opposite of `ariaPressed`.
    const planned = await planSite(slug, siteOf(slug)?.name ?? '', button.ariaPressed !== 'true');
    // The page may have been closed or redrawn during the request; a button that is no longer in
    // the document is left alone.
    if (button.isConnected) redraw(button, planButton(slug, planned));
  } catch (error) {
    tell(error);
  }
}

/** How wide the map shows a place in the lanes, and one on another island; the flight there, ms. */
const LANES_W = 14;
const ISLAND_W = 60;
const FLIGHT = 700;

/** Shows a site on the map; to one that is near enough the way opens too. */
export async function v334Go(slug: string): Promise<void> {
  const site = siteOf(slug);
  if (!site) return;
  // The sheet has to go first, both to uncover the map and because the check at the end takes any
  // open sheet as a sign that somebody moved on.
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  const walks = onFoot(site);
  animateVB(around(llXY(site.lat, site.lng), walks ? LANES_W : ISLAND_W), FLIGHT);
  if (!walks) return;
  // The flight is not awaited, so this pause covers it: 700 + 200 = 900 ms until the way opens.
  // Sites that need a boat have returned before this.
  await wait(FLIGHT + 200);
  // Somebody may have gone on to something else.
  if (S.tab === 'ramani' && !anySheet()) run(call('xDir', site.name));
}

const BEGINNING = 140;

/**
 * An unknown slug shares nothing. The slug is encoded because it goes into the query of the link.
 */
export function v334Share(slug: string): Promise<unknown> | void {
  const site = siteOf(slug);
  if (!site) return;
  const link = `${webBase()}/heritage/?s=${encodeURIComponent(slug)}`;
  return v3Share(link, `${site.name} · Marhalo Zandrel`, site.summary.slice(0, BEGINNING));
}

/** Opens an offer: in the app when the catalogue knows it, else its page on the web. */
export function v334Book(id: number): void {
  // The number is the server's, while `openDetail` wants the item's own id, hence the lookup.
  const item = itemBySrv(id);
  if (item) run([call('closeSheet'), call('openDetail', item.id)]);
  else openExt(`${webBase()}/i/${id}`);
}

/**
 * Opens under its own sheet name, so that sending can close the form alone and leave the site's
 * page where it was.
 */
export const v334Suggest = (slug: string): void =>
  openSheet(
    html`${sheetHead(html`${siteOf(slug)?.name ?? ''} — correct or add`, {
      sub: html`Tell us what is wrong or missing, and where it comes from (a book, an elder, a family record). The team checks it before the page changes.`,
    })}<form novalidate ${on('submit', 'v334SuggestGo', slug, self)}><div class="field"><textarea name="text" rows="4" maxlength="1500" aria-label="What should the page say?" placeholder="What should the page say?"></textarea></div><div class="field"><input name="source" maxlength="300" autocomplete="off" enterkeyhint="go" aria-label="Where does this come from?" placeholder="Where does this come from?"></div><button class="btn gold wide">Send to the team</button></form>`,
    'sheet2',
  );

export const v334SuggestGo = (slug: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'text', async () => {
    // Closing and thanks wait for this request; if it fails, the form stays open with what was
    // typed.
    await api('POST', `heritage-sites/${slug}/suggest`, {
      text: typed(form, 'text'),
      source: typed(form, 'source'),
    });
    closeSheet('sheet2');
    toast(html`Asante — the team will check it`);
  });
