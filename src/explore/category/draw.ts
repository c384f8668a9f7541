import { afterPaint } from '../../shell/clock';
import { html, nothing } from '../../shell/markup';
import { draw, insert } from '../../shell/page';
import { categoryBlocks, withJumpChips } from './blocks';
import type { PageBlock } from './page-block';
import { readShown } from './page-entries';
import { kindsBar, pathLine } from './path';
import { V341 } from './state';

/** The markup of each block that stands in a page. */
const texts = new WeakMap<Element, string>();

/** Somebody types in the category's form: it keeps the field with its keyboard, and is written anew the next time. */
const typedIn = (part: Element): boolean => part.querySelector(`[data-of="${V341.k}"] input:focus`) !== null;

/** Writes the blocks; those that are the same already stay, with the pictures and the rows as they were scrolled. */
function write(page: Element, blocks: readonly PageBlock[]): void {
  const known = new Map([...page.children].map(part => [(part as HTMLElement).dataset.block, part]));
  const fresh: PageBlock[] = [];
  let last: Element | undefined;
  for (const block of blocks) {
    const { name, markup, waits } = block;
    let part = known.get(name);
    if (!part || ((waits || texts.get(part) !== markup.text) && !typedIn(part))) {
      const section = html`<section class="k11b" data-block="${name}">${markup}</section>`;
      part?.remove();
      part = last ? insert(last, 'after', section) : insert(page, 'prepend', section);
      texts.set(part, markup.text);
      fresh.push(block);
    }
    known.delete(name);
    last = part;
  }
  for (const gone of known.values()) gone.remove();
  for (const { fill } of fresh) fill?.();
}

/** The blocks that each page shows or is about to show. */
const latest = new WeakMap<Element, PageBlock[]>();

/** Draws the category of `V341` into a page: its first blocks at once, the others when those stand on the screen. */
export function v341Draw(page: HTMLElement, atOnce?: number): void {
  const { k } = V341;
  readShown(k);
  draw(page.querySelector('.k11path'), pathLine(k));
  draw(page.querySelector('.k11kinds'), kindsBar(k) || nothing);
  const body = page.querySelector('.k11body')!;
  // Its cards need not say what the chosen group is.
  body.classList.toggle('k27sub', V341.sub !== '');
  const blocks = withJumpChips(categoryBlocks(k));
  latest.set(page, blocks);
  write(body, blocks.slice(0, atOnce));
  if (atOnce === undefined || blocks.length <= atOnce) return;
  afterPaint(() => {
    if (latest.get(page) === blocks) write(body, blocks);
  });
}
