import type { Context } from 'hono';
import type { Happening } from '../store/happenings';
import type { OpenTown } from '../store/open-town';
import type { Personal } from '../store/personal';
import type { Routes } from './ask';

/** Pages and files for browsers: method and path to the function that gives them. */
export type Pages = Record<
  `${'GET' | 'POST'} /${string}`,
  (c: Context, open: OpenTown) => Response | Promise<Response>
>;

/** What a folder of the app adds to the town's server. */
export interface Folder {
  routes?: Routes[];
  pages?: Pages[];
  happenings?: Happening[];
  personal?: Personal[];
}

/**
 * The roads of several lists, in the order in which they are to be tried: of two that fit, the one that says more
 * exactly what it wants comes first. None may stand twice.
 */
export function roads<T>(lists: readonly Record<string, T>[]): [method: string, path: string, answer: T][] {
  const all = new Map<string, [string, string, T]>();
  for (const [road, answer] of lists.flatMap(list => Object.entries(list))) {
    const [method = '', path = ''] = road.split(' ');
    const place = `${path.replace(PARAMETER, (_, form = '~') => `~${form}`)} ${method}`;
    if (all.has(place)) throw new Error(`${road} stands twice`);
    all.set(place, [method, path, answer]);
  }
  // "~" comes after all letters, and "~~" after "~{".
  return [...all].sort(([one], [other]) => (one < other ? -1 : 1)).map(([, road]) => road);
}

const PARAMETER = /:\w+(\{[^/]+\})?/g;
