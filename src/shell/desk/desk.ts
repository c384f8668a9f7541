import { after, provider } from '../hooks';
import { onDesk } from '../motion';

/** The category whose page is shown. */
export const shownCategory = provider((): string => '');

const keepBar = (): unknown => onDesk() && import('./desk-bar').then(({ k28Bar }) => k28Bar());

/** The bar follows what the headers follow: the screen, the person, the cart, the language. */
export function installDesk(): void {
  after('v31HeadIcons', 'desk bar', () => void keepBar());
  addEventListener('resize', keepBar);
}
