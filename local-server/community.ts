/*
 * Serves the town's events from memory, as a whole list or singly by numeric id; an unknown id
 * gets 404.
 */
import type { EventRecord } from '../src/server/types';
import { type Routes, refuse } from './asking/ask';

export const communityRoutes: Routes = {
  'GET events': ({ town }): EventRecord[] => town.events,
  'GET events/:id': ({ town, params }): EventRecord =>
    town.events.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This event is not here any more'),
};
