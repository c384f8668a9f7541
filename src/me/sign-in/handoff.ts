import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { now, wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { serverPage } from '../settings/server-pages';
import type { Handoff } from '../types';
import { digitsOf } from './handoff-digits';
import { v34Done } from './signed-in';

/** Signing in with Google or Facebook: the person does it in the browser, and the app waits for it. */

const PATIENCE = 600_000;
const PAUSE = 2500;

/** The number of the wait that may still go on; 0 when none. */
let SOC_POLL = 0;
let last = 0;

const newId = (): string =>
  [...crypto.getRandomValues(new Uint8Array(16))].map(byte => byte.toString(16).padStart(2, '0')).join('');

export function socialStart(): void {
  const id = newId();
  openExt(`${serverPage('login')}?handoff=${id}`);
  openSheet(
    html`<div class="in-wait"><span class="in-pic">🌐</span><h2>Finish signing in in your browser</h2
    ><p class="mut">Choose Google or Facebook there. When it says “You're signed in”, come back here — the app signs you in by itself.</p
    ><p>The page asks for these two digits:<b class="in-digits">${digitsOf(id)}</b></p
    ><button class="btn wide" ${tap('socialStop')}>Cancel</button></div>`,
    'sheet2',
  );
  SOC_POLL = ++last;
  void follow(id, SOC_POLL);
}

async function follow(id: string, poll: number): Promise<void> {
  for (const start = now(); poll === SOC_POLL && now() - start <= PATIENCE; await wait(PAUSE)) {
    const answer = await api<Handoff>('GET', `auth/handoff/${id}`).catch(() => undefined);
    if (!answer?.ready || poll !== SOC_POLL) continue;
    SOC_POLL = 0;
    return v34Done(answer, ['sheet2', 'sheet']);
  }
}

/** The person no longer wants to. */
export function socialStop(): void {
  SOC_POLL = 0;
  closeSheet('sheet2');
}
