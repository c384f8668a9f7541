/*
 * Marks the cards of listings whose server ids stand in the team's list. A call reads that list
 * unless FRESH has not yet passed, hangs two card hooks that test an entry against the ids last
 * read, and drops the feed when the ids differ.
 */
import { v30Item } from '../../places/catalogue/find';
import { dropFeed } from '../../places/feed/feed-state';
import type { FeedEntry } from '../../places/types';
import { v9Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';

/** The team sees on the cards which listings the town still checks. */

/** Their server ids, and when they were read last. */
const V344 = { waiting: new Set<number>(), waitAt: 0 };

const FRESH = 300_000;

export async function v344Waiting(): Promise<void> {
  if (!SV.on || now() - V344.waitAt < FRESH) return;
  // Set before the request, so a call made meanwhile returns at once and a failed read also waits
  // for FRESH to pass.
  V344.waitAt = now();
  after('v39Card', 'waiting for checks', (card, entry) =>
    waits(entry) ? { ...card, marks: [html`Waiting for checks`, ...card.marks] } : undefined,
  );
  after('v30Card', 'waiting for checks', (card, entry) =>
    waits(entry) ? { ...card, badge: html`Waiting for checks` } : undefined,
  );
  const ids = await api<number[]>('GET', 'team/svc-waiting').catch(() => undefined);
  if (!ids) return;
  const changed = ids.length !== V344.waiting.size || ids.some(id => !V344.waiting.has(id));
  V344.waiting = new Set(ids);
  if (changed) dropFeed();
}

const waits = ({ t, id }: FeedEntry): boolean =>
  t === 'item' && v9Team() && V344.waiting.has(v30Item(id)?.srvId ?? 0);
