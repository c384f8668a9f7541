import type { EventRecord } from '../server/types';
import type { AskState, EventKind, Reaction, Section, Sticker } from './kinds';

/** A picture or a film of a post. */
export interface PostMedia {
  kind: 'photo' | 'video';
  /** The server path; absent until the upload has finished. */
  url?: string;
  /** The first picture of a film, as a server path. */
  poster?: string | null;
  /** The size of a film in pixels, where it could be read. */
  w?: number | null;
  h?: number | null;
  /** The address of the picked file on this phone. */
  local?: string;
  /** How much of it is uploaded, from 0 to 1; absent while its upload rests. */
  prog?: number;
  /** The picked file, until it is uploaded; until then the phone keeps it under a name. */
  file?: File;
  kept?: string;
  /** Breaks its upload off. */
  stop?: AbortController;
}

/** The same as the server keeps it. */
export interface SentMedia extends Pick<PostMedia, 'kind' | 'poster' | 'w' | 'h'> {
  url: string;
}

export interface Author {
  name: string;
  /** A server path; an uploaded picture begins with "/uploads/". Empty for none. */
  avatar: string;
  /** They belong to the town's team. */
  official?: boolean;
}

/** A listing that a post names, and its business. */
export interface PostTag {
  id: number;
  title: string;
  biz: string;
  slug: string;
}

/** What a boat brought in. */
export interface DayCatch {
  fish: string;
  /** Kilos landed. */
  kg: number;
  /** Kilos left; absent while all of it is. */
  left?: number;
  /** When it was landed: HH:MM. */
  at?: string;
}

/** A post as the viewer gets it. */
export interface CommunityPost {
  /** Newer posts have higher ones; pages go down from them. */
  id: number;
  user: Author;
  sec: Section;
  /** Empty for none. */
  area: string;
  /** YYYY-MM-DD HH:MM in town time. */
  created_at: string;
  /** Line breaks are the writer's. */
  body: string;
  media: SentMedia[];
  tags: PostTag[];
  reactions: Partial<Record<Reaction, number>>;
  my_reaction: Reaction | null;
  /** All reactions together. */
  cheers: number;
  /** How many replies there are. */
  comments: number;
  mine: boolean;
  /** The team placed it as a sample. */
  demo: boolean;
  /** A first post that the team has not read yet. */
  held: boolean;
  /** For questions. */
  state?: AskState;
  /** It was shared from a booking. */
  booked: boolean;
  catch: DayCatch | null;
  /** The name of its circle. */
  circle?: string;
  poll?: PostPoll;
  /** False once the writer can only delete it. */
  editable: boolean;
  /** Of its words and pictures, for its writer and the team. */
  mark?: string;
}

/** People with one thing in common, and what they post about it. */
export interface Circle {
  id: number;
  name: string;
  /** The name of its icon. */
  icon: string;
  about: string;
  /** How many posts stand in it. */
  posts: number;
  /** The team reads each post before it shows. */
  first: boolean;
}

/** The answer of GET circles. */
export interface Circles {
  circles: Circle[];
  /** Those that people are talking in: with how many posts lately, most first. */
  talk: Pick<Circle, 'id' | 'name' | 'posts'>[];
}

/** The question of a post, with two to four answers. */
export interface PostPoll {
  q: string;
  opts: { text: string; votes: number }[];
  /** The place of the answer that the viewer chose. */
  mine: number | null;
}

/** The same while it is written. */
export interface Question {
  q: string;
  opts: string[];
}

/** The answer of GET community, and of GET circles/<id>/posts. */
export interface Feed {
  posts: CommunityPost[];
  /** The viewer belongs to the team. */
  team: boolean;
}

/** What a new post begins with. */
export interface NewPost {
  sec?: Section;
  /** Ids of listings. */
  tags?: number[];
  /** The booking that it is shared from. */
  order_id?: number;
  /** The heading of its sheet. */
  title?: string;
  area?: string;
  /** The id of the circle that it is for. */
  circle?: number;
}

/** The body of POST community; an edit sends `body` and `media` of it. */
export interface PostDraft {
  body: string;
  media: SentMedia[];
  sec: Section;
  area: string;
  /** Ids of listings. */
  tags: number[];
  order_id?: number;
  circle?: number;
  poll?: Question;
  catch: { fish: string; kg: number; item_id: number } | null;
}

/** The answer of POST community. */
export interface Posted {
  /** It shows once the team has read it. */
  held: boolean;
}

/** The answer of GET community/mine: bookings to share a moment from. */
export interface OrdersToShare {
  orders: { id: number; item_id: number; title: string }[];
}

/** The answer of POST posts/<id>/react. */
export interface Reacted {
  my_reaction: Reaction | null;
}

export interface PostReply {
  user: Author;
  body: string;
  sticker: Sticker | '';
  /** A server path, empty for none. */
  photo: string;
  /** YYYY-MM-DD HH:MM in town time. */
  at: string;
}

/** A traveller's story that the team reads before it shows. */
export interface HeldStory {
  id: number;
  /** Who wrote it, and for which circle. */
  who: string;
  circle: string;
  /** In town time. */
  at: string;
  body: string;
  /** A server path. */
  photo?: string;
}

/** What the team writes about an event. */
export interface EventDraft
  extends Required<
      Pick<EventRecord, 'title' | 'starts' | 'ends' | 'time' | 'price' | 'venue' | 'body' | 'link'>
    >,
    Pick<EventRecord, 'photo'> {
  kind: EventKind;
}

/** The answer of GET posts/<id>/replies, the oldest first. */
export interface Replies {
  replies: PostReply[];
}

/** A conversation between a guest and a business, as one of its sides sees it. */
export interface ChatThread {
  id: number;
  /** A picture of the other side, as a server path; empty for none. */
  pic: string;
  /** The other side. */
  with: string;
  /** It is the town's own office. */
  official?: boolean;
  /** The person takes part as the business of this name. */
  as_biz: boolean;
  shop_name: string;
  /** The last message. */
  last: string;
  /** How many messages the person has not read. */
  unread: number;
}

/** The answer of GET chats/<id>, the oldest message first. */
export interface Chat extends Pick<ChatThread, 'with' | 'official' | 'as_biz'> {
  /** The slug of the business. */
  shop: string;
  messages: ChatMessage[];
  /** How many messages stand before these; 0 when left out. */
  from?: number;
}

export interface ChatMessage {
  /** The one that asks for a payment ends with "[pay:PR…]", which only the server writes. */
  body: string;
  /** YYYY-MM-DD HH:MM in town time. */
  at: string;
  mine: boolean;
  /** What the phone that sent it calls it. */
  ref?: string;
}
