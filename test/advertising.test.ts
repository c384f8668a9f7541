/*
 * Follows one advert across three open apps: the owner books and pays, the agent approves it, and
 * the guest finds and taps it. The steps build on each other, since the guest can see the advert
 * only once it is live, and the agent's count needs the guest's tap. The guest's app then reloads
 * without a connection and must show the advert again.
 */
import { expect, test } from 'vitest';
import { type App, ask, openApp, signIn } from './journey';

const TITLE = 'Moonrise over the mangroves';

/** Opens the sheet and stays at its end, where the banner is, until the advert has its turn: what comes late pushes it down. */
async function toAdvert(app: App): Promise<void> {
  await app.see('Explore');
  // Adverts come before the town's own news.
  await app.run('Math.random = () => 0');
  await app.open('xsSnap', 'full');
  // Looks every 100 ms and scrolls anew each time, as the banner may have moved; it ends only when
  // the banner carries the title.
  await app.run(`(async () => {
    const there = () => document.querySelector('.ad-top');
    while (!there()?.textContent.includes('${TITLE}')) {
      there()?.scrollIntoView();
      await new Promise(done => setTimeout(done, 100));
    }
  })()`);
}

test('a restaurant books an advert and pays, the team puts it live, and another phone shows it, also offline', async () => {
  const owner = await openApp();
  await ask(owner, 'test/town', { playing: { beat: 500 } });
  await signIn(owner, 'captain@zandrel.example');
  await owner.open('v3Promo');
  await owner.see('Your headline here');
  await owner.fill('Headline', TITLE);
  await owner.fill('M-Pesa number', '0712 345 678');
  // The preview must carry the typed headline before anything is booked.
  expect(await owner.run(`document.querySelector('#adPrev').innerText`)).toContain(TITLE);
  await owner.tap('Book it');
  await owner.see('Your advert is paid');

  const agent = await openApp('', 'journey', owner);
  await signIn(agent, 'agent@zandrel.example');
  await agent.tap('Me');
  await agent.tap('Advertising');
  await agent.see('Paid, to check');
  await agent.run(`document.querySelector('#v-v345 .btn.gold:not(.wide)').click()`);
  await agent.see('Live');

  const guest = await openApp('', 'journey', owner);
  await toAdvert(guest);
  await guest.tap(TITLE);
  await guest.see('Salim & Brothers');
  await agent.open('v345Open', 'ads');
  await agent.see('· 1 tap ·');

  // The app is kept while there is still a connection, because the reload below happens without
  // one.
  await guest.keepApp();
  await guest.offline(true);
  await guest.reload();
  // The reload brought back the page's own `Math.random`, so the whole way to the advert is taken
  // again.
  await toAdvert(guest);
  await guest.see(TITLE);
  for (const app of [owner, agent, guest]) await app.close();
});
