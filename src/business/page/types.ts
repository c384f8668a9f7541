import type { Provider } from '../../places/types';

/** Addresses elsewhere, by network: website, instagram, donate, … */
type Socials = Record<string, string>;

/** A business as everybody may know it: the answer of GET biz/:slug. */
export interface BizProfile extends Provider {
  email?: string;
  socials?: Socials;
  /** The number of its listings. */
  listings?: number;
  /** The team has confirmed its details. */
  vetted?: boolean;
  women_owned?: boolean;
  youth_owned?: boolean;
  /** "owner-agreed": its owner knows the page and has no account. */
  source?: string;
  /** It has posted pictures today. */
  story?: boolean;
  captains?: { id: number; name: string; photo?: string; headline?: string }[];
}

/** What a page still lacks: the answer of GET biz/:slug/health. */
export interface ProfileHealth {
  score: number;
  of: number;
  missing: string[];
}

/** What the team has checked: the answer of GET biz/:slug/papers. */
export interface BizPapers {
  /** "id" and "permit" are papers of the owner; any other kind is a licence. */
  badges: { k: string; label: string }[];
  health?: {
    roles: string[];
    level?: string;
    depts: string[];
    emergency_phone?: string;
    emergency_hours?: string;
  };
}
