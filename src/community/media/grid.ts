import './grid.css';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { QZVid } from '../../shell/storage/light-copies';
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
function cmItem({ id, media }: CommunityPost, one: SentMedia, index: number, extra: Part): Html {
  const [at, all] = [index + 1, media.length];
  const name = one.kind === 'video' ? html`Video ${at} of ${all}` : html`Photo ${at} of ${all}`;
  const shape = all === 1 && shapeOf(one);
  return html`<button class="cm-it" ${shape && html`style="--tall:${shape}"`} aria-label="${name}" ${tap(
    'cmView',
    id,
    index,
  )}>${picture(one)}${one.kind === 'video' && html`<i class="cm-play">${ki('play')}</i>`}${extra}</button>`;
}

const picture = ({ kind, url, poster }: SentMedia): Html =>
  kind === 'video' && !poster
    ? html`<video src="${QZVid(img(url))}" muted playsinline preload="metadata"></video>`
    : html`<img src="${img(poster || url)}" alt="" loading="lazy" decoding="async">`;

// ---- the shape of a single picture ----

/** Height to width of a place whose picture has not been seen yet: most are like this. */
const USUAL = 3 / 4;

/** What the first look at other pictures has told, by their addresses. */
const seen = new Map<string, string>();

const tall = (w: number, h: number): string => (h / w).toFixed(3);

const shapeOf = ({ url, w, h }: SentMedia): string | undefined => (w && h ? tall(w, h) : seen.get(img(url)));

/** A picture has come: its place takes its shape. Most have the usual one, and nothing moves. */
export function keepShape({ target }: Event): void {
  if (!(target instanceof HTMLImageElement) || !target.matches('.one > .cm-it > img')) return;
  const { naturalWidth: w, naturalHeight: h, parentElement: place } = target;
  if (place!.hasAttribute('style') || Math.abs(h / w - USUAL) < 0.02) return;
  seen.set(target.src, tall(w, h));
  place!.setAttribute('style', `--tall:${tall(w, h)}`);
}
