import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { send } from '../../server/usage/tell-team';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { funNeed } from './gate';
import { funLayersLoad } from './layers';

/** What people post together can be reported by everybody and removed by whoever sent it. */

type Kind = 'doors' | 'sounds';

export async function funReport(kind: Kind, id: number, button: HTMLButtonElement): Promise<void> {
  const back = kind === 'doors' ? call('funDoors') : call('funSoundView', id);
  if (!funNeed(back)) return;
  await once(button, async () => {
    await send(`${kind}/${id}/report`, {}, html`Thank you — the team will look at it`);
  });
}

export async function funDel(kind: Kind, id: number, button: HTMLButtonElement): Promise<void> {
  await once(button, async () => {
    await api('DELETE', `${kind}/${id}`);
    toast(html`Removed`);
    void funLayersLoad(true);
  });
}

/** One tap is one request; when it is done the sheet closes. */
async function once(button: HTMLButtonElement, work: () => Promise<void>): Promise<void> {
  if (await sendOnce(button, work)) closeSheet();
}
