import { type Action, call } from '../../shell/operations-table';
import { btNearestJetty } from '../../town/boats/jetties';
import { PV } from '../catalogue/providers';
import type { AreaProfile } from './areas';

/** The restaurants on the channel, and what their businesses stand for once they are registered. */
const REFS: Record<string, string> = { floatbar: 'float-bar', tanvari: 'float-tanvari' };

/** The business that runs such a restaurant. */
export const businessAfloat = (area: string): string | undefined =>
  REFS[area] && PV.list?.find(({ ref }) => ref === REFS[area])?.slug;

/** Only a boat goes there. */
export const isAfloat = ({ book = [] }: AreaProfile): boolean =>
  book.some(([, what]) => what === 'boat taxi');

/** The boat taxi to the jetty by an area; on the water its captain is told where to land. */
export const boatThere = (area: AreaProfile): Action =>
  call('openBoat', '', btNearestJetty(...area.at)?.id, { landing: isAfloat(area) ? area.n : '' });
