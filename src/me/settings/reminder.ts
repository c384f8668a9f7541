import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html, nothing } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { switchRow } from '../../shell/parts/switch-row';

/** The word that comes a year after a trip. */

const PLACE = 'v321mem';

/** Its section stands before the last one, once it is known whether the person wants it. */
export function reminders(sections: Html[]): Html[] {
  if (!SV.on || !SV.user) return sections;
  void show();
  return [...sections.slice(0, -1), html`<div id="${PLACE}"></div>`, ...sections.slice(-1)];
}

async function show(): Promise<void> {
  const answer = await api<{ off: boolean }>('GET', 'me/memory').catch(() => undefined);
  draw(
    $(PLACE),
    answer
      ? html`<section class="x-group"><h3>Reminders</h3><div class="x-card">${switchRow(
          html`"Zandrel misses you" a year after a trip`,
          !answer.off,
          call('v321Mem', !answer.off),
        )}</div></section>`
      : nothing,
  );
}

export async function v321Mem(off: boolean): Promise<void> {
  await api('PATCH', 'me/memory', { off }).catch(tell);
  await show();
}
