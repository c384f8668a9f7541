import { request } from 'node:http';
import { pipeline } from 'node:stream';
import type { Plugin } from 'vite';
import { startServer } from './journey-steps.ts';

/** Hands what tests ask their towns on to a server in a thread of its own: whoever runs the tests has enough to do. */
export function townBeside(): Plugin {
  let server: Promise<string> | undefined;
  return {
    name: 'town-beside',
    configureServer({ middlewares }) {
      middlewares.use(async (asked, answer, next) => {
        if (!/^\/(t|api|v1)\//.test(asked.url!)) return next();
        server ??= startServer();
        const { method, headers } = asked;
        // The server closes a line after some refusals: the next request has its own.
        const onward = request((await server) + asked.url, { method, headers, agent: false }, got => {
          const { connection: _, ...said } = got.headers;
          answer.writeHead(got.statusCode!, said);
          pipeline(got, answer, () => {});
        });
        // A line that breaks on one side breaks on the other.
        onward.on('error', () => answer.destroy());
        answer.on('close', () => answer.writableFinished || onward.destroy());
        asked.pipe(onward);
      });
    },
  };
}
