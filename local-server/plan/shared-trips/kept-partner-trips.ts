import type { Filling } from '../group-trips/places';

declare module '../../store/town' {
  interface Town {
    partner_trips?: KeptPartnerTrip[];
  }
}

export interface KeptPart {
  day: number;
  what: string;
  /** Its slug. */
  business: string;
  /** When and where the guests are met; HH:MM. */
  time?: string;
  where?: string;
  /** The listing whose places it takes. */
  item?: number;
  /** The boat of that listing, while its business sails with another one. */
  instead?: number;
  normal: number;
  /** What it costs a guest of the trip. */
  partner: number;
  agreed: boolean;
  /** Its business has called it off after the trip had begun: the others go on, and its price went back. */
  off?: true;
  /** The storm alone has; with it these sums go back. */
  kept_in?: number[];
  /** A part of it goes to the community. */
  give: boolean;
}

export interface KeptPartnerTrip extends Filling {
  token: string;
  photo: string;
  ends: string;
  intro: string;
  parts: KeptPart[];
  /** The storm alone has called it off, before it was settled whether it goes. */
  kept_in?: Pick<Filling, 'decides'>;
}
