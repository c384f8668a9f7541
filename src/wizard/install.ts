import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export const installWizard = (): void => addOperations(operations);
