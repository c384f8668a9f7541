import './first-use.css';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, insert } from '../page';
import { storedText } from '../storage/stored';
import { V34 } from '../views/view-stack';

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

/** Shows it, unless the tour still shows the way; then the end of the tour brings it. */
export function offerApp(): void {
  if (V34.env !== 'web' || !V34.phone || done.get() || $('v34Get') || $('k26tr0')) return;
  insert(
    $('frame')!,
    'append',
    html`<aside id="v34Get">${ki('phone')}${invitation()}<button class="x-ib" aria-label="Close" ${tap('v34GetX')}>${ki('close')}</button></aside>`,
  );
}

export function v34GetX(): void {
  done.set('1');
  $('v34Get')?.remove();
}
