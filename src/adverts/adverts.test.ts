/*
 * Tests adverts from the choice of their look to their editing by the team. Some tests call the
 * banner's functions directly; others load promotions from a fresh town and read what a space
 * shows, which requests reach the server or what the team's sheet does. PR.list, SV.token and
 * clock.now are shared state, so the list is loaded anew before each test, and a test that shifts
 * the clock puts it back itself.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installPlaces } from '../places/install';
import { readAccount } from '../server/account/account';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { SV } from '../server/state';
import { nice, townDay } from '../shell/calendar/dates';
import { clock } from '../shell/clock';
import { call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { guess, mount, styleOf } from './banner/banner';
import { countView } from './counted';
import { entriesFor, readNews } from './entries';
import { installAdverts } from './install';
import { PR, promoGo, promoLoad } from './promos';
import type { Advert, Promotion, TeamPromotion } from './types';

openWith(installServer, installPlaces, installAdverts);

let town: ReturnType<typeof freshTown>;
beforeEach(async () => {
  town = freshTown();
  await svInit();
  await promoLoad(true);
});

// Each row gives an advert with the style and scene expected of it. "Fresh fish at the jetty" fits
// the rows for fish and for boats, and the earlier one counts. A film without a clip falls back to
// the photo if there is one, else to the scene.
test.each<[string, Advert, style: string, scene: string]>([
  ['a sail comes before a meal', { t: 'Sunset dinner on the roof' }, 'scene', 'dhow'],
  ['fish comes before the jetty', { t: 'Fresh fish at the jetty' }, 'scene', 'fish'],
  ['a number with % is an offer', { t: '20% less', s: 'our rooms' }, 'offer', 'stay'],
  ['“offer” alone is none', { t: 'Our offer' }, 'scene', 'palms'],
  ['a film that is missing', { t: 'Shop', anim: 'video' }, 'scene', 'shop'],
  ['a film that is missing, with a photo', { t: 'Shop', anim: 'video', img: '/a.jpg' }, 'photo', 'shop'],
  ['a photo that is missing', { t: 'Taxi', anim: 'photo' }, 'scene', 'boat'],
])('%s', (_, advert, style, scene) => expect([styleOf(advert), guess(advert)]).toEqual([style, scene]));

test('an offer counts up to its number; words stay words, and only real colours are taken over', async () => {
  const place = document.createElement('div');
  document.body.append(place);
  // The first colour is no plain colour, so neither is taken over, although the second is good.
  mount(place, { t: 'Save 1,500 <b>now</b>', c1: 'red;x:url(//a)', c2: '#12ab34' });
  // The banner is drawn with its final number, so a different text proves that counting has begun;
  // the next wait sees it end.
  await vi.waitFor(() => expect(place.querySelector('.kad-n')!.textContent).not.toBe('1,500'));
  await vi.waitFor(() => expect(place.textContent).toContain('Save 1,500 <b>now</b>'));
  expect(place.querySelector('.kad')!.hasAttribute('style')).toBe(false);
  place.remove();
});

test('each space shows what is aimed at it; without a promotion the app’s own notices fill it', () => {
  // Reads the entries anew at each call, so it also sees the emptied list further down.
  const titles = (space: 'top' | 'plan') => entriesFor(space).map(({ t }) => t);
  expect(titles('plan')).toContain('End the day under sail');
  expect(titles('plan')).not.toContain('Kikois that outlive fashions');
  expect(titles('top')).toContain('Kikois that outlive fashions');
  expect(titles('top')).not.toContain('End the day under sail');
  PR.list = [];
  expect(titles('plan')).toContain('Sunset on a dhow tonight?');
});

test('an event is told of until it is over', async () => {
  await readNews();
  const told = () => {
    // Leaves out the promotions, so that only the app's own entries are counted.
    PR.list = [];
    return entriesFor('top').filter(({ f }) => JSON.stringify(f).includes('evOpen')).length;
  };
  // Keeps the real function, which the shifted clock calls; calling clock.now there would call
  // itself without end.
  const { now } = clock;
  const before = told();
  clock.now = () => now() + 5 * 365 * 86_400_000;
  const after = told();
  // Put back before the expectation, so a failure here can't leave the clock five years ahead.
  clock.now = now;
  expect([before, after]).toEqual([4, 0]);
});

test('a phone counts once a day as seen and tapped, and an advert runs no script', async () => {
  const [one] = PR.list as [Promotion];
  one.action = 'url:javascript:document.title=1';
  const title = document.title;
  const counted = async () =>
    (await town.received()).filter(({ method, path }) => method === 'POST' && path.includes('promos/'));
  // Two taps and two views make four calls, of which one tap and one view may reach the server.
  for (let time = 0; time < 2; time++) {
    promoGo(one.id);
    countView(one.id);
  }
  await vi.waitFor(async () => expect(await counted()).toHaveLength(2), 20_000);
  const { now } = clock;
  // One day on, the same tap counts again and makes the third request.
  clock.now = () => now() + 86_400_000;
  promoGo(one.id);
  clock.now = now;
  await vi.waitFor(async () => expect(await counted()).toHaveLength(3));
  expect(document.title).toBe(title);
});

test('an advert whose space is gone shows nowhere, also once its words were changed', async () => {
  const agent = await town.as('agent@zandrel.example');
  const all = async () => (await agent.ask('GET', 'team/promos')) as TeamPromotion[];
  const [one] = (await all()) as [TeamPromotion];
  // The advert is left with "reels" as its only space, and saving other words must keep it so.
  await town.set({ promos: [{ ...one, counted: {}, places: ['reels'] }] });
  // The token has to be set before readAccount, so that the sheet opens for the agent.
  SV.token = agent.token;
  await readAccount();
  await run(call('v345Open', 'ads'));
  await press('Edit');
  // expect.fail throws while the field is not there yet, and waitFor then tries again.
  const title = await vi.waitFor(
    () => document.querySelector<HTMLInputElement>('#sheet [name=title]') ?? expect.fail('no editor'),
  );
  title.value = 'Other words';
  await press('Save');
  await vi.waitFor(async () =>
    expect(await all()).toMatchObject([{ title: 'Other words', places: ['reels'] }]),
  );
});

test('an advert that is made live before its first day says when it starts', async () => {
  const agent = await town.as('agent@zandrel.example');
  const later = {
    title: 'Race of the dhows',
    action: 'app:shopZandrel',
    starts: townDay(9),
    status: 'hidden',
  };
  await agent.ask('POST', 'team/promos', later);
  SV.token = agent.token;
  await readAccount();
  await run(call('v345Open', 'ads'));
  const card = await vi.waitFor(() => {
    const cards = [...document.querySelectorAll<HTMLElement>('.ad-c')];
    return cards.find(one => one.textContent.includes(later.title)) ?? expect.fail('no such advert');
  });
  // The last button of the card is the one that makes the advert live.
  card.querySelector<HTMLElement>('.btn:last-child')!.click();
  // The start is nine days ahead, so the toast names that day.
  await vi.waitFor(() => expect($('toast')!.textContent).toBe(`Starts ${nice(townDay(9))}`), 10_000);
});
