import { html } from '../markup';
import { toast } from '../toast';

/** Fields that take so many letters are for sentences. */
const SENTENCES = 100;

/** The browser cuts what is typed or pasted into a full field without a word: here it says so. */
export function installFullField(): void {
  document.addEventListener('input', ({ target }) => {
    if (!(target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement)) return;
    const { maxLength: most, value } = target;
    if (most >= SENTENCES && value.length >= most)
      toast(html`This field is full: ${most} characters at most`);
  });
}
