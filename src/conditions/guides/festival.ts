/*
 * Builds the page of the festival that is on today, with its events, its dhow races and two links
 * worth knowing. `v3Fest` loads the sea data first, because `festivalToday` looks for the festival
 * in `FUN.sea`. `programme` then gathers events and races and keeps those that touch the
 * festival's days, and `page` draws them.
 */
import './guides.css';
import { readEvents } from '../../places/events';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import type { EventRecord } from '../../server/types';
import { nice } from '../../shell/calendar/dates';
import { emblem, type Html, html } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import { xGroup, xRow } from '../../shell/parts/rows';
import { joined } from '../../shell/text/text';
import { mixedText, serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { FUN } from '../culture/state';
import { seaLoad } from '../sea-and-sky/sea';
import { festivalToday, type TownFestival } from './festival-today';
import type { DhowRace } from './types';

/** What happens on the days of the festival that is on. */

const eventRow = ({ id, title, starts, time, venue }: EventRecord): Html =>
  xRow(
    '📅',
    html`${title}`,
    call('evOpen', id),
    html`${joined(nice(starts), mixedText(time), wholeText(venue))}`,
  );

/**
 * Cuts the text by position without converting time zones: characters 0 to 9 are the day, 11 to 15
 * the time, so "T15:30:00" after the day gives "15:30".
 */
export const raceTime = (at: string): string => joined(nice(at.slice(0, 10)), at.slice(11, 16));

function raceRow({ title, starts_at, boats, open }: DhowRace): Html {
  // Order matters: this sheet is closed first, then the races open.
  const race: Action[] = [call('closeSheet'), call('funRaces')];
  return xRow(
    '⛵',
    html`${title}`,
    race,
    html`${raceTime(starts_at)} · ${html`${boats.length} boats`}${open && html` · ${html`pick a winner`}`}`,
  );
}

interface Programme {
  events: EventRecord[];
  races: DhowRace[];
}

/**
 * Two spans overlap when each begins no later than the other ends. With a festival from the 10th
 * to the 13th, an event from the 8th to the 10th counts and one on the 14th does not. Without
 * `last` the span is a single day.
 */
const within = ({ from, to }: TownFestival, first: string, last = first): boolean =>
  last >= from && first <= to;

async function programme(festival: TownFestival): Promise<Programme> {
  // Races are an extra, so when they cannot be read the list is just empty; a failure of
  // `readEvents` still fails the whole programme.
  const [events, races] = await Promise.all([readEvents(), api<DhowRace[]>('GET', 'races').catch(() => [])]);
  return {
    events: events.filter(({ starts, ends }) => within(festival, starts, ends || starts)),
    races: races.filter(({ starts_at }) => within(festival, starts_at.slice(0, 10))),
  };
}

const page = ({ name, emoji = '🎉', from, to }: TownFestival, { events, races }: Programme): Html =>
  html`<header class="gd-fest sheet-h"><i aria-hidden="true">${emblem(emoji)}</i><div><h2>${serverText(name)}</h2><p>${nice(from)} – ${nice(
    to,
  )}</p></div></header>${
    events.length
      ? xGroup('Programme', events.map(eventRow))
      : html`<h3>Programme</h3><p>The team is adding the programme.</p>`
  }${xGroup('Dhow races', races.map(raceRow))}${xGroup('Good to know', [
    xRow('🌊', 'Tide & last boats', call('v3Tide')),
    xRow('📖', 'Zandrel essentials', call('v3Ess')),
  ])}`;

export async function v3Fest(): Promise<void> {
  await seaLoad();
  // Missing sea data means the festival is unknown, which must not be told as "no festival today".
  if (!FUN.sea) return toast(html`That did not work — try again in a moment`);
  const festival = festivalToday();
  if (!festival) return toast(html`No festival today — see Events`);
  // The festival found above is used for both reading and drawing, so the page stays with one
  // festival even if midnight passes in between.
  await openPage(
    () => programme(festival),
    found => page(festival, found),
  );
}
