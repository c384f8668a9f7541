/*
 * Builds the tab about one day: the dial, then rows for tide, sun, next prayer, wind, moon and a
 * word, and the button for the way home. It all hangs on the moment that v349When gives, which
 * dayTab passes on, so the rows agree with each other and with the dial even when that moment is
 * not now. The forecast may come later; again then redraws the tab if it is still on the page.
 */
import { backTo, livesAt } from '../../places/the-stay';
import { nice, townClock, townDay, townHours } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { xRow, xTold } from '../../shell/parts/rows';
import { hhmm } from '../../shell/text/text';
import { knownSea, seaOn } from '../../town/boats/known-sea';
import { getConditions } from '../../town/conditions/conditions';
import { v349When } from '../../town/conditions/moment';
import { prayersOn } from '../../town/conditions/sun';
import { followForecast } from '../../town/conditions/weather';
import type { Word } from '../../words';
import { meaningOf } from '../phrases/rows';
import { K19_WORDS } from '../phrases/word-list';
import { v349Dial } from './dial';
import { v349Moon } from './moon';
import { BEFORE, v349PrayNote, v349Tide } from './notes';

/** What the sea, the sun and the mosques do at the moment that somebody looks at. */

const DAY = 86_400_000;

/** Every day has its word. */
function v349Word(at: number): readonly [phrase: string, meaning: Word] {
  // Puts the groups of the word list into one row, so that their order decides which word follows
  // which.
  const all = K19_WORDS.flatMap(([, pairs]) => pairs);
  // Counts whole days since 1970 in UTC and begins again at the end of the list: with 90 words,
  // day 20,000 shows the word at index 20. The same day thus gives the same word on any phone with
  // the same list.
  return all[Math.floor(at / DAY) % all.length]!;
}

const row = (icon: string, name: Word, text: Part): Html => xTold(ki(icon), label(name), text);

function prayerRow(at: number): Html | undefined {
  // Both sides are decimal hours of the day that is looked at. After its last prayer nothing is
  // found, and the row is left out.
  const next = prayersOn(townDay(0, at)).find(([, time]) => time > townHours(at));
  if (!next) return;
  const [name, time] = next;
  // May be empty at other times, but "note!" below counts on there being one whenever a prayer is
  // closer than BEFORE.
  const note = v349PrayNote(at);
  // Shortly before it, the note tells the same time.
  const noted = time - BEFORE < townHours(at);
  // Near the prayer the note stands alone; earlier the name and time come first and a note, if
  // any, follows.
  return xRow(
    '🕌',
    'Next prayer',
    call('openPrayer'),
    noted ? note! : html`${label(name)} ${hhmm(time)}${note && html`. ${note}`}`,
  );
}

function again(): void {
  // The forecast can arrive after somebody has gone elsewhere; without this test the tab would be
  // drawn for nobody.
  if ($('k19b')) run(call('todayAgain'));
}

/** The wind of that day, not the usual one; it stands there once the forecast has come. */
function windOn(day: string): Part {
  followForecast(again);
  // A calm of 0 is a known wind and is shown; only undefined leaves the number out, and then the
  // season stands alone. What seaOn says of the day goes before both.
  const wind = knownSea.wind(day);
  return seaOn(day) || (wind !== undefined && html`wind ${Math.round(wind)} km/h`);
}

function wayHome(): Html {
  // A known home changes icon and words, while the operation behind the button stays the same.
  const home = backTo();
  return html`<button class="btn gold wide" ${tap(call('closeSheet'), call('v349Home'))}>${ki(home ? 'walk' : 'house')}${
    home ? html`Walk me back to ${home.n}` : html`Set where I am staying`
  }</button>`;
}

export function dayTab(): Html {
  const at = v349When();
  const { sunrise, sunset, season } = getConditions(new Date(at));
  const { nm, lit, full } = v349Moon(at);
  const [phrase, meaning] = v349Word(at);
  // Compares clock texts such as "05:59" and "06:10", which works because they have equal length.
  // The row for walking home also needs livesAt to give something.
  const dark = townClock(at) < sunrise || townClock(at) > sunset;
  return html`${v349Dial(at)}<div class="x-card k19r">${xRow('🌊', 'Tide', call('openTide'), v349Tide(at).txt)}${row(
    'sun',
    'Sun',
    html`Rises ${sunrise}, sets ${sunset}`,
  )}${prayerRow(at)}${row('wind', 'Wind', dotted(windOn(townDay(0, at)), label(season)))}${row(
    'moon',
    'Moon',
    html`${label(nm)}, ${lit}% lit. Next full moon ${nice(townDay(0, full))}`,
  )}${row('chat', 'Word', html`<b lang="sw">${phrase}</b>: ${meaningOf(meaning)}`)}${
    dark &&
    livesAt() &&
    xRow('🌙', 'Walk me home', call('v330Walk'), html`Your host follows you home at night`)
  }</div>${wayHome()}`;
}
