import './grid.css';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { cmRx } from '../reactions/summary';
import type { CommunityPost, SentMedia } from '../types';

/** A card shows so many pictures; the rest stands in the viewer. */
const SHOWN = 4;

/** The pictures and films of a post, with how people reacted to it. */
export function cmMediaHTML(post: CommunityPost): Html {
  const { media } = post;
  if (!media.length) return cmRx(post, 'flat');
  if (media.length === 1)
    return html`<div class="cm-g one">${cmItem(post, media[0]!, 0, cmRx(post, 'over'))}</div>`;
  const more = media.length - SHOWN;
  const tiles = media
    .slice(0, SHOWN)
    .map((one, at) =>
      cmItem(post, one, at, at === SHOWN - 1 && more > 0 && html`<b class="cm-more">+${more}</b>`),
    );
  return join([html`<div class="cm-g g${tiles.length}">${tiles}</div>`, cmRx(post, 'below')]);
}

/** One tile; a tap opens it large. */
export function cmItem({ id, media }: CommunityPost, one: SentMedia, index: number, extra: Part): Html {
  const [at, all] = [index + 1, media.length];
  const name = one.kind === 'video' ? html`Video ${at} of ${all}` : html`Photo ${at} of ${all}`;
  return html`<button class="cm-it" aria-label="${name}" ${tap('cmView', id, index)}>${picture(one)}${
    one.kind === 'video' && html`<i class="cm-play">${ki('play')}</i>`
  }${extra}</button>`;
}

/** The size of a film is known before its poster comes: its place is kept free. */
function picture({ kind, url, poster, w, h }: SentMedia): Html {
  const size = w && h && html`width="${w}" height="${h}"`;
  if (kind === 'video' && !poster)
    return html`<video src="${img(url)}" ${size} muted playsinline preload="metadata"></video>`;
  return html`<img src="${img(poster || url)}" ${size} alt="" loading="lazy" decoding="async">`;
}
