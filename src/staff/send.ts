import { tell } from '../server/requests/send-form';

/** Does something that a button asks for, once however often it is tapped; tells what went wrong. */
export async function sendOnce(button: HTMLButtonElement, work: () => Promise<void>): Promise<boolean> {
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
