/*
 * Draws cards from small variations of one plain post and looks for a piece of their visible text,
 * then checks what sharing a post hands to the browser. The community is opened once, before the
 * tests are declared.
 */
import { expect, test } from 'vitest';
import { openCommunity } from '../../../test/community';
import { draw } from '../../shell/page';
import { K30 } from '../state';
import type { CommunityPost, PostTag } from '../types';
import { k30Card } from './card';
import { k30PShare } from './share';

await openCommunity();

/**
 * A post with nothing special about it, so that each case names only what it changes. Its avatar
 * is not under /uploads/, hence the letter O at the start of the first case.
 */
const POST: CommunityPost = {
  id: 7,
  user: { name: 'Omar', avatar: '/img/omar.jpg' },
  sec: 'moments',
  area: 'Shela',
  created_at: '2020-01-01 08:00',
  body: '',
  media: [],
  tags: [],
  reactions: {},
  my_reaction: null,
  cheers: 0,
  comments: 0,
  mine: false,
  demo: false,
  held: false,
  booked: false,
  catch: null,
  editable: false,
};

const tag = (title: string, biz: string): PostTag => ({ id: 1, title, biz, slug: '' });
const fish = { fish: 'Tuna', kg: 61 };

// A catch without `left` counts as whole, 61 of 61, and without a tag it has no Reserve button, so
// Share follows directly. The long business name is cut after 34 letters, in the middle of "the".
// Of four reactions given, three signs appear.
test.each<[Partial<CommunityPost>, string]>([
  [{}, 'O Omar Moments · Shela · '],
  [{ area: '', held: true, demo: true }, 'Sample Waiting for the team'],
  [{ sec: 'ask', state: 'handling' }, 'Being handled'],
  [{ catch: fish }, 'Tuna 61 of 61 kg left Share'],
  [
    { catch: { ...fish, left: 2.5, at: '06:10' }, tags: [tag('Tuna', 'Soko')] },
    '2.5 of 61 kg left · landed 06:10 Reserve',
  ],
  [{ tags: [tag('Sunset sail', 'Nyota Sails')] }, 'Nyota Sails Share'],
  [{ tags: [tag('Sample sail', 'Nyota Sails')] }, 'Sample sail Share'],
  [
    { tags: [tag('', 'The house of the seven dhows at the jetty')] },
    'The house of the seven dhows at th Share',
  ],
  [{ reactions: { amani: 1, penda: 2, nzuri: 0, asante: 1, hongera: 3 }, cheers: 7 }, '7 Share ❤️ 🙏 👏'],
])('a post says what it is: %j', (more, text) => {
  draw(document.body, k30Card({ ...POST, ...more }));
  expect(document.body.innerText.replace(/\s+/g, ' ')).toContain(text);
});

test('a post is shared by its link, with its first words', async () => {
  const shared: ShareData[] = [];
  Object.defineProperty(navigator, 'share', { value: async (data: ShareData) => void shared.push(data) });
  // Only post 7 is in the list; 8 is shared with the title as its text. The line break becomes a
  // space, and the text ends after 80 whole characters: 10 for "Two lines " and 70 fish, though
  // each fish takes two units of a string.
  K30.list = [{ ...POST, body: `Two\nlines ${'🐟'.repeat(90)}` }];
  await k30PShare(7);
  await k30PShare(8);
  const title = 'Marhalo Zandrel';
  expect(shared).toEqual([
    { title, text: `Two lines ${'🐟'.repeat(70)}`, url: `${location.origin}/p/7` },
    { title, text: title, url: `${location.origin}/p/8` },
  ]);
});
