import { type Stand, stand } from './keyboard';

/** What lies under a layer over everything is out of reach, and the keyboard comes back to where it was. */

const under = new Map<Element, { covered: Element[]; from: Stand }>();

export function cover(layer: Element): void {
  const covered = [...layer.parentElement!.children].filter(
    el => el !== layer && !el.matches('[role="status"], #said, #toast, #urgent') && !el.hasAttribute('inert'),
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
