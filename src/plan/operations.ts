import { operations } from '../shell/operations-table';

export const calendar = operations(() => import('./calendar/months'), ['v30CalLoad']);
