/*
 * Plays circles through the real page: the tests press buttons by their words, read the frame, and
 * ask the test town which requests came in. `reader` comes first in both tests, because K27 is
 * shared and outlives a test. One test follows a question from the form to a changed vote, the
 * other a read that fails.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press } from '../../../test/frame';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { qzBack } from '../../shell/back/back';
import { $ } from '../../shell/page';
import { go } from '../../shell/views/views';
import type { Feed } from '../types';
import { k27CIc, k27Cir } from './load';
import { K27 } from './state';

openCommunity();

const reads = (text: string) => vi.waitFor(() => expect($('frame')!.innerText).toContain(text));
const type = (field: HTMLInputElement, text: string): void => {
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
};

/** A member at the page of the town, with no circle read yet. */
async function reader(name?: string) {
  go('ramani');
  // With `cirAt` at minus infinity the age of the last read is infinite, never under the 90
  // seconds, so the first `k27Cir` has to ask the server.
  Object.assign(K27, { cf: 0, jt: '', cir: { circles: [], talk: [] }, cirAt: Number.NEGATIVE_INFINITY });
  const one = await member(name);
  go('jamii');
  // The path must match exactly, so reads of a circle's posts are not counted.
  const asked = async () =>
    (await one.town.received()).filter(({ method, path }) => method === 'GET' && path === 'circles').length;
  return { ...one, asked };
}

test('a question in a circle: its post stands there, and one answer can be changed', async () => {
  const { who, asked } = await reader();
  await press('Circles');
  await press('Cooks and eaters');
  await press('Write in this circle');
  await press('Ask a question');
  await press('Add an answer');
  await press('Add an answer');
  const fields = [...$('k27qo')!.querySelectorAll('input')];
  // The box opens with two answers; two more make four, the most there can be, and the button
  // goes.
  expect([fields.length, $('k27qw')!.querySelector('button')]).toEqual([4, null]);
  type(fields[0]!, 'Coconut');
  await press('Post');
  await reads('Write the question and at least two answers');
  // This leaves a blank between the two answers. `questionOf` drops blanks, so Lime, typed third,
  // is sent as answer 1.
  type(fields[2]!, 'Lime');
  type($<HTMLInputElement>('k27q')!, 'With what?');
  await press('Post');
  await reads('With what?');
  expect(K27.cf).toBeGreaterThan(0);
  // The second vote replaces the first: Coconut ends with 1 of 1, which is 100%, and Lime with 0.
  await press('Lime');
  await press('Coconut');
  await reads('100%');
  const { posts } = (await who.ask('GET', `circles/${K27.cf}/posts`)) as Feed;
  expect(posts[0]).toMatchObject({
    circle: 'Cooks and eaters',
    poll: {
      mine: 0,
      opts: [
        { text: 'Coconut', votes: 1 },
        { text: 'Lime', votes: 0 },
      ],
    },
  });
  // Read once, and once more after the post.
  qzBack();
  await reads('People are talking in');
  await vi.waitFor(async () => expect(await asked()).toBe(2));
  // Unforced and within 90 seconds of the last read, this returns what K27 holds, so the count
  // stays at two.
  await k27Cir();
  expect(await asked()).toBe(2);
});

test('without a line the circles that are known stay, and there is a way to ask again', async () => {
  const { town } = await reader();
  await town.fail({ path: 'circles', status: 500 });
  await press('Circles');
  await reads('could not be loaded');
  await town.mend();
  await press('Try again');
  await reads('Boats and wind');
  await town.fail({ path: 'circles', status: 500 });
  forgetReads();
  // Forcing skips the 90 seconds. The read fails, `k27Cir` swallows the error, and the five
  // circles read before come back.
  expect((await k27Cir(true)).circles).toHaveLength(5);
  const [circle] = K27.cir.circles;
  expect(k27CIc({ ...circle!, icon: 'nothing' })).toEqual(k27CIc({ ...circle!, icon: 'people' }));
});
