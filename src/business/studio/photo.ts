import { img } from '../../server/requests/api';
import { smallPhoto } from '../../shell/storage/light-copies';

/** The address of a photo's small copy. */
export const stuT = (path: string): string => img(smallPhoto(path));
