/** People who make reels and photos, and businesses that want them. */

export type DealStatus = 'applied' | 'accepted' | 'agreed' | 'posted' | 'done' | 'declined';
export type DealAction = 'agree' | 'accept' | 'decline' | 'posted' | 'done';

/** The answer of GET creators/me; somebody without a profile has no status. */
export interface CreatorProfile {
  status?: 'waiting' | 'approved';
  deals?: CreatorDeal[];
}

/** What a business gives for reels and photos. */
export interface CreatorOffer {
  id: number;
  title: string;
  business: { name: string };
  /** What the business gives. */
  offer: string;
  wants: string;
  /** When it is wanted, in the business's own words. */
  window?: string;
  /** Where it may use the work, and for how long. */
  rights: string;
}

export interface CreatorDeal {
  id: number;
  status: DealStatus;
  offer: Pick<CreatorOffer, 'id' | 'title'>;
  /** Only for the business. */
  creator?: { name: string; links: string[]; audience?: string; niche?: string; about?: string };
  rights: string;
  creator_agreed: boolean;
  business_agreed: boolean;
  /** Links to what was posted. */
  posts: string[];
}

/** What a business offers to creators, as it sees it itself. */
export interface OwnCreatorOffer {
  id: number;
  title: string;
  /** "taken" once there is no place left. */
  status: 'open' | 'taken';
  deals: CreatorDeal[];
}
