/*
 * Sets up a business from one short sheet and leads on to its first listing. `v322QuickBiz` draws
 * the form, whose submit runs `v322QuickGo`; that checks the answers in the order in which they
 * are asked, sends them through `open`, closes the sheet and calls `v322Add` again. The main
 * button also serves as the lock: while it is disabled, a request is under way.
 */
import './quick-business.css';
import { QZ_AREAS } from '../../places/catalogue/area-names';
import { readAccount } from '../../server/account/account';
import { chooseShop } from '../../server/account/of-business';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { OwnShop } from '../../server/types';
import { html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
import { field, fieldError, filled, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { stuLocal } from '../../shell/text/phone';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import type { Word } from '../../words';

/** Opening a business with three answers. */

const OFFERS: [key: string, name: Word][] = [
  ['stay', 'Rooms & houses'],
  ['experience', 'Boat trips & things to do'],
  ['food', 'Food & drink'],
  ['transport', 'Boats & transport'],
  ['shop', 'Crafts & things to buy'],
  ['service', 'Services'],
];

/**
 * Reached from `v322Add` when the person is signed in but has no business yet. The phone starts
 * with the number of the account, if it has one.
 */
export function v322QuickBiz(): void {
  openSheet(
    html`${sheetHead(html`List something on Marhalo Zandrel`, {
      sub: html`Three answers and you can add your first listing. You can fill in the rest of your profile later.`,
    })}<form novalidate ${on('submit', 'v322QuickGo', self)}>${field(
      'text',
      'name',
      '1 · Your business name',
      {
        placeholder: html`Salama Sails, Mama Fatma’s Kitchen`,
        enter: 'next',
        more: html`maxlength="80"`,
      },
    )}<fieldset class="chooser"><legend>2 · What do you offer?</legend>${chips('radio', 'category', OFFERS)}</fieldset><fieldset class="qb-w"><legend>3 · Your phone and where you are</legend>${field(
      'phone',
      'phone',
      'Phone',
      { value: stuLocal(SV.user?.phone) },
    )}<label class="field">Area<select name="area">${QZ_AREAS.map(
      (area: string) => html`<option>${area}</option>`,
    )}</select></label></fieldset><button class="btn gold wide">Next: add my listing</button></form><p class="mut qb-c">Already set up by an agent? <button class="link" ${tap(
      call('closeSheet'),
      call('claimSheet'),
    )}>Claim it with your code</button></p>`,
  );
}

export async function v322QuickGo(form: HTMLFormElement): Promise<void> {
  const button = form.querySelector<HTMLButtonElement>('.btn.wide')!;
  // A second submit during the request ends here, before any check or message.
  if (button.disabled) return;
  // Stops at the first answer that is missing, so the person gets one message at a time, from the
  // top down.
  if (!typed(form, 'name')) return fieldError(form, 'name', 'Your business needs a name');
  const category = typed(form, 'category');
  if (!category) return fieldError(form, 'category', 'Choose what you offer');
  if (!filled(form)) return;
  // From here on a failure has to free the button again, as the catch below does; otherwise the
  // form could not be sent a second time.
  button.disabled = true;
  draw(button, html`Setting up…`);
  const [name, phone, area] = ['name', 'phone', 'area'].map(key => typed(form, key));
  try {
    await open({ name, category, phone, area });
  } catch (error) {
    button.disabled = false;
    draw(button, html`Next: add my listing`);
    return tell(error);
  }
  const stays = closeSheetOf(form);
  toast(html`Your business is set up — now your first listing`, 3500);
  // If the sheet was no longer the person's place, the wizard is not forced on them: the "mimi"
  // view is brought up to date and they stay where they are.
  if (!stays) return drawAgain('mimi', call('renderMimi'));
  await run(call('xSetMode', 1));
  // This has to come after the business is chosen: with `SV.shop` still empty, `v322Add` would
  // open this same form again.
  await run(call('v322Add'));
}

/**
 * Sending goes through `oneTap`, so that pressing again after a lost answer does not open a second
 * business.
 */
async function open(answers: Record<string, string | undefined>): Promise<void> {
  const shop = await oneTap<OwnShop>('quick-business', answers);
  if (!shop) return;
  // Done before the account is read, so the new business is in use even if that reading fails.
  chooseShop(shop);
  // The business is there, whether or not this answers.
  await readAccount().catch(() => {});
}
