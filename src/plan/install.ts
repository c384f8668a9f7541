import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export const installPlan = (): void => addOperations(operations);
