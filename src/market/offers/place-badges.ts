/*
 * Adds one block to the sheet of a place when it is a shop whose provider is found and whose reply
 * time or cancel rule is known; otherwise it gives undefined.
 */
import { providerOf } from '../../places/catalogue/providers';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { tag, tags } from '../../shell/parts/parts';
import { ruleLine } from './rules';
import { V5 } from './state';

/** "Usually replies in 20 min". */
function replyText(minutes: number): Html {
  // 0 minutes reads as 1 min, 59 stays in minutes, and 90 rounds to 2 h.
  return minutes < 60
    ? html`⚡ Usually replies in ${Math.max(1, minutes)} min`
    : html`⚡ Usually replies in ${Math.round(minutes / 60)} h`;
}

/** How fast a business replies, and what guests get back when they cancel, on its place. */
export function repliesAndRule(blocks: Block[]): Block[] | undefined {
  const slug = XS.place?.kind === 'shop' ? providerOf(XS.place.id)?.slug : undefined;
  if (!slug) return undefined;
  const minutes = V5.reply[slug];
  const rule = ruleLine({ shop: { slug } });
  if (minutes === undefined && !rule) return undefined;
  const markup = tags(minutes !== undefined && tag(replyText(minutes)), rule && tag(rule));
  // Without a block named head, findIndex gives −1, so the new block goes first.
  const head = blocks.findIndex(({ name }) => name === 'head') + 1;
  return blocks.toSpliced(head, 0, { name: 'replies and rule', markup });
}
