import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export const installStaff = (): void => addOperations(operations);
