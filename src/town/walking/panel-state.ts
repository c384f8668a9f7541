import { $ } from '../../shell/page';

/** The place that was asked for last, marked on the map until Explore is pressed. */
export const walkPin = { at: null as { x: number; y: number; n: string } | null };

export const panelOpen = (): boolean => $('k15w')?.classList.contains('on') ?? false;
