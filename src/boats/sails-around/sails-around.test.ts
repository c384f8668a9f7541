/*
 * Tests the sails of a guest against a test town: the row on the boats page, the saved sails, the
 * host's list of names and the text sent with a link. Each test begins with a new town and guest,
 * no saved sails and closed sheets, and most steps go through the same operations and buttons that
 * the page uses.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { installExplore } from '../../explore/install';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { installBoats } from '../install';
import { k23D } from '../sails/days';
import { k23Open } from '../sails/sail-sheet';
import { savedSails } from '../sails/saved';
import { K23 } from '../sails/state';
import type { Sail } from '../sails/types';
import { inviteText, k23Invite } from './invitation';
import { k23Save, k23Saved } from './saved-sails';

type Buying = Awaited<ReturnType<typeof guestWithCart>>;
let town: Buying['town'];
let guest: Buying['guest'];

beforeAll(() => {
  openMarket();
  installExplore();
  installBoats();
});

beforeEach(async () => {
  ({ town, guest } = await guestWithCart());
  savedSails.remove();
  closeSheet('sheet2');
  closeSheet();
});

/**
 * Starts a private lunch sail for tomorrow on the server; what a test passes in replaces these
 * values, because it is spread last.
 */
const start = (more: object): Promise<Sail> =>
  guest.ask('POST', 'sails', {
    kind: 'lunch',
    day: k23D(1),
    at: '11:30',
    jetty: 'Shela jetty',
    mode: 'private',
    my_seats: 2,
    ...more,
  }) as Promise<Sail>;

test('the Boats page shows the sails of today, and one of them opens', async () => {
  const { sails } = (await (await fetch(`${SV.base}/test/town`)).json()) as { sails: Sail[] };
  const one = sails.find(({ day, sample }) => day === k23D(1) && !sample)!;
  // A real sail of tomorrow is moved to today and given a jetty of its own, by which its card can
  // be found and pressed below.
  await town.set({ sails: [{ ...one, day: k23D(0), jetty: 'Ras Kitau' }] });
  await run(call('v341Home', 'boats'));
  await seen('Sailing today');
  // Between time and jetty may stand how long it is until then.
  await press('Ras Kitau');
  await seen('Seats your friends do not take stay open to others');
  expect(K23).toMatchObject({ kind: one.kind, day: k23D(0) });
});

test('twenty sails are kept, the newest first, until their day has passed', async () => {
  const old = (n: number, day: string) =>
    ({
      token: `old${n}`,
      kind: 'sunset',
      title: 'Sunset sail',
      day,
      at: `1${n % 10}:00`,
      jetty: 'X',
    }) as const;
  // One sail of yesterday and twenty still ahead. Saving one more puts it first, drops the one
  // that is over and pushes out old19, so twenty remain and old18 is the last.
  savedSails.set([old(99, k23D(-1)), ...Array.from({ length: 20 }, (_, n) => old(n, k23D(2)))]);
  const sail = await start({});
  await k23Open(sail.token, sail);
  k23Save(sail.token);
  const tokens = savedSails.get().map(({ token }) => token);
  expect([tokens.length, tokens[0], tokens.at(-1)]).toEqual([20, sail.token, 'old18']);
  // Saving the same sail a second time takes it out again, which leaves nineteen.
  k23Save(sail.token);
  expect(savedSails.get()).toHaveLength(19);
  savedSails.set([old(99, k23D(-1))]);
  k23Saved();
  await seen('Nothing saved yet. Open a sail and tap Save.');
});

test('names that are added quickly are all kept, and only the host has them', async () => {
  const sail = await start({});
  await k23Open(sail.token, sail);
  await run(call('k23Invite', sail.token));
  const field = document.querySelector<HTMLInputElement>('[name="hope"]')!;
  // The three are submitted without waiting in between, so the second name has to wait for the
  // first in the queue. The blank one is trimmed to nothing and never sent.
  for (const name of ['Amina', ' ', 'Juma']) {
    field.value = name;
    // Unlike submit(), requestSubmit() fires the submit event, on which the form's operation
    // hangs.
    field.form!.requestSubmit();
  }
  await vi.waitFor(() => expect(K23.one!.hoped).toEqual(['Amina', 'Juma']));
  await press('Remove Amina');
  await vi.waitFor(() => expect(K23.one!.hoped).toEqual(['Juma']));
  // Another account reads the same sail from the server, and the list must be absent from the
  // answer, not merely hidden on the page.
  const friend = await town.as('field@zandrel.example');
  expect(await friend.ask('GET', `sails/${sail.token}`)).not.toHaveProperty('hoped');
  K23.one = { ...sail, host: false };
  // Needs no await: the sail in K23.one has this token, so nothing is fetched and the sheet is
  // drawn before the call returns.
  k23Invite(sail.token);
  expect(document.querySelector('[name="hope"]')).toBeNull();
});

test.each([
  [
    { title: 'Sunset sail', day: k23D(1), at: '16:45', jetty: 'Shela jetty' },
    `Sunset sail · ${nice(k23D(1))} 16:45 from Shela jetty. Take your seat:`,
  ],
  [{}, `A sail · ${nice(k23D(0))} from Zandrel. Take your seat:`],
])('%o is sent on as "%s"', (sail, text) => expect(inviteText(sail)).toBe(text));
