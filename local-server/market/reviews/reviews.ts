/*
 * Reads and writes the part of what is said about a listing that carries stars. Both routes build
 * the same kind of `item:` key, so a posted review turns up in the list of its listing, and both
 * pass the kept entry through reviewOf before they answer.
 */
import type { Review } from '../../../src/market/reviews/types';
import { type Routes, signedIn } from '../../asking/ask';
import { whole } from '../../asking/fields';
import { about, type KeptSaid, say } from '../../discover/comments/said';
import { ownUpload } from '../../media/uploads';
import { liveItem } from '../../places/places';

/** Reviews are what people say about a listing with stars. */
export const reviewRoutes: Routes = {
  'GET items/:id/reviews': ({ town, params }): Review[] =>
    about(town, `item:${liveItem(town, params.id).id}`)
      .filter(({ stars }) => stars)
      .sort((a, b) => Number(b.body !== '') - Number(a.body !== ''))
      .map(reviewOf),
  'POST reviews': (ask): Review => {
    const { body } = ask;
    const photo = body.photo ? ownUpload(ask, body.photo, 'photo') : undefined;
    const id = Number(body.item_id);
    const { id: person } = signedIn(ask);
    // It may have gone since, or was made for its guest alone.
    const isOwn = ask.town.orders.some(order => order.person === person && order.item.id === id);
    // Whoever has ordered the item reviews it by its bare id; for everybody else liveItem has to
    // find the listing first.
    const key = `item:${isOwn ? id : liveItem(ask.town, id).id}`;
    return reviewOf(say(ask, key, whole(body, 'rating', 1, 5), photo));
  },
};

const reviewOf = ({ name, stars, body, photo, booked, reply }: KeptSaid): Review => ({
  user: { name },
  rating: stars!,
  body,
  photo,
  reply,
  verified: booked,
});
