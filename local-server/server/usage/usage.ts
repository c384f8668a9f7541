import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, text, texts } from '../../asking/fields';
import { count } from '../../store/counts';
import { keepNote, type Note, nextId } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    feedback: Note[];
    reports: Note[];
    errors: Note[];
  }
}

/** What phones tell of their use, and people of their troubles. */
export const usageRoutes: Routes = {
  'POST track': ({ town, body }) => {
    const kind = oneOf(body, 'kind', ['view', 'wa', 'parcel', 'parcel_wa']);
    const land = kind.startsWith('parcel');
    count(town, `${kind} ${land ? text({ id: String(body.parcel) }, 'id') : `vendor:${text(body, 'shop')}`}`);
  },
  'POST ev': ({ town, body }) => {
    for (const name of texts(body, 'k')) count(town, `event ${name}`);
  },
  'POST search-miss': ({ town, body }) => count(town, `missed ${text(body, 'q').toLowerCase()}`),
  'POST feedback': ask => {
    const { body, town } = ask;
    const words = text(body, 'text', 1500) || refuse(400, 'Write a few words first');
    keepNote(town.feedback, {
      ...note(ask),
      id: nextId(town),
      kind: oneOf(body, 'kind', ['problem', 'idea', 'report']),
      text: words,
      contact: text(body, 'contact', 80),
      screen: text(body, 'at'),
      version: text(body, 'v'),
    });
  },
  'POST report': ask => {
    const about = ask.body.target_id ?? ask.body.id;
    if (typeof about !== 'number' && typeof about !== 'string') refuse(400, 'Say what the report is about');
    const reason = text(ask.body, 'reason', 1500);
    keepNote(ask.town.reports, { ...note(ask), kind: text(ask.body, 'kind'), about, reason });
  },
  'POST log/err': ask => {
    const { body, town } = ask;
    const [message, stack] = [text(body, 'm', 300), text(body, 's', 900)];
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

const note = ({ person }: Ask): Note => ({ from: person?.id ?? null, at: Date.now() });
