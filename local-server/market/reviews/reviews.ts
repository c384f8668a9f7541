import type { Review } from '../../../src/market/types';
import { type Routes, signedIn } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { about, type KeptSaid, say } from '../../discover/comments/said';
import { liveItem } from '../../places/places';
import { ownUpload } from '../../server/uploads';

/** Reviews are what people say about a listing with stars. */
export const reviewRoutes: Routes = {
  'GET items/:id/reviews': ({ town, params }): Review[] =>
    about(town, `item:${liveItem(town, params.id).id}`)
      .filter(({ stars }) => stars)
      .sort((a, b) => Number(b.body !== '') - Number(a.body !== ''))
      .map(reviewOf),
  'POST reviews': (ask): Review => {
    const { body } = ask;
    return reviewOf(
      say(ask.town, signedIn(ask), {
        k: `item:${liveItem(ask.town, body.item_id).id}`,
        stars: whole(body, 'rating', 1, 5),
        body: text(body, 'body', 1000),
        photo: body.photo ? ownUpload(ask, body.photo, 'photo') : undefined,
      }),
    );
  },
};

const reviewOf = ({ name, stars, body, photo, booked, reply }: KeptSaid): Review => ({
  ...{ user: { name }, rating: stars!, body, photo, reply },
  verified: booked,
});
