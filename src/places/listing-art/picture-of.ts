import { img } from '../../server/requests/api';
import type { Html } from '../../shell/markup';
import { listingPicture } from './listing-art';

/** The picture of a listing that may not be in the catalogue, or not any more. */
export const pictureOf = (srvId: number, name: string, cat: string, photo?: string | null): Html =>
  listingPicture({ id: String(srvId), srvId, name, cat }, photo ? img(photo) : '');
