import type { Action } from '../../shell/operations-table';
import { SV } from '../state';

/** What belongs to a module that the server can switch off: a page of its own, and screens of the app. */
const V319_MAP: Record<string, { page: string; screens?: readonly string[] }> = {
  harambee: { page: '/harambee/' },
  chama: { page: '/chama/' },
  company: { page: '/company/' },
  hops: { page: '/island-hopping/' },
  livesales: { page: '/live-sales/', screens: ['v316Live'] },
  land: { page: '/land/', screens: ['landList', 'sellLand'] },
};

/** Whether a module is on; unless the server says otherwise, it is. */
export const qzMod = (module: string): boolean => SV.cfg?.mods?.[module] !== false;

/** Whether an action belongs to a module that is switched off. */
const v319Closed = ([name, ...args]: Action): boolean =>
  Object.entries(V319_MAP).some(
    ([module, { page, screens }]) =>
      !qzMod(module) &&
      (screens?.includes(name) || args.some(arg => typeof arg === 'string' && arg.includes(page))),
  );

/** A menu row without its module is left out. */
export const rowClosed = (action: Action | readonly Action[]): boolean =>
  (typeof action[0] === 'string' ? [action as Action] : (action as readonly Action[])).some(v319Closed);
