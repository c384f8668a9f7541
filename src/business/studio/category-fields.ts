import { QZ_CATS } from '../../places/categories/business-categories';
import { type Html, html } from '../../shell/markup';
import { on } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { keeping, shown, stuKeep } from './fields';

/** What a business is: one of the town's categories, and one of its types. */

/** The two choices; the ids are those of their fields. */
export function stuCatPick(categoryId: string, typeId: string, category: string, type: string): Html {
  const chosen = shown('category', category);
  const known = QZ_CATS.some(([key]) => key === chosen);
  return html`<div class="stu-2"><label class="field">Category<select id="${categoryId}" name="category" ${on('change', 'stuCatTypes', categoryId, typeId)}><option value="" disabled ${
    !known && 'selected'
  }>Choose a category…</option>${QZ_CATS.map(
    ([key, emoji, name]) =>
      html`<option value="${key}" ${key === chosen && 'selected'}>${emoji} ${serverText(name)}</option>`,
  )}</select></label><label class="field">Type<select id="${typeId}" name="subcategory" ${keeping(
    'subcategory',
  )}>${types(chosen, shown('subcategory', type))}</select></label></div>`;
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

/** Another category has other types. */
export function stuCatTypes(categoryId: string, typeId: string): void {
  const type = $<HTMLSelectElement>(typeId)!;
  const category = $<HTMLSelectElement>(categoryId)!.value;
  draw(type, types(category, typesOf(category)?.includes(type.value) ? type.value : ''));
  stuKeep('category', category);
  stuKeep('subcategory', type.value);
}
