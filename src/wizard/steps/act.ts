import { tell } from '../../server/requests/send-form';
import type { Html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { panelError } from '../../shell/panel/panel';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';

/** Tells what went wrong with a draft: in the panel as long as it shows. */
export const failed = (draft: ListingDraft | null, error: unknown): void =>
  tell(error, qzwSess?.it === draft ? panelError : undefined);

/** Does something with the open draft; its button waits meanwhile, and says so in other words where it has them. */
export async function act(
  button: HTMLElement,
  work: (draft: ListingDraft) => Promise<unknown>,
  waiting?: Html,
): Promise<void> {
  const draft = qzwSess!.it!;
  const words = [...button.childNodes];
  button.toggleAttribute('disabled', true);
  if (waiting) draw(button, waiting);
  try {
    await work(draft);
  } catch (error) {
    failed(draft, error);
  }
  button.toggleAttribute('disabled', false);
  if (waiting) button.replaceChildren(...words);
}
