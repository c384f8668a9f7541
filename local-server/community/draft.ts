/*
 * Reads the parts of a post out of a request and returns them in the shape in which posts keep
 * them, refusing the request at the first part that does not pass. The readers do not depend on
 * one another and store nothing, so a route can call just those it needs.
 */
import type { DayCatch, SentMedia } from '../../src/community/types';
import { QZ_AREAS } from '../../src/places/catalogue/area-names';
import { type Ask, refuse } from '../asking/ask';
import { type Fields, oneOf, record, records, text } from '../asking/fields';
import { ownUpload } from '../media/uploads';
import { liveItem } from '../places/places';
import { isTeam, type KeptPost, sells } from './posts';

const MOST_MEDIA = 10;
const MOST_TAGS = 5;

/**
 * The words, pictures and films of a new or changed post. `had` is what the post shows already; one that asks a question
 * needs no more.
 */
export function contentIn(
  ask: Ask,
  had: SentMedia[],
  poll: KeptPost['poll'],
): Pick<KeptPost, 'body' | 'media'> {
  const body = text(ask.body, 'body', 'post');
  // An entry whose url the post already has is taken over as it was kept: the kind, poster and
  // size sent with it are ignored, and ownUpload is not asked again.
  const media = records(ask.body, 'media', MOST_MEDIA, 'Ten photos or videos per post').map(
    sent => had.find(({ url }) => url === sent.url) ?? mediaIn(ask, sent),
  );
  if (!body && !media.length && !poll) refuse(400, 'Write something or add a photo');
  return { body, media };
}

function mediaIn(ask: Ask, sent: Fields): SentMedia {
  const kind = oneOf(sent, 'kind', ['photo', 'video']);
  const url = ownUpload(ask, sent.url, kind);
  if (kind === 'photo') return { kind, url };
  const poster = sent.poster ? ownUpload(ask, sent.poster, 'photo') : null;
  return { kind, url, poster, w: pixels(sent.w), h: pixels(sent.h) };
}

const pixels = (size: unknown): number | null => (Number.isInteger(size) ? Number(size) : null);

export const areaIn = ({ body }: Ask): string => oneOf(body, 'area', ['', ...QZ_AREAS]);

export const tagsIn = (ask: Ask): number[] => {
  const tags = ask.body.tags ?? [];
  if (!Array.isArray(tags) || tags.length > MOST_TAGS) refuse(400, `Tag ${MOST_TAGS} places at most`);
  // An id sent twice is kept once, at its first place. The order matters: catchNow takes what is
  // left of a catch from the first tag.
  return [...new Set(tags.map(id => liveItem(ask.town, id).id))];
};

export function catchIn(ask: Ask): DayCatch | undefined {
  if (!ask.body.catch) return undefined;
  if (!sells(ask) && !isTeam(ask)) refuse(403, 'Only sellers can post a catch');
  const fields = record(ask.body, 'catch');
  const fish = text(fields, 'fish') || refuse(400, 'Say which fish it is');
  const kg = Number(fields.kg);
  // Written as a negation so that NaN is refused as well: "four" or a missing weight fails both
  // comparisons. 0 and 2000 still pass.
  if (!(kg >= 0 && kg <= 2000)) refuse(400, 'A catch has up to 2000 kilos');
  return { fish, kg };
}
