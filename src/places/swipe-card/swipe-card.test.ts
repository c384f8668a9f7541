/*
 * Opens a card for one business over a small made-up neighbourhood, swipes through it with a drawn
 * finger, then goes back. The printed map and the list of businesses are replaced first, so the
 * count and the names are known.
 */
import { expect, test, vi } from 'vitest';
import { drag } from '../../../test/fingers';
import { openWith } from '../../../test/frame';
import { shelaMap } from '../../data/shela-map';
import { installMap } from '../../map/install';
import { qzBack } from '../../shell/back/back';
import { call, run } from '../../shell/operations-table';
import { DB } from '../catalogue/db';
import { PV } from '../catalogue/providers';
import { installPlaces } from '../install';
import type { Provider } from '../types';

openWith(installMap, installPlaces);

const shop = (slug: string, lat: number, ref?: string): Provider =>
  ({ id: 1, slug, name: slug, lat, lng: 40.9157, ref }) as unknown as Provider;

test('a business is shown on the map among its neighbours; back closes the card', async () => {
  const [near, own] = [shelaMap[21]!, shelaMap[22]!];
  DB.shelaMap = [near, own];
  // "tailor" carries the ref of the second printed place, so the two count as one: four
  // candidates, not five.
  PV.list = [shop('far', -2.31), shop('tailor', own.lat, own.id), shop('next', -2.2941)];
  await run(call('v34OnMap', 'tailor'));
  const card = document.querySelector<HTMLElement>('#v34Pop')!;
  expect(card.innerText).toContain('1 / 4 nearby');
  const swipe = (by: number) => {
    const { left, bottom, width } = card.getBoundingClientRect();
    return drag([left + width / 2, bottom - 20], [left + width / 2 + by, bottom - 20]);
  };
  // At the first candidate a swipe to the right has nowhere to go.
  await swipe(60);
  expect(card.ariaLabel).toBe('tailor');
  const seen: (string | null)[] = [];
  // Three swipes reach the last candidate; the fourth must leave it standing.
  for (let i = 0; i < 4; i++) {
    await swipe(-70);
    seen.push(card.ariaLabel);
  }
  expect(seen.at(-1)).toBe('far');
  expect(new Set(seen)).toEqual(new Set([near.name, 'next', 'far']));
  qzBack();
  await vi.waitFor(() => expect(card.checkVisibility()).toBe(false));
});
