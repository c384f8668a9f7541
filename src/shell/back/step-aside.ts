import { sheetAside } from '../sheets/sheet-stack';

/** What lies over a view makes way for a page that is opened from there, and comes back with that view. */

/** From the topmost down. */
const ORDER = ['k30pk', 'v31St', 'v34Pop', 'v30R', 'xsrch'] as const;

/** Closes a layer when it is open, and gives how it comes back. */
type StepAside = () => (() => void) | undefined;

const layers = new Map<(typeof ORDER)[number], StepAside>();
export const stepsAside = (id: (typeof ORDER)[number], leave: StepAside): void => void layers.set(id, leave);

/** Closes all that lies over the view, and gives how it comes back. */
export function allAside(): (() => void) | undefined {
  const left = [sheetAside(), ...ORDER.map(id => layers.get(id)?.())].filter(back => back !== undefined);
  if (!left.length) return undefined;
  return () => {
    for (const back of left.toReversed()) back();
  };
}
