import { provider } from '../../shell/hooks';
import { SV } from '../state';
import type { ShopWork, UserRole } from '../types';

/**
 * What the app shows to whom. Each tool asks the one right that fits it; the server checks every request again.
 */

const STAFF: readonly (UserRole | undefined)[] = ['agent', 'admin'];

/** The role of a team member who looks at the app as somebody else. */
export const realRole = provider((): UserRole | undefined => undefined);

/** Somebody is signed in: the phone knows that before the town has said who. */
export const isSignedIn = (): boolean => SV.token !== '';

/** The team, field agents included. */
export const meIsTeam = (): boolean => SV.user !== null && (STAFF.includes(SV.user.role) || SV.agent);

/** The person runs this business. */
export const ownsShop = (slug?: string): boolean => SV.shop !== null && SV.shop.slug === slug;

/** The person has a business, or works for one, and may do this in it. */
export const shopMay = (work: ShopWork): boolean =>
  SV.shop !== null && (SV.shop.reach?.includes(work) ?? true);

/** Agents, admins and the super admin, also while they look at the app as somebody else. */
export const v9Team = (): boolean =>
  SV.user !== null && (STAFF.includes(SV.user.role) || SV.user.super || STAFF.includes(realRole()));

/** Agents and admins by their role alone. */
export const k32Team = (): boolean => STAFF.includes(SV.user?.role);

export const modAdmin = (): boolean => SV.user?.role === 'admin';

/** Who may survey the map. */
export const svyCan = (): boolean => modAdmin() || meIsSuper();

export const meIsSuper = (): boolean => SV.user?.super === true;
