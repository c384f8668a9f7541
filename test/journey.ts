import { commands } from 'vitest/browser';
import type { Steps } from './journey-steps';

declare module 'vitest/browser' {
  interface BrowserCommands {
    openJourney(phone: string, query: string, town?: string): Promise<string>;
    journeyStep(phone: string, step: keyof Steps, args: unknown[]): Promise<unknown>;
  }
}

type Step<S> = S extends (journey: never, ...args: infer A) => Promise<infer R>
  ? (...args: A) => Promise<R>
  : never;

export type App = { [K in keyof Steps]: Step<Steps[K]> } & {
  /** The address of this journey's own town, for requests beside the app. */
  server: string;
};

/**
 * Opens the built app in a browser of its own, on a fresh town; one of the kind "hostile" has text like markup. A second
 * phone comes `into` the town of the first.
 */
export async function openApp(query = '', kind = 'journey', into?: App): Promise<App> {
  // Other files open theirs at the same moment.
  const phone = `${kind}-${crypto.randomUUID()}`;
  const server = await commands.openJourney(phone, query, into?.server.split('/t/')[1]);
  const step =
    (name: keyof Steps) =>
    (...args: unknown[]) =>
      commands.journeyStep(phone, name, args);
  return new Proxy({ server } as App, {
    get: (app, name) =>
      name === 'server' || name === 'then' ? Reflect.get(app, name) : step(name as keyof Steps),
  });
}

/** The part of the map that is on the screen. */
export const MAP_PART = `document.querySelector('#mapmove svg').getAttribute('viewBox')`;

/** Asks the town beside the app. */
export async function ask<T>(app: App, path: string, body?: object): Promise<T> {
  const said = (await app.ask(path, body)) as { reason?: string; now?: number } | null;
  // Whoever names no price pays what they read.
  const isNews = said?.reason === 'price' && !('shown' in (body ?? {}));
  return isNews ? ask(app, path, { ...body, shown: said.now }) : (said as T);
}

/** Signs somebody of the sample town in, without the screens for it. */
export async function signIn(app: App, email: string): Promise<void> {
  const { dev_code: code } = await ask<{ dev_code: string }>(app, 'api/auth/email/code', { email });
  const { token } = await ask<{ token: string }>(app, 'api/auth/email/verify', { email, code });
  await app.enter(token);
}
