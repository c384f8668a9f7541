import { html } from './markup';
import { toast } from './toast';

/** Puts a text on the clipboard; where that is refused, shows it so that it can be copied by hand. */
export async function copyLink(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
    toast(html`Link copied`);
  } catch {
    prompt('Copy this link', text);
  }
}
