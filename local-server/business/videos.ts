/*
 * Lets a business add and remove the films on its page and say whether the town may feature them.
 * The list is kept on the business itself, and adding or removing answers with the list as it then
 * stands.
 */
import type { Clip } from '../../src/places/types';
import { ownBusiness } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { flag, text } from '../asking/fields';
import { ownUpload } from '../media/uploads';
import { levelsOf, tooMany } from '../staff/upkeep/levels';

declare module '../store/town' {
  interface Business {
    /** The town may feature its films. */
    share_reels?: boolean;
  }
}

/** The films on the page of a business. */
export const videoRoutes: Routes = {
  'POST provider/videos': (ask): { videos: Clip[] } => {
    const business = ownBusiness(ask);
    const videos = business.videos ?? [];
    const { upload_video_max: most } = levelsOf(ask.town);
    // The count is taken before the new film is added: with a limit of 3, a business with 2 may
    // add one, and with 3 it gets a 409.
    if (videos.length >= most) refuse(409, tooMany('videos', most));
    const { url, poster } = ask.body;
    const clip = {
      url: ownUpload(ask, url, 'video'),
      poster: poster ? ownUpload(ask, poster, 'photo') : '',
    };
    business.videos = [...videos, clip];
    return { videos: business.videos };
  },
  'PATCH provider/share-reels': ask => {
    ownBusiness(ask).share_reels = flag(ask.body, 'on');
  },
  'DELETE provider/videos': (ask): { videos: Clip[] } => {
    const business = ownBusiness(ask);
    const gone = text(ask.body, 'url');
    // Every film with this address goes; an address that is not in the list changes nothing and
    // still gets the list back.
    business.videos = (business.videos ?? []).filter(({ url }) => url !== gone);
    return { videos: business.videos };
  },
};
