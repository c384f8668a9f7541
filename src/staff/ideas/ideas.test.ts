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
  localStorage.setItem('qz29-opens', '1');
  k29IdeasAsk();
  expect(asked()).toBe(false);
  localStorage.setItem('qz29-opens', '2');
  const invitation = footHint('v34Get', 'phone', html`<div>Get the app</div>`, tap('closeSheet'));
  k29IdeasAsk();
  expect(asked()).toBe(false);
  invitation.remove();
  k29IdeasAsk();
  xsSnap('full', true);
  await press('Yes, send them');
  await vi.waitFor(() => expect($('toast')!.textContent).toContain('Zandrel ideas are on'));
  k29IdeasAsk();
  expect(asked()).toBe(false);

  const switched = () => document.querySelector('#mimiBody [role="switch"]')?.ariaChecked;
  await run(call('go', 'mimi'));
  await vi.waitFor(() => expect(switched()).toBe('true'));
  await town.fail({ path: 'me/ideas', status: 500 });
  await run(call('k29Ideas', false));
  await vi.waitFor(() => expect(switched()).toBe('true'));
  await town.mend();
  await run(call('k29Ideas', false));
  await vi.waitFor(() => expect([switched(), wantsIdeas.get()]).toEqual(['false', 'no']));
  expect((await town.records()) as object).toMatchObject({ idea_wishes: [{ on: false }] });
});
