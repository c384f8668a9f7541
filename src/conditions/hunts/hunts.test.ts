/*
 * Plays the hunts through the real sheets against a test town: first a guest solves one, then an
 * admin writes one. Both tests are one long chain, where a press acts on the sheet that the step
 * before has left. They also set the shared state of the app directly, such as the position, the
 * walk and the age of the list, to reach cases that no button leads to.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { installTown } from '../../town/install';
import { endWalk } from '../../town/walking/walk';
import { drawWalkBar } from '../../town/walking/walk-bar';
import { WALK } from '../../town/walking/walk-state';
import { installConditions } from '../install';
import { trail } from '../today/trail';
import { K21 } from './state';
import type { TreasureHunt } from './types';

openWith(installServer, installTown, installConditions);

const sheet = (): string => $('sheetInner')!.innerText;
/**
 * Sheets change after answers arrive, so the text is waited for. Toasts are outside this element
 * and are looked up on their own.
 */
const shows = (text: string): Promise<void> => vi.waitFor(() => expect(sheet()).toContain(text));

function standAt(step: number, away = 0): void {
  // The first hunt for children is the one played throughout. The distance is added in degrees of
  // latitude, so 0.001 is about 111 m, the number expected below.
  const { lat, lng } = K21.hunts!.find(({ kids }) => kids)!.steps[step]!;
  S.gps = { lat: lat + away, lng, acc: 5, at: Date.now() };
}

test('a family solves a hunt: too far, a wrong answer, no signal, and the star at the end', async () => {
  const town = freshTown();
  await svInit();
  S.gps = null;
  await run(call('v349Today', 'hunt'));
  await shows('3 steps · for children');
  const punda = K21.hunts!.find(({ kids }) => kids)!.id;
  await run(call('k21Play', punda));
  await press('I am here');
  await shows('Turn on your location first');
  standAt(0, 0.001);
  await press('I am here');
  // The missing answer is noticed on the phone before anything is sent, so the distance is not
  // mentioned yet.
  await shows('Choose an answer first.');
  await press('Shoes');
  await press('I am here');
  await shows('You are about 111 m away');
  // "Shoes" is still picked from before; now that the place is right, the answer is what fails.
  standAt(0);
  await press('I am here');
  await shows('Not quite.');
  // Picked once for the next three tries: a failed request leaves the pick as it was.
  await press('Nothing');
  await town.fail({ path: `hunts/${punda}/check`, drop: 'before' });
  await press('I am here');
  await shows('No signal just now.');
  await town.mend();
  const { hunts } = (await town.records()) as { hunts: TreasureHunt[] };
  const being = (status: string) => town.set({ hunts: hunts.map(hunt => ({ ...hunt, status })) });
  await being('draft');
  await press('I am here');
  await shows('The team is changing this hunt.');
  await being('live');
  await press('I am here');
  await shows('step 2 of 3');

  standAt(1);
  await press('Trees');
  await press('I am here');
  await shows('step 3 of 3');
  // Who is led to the place finds the clue open there.
  closeSheet();
  // The clue opens by itself only with no sheet open, and when this name equals the place of the
  // step being played.
  Object.assign(WALK, { on: true, arrived: true, name: 'Zandrel Museum' });
  drawWalkBar();
  await shows('step 3 of 3');
  endWalk();
  standAt(2);
  await press('I am here');
  await shows('You finished “Where is Punda?”');
  expect(trail.hunts.get()).toEqual({ [punda]: 3 });
  await run(call('v349Today', 'hunt'));
  await shows('Finished');
  await press('Again');
  await shows('step 1 of 3');
  expect(trail.hunts.get()).toEqual({ [punda]: 0 });

  // The app was started again without signal.
  K21.hunts = null;
  // With the list emptied and the server off, the hunts can come only from the kept copy.
  SV.on = false;
  await run(call('v349Today', 'hunt'));
  await press('Start');
  await shows('step 1 of');
});

test('an admin writes a hunt where they stand, and guests can play it', async () => {
  const town = freshTown();
  await svInit();
  signedIn(await town.as('admin@zandrel.example'));
  // Makes the list count as old, so that it is read again with the rights of the admin, drafts
  // included.
  K21.at = 0;
  S.gps = { lat: -2.2711, lng: 40.9021, acc: 5, at: Date.now() };
  await run(call('v349Today', 'hunt'));
  await shows('DRAFT');
  await press('Write a new hunt');
  await shows('Name of the hunt');
  // Looks the field up anew each time, because the form is redrawn between the steps.
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#k21e [name="${name}"]`)!;
  field('title').value = 'Around the well';
  await press('Add a step where I am standing');
  await shows('-2.27110, 40.90210');
  expect(field('title').value).toBe('Around the well');
  // A call ends the page, and the hunt is there again with its steps.
  closeSheet();
  await run(call('k21Edit', 0));
  await shows('Not saved yet');
  await shows('-2.27110, 40.90210');
  expect(field('title').value).toBe('Around the well');
  await press('Publish');
  await vi.waitFor(() => expect($('toast')!.textContent).toContain('Step 1 needs its clue'));
  field('s0-clue').value = 'Listen for water';
  await press('Publish');
  await shows('Around the well');
  expect(K21.hunts!.at(-1)).toMatchObject({ status: 'live', steps: [{ clue: 'Listen for water' }] });
  await press('Write a new hunt');
  // Saving has cleared the kept draft, so a new hunt starts empty.
  await vi.waitFor(() => expect(field('title').value).toBe(''));
});
