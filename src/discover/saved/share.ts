/*
 * Opens a panel with ways to send a link to a listing, a business or a place, and carries out two
 * of them. v31Share works out the link and puts it into the actions of the buttons, so shareCopy
 * and shareMore receive all they need and no state is kept between them.
 */
import './share.css';
import { v31K } from '../../places/card/social';
import { qzAppUrl, qzItemUrl } from '../../places/sharing/links';
import type { FeedEntry } from '../../places/types';
import { overlayOpen } from '../../shell/back/overlays';
import { copyLink } from '../../shell/copy';
import { hookPoint } from '../../shell/hooks';
import { emblem, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Word } from '../../words';
import { hidePanel, panel, panelHead, showPanel } from '../feed/panel';

type Kind = FeedEntry['t'];

/**
 * Without an id the link leads to the app itself. Kinds other than item and vendor count as
 * places: the id "shela" gives "?place=v9-shela".
 */
function linkOf(kind: Kind, id: string): string {
  if (!id) return qzAppUrl();
  if (kind === 'item') return qzItemUrl(id);
  const query: Record<string, string> = kind === 'vendor' ? { shop: id } : { place: `v9-${id}` };
  return `${qzAppUrl()}?${new URLSearchParams(query)}`;
}

/** A link that opens the app on this reel. */
const reelLink = (kind: Kind, id: string): string =>
  `${qzAppUrl()}?reel=${encodeURIComponent(v31K({ t: kind, id }))}`;

const way = (name: Word, face: string, action: Html): Html =>
  html`<button ${action}><i aria-hidden="true">${emblem(face)}</i>${label(name)}</button>`;

/** Ways to send a thing to somebody. What is shared out of the reels opens as a reel again. */
export const v31Share = hookPoint('v31Share', (kind: Kind, id: string, title: string): void => {
  // The panel comes first, because its markup holds the v31Sw that draw then fills.
  panel('v31Sh', 'Share', () => html`${panelHead('v31Sh', html`Share`)}<div class="sh-w" id="v31Sw"></div>`);
  const link = linkOf(kind, id);
  const sent = id && overlayOpen('v30R') ? reelLink(kind, id) : link;
  // Encoded as a whole, since it becomes one value of a query: a bare "&" in a title would cut the
  // message short.
  const words = encodeURIComponent(`${title || 'Marhalo Zandrel'} — ${sent}`);
  draw(
    $('v31Sw'),
    html`${way('WhatsApp', '💬', tap('openExt', `https://wa.me/?text=${words}`))}${way('Copy link', '🔗', tap('shareCopy', sent))}${
      'share' in navigator && way('More…', '↗', tap('shareMore', link, title))
    }`,
  );
  showPanel('v31Sh');
});

export function shareMore(url: string, text: string): void {
  // Closing the phone's own share sheet is no failure.
  navigator.share({ title: 'Marhalo Zandrel', text, url }).catch(() => {});
}

/**
 * The panel closes at once, without waiting for the copying to end.
 */
export function shareCopy(link: string): void {
  hidePanel('v31Sh');
  void copyLink(link);
}
