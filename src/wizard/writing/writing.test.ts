/*
 * Takes a signed-in owner through a new listing up to the writing box and presses each of its two
 * buttons in turn. The writer's reply is canned, while other requests go through the real `fetch`.
 * Each case waits for the button's closing message, then looks for the name and price in the
 * session's draft.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installWizard } from '../install';
import { qzwSess } from '../state';

openWith(installServer, installPlaces, installWizard);

test.each([
  ['Write it for me', 'Written — check it'],
  ['Fill every step for me', 'Filled: name, description — check each step'],
])(
  'a writer that says no more than name, description, price and unit fills them in: "%s"',
  async (button, says) => {
    const town = freshTown();
    SV.token = (await town.as('captain@zandrel.example')).token;
    await svInit();
    await run(call('qzwOpen', {}));
    // Picking a kind comes first: the box offers "Fill every step for me" only to a draft that has
    // one.
    await press('Fishing trip');
    await vi.waitFor(() => expect($('qzwSay')).toBeVisible());
    const said = $<HTMLTextAreaElement>('qzwSay')!;
    said.value = 'Night fishing off Manda with my brother';
    // Setting `value` fires no event, so without this one the session would never get the words
    // the buttons send.
    said.dispatchEvent(new Event('input', { bubbles: true }));
    const written = {
      title: 'Night lines',
      description: 'Off Manda, with my brother.',
      price: 4500,
      unit: 'per boat',
    };
    const { fetch } = window;
    const line = vi
      .spyOn(window, 'fetch')
      .mockImplementation((url, init) =>
        /\/ai(\/listing)?(\?|$)/.test(String(url))
          ? Promise.resolve(Response.json(written))
          : fetch(url, init),
      );
    await press(button);
    await vi.waitFor(() => expect($('qzwSt')).toHaveTextContent(says), 10_000);
    expect(qzwSess!.it).toMatchObject({ title: 'Night lines', price: 4500 });
    line.mockRestore();
  },
);
