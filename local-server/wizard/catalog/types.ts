import type { WizardCatalog, WizardField, WizardSection, WizardType } from '../../../src/wizard/types';
import type { Details, Listing } from '../../store/town';

/**
 * A question that knows what its answer is for. What guests read in sentences of the app's own ("Check-in from 14:00"),
 * and what only its owner needs, says neither.
 */
export interface Question extends WizardField {
  /** The words under which guests read the answer. */
  says?: string;
  /** The fields of the listing that the answer becomes; it is nothing once it has been taken away. */
  becomes?(
    answer: unknown,
  ): Partial<Pick<Listing, Told>> & { more?: Pick<Details, 'goods' | 'gift_wrap_kes'> };
}

type Told = 'guests' | 'halal' | 'minutes' | 'max_people' | 'zandrel';

export type Section = WizardSection<Question>;
export type Type = WizardType<Question>;
export type Catalog = WizardCatalog<Question>;

/** The answer as it is, in a field. */
export const as =
  (field: Told) =>
  (answer: unknown): Partial<Pick<Listing, Told>> => ({ [field]: answer });
