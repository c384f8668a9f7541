/*
 * Draws one page from two reports: how good the coming days are for snorkelling and what was
 * caught lately. `read` fetches both, `page` lays them out, and `openPage` joins the two steps.
 */
import './guides.css';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { tenths } from '../../shell/text/text';
import { mixedText, serverText } from '../../shell/text/words';
import type { FishingLog, SnorkelReport } from './types';

/** How clear the sea will be, and what was caught. */

const BEST = 5;

/**
 * A missing score gives a dash, while 0 is a real score and gives five empty dots; 3 gives ●●●○○.
 * Scores must lie between 0 and 5, because `repeat` throws on a negative count.
 */
const dots = (score: number | null | undefined): Html =>
  score == null
    ? html`<span class="gd-dots">—</span>`
    : html`<span class="gd-dots" role="img" aria-label="${score} of ${BEST}">${'●'.repeat(score)}${'○'.repeat(BEST - score)}</span>`;

/**
 * Waves are shown only beside a known wind. The default of 0 stands in for a missing wave height
 * but not for null.
 */
const day = ({ date, score, wind_kn, waves_m = 0 }: SnorkelReport['days'][number]): Html =>
  html`<li><b>${dayIn(date, 'row')}</b>${dots(score)}<small>${
    wind_kn != null && html`${Math.round(wind_kn)} kn · ${tenths(waves_m)} m`
  }</small></li>`;

/**
 * A count shows from two fish on, so 3 gives "×3" and a single fish just its name; weight,
 * release, area and photo appear only where the log has them.
 */
const landed = ({ day: date, species, count, kg, released, captain, area, photo }: FishingLog): Html =>
  html`<li><small>${dayIn(date, 'row')}</small><span><b>${mixedText(species)}${count > 1 && html` ×${count}`}${
    kg && html` · ${kg} kg`
  }${released && html` · ${html`released`}`}</b><small>${captain}${area && html` · ${mixedText(area)}`}</small></span>${
    photo && html`<img src="${img(photo)}" alt="" width="56" height="56" loading="lazy" data-lost="remove">`
  }</li>`;

/**
 * Longer lists are cut after this many catches, in the order the server gives them.
 */
const MOST = 20;

interface Report {
  sea: SnorkelReport;
  logs: FishingLog[];
}

const page = ({ sea, logs }: Report): Html =>
  html`${sheetHead(html`🐠 Snorkel & fishing`)}<h3>Snorkel conditions</h3><ul class="gd-sea">${sea.days.map(day)}</ul>${
    sea.note && html`<p class="mut">${serverText(sea.note)}</p>`
  }<h3>Fishing report</h3>${
    logs.length
      ? html`<ul class="gd-logs">${logs.slice(0, MOST).map(landed)}</ul>`
      : html`<p>No catches logged yet — captains add them from their work profile.</p>`
  }`;

async function read(): Promise<Report> {
  // Both requests run at once, and if either fails the whole read fails, so the page is not drawn
  // from half the data.
  const [sea, logs] = await Promise.all([
    api<SnorkelReport>('GET', 'sea/snorkel'),
    api<FishingLog[]>('GET', 'fishing/report'),
  ]);
  return { sea, logs };
}

/** How clear the sea is for snorkelling. */
export const v330Sea = (): Promise<void> => openPage(read, page);
