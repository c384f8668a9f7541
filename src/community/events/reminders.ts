import { readEvents } from '../../places/events';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import type { EventRecord } from '../../server/types';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import { askForNotes, systemNote } from '../../shell/system-notes';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';

/** Events that somebody wants to be reminded of, by their ids. */
const kept = storedJson<number[]>('qz-evrem', []);
const ids = (): number[] => {
  const list = kept.get();
  return Array.isArray(list) ? list : [];
};

export const reminded = (id: number): boolean => ids().includes(id);

/** The day before is still to come, or today. */
export const canRemind = ({ starts }: Pick<EventRecord, 'starts'>): boolean => starts > townDay();

export function evRemind(id: number): void {
  const on = !reminded(id);
  kept.set(on ? [...ids(), id] : ids().filter(one => one !== id));
  // Nothing reaches a phone on which the app is closed.
  toast(on ? html`🔔 We’ll remind you when you open the app the day before` : html`Reminder off`);
  if (on) askForNotes();
  run(call('evOpen', id));
}

/** Tells of the events that somebody wanted to be reminded of and that begin tomorrow. */
export async function remindOfTomorrow(): Promise<void> {
  if (!ids().length || !SV.on) return;
  const listed = await readEvents();
  // Those that stand in the calendar alone are in no list.
  const others = ids().filter(id => !listed.some(event => event.id === id));
  const read = others.map(id => api<EventRecord>('GET', `events/${id}`).catch(() => undefined));
  for (const event of [...listed, ...(await Promise.all(read))]) {
    if (!event || !reminded(event.id) || event.starts !== townDay(1)) continue;
    const { id, title } = event;
    toast(html`🔔 Tomorrow: ${title}`, 7000);
    void systemNote(k29T('Tomorrow: {1}', title), `?event=${id}`);
  }
}
