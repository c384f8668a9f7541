import V33_COL from '../../data/pictures/col.webp';
import X_LOGO from '../../data/pictures/logo.webp';
import V33_SKY from '../../data/pictures/sky.webp';
import { ki } from './icons';

/** The app's logo, and the two pictures of the raised Quick button: at rest, and while its screen is open. */
export { V33_COL, V33_SKY, X_LOGO };

/** The microphone of the search bar. */
export const X_MIC = ki('mic');
