/*
 * Drives hiding and pausing through a test page: cards are opened, buttons pressed by their words,
 * and the lists read back. The market is opened once for the whole file, so DB.items, V31.hide and
 * whatever is open carry over from one test to the next; the later tests clear V31.hide before
 * they count on it.
 */
import { expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { installPlan } from '../../plan/install';
import { forgetPerson } from '../../server/account/account';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { V31 } from '../card/social';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { PV, readProviders } from '../catalogue/providers';
import { startPlacesLater } from '../install';
import { k30Pop } from '../pop/pop-card';
import { k31Hidden } from './hidden';

openMarket();
installPlan();
void startPlacesLater();

const sold = (slug: string): string[] =>
  DB.items.filter(({ shop }) => shop?.slug === slug).map(({ id }) => id);

test('a paused seller’s listings go at once, but not out of the cart, and come back for somebody else', async () => {
  await guestWithCart();
  const { name, slug } = v30Item('sail-sunset')!.shop!;
  // With a single listing, the one in the cart, the pause would have nothing to take out.
  expect(sold(slug).length).toBeGreaterThan(1);
  k30Pop('item', 'sail-sunset');
  await press('Not from this seller for now');
  await seen(`Not from ${name} for now`);
  await press('Pause');
  await seen('Done. Their items are left out.');
  // The toast shows before k35Muted has finished, hence the wait.
  await vi.waitFor(() => expect(sold(slug)).toEqual(['sail-sunset']));
  forgetPerson();
  // With nobody signed in the paused list is empty, so the catalogue is read again; that may
  // outlast waitFor's usual second.
  await vi.waitFor(() => expect(sold(slug).length).toBeGreaterThan(1), 5000);
});

test('what somebody is not interested in can be brought back', async () => {
  closeSheet();
  V31.hide.clear();
  k30Pop('item', 'stay-velora');
  await press('Not interested');
  await vi.waitFor(() => expect($('k30pk')).toBeNull());
  expect([...V31.hide]).toEqual(['item:stay-velora']);
  k31Hidden();
  expect($('k31hBody')!.innerText).toContain(v30Item('stay-velora')!.name);
  await press('Show again');
  await vi.waitFor(() => expect($('k31hBody')!.innerText).toContain('Nothing hidden'));
  expect(V31.hide.size).toBe(0);
  // No provider's name is found for this one, so nameOf turns its dashes into spaces.
  V31.hide.add('vendor:house-by-the-sea');
  k31Hidden();
  expect($('k31hBody')!.innerText).toContain('house by the sea');
});

test('names that were already being asked for are written once they are there', async () => {
  const { name, slug } = v30Item('stay-velora')!.shop!;
  V31.hide.clear();
  V31.hide.add(`vendor:${slug}`);
  await readProviders();
  // An emptied list and a read that is not awaited put the drawing in the middle of a request;
  // provNow has to draw it again.
  PV.list = null;
  void readProviders();
  k31Hidden();
  expect($('k31hBody')!.innerText).not.toContain(name);
  await vi.waitFor(() => expect($('k31hBody')!.innerText).toContain(name));
});
