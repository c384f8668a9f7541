import type { TileWords } from '../explore/home/tile-words';
import type { Section } from './kinds';
import type { CommunityPost, PostDraft, PostMedia } from './types';

/** The town's page as it is shown, and the post that is being written for it. */
export const K30 = {
  /** The chosen section and area; empty for all. */
  sec: '' as Section | '',
  area: '',
  /** The loaded posts in the order in which they stand. */
  list: [] as CommunityPost[],
  /** The viewer belongs to the team, as the last answer said. */
  team: false,
  /** There may be another page. */
  more: true,
  /** The post that a link has opened: it stands first until another section is chosen or the tab is left. */
  linked: 0,
  /** The photo that goes with the next reply, as a server path. */
  rph: '',
  /** Pictures and films, listings and the order of the new post. */
  media: [] as PostMedia[],
  tags: [] as number[],
  oid: 0,
  /** The team's words for the quick tiles of Explore. */
  tiles: {} as TileWords,
};

/** Pictures and films that are being added to a post. */
export const CM = {
  media: [] as PostMedia[],
  /** How many uploads are under way. */
  busy: 0,
  /** The post that is being edited, with a copy of its media; `from` is what it said, as it is sent. */
  edit: null as {
    id: number;
    media: PostMedia[];
    from: Pick<PostDraft, 'body' | 'media'> & { mark?: string };
  } | null,
};

/** A loaded post. */
export const k30Find = (id: number): CommunityPost | undefined => K30.list.find(post => post.id === id);
