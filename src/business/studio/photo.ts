import { smallPhoto } from '../../places/card/entry-card';
import { img } from '../../server/requests/api';

/** The address of a photo's small copy. */
export const stuT = (path: string): string => img(smallPhoto(path));
