/*
 * Takes in a catch of fish through one form and posts it. The form names addCatch as its submit
 * operation; that reads the fields, stops at the first required one without a usable value, and
 * closes the sheet only once the post has given an answer. The list of required fields also holds
 * the words for each error, so checking and telling stay together.
 */
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { businessField, businessIn } from './business-field';

/** Fish for the cold room. */

const EXAMPLE: string = 'Red snapper (Changu)';

/** The form for fish that comes into the cold room. */
export const k33Catch = (): void =>
  openSheet(
    html`${sheetHead(html`Catch intake (cold room)`, {
      sub: html`Each catch keeps the fisherman’s name, the boat and the time. It goes on sale at once.`,
    })}<form novalidate ${on('submit', 'addCatch', self)}>${businessField(
      'Fisherman or captain (name or number)',
    )}${field('text', 'species', 'Fish', {
      placeholder: html`${EXAMPLE}`,
      enter: 'next',
      more: html`maxlength="60"`,
    })}<div class="two-fields">${field('text', 'kg', 'Kilos', {
      enter: 'next',
      more: html`inputmode="decimal" maxlength="9"`,
    })}${field('price', 'price_kg', 'Price per kilo', { enter: 'next' })}</div>${field('text', 'boat', 'Boat', { more: html`maxlength="60"` })}${choice(
      'grade',
      'Grade',
      [
        ['A', 'Grade A: landed today'],
        ['B', 'Grade B'],
      ],
    )}<button class="btn gold wide">Take it in</button></form>`,
  );

export async function addCatch(form: HTMLFormElement): Promise<void> {
  // Holds just the fields that must be filled. Number turns an empty field into 0 and text such as
  // “2,5” into NaN; both are falsy, so the test below needs no case of its own for them.
  const caught = {
    provider_id: businessIn(form),
    species: typed(form, 'species'),
    kg: Number(typed(form, 'kg')),
    price_kg: Number(typed(form, 'price_kg')),
  };
  // The first match in the order of MISSING wins, and that is the order of the form, so errors
  // come from the top down. MISSING stands further down the file, which works because it is read
  // only when the form is submitted.
  const wrong = MISSING.find(([name]) => !caught[name]);
  // The pair found is spread into the name of the field and the words shown at it.
  if (wrong) return fieldError(form, ...wrong);
  await sendForm(form, 'provider_id', async () => {
    // Boat and grade are read apart because they are not checked; an empty boat is sent as it is.
    const rest = { boat: typed(form, 'boat'), grade: typed(form, 'grade') };
    // Without an answer the sheet stays open with everything typed still in it, and nothing is
    // said to be on sale.
    if ((await oneTap('catch', { ...caught, ...rest })) === undefined) return;
    closeSheetOf(form);
    toast(html`In the cold room and on sale`);
  });
}

/** What it cannot do without, and what is said then. */
const MISSING: ['provider_id' | 'species' | 'kg' | 'price_kg', Word][] = [
  ['provider_id', 'Type the number or the name of the business'],
  ['species', 'Name the fish'],
  ['kg', 'Type the weight in kilos'],
  ['price_kg', 'Type the price in whole shillings'],
];
