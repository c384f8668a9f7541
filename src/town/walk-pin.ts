/** The place that was asked for last, marked on the map until Explore is pressed. */
export const walkPin = { at: null as { x: number; y: number; n: string } | null };
