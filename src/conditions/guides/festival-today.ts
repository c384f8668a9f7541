import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { type QuickSection, tile } from '../../shell/quick/sections';
import { FUN } from '../culture/state';
import type { SeaInfo } from '../culture/types';

export type TownFestival = SeaInfo['festivals'][number];

/** The festival that is on today: the first of the town's own. */
export const festivalToday = (day = townDay()): TownFestival | undefined =>
  FUN.sea?.festivals.find(({ from, to }) => from <= day && day <= to);

/** As long as it lasts it stands first among what one plans. */
export const withFestival = (sections: QuickSection[]): QuickSection[] =>
  festivalToday()
    ? sections.map(one =>
        one.title === 'Plan & go'
          ? { ...one, tiles: [tile('bunting', 'Festival', call('v3Fest')), ...one.tiles] }
          : one,
      )
    : sections;
