import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { smallPhoto } from '../../shell/storage/light-copies';

/** Photos that were sent from this phone a moment ago, by their paths: nobody fetches them back. */
export const onPhone = new Map<string, string>();

/** The small copy of a photo. */
export const thumb = (photo: string): Html =>
  html`<img src="${onPhone.get(photo) ?? img(smallPhoto(photo))}" alt="" data-lost="remove">`;
