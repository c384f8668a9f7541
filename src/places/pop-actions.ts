/*
 * Handles the like and walk buttons of the small map card. Both read the open card from K30.pop,
 * so they may run only after k30Pop has set it.
 */
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { K30, k30PopClose } from './pop-card';
import { v30Save } from './saved';

/** The buttons of the card that is open. */

function mark(button: HTMLElement, on: boolean, label: string): void {
  button.classList.toggle('on', on);
  button.setAttribute('aria-pressed', String(on));
  button.querySelector('span')!.textContent = label;
}

export function k30Like(button: HTMLElement): void {
  const { kind, id, d } = K30.pop!;
  if (kind === 'item') {
    const on = v30Save('item', id);
    return mark(button, on, on ? 'Liked' : 'Like');
  }
  // Without a save key of its own, a thing is stored as kind and id, such as "shop:abc".
  S.saves.add(d.save ?? `${kind}:${id}`);
  toast(html`Saved. Find it under Me, Saved.`);
  mark(button, true, 'Liked');
}

export function k30Walk(): void {
  const { d } = K30.pop!;
  k30PopClose();
  if (d.xy)
    run(call('xRoute', Number(d.xy[0].toFixed(2)), Number(d.xy[1].toFixed(2)), d.name.replaceAll("'", '')));
}
