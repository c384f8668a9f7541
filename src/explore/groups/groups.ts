import { v30Item } from '../../places/catalogue/find';
import type { FeedEntry } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import type { ProducerGroup } from '../types';

/** The groups and co-operatives of the town; none until they have been read. */
export const GROUPS = { list: undefined as ProducerGroup[] | undefined, at: 0 };

let byItem = new Map<number, ProducerGroup>();

/** They are read again after so long, ms. */
const FRESH = 5 * 60_000;

/** Reads the groups, unless that was done just now; a failure keeps those that are there and is passed on. */
export async function v343Groups(anew = false): Promise<void> {
  if (!SV.on || (!anew && GROUPS.list && now() - GROUPS.at < FRESH)) return;
  const list = await api<ProducerGroup[]>('GET', 'groups');
  Object.assign(GROUPS, { list, at: now() });
  byItem = new Map(list.flatMap(group => group.items.map(id => [id, group])));
  // Their cards get the mark.
  void run(call('sectionsAgain'));
}

export const groupOf = ({ t, id }: FeedEntry): ProducerGroup | undefined =>
  t === 'item' ? byItem.get(v30Item(id)?.srvId ?? 0) : undefined;

/** The mark that its card gets. */
export const markOf = (entry: FeedEntry): string | undefined => groupOf(entry)?.label;

/** What a group is and how many belong to it. */
export const groupLine = ({ label: mark, area, members = 0 }: Omit<ProducerGroup, 'items'>): Html =>
  dotted(serverText(mark), area, members > 0 && html`${members} [member|members]`);
