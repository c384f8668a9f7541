/*
 * Runs the Me tab in a real browser against a town that is set up once for the whole file, with
 * the parts of the app installed first. Most cases go through look, which signs somebody in, picks
 * the side and draws the page, and then read the visible rows with rows and title. The town, the
 * account, the side and the language are shared, so a case leaves its traces for those after it,
 * and look sets the person and the side anew each time.
 */
import { beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installAdverts } from '../../adverts/install';
import { installBoats } from '../../boats/install';
import { installBusiness } from '../../business/install';
import { installCommunity } from '../../community/install';
import { installConditions } from '../../conditions/install';
import { installDiscover } from '../../discover/install';
import { installExplore } from '../../explore/install';
import { installHire } from '../../hire/install';
import { setLang } from '../../lang/choice';
import { installLang } from '../../lang/install';
import { installMap } from '../../map/install';
import { installMarket } from '../../market/install';
import { installPlaces } from '../../places/install';
import { installPlan } from '../../plan/install';
import { clearAccount, enter } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { actionsOf, call, isHere, prepare, run } from '../../shell/operations-table';
import { installStaff } from '../../staff/install';
import { installTown } from '../../town/install';
import { installWizard } from '../../wizard/install';
import { mode } from '../business-mode';
import { installMe } from '../install';
import { everyTool } from './every-tool';

/** The first one reads the whole app. */
const LONG = 60_000;

/**
 * Filled in beforeAll and shared by the tests, so shops and hires put into it stay there for later
 * cases.
 */
let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  openWith(
    ...[installLang, installServer, installMap, installTown, installPlaces, installMarket, installExplore],
    ...[installDiscover, installBoats, installMe, installCommunity, installConditions, installPlan],
    ...[installBusiness, installHire, installWizard, installStaff, installAdverts],
  );
  town = freshTown();
  await svInit();
  localStorage.setItem('qz322-all', '1');
});

/** What waits for the team is a list of its own over the tools. */
const rows = (): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>('#mimiBody :not(.tw-r) > .x-row')].filter(row =>
    row.checkVisibility(),
  );
const title = (row: HTMLElement): string => row.querySelector('b')!.innerText;

/**
 * An empty name stands for a visitor without an account. The side has to be set before the
 * drawing, because the page chooses its groups by it.
 */
async function look(who: string, side: 'guest' | 'biz'): Promise<void> {
  if (who) await enter(await town.as(`${who}@zandrel.example`));
  else clearAccount();
  mode.set(side);
  await run(call('go', 'mimi'));
  await run(call('renderMimi'));
}

test.each([
  ['a visitor', '', 'guest'],
  ['a guest', 'guest', 'guest'],
  ['the owner of a business', 'captain', 'biz'],
  ['a field agent', 'field', 'biz'],
  ['a super admin', 'super', 'biz'],
] as const)(
  'every tool that %s finds under Me is there once, and opens',
  async (_, who, side) => {
    await look(who, side);
    // A closed fold hides its rows from checkVisibility, so rows would miss them unless each fold
    // is opened first.
    for (const group of document.querySelectorAll<HTMLElement>('.me-fold:not([open]) summary')) group.click();
    const titles = rows().map(title);
    const actions = rows().map(row => actionsOf(row));
    // Guards the checks below, which would pass on a page without rows.
    expect(titles.length).toBeGreaterThan(15);
    expect(new Set(titles).size).toBe(titles.length);
    // A page of the web dashboard serves several jobs.
    const own = actions.map(action => JSON.stringify(action)).filter(action => !action.includes('v311Dash'));
    // Compared as text, since two arrays with the same content are still two members of a Set.
    // Arguments count too: v30Saved alone and v30Saved with 'vendor' are different tools.
    expect(new Set(own).size).toBe(own.length);
    for (const action of actions) {
      // Nothing is run here. A tool counts as opening when isHere agrees once prepare has
      // finished, and the message names the action that failed.
      await prepare(action);
      expect(isHere(action), JSON.stringify(action)).toBe(true);
    }
  },
  LONG,
);

test.each([
  ['field', ['v3EssEdit', 'v34Levels', 'teamStandstill', 'v3Samples']],
  ['agent', ['v3EssEdit', 'v34Levels']],
])('what the town refuses a %s agent is not offered to them', async (who, refused) => {
  await look(who, 'biz');
  // Reads the list behind the page, not the drawn rows. A row may be a falsy gap, which is passed
  // through instead of being asked for its action.
  const offered = everyTool().flatMap(({ rows }) => rows.map(one => one && String(one.action[0])));
  // Shows that the list holds tools at all; without it the next check would pass on an empty one.
  expect(offered).toContain('v3FieldIn');
  // Comparing the leftovers with an empty list makes a failure print the names that are still
  // offered.
  expect(refused.filter(name => offered.includes(name))).toEqual([]);
});

// Each search is the typed text, then '>', then the title that must turn up, in the order English,
// Swahili, German. For the guest, 'Spargruppe>Chama' stands third, so it is typed in German and
// has to find 'Chama'.
test.each([
  ['a visitor', '', 'guest', 'sunset>Sunset spots', 'mikoko>Panda mikoko', 'Trinkgeld>Trinkgeld-Ratgeber'],
  ['a guest', 'guest', 'guest', 'boat pass>Boat Pass', 'namba ya>Namba ya simu', 'Spargruppe>Chama'],
  // What belongs to guests is found from the side of businesses too.
  [
    'an owner',
    'captain',
    'biz',
    'catch>Post today’s catch',
    'swala>Nyakati za sala',
    'Abonnenten>SMS an meine Abonnenten',
  ],
  ['a field agent', 'field', 'biz', 'approve>Approve', 'maulidi>Matukio', 'Inhalte>Alle Inhalte'],
  [
    'an agent',
    'agent',
    'biz',
    'gaps>Fill the gaps',
    'huduma kwa>Huduma kwa wateja',
    'entgangene>Entgangene Verkäufe',
  ],
  [
    'an admin',
    'admin',
    'biz',
    'refund>Case file',
    'zilizochelewa>Taarifa ya ndege',
    'verspätete>Flugmeldung',
  ],
  ['a super admin', 'super', 'biz', 'admins>Admins', 'mipango>Maombi ya mipango', 'Notruf>Notrufnummern'],
] as const)(
  '%s finds tools by searching, in three languages',
  async (_, who, side, ...searches) => {
    await look(who, side);
    for (const [at, language] of ['en', 'sw', 'de'].entries()) {
      const [typed, found] = searches[at]!.split('>');
      // The language changes before the page is drawn, so that the titles come out in it.
      await setLang(language);
      await run(call('renderMimi'));
      await page.getByRole('searchbox').fill(typed!);
      await expect.poll(() => rows().map(title)).toContain(found);
    }
    // Later tests look for English titles such as 'Tipping guide'.
    await setLang('en');
  },
  LONG,
);

test(
  'what somebody looks for stays under their thumb when the page is drawn anew',
  async () => {
    await look('guest', 'guest');
    const box = page.getByRole('searchbox');
    await box.fill('tip');
    await expect.poll(() => rows().map(title)).toContain('Tipping guide');
    const found = rows().map(title);
    await run(call('renderMimi'));
    await expect.element(box).toHaveFocus();
    // The keys go to whatever has the focus. The box reads 'tipping' only if focus, text and the
    // caret behind 'tip' all outlived the drawing.
    await userEvent.keyboard('ping');
    await expect.element(box).toHaveValue('tipping');
    // A longer word may narrow the list but never add to it: each row left must have been among
    // those found for 'tip'.
    expect(found).toEqual(expect.arrayContaining(rows().map(title)));
    expect(rows().map(title)).toContain('Tipping guide');
  },
  LONG,
);

test.each([
  ['transport', 'guest', ['Captains: my boats & rides', 'Fleet', 'Sails to take']],
  ['shop', 'visitor', ['Stock & prices']],
])(
  'who has just opened a business for %s finds its tools on the page itself',
  async (category, person, tools) => {
    const who = await town.as(`${person}@zandrel.example`);
    const shop = { name: `Omar ${category}`, category, phone: '0712345678', area: 'Shela' };
    // The shop is opened before look signs the person in and draws the page.
    await who.ask('POST', 'quick-business', shop);
    await look(person, 'biz');
    // Rows inside a fold do not count, even when visible; the tools must stand on the page itself.
    const open = rows().filter(row => !row.closest('.me-fold'));
    expect(open.map(title)).toEqual(expect.arrayContaining(tools));
  },
);

test(
  'whoever is hired for today, or asked for it, finds that first on the page, and nobody else does',
  async () => {
    const worker = 1613;
    // One day from today, so the hire covers just the day on which the test runs.
    const hire = { code: 'H1', person: 1001, service: 'babysitter', worker, date_from: townDay(), days: 1 };
    const more = { status: 'confirmed', hours: '', place: 'Blue door', note: '', phone: '254712345678' };
    const reply = { kes: 1500, time: '18:00', note: '', by: '' };
    const evening = { ...hire, ...more, reply, made: 1, by_hand: true, est_kes: null };
    // Two confirmed hires, at 07:00 and 18:00, make the '(2)' in the title. The third is new and
    // has no reply, so it belongs to the row that waits for an answer.
    const morning = { ...evening, code: 'H0', reply: { ...reply, time: '07:00' } };
    const asked = { ...evening, code: 'H2', status: 'new', reply: null, hours: '23:00', made: clock.now() };
    await town.set({ hires: [morning, evening, asked], playing: { host: 'silent' } });
    await look('visitor', 'guest');
    // A function and not a list, so that each poll reads the page again.
    const titles = () => rows().map(title);
    expect(titles()).not.toContain('Promised for today (2)');
    await look('nanny', 'guest');
    await expect.poll(titles).toContain('Promised for today (2)');
    // What comes first stands first.
    expect(titles().slice(0, 2)).toEqual(['Promised for today (2)', 'A guest waits for your answer']);
    // The request is for 23:00, and its row must name 22:00, an hour earlier.
    expect(rows()[1]!.textContent).toContain('Before 22:00');
    const promised = rows().find(row => title(row).startsWith('Promised'))!;
    expect(promised.textContent).toContain('18:00');
    promised.click();
    await expect.poll(() => document.querySelector('.pr-l')?.textContent).toContain('Blue door');
  },
  LONG,
);
