import { renderSVG } from 'uqr';
import { type Html, ownMarkup } from '../markup';

/** A text as a code that cameras read; the styles of the place give it its size. */
export const qrCode = (text: string): Html =>
  ownMarkup(renderSVG(text, { ecc: 'M', boostEcc: false, pixelSize: 5, border: 2 }));
