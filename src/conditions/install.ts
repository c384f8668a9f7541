import { V9_P } from '../places/pop/areas';
import { after, around, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import * as operations from './operations';

export function installConditions(): void {
  addOperations(operations);
  after(
    'xPlaceHTML',
    'heritage',
    late(() => import('./heritage/block'), 'heritageBlock'),
  );
  around('v9Prof', 'heritage', (next, id) => {
    const { her, topic } = V9_P[id] ?? {};
    if (her) run(call('v334Site', her));
    else if (topic) run(call('v336Topic', topic));
    else next(id);
  });
}
