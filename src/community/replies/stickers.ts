import { type Html, html, nothing } from '../../shell/markup';
import { STICKERS, type Sticker } from '../kinds';

/** A sticker as a picture so many pixels wide; one that this app does not know gives nothing. */
export const k30St = (sticker: Sticker | '', size = 64): Html =>
  STICKERS.includes(sticker as Sticker)
    ? html`<img src="img/stickers/${sticker}.webp" alt="${html`${sticker} sticker`}" width="${size}" height="${size}">`
    : nothing;
