import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import { k21Merge, NOTHING } from './merge';
import { k21Local, trail } from './trail';
import type { GuestProgress } from './types';

/** The trail of somebody who is signed in is the same on all their phones, and nobody else's. */

interface Joined {
  /** Whose trail it is. */
  of: number;
  /** The trail as phone and account last held it, as text. */
  sig: string;
}

/** Absent as long as the trail belongs to no account. */
const joined = storedJson<Joined | null>('qz-trail', null);

/** What somebody had not sent when they signed out waits for them. */
const unsent = (id: number) =>
  storedJson<{ sig: string; data: GuestProgress } | null>(`qz-trail:${id}`, null);

function keep({ home, ...marks }: GuestProgress): void {
  trail.stamps.set(marks.stamps);
  trail.taste.set(marks.taste);
  trail.walked.set(marks.walked);
  trail.hunts.set(marks.hunts);
  if (home) trail.home.set(home);
  else trail.home.remove();
}

function forget(): void {
  for (const kept of Object.values(trail)) kept.remove();
  joined.remove();
}

/** The person has left: what belongs to their account leaves the phone with them. */
export function trailLeft(): void {
  const last = joined.get();
  if (!last) return;
  const data = k21Local();
  if (JSON.stringify(data) !== last.sig) unsent(last.of).set({ sig: last.sig, data });
  forget();
}

/** An account has ended. */
export function forgetTrailOf(id?: number): void {
  if (id === undefined) return;
  unsent(id).remove();
  if (joined.get()?.of === id) forget();
}

/** What this person had left on this phone comes back. */
function takeUp(id: number): void {
  const last = joined.get();
  if (last && last.of !== id) trailLeft();
  const left = unsent(id).get();
  if (!left) return;
  keep(k21Merge(k21Local(), left.data));
  joined.set({ of: id, sig: left.sig });
  unsent(id).remove();
}

let running = false;

/** Brings phone and account together; without `force` only when something has changed on this phone. */
export async function k21Sync(force = false): Promise<void> {
  const id = SV.user?.id;
  if (!SV.on || !id || running) return;
  takeUp(id);
  const last = joined.get();
  if (!force && JSON.stringify(k21Local()) === last?.sig) return;
  running = true;
  try {
    const { data } = await api<{ data?: Partial<GuestProgress> }>('GET', 'me/keep');
    if (SV.user?.id !== id) return;
    const server = { ...NOTHING, ...data };
    // An account that has nothing yet took nothing away.
    const had = data && last ? (JSON.parse(last.sig) as GuestProgress) : undefined;
    // Read only now: what was stamped while the answer was on its way stays.
    const before = k21Local();
    const merged = k21Merge(before, server, had);
    const [text, known] = [merged, k21Merge(server, NOTHING)].map(one => JSON.stringify(one));
    keep(merged);
    joined.set({ of: id, sig: known! });
    if (text !== JSON.stringify(before) && $('k19b')) void run(call('todayAgain'));
    if (text === known) return;
    await api('PUT', 'me/keep', { data: merged });
    if (joined.get()?.of === id) joined.set({ of: id, sig: text! });
  } catch {
    // The next one tries again.
  } finally {
    running = false;
  }
}
