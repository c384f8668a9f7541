import { START_READS } from '../src/server/requests/start-reads';
import type { Routes } from './asking/ask';
import { failure } from './asking/reply';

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
          if (route) answers[path] = (await route(asked)) ?? {};
        } catch (error) {
          failure(error);
        }
      }
      return { answers };
    },
  };
}
