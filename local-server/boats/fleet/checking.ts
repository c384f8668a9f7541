import type { FleetPaper, PapersState } from '../../../src/boats/fleet/types';
import { stops } from '../../business/owner/promised';
import { noteTo, tellOwners } from '../../me/notes/notes';
import { write } from '../../server/checked-anew';
import {
  inForce,
  isChecked,
  type KeptPaper,
  type PaperOwner,
  paperOut,
  paperTimes,
} from '../../server/papers';
import type { Happening } from '../../store/happenings';
import type { Business, Listing, Town } from '../../store/town';
import { captainsOn, type Sailor } from '../captains/sailors';
import { isVetted, type KeptBoat, REGISTRATION, roleOn } from '../kept-boats';
import { boatsOf, businessWith } from './belongs';

/** A boat and its trips are live once its papers are checked and the team has approved it. */

/** What each paper is called in notes. */
export const BOAT_PAPERS: Record<string, string> = {
  [REGISTRATION]: 'Boat registration / KMA licence',
  insurance: 'Insurance (passengers)',
};
export const PERSON_PAPERS: Record<string, string> = {
  id_front: 'ID (front)',
  id_back: 'ID (back)',
  licence: 'Captain licence',
};

export const papersOut = (papers: KeptPaper[] = []): FleetPaper[] =>
  papers.map(paper => ({ ...paperOut(paper), kind: paper.kind }));

interface Standing {
  papers: PapersState;
  papers_note: string;
}

/** How papers stand together; those that are needed have to be there. */
function standing(papers: KeptPaper[] | undefined, needed: string[]): Standing {
  const all = papersOut(papers?.map(inForce));
  const is = (wanted: PapersState) => all.find(({ status }) => status === wanted);
  const bad = is('rejected') ?? is('expired');
  const lacks = needed.some(kind => !all.some(paper => paper.kind === kind));
  return {
    papers: bad?.status ?? (lacks ? '' : (is('waiting')?.status ?? 'ok')),
    papers_note: bad?.note ?? '',
  };
}

export const boatStanding = ({ papers }: KeptBoat): Standing => standing(papers, [REGISTRATION]);

/** The team has seen the papers of those who were there before the app could take them. */
export const personStanding = (sailor: Sailor, captain = sailor.licence !== undefined): Standing =>
  sailor.licence_seen && !sailor.papers?.length
    ? { papers: 'ok', papers_note: '' }
    : standing(sailor.papers, captain ? ['id_front', 'licence'] : ['id_front']);

/** A boat without papers was looked at by the team itself. */
export const isPapered = (town: Town, boat: KeptBoat): boolean =>
  !boat.papers ||
  (boatStanding(boat).papers === 'ok' &&
    captainsOn(town, boat).every(captain => personStanding(captain, true).papers === 'ok'));

/**
 * Takes what its owner has written about a boat. More people than were checked, or life-jackets that are too few for them or
 * that nobody has counted, wait for the team.
 */
export function rewrite(
  boat: KeptBoat,
  told: Partial<KeptBoat> & Pick<KeptBoat, 'capacity' | 'lifejackets'>,
): void {
  const { capacity, lifejackets } = boat;
  const jackets =
    told.lifejackets !== lifejackets && (told.lifejackets < told.capacity || lifejackets < capacity);
  const waits = isVetted(boat) && (told.capacity > capacity || jackets);
  write(boat, told, waits ? ['capacity', 'lifejackets'] : []);
}

/** What the team decides about a boat. */
export function decideOn(town: Town, boat: KeptBoat, status: 'live' | 'suspended' | 'pending'): void {
  boat.approved = status === 'live';
  boat.status = status === 'live' && !isPapered(town, boat) ? 'pending' : status;
  if (boat.status === 'live') tripsGoLive(town, boat);
  else stops(town, `boat ${boat.id}`);
  tripsChanged(town, boat);
}

const tripsOf = ({ items }: Town, { id }: KeptBoat): Listing[] =>
  items.filter(({ boat_id }) => boat_id === id);

/** Phones read the trips again. */
export function tripsChanged(town: Town, boat: KeptBoat): void {
  for (const trip of tripsOf(town, boat)) trip.changed = Date.now();
}

/** Trips that waited for their boat; one that the team has refused waits for the team. */
export function tripsGoLive(town: Town, boat: KeptBoat): void {
  for (const trip of tripsOf(town, boat))
    if (trip.status === 'pending' && trip.more?.approved !== false) trip.status = 'live';
}

/** What guests read of a boat's papers, beside what it was given. */
export function badgesOf({ page, papers = [], lifejackets, capacity }: KeptBoat): string[] {
  const checked = (kind: string): boolean => isChecked(papers.find(paper => paper.kind === kind));
  const earned = [
    checked(REGISTRATION) && 'Licensed boat',
    // A number that somebody has typed shows nothing.
    papers.some(paper => paper.kind === 'insurance' && paper.file && isChecked(paper)) && 'Insured',
    lifejackets >= capacity && 'Life-jackets for all',
  ].filter(one => one !== false);
  return [...new Set([...earned, ...(page?.badges ?? [])])];
}

// ---- what happens by itself ----

/** Opens a boat of a business, or a part of what it keeps of it; without one its fleet. */
const toFleet = ({ slug }: Business, boat?: KeptBoat, part: 'boat' | 'papers' | 'crew' = 'boat'): string =>
  `?fleet=${slug}${boat ? `&boat=${boat.id}&tab=${part}` : ''}`;

/** Tells those who run a boat about it: the people of its business, else whoever registered it. */
export function tellOfBoat(town: Town, boat: KeptBoat, body: string, part?: 'crew'): void {
  const business = businessWith(town, boat);
  if (business?.owners.length) tellOwners(town, business, boat.name, body, toFleet(business, boat, part));
  else noteTo(town, { id: boat.owner }, { grp: 'business', title: boat.name, body, link: '?go=captain' });
}

interface FleetPapers {
  /** Of the boat or the person. */
  name: string;
  papers: KeptPaper[];
  called: Record<string, string>;
  /** Opens them. */
  link(town: Town): string;
}

/** The papers of a business's boats, and of those whom it registered. */
const papersOf = (town: Pick<Town, 'boats' | 'sailors'>, business: Business): FleetPapers[] => [
  ...boatsOf(town, business).map(boat => ({
    name: boat.name,
    papers: boat.papers ?? [],
    called: BOAT_PAPERS,
    link: () => toFleet(business, boat, 'papers'),
  })),
  ...town.sailors
    .filter(({ business: by }) => by === business.id)
    .map(({ id, name, papers = [] }) => ({
      name,
      papers,
      called: PERSON_PAPERS,
      link: (now: Town) =>
        toFleet(
          business,
          boatsOf(now, business).find(boat => roleOn(boat, id)),
          'crew',
        ),
    })),
];

/** Those of them that fit, as notes call them. */
export const fleetPapers = (town: Town, business: Business, fits: (paper: KeptPaper) => boolean): string[] =>
  papersOf(town, business).flatMap(({ name, papers, called }) =>
    papers.filter(fits).map(({ kind }) => `${called[kind]} · ${name}`),
  );

const hasPapers = ({ papers }: { papers?: KeptPaper[] }): boolean => Boolean(papers?.length);

/** What nobody may do any more once a paper has run out: may-sail.ts. */
const WITHOUT: Record<string, string | undefined> = {
  [REGISTRATION]: 'Without it the boat takes no new guests',
  licence: 'A boat without a licensed captain takes no new guests',
};

function owners(town: Town): PaperOwner[] {
  const papered = { boats: town.boats.filter(hasPapers), sailors: town.sailors.filter(hasPapers) };
  return town.businesses.flatMap(business =>
    papersOf(papered, business).map(({ name, papers, called, link }) => ({
      papers,
      nameOf: ({ kind }) => `${called[kind]} · ${name}`,
      without: ({ kind }) => WITHOUT[kind] ?? '',
      tell: (title, body) => tellOwners(town, business, title, body, link(town)),
    })),
  );
}

export const fleetTimes: Happening[] = [
  paperTimes(owners),
  {
    tend(town) {
      for (const boat of town.boats) {
        if (boat.status !== 'pending' || !boat.approved || !isPapered(town, boat)) continue;
        decideOn(town, boat, 'live');
        tellOfBoat(town, boat, 'Its papers are checked: guests see it now');
      }
    },
  },
];
