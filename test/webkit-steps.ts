import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer, request, type Server } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import type { BrowserCommand } from 'vitest/node';
import { journeyServer } from './journey-steps.ts';
import { moveClock, untilTownHour } from './town-hour.mjs';

/** The steps of a journey in WebKit, the engine of iPhones, as Debian has it: the package `webkit2gtk-driver`. */

const running: ChildProcess[] = [];
const end = (): void => running.splice(0).forEach(child => void child.kill());
process.on('exit', end);

/** Starts a program; nothing comes back where it isn't installed. */
async function start(program: string, args: string[], env = {}): Promise<ChildProcess | undefined> {
  const child = spawn(program, args, {
    env: { ...process.env, ...env },
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  await new Promise(done => child.once('spawn', done).once('error', done));
  if (!child.pid) return undefined;
  // The test run ends without waiting for it.
  child.unref();
  (child.stdio[3] as Socket).unref();
  running.push(child);
  return child;
}

/** The machine's own screen, or one that nobody sees. */
async function display(): Promise<string | undefined> {
  if (process.env.DISPLAY) return process.env.DISPLAY;
  const screen = await start('Xvfb', ['-displayfd', '3', '-screen', '0', '500x900x24']);
  return screen && `:${String(await once(screen.stdio[3]!, 'data')).trim()}`;
}

/** Without a graphics card, layers cost twice the work. */
const PLAINLY = { WEBKIT_DISABLE_COMPOSITING_MODE: '1' };

/** Runs in the page before the app: sets its clock, and takes away what the oldest iPhones lack. */
const OLDER = `(${moveClock})(${untilTownHour()}); delete Element.prototype.checkVisibility; delete URL.canParse; delete CanvasRenderingContext2D.prototype.reset; delete HTMLElement.prototype.popover;`;

/** Has a server listen on a free port. */
async function listens(server: Server): Promise<number> {
  await once(server.listen(0, '127.0.0.1').unref(), 'listening');
  return (server.address() as AddressInfo).port;
}

let signal = true;

/** The way to the server, which can be cut. It tells the page to begin as on an older phone. */
async function line(to: string): Promise<number> {
  const server = createServer((asked, answer) => {
    if (!signal) return asked.socket.destroy();
    if (asked.url === '/older.js') return answer.setHeader('Content-Type', 'text/javascript').end(OLDER);
    const { 'accept-encoding': _, ...headers } = asked.headers;
    const onward = request(to + asked.url, { method: asked.method, headers }, async got => {
      const page = got.headers['content-type']?.startsWith('text/html');
      if (!page) return got.pipe(answer.writeHead(got.statusCode!, got.headers));
      const text = (await got.setEncoding('utf8').toArray()).join('');
      answer
        .writeHead(got.statusCode!, { 'Content-Type': 'text/html' })
        .end(text.replace('<script', '<script src="/older.js"></script><script'));
    });
    asked.pipe(onward.on('error', () => answer.destroy()));
  });
  // The test run ends although the browser still holds its lines.
  server.on('connection', socket => socket.unref());
  return listens(server);
}

let session = '';

async function drive<T>(method: string, path: string, body?: object): Promise<T> {
  const answer = await fetch(session + path, { method, body: body && JSON.stringify(body) });
  const { value } = (await answer.json()) as { value: T & { error?: string; message?: string } };
  if (!answer.ok) throw new Error(value.message || value.error);
  return value;
}

/** A machine that does much else at the same time is slow, ms. */
const PATIENCE = 120_000;

/** Tries until it works, and says what stood on the screen instead. */
async function until<T>(what: string, work: () => Promise<T>): Promise<T> {
  for (const end = Date.now() + PATIENCE; ; await pause(200)) {
    try {
      return await work();
    } catch (error) {
      // This browser sometimes ends by itself: then the journey begins anew.
      const isGone = (error as Error).message.includes('invalid session id');
      if (!isGone && Date.now() < end) continue;
      const shown = await run('return document.body.innerText').catch(String);
      throw new Error(`${what}: ${(error as Error).message}\nThe screen showed:\n${shown}`);
    }
  }
}

const run = (script: string, ...args: unknown[]): Promise<unknown> =>
  drive('POST', '/execute/sync', { script, args });

/** The last control that can be used, lies open, stands still and is called so; else it is scrolled there. */
const CONTROL = `const called = el => (el.ariaLabel ?? el.labels?.[0]?.innerText ?? el.innerText).replaceAll('\u00A0', ' ');
  const found = [...document.querySelectorAll(arguments[0])].reverse().filter(el => el.getClientRects().length &&
    called(el).includes(arguments[1]) && !el.matches(':disabled, [inert] *'));
  const open = found.find(el => {
    const { left, top, width, height } = el.getBoundingClientRect();
    return el.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  });
  if (!open) found[0]?.scrollIntoView({ block: 'center' });
  const before = window.stoodAt;
  window.stoodAt = open?.getBoundingClientRect().top;
  return before === window.stoodAt && open;`;

async function control(kind: string, name: string): Promise<string> {
  const found = await run(CONTROL, kind, name);
  if (!found) throw new Error('not there');
  return `/element/${Object.values(found)[0]}`;
}

const steps = {
  tap: (name: string) =>
    until(`tap ${name}`, async () => drive('POST', `${await control('button, a', name)}/click`, {})),
  fill: (label: string, text: string) =>
    until(`fill ${label}`, async () => drive('POST', `${await control('input', label)}/value`, { text })),
  see: (text: string) =>
    until(`see ${text}`, async () => {
      const shown = (await run('return document.body.innerText')) as string;
      if (!shown.replaceAll('\u00A0', ' ').includes(text)) throw new Error('not there');
    }),
  /** Waits until a line of script gives something. */
  run: (script: string) =>
    until(script, async () => (await run(`return ${script}`)) || Promise.reject(new Error('nothing'))),
  reload: () => drive('POST', '/refresh', {}),
  async signal(there: boolean) {
    signal = there;
  },
  async close() {
    await drive('DELETE', '');
    end();
  },
};
export type WebKitSteps = typeof steps;

/** Opens the app on a town of its own; gives what has to be installed for that. */
const openWebKit: BrowserCommand<[query: string]> = async (_context, query) => {
  end();
  const screen = await display();
  if (!screen) return 'xvfb';
  const port = await line(await journeyServer());
  const free = createServer();
  const driverPort = await listens(free);
  free.close();
  if (!(await start('WebKitWebDriver', [`--port=${driverPort}`], { DISPLAY: screen, ...PLAINLY })))
    return 'webkit2gtk-driver';
  session = `http://127.0.0.1:${driverPort}/session`;
  const { sessionId } = await until('WebKit', () =>
    drive<{ sessionId: string }>('POST', '', { capabilities: {} }),
  );
  session += `/${sessionId}`;
  await drive('POST', '/window/rect', { width: 390, height: 844 });
  const address = `http://localhost:${port}`;
  await drive('POST', '/url', { url: `${address}/licences.txt` });
  await run(
    `localStorage.setItem('qz-server', arguments[0]); localStorage.setItem('qz34-get', '1');`,
    `${address}/t/webkit-${port}`,
  );
  await drive('POST', '/url', { url: `${address}/${query}` });
};

const webKitStep: BrowserCommand<[step: keyof WebKitSteps, args: unknown[]]> = (_context, step, args) =>
  (steps[step] as (...args: unknown[]) => Promise<unknown>)(...args);

export const webKitCommands = { openWebKit, webKitStep };
