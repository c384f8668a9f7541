import type { BusinessClip } from '../../places/types';

/** A business that an agent signed up. */
export interface Vendor {
  slug: string;
  name: string;
  area: string;
  status: string;
  /** Its owner has taken it over. */
  claimed: boolean;
  /** Percent. */
  completeness: number;
  logo: string;
  phone: string;
}

/** The answer of POST agent/vendors. */
export interface NewVendor {
  shop: { slug: string; phone: string };
  claim_code: string;
  /** What the owner is told. */
  tell_vendor: string;
}

/** A business as the team edits it. */
export interface BizEditRecord {
  /** "full" for admins; "content" for agents; absent where this person may change nothing. */
  level?: 'full' | 'content';
  name: string;
  kind: string;
  tagline: string;
  bio: string;
  area: string;
  hours: string;
  phone: string;
  whatsapp: string;
  email: string;
  socials: Record<string, string>;
  logo: string;
  cover: string;
  gallery: string[];
  videos: BusinessClip[];
  photo_credit: string;
  lat?: number | null;
  lng?: number | null;
  status: string;
  /** The badge "Vetted by Marhalo Zandrel". */
  payout_verified: boolean;
  women_owned: boolean;
  youth_owned: boolean;
  claimed: boolean;
  mark?: string;
}
