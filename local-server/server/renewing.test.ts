/*
 * Follows one paper of a boat, a business and a babysitter through its renewal, and checks at each
 * stage whether what depends on it still holds. The office is first silent, then refuses, then
 * agrees, while the days are moved on between the steps. The order matters: each new paper takes
 * the place of the last one sent, and the old checked one is carried along behind it.
 */
import { expect, test } from 'vitest';
import type { ProviderPapers } from '../../src/business/papers/types';
import type { WorkProfile } from '../../src/hire/work/profile-types';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';
import { PHOTO } from '../testing/photo';
import type { KeptPaper } from './papers';

type Town = Pick<ReturnType<typeof freshTown>, 'ask'>;
type Person = Record<string, string>;

const DAY = 86_400_000;
const BOAT = 11;

const boatSails = async ({ ask }: Town, captain: Person): Promise<boolean> =>
  (await ask(`POST api/boats/${BOAT}/live`, { online: true, lat: -2.27, lng: 40.9 }, captain)).status === 200;
const hasPermit = async ({ ask }: Town, owner: Person): Promise<boolean> =>
  (await ask<ProviderPapers>('GET api/provider/papers', undefined, owner)).body.badges.some(
    ({ k }) => k === 'permit',
  );
const hasConduct = async ({ ask }: Town, nanny: Person): Promise<boolean> =>
  (await ask<WorkProfile>('GET api/me/work', undefined, nanny)).body.badges.some(({ l }) =>
    /conduct/i.test(l),
  );

test.each([
  ['a boat goes on sailing', 'captain', `fleet/boats/${BOAT}/docs`, 'boat_reg', boatSails],
  ['a business keeps its badge', 'captain', 'provider/papers/docs', 'permit', hasPermit],
  ['a babysitter keeps hers', 'nanny', 'me/work/docs', 'good_conduct', hasConduct],
])(
  'a paper is renewed before it runs out, and %s until the office has agreed',
  async (_, who, road, kind, holds) => {
    const town = freshTown();
    const { ask, signIn } = town;
    // With a beat of 0 the office's answer is due at once, so a short wait is enough to have it
    // given.
    const office = (does?: string) => ask('POST test/town', { playing: { beat: 0, office: does } });
    const wait = (days: number) => ask('POST test/wait', { ms: days * DAY });
    const person = await signIn(`${who}@zandrel.example`);
    const send = async (expires: string) => {
      const form = new FormData();
      for (const [name, value] of Object.entries({ kind, expires, number: '7' })) form.set(name, value);
      form.set('file', new File([PHOTO], 'paper.jpg'));
      return (await ask(`POST api/${road}`, form, person)).status;
    };
    // It was checked, and has some days left.
    const { body: kept } =
      await ask<Record<'boats' | 'businesses', { papers?: KeptPaper[] }[]>>('GET test/town');
    for (const { papers = [] } of [...kept.boats, ...kept.businesses])
      for (const paper of papers) if (paper.kind === kind) paper.expires = townDay(20);
    await ask('POST test/town', { boats: kept.boats, businesses: kept.businesses });
    // Her paper is in neither of the two lists changed above, so she sends one that lasts 20 days
    // and the wait lets the office check it.
    if (who === 'nanny') await send(townDay(20));
    await wait(1);
    expect(await holds(town, person)).toBe(true);

    await office('silent');
    expect(await send(townDay(400))).toBe(200);
    expect(await holds(town, person)).toBe(true);
    // Nobody can read the new one: the old holds to its end, and no longer.
    await office('refuses');
    // This replaces the unanswered paper, which was never checked itself, so the old one it was to
    // renew is handed on to this one.
    expect(await send(townDay(400))).toBe(200);
    await wait(1);
    expect(await holds(town, person)).toBe(true);
    // Together with the two single days this makes 27, past the 20 that the old paper had left.
    await wait(25);
    expect(await holds(town, person)).toBe(false);
    await office();
    expect(await send(townDay(400))).toBe(200);
    await wait(1);
    expect(await holds(town, person)).toBe(true);
  },
);
