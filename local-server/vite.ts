import { fileURLToPath } from 'node:url';
import { getRequestListener } from '@hono/node-server';
import { type Plugin, runnerImport } from 'vite';
import type * as Server from './app.ts';

const APP = fileURLToPath(new URL('app.ts', import.meta.url));

/** Has Vite's own server answer for the town as well, so that the app and its tests need no second process. */
export function townServer(options: Server.ServerOptions = {}): Plugin {
  return {
    name: 'town-server',
    async configureServer({ middlewares }) {
      const { module } = await runnerImport<typeof Server>(APP, {
        configFile: false,
        logLevel: 'warn',
      });
      const { fetch } = module.localServer({ testing: 'VITEST' in process.env, ...options });
      // Vite has the app's own pictures; the page of a business stands under its slug alone.
      const words = ['api', ...module.PAGE_WORDS].join('|');
      const ours = new RegExp(
        `^/(t/[^/]+/(${words}|test)/|(?!img/)(${words})/|(t/[^/]+/)?([a-z][a-z\\d-]*|\\?site)$)`,
      );
      const answer = getRequestListener(fetch, { overrideGlobalObjects: false });
      middlewares.use((request, response, next) =>
        ours.test(request.url ?? '') ? void answer(request, response) : next(),
      );
    },
  };
}
