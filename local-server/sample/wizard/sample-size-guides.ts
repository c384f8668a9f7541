/*
 * Gives the sample town one size guide, copied from the first template, and links it to the
 * clothes it fits and to their shop.
 */
import { nextId, type Town } from '../../store/town';
import { TEMPLATES } from '../../wizard/size-guides/templates';

const MEASURED = ['Linen shirt, wide sleeves', 'Kaftan for the roof terrace'];

/** A shop has measured what it sews. */
export function measureClothes(town: Town): void {
  const guide = {
    ...structuredClone(TEMPLATES[0]!),
    id: nextId(town),
    name: 'Shirts and kaftans',
    note: 'Measure a shirt that fits you, lying flat.',
  };
  const clothes = town.items.filter(({ title }) => MEASURED.includes(title));
  for (const item of clothes)
    item.more = { ...item.more, attrs: { ...item.more?.attrs, size_guide: String(guide.id) } };
  // The first match decides which shop gets the guide, so both titles must belong to one business.
  town.businesses.find(({ id }) => id === clothes[0]!.business)!.size_guides = [guide];
}
