import { ofBusiness } from '../server/account/of-business';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { storedJson } from '../shell/storage/stored';
import type { Word } from '../words';
import { type KindSpec, kindSpec } from './kind-spec';
import { qzwSess } from './state';
import type { ListingDraft, WizardCatalog, WizardField, WizardSection } from './types';

export type { KindSpec };

/** What is asked about each kind of listing: the server's catalogue, kept for days without signal. */

const kept = storedJson<WizardCatalog | null>('qzw-cat', null);
let catalog: WizardCatalog | undefined;

/** How guests take a listing. */
export const BOOKING: Record<ListingDraft['book_type'], Word> = {
  instant: 'Book and pay at once',
  request: 'They ask, I confirm first',
  info: 'Information only (no booking)',
};

/** Loads the catalogue, once in the life of the page. */
export async function qzwCatalog(): Promise<WizardCatalog> {
  if (catalog) return catalog;
  try {
    catalog = await api<WizardCatalog>('GET', 'catalog');
    kept.set(catalog);
  } catch (error) {
    const copy = kept.get();
    if (!copy) throw error;
    catalog = copy;
  }
  return catalog;
}

/** What a kind of listing is asked; none before the catalogue is loaded and for kinds that have left it. */
export const qzwKind = (kind: string | undefined): KindSpec | undefined => kindSpec(catalog, kind);

export const QZW_STEPS: readonly Word[] = [
  'What is it',
  'Name & description',
  'Details',
  'Amenities',
  'Photos & videos',
  'Location',
  'Price & availability',
  'Policies',
  'Review & publish',
];

/** The default policies: for a draft whose kind has left the catalogue. */
export const defaultPolicies = (): WizardField[] => catalog?.policies ?? [];

// ---- which sections are offered ----

/** By the slugs of businesses. */
const health = new Map<string, boolean>();

/** Whether a business belongs to health; unknown while nobody answers. */
export async function qzwHealth(as: string): Promise<boolean> {
  const known = health.get(as);
  if (known !== undefined) return known;
  const answer = await api<{ category: string }>('GET', ofBusiness(as, 'provider/papers')).catch(
    () => undefined,
  );
  if (answer) health.set(as, answer.category === 'health');
  return answer?.category === 'health';
}

/** What a business has said about itself is asked anew. */
export const qzwForgetHealth = (as: string): void => void health.delete(as);

export const isHealth = (as = qzwSess?.as ?? ''): boolean => health.get(as) ?? false;

/** What a business has said that it offers stands first. */
const BEGINS: Record<string, string[]> = {
  experience: ['boats', 'todo'],
  food: ['food'],
  transport: ['boats'],
  shop: ['shop', 'store'],
  service: ['services'],
};

/** The sections that a business is offered: that of the open wizard, unless another is named. */
export function qzwSections(as = qzwSess?.as ?? ''): WizardSection[] {
  const all = catalog?.sections ?? [];
  const current = qzwSess?.it?.kind.split('.')[0];
  const own = all.filter(section => section.health);
  const others = all.filter(section => !section.health);
  if (!isHealth(as)) {
    const first = BEGINS[SV.shops.find(({ slug }) => slug === as)?.category ?? ''] ?? [];
    const later = (section: WizardSection): number => Number(!first.includes(section.key));
    return all
      .filter(section => !section.health || section.key === current)
      .sort((a, b) => later(a) - later(b));
  }
  if (qzwSess?.allKinds) return [...own, ...others];
  return all.filter(section => section.health || section.key === current);
}
