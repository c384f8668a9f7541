import type { Reason } from '../../server/requests/reasons';
import { html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { Outcome } from './pay';
import type { Problem } from './send';

/** What a try to pay that stopped on its way tells the person. */
export const PROBLEM: Record<Problem, Word> = {
  offline: 'No internet — nothing was sent. Check your signal and try again.',
  'no answer': 'No answer yet. Tap Pay again: nothing is ordered or charged twice.',
  'signed out': 'Your sign-in had ended. Tap Pay again: nothing is ordered or charged twice.',
  'other total': 'The price has changed. Nothing has been paid yet.',
};

export const BUSY: Word = 'Another page of the app is paying right now. Try again in a moment.';

/** Why a try did not come to its end; empty when it did. There is none while another one is at work. */
export function problemOf(out: Outcome | undefined): string {
  if (!out) return k29T(BUSY);
  return out.problem ? (out.said ?? k29T(PROBLEM[out.problem])) : (out.refused.at(-1)?.[1] ?? '');
}

/** Why something was refused, for the reason that code acts on; nothing when that was not why. */
export const refusedFor = (reason: Reason, { refused }: Outcome): string | undefined =>
  refused.find(([, , why]) => why === reason)?.[1];

/** Shows the error of a try as a message. */
export function tellProblem(out: Outcome | undefined): void {
  const text = problemOf(out);
  if (text) toast(html`${text}`, 5000);
}
