import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { keep, v30Save } from '../card/saved';
import { likeArea } from './kept-areas';
import { K30, k30PopClose, likeKey, type OpenCard } from './pop-card';

/** The buttons of the card that is open. */

/** A listing is liked and un-liked; other things are kept, and stay kept. True when it is liked now. */
function liked(card: OpenCard): boolean {
  const { kind, id } = card;
  if (kind === 'item') return v30Save('item', id);
  if (kind === 'v9') return likeArea(id, true);
  const kept = kind === 'shop' ? keep('vendor', id) : keep('place', likeKey(card));
  if (kept) toast(html`Saved. Find it under Me, Saved.`);
  return kept;
}

export function k30Like(button: HTMLElement): void {
  const on = liked(K30.pop!);
  button.setAttribute('aria-pressed', String(on));
  button.querySelector('span')!.textContent = k29T(on ? 'Liked' : 'Like');
}

/** Shows the way to what the card is about. */
export function k30Walk(): void {
  const { d } = K30.pop!;
  k30PopClose();
  if (d.it) run(call('k29Walk', d.it.id));
  else if (d.xy)
    run(call('xRoute', Number(d.xy[0].toFixed(2)), Number(d.xy[1].toFixed(2)), d.name.replaceAll("'", '')));
}
