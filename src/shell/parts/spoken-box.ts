import './spoken-box.css';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';
import { self, tap } from '../operations-table';
import { canHear, hear, stopHearing } from '../speech/hearing';
import { toast } from '../toast';

/** A box for longer texts that grows with them; where the phone can listen, it also takes them spoken. */
export const k35Box = (box: Html): Html =>
  html`<span class="spoken">${box}${
    canHear() &&
    html`<button type="button" class="x-ib mic" aria-label="Speak instead of typing" ${tap('k35Mic', self)}>${ki('mic')}</button>`
  }</span>`;

/** What is heard follows what stands there already. */
export async function k35Mic(button: HTMLElement): Promise<void> {
  if (stopHearing()) return;
  toast(html`Listening… tap the mic again to stop`);
  const text = await hear();
  const box = button.parentElement?.querySelector('textarea');
  if (!text || !box) return;
  box.value = [box.value.trimEnd(), text].filter(Boolean).join(' ');
  box.dispatchEvent(new Event('input', { bubbles: true }));
}
