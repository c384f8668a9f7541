import explore from '../../../src/explore/words.json';
import town from '../../../src/town/words.json';

/** What only the server says, in the languages of the app. */
const OWN: Record<string, string[]> = {
  '{1} fits best.': [
    '{1} è la scelta migliore.',
    '{1} passt am besten.',
    '{1} convient le mieux.',
    '{1} inafaa zaidi.',
  ],
  'Nothing has all of that. This comes near: {1}.': [
    'Niente ha tutto questo. Si avvicina: {1}.',
    'Nichts hat all das. Am nächsten kommt: {1}.',
    'Rien n’a tout cela. Le plus proche : {1}.',
    'Hakuna chenye vyote. Kinachokaribia: {1}.',
  ],
  'Your day: {1}. Choose what you like.': [
    'La tua giornata: {1}. Scegli quello che ti piace.',
    'Dein Tag: {1}. Such dir aus, was dir gefällt.',
    'Votre journée : {1}. Choisissez ce qui vous plaît.',
    'Siku yako: {1}. Chagua unachopenda.',
  ],
  'Open now: {1}.': ['Aperti ora: {1}.', 'Jetzt offen: {1}.', 'Ouverts maintenant : {1}.', 'Wazi sasa: {1}.'],
  '{1} is open until {2}.': [
    '{1} è aperto fino alle {2}.',
    '{1} hat bis {2} Uhr offen.',
    '{1} est ouvert jusqu’à {2}.',
    '{1} iko wazi hadi {2}.',
  ],
  '{1} opens at {2}.': [
    '{1} apre alle {2}.',
    '{1} öffnet um {2} Uhr.',
    '{1} ouvre à {2}.',
    '{1} hufunguliwa {2}.',
  ],
  '{1} is closed today.': [
    '{1} oggi è chiuso.',
    '{1} hat heute geschlossen.',
    '{1} est fermé aujourd’hui.',
    '{1} imefungwa leo.',
  ],
  'No kitchen is open right now.': [
    'Nessuna cucina è aperta adesso.',
    'Gerade ist keine Küche offen.',
    'Aucune cuisine n’est ouverte en ce moment.',
    'Hakuna jiko lililo wazi sasa.',
  ],
  'From {1} to {2} a seat costs {3}.': [
    'Da {1} a {2} un posto costa {3}.',
    'Von {1} nach {2} kostet ein Platz {3}.',
    'De {1} à {2}, une place coûte {3}.',
    'Kutoka {1} hadi {2} kiti ni {3}.',
  ],
  'The next shared boat leaves at {1}.': [
    'La prossima barca condivisa parte alle {1}.',
    'Das nächste geteilte Boot fährt um {1}.',
    'Le prochain bateau partagé part à {1}.',
    'Boti ijayo ya pamoja itaondoka {1}.',
  ],
  'Coming up: {1}.': ['In arrivo: {1}.', 'Demnächst: {1}.', 'Bientôt : {1}.', 'Yajayo: {1}.'],
  'Land for sale: {1}.': [
    'Terreni in vendita: {1}.',
    'Land zu verkaufen: {1}.',
    'Terrains à vendre : {1}.',
    'Ardhi inayouzwa: {1}.',
  ],
};

const WORDS: Partial<Record<string, string[]>> = { ...town, ...explore, ...OWN };

/** The languages of a row, after English. */
const ROW = ['it', 'de', 'fr', 'sw'];

export type Say = (text: string, ...values: (string | number)[]) => string;

/** Says the texts of the app in a language; what it has no words for stays English. */
export const speaker =
  (lang: string): Say =>
  (text, ...values) =>
    (WORDS[text]?.[ROW.indexOf(lang)] ?? text).replace(/\{(\d)\}/g, (_, n) => String(values[n - 1]));
