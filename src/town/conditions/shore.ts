/** At or below this height of the sea the shore path between town and Shela is dry, metres. */
export const SHORE_DRY = -0.3;
