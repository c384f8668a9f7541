/*
 * Pairs the names of language operations with the dynamic imports that bring their modules, so
 * importing this table loads none of them.
 */
import { operations } from '../shell/operations-table';

export const languages = operations(() => import('./screens'), ['langPick', 'langAnswered', 'v37Big'], {
  qzSetLang: 'quiet',
  langTaken: 'quiet',
});

export const translate = operations(() => import('./translate'), [], { trText: 'quiet' });

export const missingWords = operations(() => import('./fill-page'), ['v37Miss', 'v37MissSave']);
