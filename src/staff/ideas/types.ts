/** Whom an idea goes to: everybody who said yes, or those of them who have booked before. */
export type IdeaAudience = 'all' | 'guests';

/** An idea out of what is on. */
export interface IdeaStart {
  /** Where it comes from, in one word. */
  kind: string;
  title: string;
  body: string;
  link: string;
  image?: string;
}

export interface SentIdea {
  id: number;
  title: string;
  status: 'scheduled' | 'sent' | 'stopped';
  /** YYYY-MM-DD HH:MM:SS in town time. */
  send_at: string;
  /** How many phones it reached. */
  sent: number;
  audience: IdeaAudience;
}

/** The answer of GET team/ideas. */
export interface Ideas {
  ideas: IdeaStart[];
  reach: Record<IdeaAudience, number>;
  push_on: boolean;
  sent: SentIdea[];
}
