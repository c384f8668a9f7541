/*
 * Takes over the answer of a sign-in, closes the sheets that led to it and then chooses one way
 * on: the action that waited in `SV.after`, or else a redraw and, for an account that needs it,
 * the two-step sheet.
 */
import { clearAccount, readAccount, signedIn } from '../server/account';
import { SV } from '../server/state';
import type { SignIn } from '../server/types';
import { hookPoint } from '../shell/hooks';
import { html } from '../shell/markup';
import { drawNav } from '../shell/nav';
import { call, run } from '../shell/operations-table';
import { closeSheet, type Layer } from '../shell/sheets';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { rerender } from '../shell/views';

const firstName = (): string => SV.user?.name.trim().split(/\s+/)[0] ?? '';

/** Completes every sign-in: the account is read, the sheets of the way in close, and what waited for it goes on. */
export const v34Done = hookPoint(
  'v34Done',
  async (answer: SignIn, _created = false, sheets: readonly Layer[] = ['sheet2']): Promise<void> => {
    clearAccount();
    signedIn(answer);
    // A failed read gives undefined instead of stopping here, so the sheets still close and the
    // waiting action still runs.
    const me = await readAccount().catch(() => undefined);
    for (const layer of sheets) closeSheet(layer);
    toast(html`Marhalo, ${firstName()}!`);
    const waiting = SV.after;
    // Cleared before the action runs, so that whatever the action puts there itself is not wiped.
    SV.after = null;
    drawNav();
    if (waiting) return run(waiting);
    if (S.tab !== 'ramani') rerender();
    if (me?.two_step) run(call('careTwoStep'));
  },
  ['usage count'],
);
