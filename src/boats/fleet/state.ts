import { ofBusiness } from '../../server/account/of-business';
import { api, type Method, type RequestExtras } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { $ } from '../../shell/page';
import { panelError } from '../../shell/panel/panel';
import type { FleetData, FleetNow, OwnBoat } from './types';

/** The fleet that is open; each opening has a record of its own, so that a late answer finds out. */
interface Fleet {
  /** Its business. */
  as: string;
  d: FleetData;
  /** The open boat; 0 on the list and for one that is not saved yet. */
  boat: number;
  /** 1 to 6; 0 on the list. */
  tab: number;
}

export let FL!: Fleet;
export const setFleet = (fleet: Fleet): void => {
  FL = fleet;
};

export const boatWith = (id: number, fleet = FL): OwnBoat | undefined =>
  fleet.d.boats.find(boat => boat.id === id);
export const openBoat = (): OwnBoat | undefined => boatWith(FL.boat);

export const fleetPath = (path: string, { as }: Pick<Fleet, 'as'> = FL): string =>
  ofBusiness(as, `fleet${path}`);

/** Whether what was begun there still shows: its answer is drawn only then. */
export type Place = Pick<Fleet, 'boat' | 'tab'> & { fleet: Fleet };
export const here = (): Place => ({ fleet: FL, boat: FL.boat, tab: FL.tab });
export const shows = ({ fleet, boat, tab }: Place): boolean =>
  FL === fleet && FL.boat === boat && FL.tab === tab && $('flt') !== null;

/** Counts the changes, so that no older answer takes the place of a newer one. */
let sent = 0;
let latest = 0;

/** Every answer tells how all boats and people stand by then. */
export function taken(now: FleetNow, fleet: Fleet, turn = ++sent): void {
  if (turn < latest) return;
  latest = turn;
  Object.assign(fleet.d, { boats: now.boats, people: now.people });
}

/** Sends a change, of the fleet from which it was begun. */
export async function change<T extends FleetNow>(
  method: Method,
  path: string,
  body?: unknown,
  extras?: RequestExtras,
  fleet = FL,
): Promise<T> {
  const turn = ++sent;
  const now = await api<T>(method, fleetPath(path, fleet), body, extras);
  taken(now, fleet, turn);
  return now;
}

/** Says in the panel why something was not done. */
export const sayWhy = (error: unknown, place: Place): void =>
  tell(error, shows(place) ? panelError : undefined);
