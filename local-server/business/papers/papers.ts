/*
 * Lets an owner send in papers, name their health roles and choose how to be identified, and works
 * out from this what is missing and which badges guests see. Everything is derived from kindsOf,
 * which sets the stored papers against KINDS, so badges and the vetted mark follow a change
 * without being saved. The routes change the business and answer with the fresh papersOf view. The
 * office's part comes later: identify settles a request once it is due, and paperTimes is given
 * the owners with stored papers.
 */
import type { BizPapers } from '../../../src/business/page/types';
import type { HealthDetails, PaperKind, ProviderPapers } from '../../../src/business/papers/types';
import { toRenew } from '../../../src/server/papers/renewing';
import { own } from '../../../src/shell/own';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf, text, texts } from '../../asking/fields';
import { playing } from '../../market/paying/playing';
import { tellOwners } from '../../me/notes/notes';
import {
  isChecked,
  type KeptPaper,
  officeAnswers,
  type PaperOwner,
  paperOut,
  paperTimes,
  takePaper,
  withPaper,
} from '../../server/papers';
import { type BookedCall, bookedCall } from '../../server/video-calls';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { CONDUCT } from './conduct';
import { DEPARTMENTS, HEALTH_ROLES, KINDS, METHODS } from './kinds';

declare module '../../store/town' {
  interface Business {
    /** One of each kind. */
    papers?: KeptPaper[];
    /**
     * Missing until the owner asks, and missing again after a refusal.
     */
    identity?: IdentityCheck;
  }
}

/** How the team learns who an owner is. */
interface IdentityCheck {
  /** How the owner wants it, and how it was done. */
  want: string;
  /**
   * Set by identify. Its presence is what counts as a known identity throughout this code.
   */
  method?: string;
  call?: BookedCall;
  /** When the office does it. */
  due?: number;
}

/** Identity and licences of a business: without both checked it is not "Vetted" and has no badge. */
export const paperRoutes: Routes = {
  'GET provider/papers': ask => papersOf(ownBusiness(ask)),
  'POST provider/papers/health': (ask): ProviderPapers => {
    const business = ownBusiness(ask);
    const { body } = ask;
    const roles = texts(body, 'roles').filter(role => own(HEALTH_ROLES, role));
    // Unknown roles were dropped just before, so a request with nothing but unknown ones is
    // refused too.
    if (!roles.length) refuse(400, 'Tick at least one: hospital, clinic, pharmacy, vet or laboratory');
    const level = oneOf(body, 'level', ['', '1', '2', '3', '4', '5', '6']);
    // Replaces the old details as a whole, so a field left out is not kept from before. Ticking a
    // role makes its licence required; unticking it takes that licence off the list and its badge
    // away, though the stored paper stays.
    business.health = {
      roles,
      depts: texts(body, 'depts').filter(one => DEPARTMENTS.includes(one)),
      level: level ? Number(level) : undefined,
      emergency_phone: text(body, 'emergency_phone'),
      emergency_hours: text(body, 'emergency_hours'),
    };
    return papersOf(business);
  },
  'POST provider/papers/docs': async (ask): Promise<ProviderPapers> => {
    const business = ownBusiness(ask);
    // Only kinds that apply to this business now are accepted, so a clinic licence can be sent
    // after the Clinic role is saved, not before.
    const kind = oneOf(
      ask.body,
      'kind',
      kindsOf(business).map(({ k }) => k),
    );
    const known = paperWith(business, kind);
    // A checked paper can be replaced only when it is due for renewal; one that still waits or was
    // turned down can be sent again at any time.
    if (known?.status === 'ok' && !toRenew(paperOut(known))) refuse(409, 'This paper is checked already');
    // KINDS has this key for certain, because kind was chosen from kindsOf.
    const paper = await takePaper(ask, kind, KINDS[kind]!.badge !== undefined);
    // The list is read after the wait, so a paper stored in the meantime is not lost.
    business.papers = withPaper(business.papers, paper);
    return papersOf(business);
  },
  'POST provider/papers/verify': (ask): ProviderPapers => {
    const business = ownBusiness(ask);
    if (business.identity?.method) refuse(409, 'The team knows who you are already');
    const want = oneOf(ask.body, 'method', Object.keys(METHODS));
    // Asking again before the office has answered replaces the earlier wish, its call and its due
    // time.
    business.identity = {
      want,
      call: want === 'video' ? bookedCall(ask.body) : undefined,
      due: officeAnswers(ask.town),
    };
    return papersOf(business);
  },
};

const paperWith = ({ papers = [] }: Business, kind: string): KeptPaper | undefined =>
  papers.find(paper => paper.kind === kind);

/**
 * The word boundary lets "Vet" and "veterinary" match but not "velvet".
 */
const HEALTH = /health|pharmac|chemist|clinic|doctor|nurse|hospital|laborator|\bvet/i;

/**
 * Saved health details are enough, whatever the kind says. A missing kind or subcategory turns
 * into the text "undefined", which does not match.
 */
export const isHealth = ({ kind, subcategory, health }: Business): boolean =>
  health !== undefined || HEALTH.test(`${kind} ${subcategory}`);

const kindsOf = (business: Business): PaperKind[] =>
  Object.entries(KINDS).flatMap(([k, { label, badge = '', hint = '', needs, may }]) => {
    // Needed wins over offered: may is asked only when the paper is not required, and a kind that
    // is neither is left out.
    const required = needs?.(business) === true;
    if (!required && !may?.(business)) return [];
    const paper = paperWith(business, k);
    return { k, label, badge, hint, required, doc: paper ? paperOut(paper) : null };
  });

/** What the team has checked, as guests read it. */
export function badgesOf(business: Business): BizPapers['badges'] {
  // Goes through kindsOf, so a checked paper of a kind that no longer applies gives no badge.
  const licences = kindsOf(business).filter(({ k, badge }) => badge && isChecked(paperWith(business, k)));
  return [
    ...(business.identity?.method ? [{ k: 'id', label: 'Identity checked' }] : []),
    ...licences.map(({ k, badge }) => ({ k, label: badge })),
  ];
}

/** The licences to treat people or animals that the team has seen. */
export const healthLicences = (business: Business): string[] =>
  badgesOf(business)
    .filter(({ k }) => k.startsWith('licence_') || k === 'ambulance')
    .map(({ label }) => label);

/**
 * A new shop outside food, health and boats starts with three entries: the identity check, the
 * owner's ID and the business permit. An entry with wait set is with the team already, but it
 * still keeps the business from being vetted until it is settled.
 */
function missingOf(business: Business): ProviderPapers['missing'] {
  const { identity, health } = business;
  const papers = kindsOf(business)
    .filter(({ k, required }) => required && !isChecked(paperWith(business, k)))
    .map(({ k, label, doc }) => ({ k, t: label, wait: doc?.status === 'waiting' }));
  return [
    ...(isHealth(business) && !health?.roles?.length
      ? [{ k: 'roles', t: 'What kind of health business you are', wait: false }]
      : []),
    ...(identity?.method
      ? []
      : [{ k: 'verify', t: 'How the team checks who you are', wait: identity !== undefined }]),
    ...papers,
  ];
}

/** Every badge of a business asks here: what the team has said itself counts, else whether its papers are checked. */
export const isVetted = (business: Business): boolean => business.verified ?? !missingOf(business).length;

const named = (all: Record<string, string>): { k: string; label: string }[] =>
  Object.entries(all).map(([k, label]) => ({ k, label }));

function papersOf(business: Business): ProviderPapers {
  const { name, category = '', identity } = business;
  return {
    name,
    category: isHealth(business) ? 'health' : category,
    vetted: isVetted(business),
    badges: badgesOf(business),
    missing: missingOf(business),
    health: healthOf(business),
    roles: Object.keys(HEALTH_ROLES).map(role => ({ k: role, label: role })),
    depts: DEPARTMENTS,
    methods: named(METHODS),
    verify: {
      method: identity?.method ?? '',
      want: identity?.want ?? '',
      slot: identity?.call?.slot ?? '',
      room: identity?.call?.room ?? '',
    },
    kinds: kindsOf(business),
  };
}

/**
 * The form gets empty lists and texts instead of undefined; a level of 3 goes out as "3".
 */
const healthOf = ({ health = {} }: Business): HealthDetails => ({
  roles: health.roles ?? [],
  depts: health.depts ?? [],
  level: String(health.level ?? ''),
  emergency_phone: health.emergency_phone ?? '',
  emergency_hours: health.emergency_hours ?? '',
});

// ---- what happens by itself ----

const LINK = '?go=checks';

/**
 * The filter is what makes the assertion on papers below hold.
 */
const owners = (town: Town): PaperOwner[] =>
  town.businesses
    .filter(({ papers }) => papers?.length)
    .map(business => ({
      papers: business.papers!,
      // A stored paper whose kind is no longer in KINDS is named by its bare key.
      nameOf: ({ kind }) => KINDS[kind]?.label ?? kind,
      without: ({ kind }) => (kind === CONDUCT ? 'Without it nobody can book a babysitter' : ''),
      tell: (title, body) => tellOwners(town, business, title, body, LINK),
    }));

/**
 * Once identify has run, due is gone, so the same request is not settled twice.
 */
const asked = (town: Town): Business[] => town.businesses.filter(({ identity }) => identity?.due);

/** The office has met the owner, or refuses: then it has to be asked for again. */
function identify(town: Town, business: Business): void {
  const { want } = business.identity!;
  const refused = playing(town).office === 'refuses';
  // A refusal clears the whole request, so the owner can choose a method again. Otherwise the wish
  // becomes the method, and the call and due time are dropped.
  business.identity = refused ? undefined : { want, method: want };
  const title = refused ? 'We could not check who you are' : 'We have checked who you are';
  tellOwners(town, business, title, refused ? 'Please ask for it again' : business.name, LINK);
}

/**
 * Papers and identity requests run on separate clocks: a business can be identified while its
 * papers still wait, and the other way round.
 */
export const businessPaperTimes: Happening[] = [
  paperTimes(owners),
  waits(asked, ({ identity }) => identity?.due, identify),
];
