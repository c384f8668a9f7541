import { businessAfloat } from './afloat';
import { areaData } from './area-data';
import { k30Pop } from './pop-card';
import { popKinds } from './pop-data';

/** The small card of an area, or of the business that it is; false when there is no such area. */
export function k30V9Pop(id: string): boolean {
  popKinds.v9 = areaData;
  const business = businessAfloat(id);
  return business ? k30Pop('shop', business) : k30Pop('v9', id);
}
