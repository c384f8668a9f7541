/*
 * Checks what is proposed to guests whose stay is a single night, and what a cart row tells them
 * about their landing. Before each test the visit and both flights are put into shared state,
 * which areThere, firstThere and the row read without being handed it. A test that needs another
 * landing says the flight again, and the next setup puts the first one back.
 */
import { beforeEach, expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import { DB } from '../../places/catalogue/db';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { sayFlight, sayVisit } from '../../places/visit';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { shownLines } from '../cart/cart';
import { lineRow } from '../cart/line-row';
import { areThere, firstThere } from './when-there';

const [comes, leaves] = [townDay(5), townDay(6)];
const thing = (name: string): CatalogueItem =>
  ({ id: name, srvId: 1, name, cat: 'experience', unit: 'person', price: 100 }) as CatalogueItem;
/**
 * The two differ only in id and name, so a whole day for one and a shorter time for the other can
 * come from nothing else.
 */
const [reef, island] = [thing('Reef walk'), thing('Islands in a day')];

beforeEach(() => {
  readPage();
  sayVisit({ from: comes, to: leaves });
  sayFlight('arrive', { flight: '', at: `${comes}T12:45` });
  sayFlight('depart', { flight: '', at: `${leaves}T13:00` });
});

test('who lands can do something once a boat has brought them over, and has no time for a whole day in one night', () => {
  const hours = ['10:30', '13:00', '13:25'];
  // At 13:00 they have landed, at 12:45, but are not yet across; 13:25 is the first of these hours
  // that passes.
  expect(hours.filter(at => areThere(reef, comes, at))).toEqual(['13:25']);
  // Neither day holds a whole day out: one begins with the landing, the other ends with the 13:00
  // flight. Having no day is an empty string.
  expect([firstThere(reef, comes), firstThere(island, comes)]).toEqual([comes, '']);
});

test('nothing is proposed for the days before a flight that has moved', () => {
  // The search still begins on the old day, and daysThere moves its start to the new landing,
  // which lies within the visit.
  sayFlight('arrive', { flight: '', at: `${leaves}T08:00` });
  expect(firstThere(reef, comes)).toBe(leaves);
});

test('what lies in the cart for an hour before the landing says so, also when the flight was named last', () => {
  DB.items = [reef];
  const told = (time: string): string => {
    V30.cart = [{ id: reef.id, sid: 1, qty: 1, date: comes, time, note: '', inFields: true }];
    return lineRow(shownLines()[0]!, 100, { tick: html``, about: [], tools: false }).text;
  };
  expect(told('10:30')).toContain('You land at 12:45 that day');
  expect(told('16:00')).not.toContain('You land');
});
