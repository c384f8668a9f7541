/** What people say about food at a door, as the practice town can translate it. */

export const LANGUAGES = ['en', 'sw', 'it', 'de', 'fr'] as const;

// biome-ignore format: one sentence a line.
export const DOORSTEP: readonly (readonly [en: string, sw: string, it: string, de: string, fr: string])[] = [
  ['Hello', 'Habari', 'Ciao', 'Hallo', 'Bonjour'],
  ['Thank you', 'Asante', 'Grazie', 'Danke', 'Merci'],
  ['Thank you very much', 'Asante sana', 'Grazie mille', 'Vielen Dank', 'Merci beaucoup'],
  ['You are welcome', 'Karibu', 'Prego', 'Gern geschehen', 'Je vous en prie'],
  ['Yes', 'Ndiyo', 'Sì', 'Ja', 'Oui'],
  ['No', 'Hapana', 'No', 'Nein', 'Non'],
  ['Less chilli, please', 'Pilipili kidogo, tafadhali', 'Meno piccante, per favore', 'Weniger scharf, bitte', 'Moins de piment, s’il vous plaît'],
  ['No chilli, please', 'Bila pilipili, tafadhali', 'Senza peperoncino, per favore', 'Ohne Chili, bitte', 'Sans piment, s’il vous plaît'],
  ['No onions, please', 'Bila vitunguu, tafadhali', 'Senza cipolla, per favore', 'Ohne Zwiebeln, bitte', 'Sans oignons, s’il vous plaît'],
  ['No nuts: I am allergic', 'Bila njugu: nina mzio', 'Senza noci: sono allergico', 'Keine Nüsse: Ich bin allergisch', 'Pas de noix : je suis allergique'],
  ['I do not eat meat', 'Sili nyama', 'Non mangio carne', 'Ich esse kein Fleisch', 'Je ne mange pas de viande'],
  ['An extra plate, please', 'Sahani moja zaidi, tafadhali', 'Un piatto in più, per favore', 'Bitte einen Teller mehr', 'Une assiette de plus, s’il vous plaît'],
  ['Spoons and forks too, please', 'Vijiko na uma pia, tafadhali', 'Anche posate, per favore', 'Bitte auch Besteck', 'Des couverts aussi, s’il vous plaît'],
  ['The gate is open', 'Lango liko wazi', 'Il cancello è aperto', 'Das Tor ist offen', 'Le portail est ouvert'],
  ['The gate is locked', 'Lango limefungwa', 'Il cancello è chiuso', 'Das Tor ist zu', 'Le portail est fermé'],
  ['Please ring the bell', 'Tafadhali piga kengele', 'Suona il campanello, per favore', 'Bitte klingeln', 'Sonnez, s’il vous plaît'],
  ['Please knock', 'Tafadhali bisha hodi', 'Bussa, per favore', 'Bitte klopfen', 'Frappez, s’il vous plaît'],
  ['Please call when you are near', 'Piga simu ukifika karibu', 'Chiama quando sei vicino', 'Bitte anrufen, wenn du in der Nähe bist', 'Appelez quand vous êtes tout près'],
  ['I am at the door', 'Niko mlangoni', 'Sono alla porta', 'Ich bin an der Tür', 'Je suis à la porte'],
  ['I am at the jetty', 'Niko gatini', 'Sono al molo', 'Ich bin am Anleger', 'Je suis à l’embarcadère'],
  ['I am on the roof', 'Niko juu ya paa', 'Sono sul tetto', 'Ich bin auf dem Dach', 'Je suis sur le toit'],
  ['I am coming', 'Ninakuja', 'Arrivo', 'Ich komme', 'J’arrive'],
  ['I will be there in five minutes', 'Nitafika baada ya dakika tano', 'Arrivo tra cinque minuti', 'Ich bin in fünf Minuten da', 'Je suis là dans cinq minutes'],
  ['Where are you?', 'Uko wapi?', 'Dove sei?', 'Wo bist du?', 'Où êtes-vous ?'],
  ['Which door?', 'Mlango upi?', 'Quale porta?', 'Welche Tür?', 'Quelle porte ?'],
  ['The blue door', 'Mlango wa buluu', 'La porta blu', 'Die blaue Tür', 'La porte bleue'],
  ['The food is ready', 'Chakula kiko tayari', 'Il cibo è pronto', 'Das Essen ist fertig', 'Le repas est prêt'],
  ['The food is on its way', 'Chakula kiko njiani', 'Il cibo è in arrivo', 'Das Essen ist unterwegs', 'Le repas est en route'],
  ['Wait a moment, please', 'Subiri kidogo, tafadhali', 'Un momento, per favore', 'Einen Moment, bitte', 'Un instant, s’il vous plaît'],
  ['What is your code?', 'Namba yako ya siri ni ipi?', 'Qual è il tuo codice?', 'Wie ist dein Code?', 'Quel est votre code ?'],
  ['Enjoy your meal', 'Furahia chakula', 'Buon appetito', 'Guten Appetit', 'Bon appétit'],
  ['It was very good', 'Kilikuwa kitamu sana', 'Era buonissimo', 'Es war sehr gut', 'C’était très bon'],
];
