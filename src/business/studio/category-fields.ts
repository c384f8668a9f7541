import { QZ_CATS } from '../../places/categories/business-categories';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { typedAgain } from '../../shell/sheets/unsent';
import { serverText } from '../../shell/text/words';

/** What a business is: one of the town's categories, and one of its types. */

/** The two choices, as they stand; `keeps` is for a screen that keeps its fields by itself. */
export function stuCatPick(category = '', type = '', keeps?: (name: string) => Html): Html {
  const known = QZ_CATS.some(([key]) => key === category);
  return html`<div class="stu-2"><label class="field">Category<select name="category" ${keeps?.('category')} ${on('change', 'stuCatTypes', self)}><option value="" disabled ${
    !known && 'selected'
  }>Choose a category…</option>${QZ_CATS.map(
    ([key, emoji, name]) =>
      html`<option value="${key}" ${key === category && 'selected'}>${emoji} ${serverText(name)}</option>`,
  )}</select></label><label class="field">Type<select name="subcategory" data-of="${category}" ${keeps?.('subcategory')}>${types(
    category,
    type,
  )}</select></label></div>`;
}

const typesOf = (category: string): readonly string[] | undefined =>
  QZ_CATS.find(([key]) => key === category)?.[3];

/** A type that the list does not have is one more choice; nobody has chosen one who has not. */
function types(category: string, chosen: string): Html {
  const known = typesOf(category);
  if (!known) return html`<option value="">—</option>`;
  const all = !chosen || known.includes(chosen) ? known : [...known, chosen];
  return html`<option value="" disabled ${!chosen && 'selected'}>Choose a type…</option>${all.map(
    type => html`<option value="${type}" ${type === chosen && 'selected'}>${serverText(type)}</option>`,
  )}`;
}

/** What was chosen in each category while the screen stands. */
const chosen = new WeakMap<HTMLSelectElement, Map<string, string>>();

/** Another category has other types; whoever comes back to one finds the type that stood there. */
export function stuCatTypes({ value: category, parentElement }: HTMLSelectElement): void {
  const type = parentElement!.nextElementSibling!.querySelector('select')!;
  const before = chosen.get(type) ?? new Map<string, string>();
  chosen.set(type, before.set(type.dataset.of!, type.value));
  type.dataset.of = category;
  const stays = typesOf(category)?.includes(type.value) ? type.value : (before.get(category) ?? '');
  draw(type, types(category, stays));
  typedAgain(type);
}
