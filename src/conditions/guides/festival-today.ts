import { api } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { type QuickSection, tile } from '../../shell/quick/sections';
import type { Festival } from './types';

/** The festival that is on today: the first of the town's list. */

let known: { day: string; festival?: Festival } | undefined;

export async function festivalToday(): Promise<Festival | undefined> {
  const day = townDay();
  if (known?.day !== day) {
    const sea = await api<{ festivals?: Festival[] }>('GET', 'sea').catch(() => undefined);
    if (!sea) return undefined;
    known = { day, festival: sea.festivals?.find(({ from, to }) => from <= day && day <= to) };
  }
  return known.festival;
}

/** As long as it lasts it stands first among what one plans. */
export const withFestival = (sections: QuickSection[]): QuickSection[] =>
  known?.day === townDay() && known.festival
    ? sections.map(one =>
        one.title === 'Plan & go'
          ? { ...one, tiles: [tile('bunting', 'Festival', call('v3Fest')), ...one.tiles] }
          : one,
      )
    : sections;
