/*
 * Builds the rows that the search shows while its field is empty, out of suggestions, categories,
 * questions, earlier picks and map chips. startRows joins the parts into one flat list, and a part
 * made with section() vanishes together with its heading when it has no rows. withWishes stands
 * apart and puts the wishes over rows it is handed. Nothing is drawn here, yet forNow also writes
 * found.now, so building the rows changes shared state.
 */
import { entrySum } from '../../places/card/entry-card';
import { V341_N } from '../../places/categories/category-names';
import { V39_T } from '../../places/categories/category-tabs';
import type { SearchRow } from '../../places/search/types';
import { X_CHIPS } from '../../shell/explore/explore-sheet';
import { KI_CHIP, ki } from '../../shell/icons/icons';
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import { K24_I } from '../interest/interests';
import type { InterestKey } from '../interest/state';
import { QUESTIONS, type QuestionKey } from '../questions';
import { V45 } from '../state';
import { found, xRecent } from './picked';
import { chips, closing, entryAsRow, goTo, plainRow, priceTag, section } from './rows';

/** What the search shows before anything is typed. */

const recentRow = (row: SearchRow): Html =>
  plainRow(
    row,
    emblem('🕘'),
    html`<button class="x-ib" aria-label="Remove ${row.n}" ${tap('v343RecDel', row.n)}>${emblem('✕')}</button>`,
  );

/**
 * The cross on a row hands v343RecDel that row's name; without a name the same operation forgets
 * them all.
 */
const recents = (): Html[] =>
  section(
    html`Recent`,
    xRecent().map(recentRow),
    html`<button class="link" ${tap('v343RecDel')}>Clear all</button>`,
  );

/** Before anything is typed, this is asked first of all. */
export const withWishes = (rows: Html[]): Html[] => [...wishes(), ...rows];

const wishes = (): Html[] =>
  section(
    html`What are you after?`,
    chips(
      Object.entries(K24_I).map(
        ([key, { name, icon }]) =>
          html`<button ${tap(closing, call('k24Pick', key as InterestKey, 'search'))}>${ki(icon)}${label(name)}</button>`,
      ),
    ),
  );

/** These are no ways to look around. */
const LEFT_OUT = ['more', 'walk'];

/** The chips of the map that lead somewhere else than to a category. */
function browse(): Html[] {
  const named: Word[] = [...Object.values(V341_N), ...V39_T.map(({ n }) => n)];
  // Go to already offers the names of V341_N, so a chip with one of them would stand there twice.
  // A name that is an object matches the same object alone, not an equal copy.
  const others = X_CHIPS.filter(({ key, label: name }) => !LEFT_OUT.includes(key) && !named.includes(name));
  return section(
    html`Browse`,
    chips(
      others.map(
        ({ key, emoji, label: name, action }) =>
          html`<button ${tap(closing, action)}>${KI_CHIP[key] ? ki(KI_CHIP[key]) : emoji}${label(name)}</button>`,
      ),
    ),
  );
}

const dates = (): Html[] => [
  html`<button class="x-row" ${tap(closing, call('v42Search'))}><span class="x-row-i">${emblem('📅')}</span><span class="x-row-t"><b>Dates &amp; guests</b><small>Pick days and how many people, then search one category</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`,
];

const ASKED: readonly QuestionKey[] = ['sunsetSail', 'eatNow', 'nextBoat', 'lowTide', 'familyDay', 'henna'];

/**
 * The tap names xYavo before yavoQuick and, unlike the chips of Browse, leaves out closing.
 */
const askYavo = (): Html[] =>
  section(
    html`Ask Yavo`,
    chips(
      ASKED.map(
        key =>
          html`<button ${tap(call('xYavo', '', true), call('yavoQuick', key))}>✨ ${label(QUESTIONS[key][0])}</button>`,
      ),
    ),
  );

const FEW = 3;

/** Whoever asks what there is "Now" finds the first of what the sheet suggests. */
function forNow(): Html[] {
  // A tap carries just 'now' and an index, so found.now must hold the same entries in the same
  // order as the rows. Five suggestions leave three, at 0, 1 and 2; none empties the list and
  // drops the section.
  found.now = (V45.rows.h_now ?? []).slice(0, FEW);
  return section(
    html`For you now`,
    found.now.map((entry, at) => {
      const { price, unit } = entrySum(entry);
      return entryAsRow(entry, 'now', at, { end: price ? priceTag(price, unit) : undefined });
    }),
  );
}

export const startRows = (): Html[] => [
  ...forNow(),
  ...goTo(),
  ...askYavo(),
  ...recents(),
  ...browse(),
  ...dates(),
];
