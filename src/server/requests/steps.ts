import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { keepsWaiting, tapped } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { noNetwork } from './failure';
import { tell } from './send-form';

/** Why a step was not taken waits no longer for the screen, ms. */
const PATIENCE = 3000;

const stands = (step: string): boolean =>
  [...document.querySelectorAll(`[data-tap="${CSS.escape(step)}"]`)].some(one => one.checkVisibility());

/**
 * For a button in whose place the next step stands once it is done: "On board", then "Arrived". The screen is read anew
 * before anybody is told to tap again: the answer may be lost and the work done. Answers whether it went well.
 */
export function takeStep(send: () => Promise<unknown>, readAgain: () => unknown): Promise<boolean> {
  const taking = take(tapped()?.getAttribute('data-tap') ?? '', send, readAgain);
  keepsWaiting(taking);
  return taking;
}

async function take(step: string, send: () => Promise<unknown>, readAgain: () => unknown): Promise<boolean> {
  const failed = await send().then(
    () => undefined,
    (error: unknown) => error,
  );
  await Promise.race([readAgain(), wait(PATIENCE)]);
  if (!failed) return true;
  if (noNetwork(failed) && step && !stands(step))
    toast(html`No answer came. The screen shows how it stands now.`, 4000);
  else tell(failed);
  return false;
}
