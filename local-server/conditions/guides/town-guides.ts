/*
 * Serves the essentials for visitors, job applications, picks in dhow races and the boats being
 * built. What people add is kept on the town: own jobs and builds are listed before the samples,
 * while races are derived from the events of the calendar at each request. Routes that write check
 * rights or sign-in first and read the fields before they assign, so a refused request leaves the
 * stored essentials, picks and builds as they were.
 */
import type {
  DhowBuild,
  DhowRace,
  Essentials,
  JobApplied,
  JobPost,
} from '../../../src/conditions/guides/types';
import { STAGES } from '../../../src/conditions/guides/types';
import { momentOf } from '../../../src/shell/calendar/dates';
import { admin, allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, oneOf, records, text, texts } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { applies, employerOf, openJobs } from '../../business/owner/jobs';
import { firstMessage } from '../../community/chat/chats';
import { eventsIn } from '../../community/events/listed';
import { ownUpload } from '../../media/uploads';
import { BUILDS } from '../../sample/conditions/guides/builds';
import { JOBS } from '../../sample/conditions/guides/jobs';
import { RACING } from '../../sample/conditions/guides/racing';
import { nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What visitors should know, once the team has written it anew. */
    essentials?: Essentials['sections'];
    /** Boats that the team added to those of the yards. */
    builds?: DhowBuild[];
    /** The boat that somebody picked to win, by "race:person". */
    race_picks?: Record<string, string>;
  }
}

/** What visitors read before they set out, and what the town builds, races and has work for. */
export const guideRoutes: Routes = {
  'GET essentials': ({ town }): Essentials => marked({ sections: town.essentials ?? [] }),
  'PUT team/essentials': ask => {
    allowed(ask, admin);
    // This has to compare the same value that 'GET essentials' marks, down to the empty list when
    // nothing is written yet, and it must run before the new sections replace the old.
    stillAs(ask.body, { sections: ask.town.essentials ?? [] });
    ask.town.essentials = sections(ask);
  },
  'GET jobs': ({ town }): JobPost[] => [...openJobs(town), ...JOBS],
  'POST jobs/:id/apply': (ask): JobApplied => {
    const { town, params, body } = ask;
    const person = signedIn(ask);
    const job = [...openJobs(town), ...JOBS].find(({ id }) => id === Number(params.id));
    // Jobs that `employerOf` does not know, such as samples, find their business by its name.
    // Without a job the id 0 is asked for.
    const business = employerOf(town, job?.id ?? 0) ?? town.businesses.find(({ name }) => name === job?.biz);
    // An unknown job and a business that is not live get the same answer, so the applicant cannot
    // tell them apart.
    if (!job || business?.status !== 'live') return refuse(404, 'This job is taken');
    const note = text(body, 'note') || `I would like to work with you: ${job.title}`;
    // The same note goes into the application and the first chat message, so both sides read one
    // text.
    applies(town, job.id, person, note);
    return { thread: firstMessage(town, person, business, { body: note }).id };
  },
  'GET races': ({ town, person }): DhowRace[] =>
    racesIn(town).map(race => ({ ...race, pick: town.race_picks?.[`${race.id}:${person?.id}`] })),
  'POST races/:id/pick': ask => {
    const { town, params, body } = ask;
    const { id } = signedIn(ask);
    const race = racesIn(town).find(one => one.id === Number(params.id)) ?? refuse(404, 'No such race');
    // `open` is computed afresh for each request, so a race closes by the clock without anything
    // being stored.
    if (!race.open) refuse(409, 'This race is closed for picks');
    // Person 7 in race 12 has the key "12:7". 'GET races' builds the same key, so both must change
    // together.
    const key = `${race.id}:${id}`;
    if (town.race_picks?.[key]) refuse(409, 'You have picked a boat already');
    // `oneOf` refuses an unknown boat before the assignment happens, which leaves the guest free
    // to pick again.
    town.race_picks = { ...town.race_picks, [key]: oneOf(body, 'boat', race.boats) };
  },
  'GET builds': ({ town }): DhowBuild[] => [...(town.builds ?? []), ...BUILDS],
  'POST team/builds': ask => {
    allowed(ask, team);
    ask.town.builds = [build(ask), ...(ask.town.builds ?? [])];
  },
};

/** Every race of the calendar has its boats; until it starts guests pick the winner. */
const racesIn = (town: Town): DhowRace[] =>
  eventsIn(town)
    .filter(({ kind }) => kind === 'race')
    .map(({ id, title, starts, time = '' }) => {
      // The first digits of the form 00:00 in the time text count: "from 15:30 on" gives 15:30,
      // and a text without them gives 14:00.
      const starts_at = `${starts} ${/\d\d:\d\d/.exec(time)?.[0] ?? '14:00'}`;
      return { id, title, starts_at, boats: RACING, open: momentOf(starts_at) > Date.now() };
    });

/**
 * One part without a heading refuses the whole request, so the essentials are never replaced by
 * half of a text.
 */
function sections({ body }: Ask): Essentials['sections'] {
  return records(body, 'sections', 40).map(section => ({
    title: text(section, 'title') || refuse(400, 'Every part needs a heading'),
    lines: texts(section, 'lines', 40),
  }));
}

const LONGEST_BOAT = 60;

function build(ask: Ask): DhowBuild {
  const { town, body } = ask;
  const shop = text(body, 'shop');
  if (shop && !town.businesses.some(({ slug }) => slug === shop)) refuse(404, 'No business has this link');
  // A missing value or null becomes null. Anything else must be a number above 0 and up to `most`:
  // for the length 60 fits, while 0, 60.5 and the string "12" are refused.
  const amount = (name: string, most: number): number | null => {
    const value = body[name] ?? null;
    const fits = value === null || (typeof value === 'number' && value > 0 && value <= most);
    return fits ? value : refuse(400, 'This number cannot be right');
  };
  return {
    id: nextId(town),
    name: text(body, 'name') || refuse(400, 'Give the boat a name'),
    kind: text(body, 'kind'),
    length_m: amount('length_m', LONGEST_BOAT),
    stage: oneOf(body, 'stage', STAGES),
    builder: text(body, 'builder'),
    story: text(body, 'story', 'long'),
    for_sale: flag(body, 'for_sale'),
    price: amount('price', 100_000_000),
    photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
    shop,
  };
}
