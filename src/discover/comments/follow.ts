import { isFollowed } from '../../places/card/social';
import { follow } from '../../server/account/follow';
import { needAccount } from '../../server/account/need-account';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { toast, xOffline } from '../../shell/toast';
import { shownBusiness } from '../../shell/views/view-stack';

/** Follows a business or stops following it: the one operation behind every follow button. */
export async function v31Follow(slug: string, _button?: HTMLElement): Promise<void> {
  if (!needAccount(call('followToo', slug))) return;
  if (!SV.user) return void xOffline();
  try {
    await follow(slug, on => (on ? html`Following — their new things show in Following` : html`Unfollowed`));
    paintFollow(slug);
    // Its page counts who follows it.
    if (shownBusiness() === slug) run(call('bizAgain', slug));
  } catch (error) {
    tell(error, toast, html`Could not follow`);
  }
}

/** Once somebody has signed in to follow: whoever follows it already goes on doing so. */
export async function followToo(slug: string): Promise<void> {
  if (!isFollowed(slug)) await v31Follow(slug);
}

function paintFollow(slug: string): void {
  const on = isFollowed(slug);
  for (const button of document.querySelectorAll(`[data-fol="${CSS.escape(slug)}"]`)) {
    button.setAttribute('aria-pressed', String(on));
    draw(button, on ? html`Following` : button.matches('.shop') ? html`Follow this shop` : html`Follow`);
  }
}
