/*
 * Asks for a confirmation, has makeLive publish one listing, then removes the panel around the
 * pressed button and reads the listings again.
 */
import { catalogue } from '../../server/copies/catalogue';
import { makeLive } from '../../server/make-live';
import { html } from '../../shell/markup';
import { isSure } from '../../shell/parts/ask';
import { toast } from '../../shell/toast';

/** Shows a sample listing to guests. */
export async function v336Live(id: number, button: HTMLButtonElement): Promise<void> {
  // The question comes first, so a “Not yet” ends here before makeLive is called.
  if (
    !(await isSure(
      html`Make this live? Guests will be able to see it, and book or order it. Do this only when the details are real.`,
      { yes: html`Make live`, no: html`Not yet`, gold: true },
    )) ||
    !(await makeLive('item', id, button))
  )
    return;
  button.closest('aside')?.remove();
  toast(html`Live. Guests can see it now.`);
  // The listing is live by now, so a failed reading is swallowed and the success message stands.
  await catalogue()
    .then(({ readItems }) => readItems())
    .catch(() => {});
}
