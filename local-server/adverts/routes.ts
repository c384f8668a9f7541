/*
 * Joins the booking and promo routes into one folder for the server.
 */
import type { Folder } from '../asking/folder';
import { bookingRoutes } from './booking';
import { promoRoutes } from './promos';

export const adverts: Folder = { routes: [bookingRoutes, promoRoutes] };
