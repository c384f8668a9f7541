import { clearAccount, readAccount, signedIn } from '../../server/account/account';
import { SV } from '../../server/state';
import type { Me, SignIn } from '../../server/types';
import { hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { closeSheet, type Layer } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';

export const firstName = (): string => SV.user?.name.trim().split(/\s+/)[0] ?? '';

/** Takes over a sign-in, with nothing left of whoever was signed in before. */
export async function enter(answer: SignIn): Promise<Me | undefined> {
  clearAccount();
  signedIn(answer);
  // Without this answer the person is signed in all the same; the next start asks again.
  return readAccount().catch(() => undefined);
}

/** Completes a sign-in: its sheets close, and what waited for it goes on. */
export const v34Done = hookPoint(
  'v34Done',
  async (answer: SignIn, sheets: readonly Layer[] = ['sheet2']): Promise<void> => {
    const me = await enter(answer);
    for (const layer of sheets) closeSheet(layer);
    const name = firstName();
    toast(name ? html`Marhalo, ${name}!` : html`Marhalo!`);
    const waiting = SV.after;
    SV.after = null;
    drawNav();
    if (waiting) return run(waiting);
    rerender();
    if (me?.two_step) run(call('careTwoStep'));
  },
  ['usage count'],
);
