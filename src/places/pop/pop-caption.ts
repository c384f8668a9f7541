import { ownsShop, v9Team } from '../../server/account/rights';
import { img } from '../../server/requests/api';
import { v3Share } from '../../shell/copy';
import { ki } from '../../shell/icons/icons';
import { html, isEmpty, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { k31Det } from '../catalogue/item-record';
import { xCredit } from '../catalogue/photos';
import { K30, type OpenCard } from './open-card';
import { shownPicture } from './pop-gallery';

/** The line over the foot of the shown picture: what it shows, who made it, and a link to that very picture. */

/** What the business wrote under a picture; the record names it by its path or by its whole address. */
export const captionOf = (captions: unknown, address: string): string =>
  Object.entries((captions ?? {}) as Record<string, unknown>)
    .flatMap(([picture, text]) => (img(picture) === address ? String(text).trim() : []))
    .join(' ');

function write({ kind, d }: OpenCard, captions?: unknown): void {
  const line = document.querySelector('#k30pk .k37c');
  const { slide, address = d.pics[0] } = shownPicture();
  if (!line || !address) return;
  if (slide?.matches('.k37s')) return draw(line, nothing);
  const caption = captionOf(captions, address);
  const credit = xCredit(d.photos?.find(photo => photo.f === address) ?? d.photos?.[0]);
  const edit =
    d.it?.srvId &&
    (v9Team() || ownsShop(d.it.shop?.slug)) &&
    html`<button ${tap('k37CapEdit')}>${caption ? html`<span aria-label="Edit the caption">✎</span>` : html`+ Caption`}</button>`;
  const share =
    ['item', 'shop'].includes(kind) &&
    html`<button aria-label="Share this photo" ${tap('k37SharePhoto')}>${ki('share')}</button>`;
  const said = caption !== '' || !isEmpty(credit);
  draw(line, html`${said && html`<b>${caption}</b><small>${credit}</small>${share}`}${edit}`);
}

/** Draws the line anew for the picture that shows now. */
export async function k37Cap(): Promise<void> {
  const card = K30.pop!;
  write(card);
  const record = card.d.it && (await k31Det(card.d.it));
  if (record && K30.pop === card) write(card, record.attrs?.photo_caps);
}

/** Passes on a link that opens the card at this picture. */
export function k37SharePhoto(): void {
  const { kind, id, d } = K30.pop!;
  const page = location.href.replace(/[^/]*([?#].*)?$/, '');
  const thing = `${kind === 'item' ? 'item' : 'shop'}=${encodeURIComponent(id)}`;
  const url = `${page}?${thing}&ph=${shownPicture().i + 1}`;
  void v3Share(url, d.name);
}
