/*
 * Tests what the office does with money and with other people's views. In the first test an admin
 * refunds part of a held payout, releases it and sends all that is due, while the answers to the
 * refund and to the payout run are dropped so that each has to be asked twice. Other roles are
 * then refused, and the guest's receipt is read. The second test goes through a booking while
 * viewing as a guest, up to the point where it is stopped.
 */
import { test } from 'vitest';
import { nice, townDay } from '../src/shell/calendar/dates';
import { money } from '../src/shell/text/money';
import { ask, openApp, signIn } from './journey';

const REFUSED = 'Your account is not allowed to do this';

test('the office finds a payout on hold; an admin gives a part back and sends the rest, each once though the answers are lost', async () => {
  const app = await openApp('', 'past');
  await signIn(app, 'admin@zandrel.example');
  for (const way of ['Quick', 'Today’s control panel']) await app.tap(way);
  await app.see('Payments failed today');
  for (const way of ['Payouts on hold', 'Island hopping to Kiwayu bay']) await app.tap(way);
  await app.see('The boat came back late');
  const { held } = await ask<{ held: [{ code: string }] }>(app, 'api/team/today');
  const [{ code }] = held;

  // The fault must be in place before the refund is tapped. Its path contains the order's code,
  // which is why the held payout is first read from the server.
  await ask(app, 'test/fault', { path: `team/orders/${code}/refund`, drop: 'after' });
  await app.fill('Amount, at most KES 17,000', '5,000');
  await app.fill('Reason', 'Half of the trip was missing');
  // What was answered is asked again, and yet counts once.
  const refund = async (): Promise<void> => {
    for (const way of ['Record refund', 'KES 5,000 back to the guest?']) await app.tap(way);
  };
  await refund();
  await app.see('No answer has come yet');
  await refund();
  // 17,000 less 5,000 leaves 12,000. Had the repeated request counted as a second refund, only
  // 7,000 would be left.
  await app.see('Amount, at most KES 12,000');
  await app.tap('Release payout');
  await app.see('Hold payout');

  // The panel from which this began has the figures of now.
  const { refunds_week } = await ask<{ refunds_week: number }>(app, 'api/team/today');
  // Each step back is matched with what must then be in sight: first the search by booking code,
  // then the panel with the week's refunds as the server now gives them.
  for (const shown of ['Booking code', money(refunds_week)]) {
    await app.back();
    await app.see(shown);
  }
  await app.tap('Payouts due');
  await ask(app, 'test/fault', { path: 'admin/payouts/run', drop: 'after' });
  const sendAll = async (): Promise<void> => {
    for (const way of ['Send all now', 'Send all payouts now?']) await app.tap(way);
  };
  await sendAll();
  await app.see('No answer has come yet');
  await sendAll();
  // The first run's answer was lost, so the repeated one has to report the nine payouts.
  await app.see('Sent 9 payouts');

  // What the business still gets is ahead of it.
  await app.open('studioOpen', 'sandbank-sails', 'pay');
  await app.see('Of it still ahead or being checked');

  await signIn(app, 'agent@zandrel.example');
  await app.open('v7Pay');
  await app.see(REFUSED);
  await signIn(app, 'field@zandrel.example');
  await app.open('v3Case', code);
  await app.see(REFUSED);

  await signIn(app, 'guest@zandrel.example');
  await app.open('v330Receipt', code);
  await app.see('KES 5,000');
  await app.close();
});

test('an admin looks at the app as a guest, cannot book, and switches back after a new start', async () => {
  const app = await openApp();
  await signIn(app, 'admin@zandrel.example');
  await app.open('v9ViewSheet');
  await app.tap('A guest');
  await app.see('You now see the app as a guest');
  await app.tap('Search Zandrel');
  await app.fill('Search everything in Zandrel', 'sunset dhow sail');
  await app.tap('Sunset dhow sail from Shela');
  await app.tap('Book ·');
  await app.tap(nice(townDay(5)));
  await app.tap('Book');
  await app.tap('Pay with M-Pesa');
  await app.see('nothing is booked or changed');
  // The borrowed view has to outlast a fresh load, and so must the way out of it.
  await app.reload();
  await app.see('Viewing as a guest');
  await app.tap('Switch back');
  await app.see('Back to your own view');
  await app.tap('Quick');
  await app.see('Today’s control panel');
  await app.close();
});
