import './waits.css';
import type { Desk, TeamWait, TeamWaits } from '../server/account/desks';
import { deskOf, readWaits, whatWaits } from '../server/account/team-waits';
import { api } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { dayIn, daysBetween, nice, townClock, townDay } from '../shell/calendar/dates';
import type { Block } from '../shell/explore/explore-sheet';
import { ki } from '../shell/icons/icons';
import { dotted, type Html, html, label } from '../shell/markup';
import { call, run, tap } from '../shell/operations-table';
import { redraw } from '../shell/page';
import { dial, empty, sheetHead } from '../shell/parts/parts';
import { xRow } from '../shell/parts/rows';
import { shownPart } from '../shell/sheets/sheets';
import { whileShown } from '../shell/sheets/while-shown';
import { mixedText } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { Word } from '../words';

/** One list of all who wait for the team: it is worked off from its top. */

/** The hour of today, the weekday of a day near it, else the whole day. */
function timeOf(at: number): string {
  const day = townDay(0, at);
  const away = Math.abs(daysBetween(townDay(), day));
  return away === 0 ? townClock(at) : away < 7 ? dayIn(day, 'weekday') : nice(day);
}

const row = (one: TeamWait): Html => {
  const { desk, code, what, who, phone, email, since, until, by, last, link } = one;
  const [name, icon, opens] = deskOf(one);
  return html`<div class="tw-r ${by && 'taken'}">${xRow(
    ki(icon),
    html`${mixedText(what) || label(name)}`,
    // Some of them open a page and no sheet.
    [call('beginWait', desk, code), call('closeSheet'), link ? call('fieldAbout', link) : opens(one)],
    html`${dotted(what && label(name), who !== what && who)}<br>${
      by
        ? html`<b>${html`${by} is at it`}</b>`
        : dotted(
            until && html`<b>${html`ends ${timeOf(until)}`}</b>`,
            since && html`waits since ${timeOf(since)}`,
            last && html`${last.by} was at it: ${timeOf(last.at)}`,
          )
    }`,
  )}${
    phone
      ? dial(phone, ki('call'), html`Call ${who}`, tap('beginWait', desk, code))
      : email && html`<a href="mailto:${email}" aria-label="Write to ${who}">${ki('mail')}</a>`
  }</div>`;
};

/** The first of those who wait and whom no colleague is helping, and the way to all of them. */
export const firstWaits = (waits: readonly TeamWait[], most: number): Html | false =>
  waits.length > 0 &&
  html`<section class="x-group"><h3>Waits for the team</h3><div class="x-card">${waits
    .filter(({ by }) => !by)
    .slice(0, most)
    .map(row)}${
    (waits.length > most || waits.some(({ by }) => by)) &&
    html`<button class="tw-all" ${tap('teamWaits')}>All ${waits.length} that wait</button>`
  }</div></section>`;

/** By when somebody should have seen to it. */
const PARTS: [name: Word, days: number][] = [
  ['Today', 0],
  ['Tomorrow', 1],
  ['Later', Number.POSITIVE_INFINITY],
];

function parts(waits: readonly TeamWait[]): Html[] {
  let rest = waits;
  return PARTS.map(([name, days]) => {
    const isIn = ({ due }: TeamWait): boolean => daysBetween(townDay(), townDay(0, due)) <= days;
    const here = rest.filter(isIn);
    rest = rest.filter(one => !isIn(one));
    return html`${here.length > 0 && html`<section class="x-group"><h3>${label(name)} · ${here.length}</h3><div class="x-card">${here.map(row)}</div></section>`}`;
  });
}

const page = ({ waits }: TeamWaits): Html =>
  html`<div id="teamWaits">${sheetHead(html`Waits for the team`, { sub: html`Begin at the top.` })}${
    waits.length ? parts(waits) : empty(html`Nobody waits.`, false)
  }</div>`;

export async function teamWaits(): Promise<void> {
  await openPage<TeamWaits>('team/waits', page);
  whileShown('teamWaits', waitsAgain);
}

/** Whoever comes back to the list has dealt with some of it meanwhile, and so have the others. */
export async function waitsAgain(): Promise<void> {
  whileShown('teamWaits', waitsAgain);
  const now = await api<TeamWaits>('GET', 'team/waits').catch(() => undefined);
  if (now) redraw(shownPart('teamWaits') ?? null, page(now));
}

/** Tells the others who is at it, and brings it into sight in the list that opens with the same tap. */
export function beginWait(desk: Desk, code: string): void {
  // Money is begun with by copying the number that it goes to.
  if (desk !== 'refunds')
    void api<Pick<TeamWait, 'by'>>('POST', `team/waits/${desk}/${encodeURIComponent(code)}`, {}).then(
      ({ by }) => by && toast(html`${by} is at it`, 4000),
      () => {},
    );
  const find = (): void => {
    const there = document.querySelector(`[data-code="${CSS.escape(code)}"]`);
    if (!there?.checkVisibility()) return;
    watch.disconnect();
    const card = there.closest('article, li') ?? there;
    card.scrollIntoView({ block: 'center' });
    card.classList.add('tw-meant');
  };
  const watch = new MutationObserver(find);
  watch.observe(document.body, { childList: true, subtree: true });
  setTimeout(() => watch.disconnect(), COMES);
}

/** A list has so long to come, ms. */
const COMES = 10_000;

/** The Me page begins with what waits for whoever is of the team. */
export function waitsOnMe(blocks: Block[]): Block[] {
  const markup = firstWaits(whatWaits(), ON_ME);
  return markup ? [{ name: 'what waits', markup }, ...blocks] : blocks;
}

const ON_ME = 3;

/** Draws Me anew when something else waits by now. */
export const meAgain = async (): Promise<void> => {
  if (await readWaits()) await run(call('renderMimi'));
};
