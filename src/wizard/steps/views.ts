import type { Html } from '../../shell/markup';
import type { ListingDraft } from '../types';
import { amenitiesStep } from './amenities';
import { detailsStep } from './details';
import { nameStep } from './name';
import { reviewStep } from './review';

/** One step of the wizard after the first. */
export interface StepView {
  markup(draft: ListingDraft): Html;
  /** After it was drawn: loads what the server has to say. */
  drawn?(draft: ListingDraft, body: HTMLElement): void;
}

/** The steps by their numbers; the first one needs no draft. */
export const QZW_VIEWS: Partial<Record<number, () => StepView>> = {
  2: () => nameStep,
  3: () => detailsStep,
  4: () => amenitiesStep,
  9: () => reviewStep,
};
