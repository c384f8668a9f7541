/*
 * Runs the problems sheet against a test town: requests made as guests and others fill it, then
 * the team opens it and its text is compared. What the sheet offers depends on who is signed in,
 * so the account is switched before v35Problems draws.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { installStaff } from '../install';
import { v35Problems } from './problems';

openWith(installServer, installStaff);

/**
 * Looks the element up at each call, so that waitFor sees the sheet after it has been drawn again.
 */
const text = (): string => document.getElementById('sheetInner')!.innerText;

// Three errors go in under two messages, so the heading says (2) and the rows ×2 and ×1.
test('the team reads what people told and what broke on their phones; an admin empties the errors', async () => {
  const town = freshTown();
  await svInit();
  const guest = await town.as('guest@zandrel.example');
  await guest.ask('POST', 'feedback', { kind: 'idea', text: 'Read the tides aloud' });
  for (const m of ['No such boat', 'Lost sail', 'No such boat']) await guest.ask('POST', 'log/err', { m });

  signedIn(await town.as('agent@zandrel.example'));
  await v35Problems();
  expect(text()).toMatch(
    /\(1 open\).*Idea · Amina Yusuf.*Read the tides aloud.*\(2\).*×2 No such boat.*×1 Lost sail/s,
  );
  expect(text()).not.toContain('Clear the error list');
  await press('Done');
  await vi.waitFor(() => expect(text()).toContain('(0 open)'));

  // The first press only arms the button and changes its words, so the second has to look for the
  // new ones.
  signedIn(await town.as('admin@zandrel.example'));
  await v35Problems();
  for (const text of ['Clear the error list', 'Tap again to delete']) await press(text);
  await vi.waitFor(() => expect(text()).toContain('No errors recorded'));
});

// The plan is handed to the team twice but counts once: with the creator's application that makes
// 2 open.
test('what people ask of the team stands there with their words, until somebody has seen to it', async () => {
  const town = freshTown();
  await svInit();
  const guest = await town.as('guest@zandrel.example');
  const creator = { name: 'Amina', links: ['@amina'], niche: 'Food', audience: '12k', about: 'I cook' };
  await (await town.as('nanny@zandrel.example')).ask('POST', 'creators/apply', creator);
  const data = { days: [], extras: ['cook'], more: 'A cake for her' };
  const { token } = (await guest.ask('POST', 'plans', { title: 'Ours', data })) as { token: string };
  for (let twice = 0; twice < 2; twice++) await guest.ask('POST', `plans/${token}/agent`);

  signedIn(await town.as('agent@zandrel.example'));
  await v35Problems();
  expect(text()).toMatch(/\(2 open\).*cook.*A cake for her.*Open the plan.*12k.*I cook/s);
});
