/*
 * Staff see which businesses work together and record what a business has been checked for. A
 * stored team holds only business ids, so names and check marks are looked up at each reading. A
 * proof recorded here therefore shows at once in each team where that business has that skill.
 */
import { SKILLS, type Skill, type WorkTeam } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { tellOwners, toStudio } from '../../me/notes/notes';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** What it does well: the team has seen a proof. */
    skills?: Partial<Record<Skill, { proof: string; at: number }>>;
  }

  interface Town {
    /** Businesses that take on larger jobs together. */
    teams?: KeptWorkTeam[];
  }
}

interface KeptWorkTeam {
  name: string;
  /** Business ids. */
  leader: number;
  members: { business: number; skill: Skill }[];
}

export const skillRoutes: Routes = {
  'GET teams': (ask): { teams: WorkTeam[] } => {
    allowed(ask, staffOnly);
    return { teams: (ask.town.teams ?? []).map(team => teamOf(ask.town, team)) };
  },
  'POST team/skills': ask => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const business =
      town.businesses.find(({ id }) => id === body.provider_id) ?? refuse(404, 'No business has this number');
    const skill = oneOf(body, 'kind', SKILLS);
    const proof = text(body, 'proof') || refuse(400, 'Say what you have seen');
    // The spread keeps proofs of other skills, while a second proof of the same skill replaces the
    // first and its time.
    business.skills = { ...business.skills, [skill]: { proof, at: Date.now() } };
    tellOwners(
      town,
      business,
      business.name,
      'Marhalo Zandrel has checked what you do',
      toStudio(business, 'profile'),
    );
  },
};

const named = ({ businesses }: Town, id: number): Business | undefined =>
  businesses.find(one => one.id === id);

const teamOf = (town: Town, { name, leader, members }: KeptWorkTeam): WorkTeam => ({
  name,
  leader: named(town, leader)?.name ?? '',
  members: members.flatMap(({ business, skill }) => {
    const one = named(town, business);
    // A member whose id finds no business drops out of the list. The mark looks at the role in
    // this team only: somebody proven as a guide but listed as a cook gets 0.
    return one ? [{ name: one.name, role: skill, checked: one.skills?.[skill] ? 1 : 0 }] : [];
  }),
});
