/*
 * Lists the papers a business can be asked for and decides, from its kind, category, health roles
 * and identity request, which ones apply. The needs and may tests get the business as it is now,
 * so a change to its details changes its list of papers at once. papers.ts walks KINDS to build
 * that list and uses the keys to find the stored papers, so a renamed key loses its papers.
 */
import type { Business } from '../../store/town';
import { CONDUCT } from './conduct';

/** What a business shows to the team. */
interface Kind {
  label: string;
  /**
   * Without it the paper can be required and checked, yet guests see no badge for it.
   */
  badge?: string;
  hint?: string;
  /** Who needs it; "may" is offered to them without being needed. */
  needs?(business: Business): boolean;
  may?(business: Business): boolean;
}

/** What a health business can be, each with the licence that it works under. */
export const HEALTH_ROLES: Record<string, string> = {
  Hospital: 'Hospital licence',
  Clinic: 'Clinic licence',
  Doctor: 'Medical licence',
  Pharmacy: 'Pharmacy licence',
  Laboratory: 'Laboratory licence',
  Vet: 'Veterinary licence',
};

/**
 * Saved departments are matched against these exact words, and anything else sent in is dropped.
 */
export const DEPARTMENTS = [
  'Emergency',
  'Surgery',
  'Maternity',
  'Children',
  'Dentist',
  'Eyes',
  'X-ray',
  'Malaria test',
  'Vaccinations',
  'Ambulance boat',
  'Home visits',
];

const everybody = (): boolean => true;
/**
 * "Dhow trips" passes, "Boat builder" does not, and a business without a kind never does.
 */
const sails = ({ kind = '' }: Business): boolean => /dhow|boat|sail/i.test(kind) && !/builder/i.test(kind);
const cooks = ({ category }: Business): boolean => category === 'food';

/**
 * Makes one paper for each role, such as licence_clinic for Clinic. healthLicences in papers.ts
 * picks them out by the licence_ prefix.
 */
const HEALTH_KINDS: [string, Kind][] = Object.entries(HEALTH_ROLES).map(([role, licence]) => [
  `licence_${role.toLowerCase()}`,
  {
    label: licence,
    badge: licence,
    hint: 'With the number under which it is registered',
    needs: ({ health }) => health?.roles?.includes(role) === true,
  },
]);

/** In the order in which they are asked for. */
export const KINDS: Record<string, Kind> = {
  owner_id: {
    label: 'ID card or passport of the owner',
    hint: 'Only its last four characters are kept as a number',
    needs: everybody,
  },
  affidavit: {
    label: 'Sworn affidavit',
    hint: 'Sworn before an advocate or at the court: that you are who you say',
    // Stays required after the identity check is done, because want is kept then.
    needs: ({ identity }) => identity?.want === 'affidavit',
  },
  permit: {
    label: 'Business permit',
    badge: 'Business permit',
    hint: 'The county gives it for one year',
    needs: everybody,
  },
  boat: { label: 'Boat licence', badge: 'Boat licence', needs: sails },
  safety: { label: 'Safety training', badge: 'Safety training', may: sails },
  food: {
    label: 'Food hygiene certificate',
    badge: 'Food hygiene',
    hint: 'From the public health office',
    needs: cooks,
  },
  [CONDUCT]: {
    label: 'Police good-conduct certificate',
    badge: 'Police good-conduct certificate',
    hint: 'Whoever looks after children needs it',
    // Offered to the whole category but not required, so a service business without it can still
    // be vetted. lacksConduct is what asks for it, for babysitters.
    may: ({ category }) => category === 'service',
  },
  ...Object.fromEntries(HEALTH_KINDS),
  ambulance: {
    label: 'Licence of the ambulance boat',
    badge: 'Ambulance boat',
    may: ({ health }) => health?.roles?.includes('Hospital') === true,
  },
};

/** How the team learns who an owner is. */
export const METHODS: Record<string, string> = {
  person: 'In person, at the office',
  woman: 'By a woman officer, at your house',
  video: 'By video call',
  affidavit: 'By a sworn affidavit',
};
