/*
 * Opens a sheet with the form for a new business and sends it once it is complete. After success
 * the new shop becomes the chosen one, the account is read again, and the studio opens on its
 * profile. The order matters: the shop is chosen before the account is read, and the studio comes
 * last.
 */
import { readAccount } from '../../server/account/account';
import { chooseShop } from '../../server/account/of-business';
import { oneTap } from '../../server/requests/one-tap';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { OwnShop } from '../../server/types';
import { html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { field, filled, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { stuLocal } from '../../shell/text/phone';
import { toast } from '../../shell/toast';
import { stuCatPick } from './category-fields';
import { areaField } from './fields';

/** Opening a business: the first one of a person, or a further one. */
export function studioNewShop(): void {
  // Only the wording depends on this; the fields and the way they are sent are the same for a
  // first and a further business.
  const further = SV.shops.length > 0;
  openSheet(
    html`${sheetHead(further ? html`Add another business` : html`Open your shop on Marhalo Zandrel`, {
      sub: further
        ? html`Run several businesses from one account and switch between them in Me → Business.`
        : html`Captains, rooms, kitchens, crafts, guides — get found on the map and paid by M-Pesa. You can change everything later.`,
    })}<form novalidate ${on('submit', 'stuShopOpen', self)}>${field('text', 'name', 'Business name', {
      enter: 'next',
      more: html`maxlength="100"`,
    })}${stuCatPick()}${areaField()}${field('phone', 'phone', 'Phone / WhatsApp', {
      value: stuLocal(SV.user?.phone),
    })}<button class="btn gold wide">${further ? html`Add this business` : html`Open my shop`}</button></form>`,
  );
}

export async function stuShopOpen(form: HTMLFormElement): Promise<void> {
  const button = form.querySelector<HTMLButtonElement>('.btn')!;
  // While the button is disabled, another submit ends here, before anything is read or sent.
  if (button.disabled) return;
  const category = typed(form, 'category');
  // The category is asked for before the general check, so a missing one gets its own message.
  if (!category) return toast(html`Choose a category`);
  if (!filled(form)) return;
  await sendOnce(button, async () => {
    const shop = await oneTap<OwnShop>('provider', {
      name: typed(form, 'name'),
      category,
      subcategory: typed(form, 'subcategory'),
      area: typed(form, 'area'),
      phone: typed(form, 'phone'),
    });
    // Without a shop in the answer nothing is chosen or announced, and the sheet stays as it is
    // with what was typed.
    if (!shop) return;
    chooseShop(shop);
    // The business is there, whether or not this answers.
    await readAccount().catch(() => {});
    toast(
      shop.status === 'live'
        ? html`🎉 Your shop is open — now photos, your location and how you get paid`
        : html`Your shop opens once Marhalo Zandrel has looked at it — now photos, your location and how you get paid`,
      4000,
    );
    // Whoever closed the sheet in the meantime still gets the message but isn't pulled into the
    // studio.
    if (stillOpen(form)) await run(call('studioOpen', undefined, 'profile'));
  });
}
