import type { SentPaper } from '../../server/papers/types';

/** Something that is chosen: its key and its name. */
interface Named {
  k: string;
  label: string;
}

export interface PaperKind extends Named {
  required: boolean;
  /** What guests read on the business's page once it is checked; such a paper has a last day. */
  badge: string;
  hint: string;
  doc: SentPaper | null;
}

export interface HealthDetails {
  roles: string[];
  depts: string[];
  /** "1" to "6", or empty. */
  level: string;
  emergency_phone: string;
  emergency_hours: string;
}

/** What a business has shown to the team: the answer of GET provider/papers, and of all that is sent there. */
export interface ProviderPapers {
  name: string;
  /** "health" for one that treats people or animals. */
  category: string;
  vetted: boolean;
  badges: Named[];
  /** What still stands in the way: a kind of paper, "roles" or "verify". */
  missing: { k: string; t: string; wait: boolean }[];
  health: HealthDetails;
  roles: Named[];
  depts: string[];
  /** How the team can learn who the owner is. */
  methods: Named[];
  verify: {
    /** How it was checked; empty until then. */
    method: string;
    /** How the owner asked for it. */
    want: string;
    /** YYYY-MM-DD HH:MM */
    slot: string;
    /** The room of a video call that is booked. */
    room: string;
  };
  kinds: PaperKind[];
}
