/*
 * Signs in, looks up one chat in the server's list, and opens it five times, each under its own
 * trace. The id is asked for from within the page, since the token for the request lies in its
 * `localStorage`. The result is the middle one of the five longest frames.
 */
import type { ChatThread } from '../../src/community/types';
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';
import { signIn } from './sign-in';

const TIMES = 5;

/** A chat of 200 messages. */
export const chat: Measure = async ({ page, open }) => {
  await open();
  await signIn(page);
  await open();
  await page.waitForTimeout(15_000);
  const id = await page.evaluate(async () => {
    const headers = { 'X-QZ-Token': localStorage.getItem('qz-token')! };
    const chats: ChatThread[] = await (await fetch('/api/chats', { headers })).json();
    // Without a chat whose name starts so, this throws and nothing is measured.
    return chats.find(({ with: name }) => name.startsWith('Salim'))!.id;
  });
  const shown: number[] = [];
  for (let at = 0; at < TIMES; at++) {
    const { frames } = await workPerFrame(page, async () => {
      await press(page, 'chatOpen', id);
      await page.waitForTimeout(1500);
    });
    shown.push(Math.max(...frames));
    await press(page, 'closeSheet');
    await page.waitForTimeout(1000);
  }
  return [['from the answer to 200 messages', `${percentile(shown, 50).toFixed(1)} ms`]];
};
