import { popKinds } from '../../../places/pop/pop-data';
import { after } from '../../../shell/hooks';
import { isOpen } from '../../../shell/sheets/sheets';
import { actorData } from '../sheet/actor-pop';
import { actorRelease } from '../sheet/hold';
import { withLife } from './living-things';

/** What meeting the living things of the map adds to the rest. */
export function startLife(): void {
  after('actorsAll', 'living things', withLife);
  popKinds.life = actorData;
  // One that was looked at from near by goes on when the person does.
  after('mapPressed', 'living things', () => {
    if (!isOpen('sheet')) actorRelease();
  });
}
