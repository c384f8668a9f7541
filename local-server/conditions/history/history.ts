import { glossaryIn } from '../../../src/conditions/history/glossary';
import type {
  HistoryEntry,
  HistoryPhoto,
  HistoryTexts,
  TownBook,
} from '../../../src/conditions/history/types';
import { admin, allowed, may, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { keepPhoto } from '../../media/uploads';
import { HISTORY } from '../../sample/conditions/history/history';
import { isOwnWord, notOwnWord } from '../../staff/own-word';
import { count } from '../../store/counts';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** The history book, once the team has changed it. */
    history?: KeptEntry[];
  }
}

/** An entry as the town keeps it. */
interface KeptEntry extends Omit<HistoryEntry, 'words' | 'entries'> {
  /** What the public goes on reading while a change waits for its check. */
  approved?: HistoryTexts & { photos: HistoryPhoto[] };
  /** Who of the team has changed it last. */
  by?: number;
}

/** The town's history as a book, and the work of the team on it. */
export const historyRoutes: Routes = {
  'GET history': (ask): TownBook => {
    const all: readonly KeptEntry[] = ask.town.history ?? HISTORY;
    const team = may(ask, staffOnly);
    const pending = all.filter(({ status }) => status === 'check').length;
    return {
      periods: bookOf(
        team
          ? all.map(entry => ({
              ...marked(entry, written(entry)),
              own: isOwnWord(ask, { people: [entry.by] }) || undefined,
            }))
          : all.flatMap(published),
      ),
      ...(team && { team, pending }),
    };
  },
  'POST history/:slug/like': ({ town, params: { slug } }) => {
    if (!(town.history ?? HISTORY).some(entry => entry.slug === slug)) refuse(404, MISSING);
    count(town, `history like ${slug}`);
  },
  'POST team/history/:slug': ask => {
    allowed(ask, staffOnly);
    const entry = entryOf(ask);
    stillAs(ask.body, entry, written(entry));
    if (ask.body.status === undefined) return write(ask, entry, textsIn(ask));
    const status = oneOf(ask.body, 'status', ['ok', 'check']);
    if (status === 'ok') notOwnWord(ask, { people: [entry.by] });
    entry.status = status;
    // What is sent back to check is taken out of the book.
    delete entry.approved;
  },
  'POST team/history/:slug/photo': async ask => {
    allowed(ask, staffOnly);
    const entry = entryOf(ask);
    const photo = {
      f: await keepPhoto(ask, ask.body.photo),
      cap: text(ask.body, 'caption'),
      c: text(ask.body, 'credit'),
    };
    write(ask, entry, { photos: [...entry.photos, photo] });
  },
  'POST team/history-approve-all': ask => {
    allowed(ask, admin);
    for (const entry of own(ask.town)) {
      // A colleague reads what they have written themselves.
      if (isOwnWord(ask, { people: [entry.by] })) continue;
      entry.status = 'ok';
      delete entry.approved;
    }
  },
};

const MISSING = 'This entry is not in the book';

/** The town's own copy of the sample history. */
function own(town: Town): KeptEntry[] {
  town.history ??= structuredClone(HISTORY);
  return town.history;
}

const entryOf = ({ town, params }: Ask): KeptEntry =>
  own(town).find(({ slug }) => slug === params.slug) ?? refuse(404, MISSING);

const textsIn = ({ body }: Ask): HistoryTexts => ({
  label: text(body, 'label'),
  title: text(body, 'title') || refuse(400, 'Give it a title'),
  short: text(body, 'short'),
  body: text(body, 'body', 'long') || refuse(400, 'Write the story'),
});

/** What the team writes and approves in an entry. */
const written = ({ label, title, short, body, photos, status }: KeptEntry): object => ({
  label,
  title,
  short,
  body,
  photos,
  status,
});

/** A change waits for its check; until then the public reads what was approved last. */
function write({ person }: Ask, entry: KeptEntry, change: Partial<KeptEntry>): void {
  const { label, title, short, body, photos } = entry;
  if (entry.status === 'ok') entry.approved = { label, title, short, body, photos };
  Object.assign(entry, change, { status: 'check', by: person?.id });
}

/** An entry as the public may read it. */
function published({ approved, by: _, ...entry }: KeptEntry): KeptEntry[] {
  if (entry.status === 'ok') return [entry];
  return approved ? [{ ...entry, ...approved, status: 'ok' }] : [];
}

function bookOf(all: readonly KeptEntry[]): HistoryEntry[] {
  const told = all.map(({ approved: _, by: __, ...entry }) => ({ ...entry, words: glossaryIn(entry.body) }));
  return told
    .filter(({ kind }) => kind === 'period')
    .map(period => ({ ...period, entries: told.filter(({ parent }) => parent === period.slug) }));
}
