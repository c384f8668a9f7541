/** From this wind on boats may stay in, km/h. */
export const WINDY = 30;
