import type { Html } from '../../shell/markup';
import type { ListingDraft } from '../types';

/** One step of the wizard. */
export interface StepView {
  markup(draft: ListingDraft): Html;
  /** After it was drawn: loads what the server has to say. */
  drawn?(draft: ListingDraft, body: HTMLElement): void;
}
