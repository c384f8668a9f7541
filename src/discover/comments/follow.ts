import { isFollowed } from '../../places/card/social';
import { follow } from '../../server/account/follow';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';

/** Follows a business or stops following it: the one operation behind every follow button. */
export async function v31Follow(slug: string, _button?: HTMLElement): Promise<void> {
  if (!SV.user) {
    toast(html`Sign in to follow`);
    return void run(call('openAccount', 'in'));
  }
  try {
    const on = await follow(slug);
    paintFollow(slug);
    toast(html`${on ? 'Following — their new things show in Following' : 'Unfollowed'}`);
  } catch (error) {
    toast(html`${(error as Error).message || 'Could not follow'}`);
  }
}

function paintFollow(slug: string): void {
  const on = isFollowed(slug);
  for (const button of document.querySelectorAll(`[data-fol="${CSS.escape(slug)}"]`)) {
    button.setAttribute('aria-pressed', String(on));
    button.textContent = on ? 'Following' : 'Follow';
  }
}
