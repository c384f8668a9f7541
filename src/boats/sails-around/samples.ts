import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { K23 } from '../sails/state';

/** Fills the pages of the next days with sample sails, or takes them all away. */
export async function k23Samples(action: 'add' | 'remove'): Promise<void> {
  try {
    const { sails = 0 } = await api<{ sails?: number }>('POST', 'admin/sails/samples', { action });
    K23.td = undefined;
    if (action === 'remove') toast(html`Sample sails removed`);
    else toast(sails === 1 ? html`1 sample sail added` : html`${sails} sample sails added`);
  } catch (error) {
    tell(error);
  }
}
