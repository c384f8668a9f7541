/** What lies under a layer over everything is out of reach, and the keyboard comes back to where it was. */

const under = new Map<Element, { covered: Element[]; focus: Element | null }>();

export function cover(layer: Element): void {
  const covered = [...layer.parentElement!.children].filter(
    el => el !== layer && el.id !== 'toast' && !el.hasAttribute('inert'),
  );
  under.set(layer, { covered, focus: document.activeElement });
  for (const el of covered) el.setAttribute('inert', '');
}

export function uncover(layer: Element): void {
  const { covered = [], focus } = under.get(layer) ?? {};
  for (const el of covered) el.removeAttribute('inert');
  under.delete(layer);
  (focus as HTMLElement | null)?.focus?.({ preventScroll: true });
}
