import { type Html, html, label, nothing } from '../../shell/markup';
import { STICKERS, type Sticker } from '../kinds';

/** A sticker as a picture so many pixels wide; one that this app does not know gives nothing. */
export const k30St = (sticker: Sticker | '', size = 64): Html =>
  sticker && STICKERS.includes(sticker)
    ? html`<img src="img/stickers/${sticker}.webp" alt="${label(`${sticker} sticker`)}" width="${size}" height="${size}">`
    : nothing;
