/*
 * Ends a business in one of two ways: it is suspended when mayGo finds something still open, and
 * otherwise removed together with its parts. Rights and the typed name are checked first, then
 * askFirst gets the outcome to look at, and only after that is anything changed. The answer says
 * which way it went.
 */
import { admin, allowed } from '../accounts/rights';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { text } from '../asking/fields';
import type { Business } from '../store/town';
import { mayGo } from './owner/promised';
import { tellStaff } from './owner/staff';
import { partsOf, takeOut } from './parts';
import { listingsChanged } from './profile';
import { askFirst, instead } from './taken-away/taken-away';

/** The end of a business. One that has promised or earned anything is closed: its owner can still see it through. */
export const closingRoutes: Routes = {
  'POST provider/:slug/delete': ask => {
    const { town, params } = ask;
    const person = signedIn(ask);
    const business = town.businesses.find(({ slug }) => slug === params.slug);
    if (!business) return refuse(404, 'No such business');
    if (!business.owners.includes(person.id)) allowed(ask, admin);
    if (business.towns_own) refuse(403, 'This is the town’s own office');
    // Capitals do not matter, nor do blanks around the stored name: "said baskets" confirms "Said
    // Baskets".
    const confirmed = text(ask.body, 'confirm').toLowerCase() === business.name.trim().toLowerCase();
    if (!confirmed) refuse(400, 'Type the business name exactly to confirm');
    // A copy, so the real business keeps its status while askFirst is shown the list as it would
    // become.
    const closed: Business = { ...business, status: 'suspended' };
    askFirst(ask, business, { businesses: instead(town.businesses, closed) });
    tellStaff(town, business.staff, `${business.name} is closed now`);
    const booked = !mayGo(town, `business ${business.id}`);
    if (booked) {
      business.status = 'suspended';
      listingsChanged(ask, business);
    } else {
      town.businesses = town.businesses.filter(other => other !== business);
      // The business has left the list by now, so partsOf is handed the object itself.
      takeOut(town, partsOf(town, business));
    }
    return { hidden_instead: booked };
  },
};
