/*
 * Plays a request from both sides in the practice town. In the first test the asker uses the page
 * while others act through `ask`; in the second a business uses the page and the asker acts
 * through `ask`. `run` and `press` drive the sheets, and `seen` waits until the expected words
 * stand in the open one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press } from '../../../test/frame';
import type { ServerNote } from '../../me/types';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import type { HelpRequest } from './types';

openCommunity();
// A sheet left open by the test before could satisfy `seen` with its old words.
beforeEach(() => closeSheet());

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const seen = (text: string): Promise<void> => vi.waitFor(() => expect(sheet()).toContain(text), 9000);
const field = (name: string) => document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`)!;

test('thirty kilos of tuna come from two boats, and only who asked gets their numbers', async () => {
  const { town, who: father } = await member();
  const [captain, cook, stranger] = await Promise.all(
    ['captain', 'kitchen', 'nanny'].map(name => town.as(`${name}@zandrel.example`)),
  );
  await run(call('reqForm', { body: 'Thirty kilos of tuna for Saturday', budget: '15000' }));
  await seen('Ask for something');
  await press('Send request');
  await seen('Choose a category first');
  // Setting `value` from code fires no event, so `change` is dispatched by hand. The list of types
  // in `sub` is expected to follow from it.
  field('cat').value = 'food';
  field('cat').dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect(field('sub').innerText).toContain('Fishermen'));
  // The answer is lost: sent again it is still one request.
  await town.fail({ path: 'requests', method: 'POST', drop: 'after', times: 1 });
  await press('Send request');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Tap again'), 9000);
  await press('Send request');
  await seen('budget KES 15,000');

  // The asker may have other requests, so the count below looks at those that mention tuna.
  const own = (await father.ask('GET', 'requests?mine=1')) as HelpRequest[];
  const [{ id }] = own.filter(({ body }) => body.includes('tuna')) as [HelpRequest];
  expect(own.filter(({ body }) => body.includes('tuna'))).toHaveLength(1);
  await town.wait(8000);
  await cook!.ask('POST', `requests/${id}/offers`, { note: 'Fifteen kilos on Friday night' });
  // Now people answer: the practice businesses keep still.
  await town.wait(60_000);
  const notes = ((await father.ask('GET', 'me/notes')) as { notes: ServerNote[] }).notes;
  // Two notes match the two cards below: the cook's offer and one that was made without the test
  // asking for it. The count is taken after the long wait, so a further offer made in that time
  // would show up here.
  expect(notes.filter(({ link }) => link === `?req=${id}`)).toHaveLength(2);

  await run(call('reqView', id));
  await seen('Fifteen kilos');
  expect(document.querySelectorAll('.rq-o')).toHaveLength(2);
  // Before a choice the cards hold no link at all; the `tel:` links counted below come with the
  // chosen offers.
  expect(document.querySelector('.rq-o a')).toBeNull();
  // A chosen card loses its `Choose this` button, so the same two presses reach the other offer in
  // the second round. One call link is expected after the first round and two after the second.
  for (const many of [1, 2]) {
    await press('Choose this');
    await press('Tap again: they will be told');
    await vi.waitFor(
      () => expect(document.querySelectorAll('.rq-o a[href^="tel:"]')).toHaveLength(many),
      9000,
    );
  }
  // The whole answer is searched as text, so a number would be found at whatever depth it stood.
  for (const other of [stranger, captain])
    expect(JSON.stringify(await other!.ask('GET', `requests/${id}`))).not.toMatch(/offer_list|2547/);
  expect(await stranger!.ask('POST', `requests/${id}/close`)).toHaveProperty('error');

  await press('Close the request');
  await press('Tap again to close it');
  await seen('Closed · 2 offers');
  await run(call('reqView', id));
  await seen('Chosen');
  expect(sheet()).not.toContain('Choose this');
});

// The roles are turned round: the captain's business is in the page, and the guest who asks works
// through the server.
test('a business that follows a link makes one offer, and then sees what became of it', async () => {
  const { town } = await member('captain');
  const guest = await town.as('guest@zandrel.example');
  const asked = { cat: 'experience', body: 'A boat that smells of nothing' };
  const { id } = (await guest.ask('POST', 'requests', asked)) as HelpRequest;
  // The request is open and the captain has made no offer yet, so `reqView` is expected to show
  // the offer form directly.
  await run(call('reqView', id));
  await seen('A boat that smells of nothing');
  field('note').value = 'Mine smells of cloves';
  await press('Send offer');
  await seen('My requests');
  await press('All');
  await seen('See your offer');
  const { offer_list: [offer] = [] } = (await guest.ask('GET', `requests/${id}`)) as HelpRequest;
  // The guest accepts behind the page's back. The list on the screen is older than that, and the
  // press below has to fetch the request again to show the choice.
  await guest.ask('POST', `offers/${offer!.id}/accept`);
  await press('See your offer');
  await seen('Chosen. They have your number');
});
