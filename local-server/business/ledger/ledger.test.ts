/*
 * Takes a fresh town through a long random walk of purchases, refunds, tips and payouts, then
 * checks that its books agree with each other. Everything goes over routes: signed-in people send
 * their wishes through one helper that also repeats lost ones, while the test routes set up the
 * town, move its time and show its state. What a deed makes is remembered, and later deeds draw
 * from it, so their order shapes the walk. Payouts run after every fifty deeds and once more at
 * the end, before the sums are compared.
 */
import { expect, test } from 'vitest';
import type { Sail, SailList, SailPaid, SailRefunds } from '../../../src/boats/sails/types';
import type { Ledger } from '../../../src/business/types';
import type { BundleBooked } from '../../../src/market/offers/types';
import type { Split } from '../../../src/market/split/types';
import type { Order, OrderAnswer, Payment } from '../../../src/market/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type { OrderCase, PayoutDue, PayoutsSent } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { missing, sum, unlisted } from '../../testing/books';
import { dice } from '../../testing/dice';
import { freshTown } from '../../testing/fresh-town';
import type { Entry } from './entries';

const phone = '0712345678';
/**
 * The same sum as in entries.ts, written out again because only the type comes from there. A price
 * of 1000 with a fee of 100 and nothing back leaves 900.
 */
const earned = ({ paid, back, fee }: Entry): number => paid - back - fee;

test.each([7, 42, 6])(
  'some hundred purchases, refunds and payouts add up to the last shilling (%i)',
  async seed => {
    const { roll, one } = dice(seed);
    const { ask, signIn } = freshTown('ledger');
    // The tokens keep this order, and the admin's is read further down as tokens[4], so a new name
    // belongs at the end.
    const names = ['guest', 'field', 'captain', 'agent', 'admin'] as const;
    const tokens = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
    let sent = 0;
    let bought = 0;
    /** Some answers are lost, on the way there or back; then the same wish is sent again under its key. */
    async function say<T>(
      who: (typeof names)[number],
      road: string,
      body: object = {},
    ): Promise<T | undefined> {
      // The number goes up once for each call, not for each send: both sends of a lost wish carry
      // the same key, such as walk-12, and no two wishes share one.
      const key = { ...tokens[names.indexOf(who)]!, 'Idempotency-Key': `walk-${++sent}` };
      const lost = roll() < 0.1;
      if (lost) await ask('POST test/fault', { drop: one(['before', 'after']), path: road.split('api/')[1] });
      const send = () => ask<T>(road, road.startsWith('GET') ? undefined : body, key);
      const answer = lost ? await send().catch(send) : await send();
      // A refusal is no failure of the test. Deeds often ask for what cannot be done any more, so
      // whoever calls this has to cope with undefined.
      if (answer.status !== 200) return undefined;
      if (road.startsWith('POST')) bought++;
      return answer.body;
    }
    const now = async () => (await ask<Town>('GET test/town')).body;
    const entries = async () => (await ask<Entry[]>('GET test/ledger')).body;
    const { items, businesses, boats } = await now();
    // One who has no business of her own yet owns half of the boats.
    const field = (await now()).people.find(({ email }) => email === 'field@zandrel.example')!;
    const hers = boats.map((boat, n) => (n % 2 ? { ...boat, owner: field.id, business: undefined } : boat));
    await ask('POST test/town', { boats: hers });
    // What the town lacks before the walk is taken off at the end, so only a difference that the
    // walk itself has made can fail the test.
    const start = missing(await now(), await entries());
    const unlistedBefore = unlisted(await now(), await entries());
    const wares = items.filter(
      ({ price, demo, status, book_type }) => price && !demo && status === 'live' && book_type === 'instant',
    );
    const toWish = items.find(({ title }) => title === 'Carved chest with brass studs')!;
    const bundles = (await ask<{ id: number }[]>('GET api/bundles')).body;
    const who = () => one(['guest', 'field'] as const);
    const [codes, gifts]: [[(typeof names)[number], string][], string[]] = [[], []];
    const shops: string[] = [];
    const airport = items.find(({ title }) => title === 'Airport speedboat')!;
    // Some days cost more than others.
    const festival = { from: townDay(3), to: townDay(8), pct: 50 };
    // The deed that books this boat sixty days ahead and cancels it counts on the rule set here
    // that half is paid back. The festival covers days 3 to 8, so a booking for day 5 falls into
    // it and one for day 1 does not.
    await ask('POST test/item', {
      title: airport.title,
      more: {
        ...airport.more,
        seasons: { festival },
        attrs: { ...airport.more?.attrs, pol_cancel: 'Half is paid back' },
      },
    });

    const order = async (more: object = {}) => {
      const by = who();
      const ware = one(wares);
      const note = ware.more?.attrs?.comes ? 'Time 10:00 · Come to: Roof House' : undefined;
      const wish = { item_id: ware.id, qty: 1, date_for: townDay(1 + Math.floor(roll() * 14)), note };
      // What the deed passes in comes last and wins over the defaults, so it can choose another
      // item or day, or leave the booking unpaid with pay_now: false.
      const made = await say<OrderAnswer>(by, 'POST api/orders', { ...wish, pay_now: true, phone, ...more });
      if (made) codes.push([by, made.order.code]);
      return made?.order;
    };
    // Draws from all codes so far, also those of bookings already called off and of sails and
    // rides. Until there is one, the guest asks for 'QZ'.
    const about = () => one(codes) ?? ['guest', 'QZ'];
    /** Half of what was paid goes back: the other half stands in the book of its business. */
    let halves = 0;
    const halfGoesBack = async (code: string, back: () => Promise<unknown>) => {
      // A booking is found by its ref. The entries of a sail are named after their seats, so they
      // are found by their trip, which is the token of the sail.
      const stays = async () =>
        sum(await entries(), ({ ref, trip, to, paid, back }) =>
          to && (ref === code || trip === code) ? paid - back : 0,
        );
      await ask('POST test/wait', { ms: 5 * 4000 });
      const before = await stays();
      await back();
      // Twice the rest may miss the old sum by one shilling, for rounding: of 1001, 501 goes back
      // and 500 stays, and 2 * 500 - 1001 is -1. Where nothing was paid both sums are 0, which
      // proves nothing and is not counted in halves.
      expect(Math.abs(2 * (await stays()) - before)).toBeLessThan(2);
      if (before) halves++;
    };
    const teamGivesBack = async (code: string, part: (left: number) => number) => {
      const road = `api/team/orders/${code}`;
      // When the case cannot be read, left is 0, and the part is worked out from that.
      const { left = 0 } = (await say<OrderCase>('admin', `GET ${road}/case`))?.order ?? {};
      await say('admin', `POST ${road}/refund`, { amount: part(left), reason: 'Late' });
    };
    // One deed is drawn at random each time, so an entry that is filled in eight times comes up
    // eight times as often as a single one.
    const DEEDS: (() => Promise<unknown>)[] = [
      ...Array<() => Promise<unknown>>(8).fill(() => order()),
      () => order({ use_points: 500, round_up: true, ref: one(businesses).slug }),
      () => order({ voucher: one(gifts) ?? '' }),
      async () => {
        const made = await order({ item_id: toWish.id, custom: 'Our initials' });
        // A booking that succeeds has just put its buyer at the end of codes, so the last pair
        // belongs to it. This has to be read before another deed adds a code.
        const [by] = codes.at(-1) ?? [];
        if (made && by) await say(by, `POST api/orders/${made.code}/rest`, { phone });
      },
      async () => {
        const made = await order({ pay_now: false });
        const [by] = codes.at(-1) ?? [];
        if (!made || !by) return;
        const split = await say<Split>(by, `POST api/orders/${made.code}/split`, {
          people: [{ name: 'Lena', phone: '' }],
        });
        // About one share in five stays unpaid, so the walk also meets bookings that are only
        // partly paid for.
        for (const { token } of split?.shares ?? [])
          if (roll() < 0.8) await say('admin', `POST api/split/${token}/pay`, { phone });
      },
      async () => {
        const by = who();
        const made = await say<BundleBooked>(by, `POST api/bundles/${one(bundles).id}/book`, {
          date_for: townDay(9),
        });
        codes.push(...(made?.orders ?? []).map((code): (typeof codes)[number] => [by, code]));
      },
      async () => {
        const [by, code] = about();
        await say<Payment>(by, `POST api/orders/${code}/pay`, { phone });
      },
      async () => {
        const [by, code] = about();
        await say<Order>(one([by, 'agent']), `POST api/orders/${code}/status`, { status: 'cancelled' });
      },
      () => say('agent', `POST api/orders/${about()[1]}/status`, { status: 'completed' }),
      () =>
        teamGivesBack(about()[1], left => one([left, Math.ceil(left / 2), 100 + Math.floor(roll() * 900)])),
      async () => {
        const [by, code] = about();
        await say(by, `POST api/orders/${code}/tip`, { amount: 200, phone });
      },
      async () => {
        const { sails } = (await ask<SailList>(`GET api/sails?day=${townDay(Math.floor(roll() * 4))}`)).body;
        const open = sails.filter(({ left, sample }) => left && !sample);
        if (!open.length) return;
        const { token } = one(open) as Sail;
        const by = who();
        await say<SailPaid>(by, 'POST api/sails/pay', {
          lines: [{ token, seats: one([1, 2]), care: 0 }],
          use_points: 150,
          phone,
        });
        // The token is kept even if the payment was refused, so later deeds may ask about a sail
        // on which this person has no seat.
        codes.push([by, token]);
        // These steps can follow one another on the same sail: half goes back, then seats are
        // given up, then the sail is called off. The half is checked first, while nothing else in
        // this deed has touched the money.
        if (roll() < 0.7) await halfGoesBack(token, () => teamGivesBack(token, left => Math.ceil(left / 2)));
        if (roll() < 0.4) await say(by, `POST api/sails/${token}/giveup`, one([{}, { seats: 1 }]));
        if (roll() < 0.1) await say('agent', `POST api/admin/sails/${token}/off`, { why: 'weather' });
      },
      async () => {
        const { refunds = [] } = (await say<SailRefunds>('agent', 'GET api/admin/sails/refunds')) ?? {};
        // In the entries a seat whose refund is due counts like one whose refund is done, so
        // settling it here must not move their sums.
        for (const { id, state } of refunds)
          if (state === 'due') await say('agent', `POST api/admin/sails/refunds/${id}`);
      },
      async () => {
        const by = who();
        const way = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1 };
        const ride = await say<{ code: string }>(by, 'POST api/boats/rides', {
          ...way,
          pay: one(['pass', 'mpesa', 'cash']),
        });
        if (ride) codes.push([by, ride.code]);
        if (ride && roll() < 0.7) await say(by, `POST api/boats/rides/${ride.code}/pay`, { pay: 'mpesa' });
        if (roll() < 0.5) await ask('POST test/wait', { ms: 4000 });
        if (ride && roll() < 0.4) await say(by, `POST api/boats/rides/${ride.code}/cancel`);
      },
      async () => {
        const note = 'Time 12:00 · 2 people · Flight 5Y 210 lands 12:00';
        const boat = await order({ item_id: airport.id, date_for: townDay(one([1, 5])), note });
        const [by] = codes.at(-1) ?? [];
        if (!boat || !by) return;
        // The new day lies inside or outside the festival by chance, so the change can alter the
        // price in either direction; dearer: true goes along with each wish.
        const at = `${townDay(1 + Math.floor(roll() * 20))} 12:00`;
        await say(by, `POST api/orders/${boat.code}/time`, { at, dearer: true });
      },
      async () => {
        const note = 'Time 12:00 · 2 people · Flight 5Y 210 lands 12:00';
        const boat = await order({ item_id: airport.id, date_for: townDay(60), note });
        const [by] = codes.at(-1) ?? [];
        if (!boat || !by) return;
        await halfGoesBack(boat.code, () =>
          say(by, `POST api/orders/${boat.code}/status`, { status: 'cancelled' }),
        );
      },
      async () => {
        // She has been paid for her boats before.
        if (!paidOut) return;
        const name = `Boats ${sent}`;
        const opened = await say('field', 'POST api/quick-business', { name, category: 'transport' });
        if (opened) shops.push(name);
      },
      () => {
        // 'Boats 57' becomes 'boats-57' in the road; replace changes only the first space, and the
        // name has just one. Deleted businesses stay in the list and may be drawn again.
        const name = one(shops) ?? '';
        return say('field', `POST api/provider/${name.toLowerCase().replace(' ', '-')}/delete`, {
          confirm: name,
        });
      },
      () => say(who(), 'POST api/boats/pass/buy', { kind: one(['day', 'month']), amount: 2000, phone }),
      ...Array<() => Promise<unknown>>(3).fill(() =>
        say(who(), 'POST api/boats/pay', { boat: one(hers).number, amount: one([150, 2000, 2200]) }),
      ),
      async () => {
        const [by, run] = [who(), 1 + Math.floor(roll() * 5)];
        const wish = { date: townDay(1), seats: 1, pay: 'pass' };
        const seat = await say<{ code: string }>(by, `POST api/boats/runs/${run}/book`, wish);
        if (seat) codes.push([by, seat.code]);
      },
      async () => {
        const made = await say<{ voucher: { code: string } }>(who(), 'POST api/vouchers', {
          amount: 3000,
          to_name: 'Asha',
          to_phone: '0700000003',
          phone,
        });
        // The deed that orders with a voucher draws from these codes, so one gift may be tried
        // several times.
        if (made) gifts.push(made.voucher.code);
      },
      () => say(who(), 'POST api/shared-trips/islands-together/join', { people: 1, phone }),
      () =>
        say(who(), 'POST api/trips/festival-from-nairobi/join', {
          party: 1,
          kind: 'friends',
          private: [],
          needs: '',
          phone,
          pay: one(['deposit', 'full']),
          group: '',
        }),
      () => say('captain', 'POST api/provider/tier', { tier: 'featured', months: 1 }),
      async () => {
        const [by, code] = about();
        await say(by, 'POST api/deliveries', {
          drop_kind: 'room',
          drop_text: 'Blue room',
          area: 'Shela',
          orders: [code],
          mode: 'direct',
        });
      },
      () => ask('POST test/wait', { ms: roll() * 3 * 86_400_000 }),
      () => ask('POST test/restart'),
    ];

    const confirmAll = async () => {
      for (const { to, mark, verified } of (await say<PayoutDue[]>('admin', 'GET api/admin/payouts/due')) ??
        [])
        if (!verified) await say('admin', 'POST api/admin/payouts/confirm', { to, mark });
    };
    /** The days of what was booked come nearer, and go by. */
    const daysPass = async () => {
      // Moves the dates six days back instead of the clock forward: what was booked for day 9 is
      // then for day 3. Only orders, sails and seats are moved.
      const { orders, sails, seats } = await now();
      const sooner = (day: string): string => add(day, -6);
      await ask('POST test/town', {
        orders: orders.map(one => (one.date_for ? { ...one, date_for: sooner(one.date_for) } : one)),
        sails: sails?.map(one => ({ ...one, day: sooner(one.day) })),
        seats: seats?.map(one => ({ ...one, date: sooner(one.date) })),
      });
    };
    let paidOut = 0;
    /** The most that each entry has brought on a day of payouts: money, points and gifts may have gone back since. */
    const most = new Map<string, number>();
    const payAll = async () => {
      await confirmAll();
      // This has to be noted before the payout runs. If an entry brings 900, is sent, and later
      // loses 450 to a refund, the 900 that was sent is still right, though the entry now shows
      // 450.
      for (const entry of await entries())
        most.set(entry.ref, Math.max(most.get(entry.ref) ?? 0, earned(entry)));
      paidOut += (await say<PayoutsSent>('admin', 'POST api/admin/payouts/run'))?.kes ?? 0;
    };
    for (let deed = 0; deed < 220; deed++) {
      const prompt = one(['paid', 'paid', 'paid', 'late', 'twice', 'failed', 'silent']);
      await ask('POST test/town', { playing: { prompt, host: one(['accepts', 'accepts', 'declines']) } });
      await one(DEEDS)();
      // Otherwise the next deed begins without this pause, so it may come upon a payment that is
      // not settled yet.
      if (roll() < 0.4) await ask('POST test/wait', { ms: 5 * 4000 });
      // Deeds count from 0, so this follows the 50th, 100th, 150th and 200th. The last twenty are
      // left to the payout after the loop.
      if (deed % 50 === 49) {
        await daysPass();
        await payAll();
      }
    }
    await ask('POST test/wait', { ms: 86_400_000 });
    // These three guard against a walk in which nearly everything was refused and the sums agree
    // over nothing. The first counts each POST that succeeded, cancellations too.
    expect(bought).toBeGreaterThan(100);
    expect(paidOut).toBeGreaterThan(0);
    expect(halves).toBeGreaterThan(0);

    await payAll();

    const all = await entries();
    const town = await now();
    expect(missing(town, all) - start).toBe(0);
    expect(unlisted(town, all) - unlistedBefore).toBe(0);
    // Nobody else was sent what one has earned, and nobody waits for it.
    const sentFor = (ref: string): number => sum(town.paid_out, ({ of }) => of[ref]);
    // Comparing the list itself with an empty one shows the entries concerned when this fails, not
    // just their number.
    expect(all.filter(({ ref }) => sentFor(ref) > (most.get(ref) ?? 0))).toEqual([]);
    // Cash is left out because it went from hand to hand, and held money because it is not to be
    // sent yet. Only a sum above 0 fails: whoever was sent 900 and then lost 450 to a refund
    // stands at -450, which is allowed.
    const waits = [
      ...town.people.map(({ id }) => `person ${id}`),
      ...town.businesses.map(({ id }) => `business ${id}`),
    ]
      .map(who => [
        who,
        sum(all, entry => (entry.to === who && !entry.held && !entry.cash ? earned(entry) : 0)) -
          sum(town.paid_out, ({ to, amount }) => (to === who ? amount : 0)),
      ])
      .filter(([, due]) => Number(due) > 0);
    expect(waits).toEqual([]);
    // What the pages of the businesses say is what was entered for them, and what was sent is what they have got.
    const pages = await Promise.all(
      town.businesses.map(async ({ id, slug }) => {
        const { body } = await ask<Ledger>('GET api/provider/ledger', undefined, {
          ...tokens[4]!,
          'X-QZ-As': slug,
        });
        const theirs = all.filter(({ to }) => to === `business ${id}`);
        const own = theirs.filter(({ cash }) => !cash);
        // The months count cash but leave out what is still ahead, while the earned total below
        // does the opposite. With a held booking of 900 and 500 in cash, the months say 500 and
        // earned says 900.
        expect(sum(body.months, ({ yours }) => yours)).toBe(
          sum(theirs, one => (one.held && !one.checked ? 0 : earned(one))),
        );
        // The slug stands on both sides only so that a failure names its business.
        expect([slug, body.earned, body.balance]).toEqual([
          slug,
          sum(own, earned),
          body.earned - body.paid_out,
        ]);
        return body;
      }),
    );
    // People who own boats have no page of their own here, so their payouts are added from the
    // town. The total must equal what the runs reported; a repeated run adds to paidOut once, so
    // money sent twice for it would show.
    const owners = sum((await now()).paid_out, ({ to, amount }) => (to.startsWith('person') ? amount : 0));
    expect(sum(pages, ({ paid_out }) => paid_out) + owners).toBe(paidOut);
  },
);
