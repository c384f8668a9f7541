/*
 * Puts a notice with a button in front of a sample person's page for the team, and makes that
 * person live when it is pressed. The server is told first; after that the shared PEOPLE list, the
 * open sheet and the sections are brought into line.
 */
import { isSure } from '../../shell/parts/ask';
import './live.css';
import { PEOPLE } from '../../places/people';
import { v9Team } from '../../server/account/rights';
import { makeLive } from '../../server/make-live';
import type { Block } from '../../shell/explore/explore-sheet';
import { html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import type { WorkerPage } from '../worker';

/** Sample people are seen by the team alone, until it makes one of them live. */

/** The step on the sheet of a person. */
export function withTeamBox(blocks: Block[], { worker }: WorkerPage): Block[] | undefined {
  if (!worker.demo || !v9Team()) return undefined;
  const markup = html`<aside class="ck-e hi-demo"><p>Team only. Guests cannot see this person until you make the profile live.</p><button class="btn" ${tap(
    'v337WLive',
    worker.id,
    self,
  )}>Make live</button></aside>`;
  return [{ name: 'sample person', markup }, ...blocks];
}

export async function v337WLive(id: number, button: HTMLButtonElement): Promise<void> {
  // The question comes first and `||` stops at a no, so makeLive is not called unless the answer
  // was yes.
  if (
    !(await isSure(
      html`Make this person live? Guests will be able to see the profile and ask for them. Do this only when the details are real.`,
      { yes: html`Make live`, no: html`Not yet`, gold: true },
    )) ||
    !(await makeLive('worker', id, button))
  )
    return;
  // A new array with a copied entry replaces the old one; with `demo` false, the section stops
  // hiding this person from guests.
  PEOPLE.ppl = PEOPLE.ppl.map(one => (one.id === id ? { ...one, demo: false } : one));
  button.closest('aside')!.remove();
  toast(html`Live. Guests can see this profile now.`);
  void run(call('sectionsAgain'));
}
