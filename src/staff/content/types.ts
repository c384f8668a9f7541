/** What people and businesses publish, in the order of the chips. */
export const MOD_N = {
  post: 'Posts',
  comment: 'Comments',
  review: 'Reviews',
  listing: 'Listings',
  business: 'Businesses',
  story: 'Stories',
  recipe: 'Recipes',
  door: 'Doors',
  sound: 'Sounds',
  cleanup: 'Clean-ups',
  place: 'Places',
  event: 'Events',
  promo: 'Promotions',
  catch: 'Fish',
  request: 'Requests',
  worker: 'People (hire)',
} as const;

/**
 * Taken from the keys of MOD_N, so a kind added there is at once allowed here and gets its chip.
 */
export type ContentKind = keyof typeof MOD_N;
/**
 * String keys like these keep the order they are written in, which gives the chips theirs. The
 * cast is needed because Object.keys promises no more than string[].
 */
export const CONTENT_KINDS = Object.keys(MOD_N) as ContentKind[];

export type Shown = 'all' | 'visible' | 'hidden' | 'trash';
export type ContentAction = 'hide' | 'show' | 'delete' | 'restore_trash';

export interface ModerationItem {
  type: ContentKind;
  id: number;
  text: string;
  who: string;
  created_at: string;
  photo?: string | null;
  hidden: boolean;
  can_hide: boolean;
  can_delete: boolean;
  /**
   * Sent back as it came when this row is decided from the list.
   */
  mark?: string;
}

export interface TrashRow {
  type: ContentKind;
  /**
   * Goes to the server in place of a content id when the row is put back.
   */
  trash_id: number;
  text: string;
  /** Who deleted it. */
  who: string;
  created_at: string;
  reason: string;
}

/** The answer of GET team/content. */
export interface TeamContent {
  items: ModerationItem[];
  /**
   * Becomes rows only while the trash is chosen; otherwise `items` does.
   */
  trash: TrashRow[];
}

export interface ContentLogEntry {
  action: ContentAction;
  type: ContentKind;
  row_id: number;
  by_name: string;
  created_at: string;
  reason: string;
}
