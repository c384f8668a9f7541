import { provider } from '../../shell/hooks';

/** What guests get back when they cancel at a business; empty while nobody knows. */
export const cancelRule = provider((_slug?: string): string => '');
