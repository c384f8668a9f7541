import { operations } from '../shell/operations-table';

export const languages = operations(
  () => import('./screens'),
  ['langPick', 'qzSetLang', 'langAnswered', 'v37Big'],
);

export const translate = operations(() => import('./translate'), ['trText']);

export const missingWords = operations(() => import('./fill-page'), ['v37Miss', 'v37MissSave']);
