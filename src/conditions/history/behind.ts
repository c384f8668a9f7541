import { type OpenCard, type PopBlock, popAgain } from '../../places/pop/pop-card';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { continues, k36All, k36Load } from './entries';

/** The card of a listing leads to the history that it continues. */

/** The book is asked for once in a run. */
let asked = false;

function loadOnce(): void {
  if (asked) return;
  asked = true;
  void k36Load().then(popAgain);
}

export function k36Behind(blocks: PopBlock[], { kind, d: { it } }: OpenCard): PopBlock[] | undefined {
  if (kind !== 'item' || !it) return undefined;
  const entries = k36All();
  if (!entries.length) loadOnce();
  const text = `${it.name} ${it.desc} ${it.cat}`;
  const entry = entries.find(one => continues(one)(text));
  return (
    entry && [
      ...blocks,
      {
        name: 'history',
        markup: html`<div class="k30rl"><button ${tap('k36Open', entry.slug)}>The history behind this ›</button></div>`,
      },
    ]
  );
}
