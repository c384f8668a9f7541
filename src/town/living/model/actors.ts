import { MC } from '../../../map/mc';
import { hookPoint } from '../../../shell/hooks';
import { QZV } from '../state';
import type { Actor } from '../types';
import { ACTORS_DEFAULT } from './default-actors';
import { eventActors } from './event-actors';

/** The painted map has trees of its own. */
const PAINTED = /^f-(palm|bustani-tree)/;

/** Who may be seen on the map, wherever they come from. The records stay the same, so what is known of them stays too. */
export const actorsAll = hookPoint('actorsAll', (): Actor[] => {
  const kept = new Set(QZV.local.map(({ id }) => id));
  return [
    ...ACTORS_DEFAULT,
    ...eventActors(),
    ...QZV.server.filter(({ id }) => !kept.has(id)),
    ...QZV.local,
    ...QZV.temp,
    ...QZV.live,
  ].filter(({ id, hidden }) => !hidden && !(MC.on && PAINTED.test(id)));
}, ['yoga days', 'living things']);

export const actorById = (id: string): Actor | undefined => actorsAll().find(actor => actor.id === id);
