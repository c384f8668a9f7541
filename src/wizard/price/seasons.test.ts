/*
 * Follows the seasons of one listing through qzwSeason and compares what the server has with what
 * the draft shows. sent first waits for the queue to save and then reads the listing back, so it
 * never looks too early.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { keepDraft, qzwSaved } from '../queue';
import { setSession } from '../state';
import type { ListingDraft } from '../types';
import { qzwSeason } from './seasons';

test('a season is sent once it is whole, and taken back when it is no longer', async () => {
  const town = freshTown();
  SV.token = (await town.as('captain@zandrel.example')).token;
  const draft = keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'stay.villa' }));
  setSession({ it: draft, step: 7, q: '', as: '', allKinds: false, meta: {}, said: '' });
  const sent = async () => {
    expect(await qzwSaved()).toBe(true);
    return (await api<ListingDraft>('GET', `wiz/items/${draft.id}`)).seasons;
  };

  qzwSeason('high', 'pct', '20');
  // High season has a percentage but no dates yet, so it stays on the draft and the server gets
  // nothing.
  expect(await sent()).toEqual({});
  expect(draft.seasons).toEqual({ high: { pct: 20 } });
  qzwSeason('high', 'from', '2026-12-15');
  qzwSeason('high', 'to', '2026-01-10');
  qzwSeason('weekday', 'pct', '15');
  qzwSeason('festival', 'from', '2026-11-20');
  qzwSeason('festival', 'to', '2026-11-23');
  // Yearly dates lose their year while the festival keeps it, and 15 % off on weekdays is stored
  // as -15.
  const high = { from: '12-15', to: '01-10', pct: 20 };
  const others = {
    weekday: { pct: -15, days: [] },
    festival: { from: '2026-11-20', to: '2026-11-23', pct: 0 },
  };
  expect(await sent()).toEqual({ high, ...others });

  // Nobody pays more for a season whose end its owner has taken away.
  qzwSeason('high', 'to', '');
  expect(await sent()).toEqual(others);
  expect(draft.seasons.high).toEqual({ ...high, to: '' });
});
