import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { v30View } from '../../shell/views/view-head';
import { hideStore, V31 } from '../card/social';
import { v30Item } from '../catalogue/find';
import { providerOf, provNow } from '../catalogue/providers';
import { dropFeed } from '../feed/feed-state';
import { V9_P } from '../pop/areas';
import { K30, k30PopClose } from '../pop/pop-card';
import type { FeedEntry } from '../types';

export { k33Mute, pauseSeller } from './pause';

/** What the person does not want to see, and how it comes back. */

function keep(): void {
  hideStore.set([...V31.hide]);
  dropFeed();
}

/** Lists and reels leave it out when they are next put together. */
export function hideEntry(t: FeedEntry['t'], id: string): void {
  V31.hide.add(`${t}:${id}`);
  keep();
  toast(html`We will show you less like this`);
}

/** The listing of the open card. */
export function k30NotFor(): void {
  const { id } = K30.pop!;
  k30PopClose();
  hideEntry('item', id);
}

function nameOf(entry: string): string {
  const [kind, id = ''] = entry.split(':');
  const name = kind === 'item' ? v30Item(id)?.name : kind === 'place' ? V9_P[id]?.n : providerOf(id)?.name;
  // Until names are read, its address says in words what it is.
  return name ?? id.replaceAll('-', ' ');
}

const row = (entry: string): Html =>
  xTold(
    ki('hide'),
    nameOf(entry),
    '',
    html`<button class="btn" ${tap('k31Unhide', entry)}>Show again</button>`,
  );

/** What somebody has hidden, to be brought back. */
export function k31Hidden(): void {
  const all = [...V31.hide];
  // Just after the start nobody knows their names yet.
  provNow(() => drawAgain('k31h', call('k31Hidden')));
  draw(
    v30View('k31h', 'Not interested|hidden'),
    all.length
      ? html`<p class="x-text">What you hid. Bring any of them back.</p><div class="x-card">${all.map(row)}</div>`
      : empty(html`<h3>Nothing hidden</h3>When you choose "Not interested", it is listed here.`, false),
  );
}

export function k31Unhide(entry: string): void {
  V31.hide.delete(entry);
  keep();
  k31Hidden();
  toast(html`It will show again`);
}
