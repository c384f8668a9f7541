// TEMPORARY, by the lead: the icon helper replaces this file whole.

import { ki } from './icons';
import type { Html } from './markup';
export const IGI: Record<string, (on: boolean) => Html> = {
  heart: () => ki('x'),
  bag: () => ki('x'),
  send: () => ki('x'),
};
