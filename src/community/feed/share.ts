import { qzWebBase } from '../../places/sharing/links';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { k30Find } from '../state';

const LONGEST = 80;

/** Sends a post on by its link, which opens it in the app. */
export async function k30PShare(id: number): Promise<void> {
  const title = 'Marhalo Zandrel';
  const text = [...(k30Find(id)?.body || title)].slice(0, LONGEST).join('').replaceAll('\n', ' ');
  const url = `${qzWebBase()}/p/${id}`;
  try {
    // Closing the phone's own share sheet is no failure.
    if (typeof navigator.share === 'function')
      return void navigator.share({ title, text, url }).catch(() => {});
    await navigator.clipboard.writeText(url);
    toast(html`Link copied. It opens this post in the app.`);
  } catch {
    void run(call('shareThing', 'post', String(id), text));
  }
}
