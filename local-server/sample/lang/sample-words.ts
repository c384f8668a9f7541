import { eraWords } from '../conditions/sample-era-words';

/** Translations that the team has added to the app's own, by language and English text. */
export const WORDS: Record<string, Record<string, string>> = {
  sw: { 'Nothing here yet': 'Bado hakuna kitu hapa', 'Loading more…': 'Inaleta zaidi…', ...eraWords('sw') },
  it: {
    'Nothing here yet': 'Qui non c’è ancora niente',
    'Loading more…': 'Ne arrivano altri…',
    ...eraWords('it'),
  },
  de: {
    'Nothing here yet': 'Hier ist noch nichts',
    'Loading more…': 'Es kommt noch mehr …',
    ...eraWords('de'),
  },
  fr: {
    'Nothing here yet': 'Rien ici pour le moment',
    'Loading more…': 'La suite arrive…',
    ...eraWords('fr'),
  },
};
