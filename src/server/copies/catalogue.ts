/** The catalogue's copy and its merge come after the first picture. */
export const catalogue = () => import('./catalogue-copy');
