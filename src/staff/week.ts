import { api } from '../server/requests/api';
import { tell } from '../server/requests/send-form';
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { k29T } from '../shell/text/words';

/** Opens a post about the week, written by the server; it is sent only when somebody has read and posted it. */
export async function k31Week(): Promise<void> {
  try {
    const { body } = await api<{ body: string }>('GET', 'team/community/week');
    await run(call('k30Compose', { sec: 'together', title: k29T('Zandrel this week') }));
    const field = $<HTMLTextAreaElement>('k30cb');
    if (!field) return;
    field.value = body;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    draw(
      $('k30st'),
      html`A draft from this week’s events, sails and catches. Read it, change it, then post.`,
    );
  } catch (error) {
    tell(error);
  }
}
