import { enter } from '../../server/account/account';
import { whose, writer } from '../../server/account/person';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { closeSheet, type Layer } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';

export const firstName = (): string => SV.user?.name.trim().split(/\s+/)[0] ?? '';

/** Completes a sign-in: its sheets close, and what waited for it goes on. */
export const v34Done = hookPoint(
  'v34Done',
  async (answer: SignIn, sheets: readonly Layer[] = ['sheet2']): Promise<void> => {
    const before = writer();
    const me = await enter(answer);
    const waiting = SV.after;
    // Whose sign-in had ended on the way goes on with what is open.
    const goesOn = before !== undefined && before === whose();
    for (const layer of goesOn ? (['sheet2'] as const) : sheets) closeSheet(layer);
    const name = firstName();
    toast(name ? html`Marhalo, ${name}!` : html`Marhalo!`);
    SV.after = null;
    drawNav();
    if (waiting) return run(waiting);
    rerender();
    if (me?.two_step) run(call('careTwoStep'));
  },
  ['usage count'],
);
