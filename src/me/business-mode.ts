import { SV } from '../server/state';
import { storedText } from '../shell/storage/stored';

/** The app serves guests and businesses; the person says on the Me tab which they are now. */
export const mode = storedText('qz-mode', 'guest');

export const xBiz = (): boolean => mode.get() === 'biz';

/** Who is greeted: the business, or the person by their first name. */
export const greeted = (name: string): string => (xBiz() && SV.shop?.name) || name.split(' ')[0]!;
