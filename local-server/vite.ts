import { getRequestListener } from '@hono/node-server';
import type { Plugin } from 'vite';
import { localServer, type ServerOptions } from './app';

/** Has Vite's own server answer for the town as well, so that the app and its tests need no second process. */
export function townServer(options: ServerOptions = {}): Plugin {
  return {
    name: 'town-server',
    configureServer({ middlewares }) {
      const answer = getRequestListener(localServer(options).fetch);
      middlewares.use((request, response, next) =>
        /^\/(t\/[^/]+\/(api|media|test)|api|media)\//.test(request.url ?? '')
          ? void answer(request, response)
          : next(),
      );
    },
  };
}
