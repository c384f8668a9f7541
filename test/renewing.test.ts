/*
 * Puts the data of an earlier app into the phone's storage, reloads, and checks that the app still
 * knows it; then renews the app and checks the cart once more. The person and the item are asked
 * of the server first, because the kept keys and values carry their ids.
 */
import { expect, test } from 'vitest';
import { type App, ask, openApp, signIn } from './journey';

/** What the app had kept on a phone on 29 December 2026, at noon. */
const kept = (person: number, item: number) => ({
  [`qz-plan:${person}:qz30-cart`]: [
    { id: `srv-${item}`, sid: item, qty: 1, date: '', tick: true, note: '', variant: 1, option: 'Sea blue' },
  ],
  [`qz-plan:${person}:qz-typed`]: { '0.7810485101726484': { text: 'The jetty lamp is broken since Monday' } },
  'qz-outbox:qz-mya6skg4it96h9uk': {
    ...{ m: 'POST', p: 'like', d: { k: `item:${item}`, on: true }, key: 'qz-mya6skg4it96h9uk' },
    ...{ at: Date.now(), who: person, h: {} },
  },
});

/**
 * The kept row holds only ids and choices, no title. Seeing the title shows that the row was
 * matched with the shop's item.
 */
const cart = async (app: App): Promise<void> => {
  await app.open('v30Cart');
  await app.see('Striped kikoi');
};

test('an app that was renewed has all that the phone had kept, and says itself that it can be renewed', async () => {
  const app = await openApp('', 'renewed');
  await signIn(app, 'guest@zandrel.example');
  const items = await ask<{ id: number; title: string }[]>(app, 'api/items?limit=500');
  const { id } = items.find(({ title }) => title === 'Striped kikoi')!;
  const { user } = await ask<{ user: { id: number } }>(app, 'api/me');
  // Each value is stored as JSON text under its own key, before the reload that has to find it.
  await app.run(
    `for (const [key, value] of Object.entries(${JSON.stringify(kept(user.id, id))})) localStorage[key] = JSON.stringify(value)`,
  );
  await app.keepApp();
  await app.reload();
  await cart(app);
  // The text of the whole storage includes its keys, so this waits until no outbox entry is left.
  await expect.poll(() => app.run(`JSON.stringify(localStorage).includes('qz-outbox:')`)).toBe(false);
  await app.open('v35Feedback');
  await app.see('Not saved yet');
  await app.open('closeSheet');
  await app.renew();
  await app.tap('Explore');
  await app.see('A new version is here');
  await app.tap('Open it');
  // Polled, since the page with the new build takes a while to stand there after the tap.
  await expect.poll(() => app.run('document.documentElement.dataset.build')).toBe('abcdef01');
  await cart(app);
  await app.close();
});
