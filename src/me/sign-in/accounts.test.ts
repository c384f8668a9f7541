/*
 * Goes through signing in, claiming a shop, signing out and deleting an account in a browser page,
 * by pressing buttons and filling fields as a person would. Before the tests run, the server side
 * and Me are installed; before each one a fresh town is made and the link to it started. The
 * outcome is read from the page and from SV and S, which the tests share, so a test that changes
 * the mode or SV by hand puts it back. Sheets fill in late, so most checks are retried with
 * vi.waitFor until they hold.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { readAccount, signedIn } from '../../server/account/account';
import { needAccount } from '../../server/account/need-account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { outbox } from '../../server/requests/outbox';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { v30View } from '../../shell/views/view-head';
import { go } from '../../shell/views/views';
import { installMe } from '../install';
import { xSetMode } from '../page/mode';

openWith(installServer, installMe);

let town: ReturnType<typeof freshTown>;
// A sheet left open by the test before would still have visible inputs, and field() would find
// those first, so it is closed before the new town starts.
beforeEach(async () => {
  closeSheet('sheet2');
  town = freshTown();
  await svInit();
});

/**
 * Finds the first visible input whose label or aria-label contains the given words, so 'Choose' is
 * enough for 'Choose a password'. The `!` hides that the result may be undefined; tests rely on
 * this when they wait for a field with toBeDefined or expect it to be missing.
 */
const field = (label: string): HTMLInputElement =>
  [...document.querySelectorAll('input')].find(
    input => input.checkVisibility() && `${input.labels?.[0]?.textContent}${input.ariaLabel}`.includes(label),
  )!;

/**
 * Setting `value` from a script fires no event, so the input event is sent by hand, and it bubbles
 * to reach listeners further up the page.
 */
const fill = (label: string, text: string): void => {
  field(label).value = text;
  field(label).dispatchEvent(new InputEvent('input', { bubbles: true }));
};
/** What the field itself says is wrong with it. */
const errorUnder = (label: string): string | null | undefined =>
  document.getElementById(field(label).getAttribute('aria-describedby') ?? '')?.textContent;

/** Whoever has signed in is greeted last, when the sheet for it has closed. */
async function enters(who: object): Promise<void> {
  // The toast is waited for, but the user is compared at once: by the time of the greeting SV.user
  // must be set. `who` may name just some of the user's fields.
  await vi.waitFor(() => expect(document.getElementById('toast')?.textContent).toMatch(/marhalo/i));
  expect(SV.user).toMatchObject(who);
}

/**
 * Signs in without any sheet, for tests about what comes afterwards: the town hands out a session,
 * and readAccount then fetches what belongs to it.
 */
async function signInAs(email: string): Promise<void> {
  signedIn(await town.as(email));
  await readAccount();
}

test('a guest signs in with a code by email and goes on with what they wanted', async () => {
  // needAccount answers false to a guest but keeps the call it was given. That S.tab becomes
  // 'mimi' near the end shows that the call was run after signing in.
  expect(needAccount(call('go', 'mimi'))).toBe(false);
  await press('Continue with email');
  await vi.waitFor(() => expect(field('Your email')).toBeDefined());
  fill('Your email', 'amina');
  await press('Email me a code');
  await vi.waitFor(() => expect(errorUnder('Your email')).toBe('Type your email address'));

  fill('Your email', 'new@zandrel.example');
  // Two presses at once, as from an impatient finger. The count at the end of the test expects a
  // single code to have been sent for them.
  const send = press('Email me a code');
  await Promise.all([send, press('Email me a code')]);
  // The town gives the code in its answer, and askCode puts it into the field, so the test can
  // read it there.
  await vi.waitFor(() => expect(field('Code').value).toMatch(/^\d{6}$/));
  const code = field('Code').value;
  // A wrong code must differ from the real one even if that happens to be 000000: for 123456 it
  // types 000000, for 000000 it types 111111.
  fill('Code', code === '000000' ? '111111' : '000000');
  await press('Sign in');
  await vi.waitFor(() => expect(errorUnder('Code')).toBe('That code is not right'));

  fill('Code', code);
  fill('Your name', 'Mwana Hamisi');
  await press('Sign in');
  await vi.waitFor(() => expect(S.tab).toBe('mimi'));
  expect(SV.user).toMatchObject({ email: 'new@zandrel.example', name: 'Mwana Hamisi' });
  const sent = (await town.received()).filter(
    ({ path, status }) => path === 'auth/email/code' && status === 200,
  );
  expect(sent).toHaveLength(1);
});

test('whoever wants to sign in as the signal comes back is let in without another tap', async () => {
  // The sheet is opened while SV.on is false and first says that accounts need a connection.
  // Nothing is pressed afterwards, so the ways to sign in must appear by themselves once the link
  // is back.
  SV.on = false;
  await run(call('openAccount', 'in'));
  expect(document.getElementById('sheet2Inner')).toHaveTextContent('Accounts work when you are online');
  await vi.waitFor(() =>
    expect(document.getElementById('sheet2Inner')).toHaveTextContent('Continue with email'),
  );
});

test('until the town has said who is signed in, Me shows whom the phone knew last, and offers a guest to sign in', async () => {
  const head = (): HTMLElement => document.getElementById('mimiBody')!;
  await signInAs('guest@zandrel.example');
  // With the token still there, the name last known is shown although SV.user is null; with an
  // empty token the same page offers to create an account.
  for (const [token, shown] of [
    [SV.token, 'Amina Yusuf'],
    ['', 'Create account'],
  ] as const) {
    // A promise that never settles holds the state between asking who is signed in and hearing the
    // answer for as long as the check takes.
    Object.assign(SV, { on: false, user: null, token, reading: new Promise(() => {}) });
    go('mimi');
    await vi.waitFor(() => expect(head()).toHaveTextContent(shown));
    expect(head()).not.toHaveTextContent('Offline');
  }
  SV.reading = null;
});

test('whoever finds the page ended when they come back from their mail is asked for the code', async () => {
  await run(call('v34Email'));
  fill('Your email', 'new@zandrel.example');
  await press('Email me a code');
  await vi.waitFor(() => expect(field('Code').value).toMatch(/^\d{6}$/));
  const code = field('Code').value;
  // The query makes this another address for the browser, so the module is evaluated a second time
  // and reads the stored code request at load, as after a reload. Its own imports are still the
  // shared ones.
  const reloaded = '/src/me/sign-in/email-code.ts?reloaded';
  const again = (await import(/* @vite-ignore */ reloaded)) as typeof import('./email-code');
  // Called on the new copy directly, since the first copy's `sentBefore` is null. The submit still
  // works because whether a code is awaited is read from the form itself, not from a module's
  // variable.
  again.v34Email();
  fill('Code', code);
  await press('Sign in');
  await enters({ email: 'new@zandrel.example' });
});

/**
 * Written as people write it at home; the account carries it as 254712000111, with the spaces gone
 * and the leading 0 replaced by 254. Typing +254712000111 must find the same account.
 */
const PHONE = '0712 000 111';
const PASSWORD = 'jahazi la usiku';

// A row holds the button that opens the way, the fields in the order in which their absence is
// reported, and the buttons to press once they are filled. The spaces in '1000 01' check that a
// code may be typed in groups.
test.each<[way: string, fields: Record<string, string>, ...buttons: string[]]>([
  ['Continue with phone', { 'Your phone number': PHONE }, 'Send the code', 'Sign in'],
  ['Claim my shop', { 'Your phone': PHONE, Code: '1000 01', Choose: PASSWORD }, 'Claim my shop'],
])('“%s” says what is missing and then signs in', async (way, fields, ...buttons) => {
  await run(call('openAccount', 'in'));
  await press(way);
  for (const [label, text] of Object.entries(fields)) {
    await vi.waitFor(() => expect(field(label)).toBeDefined());
    // Pressed while this field is still empty, so the message must stand under it and not under
    // one filled earlier. The pattern with a single space accepts any message of more than one
    // word.
    await press(buttons[0]!);
    await vi.waitFor(() => expect(errorUnder(label)).toMatch(/ /));
    fill(label, text);
  }
  for (const button of buttons) {
    await press(button);
    // After a button that is not the last, the code must have arrived before the next press. The
    // claim has one button, so it never waits here.
    if (button !== buttons.at(-1)) await vi.waitFor(() => expect(field('Code').value).toMatch(/^\d{6}$/));
  }
  await enters({ phone: '254712000111' });
});

test('an account made with a password opens again with it', async () => {
  await run(call('openAccount', 'up'));
  await vi.waitFor(() => expect(field('Your name')).toBeDefined());
  fill('Your name', 'Mwana Hamisi');
  fill('Phone or email', PHONE);
  fill('Password', PASSWORD);
  await press('Create account');
  // The other fields are filled by now: doAccount looks at the tick after them, so this message
  // could not appear earlier.
  await vi.waitFor(() => expect(errorUnder('I agree')).toContain('Please tick'));
  field('I agree').click();
  await press('Create account');
  await enters({ name: 'Mwana Hamisi' });
  await run(call('signOut'));
  expect(SV.user).toBeNull();

  await run(call('openAccount', 'pw'));
  await vi.waitFor(() => expect(field('Phone or email')).toBeDefined());
  fill('Phone or email', '+254712000111');
  // A wrong password first, which must be reported under the password field and leave the sheet
  // usable for the right one.
  fill('Password', 'jahazi la mchana');
  await press('Sign in');
  await vi.waitFor(() => expect(errorUnder('Password')).toContain('Wrong'));
  fill('Password', PASSWORD);
  await press('Sign in');
  await enters({ name: 'Mwana Hamisi' });
});

test('who signs in in the browser is signed in in the app', async () => {
  // Takes the place of the browser window that would open, so the test can read the address the
  // app sends it to. The 32 hex digits at its end are the 16 random bytes of the handoff.
  const opened = { location: { href: '' } };
  const open = vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  await run(call('socialStart'));
  const page = opened.location.href;
  expect(page).toMatch(/\/login\/\?handoff=[\da-f]{32}$/);
  const captain = (await town.as('captain@zandrel.example')).user;
  const digits = document.querySelector('.in-digits')!.textContent!;
  // Does what the person would do on the browser page: choose who they are and give the two digits
  // shown in the app. The app learns of it at its next question, up to 2.5 seconds later.
  await fetch(page, { method: 'POST', body: new URLSearchParams({ person: `${captain.id}`, digits }) });
  await enters(captain);
  open.mockRestore();
});

test('a passkey signs in without a code', async () => {
  const browser = cdp() as unknown as {
    send(method: string, given?: object): Promise<{ authenticatorId: string }>;
  };
  await browser.send('WebAuthn.enable');
  // Describes a virtual authenticator built into the device, added through the browser's debugging
  // protocol. It keeps the credential itself and confirms presence and identity unasked, so no
  // prompt waits for a person.
  const phone = { protocol: 'ctap2', transport: 'internal', hasResidentKey: true, hasUserVerification: true };
  const options = { ...phone, isUserVerified: true, automaticPresenceSimulation: true };
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', { options });

  await signInAs('guest@zandrel.example');
  await run(call('v42Settings'));
  await press('Add a passkey');
  await vi.waitFor(() => expect(document.querySelector('#pkList')?.textContent).toContain('Remove'));
  await run(call('signOut'));
  await run(call('openAccount'));
  await press('Use a passkey');
  await enters({ email: 'guest@zandrel.example' });

  await run(call('v42Settings'));
  // Removing takes two taps, the second on the button's changed text. It deletes the passkey at
  // the server while the authenticator keeps its own, which is why the next sign-in still gets an
  // answer from the device but is refused by the server.
  for (const text of ['Remove', 'Tap again to remove']) await press(text);
  await vi.waitFor(() => expect(document.querySelector('#pkList')?.textContent).not.toContain('Remove'));
  await run(call('signOut'));
  await run(call('openAccount'));
  await press('Use a passkey');
  await vi.waitFor(() => expect(document.getElementById('toast')?.textContent).toContain('not known here'));
  await browser.send('WebAuthn.removeVirtualAuthenticator', { authenticatorId });
});

test('each role finds its own tools under Me, and nobody else’s', async () => {
  const TOOLS = ['Saved', 'My listings', 'My vendors', 'Approve', 'Clean up'];
  // Other rows in the same groups are filtered out, so the comparison covers just the names in
  // TOOLS, in the order in which the page shows them.
  const rows = (): string[] =>
    [...document.querySelectorAll('#mimiBody .x-group .x-row b')]
      .map(row => row.textContent)
      .filter(name => TOOLS.includes(name));
  const roles: [email: string, business: string[]][] = [
    ['guest@zandrel.example', []],
    ['captain@zandrel.example', ['My listings']],
    ['field@zandrel.example', ['My vendors', 'Approve']],
    ['agent@zandrel.example', ['My vendors', 'Approve']],
    ['admin@zandrel.example', ['My vendors', 'Approve', 'Clean up']],
  ];
  for (const [email, business] of roles) {
    await signInAs(email);
    // In business mode the role's tools must stand there without 'Saved'; back in the personal
    // mode 'Saved' must be the one left. Ending in mode 0 also gives the next account the same
    // start.
    xSetMode(1);
    await vi.waitFor(() => expect(rows(), email).toEqual(business));
    xSetMode(0);
    expect(rows(), email).toEqual(['Saved']);
  }
});

test('the explore sheet greets a person by the first name, and in business mode the business', async () => {
  await signInAs('captain@zandrel.example');
  // Draws the explore page again and takes what follows the first comma and space of the greeting:
  // 'Hello, Amina' would give 'Amina'.
  const greeted = (): string | undefined => {
    go('ramani');
    return document.querySelector('.xs-hi p')?.textContent?.split(', ')[1];
  };
  expect(greeted()).toBe(SV.user!.name.split(' ')[0]);
  xSetMode(1);
  expect(greeted()).toBe(SV.shop!.name);
  xSetMode(0);
});

test('signing out and deleting the account leave nothing of the person on the phone', async () => {
  // Written before the keys are noted in `before`, so this one counts as belonging to the phone
  // and not as something the person left behind.
  storedText('qz322-all').set('1');
  await town.set({ qcards: [] });
  const before = Object.keys(localStorage);
  // Signing out comes first because the same guest must still exist for the second round, which
  // ends with the account deleted.
  const ways: [name: string, leave: () => Promise<void>][] = [
    [
      'sign out',
      async () => {
        go('mimi');
        await press('Sign out');
      },
    ],
    [
      'delete',
      async () => {
        // The request is dropped before it reaches the town, so the like stays in the outbox.
        // Deleting the account must clear this unsent request from storage too.
        await town.fail({ path: 'like', drop: 'before' });
        await api('POST', 'like', { k: 'item:1', on: true });
        expect(outbox()).toHaveLength(1);
        go('mimi');
        fill('Find a setting', 'privacy');
        await press('Privacy & your data');
        await press('Delete my account');
        await vi.waitFor(() => expect(field('Type DELETE')).toBeDefined());
        // Small letters must be refused, with the person still signed in; the word counts in
        // capitals alone.
        fill('Type DELETE', 'delete');
        await press('for good');
        await vi.waitFor(() => expect(errorUnder('Type DELETE')).toContain('capital letters'));
        expect(SV.user?.name).toBe('Amina Yusuf');
        fill('Type DELETE', 'DELETE');
        await press('for good');
      },
    ],
  ];
  for (const [name, leave] of ways) {
    await signInAs('guest@zandrel.example');
    // Orders and a followed shop give the phone something personal to forget. The follow may fail
    // without ending the test.
    await api('GET', 'orders');
    await api('POST', 'follow/zandrel-house').catch(() => {});
    await leave();
    await vi.waitFor(() => expect(SV.user, name).toBeNull());
    expect(SV, name).toMatchObject({ token: '', shop: null, shops: [], following: [], agent: false });
    await vi.waitFor(() =>
      expect(
        Object.keys(localStorage).filter(key => !before.includes(key)),
        name,
      ).toEqual([]),
    );
  }
  // The same address now opens a new account with an empty name, where the old one was called
  // Amina Yusuf.
  const again = await town.as('guest@zandrel.example');
  expect(again.user.name).toBe('');
});

test('whoever is signed in claims their shop from Me with its code alone, and keeps their account', async () => {
  await signInAs('guest@zandrel.example');
  const { id } = SV.user!;
  go('mimi');
  // As a guest, and where they would sell.
  for (const mode of [1, 0] as const) {
    // The offer to claim must stand in both modes. The loop ends in mode 0, and the claim is made
    // from there.
    await run(call('xSetMode', mode));
    await vi.waitFor(() => expect(document.querySelector('.me-claim')).toHaveTextContent('Claim my shop'));
  }
  await press('Claim my shop');
  // With somebody signed in, claimSheet leaves out the phone and password fields, so field() must
  // find the code and no phone.
  await vi.waitFor(() =>
    expect([field('Code'), field('Your phone')]).toEqual([expect.anything(), undefined]),
  );
  // So it is read out to them.
  fill('Code', '100 001');
  await press('Claim my shop');
  await vi.waitFor(() => expect(SV.shop).not.toBeNull());
  // The same id as before shows that the shop was joined to the existing account instead of a new
  // one.
  expect(SV.user!.id).toBe(id);
});

test('back leads to no page of somebody who has signed out', async () => {
  await signInAs('guest@zandrel.example');
  go('mimi');
  // Puts a personal page into the history between two visits to Me. After signing out, one step
  // back must land on 'ramani' and not on that page.
  v30View('own', 'My trips');
  go('mimi');
  await run(call('signOut'));
  qzBack();
  expect(S.tab).toBe('ramani');
});
