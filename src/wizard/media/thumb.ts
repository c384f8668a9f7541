import { smallPhoto } from '../../places/card/entry-card';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';

/** The small copy of a photo. */
export const thumb = (photo: string): Html =>
  html`<img src="${img(smallPhoto(photo))}" alt="" data-lost="full">`;
