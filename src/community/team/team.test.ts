/*
 * Checks the team's tools in the page: an agent answers held posts, marks a question, moves a post
 * and hides it, and a guest finds none of these tools. `open` signs somebody in and waits for the
 * loaded feed, on which the later look-ups in `K30.list` depend. Changes are checked on the card
 * and, for state and section, also in what the server returns.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press } from '../../../test/frame';
import { $ } from '../../shell/page';
import { go } from '../../shell/views/views';
import { K30 } from '../state';
import type { CommunityPost, Feed } from '../types';

openCommunity();

/** Of a card that has been scrolled away, too. */
const text = (id: string): string => $(id)?.textContent ?? '';

async function open(who: string) {
  // Leaving the tab and clearing the filters come before the sign-in, so the later `go('jamii')`
  // enters the feed as the new member, with no section or area left from an earlier test.
  go('ramani');
  Object.assign(K30, { sec: '', area: '' });
  const { town, who: person } = await member(who);
  const read = async (query: string): Promise<CommunityPost[]> =>
    ((await person.ask('GET', `community?${query}`)) as Feed).posts;
  go('jamii');
  // The tests pick their posts from the loaded list, so they may start only when its cards stand
  // on the page.
  await vi.waitFor(() => expect(document.querySelectorAll('.k30p')).toHaveLength(50));
  return { town, read };
}

/** Opens the menu of a post that is on the page. */
const menuOf = (id: number): void => $(`cmp${id}`)!.querySelector<HTMLElement>('.k30more')!.click();

test('an agent shows a first post, marks a question and moves another post', async () => {
  const { town, read } = await open('agent');
  // The number arrives after the row itself, hence the wait.
  await vi.waitFor(() => expect(text('k30hn')).toBe('2'));
  await press('Posts to read first');
  await vi.waitFor(() => expect(document.querySelectorAll('.k30hp')).toHaveLength(2));
  // One tap removes nothing.
  await press('Remove');
  await press('Show it');
  await vi.waitFor(() => expect(document.querySelectorAll('.k30hp')).toHaveLength(1));
  await vi.waitFor(() => expect(text('k30hn')).toBe('1'));
  const answers = (await town.received()).filter(({ path }) => path.endsWith('/show'));
  // One single call proves that the tap on `Remove` sent nothing; otherwise a body with `show` at
  // 0 would stand here as well.
  expect(answers.map(({ body }) => body)).toEqual(['{"show":1}']);
  // What a colleague has answered first leaves this list, too.
  const colleague = await town.as('admin@zandrel.example');
  const { held } = (await colleague.ask('GET', 'team/community/held')) as { held: { id: number }[] };
  // The colleague answers the last held post while the agent's sheet still shows it, which makes
  // the agent's next press the late one.
  await colleague.ask('POST', `team/community/${held[0]!.id}/show`, { show: 1 });
  await press('Show it');
  await vi.waitFor(() => expect(text('toast')).toContain('Somebody of the team has answered this one'));
  // The late answer still empties the list, because `answer` reads it again afterwards.
  await vi.waitFor(() => expect(document.querySelectorAll('.k30hp')).toHaveLength(0));

  const question = K30.list.find(({ sec }) => sec === 'ask')!;
  menuOf(question.id);
  await press('Being handled');
  await vi.waitFor(() => expect(text(`cmp${question.id}`)).toContain('Being handled'));
  // `movePost` leaves the card in its place, so the same id can be checked after the move.
  const moment = K30.list.find(({ sec }) => sec === 'moments')!;
  menuOf(moment.id);
  await press('Thank you');
  await vi.waitFor(() => expect(text(`cmp${moment.id}`)).toContain('Thank you'));
  // Read from the server, these answers show that the changes were stored and not just drawn.
  expect(await read(`id=${question.id}`)).toMatchObject([{ state: 'handling' }]);
  expect(await read(`id=${moment.id}`)).toMatchObject([{ sec: 'thanks' }]);

  // A refusal leaves the post as it is.
  await town.fail({ path: `team/community/${moment.id}/hide`, status: 500, error: 'Not now' });
  menuOf(moment.id);
  await press('Hide this post');
  await vi.waitFor(() => expect(text('toast')).toContain('Not now'));
  // `k30Hide` takes the card away only after the server has agreed.
  expect($(`cmp${moment.id}`)).not.toBeNull();
  await town.mend();
  // The refusal left the menu open, so the button is pressed again without another `menuOf`.
  await press('Hide this post');
  await vi.waitFor(() => expect($(`cmp${moment.id}`)).toBeNull());
});

test('a guest has no tools of the team', async () => {
  await open('guest');
  expect(text('k30team')).toBe('');
  // Somebody else's post is picked, because the menu of one's own post is not the one that offers
  // a report.
  menuOf(K30.list.find(({ mine }) => !mine)!.id);
  await vi.waitFor(() => expect(text('sheetInner')).toContain('Report'));
  expect(text('sheetInner')).not.toContain('Hide this post');
});
