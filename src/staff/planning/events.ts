/*
 * Lists the town’s events and seasons for the team and edits them in a second sheet over the list.
 * The loaded list is kept in the module, and both the editor and the save look their entry up in
 * it by id, with 0 meaning a new one. A save hands the entry as it was loaded and the form as it
 * stands to saveShared, which is given the post to run. After a save the list is loaded anew,
 * which also renews the entries that the next edit starts from.
 */
import './planning.css';
import { LETTERS } from '../../places/limits';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { monthOfYear, nice, townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { chips } from '../../shell/parts/chips';
import { choice, field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { NEEDS, type Shown, type TownEvent } from './types';

/** The town's events and seasons: what is live shows wherever guests plan their days. */

const STATES: Record<Shown, Word> = { live: 'Shown to guests', draft: 'Draft', off: 'Off|event' };

/**
 * Keyed by the entries of NEEDS, so the type check fails if a need is added there without words
 * here.
 */
const NEEDED: Record<(typeof NEEDS)[number], Word> = {
  boat: 'A boat',
  guide: 'A guide',
  photo: 'A photographer',
  transfer: 'Transport there',
  ticket: 'A ticket',
};

/**
 * Counted from 1, so January is 1 and December is 12, as monthOfYear is given them everywhere in
 * this code.
 */
const MONTHS = Array.from({ length: 12 }, (_, index) => index + 1);

// ---- the list ----

/** What was listed last. */
let listed: TownEvent[] = [];

/**
 * A season is told by its months alone, an event by its start and whether it returns each year.
 * The end date is not shown in the list.
 */
const when = ({ season, months, starts, annual }: TownEvent): Html =>
  season
    ? html`${label('Season')} · ${months.map(monthOfYear).join(', ')}`
    : html`${nice(starts)}${annual && html` · ${label('every year')}`}`;

/**
 * The button carries only the id; k32EvEdit takes the rest from the listed entries.
 */
const row = (event: TownEvent): Html =>
  xTold(
    ki(event.season ? 'sunset' : 'bunting'),
    event.title,
    dotted(when(event), label(STATES[event.status]), event.team_note),
    html`<button class="btn" aria-label="Edit ${event.title}" ${tap('k32EvEdit', event.id)}>Edit</button>`,
  );

/** The team's list of events and seasons. */
export const k32TeamEvents = (): Promise<void> =>
  openPage<{ events: TownEvent[] }>('team/zandrel-events', ({ events }) => {
    // Has to be kept before the rows can be tapped, since the editor and the save find their entry
    // here.
    listed = events;
    return html`<div id="k32ev">${sheetHead(html`Events & seasons`, {
      tools: html`<button class="btn" ${tap('k32EvEdit', 0)}>+ Add one</button>`,
    })}<div class="x-card">${events.map(row)}</div></div>`;
  });

// ---- the editor ----

const NEW: TownEvent = {
  id: 0,
  title: '',
  season: false,
  starts: '',
  ends: '',
  time: '',
  venue: '',
  annual: false,
  body: '',
  months: [],
  needs: [],
  team_note: '',
  status: 'live',
};

/**
 * The value goes straight into a date input, which accepts only the form YYYY-MM-DD and shows
 * nothing for an empty string.
 */
const day = (name: string, title: Word, value: string): Html =>
  html`<label class="field">${label(title)}<input type="date" name="${name}" value="${value}"></label>`;

/**
 * A one-line text field with its longest length.
 */
const text = (name: string, title: Word, value: string, longest: number, placeholder?: Word): Html =>
  field('text', name, title, { value, placeholder, enter: 'next', more: html`maxlength="${longest}"` });

/** Choices of which several may be on. */
const ticks = <T extends string | number>(
  name: string,
  title: Word,
  all: readonly T[],
  ticked: readonly T[],
  shown: (one: T) => Html,
): Html =>
  html`<fieldset class="chooser"><legend>${label(title)}</legend>${chips(
    'checkbox',
    name,
    all.map(one => [one, shown(one)] as const),
    ticked,
  )}</fieldset>`;

/**
 * The first part of each pair is the value of the radio button; k32EvSave compares it with
 * “season”.
 */
const KINDS = [
  ['event', 'Event'],
  ['season', 'Season'],
] as const;

/** Opens the editor over the list, for one of its entries or with 0 for a new one. */
export function k32EvEdit(id: number): void {
  // No listed entry is expected to have the id 0, so 0 falls through to a copy of NEW that starts
  // today. NEW itself is not changed, as it is shared by all new entries.
  const event = listed.find(one => one.id === id) ?? { ...NEW, starts: townDay() };
  // When the entry has raw_starts, that date goes into the form in place of starts; without it the
  // two are the same. k32EvSave makes the same choice when it compares.
  const {
    title,
    season,
    starts,
    raw_starts = starts,
    ends,
    time,
    venue,
    annual,
    body,
    months,
    needs,
  } = event;
  // The same word marks the form through data-chosen and ticks the radio button, so both agree
  // when the sheet opens.
  const kind = season ? 'season' : 'event';
  // The fields of both kinds are drawn whichever one is chosen, because k32EvSave reads all of
  // them. It opens as the second sheet so that the list stays beneath.
  openSheet(
    html`${sheetHead(id ? html`Edit` : html`Add an event or season`)}<form class="twe-f" novalidate data-chosen="${kind}" ${on(
      'submit',
      'k32EvSave',
      id,
      self,
    )}>${text('title', 'Name', title, 120)}<div class="chooser">${chips('radio', 'kind', KINDS, [kind], on('change', 'showChosen', self))}</div><div class="twe-e"><div class="two-fields">${day('starts', 'Starts', raw_starts)}${day(
      'ends',
      'Ends',
      ends,
    )}</div>${text('time', 'Time', time, 60, '15:00 or Afternoon')}${text('venue', 'Where', venue, 120)}<label class="check"><input type="checkbox" name="annual" ${
      annual && 'checked'
    }>Every year on this date</label></div><div class="twe-s">${ticks(
      'months',
      'Months',
      MONTHS,
      months,
      month => html`${monthOfYear(month)}`,
    )}</div><label class="field">About it<textarea name="body" rows="3" maxlength="${LETTERS.event}" dir="auto">${body}</textarea></label>${ticks(
      'needs',
      'It needs',
      NEEDS,
      needs,
      need => label(NEEDED[need]),
    )}${text('team_note', 'Team note (only the team sees it)', event.team_note, 255)}${choice(
      'status',
      'Who sees it',
      Object.entries(STATES),
      event.status,
    )}<button class="btn gold wide">Save</button></form>`,
    'sheet2',
  );
}

/**
 * Names each field for saveShared. Where the bare value would read badly, a pair adds a function
 * that puts it into words: months [6, 7] become the names of those two months. The id, mark and
 * raw_starts are not fields of the form and are left out.
 */
const NAMES: Names<Omit<TownEvent, 'id' | 'mark' | 'raw_starts'>> = {
  title: 'Name',
  season: 'Season',
  starts: ['Starts', nice],
  ends: ['Ends', nice],
  time: 'Time',
  venue: 'Where',
  annual: 'Every year on this date',
  body: 'About it',
  months: ['Months', months => html`${months.map(monthOfYear).join(', ')}`],
  needs: ['It needs', needs => dotted(...needs.map(need => label(NEEDED[need])))],
  team_note: 'Team note (only the team sees it)',
  status: ['Who sees it', status => label(STATES[status])],
};

export const k32EvSave = (id: number, form: HTMLFormElement): Promise<void> => {
  const one = (name: string): string => typed(form, name);
  // Reads boxes that share one name. Boxes that are not ticked are missing from FormData, so no
  // tick at all gives an empty list.
  const all = (name: string): string[] => new FormData(form).getAll(name).map(String);
  // The entry as it was loaded, against which the form is compared. For a new one this is NEW,
  // whose start is empty, so the date of today that the editor filled in counts as a difference.
  const known = listed.find(event => event.id === id) ?? NEW;
  return sendForm(form, 'title', async () => {
    // Built in the shape of a listed entry so that the two can be compared field by field. Months
    // arrive as text and become numbers again: “6” would not equal 6.
    const event = {
      title: one('title'),
      season: one('kind') === 'season',
      starts: one('starts'),
      ends: one('ends'),
      time: one('time'),
      venue: one('venue'),
      annual: input(form, 'annual').checked,
      body: one('body'),
      months: all('months').map(Number),
      needs: all('needs') as TownEvent['needs'],
      team_note: one('team_note'),
      status: one('status') as Shown,
    };
    // The form was filled from raw_starts where there is one, so the comparison must start from it
    // too. Otherwise a date that nobody touched would look changed.
    const from = { ...known, starts: known.raw_starts ?? known.starts };
    // The body to post comes from saveShared; only the id is added here. The function returns true
    // because the result is tested for being truthy below.
    const saved = await saveShared(from, event, NAMES, async body => {
      await api('POST', 'team/zandrel-events', { id, ...body });
      return true;
    });
    // Nothing was saved, so the sheet stays open with what was typed.
    if (!saved) return;
    toast(html`Saved`);
    // The list is loaded again only if its sheet is still open beneath; one that was closed
    // meanwhile is not brought back.
    if (closeSheetOf(form) && isOpen('sheet')) await k32TeamEvents();
  });
};
