/*
 * Draws the sheet that lists the heritage sites as cards, with tiles leading to the history and
 * chips that narrow the list to one area. A chip calls the opening function again with its area,
 * so the choice travels in the call and is kept nowhere else. The sites come from the loader; the
 * planned ones are asked of the server at each opening when there is a user.
 */
import { v334Load } from '../../places/heritage/load';
import type { HeritageSite } from '../../places/heritage/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { xTile } from '../../shell/parts/tiles';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { picture } from './parts';

/** The heritage sites of the islands, all of them or those of one area. */

type Planned = Pick<HeritageSite, 'slug' | 'name'>;

const BEGINNING = 110;

const v334Card = ({ slug, name, kind, period, unesco, summary, photo }: HeritageSite): Html =>
  html`<button class="he-card" ${tap('v334Site', slug)}>${picture(name, photo)}<span><b>${name}</b><small>${joined(
    wholeText(kind),
    wholeText(period),
  )}</small>${unesco && html`<em>UNESCO World Heritage</em>`}<span>${wholeText(summary).slice(0, BEGINNING)}…</span></span></button>`;

/**
 * The empty area stands for all sites: the first chip passes it, and the filter in `page` then
 * lets everything through.
 */
const areaChip = (name: Html | string, area: string, chosen: string): Html =>
  html`<button aria-pressed="${String(area === chosen)}" ${tap('v334Hub', area)}>${name}</button>`;

const inPlan = (sites: readonly Planned[]): Html | false =>
  sites.length > 0 &&
  html`<h3>In my plan</h3><div class="chooser">${sites.map(
    ({ slug, name }) => html`<button ${tap('v334Site', slug)}>${name}</button>`,
  )}</div>`;

/**
 * The chips are taken from the sites themselves, each area once and in order of first appearance,
 * so a new area needs no change here.
 */
const page = (sites: readonly HeritageSite[], chosen: string, planned: readonly Planned[]): Html =>
  html`<div id="heHub">${sheetHead(html`🏛 Zandrel's heritage`, {
    sub: html`The old town, the forts, the mosques and the ruined cities of the islands — what they are and how they came to be. Tap one for its story.`,
  })}<div class="x-tiles">${xTile(
    ki('scroll'),
    'History of Zandrel',
    tap('v334History'),
    'From the first Swahili towns to UNESCO',
  )}${xTile(
    ki('dhow'),
    'Trade routes',
    tap('v334History'),
    'The monsoon, the dhows, what was traded',
  )}</div>${inPlan(planned)}<div class="chip-row hscroll">${areaChip(html`All`, '', chosen)}${[
    ...new Set(sites.map(({ area }) => area)),
  ].map(area => areaChip(area, area, chosen))}</div><div class="he-list">${sites
    .filter(({ area }) => !chosen || area === chosen)
    .map(v334Card)}</div></div>`;

/** Opens the list of sites; a chip in it shows another area in its place. */
export async function v334Hub(area = ''): Promise<void> {
  const sites = await v334Load();
  if (!sites.length) return toast(html`Heritage pages need the internet the first time`);
  // The plan is an extra: when its request fails it counts as empty, and the list still opens.
  const mine = SV.user ? await api<Planned[]>('GET', 'me/heritage-sites').catch(() => []) : [];
  // Asked after the waiting, because the sheet may have been closed meanwhile. The id tells this
  // list from other content in the same sheet.
  const again = isOpen('sheet') && $('heHub') !== null;
  (again ? sheetAgain : openSheet)(page(sites, area, mine));
}
