import { html } from './markup';
import { toast } from './toast';
import { k29T } from './words';

/** Puts a text on the clipboard; where that is refused, shows it so that it can be copied by hand. */
export async function copyLink(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
    toast(html`Link copied`);
  } catch {
    prompt(k29T('Copy this link'), text);
  }
}
