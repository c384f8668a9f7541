import { fileURLToPath } from 'node:url';
import { getRequestListener } from '@hono/node-server';
import { type Plugin, runnerImport } from 'vite';
import type { localServer, ServerOptions } from './app.ts';

const APP = fileURLToPath(new URL('app.ts', import.meta.url));
const ROADS =
  'api|uploads|v1|card|trip|login|terms|privacy|export|about|downloads|app|i|p|preview|assets/captains';
/** The page of a business stands under its slug alone. */
const OURS = new RegExp(`^/(t/[^/]+/(${ROADS}|img|test)/|(${ROADS})/|(t/[^/]+/)?([a-z][a-z\\d-]*|\\?site)$)`);

/** Has Vite's own server answer for the town as well, so that the app and its tests need no second process. */
export function townServer(options: ServerOptions = {}): Plugin {
  return {
    name: 'town-server',
    async configureServer({ middlewares }) {
      const { module } = await runnerImport<{ localServer: typeof localServer }>(APP, {
        configFile: false,
        logLevel: 'warn',
      });
      const { fetch } = module.localServer({ testing: 'VITEST' in process.env, ...options });
      const answer = getRequestListener(fetch, { overrideGlobalObjects: false });
      middlewares.use((request, response, next) =>
        OURS.test(request.url ?? '') ? void answer(request, response) : next(),
      );
    },
  };
}
