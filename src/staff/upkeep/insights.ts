/*
 * Shows how many people get from opening the app to paying, and how complete the business profiles
 * are. v35Insights asks for both answers together and draws the page only when both have arrived.
 * The funnel is turned into one list of counts, from which come the bars, the percentages and the
 * sentence about the biggest drop. A tab calls v35Insights again with its own number of days,
 * which affects the funnel request but not the one for profiles.
 */
import './upkeep.css';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { figure, figures } from '../../shell/parts/figures';
import { sheetHead, tag } from '../../shell/parts/parts';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import type { Funnel, ProfileHealth, ProfilesHealth } from './types';

/** How people come from opening the app to paying, and which pages of businesses are nearly whole. */

const DAYS = [7, 30, 90];

/**
 * The order is the path itself: each count is compared with the one before it, and biggestDrop
 * finds its names here by position. The second step adds two counts, so 30 listing views and 12
 * business views make 42.
 */
const STEPS: [name: Word, of: (funnel: Funnel) => number][] = [
  ['Opened the app', ({ open }) => open],
  ['Looked at a listing or business', ({ view_item, view_biz }) => view_item + view_biz],
  ['Started a booking', ({ book_start }) => book_start],
  ['Made an order', ({ orders }) => orders],
  ['Paid', ({ paid }) => paid],
];

/** Fewer visits say nothing about where people leave. */
const ENOUGH = 5;

/**
 * Bars are measured against the largest count, percentages against the step before. Counts of 200,
 * 80 and 20 give bars of 100, 40 and 10%, with the texts blank, 40% and 25%.
 */
function steps(funnel: Funnel): Html {
  const counts = STEPS.map(([, of]) => of(funnel));
  // The 1 keeps the division below from being 0 / 0 when nobody has come yet.
  const most = Math.max(1, ...counts);
  return html`<ol class="uk-f">${STEPS.map(([name], i) => {
    const [count, before] = [counts[i]!, counts[i - 1]];
    return html`<li><span>${label(name)}</span><b>${count}</b><i style="width:${Math.max(2, Math.round((100 * count) / most))}%"></i><small>${
      before ? `${Math.round((100 * count) / before)}%` : ''
    }</small></li>`;
  })}</ol><p>${biggestDrop(counts)}</p>`;
}

/**
 * Expects the counts in the order of STEPS. For 200, 80, 20, 4, 3 the drops are 0.6, 0.75, 0.8 and
 * -1, the last because 4 is below ENOUGH. The largest is at index 2, so the sentence names
 * “Started a booking” and “Made an order” with 80%.
 */
export function biggestDrop(counts: readonly number[]): Html {
  const drops = counts.slice(1).map((count, i) => (counts[i]! >= ENOUGH ? 1 - count / counts[i]! : -1));
  const share = Math.max(...drops);
  if (share < 0) return html`Not enough visits yet to say where people drop off.`;
  // When two drops are equal, the earlier step is named.
  const at = drops.indexOf(share);
  const [from, to] = [STEPS[at]![0], STEPS[at + 1]![0]];
  return html`Biggest drop: between “${k29T(from)}” and “${k29T(to)}” (${Math.round(100 * share)}% leave). That is the step to make easier first.`;
}

const keyFigures = (funnel: Funnel): Html =>
  figures(
    figure('New guests', funnel.new_users),
    figure('Sign-ins', funnel.signin_done),
    figure('Map cards', funnel.map_card),
    figure('Reels watched', funnel.reel),
    figure('Searches', funnel.search),
    figure('Calls and WhatsApp', funnel.contact),
    figure('Added to cart', funnel.cart_add),
    figure('Shares', funnel.share),
  );

/**
 * The label “Complete (7+ of 9)” below spells out the same 7, so the two have to change together.
 */
const GOOD = 7;
const MOST = 40;

/**
 * The sheet is closed before the business is opened. Whether there is a contact matters only for
 * an unclaimed profile, as a claimed one needs no invitation.
 */
const profile = ({ slug, name, score, of, claimed, reach }: ProfileHealth): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('v31Biz', slug))}>${tag(
    `${score}/${of}`,
    score >= GOOD ? 'good' : '',
  )}<span class="x-row-t"><b>${name}</b><small>${
    claimed ? html`claimed` : reach ? html`unclaimed · can be invited` : html`unclaimed`
  }</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/**
 * Nothing is sorted here: the first 40 rows are shown as they come, so “closest to complete first”
 * rests on the order in the answer.
 */
const profiles = ({ total, claimed, complete, reachable, rows }: ProfilesHealth): Html =>
  html`<section><h3>Profiles</h3>${figures(
    figure('Live|businesses', total),
    figure('Claimed', claimed),
    figure('Complete (7+ of 9)', complete),
    figure('Unclaimed, with a contact', reachable),
  )}<p class="mut">Aim for 20 complete, claimed profiles before launch. Closest to complete first:</p><div class="x-card">${rows
    .slice(0, MOST)
    .map(profile)}</div></section>`;

export const v35Insights = (days = 7): Promise<void> =>
  openPage(
    () =>
      Promise.all([
        api<Funnel>('GET', `admin/funnel?days=${days}`),
        api<ProfilesHealth>('GET', 'admin/health-profiles'),
      ]),
    ([funnel, health]) =>
      html`${sheetHead(html`Insights`)}<div class="tab-row hscroll" role="tablist">${DAYS.map(
        many =>
          html`<button role="tab" class="${many === days && 'on'}" aria-selected="${String(many === days)}" ${tap('v35Insights', many)}>${many} [day|days]</button>`,
      )}</div><section><h3>From opening to paying</h3>${steps(funnel)}${keyFigures(funnel)}<p class="mut">Counts only — no names, phones or devices are recorded.</p></section>${profiles(health)}`,
  );
