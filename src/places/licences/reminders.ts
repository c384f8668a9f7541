import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { drawAgain } from '../../shell/views/draw-again';
import type { LicenceReminder } from './types';

/** What the person has to do about their licences; the Me tab and the licence help show it. */
export const REMINDERS = { list: [] as readonly LicenceReminder[] };

/** Reads which licences run out soon. */
export async function k26RemLoad(): Promise<void> {
  const { token } = SV;
  const answer =
    SV.on && SV.user
      ? await api<{ reminders?: LicenceReminder[] }>('GET', 'licences/reminders').catch(() => undefined)
      : {};
  if (!answer || token !== SV.token) return;
  const changed = JSON.stringify(answer.reminders ?? []) !== JSON.stringify(REMINDERS.list);
  REMINDERS.list = answer.reminders ?? [];
  if (!changed) return;
  drawAgain('mimi', call('renderMimi'));
  if ($('k25lic')) void run(call('k25LicDraw'));
}
