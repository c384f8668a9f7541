/*
 * Runs the app against a test town and follows a group from a failed read to its finished entry.
 * First the groups can't be read, and neither an empty page nor the form may appear; then the
 * business fills in the form, and page and card must show the answers. The steps build on each
 * other, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMe } from '../../me/install';
import { xSetMode } from '../../me/page/mode';
import { installPlaces, startPlacesLater } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { isOpen } from '../../shell/sheets/sheets';
import { installExplore } from '../install';

const town = freshTown();
openWith(installServer, installPlaces, installExplore, installMe);
await startPlacesLater();
// The token is set before svInit, so that the link starts with the captain's account.
SV.token = (await town.as('captain@zandrel.example')).token;
await svInit();

const page = (): string => document.querySelector<HTMLElement>('#v-k11h .k11body')?.innerText ?? '';

test('a group enters itself; its page and its cards say so', async () => {
  await town.fail({ path: 'groups', status: 500 });
  run(call('v341Home', 'grp'));
  await vi.waitFor(() => expect(page()).toContain('Out of order'));
  // A failed read must not look like a town without groups.
  expect(page()).not.toContain('No groups have joined yet');
  // What is not known is not overwritten.
  run(call('v343GroupSet'));
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Out of order'));
  // An open form here would start from empty answers and could overwrite the real ones.
  expect(isOpen('sheet')).toBe(false);
  await town.mend();
  run(call('v341Home', 'grp'));
  await vi.waitFor(() => expect(page()).toContain('Their page'));

  xSetMode(1);
  await press('Everything else');
  // The summary may not be drawn yet; clicking null throws, which makes waitFor try again.
  await vi.waitFor(() => document.querySelector<HTMLElement>('[data-title="My business"] summary')!.click());
  await press('Are you a group?');
  const input = (which: string) => document.querySelector<HTMLInputElement>(`#sheetInner ${which}`)!;
  await vi.waitFor(() => input('[value="women"]').click());
  input('[name="members"]').value = '9';
  // The tags are typed on purpose: finding them in the page's innerText later shows that they were
  // escaped and not turned into bold text.
  input('[name="note"]').value = '<b>We</b> sail';
  await press('Save');
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));

  run(call('v341Home', 'grp'));
  // Covers the whole summary line: mark, area and the plural for 9 members.
  await vi.waitFor(() => expect(page()).toMatch(/Salim & Brothers\s+Women’s group · Shela · 9 members/));
  expect(page()).toContain('<b>We</b> sail');
  // The card gets its mark from groupMark, a different path from the summary line above.
  const card = document.querySelector<HTMLElement>('#v-k11h .v39c')!;
  expect(card.innerText).toContain('Women’s group');
});
