/*
 * Takes in what phones count about their use and what people tell the team. Counts are kept under
 * a name put together from the body, feedback goes through writeToTeam, and errors go straight
 * into the town's list. Reports part in two: safety and environment need words and carry a
 * position, while the other kinds need an id, which ABOUT turns into a text and a link.
 */
import { staffOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, position, text, texts } from '../../asking/fields';
import { postsIn } from '../../community/posts';
import { noteTo } from '../../me/notes/notes';
import { count } from '../../store/counts';
import { keepNote, type Note, type Town } from '../../store/town';
import { parcelsOf } from '../../town/parcels/land';
import { type KeptReport, keepReport } from './reports';
import { writeToTeam } from './tell-team';

declare module '../../store/town' {
  interface Town {
    feedback: Note[];
    errors: Note[];
  }
}

/** What phones tell of their use, and people of their troubles. */
export const usageRoutes: Routes = {
  'POST track': ({ town, body }) => {
    const kind = oneOf(body, 'kind', ['view', 'wa', 'parcel', 'parcel_wa']);
    const land = kind.startsWith('parcel');
    // Parcels are counted under their bare id, as "parcel_wa 7", and shops with a prefix, as "wa
    // vendor:dhow-house".
    count(town, `${kind} ${land ? text({ id: String(body.parcel) }, 'id') : `vendor:${text(body, 'shop')}`}`);
  },
  'POST ev': ({ town, body }) => {
    for (const name of texts(body, 'k')) count(town, `event ${name}`);
  },
  'POST search-miss': ({ town, body }) => count(town, `missed ${text(body, 'q').toLowerCase()}`),
  'POST feedback': ask => {
    const { body, town } = ask;
    const words = text(body, 'text', 'complaint') || refuse(400, 'Write a few words first');
    writeToTeam(town, {
      ...note(ask),
      kind: oneOf(body, 'kind', ['problem', 'idea', 'report']),
      text: words,
      contact: text(body, 'contact'),
      screen: text(body, 'at'),
      version: text(body, 'v'),
    });
  },
  'POST report': ask => {
    const { body, town } = ask;
    const kind = oneOf(body, 'kind', ['post', 'item', 'parcel', 'safety', 'environment']);
    const reason = text(body, 'reason', 'complaint');
    const contact = text(body, 'contact');
    if (kind === 'safety' || kind === 'environment') {
      if (!reason) refuse(400, 'Describe what you saw');
      keepReport(ask, { kind, note: reason, contact, ...position(body) });
      // Both kinds are kept by now, but only a safety report goes on to send each of the staff an
      // urgent note.
      if (kind === 'environment') return;
      for (const one of staffOf(town))
        noteTo(town, one, {
          grp: 'business',
          title: 'A report to the safety desk',
          body: reason,
          link: '?go=reports',
          urgent: 'work',
        });
      return;
    }
    const id = body.target_id ?? body.id;
    if (typeof id !== 'number' && typeof id !== 'string') refuse(400, 'Say what the report is about');
    // Only post, item and parcel can get this far, since the branch above has returned for the
    // other two; that is why ABOUT needs no more keys. The id is made a string so that 12 and "12"
    // find the same thing.
    keepReport(ask, { kind, note: reason, contact, ...ABOUT[kind](town, String(id)) });
  },
  'POST log/err': ask => {
    const { body, town } = ask;
    const [message, stack] = [text(body, 'm'), text(body, 's', 'long')];
    keepNote(town.errors, {
      ...note(ask),
      browser: ask.browser,
      message,
      stack,
      version: text(body, 'v'),
      screen: text(body, 'at'),
    });
  },
};

/** What a report names, in its own words, and the link that opens it. */
const ABOUT: Record<
  'post' | 'item' | 'parcel',
  (town: Town, id: string) => Pick<KeptReport, 'about' | 'link'>
> = {
  // The words are taken at the time of the report, so a later edit of the post does not change
  // what was reported. If no post has this id, the text is undefined and the link is still made.
  post: (town, id) => ({
    about: postsIn(town).find(post => String(post.id) === id)?.body,
    link: `?post=${id}`,
  }),
  item: (town, id) => ({
    about: town.items.find(item => String(item.id) === id)?.title,
    link: `?item=${id}`,
  }),
  parcel: (town, id) => ({
    about: parcelsOf(town).find(parcel => String(parcel.id) === id)?.title,
    link: `?land=${id}`,
  }),
};

const note = ({ person }: Ask): Note => ({ from: person?.id ?? null, at: Date.now() });
