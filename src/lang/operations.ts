import { operations } from '../shell/operations-table';

export const languages = operations(
  () => import('./screens'),
  ['v37Lang', 'langPick', 'qzSetLang', 'langAnswered', 'v37Big'],
);
