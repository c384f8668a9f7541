import './offline-banner.css';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { L } from '../../shell/text';

/** Says that what is shown is from an earlier time. */
export function k37Offline(): void {
  const frame = $('frame');
  if (!frame || $('k37off')) return;
  const text = L('Offline — showing what you saw last', 'Hakuna mtandao — unaona ulichoona mwisho');
  insert(frame, 'append', html`<p id="k37off" role="status">${text}</p>`);
}

/** The network is back, or an answer came. */
export const online = (): void => $('k37off')?.remove();
