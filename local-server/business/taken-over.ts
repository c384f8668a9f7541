import { sailsItself } from '../boats/kept-boats';
import type { Business, Person, Town } from '../store/town';

/** Somebody goes on with a business that nobody runs: its fleet is theirs, and where it has no number any more, guests call them. */
export function takeOver(town: Town, business: Business, { id, phone }: Person): void {
  business.owners.push(id);
  business.staff = business.staff?.filter(({ person }) => person !== id);
  business.phone ||= phone;
  business.whatsapp ||= business.phone;
  for (const boat of town.boats) if (boat.business === business.id && !sailsItself(boat)) boat.owner = id;
}
