import { SV } from '../../server/state';
import type { MeGroup } from '../types';
import { businessMenu } from './business-menu';
import { guestMenu } from './guest-menu';

/** The menu of one side; a business needs signal and an account. */
export function menuOf(business: boolean): MeGroup[] {
  if (!business) return guestMenu();
  return SV.on && SV.user ? businessMenu() : [];
}
