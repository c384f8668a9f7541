import { isFollowed } from '../../places/card/social';
import { follow } from '../../server/account/follow';
import { SV } from '../../server/state';
import { html, label } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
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
    toast(on ? html`Following — their new things show in Following` : html`Unfollowed`);
  } catch (error) {
    toast(html`${(error as Error).message || label('Could not follow')}`);
  }
}

function paintFollow(slug: string): void {
  const on = isFollowed(slug);
  for (const button of document.querySelectorAll(`[data-fol="${CSS.escape(slug)}"]`)) {
    button.setAttribute('aria-pressed', String(on));
    draw(button, on ? html`Following` : button.matches('.shop') ? html`Follow this shop` : html`Follow`);
  }
}
