/*
 * Follows the town's open questions from the sheet of the day to the feed: they show on the
 * `today` tab alone, and a tap on one opens the community page in the `ask` section.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { installConditions } from '../../conditions/install';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { K30 } from '../state';

openCommunity();
installConditions();

test('the day begins with what the town asks; one of them leads to its page', async () => {
  const { town } = await member();
  const rows = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('.k30ta button')];
  for (const tab of ['today', 'nature', 'today'] as const) {
    closeSheet();
    await run(call('v349Today', tab));
    await vi.waitFor(() => expect(rows()).toHaveLength(tab === 'today' ? 3 : 0), 5000);
  }
  // The second look at `today` falls within the minute for which `k30Asks` keeps its answer, so
  // one request serves both.
  expect((await town.received()).filter(({ path }) => path === 'community/asks')).toHaveLength(1);
  expect($('k19b')!.firstElementChild).toHaveClass('k30ta');
  const [first] = rows();
  // Read before the click, which closes the sheet.
  const text = first!.querySelector('span')!.textContent;
  first!.click();
  await vi.waitFor(() => expect(document.querySelector('#k30feed .k30p')).toHaveTextContent(text), 9000);
  expect([S.tab, K30.sec]).toEqual(['jamii', 'ask']);
});
