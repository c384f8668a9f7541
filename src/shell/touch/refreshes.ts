import type { TabId } from '../state';

/** How each screen that can be pulled down reads anew what it shows; fails without an answer. */
export const refreshes = new Map<TabId, () => Promise<unknown>>();
