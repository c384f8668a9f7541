import type { Page } from 'playwright';
import type { CodeSent } from '../../src/me/types';
import type { SignIn } from '../../src/server/types';

/** Signs somebody of a town in on the open page; it knows them when it is loaded again. */
export const signIn = (page: Page, email = 'guest@zandrel.example', town = ''): Promise<void> =>
  page.evaluate(
    async ([email, town]) => {
      const ask = async <T>(path: string, body: object): Promise<T> =>
        (
          await fetch(`${town}/api/auth/email/${path}`, { method: 'POST', body: JSON.stringify(body) })
        ).json();
      const { dev_code: code } = await ask<CodeSent>('code', { email });
      localStorage.setItem('qz-token', (await ask<SignIn>('verify', { email, code })).token);
    },
    [email, town] as const,
  );
