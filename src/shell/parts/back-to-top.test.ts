/*
 * Scrolls two long lists and checks that the one button they share goes by whichever of them
 * scrolled last.
 */
import { expect, test, vi } from 'vitest';
import { openSamples, press } from '../../../test/frame';
import { html, join } from '../markup';
import { $, draw, insert } from '../page';
import { k27TopBtn } from './back-to-top';

openSamples();

test('a long list leads back to its top, and takes the button along when it is left', async () => {
  const view = document.querySelector<HTMLElement>('.view.on')!;
  const lists = ['one', 'two'].map(id => {
    const list = insert(view, 'append', html`<div id="${id}" style="height:200px;overflow:auto"></div>`);
    draw(list, join(Array.from({ length: 99 }, (_, n) => html`<p style="height:40px">${n}</p>`)));
    k27TopBtn(list);
    return list;
  });
  const shown = (): boolean | undefined => $('k27top')?.hasAttribute('data-far');
  // A scroll is looked at only 200 ms later, so the mark is waited for.
  const down = async (list: HTMLElement, y: number, on: boolean): Promise<void> => {
    list.scrollTop = y;
    await vi.waitFor(() => expect(shown() ?? false).toBe(on), 3000);
  };
  await down(lists[0]!, 1300, false);
  await down(lists[0]!, 1500, true);
  // The first list still stands at 1500, but the second has now scrolled last, and its 100 is not
  // past 1400.
  await down(lists[1]!, 100, false);
  await down(lists[1]!, 1600, true);
  await press('Back to top');
  await vi.waitFor(() => expect(lists.map(({ scrollTop }) => scrollTop)).toEqual([1500, 0]), 3000);
  // The observer heeds only the list that scrolled last, so the first must scroll again before
  // hiding it can take the mark away.
  await down(lists[0]!, 1700, true);
  lists[0]!.hidden = true;
  lists[0]!.style.display = 'none';
  await vi.waitFor(() => expect(shown()).toBe(false));
});
