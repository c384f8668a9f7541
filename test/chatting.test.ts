/*
 * Two pages work in one town: a guest writes while offline, the kitchen answers and asks for a
 * deposit, and the guest finds the request and pays it. Each side waits to see the effect of the
 * step before, which gives the two pages a fixed order.
 */
import { expect, test } from 'vitest';
import { ask, openApp, signIn } from './journey';

const QUESTION = 'Is there a table for six on Friday?';

test('a guest writes to a kitchen on a line that breaks, and pays the deposit that it asks for', async () => {
  const guest = await openApp();
  const kitchen = await openApp('', 'journey', guest);
  await ask(guest, 'test/town', { playing: { beat: 500 } });
  await signIn(guest, 'guest@zandrel.example');
  await signIn(kitchen, 'kitchen@zandrel.example');

  await guest.open('openShop', 'mama-halima-s-pots');
  await guest.tap('Message Mama Halima’s Pots');
  await guest.fill('Your message', QUESTION);
  await guest.offline(true);
  await guest.tap('Send');
  await guest.see('Saved on your phone');
  await guest.see('Waits for signal');
  await guest.offline(false);
  // The kitchen can read the question only once it has left the phone, so the waiting mark has to
  // go first.
  await guest.notSee('Waits for signal');
  await guest.open('closeSheet');

  await kitchen.open('chatList');
  // After this tap the question may stand in the list and in the chat, which splits the text into
  // 3 parts; 2 parts mean that it is there once.
  await kitchen.tap('Amina Yusuf');
  // The list shows it too, until the chat is there.
  await expect.poll(async () => (await kitchen.text()).split(QUESTION).length).toBe(2);
  await kitchen.fill('Message', 'Yes, on the roof.');
  await kitchen.tap('Send');
  await kitchen.tap('Ask for a payment');
  await kitchen.fill('For', 'Deposit: table for six');
  await kitchen.fill('Amount (KES)', '3000');
  await kitchen.tap('Send request');
  await kitchen.see('Deposit: table for six');

  await guest.open('openAlerts');
  await guest.tap('New message from Mama Halima’s Pots');
  await guest.see('Yes, on the roof.');
  await guest.tap('Open');
  await guest.tap('Pay with M-Pesa');
  await guest.see('Paid');
  await guest.open('closeSheet');
  for (const way of ['Me', 'My trips']) await guest.tap(way);
  await guest.see('Deposit: table for six');
  await guest.close();
  await kitchen.close();
});
