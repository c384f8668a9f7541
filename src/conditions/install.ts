import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installConditions(): void {
  addOperations(operations);
}
