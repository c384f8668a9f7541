/*
 * Walks through the viewer as a person would: by button, by finger and by going back, with six
 * pictures so that both ends of the ring are passed.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { drag } from '../../../test/fingers';
import { press } from '../../../test/frame';
import { qzBack } from '../../shell/back/back';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { cmView } from './viewer';

openCommunity();

const place = (): string | undefined => document.querySelector('.cm-n')?.textContent;

test('a post with many pictures leafs through them; back leads to the feed', async () => {
  await member();
  go('jamii');
  // Four of its six pictures show.
  await vi.waitFor(() => document.querySelector<HTMLElement>('.cm-more')!.click());
  await vi.waitFor(() => expect(place()).toBe('4 / 6'));
  for (const next of ['5 / 6', '6 / 6', '1 / 6']) {
    await press('Next');
    expect(place()).toBe(next);
  }
  // Each drag starts at x = 200. Moving 50 px is not yet enough, 51 px to the left gives the next
  // picture, 51 px to the right the one before.
  for (const [to, then] of [
    [150, '1 / 6'],
    [149, '2 / 6'],
    [251, '1 / 6'],
  ] as const) {
    await drag([200, 400], [to, 400]);
    expect(place()).toBe(then);
  }
  expect([qzBack(), S.tab, $('cmViewer')!.innerHTML]).toEqual([1, 'jamii', '']);
  // An id that no post has draws nothing.
  cmView(-1, 0);
  expect($('cmViewer')!.innerHTML).toBe('');
});
