/*
 * Checks that a reaction shows before the server answers, and what becomes of it when the answer
 * is good, late or a refusal. Every test starts from tenHearts, which sets up one post with ten
 * reactions and gives `counts` to ask the server itself. So the number on the page and the number
 * on the server are compared apart from each other.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { v310Flush } from '../../server/requests/resend';
import { go } from '../../shell/views/views';
import type { CommunityPost, Feed } from '../types';

openCommunity();

const button = (): HTMLElement => document.querySelector('.k30p [aria-label="React"]')!;
/**
 * White space is taken out, so emoji and number compare as one word such as '👏11'.
 */
const shown = (): string => button().innerText.replace(/\s/g, '');

/** Fingers tremble: every choice is tapped twice. */
async function react(name: string): Promise<void> {
  button().click();
  const choice = await vi.waitFor(() => {
    const all = [...document.querySelectorAll<HTMLElement>('.k30pick button')];
    return all.find(({ textContent }) => textContent.includes(name)) ?? expect.fail(`no ${name}`);
  });
  // A second call of k30React with the same kind would take the reaction back, so the tests pass
  // only if both clicks count as one tap.
  choice.click();
  choice.click();
}

/** The page with one post that ten people love. */
async function tenHearts() {
  go('ramani');
  const { town, who } = await member();
  const words = { person: 0, by: { name: 'Tima', avatar: '' }, body: 'Karibu', made: Date.now() };
  const media = [{ kind: 'photo', url: '/img/p/ev-ev1.webp' }];
  const post = { id: 9, sec: 'moments', area: '', media, tags: [], reacted: {}, cheered: { penda: 10 } };
  await town.set({ posts: [{ ...words, ...post }], replies: [] });
  go('jamii');
  // All ten reactions come from others, so the button shows the number without an emoji.
  await vi.waitFor(() => expect(shown()).toBe('10'));
  const counts = async (): Promise<CommunityPost['reactions']> =>
    ((await who.ask('GET', 'community')) as Feed).posts[0]!.reactions;
  return { town, counts };
}

test('a reaction shows at once, gives way to another, and is taken back by the same one', async () => {
  const { counts } = await tenHearts();
  // Kept so that the end of the test can tell whether the very same element is still on the page.
  const picture = document.querySelector<HTMLImageElement>('.cm-it img')!;
  // Gives false until the picture has loaded and its loading mode after that, so one check covers
  // both.
  await vi.waitFor(() => expect(picture.complete && picture.loading).toBe('eager'));
  // Bravo makes 10 + 1 = 11. Love then takes the 1 from Bravo and adds it to the hearts, again 11.
  // Love once more takes it back, which leaves 10.
  const steps = [
    ['Bravo', '👏11', { penda: 10, hongera: 1 }],
    ['Love', '❤️11', { penda: 11 }],
    ['Love', '10', { penda: 10 }],
  ] as const;
  for (const [name, text, reactions] of steps) {
    await react(name);
    expect(shown()).toBe(text);
    await vi.waitFor(async () => expect(await counts()).toEqual(reactions));
    // Checked again because the server's answer has come by now and must not change what is shown.
    expect(shown()).toBe(text);
  }
  // It would flicker.
  expect(document.querySelector('.cm-it img')).toBe(picture);
});

test('a reaction that waits for a signal shows at once and counts once', async () => {
  const { town, counts } = await tenHearts();
  // The request is lost on its way, so the reaction has to wait on the device.
  await town.fail({ path: 'posts/9/react', drop: 'before' });
  await react('Peace');
  expect(shown()).toBe('🕊11');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('it will send'));
  expect(shown()).toBe('🕊11');
  await town.mend();
  go('ramani');
  go('jamii');
  await vi.waitFor(() => expect(shown()).toBe('🕊11'));
  // Sends what waits; one `amani` on the server shows that it was not counted twice.
  await v310Flush();
  expect(await counts()).toEqual({ penda: 10, amani: 1 });
});

test('a reaction that the server refuses goes away again, and the person is told', async () => {
  const { town } = await tenHearts();
  await town.fail({ path: 'posts/9/react', status: 404, error: 'This post is not here any more' });
  await react('Love');
  // The tap shows before the refusal arrives; only then does k30React put back the earlier state,
  // here no reaction at all.
  expect(shown()).toBe('❤️11');
  await vi.waitFor(() => expect(shown()).toBe('10'));
  expect(document.querySelector('#toast')).toHaveTextContent('This post is not here any more');
});
