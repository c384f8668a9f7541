import { IN_APP } from '../../server/link/base';
import { openExt } from '../../server/link/outside';
import { HASHTAG, handleOn, mainHandle } from '../../server/link/social';
import { android } from '../../shell/android';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { shareLink } from './links';

/** Passing things on to friends. */

/** The phone's own way, inside the Android app: one text. False when it is not there or fails. */
function nativeShare(text: string): boolean {
  const native = android();
  if (!IN_APP || !native?.share) return false;
  try {
    native.share(text);
    return true;
  } catch {
    return false;
  }
}

const way = (name: string, address: string): Html =>
  html`<button class="btn" ${tap('openExt', address)}>${name}</button>`;

function sheet(title: string, text: string, link: string): Html {
  const [words, url] = [encodeURIComponent(text), encodeURIComponent(link)];
  return html`${sheetHead(html`${ki('share', 'e')} Share`, { sub: title })}<div class="x-two">${way(
    'WhatsApp',
    `https://wa.me/?text=${words}%20${url}`,
  )}${way('Facebook', `https://www.facebook.com/sharer/sharer.php?u=${url}`)}${way(
    'X',
    `https://twitter.com/intent/tweet?text=${words}&url=${url}`,
  )}<button class="btn" ${tap('copyLink', link)}>Copy link</button></div><p class="mut">${byHand()}</p>`;
}

/** Networks that take no link: what to write under a post there. */
function byHand(): Html {
  const hashtag = html`<b>${HASHTAG}</b>`;
  const [handle, onTikTok] = [mainHandle(), handleOn('tiktok')];
  if (!handle)
    return html`Instagram &amp; TikTok: copy the link, post your photo or video and add it with ${hashtag}.`;
  return onTikTok
    ? html`Instagram &amp; TikTok: copy the link, post your photo or video and add it with ${hashtag} — tag ${handle} (TikTok ${onTikTok}).`
    : html`Instagram &amp; TikTok: copy the link, post your photo or video and add it with ${hashtag} — tag ${handle}.`;
}

/** Passes something on that is only for people one knows: in the phone's own way, else by WhatsApp. */
export async function tellFriends(text: string): Promise<void> {
  if (nativeShare(text)) return;
  // Closing the phone's own share sheet is an answer too.
  if ('share' in navigator) await navigator.share({ text }).catch(() => {});
  else openExt(`https://wa.me/?text=${encodeURIComponent(text)}`);
}

/** Passes a text and a link on in the phone's own way, else by a sheet of networks. */
export function passOn(title: string, text: string, link: string): void {
  if (nativeShare(`${text}\n${link}`)) return;
  // Closing the phone's own share sheet is no failure.
  if ('share' in navigator) navigator.share({ title: 'Marhalo Zandrel', text, url: link }).catch(() => {});
  else openSheet(sheet(title, text, link), 'sheet2');
}

/** Shares a thing by its link: a listing, a business, a place of the map. */
export const shareThing = hookPoint(
  'shareThing',
  (kind: string, id: string, title: string): void => {
    const link = shareLink(kind, id);
    const text = `${k29T('{1} — on Marhalo Zandrel', title)} ${HASHTAG}`;
    passOn(title, text, link);
  },
  ['usage count'],
);
