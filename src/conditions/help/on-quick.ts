import type { QuickSection } from '../../shell/quick/sections';
import { v335Bar } from './bar';

/** The foot of the Quick screen. */
export const withHelp = (sections: QuickSection[]): QuickSection[] => [
  ...sections,
  { tiles: [], more: v335Bar(), place: 'foot' },
];
