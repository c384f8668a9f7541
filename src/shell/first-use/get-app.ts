import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $ } from '../page';
import { storedText } from '../storage/stored';
import { V34 } from '../views/view-stack';
import { footHint, hintShows } from './hints';

/** The invitation to install the app, for who reads it in the browser of a phone. */

/** Set once it was closed or followed. */
const done = storedText('qz34-get');

const android = (): boolean => /Android/.test(navigator.userAgent);

const invitation = (): Html =>
  android()
    ? html`<div><b>Get the Marhalo Zandrel app</b><small>Faster, and it works when the network drops</small></div><a class="btn gold" href="/downloads/marhalo-zandrel.apk" ${tap(
        'v34GetX',
      )}>Install</a>`
    : html`<div><b>Add Marhalo Zandrel to your Home Screen</b><small>Tap Share, then “Add to Home Screen”</small></div>`;

/** Shows it, unless another hint is there; the end of the tour brings it. */
export function offerApp(): void {
  if (V34.env !== 'web' || !V34.phone || done.get() || $('v34Get') || hintShows()) return;
  footHint('v34Get', 'phone', invitation(), tap('v34GetX'));
}

export function v34GetX(): void {
  done.set('1');
  $('v34Get')?.remove();
}
