/*
 * Draws the sheet about the day: a head with the date, a row of tabs and the body of the chosen
 * tab. `v349Today` is the way in for all of it; it remembers the tab in `K19S.tab`, which the tab
 * row and `todayAgain` read back. If the sheet is already showing, its parts are redrawn in place,
 * otherwise it is opened anew. Work that a tab needs beyond its markup is started once the sheet
 * stands.
 */
import './today.css';
import { v350Inline } from '../../server/usage/consent';
import { v350Log } from '../../server/usage/wanted';
import { dayIn, townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, run, tap, tellsHour } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { toChosen } from '../../shell/touch/to-chosen';
import { v349When } from '../../town/conditions/moment';
import type { Word } from '../../words';
import { dayTab } from './day';
import { v349Orders } from './own-story';
import { natureTab, passportTab, storyTab, tasteTab, wordsTab } from './pages';
import { K19S, type TodayTab } from './state';

/** What the day holds in the town, and the guest's own trail through it. */

const TABS: Record<TodayTab, Word> = {
  today: 'Today',
  pass: 'Passport',
  taste: 'Taste trail',
  hunt: 'Hunts',
  story: 'My Zandrel',
  nature: 'Nature',
  words: 'Words',
};

/**
 * `hunt` has a tab but no entry here, so `v349Body` falls back to `nothing` and leaves it to the
 * hook point.
 */
const BODIES: Partial<Record<TodayTab, () => Html>> = {
  today: dayTab,
  pass: passportTab,
  taste: tasteTab,
  story: storyTab,
  nature: natureTab,
  words: wordsTab,
};

/** What a tab shows. */
export const v349Body = hookPoint('v349Body', (tab: TodayTab): Html => BODIES[tab]?.() ?? nothing, [
  'hunts',
  'interest',
  'plan my day',
  'own day',
]);

const tabs = (): Html =>
  html`<div class="k19t tab-row hscroll" role="tablist" aria-label="Today in Zandrel">${Object.entries(
    TABS,
  ).map(
    ([key, name]) =>
      html`<button class="${key === K19S.tab && 'on'}" role="tab" aria-selected="${String(key === K19S.tab)}" ${tap('v349Today', key as TodayTab)}>${label(name)}</button>`,
  )}</div>`;

const head = (): Html => sheetHead(dayIn(townDay(0, v349When()), 'full'));

/** Opens the sheet on a tab, or on the one that was used last. Open already, it only changes what it shows. */
export function v349Today(tab: TodayTab = K19S.tab): void {
  // Has to be compared before the next line overwrites the remembered tab.
  const other = tab !== K19S.tab;
  K19S.tab = tab;
  const inside = html`${v349Body(tab)}${tab === 'today' && v350Inline()}`;
  // Another sheet may be the open one, so its own body element must be there too before anything
  // is redrawn.
  const body = isOpen('sheet') ? $('k19b') : null;
  if (body) {
    redraw(panelOf('sheet')!.querySelector('.sheet-h'), head());
    redraw(document.querySelector('.k19t'), tabs());
    draw(body, inside);
    // A refresh of the same tab keeps the reader's place.
    if (other) panelOf('sheet')!.scrollTop = 0;
  } else
    openSheet(
      html`${head()}${tabs()}<div id="k19b" role="tabpanel" ${tellsHour('todayAgain')}>${inside}</div>`,
    );
  // Refreshes are not logged, only an opening or a change of tab.
  if (other || !body) v350Log('today', tab);
  toChosen(document.querySelector('.k19t')!);
  // These run on refreshes as well, so a call that answered with `todayAgain` every time would go
  // round without end.
  if (tab === 'story') void v349Orders();
  if (tab === 'today') void run(call('k30TodayAsks'));
}

export const openPassport = (): void => v349Today('pass');

/** What the sheet tells has changed; if it is not open, nothing happens. */
export function todayAgain(): void {
  if (isOpen('sheet') && $('k19b')) v349Today();
}
