import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installConditions(): void {
  addOperations(operations);
  after(
    'xPlaceHTML',
    'heritage',
    late(() => import('./heritage/block'), 'heritageBlock'),
  );
}
