/*
 * Drives the team's screens against a test town by pressing buttons and reading the page, then
 * checks which requests the town received. Each test signs in through `as`, which makes a fresh
 * town, so its decisions do not count in the next one. Taps return before their requests are
 * settled, so nearly every step waits for a text or a class to appear. Within a test the order
 * matters, since later counts rest on earlier decisions.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { NO_ANSWER } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installWizard } from '../../wizard/install';
import { installStaff } from '../install';

openWith(installServer, installPlaces, installStaff, installWizard);

/**
 * Signs somebody in by setting the token before `svInit` runs. `sent` lists the POST requests
 * below `team/` with their status, and puts N for the first number in the path:
 * `team/items/12/status` becomes `team/items/N/status`, so expectations do not depend on ids.
 */
async function as(name: string) {
  const town = freshTown();
  SV.token = (await town.as(`${name}@zandrel.example`)).token;
  await svInit();
  const sent = async () =>
    (await town.received())
      .filter(({ method, path }) => method === 'POST' && path.startsWith('team/'))
      .map(({ path, body }) => [path.replace(/\d+/, 'N'), JSON.parse(body!).status]);
  return { sent, town };
}

const reads = (text: string) =>
  vi.waitFor(() => expect(document.body.innerText, text).toContain(text), 10_000);

/** A card that is not in view shows no text yet, but has it. */
const cardOf = (name: string): HTMLElement =>
  [...document.querySelectorAll<HTMLElement>('.ap-c')].find(card => card.textContent.includes(name))!;

/** Taps a button of a card and waits until it is settled. */
async function decide(name: string, ...taps: string[]): Promise<void> {
  await vi.waitFor(() => expect(cardOf(name), name).toBeTruthy(), 10_000);
  // The card is looked up anew for each tap. The aria-label goes before the visible text, which is
  // how the button that shows only a cross is found as Refuse. A second entry in `taps` is the
  // question that the first tap brings up.
  for (const tap of taps)
    [...cardOf(name).querySelectorAll('button')]
      .find(button => (button.ariaLabel ?? button.innerText).startsWith(tap))!
      .click();
  await vi.waitFor(() => expect(cardOf(name).matches('.done'), name).toBe(true), 10_000);
}

const found = (title: string): boolean => DB.items.some(item => item.name === title);

// Seven things wait at first. Six are decided about before the list is opened again, which leaves
// 7 - 6 = 1, the first-aid pouch.
test('a field agent approves what is new and guests find it; a stay with few photos takes two taps', async () => {
  const { sent } = await as('field');
  await run(call('xTeam'));
  await reads('Waiting for approval · 7');
  expect(cardOf('neem tree').textContent).toContain('needs 2 more photos');
  await decide('Warm halwa', 'Approve');
  await reads('guests see it once its business is live');
  // An approved listing stays out of the catalogue as long as its business is not live. Approving
  // the business two lines further down brings it in.
  expect(found('Warm halwa with bitter coffee')).toBe(false);
  await decide('Halwa ya Hadija', 'Approve');
  await vi.waitFor(() => expect(found('Warm halwa with bitter coffee')).toBe(true), 10_000);
  expect(cardOf('Warm halwa').textContent).toContain('its shop is live now');
  // This stay has 3 photos and its card asks for 2 more, so the first tap only asks and the second
  // one sends.
  await decide('neem tree', 'Approve', 'Approve with 3?');
  // What is decided about can be looked at first.
  await press('Open Polepole');
  await reads('Home jetty');
  await run(call('closeSheet', 'sheet2'));
  await press('Open House number');
  await vi.waitFor(() => expect(document.getElementById('qzw')?.textContent).toContain('House number'));
  await run(call('qzwClose'));
  for (const name of ['House number', 'Quiet Paddles', 'Polepole'])
    await decide(name, 'Refuse', 'Refuse it?');
  // In the order of the decisions. The first tap on the neem tree left no request, and a refusal
  // has its own word for each kind: hidden for a listing, suspended for a business or a boat.
  expect(await sent()).toEqual([
    ['team/items/N/status', 'live'],
    ['team/providers/N/status', 'live'],
    ['team/items/N/status', 'live'],
    ['team/items/N/status', 'hidden'],
    ['team/providers/N/status', 'suspended'],
    ['team/boats/N/status', 'suspended'],
  ]);
  await run(call('xTeam'));
  await reads('Waiting for approval · 1');
  await decide('First-aid pouch', 'Refuse', 'Refuse it?');
  await press('Undo');
  // Undo sets the status to pending and draws the list again, so the card comes back without its
  // done class and can be approved.
  await vi.waitFor(() => expect(cardOf('First-aid pouch').matches('.done')).toBe(false));
  await decide('First-aid pouch', 'Approve');
  await run(call('xTeam'));
  await reads('Nothing waiting');
});

test('the super admin makes an admin; a refusal keeps what was typed', async () => {
  await as('super');
  await run(call('xAdmins'));
  // This same element is filled in again after the refusal, so the second press only works if the
  // form was not drawn anew in between.
  const phone = document.querySelector<HTMLInputElement>('#sheet [name="phone"]')!;
  phone.value = '0711 111 111';
  await press('Make admin');
  await reads('Nobody with this phone number has signed in yet');
  phone.value = '0700 000 004';
  await press('Make admin');
  await reads('Fatma Shee is now an admin');
  await run(call('xAdmins'));
  document.querySelector<HTMLInputElement>('#sheet [name="phone"]')!.value = '0700 000 004';
  await press('Remove admin');
  await reads('Fatma Shee is now an agent');
});

test('an SMS alert says how many phones it reached, and goes out once though its answer was lost', async () => {
  const { town } = await as('agent');
  // The town handles the first sending but its answer is lost, so the page cannot know that the
  // message went out.
  await town.fail({ path: 'team/broadcast', method: 'POST', drop: 'after', times: 1 });
  for (const [topic, told] of [
    ['fish', 'Sent to 2 phones'],
    ['boats', 'Sent to 1 phone'],
  ] as const) {
    // The number of phones is in the question once it is read.
    const before = (await town.received()).length;
    await run(call('xTeamAlert'));
    // Looks only at requests made since `before`; otherwise those of the first round would end the
    // wait in the second.
    await vi.waitFor(async () =>
      expect((await town.received()).slice(before).map(({ path }) => path)).toContain('team/broadcast'),
    );
    document.querySelector<HTMLSelectElement>('#sheet select')!.value = topic;
    document.querySelector<HTMLTextAreaElement>('#sheet textarea')!.value = 'Changu wamefika';
    const send = async () => {
      for (const tap of ['Send', 'Send it to']) await press(tap);
    };
    await send();
    if (topic === 'fish') {
      // Only the first round loses its answer. The same form is then sent again and has to report
      // the 2 phones as if nothing had happened.
      await reads(NO_ANSWER);
      await send();
    }
    await reads(told);
  }
  // Exactly one request is a repeat: the second sending about fish. The one about boats is a new
  // message and must not count as one.
  const again = (await town.received()).filter(one => one.path === 'team/broadcast' && one.again);
  expect(again).toHaveLength(1);
});
