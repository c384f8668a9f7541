// TEMPORARY, by the lead: the icon helper replaces this file whole.
import { ki } from './icons';
export const X_LOGO = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
export const X_MIC = ki('mic');
