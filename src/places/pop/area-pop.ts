import { k30Pop } from './pop-card';

/** The small card of an area; false when there is no such area. */
export const k30V9Pop = (id: string): boolean => k30Pop('v9', id);
