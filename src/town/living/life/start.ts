import { popKinds } from '../../../places/pop/pop-data';
import { after, around } from '../../../shell/hooks';
import { call, run } from '../../../shell/operations-table';
import { isOpen } from '../../../shell/sheets/sheets';
import { actorData } from '../sheet/actor-pop';
import { actorRelease } from '../sheet/hold';
import { lifeActors } from './living-things';

/** Living things come among the figures of the map. */
export function startLife(): void {
  after('actorsAll', 'living things', actors => [...actors, ...lifeActors]);
  popKinds.life = actorData;
  // A shared one is opened like any other figure.
  around('actorCard', 'living things', (next, id) =>
    id.startsWith('lf-') ? void run(call('openLife', id)) : next(id),
  );
  after('mapPressed', 'living things', () => {
    if (!isOpen('sheet')) actorRelease();
  });
}
