/**
 * Goes with each order, and is raised whenever one has to say something for which pages that were opened before have no
 * field: then their person reads that the app has been renewed, and not what they cannot say.
 * 1: the hour, and where somebody comes to.
 */
export const ASKS = 1;
