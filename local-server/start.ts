import { START_READS } from '../src/server/requests/layers/start-reads';
import type { Ask, Routes } from './asking/ask';
import { failure } from './asking/reply';
import { lately } from './store/lately';

/**
 * All that the app asks for while it starts, in one answer: each part comes from its own route, with the rights of
 * whoever asks. What would fail is left out, so that the app asks for it by itself and hears why.
 */
export function startRoutes(folders: readonly Routes[]): Routes {
  const routes: Routes = Object.assign({}, ...folders);
  return {
    'GET start': async ask => {
      const answers: Record<string, unknown> = {};
      for (const path of START_READS) {
        const [name, query] = path.split('?');
        const route = routes[`GET ${name}`];
        try {
          const asked = { ...ask, query: Object.fromEntries(new URLSearchParams(query)) };
          if (route) answers[path] = (await partOf(path, route, asked)) ?? {};
        } catch (error) {
          failure(error);
        }
      }
      return { answers };
    },
  };
}

/** A route that looks at nothing else of a request has the same answer for everybody. */
const SAME_FOR_ALL = new Set<string | symbol>(['town', 'query'] satisfies (keyof Ask)[]);

/** The answer of a route. One that never looked at who asks is found once for all phones. */
async function partOf(path: string, route: Routes[keyof Routes], ask: Ask): Promise<unknown> {
  const known = lately(ask.town, 'start', () => new Map<string, unknown>());
  if (known.has(path)) return known.get(path);
  let same = true;
  const watched = new Proxy(ask, {
    get(of, field: keyof Ask) {
      same &&= SAME_FOR_ALL.has(field);
      return of[field];
    },
  });
  const answer = await route(watched);
  if (same) known.set(path, answer);
  return answer;
}
