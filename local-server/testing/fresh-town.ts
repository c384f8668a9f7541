import type { Refused } from '../../src/server/requests/reasons';
import type { CountsOn } from '../../src/server/taken-away/types';
import type { SignIn } from '../../src/server/types';

/** What a refusal has shown, as the next request says it. */
function readIn({ reason, now }: Refused): object | undefined {
  if (reason === 'price') return { shown: now };
  if (reason !== 'promised') return undefined;
  return { promised: Object.fromEntries((now as CountsOn[]).map(({ code, ways }) => [code, ways[0]])) };
}

/** A town of its own for each test, as the app's server client sees it. */
export function freshTown(kind = 'server') {
  const base = `/t/${kind}-${crypto.randomUUID()}`;
  type Answer<T> = { status: number; body: T & { error?: string } };
  /**
   * Whoever names no price pays what they read, and who does not say what becomes of those who count on something lets it
   * stand where it can: that is a wish with a key of its own.
   */
  async function ask<T>(
    road: string,
    body?: object | string,
    headers: Record<string, string> = {},
  ): Promise<Answer<T>> {
    const [method = '', path = ''] = road.split(' ');
    const sent = typeof body === 'object' && !(body instanceof FormData) ? JSON.stringify(body) : body;
    const answer = await fetch(`${base}/${path}`, { method, body: sent, headers });
    const said = await answer.json();
    const read = readIn(said);
    if (read && !Object.keys(read).some(name => sent?.toString().includes(`"${name}"`))) {
      const { 'Idempotency-Key': key, ...others } = headers;
      const next = key ? { ...others, 'Idempotency-Key': `${key}-shown` } : headers;
      return ask(road, { ...(body as object), ...read }, next);
    }
    return { status: answer.status, body: said };
  }
  async function signIn(email: string) {
    const { body } = await ask<SignIn>('POST test/sign-in', { email });
    return { 'X-QZ-Token': body.token };
  }
  return { base, ask, signIn };
}
