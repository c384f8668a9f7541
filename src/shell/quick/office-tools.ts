import type { Word } from '../../words';
import { type Action, call } from '../operations-table';

/** What agents and admins plan the town's days with: a bar over the feed, and rows under Me. */
export const OFFICE_TOOLS: [icon: string, name: Word, opens: Action, about?: Word][] = [
  ['siwa', 'Events & seasons', call('k32TeamEvents')],
  ['plane', 'Arrivals today', call('k32TeamArr')],
  ['calendar', 'What’s coming', call('k32TeamComing')],
  ['refresh', 'Fair turns', call('k32TeamTurns')],
  ['search', 'Fill the gaps', call('k32TeamGaps')],
  ['plane', 'Flight note', call('k32TeamFlight'), 'Late flights, and who is on them'],
  ['tag', 'Package asks', call('k32Pkgs')],
  ['phone', 'Customer care', call('k33Care')],
  ['fish', 'Catch intake', call('k33Catch')],
  ['tools', 'Skills & teams', call('k33Skills')],
];
