import { fault } from '../../shell/fault';
import { html } from '../../shell/markup';
import { clearErrors, fieldError, filled } from '../../shell/parts/form';
import { surePrices } from '../../shell/parts/sure';
import { notOpened } from '../../shell/sheets/not-opened';
import { formReturns, formSends, formSent } from '../../shell/sheets/unsent';
import { isNo, isUnclear, wantsSignIn } from './answer';
import { RequestFailure } from './failure';

/** Opens the sign-in over what could not be sent without one. */
export const signInFirst = (): void =>
  void import('../account/session-over').then(({ signInOver }) => signInOver());

/**
 * Shows a failed request's own text, as a short message or where `say` puts it. A server in trouble has none, and anything
 * else that went wrong is a fault of the app. Whoever has to sign in first does it there and then.
 */
export function tell(
  error: unknown,
  say = notOpened,
  otherwise = html`That did not work — try again in a moment`,
): void {
  const isFailure = error instanceof RequestFailure;
  if (!isFailure) fault('a request', error);
  say(isFailure && !error.isMute ? html`${error.message}` : otherwise);
  if (wantsSignIn(error)) signInFirst();
}

/** Does something that a button or a choice asks for, once however often it is tapped; answers whether it went well, else says why. */
export async function sendOnce(
  button: HTMLButtonElement | HTMLSelectElement,
  work: () => Promise<unknown>,
): Promise<boolean> {
  if (button.disabled) return false;
  button.disabled = true;
  try {
    await work();
    return true;
  } catch (error) {
    tell(error);
    return false;
  } finally {
    button.disabled = false;
  }
}

/** The form that was sent last, and whether its person went back to it instead of answering a question. */
let latest = { back: false };

export function wentBack(): undefined {
  latest.back = true;
  return undefined;
}

/**
 * Sends a form once, however often it is tapped, when its fields hold enough. A refusal stands beside the field `about`
 * which it most likely is; that may depend on the answer's status. Who has closed the form hears of it all the same.
 * `work` gives false when its person went back to the form instead; of a colleague's change the app knows it by itself.
 * What has to arrive `first`, such as a photo, may take long: until then nothing of the form itself has been sent.
 */
export async function sendForm(
  form: HTMLFormElement,
  about: string | ((status: number) => string),
  work: () => Promise<unknown>,
  first?: () => Promise<unknown>,
): Promise<void> {
  const button = form.querySelector<HTMLButtonElement>('[type="submit"], button:not([type])')!;
  if (button.disabled || !filled(form) || !surePrices(button, form)) return;
  button.disabled = true;
  let isOut = !first;
  formSends(form, isOut);
  clearErrors(form);
  const sent = { back: false };
  latest = sent;
  const send = async (): Promise<unknown> => {
    if ((await first?.()) === false) return false;
    if (!isOut) formSends(form, true);
    isOut = true;
    return work();
  };
  try {
    if ((await send()) === false || sent.back) formReturns(form, false);
    else formSent(form);
  } catch (error) {
    formReturns(form, isOut && isUnclear(error));
    const seen = form.checkVisibility({ visibilityProperty: true });
    if (seen && isNo(error))
      fieldError(form, typeof about === 'string' ? about : about(error.status), html`${error.message}`);
    else tell(error);
  } finally {
    button.disabled = false;
    delete form.dataset.sending;
  }
}
