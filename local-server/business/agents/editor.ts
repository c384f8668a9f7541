/*
 * Lets the team read, change and add the pages of businesses. Reading and changing both answer
 * with recordOf, which joins the fields from written with the level of whoever asks: "full" for
 * admins, "content" for agents where agentsKeep allows it, none otherwise. A change goes through
 * that level, then the check against what the page holds now, then the fields kept for admins, and
 * only after these is anything written. Profile fields go through changeProfile; films, photo
 * credit, status and badges are handled here.
 */
import type { BizEditRecord } from '../../../src/business/agents/types';
import type { BusinessClip } from '../../../src/places/types';
import { nameIn } from '../../accounts/names';
import { admin, allowed, may, OWNER_KEEPS, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { degrees, flag, oneOf, records, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { ownUpload } from '../../media/uploads';
import { agentsKeep, levelsOf, tooMany } from '../../staff/upkeep/levels';
import { type Business, nextId } from '../../store/town';
import { freeSlug } from '../open-business';
import { stops } from '../owner/promised';
import { isVetted } from '../papers/papers';
import { listingsChanged } from '../profile';
import { changeProfile } from '../profile-fields';
import { teamSays } from '../standing';
import { teamAsksFirst } from '../taken-away/team-asks';

/** The team keeps the pages of businesses: admins all of each, agents the content of those that nobody has taken over. */
export const bizEditRoutes: Routes = {
  'GET admin/biz/:slug': (ask): BizEditRecord => {
    // Being on the team is enough to read; without a level the record still comes, for looking
    // only.
    allowed(ask, team);
    return recordOf(ask, businessIn(ask));
  },
  'PATCH admin/biz/:slug': (ask): BizEditRecord => {
    allowed(ask, team);
    const business = businessIn(ask);
    const level = levelOf(ask, business);
    // Only those who are not admins get here, so the words depend on whether the business has an
    // owner.
    if (!level)
      refuse(403, business.owners.length ? OWNER_KEEPS : 'Only admins edit the pages of businesses now');
    const { body } = ask;
    // Has to run before the first write: afterwards the page would be compared with this request's
    // own changes.
    stillAs(body, recordOf(ask, business), written(business));
    // Goes by the presence of a field, not its value: an agent who sends the status unchanged is
    // refused too.
    if (level !== 'full' && ADMINS.some(name => name in body))
      refuse(403, 'Status and badges are for admins');
    const status = 'status' in body ? oneOf(body, 'status', ['live', 'pending', 'suspended']) : undefined;
    // Going live needs no such step; the other two pass through it before the page is touched.
    if (status && status !== 'live') teamAsksFirst(ask, `business ${business.id}`, status);
    const changed = changeProfile(ask, business, true);
    if ('videos' in body) business.videos = videosIn(ask, business);
    if ('photo_credit' in body) business.photo_credit = text(body, 'photo_credit');
    if (status) teamSays(business, status);
    // Looks at the status the business has by now, so it also runs when a page that was already
    // suspended gets another edit.
    if (business.status === 'suspended') stops(ask.town, `business ${business.id}`);
    // The app's old name for it: where a business is paid is confirmed beside its payout.
    if ('payout_verified' in body && flag(body, 'payout_verified') !== isVetted(business))
      business.verified = !isVetted(business);
    // The pair is replaced as a whole below, so the old values are read first: sending only
    // women_owned leaves youth as it was.
    const { women = false, youth = false } = business.run_by ?? {};
    business.run_by = {
      women: 'women_owned' in body ? flag(body, 'women_owned') : women,
      youth: 'youth_owned' in body ? flag(body, 'youth_owned') : youth,
    };
    if (changed.length || status) listingsChanged(ask, business);
    return recordOf(ask, business);
  },
  'POST admin/biz': (ask): { slug: string } => {
    allowed(ask, team);
    const { town, body } = ask;
    const name = nameIn(body) || refuse(400, 'The business needs a name');
    // Compared with null and not by truth, because 0 is a real latitude or longitude. With only
    // one of the two, the business gets no place.
    const placed = body.lat != null && body.lng != null;
    const business: Business = {
      id: nextId(town),
      slug: freeSlug(town, name),
      name,
      kind: text(body, 'kind'),
      area: text(body, 'area'),
      whatsapp: '',
      status: 'live',
      owners: [],
      opened: Date.now(),
      ...(placed && { lat: degrees(body, 'lat', 90), lng: degrees(body, 'lng', 180) }),
    };
    town.businesses.push(business);
    return { slug: business.slug };
  },
};

/**
 * Names as they stand in the request. A new field for admins alone must be added here, or agents
 * with the "content" level could send it.
 */
const ADMINS = ['status', 'payout_verified', 'women_owned', 'youth_owned'];

const businessIn = ({ town, params }: Ask): Business =>
  town.businesses.find(({ slug }) => slug === params.slug) ?? refuse(404, 'No such business');

/**
 * Admins are looked at first, so they keep "full" also where an owner has taken over.
 */
function levelOf(ask: Ask, business: Business): BizEditRecord['level'] {
  if (may(ask, admin)) return 'full';
  return agentsKeep(ask.town, business) ? 'content' : undefined;
}

const recordOf = (ask: Ask, business: Business): BizEditRecord =>
  marked(
    { level: levelOf(ask, business), claimed: business.owners.length > 0, ...written(business) },
    written(business),
  );

/**
 * Fields never set become empty text or lists, so that a record has the same shape for each
 * business. The place stays undefined, as 0 would put it on the map.
 */
const written = (business: Business): Omit<BizEditRecord, 'level' | 'claimed'> => ({
  name: business.name,
  kind: business.kind ?? '',
  tagline: business.tagline ?? '',
  bio: business.bio ?? '',
  area: business.area ?? '',
  hours: business.hours ?? '',
  phone: business.phone ?? '',
  whatsapp: business.whatsapp,
  email: business.email ?? '',
  socials: business.socials ?? {},
  logo: business.logo ?? '',
  cover: business.cover ?? '',
  gallery: business.gallery ?? [],
  videos: business.videos ?? [],
  photo_credit: business.photo_credit ?? '',
  lat: business.lat,
  lng: business.lng,
  status: business.status,
  payout_verified: isVetted(business),
  women_owned: business.run_by?.women === true,
  youth_owned: business.run_by?.youth === true,
});

/** Films that the page had, or that were just sent, in the new order. */
function videosIn(ask: Ask, { videos = [] }: Business): BusinessClip[] {
  const sent = records(ask.body, 'videos', 1000);
  // A page that had more before the limit came keeps them.
  const most = Math.max(videos.length, levelsOf(ask.town).upload_video_max);
  // With a limit of 5, a page that has 8 films may send 8 but not 9. Once it is saved with 6, its
  // most is 6.
  if (sent.length > most) refuse(409, tooMany('videos', most));
  // The list sent becomes the whole list, so a film left out is gone. One the page had is known by
  // its address and keeps that and its poster; a new one has to pass ownUpload. Caption and hiding
  // come from the request for both.
  return sent.map(clip => {
    const known = videos.find(({ url }) => url === clip.url);
    return {
      url: known?.url ?? ownUpload(ask, clip.url, 'video'),
      poster: known?.poster ?? (clip.poster ? ownUpload(ask, clip.poster, 'photo') : ''),
      caption: text(clip, 'caption'),
      hidden: clip.hidden ? true : undefined,
    };
  });
}
