import { Agent, request } from 'node:http';
import { pipeline } from 'node:stream';
import type { Plugin } from 'vite';
import { startServer } from './journey-steps.ts';

/** Hands what tests ask their towns on to a server in a thread of its own: whoever runs the tests has enough to do. */
export function townBeside(): Plugin {
  const agent = new Agent({ keepAlive: true });
  let server: Promise<string> | undefined;
  return {
    name: 'town-beside',
    configureServer({ middlewares }) {
      middlewares.use(async (asked, answer, next) => {
        if (!/^\/(t|api|v1)\//.test(asked.url!)) return next();
        server ??= startServer();
        const { method, headers } = asked;
        const onward = request((await server) + asked.url, { method, headers, agent }, got => {
          answer.writeHead(got.statusCode!, got.headers);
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
