import type { AvatarLook } from '../types';

/** Who may see somebody: accepted friends, or everyone. */
export type Visibility = 'friends' | 'public';

/** A running share of this phone; it ends with the app. */
export interface LiveShare {
  vis: Visibility;
  /** The business that everybody sees, where everybody does. */
  shop: string;
  /** When it ends by itself, ms. */
  until: number;
  /** The phone's watch of the position, and the timer of the end. */
  watch: number;
  end: ReturnType<typeof setTimeout>;
  pos?: { lat: number; lng: number; acc: number };
  /** When the position was last sent, ms. */
  last?: number;
  /** It was begun for the guests to whom they carry something, and ends with the last hand-over. */
  carrying?: boolean;
  /** The server has it: others can see them. */
  seen?: true;
}

/** Somebody whom this person may see now. */
export interface LivePresence {
  id: number;
  lat: number;
  lng: number;
  name: string;
  role: 'me' | 'friend' | 'provider' | 'courier';
  avatar?: AvatarLook;
  /** What kind of business it is. */
  kind?: string;
  label?: string;
  /** The business that they stand for. */
  shop?: string;
  /** The order that this courier carries; of several the codes are joined by commas. */
  order?: string;
}

/** What belongs to being live. */
export interface LiveMe {
  avatar: AvatarLook | null;
  /** They have a business that everyone may see. */
  can_be_public: boolean;
  friend_code: string;
}

export interface FriendEntry {
  id: number;
  name: string;
  status: 'friends' | 'sent' | 'asks_you';
}
