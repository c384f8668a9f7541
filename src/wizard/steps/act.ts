import { type Html, html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';

/** Tells what went wrong with a draft, as long as it shows. */
function failed(draft: ListingDraft, error: unknown): void {
  if (qzwSess?.it === draft) qzwStatus(html`${(error as Error).message}`, true);
}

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
