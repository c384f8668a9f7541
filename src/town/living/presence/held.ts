import { tell } from '../../../server/requests/send-form';

/** One tap is one request: the button waits for it, and can be tapped again when it fails. */
export async function held(button: HTMLButtonElement, work: () => Promise<unknown>): Promise<void> {
  button.disabled = true;
  try {
    await work();
  } catch (error) {
    tell(error);
  }
  button.disabled = false;
}
