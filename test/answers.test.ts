/*
 * Checks screens against answers written out by hand. A test opens a fresh town, signs somebody in
 * and lays a mock over window.fetch that replies to the listed requests and lets the others
 * through to the town. Then it runs an operation, waits until the page's text holds what is
 * expected, and may press buttons and read again. The mock has to be in place before the operation
 * runs, because what the screen asks for must already find its answer. What was sent to the listed
 * requests is kept, so that a test can look at the body too.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { installHire } from '../src/hire/install';
import { installMarket } from '../src/market/install';
import { installPlaces } from '../src/places/install';
import { signedIn } from '../src/server/account/account';
import { installServer } from '../src/server/install';
import { api } from '../src/server/requests/api';
import { SV } from '../src/server/state';
import { type Action, call, run } from '../src/shell/operations-table';
import { removePanel } from '../src/shell/panel/panel';
import { installStaff } from '../src/staff/install';
import { installWizard } from '../src/wizard/install';
import type { ListingDraft } from '../src/wizard/types';
import { openWith, press } from './frame';
import { freshTown } from './town';

openWith(installServer, installPlaces, installHire, installMarket, installStaff, installWizard);
// Puts the browser's own functions back, so that the next townThatSays does not take the last
// test's mock for the fetch it falls back on.
afterEach(() => {
  vi.restoreAllMocks();
  removePanel();
});

/** Opens a town whose server gives these answers, and no word more; gives what it was sent. */
async function townThatSays(answers: Record<string, unknown>, email = 'admin@zandrel.example') {
  const town = freshTown();
  signedIn(await town.as(email));
  SV.on = true;
  const sent: Record<string, unknown> = {};
  // Taken before the spy is laid over it. Read inside the mock, window.fetch would be the mock
  // itself, and a request without a listed answer would call itself without end.
  const { fetch } = window;
  vi.spyOn(window, 'fetch').mockImplementation(async (address, init) => {
    // A time in the address only keeps the browser from waiting for what is being sent there.
    const path = (String(address).split('/api/')[1] ?? '').replace(/\?t=\d+$/, '');
    // Method and path make the key: a plain fetch of /api/work/catalog?t=123 is looked up as 'GET
    // work/catalog'. Any other query stays part of the key.
    const asked = `${init?.method ?? 'GET'} ${path}`;
    // Asks whether the key is there, not whether its answer is truthy: 'GET me/work': null is an
    // answer, and goes out as JSON null.
    if (!(asked in answers)) return fetch(address, init);
    sent[asked] = init?.body && JSON.parse(String(init.body));
    return Response.json(answers[asked]);
  });
  // The caller gets this object while it is still empty; it fills as requests come. A second
  // request with the same key overwrites the first.
  return sent;
}

/**
 * Runs of white space become one space, so an expected text may reach across elements that stand
 * on separate lines.
 */
const page = (): string => document.body.innerText.replace(/\s+/g, ' ');
/**
 * Every try reads the page anew, and the texts must all be there in the same try.
 */
const reads = (...texts: string[]) =>
  vi.waitFor(() => {
    for (const text of texts) expect(page()).toContain(text);
  });

const CATALOG = {
  roles: [
    {
      key: 'cook',
      label: 'Cook',
      group: 'At home',
      needs: ['food'],
      fields: [{ k: 'd1', l: 'Which dishes?', t: 'multi', o: ['Fish'], req: true }],
    },
  ],
  langs: ['English'],
  areas: ['Shela'],
  docs: { id_front: 'ID card' },
};
/**
 * The fee stands only in the quote here. The case below lists this delivery under mine and expects
 * KES 450, and a copy with its own fee of 300 under open, where KES 300 is expected: a delivery's
 * own fee goes before the quoted one.
 */
const DELIVERY = {
  code: 'QD7',
  when: '2027-03-04 16:30:00',
  drop: { text: 'Blue door' },
  stops: 1,
  quote: { fee: 450, to: 'Shela', parts: [{ label: 'Boat across' }] },
  items: [{ title: 'Basket', from: '', pname: 'Duka la Saida', pickup_code: 'P42', picked: false }],
};
const TODAY = {
  bookings_today: 3,
  money_today: 900,
  failed_today: 0,
  waiting_payment: 0,
  not_confirmed: 0,
  chats_unanswered: 0,
  approvals: 0,
  reports_new: 0,
  holds: 2,
  refunds_week: 0,
  mpesa_mode: 'live',
  sms_on: true,
  push_on: false,
  payout_auto: false,
  cron_last: null,
  backup_last: null,
  backup_ok: null,
};
/**
 * Paid, not on hold and without a refund so far: in this state the case below expects a part
 * refund to be offered.
 */
const CASE = {
  order: {
    code: 'QZ7',
    item: { title: 'Sunset sail' },
    amount: 4000,
    client: { name: 'Ann', phone: '254700' },
    provider: { name: 'Sandbank' },
    status: 'paid',
    receipt: 'RCT1',
    hold: false,
    hold_reason: '',
    voucher_amt: 0,
    points_used: 0,
    donation: 0,
  },
  refunds: [],
  chat: [],
};

// A row holds its title, the answers, the operation, the texts to read first, and then any number
// of taps. A tap is a button followed by the texts expected after it. ['Remove all samples'] names
// no text, so nothing is waited for before 'Remove every sample' is pressed.
test.each<[string, Record<string, unknown>, Action, string[], ...string[][]]>([
  [
    'the questions about a trade have words',
    { 'GET work/catalog': CATALOG, 'GET me/work': { id: 7, roles: ['cook'], avail: { days: ['Mon'] } } },
    call('v328Work'),
    ['What work do you do?'],
    ['3. Your skills', 'Which dishes? *'],
  ],
  [
    'somebody without a work profile begins one',
    { 'GET work/catalog': CATALOG, 'GET me/work': null },
    call('v328Work'),
    ['Status: Not sent yet', 'Cook'],
  ],
  [
    'earnings come by months that have names',
    {
      'GET me/work/earnings': {
        months: { 'March 2027': 5200 },
        entries: [{ id: null, day: '2027-03-04', what: 'Dinner', amount: 5200 }],
        chama: 'https://zandrel.example/chama',
      },
    },
    call('v329Earn'),
    ['March 2027', 'KES 5,200', 'Dinner'],
  ],
  [
    'a delivery costs what was quoted, and is collected from its business',
    { 'GET work/deliveries': { member: true, done: 2, mine: [DELIVERY], open: [{ ...DELIVERY, fee: 300 }] } },
    call('qzwCarry'),
    [
      'KES 0 to be paid',
      'QD7 · KES 450 · ',
      ', 16:30',
      'To: Shela, Blue door · 1 pickup',
      'Boat across',
      'Collect Basket from Duka la Saida',
      'QD7 · KES 300',
    ],
  ],
  ['the office sees its day', { 'GET team/today': TODAY }, call('v7Panel'), ['Payouts on hold', 'live']],
  [
    'a case is asked for by its code',
    { 'GET team/today': TODAY },
    call('v3Case'),
    ['Everything about one booking'],
  ],
  [
    'money of a case can go back',
    { 'GET team/orders/QZ7/case': CASE },
    call('v3Case', 'QZ7'),
    ['Sunset sail', 'RCT1', 'Part refund', 'Amount (KES)'],
  ],
  [
    'samples are counted as they go',
    {
      'GET team/samples': { businesses: 4, people: 3 },
      'POST team/samples': { businesses_removed: 4, people_removed: 3 },
    },
    call('v3Samples'),
    ['Now in the app'],
    ['Remove all samples'],
    ['Remove every sample', 'Removed 4 businesses and 3 people'],
  ],
])('%s', async (_, answers, opens, texts, ...taps) => {
  await townThatSays(answers);
  await run(opens);
  await reads(...texts);
  for (const [button, ...then] of taps) {
    await press(button!);
    await reads(...then);
  }
});

test('what a server has filled in from photos is its answer’s listing, without a word about it', async () => {
  // Starts empty because the draft's id is known only once the town has made it. The mock looks
  // into this same object at each request, so answers added later count as well.
  const answers: Record<string, unknown> = {};
  const sent = await townThatSays(answers, 'captain@zandrel.example');
  const made = await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.groceries' });
  const draft = { ...made, photos: ['/uploads/label-flour.webp'] };
  answers[`GET wiz/items/${draft.id}`] = draft;
  const reading = `POST wiz/items/${draft.id}/ai-photo`;
  // The GET above goes on giving the draft as it was made, so the title read at the end has to
  // come from the item in this answer.
  answers[reading] = { item: { ...draft, title: 'Wheat flour' }, questions: ['The price'], price_low: 1500 };
  await run(call('qzwOpen', { id: draft.id, step: 2 }));
  await press('Fill it from the photos');
  await reads(
    'Filled from the photos — check each step.',
    'KES 1,500 (a guide only)',
    'Still to add: The price',
  );
  expect(document.querySelector<HTMLInputElement>('[name="title"]')!.value).toBe('Wheat flour');
  expect(sent[reading]).toEqual({ apply: 1 });
});
