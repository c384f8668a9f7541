import { type Stand, stand } from './keyboard';

/** What lies under a layer over everything is out of reach, and the keyboard comes back to where it was. */

/** These say something, whatever lies over the screen. */
const SAYS = '[role="status"], #said, #toast, #urgent, #wanted';

const under = new Map<Element, { covered: Element[]; from: Stand }>();

export function cover(layer: Element): void {
  const covered = [...layer.parentElement!.children].filter(
    el => el !== layer && !el.matches(SAYS) && !el.hasAttribute('inert'),
  );
  under.set(layer, { covered, from: stand() });
  for (const el of covered) el.setAttribute('inert', '');
}

export function uncover(layer: Element): void {
  const { covered = [], from } = under.get(layer) ?? {};
  for (const el of covered) el.removeAttribute('inert');
  under.delete(layer);
  from?.back();
}

/** All that lies over a sheet makes way for it, and loses nothing by that; gives how it comes back. */
export function makeWay(sheet: HTMLElement): () => void {
  const frame = sheet.parentElement!;
  const height = (el: Element): number => Number(getComputedStyle(el).zIndex) || 0;
  const isSeen = (el: Element): boolean => el.checkVisibility({ visibilityProperty: true });
  const over = [...frame.children, ...document.body.children].filter(
    el => height(el) > height(sheet) && !el.matches(SAYS) && isSeen(el),
  );
  const inert = [frame, ...frame.children].filter(el => el.hasAttribute('inert'));
  for (const el of over) el.classList.add('aside');
  for (const el of [frame, sheet]) el.removeAttribute('inert');
  return () => {
    for (const el of over) el.classList.remove('aside');
    // Where somebody else has signed in, it has been closed.
    if (over.some(isSeen)) for (const el of inert) el.setAttribute('inert', '');
  };
}
