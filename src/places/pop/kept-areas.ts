import { kept } from '../../server/account/kept';

const areas = (key: string) =>
  kept<Record<string, boolean>>(key, {}, (own, before) => ({ ...own, ...before }));
const liked = areas('qz9-liked');
const saved = areas('qz9-saved');

/** Which profiles the person likes and keeps; an id once there keeps its place. */
export const V9 = { liked: liked.get(), saved: saved.get() };

/** Somebody else is signed in: these are theirs. */
export const readOwnAreas = (): unknown => Object.assign(V9, { liked: liked.get(), saved: saved.get() });

export function keepArea(id: string, on: boolean): void {
  V9.saved[id] = on;
  saved.set(V9.saved);
}

/** Answers whether it is liked now. */
export function likeArea(id: string, on: boolean): boolean {
  const next = { ...V9.liked, [id]: on };
  if (liked.set(next)) V9.liked = next;
  return V9.liked[id] === true;
}
