/*
 * Checks how a tag is read out of a sentence, and how a guest's tap on a tag reaches both the
 * server and the copy in MARKS.
 */
import { beforeAll, expect, test } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket } from '../../../test/market';
import { v30Item } from '../catalogue/find';
import { openDetail } from '../page/detail';
import { type GuestMarks, k25MarksLoad, MARKS } from './load';
import { k25MarkItems, tagIn } from './marked';

beforeAll(openMarket);

// Family is tried before quiet, so in the first row "quiet" stays among the other words.
test.each([
  ['a quiet room for two kids', 'family', 'quiet room'],
  ['mit Kindern', 'family', ''],
  ['Was kann man mit Kindern machen?', 'family', 'was\u00a0machen'],
  ['Kimya', 'quiet', ''],
  ['party boat', 'groups', 'boat'],
  ['kidney beans', undefined, undefined],
])('"%s" asks for %s, and for %s', (text, tag, others) =>
  expect(tagIn(text)).toEqual(tag && { tag, others }),
);

test('a tag counts once for each guest, and can be taken back', async () => {
  const { guest } = await guestWithCart();
  // Without loaded marks the page shows no tags to press.
  await k25MarksLoad();
  const id = v30Item('stay-fort-house')!.srvId!;
  const mine = async () => ((await guest.ask('GET', 'marks')) as GuestMarks).mine[id];
  openDetail('stay-fort-house');
  await press('Good for families');
  await expect.poll(mine).toEqual(['family']);
  // A second tap is ignored until the first is answered, so this has to settle before the next
  // press.
  await expect.poll(() => MARKS.all!.mine[id]).toEqual(['family']);
  expect(k25MarkItems('family')[0]!.id).toBe('stay-fort-house');
  await press('Good for families');
  await expect.poll(mine).toBeUndefined();
});
