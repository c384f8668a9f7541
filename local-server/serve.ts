import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { localServer, type ServerOptions } from './app';

interface ServeOptions extends ServerOptions {
  /** 0 takes a free one. */
  port: number;
  /** The folder of the built app. */
  dist: string;
}

/** Serves the built app and the town on one port, to this machine only. */
export async function serve({
  port,
  dist,
  ...options
}: ServeOptions): Promise<{ port: number; close(): void; unref(): void }> {
  const app = new Hono();
  // Tests ask from the same machine: packing would only cost time.
  if (!process.env.VITEST) app.use(compress());
  const files = serveStatic({
    root: dist,
    precompressed: true,
    onFound: (path, c) => {
      const named = /[\\/]assets[\\/]/.test(path);
      c.header('Cache-Control', named ? 'public, max-age=31536000, immutable' : 'no-cache');
    },
  });
  // The town's written home page stands at the app's own address.
  app.use((c, next) => (c.req.query('site') === undefined ? files(c, next) : next()));
  app.route('/', localServer(options));

  const server = createAdaptorServer({ fetch: app.fetch, overrideGlobalObjects: false });
  await new Promise<void>((ready, fail) => {
    server.once('error', fail);
    server.listen(port, '127.0.0.1', ready);
  });
  return {
    port: (server.address() as AddressInfo).port,
    close: () => void server.close(),
    /** Lets the process end although the server still listens. */
    unref: () => void server.unref(),
  };
}
