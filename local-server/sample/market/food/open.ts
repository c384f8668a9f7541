/*
 * Brings food into a sample town that already has its businesses and listings. Older listings get
 * their kinds first, then the neighbours' dishes and the other kitchens are added, and at the end
 * come the accounts and the team. The neighbours' business and their 'Friday biryani' must exist
 * beforehand, or the filling stops with an error.
 */
import { slug as slugOf } from '../../../../src/data/slug';
import { townDay } from '../../../../src/shell/calendar/dates';
import { addPerson } from '../../../accounts/accounts';
import type { Town } from '../../../store/town';
import { listed, settle } from '../../places/put-on-sale';
import { FOOD_KINDS, KITCHENS, NEIGHBOURS } from './kitchens';
import { hireTeam } from './team';

/** The kitchens with their menus, and the team that brings what they cook. */
export function openKitchens(town: Town): void {
  // A kind that is already set stays. The `ref` is looked up before the title, and an item found
  // under neither stays without a kind.
  for (const item of town.items) item.kind ??= FOOD_KINDS[item.ref ?? item.title];
  const jiko = town.businesses.find(({ slug }) => slug === 'jiko-la-majirani')!;
  const { area = '', lat, lng } = town.items.find(({ title }) => title === 'Friday biryani')!;
  jiko.kitchen = NEIGHBOURS.kitchen;
  for (const dish of NEIGHBOURS.sells)
    town.items.push(listed(town, jiko.id, [area, lat!, lng!], { cat: 'food', ...dish }));
  for (const kitchen of KITCHENS) settle(town, kitchen);
  // Runs after `settle`, so that the new kitchens are included. The limits are copied, so the
  // object they came from gets no date.
  for (const business of town.businesses)
    if (business.kitchen?.paused) business.kitchen = { ...business.kitchen, paused_on: townDay() };
  const [cook, runner] = [
    addPerson(town, 'kitchen@zandrel.example', {
      phone: '254700000007',
      name: 'Halima Swaleh',
      role: 'provider',
    }),
    addPerson(town, 'runner@zandrel.example', { phone: '254700000008', name: 'Hamisi Bakari' }),
  ];
  town.businesses.find(({ slug }) => slug === slugOf(KITCHENS[0]!.name))!.owners = [cook.id];
  hireTeam(town, runner);
}
