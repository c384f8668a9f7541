/** The lanes that the sea covers: the shore path between town and Shela. */
export const SHORE_LANES: readonly string[] = ['L-26'];

/** At or below this height of the sea they are dry, metres. */
export const SHORE_DRY = -0.3;
