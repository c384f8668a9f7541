/*
 * Plays the life of a food order against a practice town, through the town's own HTTP interface:
 * it is ordered, paid with a delivery, cooked, carried, and refused or paid back. Each test builds
 * its own town, so no test leans on what another has left behind. A test orders first, pays with
 * the code that comes back, and then lets time pass, because payments and the steps that the town
 * plays for absent people show after a wait. States that would be slow to reach are written
 * straight into the town through `test/town` or `test/item`. What comes out is read back as the
 * guest, the kitchen, the team or the runner, since each of them is shown and allowed something
 * else.
 */
import { expect, test } from 'vitest';
import type { SailRefunds } from '../../../src/boats/sails/types';
import { timesOn } from '../../../src/market/food/kitchen-hours';
import type { FoodOrder, KitchenInfo } from '../../../src/market/food/types';
import type { Order, Payment } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { Provider, ServerItem } from '../../../src/places/types';
import { momentOf, townDay, WEEK, weekdayOf } from '../../../src/shell/calendar/dates';
import type { Entry } from '../../business/ledger/entries';
import type { Town as KeptTown } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { PHOTO } from '../../testing/photo';
import type { KeptOrder } from '../orders/kept-order';

/**
 * One beat in milliseconds. The numbers given to `wait` count these, so `wait(4)` lets 16 seconds
 * pass; another length would change which stage an order has reached when a test looks at it.
 */
const BEAT = 4000;
const HOUR = 3_600_000;
/**
 * Hours that span the whole day, so that an order for right now is taken at whatever hour the
 * tests run. A day holds 20 portions, and from 15 on an order counts as a large one that needs
 * notice.
 */
const ALWAYS = { open_time: '00:00', last_time: '23:59', day_cap: 20, min_order: 0, bulk_qty: 15 };
/**
 * The full set of limits that the tests send. A test spreads it and changes one or two fields, so
 * whatever it does not name goes back to the value here.
 */
const LIMITS = { ...ALWAYS, bulk_hours: 4, villages: 'Shela', paused: false };
/**
 * A slot is the day, a space and the hour. The day is worked out once, when the file is loaded.
 */
const TOMORROW = `${townDay(1)} 12:00`;

/**
 * Taken from what `freshTown` returns, so it follows that helper. The town as it is stored has the
 * same name in its own module and is therefore imported as `KeptTown`.
 */
type Town = ReturnType<typeof freshTown>;
type Headers = Awaited<ReturnType<Town['signIn']>>;

/** A town whose first kitchen cooks at every hour, with what people do there. */
async function kitchenTown() {
  const town = freshTown();
  // The sign-ins run side by side, but `Promise.all` keeps the order of the list, so the four
  // names must stand in the same order as the four accounts.
  const [guest, cook, team, runner] = await Promise.all(
    ['guest', 'kitchen', 'agent', 'runner'].map(who => town.signIn(`${who}@zandrel.example`)),
  );
  // The limits are set before anybody orders, and the status is checked here so that a failed
  // set-up does not show up later as a strange refusal.
  expect((await town.ask('POST api/kitchen/limits', LIMITS, cook)).status).toBe(200);
  const { body: items } = await town.ask<ServerItem[]>('GET api/items');
  // Finds a listing by its exact title. A title that is not in the town throws here, before any
  // order is sent.
  const dish = (title: string): number => items.find(item => item.title === title)!.id;
  // Orders as the guest without paying, so that `pay` can follow. `more` is spread last and may
  // therefore replace a field, such as `pay_now`. The whole answer is returned, because some tests
  // want the order and others the error.
  const order = (title: string, qty: number, more: object = {}) =>
    town.ask<{ order: Order }>(
      'POST api/orders',
      { item_id: dish(title), qty, pay_now: false, ...more },
      guest,
    );
  // Pays the given orders as the guest and asks for the same ones to be brought to a house. `more`
  // comes last here too: a test can put in another `drop`, or send the price that the guest was
  // `shown`.
  const pay = (codes: string[], area = 'Shela', more: object = {}) =>
    town.ask<Payment>(
      'POST api/shop/pay',
      {
        codes,
        deliver: codes,
        phone: '0700000001',
        drop: { kind: 'house', text: 'The blue door', area, when: '' },
        ...more,
      },
      guest,
    );
  // Asks the town to let that much time pass for itself. The clock of the test does not move
  // along, which matters wherever a wait is worked out from `Date.now()`.
  const wait = (beats: number) => town.ask('POST test/wait', { ms: beats * BEAT });
  // Reads the order as one person sees it, the guest unless told otherwise. Only the body is
  // returned, so a test that expects a refusal asks the town directly to get at the status.
  const see = async (code: string, who: Headers = guest!) =>
    (await town.ask<FoodOrder>(`GET api/food/${code}`, undefined, who)).body;
  // Asks for the next stage in somebody's name. Nothing is checked here: the caller reads the new
  // stage, the error or the status.
  const move = (who: Headers, code: string, to: string, more: object = {}) =>
    town.ask<FoodOrder>(`POST api/food/${code}/stage`, { to, ...more }, who);
  return {
    town,
    dish,
    order,
    pay,
    wait,
    see,
    move,
    guest: guest!,
    cook: cook!,
    team: team!,
    runner: runner!,
  };
}

test('without people the practice town takes an order from the pot to the door', async () => {
  const { town, order, pay, wait, see, guest } = await kitchenTown();
  const { body } = await order('Friday biryani', 2, { food_slot: TOMORROW });
  // Two portions at 650 make 1300, and the day of the order is taken from its slot.
  expect(body.order).toMatchObject({ amount: 1300, date_for: townDay(1) });
  const { code } = body.order;
  const { body: payment } = await pay([code]);
  await wait(1);
  // Once the payment is through, the order must show the same door code and the same time that the
  // payment had promised.
  expect(await see(code)).toMatchObject({
    stage: 'new',
    role: 'guest',
    drop_code: payment.delivery!.drop_code,
    there_by: payment.delivery!.when_at,
  });
  const { drop_code, when_at } = payment.delivery!;
  // The plain order tells the same handover as the food view, under other names, with the address
  // and the village joined into one line.
  const { body: asOrder } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(asOrder.handover).toEqual({ code: drop_code, at: when_at, to: 'The blue door, Shela' });
  // It is cooked an hour before it is to be there, and not today.
  await wait(50);
  // After 51 beats, which is under four minutes, the kitchen has said yes but the pot is still
  // cold, because the slot is tomorrow.
  expect((await see(code)).stage).toBe('accepted');
  // Goes to 11:00 tomorrow, one hour before the slot. The town is already 51 beats ahead of
  // `Date.now()`, from the waits of 1 and 50, so those 204 seconds are taken off; otherwise it
  // would land past the hour.
  await town.ask('POST test/wait', { ms: momentOf(TOMORROW) - HOUR - Date.now() - 51 * BEAT });
  expect((await see(code)).stage).toBe('cooking');
  await wait(4);
  const carried = await see(code);
  expect(carried).toMatchObject({ stage: 'onway', runner: { name: expect.any(String) } });
  // Both photos must be there, the one of the cooked food and the one of the packed food; `&&`
  // gives a falsy value if either is missing.
  expect(carried.ready_photo && carried.packed_photo).toBeTruthy();
  await wait(4);
  expect((await see(code)).stage).toBe('delivered');
  // The code has done its work at the door and is no longer shown after it.
  expect(await see(code)).not.toHaveProperty('drop_code');
});

test('a kitchen declines: the guest reads why, and all money goes back until the team has sent it', async () => {
  const { town, order, pay, wait, see, move, guest, cook, team } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1)).body.order;
  const { delivery } = (await pay([code])).body;
  expect(delivery!.fee).toBeGreaterThan(0);
  // One biryani costs 600. The fee is added because a meal that is not cooked is not brought
  // either, so the guest gets both back.
  const back = 600 + delivery!.fee;
  // The owner has opened her orders, so nobody answers for her.
  await town.ask('GET api/kitchen/orders', undefined, cook);
  // Long enough for the town to have answered by itself: in a later test, where nobody opens the
  // orders, the meal is already cooking after four beats. Here it must still be new after nine.
  await wait(9);
  expect(await see(code, cook)).toMatchObject({ stage: 'new', there_by: delivery!.when_at });
  // A guest cannot say yes for the kitchen. The next line closes the other way round: the kitchen
  // cannot confirm a meal through the general order status, past the stages of the food.
  expect((await move(guest, code, 'accepted')).status).toBe(403);
  expect((await town.ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, cook)).status).toBe(409);
  await move(cook, code, 'declined', { note: 'The saffron is finished' });
  expect(await see(code, team)).toMatchObject({
    why: 'The saffron is finished',
    refund_due: true,
    refund: back,
  });
  // Time alone does not settle the refund. It stays due until the team marks it as sent, further
  // down.
  await wait(2);
  expect(await see(code)).toMatchObject({ stage: 'declined', refund_due: true });
  const { body } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(body).toMatchObject({
    status: 'cancelled',
    message: `The saffron is finished · KES ${back} goes back to you`,
  });
  const { notes } = (await town.ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  // Picks the notes by the reason that the kitchen gave. The comparison is with a list of exactly
  // one, so telling the guest twice would fail as well as not telling at all.
  const told = notes.filter(one => one.body.includes('The saffron is finished'));
  expect(told.map(one => [one.title, one.body.includes(`KES ${back} goes back to you`)])).toEqual([
    ['The kitchen could not take your order', true],
  ]);
  // Nobody comes to the door, and the receipt says what of the money was for that.
  expect(body).not.toHaveProperty('handover');
  expect((await town.ask(`GET api/me/receipt/${code}`, undefined, guest)).body).toMatchObject({
    amount: 600,
    due_back: back,
    fee_back: delivery!.fee,
  });
  // The list is not narrowed to this order: whatever is due is sent, and the food must then read
  // that nothing is due any more.
  const { refunds } = (await town.ask<SailRefunds>('GET api/admin/sails/refunds', undefined, team)).body;
  for (const { id, state } of refunds)
    if (state === 'due') await town.ask(`POST api/admin/sails/refunds/${id}`, {}, team);
  expect(await see(code)).toMatchObject({ refund_due: false });
});

test('a kitchen that has said yes can still say no until it is ready; what was not handed over is not earned', async () => {
  const { town, order, pay, wait, see, move, guest, cook } = await kitchenTown();
  await town.ask('GET api/kitchen/orders', undefined, cook);
  const { code } = (await order('Chicken biryani', 1, { food_slot: `${townDay()} 19:00` })).body.order;
  await pay([code]);
  await wait(1);
  await move(cook, code, 'accepted');
  // Looks up the ledger entry of this order. Without an entry the answer is undefined, so the
  // check for `true` below also proves that the entry exists.
  const held = async () =>
    (await town.ask<Entry[]>('GET test/ledger')).body.find(({ ref }) => ref === code)?.held;
  // Goes past the 19:00 slot into the next day. The beat that has already passed is not taken off,
  // which only makes it four seconds after 01:00.
  await town.ask('POST test/wait', { ms: momentOf(`${townDay(1)} 01:00`) - Date.now() });
  expect(await held()).toBe(true);
  expect((await see(code, cook)).stage).toBe('accepted');
  // The slot is over, yet the meal was never made ready, so the kitchen may still decline it.
  expect((await move(cook, code, 'declined', { note: 'No flour' })).status).toBe(200);
  await wait(2);
  expect((await town.ask<Order>(`GET api/orders/${code}`, undefined, guest)).body).toMatchObject({
    message: expect.stringMatching(/^No flour · KES \d+ goes back to you$/),
  });
  // Declined is an end: the kitchen cannot take the order up again and cook it.
  expect((await move(cook, code, 'cooking')).status).toBe(409);
});

test('a meal whose payment failed is paid again with its delivery', async () => {
  const { town, order, pay, wait, see, guest } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1)).body.order;
  // Must be set before `pay`, since it decides how the payment request ends. The empty `playing`
  // further down lets payments succeed again.
  await town.ask('POST test/town', { playing: { prompt: 'failed' } });
  const { total, delivery } = (await pay([code])).body;
  await wait(1);
  const { body: failed } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  // The fee is kept beside the price in `brings` and not mixed into `amount`, so the order still
  // knows after the failure what its delivery costs.
  expect(failed).toMatchObject({ status: 'failed', amount: 600, brings: delivery!.fee });
  await town.ask('POST test/town', { playing: {} });
  // Sends a phone number but no address and no list to deliver. The same total as before shows
  // that the delivery of the first try was kept.
  const { body: again } = await town.ask<Payment>(
    `POST api/orders/${code}/pay`,
    { phone: '0700000001' },
    guest,
  );
  expect(again.total).toBe(total);
  await wait(1);
  // The guest must read the code that belongs to the payment that went through.
  expect((await see(code)).drop_code).toBe(again.delivery!.drop_code);
});

test('one order goes through all hands, and each step is refused to the others', async () => {
  const { town, order, pay, wait, see, move, guest, cook, team, runner } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1)).body.order;
  await pay([code]);
  await town.ask('GET api/kitchen/orders', undefined, cook);
  await wait(1);
  // Uploads a picture as the given person and returns its address for the next stage. It calls
  // `fetch` itself because the body is a form; no content type is set, since `fetch` writes that
  // header with the boundary of the form.
  const photo = async (who: Headers) => {
    const form = new FormData();
    form.append('photo', new File([PHOTO], 'food.png', { type: 'image/png' }));
    return (
      await (await fetch(`${town.base}/api/upload`, { method: 'POST', body: form, headers: who })).json()
    ).url;
  };
  // From a new order the team cannot start the cooking. The same move works below, once the food
  // is ready, because there it sends the food back to the pot.
  expect((await move(team, code, 'cooking')).status).toBe(409);
  expect((await move(cook, code, 'accepted')).body.stage).toBe('accepted');
  await move(cook, code, 'cooking');
  // Ready needs a photo, and without one the stage does not change, so the same move can be made
  // again with it.
  expect((await move(cook, code, 'ready')).body.error).toContain('photo');
  await move(cook, code, 'ready', { photo: await photo(cook) });
  // The kitchen may not check its own food; that step belongs to the team.
  expect((await move(cook, code, 'checked')).status).toBe(403);
  await move(team, code, 'cooking', { note: 'One samosa is missing' });
  // The kitchen reads that the check failed and why. It then has to say ready once more, with a
  // photo again.
  expect(await see(code, cook)).toMatchObject({ check_ok: 0, check_note: 'One samosa is missing' });
  await move(cook, code, 'ready', { photo: await photo(cook) });
  await move(team, code, 'checked');
  // A runner knows nothing of an order that is not theirs.
  expect((await town.ask(`GET api/food/${code}`, undefined, runner)).status).toBe(404);
  await move(team, code, 'packed', { photo: await photo(team) });
  // Packed food cannot leave before a runner has been given to it.
  expect((await move(team, code, 'onway')).body.error).toContain('runner');
  // The board of the team is the source of the staff ids. They are looked up by name, so a name
  // that is not on the board throws.
  const { body: board } = await town.ask<{ staff: { id: number; name: string }[] }>(
    'GET api/team/food',
    undefined,
    team,
  );
  const staff = (name: string) => ({ staff_id: board.staff.find(one => one.name === name)!.id });
  const give = (name: string) => town.ask(`POST api/team/food/${code}/runner`, staff(name), team);
  expect((await give('Idi Mzee')).body.error).toContain('Under 16');
  expect((await give('Hamisi Bakari')).status).toBe(200);
  // Who cannot go on says so, and the team finds the next one.
  expect((await town.ask(`POST api/food/${code}/cannot`, {}, runner)).status).toBe(200);
  // Whoever has handed the order back gets 404, as for an order that was never theirs, and not a
  // refusal that would admit it exists.
  expect((await move(runner, code, 'onway')).status).toBe(404);
  await give('Hamisi Bakari');
  await move(runner, code, 'onway');
  const carried = await see(code, runner);
  // The runner gets what the way needs, the address and a phone number, but not the door code.
  // That has to come from the guest, or it would prove nothing about the handover.
  expect(carried).toMatchObject({ role: 'runner', to: 'The blue door, Shela', phone: expect.any(String) });
  expect(carried).not.toHaveProperty('drop_code');
  // Nobody opens: the runner is free again, and the team sends somebody once more.
  expect((await move(runner, code, 'packed')).body.stage).toBe('packed');
  expect((await town.ask(`GET api/food/${code}`, undefined, runner)).status).toBe(404);
  await give('Hamisi Bakari');
  await move(runner, code, 'onway');
  const { drop_code } = await see(code);
  // A wrong code that cannot be right by chance: `0000`, unless that is the real one, and then
  // `1111`.
  const wrong = drop_code === '0000' ? '1111' : '0000';
  // Five wrong codes are each answered with 409. After them even the right code gets 403 from the
  // runner, so guessing on leads nowhere, and the team has to close the order.
  for (let tries = 0; tries < 5; tries++)
    expect((await move(runner, code, 'delivered', { code: wrong })).status).toBe(409);
  expect((await move(runner, code, 'delivered', { code: drop_code })).status).toBe(403);
  expect((await move(team, code, 'delivered', { code: drop_code })).body.stage).toBe('delivered');
  // The runner can still open the finished order, but the address of the guest is gone from it.
  expect(await see(code, runner)).not.toHaveProperty('to');
  const { body } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(body.status).toBe('completed');
  // What was told on the way is over.
  const { notes } = (await town.ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  // The runner set out twice and came back once, which makes three notes. All of them must read as
  // done when the meal has arrived.
  const told = notes.filter(({ title }) => /on its way|opened the door/.test(title));
  expect(told.map(({ since }) => since)).toEqual(['Done', 'Done', 'Done']);
});

test('a meal that nobody takes is ended by the team, and the guest reads where the money is', async () => {
  const { town, order, pay, wait, see, move, guest, team } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1)).body.order;
  await pay([code]);
  // Lets the town play its people up to packed and no further. It has to be set before the wait,
  // or the meal would go on to the door.
  await town.ask('POST test/town', { playing: { stops: 'packed' } });
  await wait(12);
  expect((await see(code)).stage).toBe('packed');
  const note = { note: 'Nobody opened twice' };
  // The team may end a packed meal; the guest may not, even with the same note.
  expect((await move(guest, code, 'declined', note)).status).toBe(403);
  await move(team, code, 'declined', note);
  await wait(2);
  const { body } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(body.status).toBe('cancelled');
  expect(body.message).toMatch(/^Nobody opened twice · KES \d+ goes back to you$/);
});

test('a kitchen that cooks hears at once that the team has called it off', async () => {
  const { town, order, pay, wait, see, move, guest, cook, team } = await kitchenTown();
  // Nobody opens the kitchen's orders in this test, so the town itself says yes and starts to
  // cook, then stops there.
  await town.ask('POST test/town', { playing: { stops: 'cooking' } });
  const { code } = (await order('Chicken biryani', 1)).body.order;
  await pay([code]);
  await wait(4);
  expect((await see(code)).stage).toBe('cooking');
  await move(team, code, 'declined', { note: 'No boat today' });
  // Takes the first note of the list as the latest one. Kitchen and guest are told of the same
  // event in different words.
  const read = async (who: Headers) =>
    (await town.ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0]!.title;
  expect([await read(cook), await read(guest)]).toEqual([
    'This order is off',
    'The kitchen cannot cook your order after all',
  ]);
  // All of it goes back by itself: there is nothing to cancel.
  const { body } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(body.comes_back).toBeUndefined();
});

test('a kitchen reads for which hour it cooks', async () => {
  const { town, order, pay, wait, cook } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1, { food_slot: TOMORROW })).body.order;
  await pay([code]);
  await wait(1);
  const { notes } = (await town.ask<{ notes: { body: string }[] }>('GET api/me/notes', undefined, cook)).body;
  // The note is found by the code of the order. `slice(11)` cuts off the ten characters of the day
  // and the space, which leaves `12:00`.
  expect(notes.find(({ body }) => body.includes(code))!.body).toContain(TOMORROW.slice(11));
});

test('a kitchen says which of its limits an order passes', async () => {
  const { town, order, pay, cook } = await kitchenTown();
  // Starts from the full limits on each call, so a change lasts only until the next one: the short
  // hours are gone again when the kitchen is paused.
  const limit = (more: object) => town.ask('POST api/kitchen/limits', { ...LIMITS, ...more }, cook);
  // The error of a try to order, or undefined when the order was taken.
  const why = async (qty: number, more: object = {}) =>
    (await order('Chicken biryani', qty, more)).body.error;
  // 21 portions pass both the cap of 20 and the bulk limit of 15, and the cap is what the guest is
  // told. Exactly 15 already counts as bulk and, wanted at once, lacks the four hours.
  expect(await why(21)).toContain('only 20 portions');
  expect(await why(15)).toContain('needs 4 hours');
  // The end that guests read is an hour after `last_time`: with 12:00 a meal for 13:00 is still
  // sold, and one for 13:30 is not.
  await limit({ open_time: '11:00', last_time: '12:00' });
  expect(await why(1, { food_slot: `${townDay(1)} 13:30` })).toContain('cooks from 11:00 to 13:00');
  expect(await why(1, { food_slot: `${townDay(1)} 13:00` })).toBeUndefined();
  await limit({ paused: true });
  expect(await why(1)).toContain('takes no orders today');
  const { body: businesses } = await town.ask<Provider[]>('GET api/providers');
  const { body: kitchens } = await town.ask<KitchenInfo[]>('GET api/food/kitchens');
  const resting = kitchens.find(({ paused }) => paused)!;
  // The two lists must agree: a kitchen that is paused in the food list shows as not open among
  // the businesses.
  expect(businesses.find(({ slug }) => slug === resting.slug)).toMatchObject({ open_now: false });
  // This also ends the pause, because `limit` sends the other fields as they were. An order of 600
  // then lacks 400 of the 1000.
  await limit({ min_order: 1000 });
  const { code } = (await order('Chicken biryani', 1)).body.order;
  expect((await pay([code])).body.error).toContain('add something for KES 400');
  // The order is still too small, but a village that the kitchen does not deliver to is named
  // first; adding food would not help there.
  expect((await pay([code], 'Manda')).body.error).toContain('does not deliver to Manda');
  // No headers are passed, so this is somebody who has not signed in.
  expect((await town.ask('POST api/cart/pay', { codes: [code], phone: '0700000001' })).status).toBe(401);
});

test('an extra is ordered when the guest says yes, and nobody else can', async () => {
  const { town, dish, order, pay, wait, see, move, guest, cook } = await kitchenTown();
  const { code } = (await order('Chicken biryani', 1)).body.order;
  await pay([code]);
  await town.ask('GET api/kitchen/orders', undefined, cook);
  await wait(1);
  const ask = { item_id: dish('Baobab juice'), qty: 2 };
  // The kitchen only proposes. No order exists until the proposal is approved, and this id is what
  // gets answered.
  const { body: asked } = await town.ask<{ id: number }>(`POST api/food/${code}/asks`, ask, cook);
  const answer = (who: Headers) =>
    town.ask<{ order: Order }>(`POST api/food/asks/${asked.id}`, { action: 'approve' }, who);
  // The kitchen cannot approve its own proposal.
  expect((await answer(cook)).status).toBe(404);
  const { body } = await answer(guest);
  expect(body.order).toMatchObject({ amount: 300, status: 'awaiting_payment' });
  // A second yes must not order the juice twice.
  expect((await answer(guest)).status).toBe(409);
  await wait(1);
  // No `pay` was called for the juice: the yes is enough, and the extra goes to the address of the
  // meal that it belongs to.
  expect(await see(body.order.code)).toMatchObject({ extra_of: code, to: 'The blue door, Shela' });
  expect((await see(code)).asks).toMatchObject([{ by: 'kitchen', status: 'approved' }]);

  // Nobody cooks it without the meal.
  await move(cook, code, 'declined', { note: 'No rice' });
  await wait(2);
  // Two juices cost 300, and that is what comes back for this order; the meal has a refund of its
  // own.
  const { refunded } = (await town.ask<Order>(`GET api/orders/${body.order.code}`, undefined, guest)).body;
  expect(refunded).toBe(300);
});

test.each(['keep', 'off'])(
  'a kitchen closes the day of a meal, and what was added to that is to %s: it reads not to cook it, and its guest once that it is off',
  async way => {
    const { town, dish, order, pay, wait, guest, cook } = await kitchenTown();
    const { code } = (await order('Chicken biryani', 1, { food_slot: TOMORROW })).body.order;
    await pay([code]);
    await town.ask('GET api/kitchen/orders', undefined, cook);
    await wait(1);
    const juice = { item_id: dish('Baobab juice'), qty: 2 };
    const { body: asked } = await town.ask<{ id: number }>(`POST api/food/${code}/asks`, juice, cook);
    const yes = await town.ask<{ order: Order }>(
      `POST api/food/asks/${asked.id}`,
      { action: 'approve' },
      guest,
    );
    await wait(1);
    const day = townDay(1);
    // Closes a single day and says what becomes of each order on it. The meal is off in both runs,
    // and only the fate of the juice changes. Even `keep` cannot save the juice, since it would
    // come with a meal that nobody cooks.
    const closed = {
      closures: [{ from: day, to: day }],
      promised: { [code]: 'off', [yes.body.order.code]: way },
    };
    expect((await town.ask('PATCH api/provider/profile', closed, cook)).status).toBe(200);
    // Titles of the notes that speak of the juice and either stop the cooking or announce money.
    const told = async (who: Headers): Promise<string[]> =>
      (await town.ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes
        .filter(({ title, body }) => body.includes('Baobab juice') && /Do not cook|goes back/.test(title))
        .map(({ title }) => title);
    // Lists of exactly one: with `off` the juice is ended for two reasons, by itself and with its
    // meal, and must still be told just once to each side.
    expect([await told(cook), await told(guest)]).toEqual([
      ['Do not cook this: the meal that it was added to is off'],
      ['Money goes back to you'],
    ]);
  },
);

test.each([
  ['the meal', [0, 1]],
  ['the shopping', [1, 0]],
])(
  'when %s ends first, its part of the fee for bringing both comes back with it, and the rest with the other',
  async (_, turns) => {
    const { town, order, pay, wait, guest } = await kitchenTown();
    const admin = await town.signIn('admin@zandrel.example');
    // The meal is held at its first stage, so that it is not cooked while the other order is being
    // ended.
    await town.ask('POST test/town', { playing: { mode: 'mock', host: 'silent', stops: 'new' } });
    const dinner = (await order('Friday biryani', 2, { food_slot: `${townDay(5)} 19:00` })).body.order;
    const basket = (await order('Palm-leaf basket', 1)).body.order;
    const codes = [dinner.code, basket.code];
    // Both orders are paid together and share one fee, which is what has to be divided below.
    const { fee } = (await pay(codes)).body.delivery!;
    const read = async (code: string) =>
      (await town.ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
    const end = (code: string) =>
      code === dinner.code
        ? town.ask(`POST api/orders/${code}/status`, { status: 'cancelled' }, guest)
        : town.ask(`POST api/orders/${code}/status`, { status: 'cancelled' }, admin);
    // `turns` holds places in `codes`, where 0 is the meal and 1 the basket, so `[1, 0]` ends the
    // basket first.
    const [first, last] = turns.map(turn => codes[turn]!) as [string, string];
    const amounts = { [dinner.code]: dinner.amount, [basket.code]: basket.amount };
    await end(first);
    await wait(4);
    // What came back beyond the price is this order's part of the fee. It must be more than
    // nothing and less than the whole, as the other order is still to be brought.
    const saved = (await read(first)).refunded! - amounts[first]!;
    expect(saved).toBeGreaterThan(0);
    expect(saved).toBeLessThan(fee!);
    await end(last);
    // The last one gives back the rest, so the two parts make up the fee exactly. With a fee of
    // 100, of which 30 came back first, 70 must come with this one.
    expect((await read(last)).refunded).toBe(amounts[last]! + fee! - saved);
  },
);

test('a meal whose payment was refused is not brought without its fee', async () => {
  const { town, order, pay } = await kitchenTown();
  const { code } = (await order('Friday biryani', 2, { food_slot: TOMORROW })).body.order;
  // Reads the food part as the town stores it, not as a guest is shown it, so that a half-written
  // delivery could not go unseen.
  const kept = async () =>
    (await town.ask<{ orders: KeptOrder[] }>('GET test/town?orders')).body.orders.find(
      one => one.code === code,
    )!.food;
  const before = await kept();
  // The guest claims to have been shown a price of 1. That is not the price, so the payment is
  // refused, and the stored order must be just as it was before.
  expect((await pay([code], 'Shela', { shown: 1 })).status).toBe(409);
  expect(await kept()).toEqual(before);
});

test.each([
  ['Friday biryani', { food_slot: TOMORROW }],
  ['Palm-leaf basket', {}],
])('friends pay no %s without its delivery when its new price was not agreed to', async (title, wish) => {
  const { town, order, pay, guest } = await kitchenTown();
  const { code, amount } = (await order(title, 1, wish)).body.order;
  expect((await pay([code], 'Shela', { shown: 1 })).status).toBe(409);
  const people = [{ name: 'Asha', phone: '' }];
  // After the refused payment the order cannot be split among friends either.
  expect((await town.ask(`POST api/orders/${code}/split`, { people }, guest)).status).toBe(409);
  // A missing `brings` counts as 0 and fails the next check: the guest has to be able to read what
  // the delivery will add.
  const { brings = 0 } = (await town.ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  expect(brings).toBeGreaterThan(0);
  // Now the price with the fee is what the guest says was shown, and the payment goes through. The
  // address was not sent again; it comes from the refused try.
  const paid = await town.ask<Payment>(`POST api/orders/${code}/pay`, { shown: amount + brings }, guest);
  expect(paid.body.delivery).toMatchObject({ drop: { text: 'The blue door' } });
});

test('a meal is not paid without its delivery after a payment that failed', async () => {
  const { town, order, pay, wait, guest } = await kitchenTown();
  await town.ask('POST test/town', { playing: { prompt: 'failed' } });
  const { code } = (await order('Friday biryani', 2, { food_slot: TOMORROW })).body.order;
  const { total } = (await pay([code])).body;
  await wait(1);
  // The cart is paid with only a code and a phone number. The same total proves that the fee is
  // still in it.
  const again = await town.ask<Payment>('POST api/cart/pay', { codes: [code], phone: '0700000001' }, guest);
  expect(again.body.total).toBe(total);
});

test('food for a trip is cooked for its new day when the wind moves it, and paid back where it cannot be', async () => {
  const { town, order, see, guest, cook } = await kitchenTown();
  const calm = townDay(2);
  await town.ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  // Sets up one round: a trip on a windy day with a meal tied to it by `trip_code`, and returns
  // the code of the meal and a way to move the trip to the calm day.
  const moved = async (windy: string) => {
    // Takes away the windy day of the round before, ahead of the new orders.
    await town.ask('POST test/town', { fronts: [] });
    const trip = (await order('Sunset dhow sail from Shela', 1, { date_for: windy })).body.order.code;
    const food = (await order('Chicken biryani', 1, { trip_code: trip })).body.order.code;
    const { orders } = (await town.ask<{ orders: Order[] }>('GET test/town?orders')).body;
    // Marks the trip and its meal as paid without a payment. The other orders go back unchanged,
    // because the list is sent as a whole.
    const paid = orders.map(one => ([trip, food].includes(one.code) ? { ...one, status: 'paid' } : one));
    await town.ask('POST test/town', { orders: paid, fronts: [windy] });
    return {
      food,
      move: () => town.ask(`POST api/orders/${trip}/weather`, { action: 'move', date: calm }, guest),
    };
  };
  const first = await moved(townDay(3));
  expect((await first.move()).status).toBe(200);
  expect((await see(first.food)).slot).toContain(calm);
  // The meal of the first round is already cooked for on the calm day. With a cap of one portion
  // there is no room for the second, so that one is cancelled and its 600 come back.
  const second = await moved(townDay(4));
  await town.ask('POST api/kitchen/limits', { ...LIMITS, day_cap: 1 }, cook);
  await second.move();
  const { body } = await town.ask<Order>(`GET api/orders/${second.food}`, undefined, guest);
  expect(body).toMatchObject({ status: 'cancelled', refunded: 600 });
});

const AT_NOON = { food_slot: TOMORROW };
/**
 * A day without an hour. The cases of the restaurant table add the hour as a note, or leave it out
 * to see what the guest is told.
 */
const NEXT = { date_for: townDay(1) };

// A case without a last entry must be sold. `ahead` is in minutes: 180 is 3 hours, which noon
// tomorrow leaves free at any time of today, and 2880 is 48 hours, which it cannot. `asks: 1` is
// what turns the answer about a renewed app into the one to pick a time.
test.each<[what: string, title: string, listing: object, order: object, why?: string]>([
  ['3 hours ahead, at once', 'Chicken biryani', { attrs: { ahead: 180 } }, {}, 'ordered 3 hours ahead'],
  ['3 hours ahead, tomorrow', 'Chicken biryani', { attrs: { ahead: 180 } }, AT_NOON],
  [
    '2 days ahead, tomorrow',
    'Chicken biryani',
    { attrs: { ahead: 2880 } },
    AT_NOON,
    'ordered 48 hours ahead',
  ],
  ['dinner only, at noon', 'Chicken biryani', { attrs: { meals: ['Dinner'] } }, AT_NOON, 'is served 17:30'],
  ['a day off', 'Chicken biryani', { closed_days: [townDay(1)] }, AT_NOON, 'Closed on'],
  ['a table at night', 'Charcoal-oven pizza', {}, { ...NEXT, note: 'Time 03:00' }, 'is not open at 03:00'],
  ['a table without an hour', 'Charcoal-oven pizza', {}, { ...NEXT, asks: 1 }, 'Pick a time first'],
  ['a table from an older page', 'Charcoal-oven pizza', {}, NEXT, 'The app has been renewed'],
  ['a table without a day', 'Charcoal-oven pizza', {}, {}, 'Pick a day first'],
  ['a table', 'Charcoal-oven pizza', {}, { ...NEXT, note: 'Time 19:00' }],
])('a meal is sold only for when it can be had: %s', async (_, title, more, wish, why) => {
  const { town, order } = await kitchenTown();
  // The listing is changed before the order, since the rules under test are read from it.
  await town.ask('POST test/item', { title, more });
  const { error } = (await order(title, 1, wish)).body;
  // Any text contains the empty string, so this line proves nothing for a case without a reason.
  // The next line does that.
  expect(error ?? '').toContain(why ?? '');
  if (!why) expect(error).toBeUndefined();
});

test('a restaurant seats as many as it has seats for at one hour', async () => {
  const { town, order } = await kitchenTown();
  await town.ask('POST test/item', { title: 'Charcoal-oven pizza', max_people: 4 });
  await town.ask('POST test/town', { playing: { mode: 'mock' } });
  // Books and pays a table at once, with the hour in the note. An empty string means that the
  // table was given.
  const at = (time: string, qty: number) =>
    order('Charcoal-oven pizza', qty, {
      ...NEXT,
      note: `Time ${time}`,
      pay_now: true,
      phone: '0700000001',
    }).then(({ body }) => body.error ?? '');
  // Three of four seats at 19:00 leave one. Those guests still sit there at 19:30, so two more do
  // not fit, but by 21:00 they no longer count.
  expect(await at('19:00', 3)).toBe('');
  expect(await at('19:30', 2)).toContain('Only 1 left');
  expect(await at('21:00', 2)).toBe('');
});

test.each(['calls it off', 'moves it to a day without food'])(
  'a meal and a basket for a booked boat come half an hour before it leaves; when somebody %s, nobody cooks',
  async how => {
    const { town, order, see, guest, cook } = await kitchenTown();
    const { businesses } = (await town.ask<{ businesses: object[] }>('GET test/town?businesses')).body;
    await town.ask('POST test/town', {
      playing: { mode: 'mock', host: 'silent', stops: 'new' },
      // Weavers rest on Fridays.
      businesses: businesses.map(one => ({ ...one, hours: undefined })),
    });
    const sail = { date_for: townDay(1), pay_now: true, phone: '0700000001' };
    const { code: trip } = (await order('Sunset dhow sail from Shela', 1, sail)).body.order;
    const slot = `${townDay(1)} 16:00`;
    const codes = [
      (await order('Chicken biryani', 1, { food_slot: slot })).body.order.code,
      (await order('Palm-leaf basket', 1)).body.order.code,
    ];
    // The time is written with a `T` here, while slots have a space. The delivery must come back
    // in the form of a slot.
    const drop = { kind: 'boat', text: 'Sunset sail', area: 'Shela', when: slot.replace(' ', 'T'), trip };
    const { body } = await town.ask<Payment>(
      'POST api/shop/pay',
      { codes, deliver: codes, phone: '0700000001', drop },
      guest,
    );
    expect(body.delivery!.when_at).toBe(slot);
    expect(await see(codes[0]!)).toMatchObject({ stage: 'new', trip, there_by: slot });
    if (how === 'calls it off')
      await town.ask(`POST api/orders/${trip}/status`, { status: 'cancelled' }, guest);
    else {
      // The captain reports wind, then the meal is closed for the new day, and only then does the
      // guest move the trip. Closed any later, the meal could simply have moved along.
      const business = await town.signIn('captain@zandrel.example');
      await town.ask(`POST api/orders/${trip}/windy`, {}, business);
      const date = townDay(2);
      await town.ask('POST test/item', { title: 'Chicken biryani', more: { closed_days: [date] } });
      await town.ask(`POST api/orders/${trip}/weather`, { action: 'move', date }, guest);
    }
    const { body: meal } = await town.ask<Order>(`GET api/orders/${codes[0]}`, undefined, guest);
    // Either status is an end for the meal, depending on how far its money has already gone back.
    expect(['cancelled', 'refunded']).toContain(meal.status);
    const { notes } = (await town.ask<{ notes: { title: string }[] }>('GET api/me/notes', undefined, cook))
      .body;
    // The titles are joined because it does not matter where in the list the warning stands.
    expect(notes.map(({ title }) => title).join()).toContain('Do not cook this');
  },
);

test('whoever cancels a trip has read which food ends with it, and what that gives back', async () => {
  const { town, order, pay, guest } = await kitchenTown();
  await town.ask('POST test/town', { playing: { mode: 'mock', host: 'silent', stops: 'new' } });
  const sail = { date_for: townDay(1), pay_now: true, phone: '0700000001' };
  const { code: trip } = (await order('Sunset dhow sail from Shela', 1, sail)).body.order;
  const slot = `${townDay(1)} 16:00`;
  const drop = { kind: 'boat', text: 'Sunset sail', area: 'Shela', when: slot.replace(' ', 'T'), trip };
  const meal = async () => (await order('Chicken biryani', 1, { food_slot: slot })).body.order.code;
  // Three equal meals, ordered one after the other. The first will be on its way when the trip is
  // cancelled; the other two will not.
  const [coming, ...cooked] = [await meal(), await meal(), await meal()];
  // Paid apart from the others, so that the meal on its way has a delivery of its own.
  await pay([coming], 'Shela', { drop });
  await pay(cooked, 'Shela', { drop });
  const { orders } = (await town.ask<KeptTown>('GET test/town?orders')).body;
  // Puts an order on the road in the stored state. The status and the food stage are set together,
  // so that they tell the same story.
  const leaves = (one: KeptOrder) => ({
    ...one,
    status: 'on_the_way',
    food: { ...one.food, stage: 'onway' },
  });
  await town.ask('POST test/town', { orders: orders.map(one => (one.code === coming ? leaves(one) : one)) });
  const read = async (code: string) =>
    (await town.ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  // Read before the cancelling, as this is what the guest is told in advance. Two titles and not
  // three: the meal that is on its way does not end with the trip.
  const { titles, comes_back } = (await read(trip)).food_with!;
  expect(titles).toEqual(['Chicken biryani', 'Chicken biryani']);
  await town.ask(`POST api/orders/${trip}/status`, { status: 'cancelled' }, guest);
  const back = await Promise.all(cooked.map(async code => (await read(code)).refunded ?? 0));
  // What was announced and what really came back must be the same sum.
  expect(back.reduce((sum, one) => sum + one)).toBe(comes_back);
  expect((await read(coming)).status).toBe('on_the_way');
});

test('a day without orders ends with that day', async () => {
  const { town, cook } = await kitchenTown();
  await town.ask('POST api/kitchen/limits', { ...LIMITS, paused: true }, cook);
  // Finds the paused kitchen by its `last_time` as well, so that another kitchen that happens to
  // rest is not mistaken for it.
  const rests = async () =>
    (await town.ask<KitchenInfo[]>('GET api/food/kitchens')).body.some(
      ({ paused, last_time }) => paused && last_time === LIMITS.last_time,
    );
  expect(await rests()).toBe(true);
  // A full 24 hours cross midnight at whatever hour the test runs, and nobody lifts the pause by
  // hand.
  await town.ask('POST test/wait', { ms: 24 * HOUR });
  expect(await rests()).toBe(false);
});

test('a meal that a gift has paid for the most part is as large as it was', async () => {
  const { town, order, pay, cook } = await kitchenTown();
  await town.ask('POST api/kitchen/limits', { ...LIMITS, min_order: 400 }, cook);
  const { code } = (await order('Chicken biryani', 1)).body.order;
  const { orders } = (await town.ask<{ orders: Order[] }>('GET test/town?orders')).body;
  // The gift has paid 550 of 600, which leaves 50. Measured by what is left, the meal would miss
  // the minimum of 400; measured by 600 it passes.
  await town.ask('POST test/town', {
    orders: orders.map(one => (one.code === code ? { ...one, amount: 50, gifted: 550 } : one)),
  });
  expect((await pay([code])).status).toBe(200);
});

test('what a baker sells is brought like things from any shop', async () => {
  const { town, order, pay, guest } = await kitchenTown();
  await town.ask('POST test/town', { playing: { mode: 'mock' } });
  const { code } = (await order('Mahamri, bag of ten', 1)).body.order;
  expect((await pay([code])).body.delivery!.fee).toBeGreaterThan(0);
  const { body } = await town.ask<Order>(`GET api/orders/${code}`, undefined, guest);
  // The address stands without the village, unlike the handover of a cooked meal, which reads `The
  // blue door, Shela`.
  expect(body).toMatchObject({ delivers: true, handover: { to: 'The blue door' } });
});

test('a kitchen that has set no limits cooks in the hours of its page, any day that it is open, and for as many as ask', async () => {
  // Does without `kitchenTown`, because that sets limits and this test needs a kitchen that has
  // none.
  const { ask, signIn } = freshTown('food');
  const cook = await signIn('captain@zandrel.example');
  const { businesses, items } = (await ask<KeptTown>('GET test/town?businesses&items')).body;
  const own = businesses.find(({ slug }) => slug === 'salim-and-brothers')!;
  const dish = items.find(({ kind, price }) => kind === 'food.meal' && price)!;
  // Gives a priced meal to a business that has set no limits and empties its `more`, so that no
  // rule of the dish itself narrows the hours.
  await ask('POST test/town', {
    items: items.map(item => (item.id === dish.id ? { ...item, business: own.id, more: {} } : item)),
  });
  const tomorrow = townDay(1);
  // The name of the weekday that is two days away. It is left out of the opening hours below, so
  // the test works on any day of the week.
  const rests = WEEK[weekdayOf(townDay(2))]!;
  // Saves the opening hours, reads the kitchen back from the town and lets the app's own `timesOn`
  // work out the slots. The present is fixed at 600 minutes, which is 10:00 today. The first and
  // last hour are returned, or undefined twice when there is no slot.
  const times = async (hours: string, day: string, qty = 1) => {
    expect((await ask('PATCH api/provider/profile', { hours }, cook)).status).toBe(200);
    const all = (await ask<KitchenInfo[]>('GET api/food/kitchens')).body;
    const kitchen = all.find(({ slug }) => slug === own.slug)!;
    const slots = timesOn(day, { title: '', by: '', kitchen, qty }, { date: townDay(), minutes: 600 });
    return [slots[0]?.slice(11), slots.at(-1)?.slice(11)];
  };
  // 60 portions are well above the 20 that the other tests allow in a day, and the hours are still
  // offered from opening to closing.
  expect(await times('08:00-18:00', tomorrow, 60)).toEqual(['08:00', '18:00']);
  const week = WEEK.filter(day => day !== rests).map(day => `${day} 09:00-16:00`);
  expect(await times(week.join('; '), tomorrow)).toEqual(['09:00', '16:00']);
  // The day that is missing from the hours offers nothing, although the kitchen never set a day
  // off.
  expect(await times(week.join('; '), townDay(2))).toEqual([undefined, undefined]);
});
