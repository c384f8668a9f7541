/*
 * Opens a sheet with a button for each page in `SOCIAL`, the handle and hashtag to tag, and a way
 * to the WhatsApp chat. A page without a handle of its own shows the main one, and with no pages
 * the card is left out while the rest stays.
 */
import './more-settings.css';
import { HASHTAG, handleOn, mainHandle, SOCIAL, type SocialPage } from '../../server/link/social';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';

/** The operator's pages in the social networks, and what people tag. */

const page = ([, network, address, handle]: SocialPage): Html =>
  html`<button class="x-row" ${tap('openExt', address)}><span class="x-row-t"><b>${network}</b><small>${
    handle || mainHandle()
  }</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/**
 * TikTok gets a line only when its handle exists and differs from the main one, as the same handle
 * twice would tell nothing new.
 */
function tagUs(): Html {
  const onTikTok = handleOn('tiktok');
  return html`<div class="x-aside"><p class="mut">Tag us</p><p><b>${mainHandle()} ${HASHTAG}</b></p>${
    onTikTok && onTikTok !== mainHandle() && html`<small>TikTok: ${onTikTok}</small>`
  }</div>`;
}

/** The operator's pages in social networks. */
export function v37Follow(): void {
  openSheet(
    html`${sheetHead(html`${ki('heart', 'e')} Follow Marhalo Zandrel`, {
      sub: html`Share your Zandrel moments and tag us — we share the best ones.`,
    })}${SOCIAL.length > 0 && html`<div class="x-card">${SOCIAL.map(page)}</div>`}${tagUs()}<button class="btn wide" ${tap(
      'waChat',
    )}>${ki('chat')} WhatsApp us</button>`,
  );
}

/**
 * A second name for the same function, so a change to the sheet reaches callers of both.
 */
export const openFollow = v37Follow;
