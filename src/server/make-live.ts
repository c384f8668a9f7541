import { html } from '../shell/markup';
import { serverText } from '../shell/text/words';
import { toast } from '../shell/toast';
import { api } from './requests/api';
import { sendOnce } from './requests/send-form';

/** Shows a sample to guests, once its details are real; true when it is live, else the person hears what holds it back. */
export async function makeLive(
  type: 'item' | 'worker',
  id: number,
  button: HTMLButtonElement,
): Promise<boolean> {
  let done = false;
  await sendOnce(button, async () => {
    const rows = [{ type, id }];
    const { live = true, held } = await api<{ live?: boolean; held?: string[] }>('POST', 'team/demo', {
      action: 'live',
      rows,
    });
    done = live;
    if (!live) toast(html`${held?.[0] ? serverText(held[0]) : html`It could not be made live`}`, 7000);
  });
  return done;
}
