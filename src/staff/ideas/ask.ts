import './ideas.css';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { android } from '../../shell/android';
import { wait } from '../../shell/clock';
import { mayHint } from '../../shell/first-use/hints';
import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { storedText } from '../../shell/storage/stored';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { wantsIdeas } from './state';

/** Asks once whether somebody wants ideas from the town on their phone. */

/** How often the app was started on this phone. */
const opens = storedText('qz29-opens');
/** Whoever sees the app for the first time is not asked. */
const ASKED_FROM = 2;
/** The person may be busy the first time, ms after the start. */
const TRIES = [9000, 11_000];

export async function startIdeas(): Promise<void> {
  opens.set(String(Number(opens.get()) + 1));
  for (const ms of TRIES) {
    await wait(ms);
    k29IdeasAsk();
  }
}

export function k29IdeasAsk(): void {
  const place = $('k37me');
  const known = wantsIdeas.get() !== '' || Number(opens.get()) < ASKED_FROM;
  // The invitation to install the app would lie over it.
  if (!place || known || !SV.on || !SV.user || !mayHint() || $('v34Get')) return;
  insert(
    place,
    'before',
    html`<section class="x-aside k29ask" aria-label="Zandrel ideas on your phone?">${ki('calendar')}<h3>Zandrel ideas on your phone?</h3><p>A shared sail with seats tonight, what is on this weekend, new from Zandrel makers. Two a week at most, never at night.</p><div class="x-buttons"><button class="btn" ${tap(
      'k29Ideas',
      true,
    )}>Yes, send them</button><button class="btn" ${tap('k29Ideas', false)}>No, thanks</button></div></section>`,
  );
}

/** Keeps the answer and tells the town; without signal it is told later. */
export async function k29Ideas(on: boolean): Promise<void> {
  const before = wantsIdeas.get();
  wantsIdeas.set(on ? 'yes' : 'no');
  for (const card of document.querySelectorAll('.k29ask')) card.remove();
  drawAgain('mimi', call('renderMimi'));
  if (on) android()?.askNotify?.();
  try {
    const answer = await api<{ queued?: true } | undefined>('POST', 'me/ideas', { on });
    // What waits for signal says so itself.
    if (answer?.queued) return;
    toast(
      on
        ? html`Zandrel ideas are on. Turn them off any time in Me.`
        : html`No Zandrel ideas. You can turn them on in Me.`,
    );
  } catch (error) {
    // The switch says what the town knows; nobody is asked again.
    wantsIdeas.set(before || 'no');
    drawAgain('mimi', call('renderMimi'));
    tell(error, toast, html`Could not save that just now`);
  }
}
