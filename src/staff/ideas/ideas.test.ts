/*
 * Follows ideas from both ends with a test town: a guest is invited, answers and changes the
 * switch under Me, and an admin writes an idea and sends it. The first test sets the count of
 * starts in storage and calls k29IdeasAsk itself, which spares it the waits of startIdeas. Both
 * finally look into the town's records, since the screen alone would not prove that anything was
 * saved.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installExplore } from '../../explore/install';
import { installMe } from '../../me/install';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { footHint } from '../../shell/first-use/hints';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { go } from '../../shell/views/views';
import { installStaff } from '../install';
import { k29IdeasAsk } from './ask';
import { wantsIdeas } from './state';

openWith(installServer, installPlaces, installExplore, installMe, installStaff);

const asked = (): boolean => document.querySelector('.k29ask') !== null;

test('somebody is asked once, from the second start on, and Me says what the town knows', async () => {
  const town = freshTown();
  SV.token = (await town.as('guest@zandrel.example')).token;
  await svInit();
  go('ramani');
  // One start lies below ASKED_FROM, which is 2, so no card may appear yet.
  localStorage.setItem('qz29-opens', '1');
  k29IdeasAsk();
  expect(asked()).toBe(false);
  localStorage.setItem('qz29-opens', '2');
  // Puts an element with the id v34Get in the page, which makes k29IdeasAsk give way. Nothing is
  // stored by that, so the same call succeeds once the hint is removed.
  const invitation = footHint('v34Get', 'phone', html`<div>Get the app</div>`, tap('closeSheet'));
  k29IdeasAsk();
  expect(asked()).toBe(false);
  invitation.remove();
  k29IdeasAsk();
  xsSnap('full', true);
  await press('Yes, send them');
  await vi.waitFor(() => expect($('toast')!.textContent).toContain('Zandrel ideas are on'));
  // The answer is stored by now, and that alone is enough to keep the card away.
  k29IdeasAsk();
  expect(asked()).toBe(false);

  // Looks the switch up afresh each time, because Me is redrawn after a change and an element kept
  // from before could be out of the page.
  const switched = () => document.querySelector('#mimiBody [role="switch"]')?.ariaChecked;
  await run(call('go', 'mimi'));
  await vi.waitFor(() => expect(switched()).toBe('true'));
  // With the request failing, k29Ideas first stores 'no' and then returns to the earlier 'yes', so
  // the switch has to end up on.
  await town.fail({ path: 'me/ideas', status: 500 });
  await run(call('k29Ideas', false));
  await vi.waitFor(() => expect(switched()).toBe('true'));
  await town.mend();
  await run(call('k29Ideas', false));
  await vi.waitFor(() => expect([switched(), wantsIdeas.get()]).toEqual(['false', 'no']));
  await vi.waitFor(async () =>
    expect((await town.records()) as object).toMatchObject({ idea_wishes: [{ on: false }] }),
  );
});

test('an idea goes out to so many phones once the team has said yes to them', async () => {
  const town = freshTown();
  SV.token = (await town.as('admin@zandrel.example')).token;
  await svInit();
  // A town that has no ideas in its records counts as 0.
  const sent = async () => ((await town.records()) as { ideas?: unknown[] }).ideas?.length ?? 0;
  await run(call('k29Send'));
  await vi.waitFor(() => expect($('k29f')).not.toBeNull());
  for (const name of ['title', 'body'])
    $('k29f')!.querySelector<HTMLInputElement>(`[name="${name}"]`)!.value = 'Two seats left';
  $('k29f')!.querySelector<HTMLButtonElement>('.wide')!.click();
  // The click before only brought up the question; this press sends. The audience is 0 here, and
  // the idea is recorded all the same.
  await press('Send it to 0 phones?');
  await vi.waitFor(async () => expect(await sent()).toBe(1));
});
