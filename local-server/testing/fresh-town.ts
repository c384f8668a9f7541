import type { EmailCode, SignIn } from '../../src/server/types';

/** A town of its own for each test, as the app's server client sees it. */
export function freshTown(kind = 'server') {
  const base = `/t/${kind}-${crypto.randomUUID()}`;
  type Answer<T> = { status: number; body: T & { error?: string } };
  /** Whoever names no price pays what they read, which is a wish with a key of its own. */
  async function ask<T>(
    road: string,
    body?: object | string,
    headers: Record<string, string> = {},
  ): Promise<Answer<T>> {
    const [method = '', path = ''] = road.split(' ');
    const sent = typeof body === 'object' && !(body instanceof FormData) ? JSON.stringify(body) : body;
    const answer = await fetch(`${base}/${path}`, { method, body: sent, headers });
    const said = await answer.json();
    if (said?.reason === 'price' && !sent?.toString().includes('"shown"')) {
      const { 'Idempotency-Key': key, ...others } = headers;
      const next = key ? { ...others, 'Idempotency-Key': `${key}-shown` } : headers;
      return ask(road, { ...(body as object), shown: said.now }, next);
    }
    return { status: answer.status, body: said };
  }
  async function signIn(email: string) {
    const { body } = await ask<EmailCode>('POST api/auth/email/code', { email });
    const code = body.dev_code!;
    const { body: signed } = await ask<SignIn>('POST api/auth/email/verify', { email, code, role: '' });
    return { 'X-QZ-Token': signed.token };
  }
  return { base, ask, signIn };
}
