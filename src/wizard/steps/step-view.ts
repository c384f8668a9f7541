import { provider } from '../../shell/hooks';
import type { Html } from '../../shell/markup';
import type { Word } from '../../words';
import type { ListingDraft } from '../types';

type Field = keyof ListingDraft | `attrs.${string}`;

/** One step of the wizard. */
export interface StepView {
  /**
   * What it asks for: fields of the listing, answers, and what is saved beside them, by its name. One that ends in "." or "_"
   * stands for all that begin so, unless another step names them.
   */
  asks?: readonly (Field | Word)[];
  markup(draft: ListingDraft): Html;
  /** After it was drawn: loads what the server has to say. */
  drawn?(draft: ListingDraft, body: HTMLElement): void;
}

export const LAST = 9;

/** The steps by their numbers. The wizard gives them, so that each of them can have itself drawn anew. */
export const stepView = provider((_step: number): StepView | undefined => undefined);

/** Where something is asked for. What no step knows stands in the last one, among all that is missing. */
export function stepOf(name: string): number {
  let [found, length] = [LAST, 0];
  for (let step = 1; step < LAST; step++)
    for (const one of stepView(step)?.asks ?? []) {
      const isMeant = one === name || (/[._]$/.test(one) && name.startsWith(one));
      if (isMeant && one.length > length) [found, length] = [step, one.length];
    }
  return found;
}
