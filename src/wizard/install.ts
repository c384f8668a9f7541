import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installWizard(): void {
  addOperations(operations);
  after(
    'unsentDrafts',
    'listings',
    late(() => import('./unsent'), 'withUnsent'),
  );
}
