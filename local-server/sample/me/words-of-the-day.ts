/** What a word means (one of several is enough), and what its sentence says. */
type Meaning = [meaning: string, sentence: string];

/** A Kiswahili word for each day of a month, with a sentence and both in the languages of the guests. */
export const WORDS_OF_THE_DAY: [
  word: string,
  sentence: string,
  means: Record<'en' | 'it' | 'de' | 'fr', Meaning>,
][] = [
  [
    'Karibu',
    'Karibu nyumbani.',
    {
      en: ['Welcome', 'Welcome home.'],
      it: ['Benvenuto', 'Benvenuto a casa.'],
      de: ['Willkommen', 'Willkommen zu Hause.'],
      fr: ['Bienvenue', 'Bienvenue à la maison.'],
    },
  ],
  [
    'Asante',
    'Asante kwa chai.',
    {
      en: ['Thank you, thanks', 'Thank you for the tea.'],
      it: ['Grazie', 'Grazie per il tè.'],
      de: ['Danke', 'Danke für den Tee.'],
      fr: ['Merci', 'Merci pour le thé.'],
    },
  ],
  [
    'Pole pole',
    'Tembea pole pole.',
    {
      en: ['Slowly, slow', 'Walk slowly.'],
      it: ['Piano, lentamente', 'Cammina piano.'],
      de: ['Langsam', 'Geh langsam.'],
      fr: ['Lentement, doucement', 'Marchez lentement.'],
    },
  ],
  [
    'Bahari',
    'Bahari ni shwari leo.',
    {
      en: ['Sea, ocean', 'The sea is calm today.'],
      it: ['Mare, oceano', 'Oggi il mare è calmo.'],
      de: ['Meer, See, Ozean', 'Das Meer ist heute ruhig.'],
      fr: ['Mer, océan', 'La mer est calme aujourd’hui.'],
    },
  ],
  [
    'Punda',
    'Punda yuko njiani.',
    {
      en: ['Donkey', 'A donkey is in the lane.'],
      it: ['Asino', 'C’è un asino nel vicolo.'],
      de: ['Esel', 'Ein Esel ist in der Gasse.'],
      fr: ['Âne', 'Un âne est dans la ruelle.'],
    },
  ],
  [
    'Mashua',
    'Mashua inaondoka sasa.',
    {
      en: ['Boat', 'The boat leaves now.'],
      it: ['Barca', 'La barca parte adesso.'],
      de: ['Boot', 'Das Boot fährt jetzt ab.'],
      fr: ['Bateau', 'Le bateau part maintenant.'],
    },
  ],
  [
    'Samaki',
    'Samaki wabichi sokoni.',
    {
      en: ['Fish', 'Fresh fish at the market.'],
      it: ['Pesce', 'Pesce fresco al mercato.'],
      de: ['Fisch', 'Frischer Fisch auf dem Markt.'],
      fr: ['Poisson', 'Du poisson frais au marché.'],
    },
  ],
  [
    'Maji',
    'Naomba maji.',
    {
      en: ['Water', 'Water, please.'],
      it: ['Acqua', 'Acqua, per favore.'],
      de: ['Wasser', 'Wasser, bitte.'],
      fr: ['Eau', 'De l’eau, s’il vous plaît.'],
    },
  ],
  [
    'Rafiki',
    'Huyu ni rafiki yangu.',
    {
      en: ['Friend', 'This is my friend.'],
      it: ['Amico', 'Questo è il mio amico.'],
      de: ['Freund', 'Das ist mein Freund.'],
      fr: ['Ami', 'Voici mon ami.'],
    },
  ],
  [
    'Mlango',
    'Mlango wa zamani.',
    {
      en: ['Door', 'An old door.'],
      it: ['Porta', 'Una porta antica.'],
      de: ['Tür', 'Eine alte Tür.'],
      fr: ['Porte', 'Une vieille porte.'],
    },
  ],
  [
    'Upepo',
    'Upepo wa kusi.',
    {
      en: ['Wind', 'The wind of the south.'],
      it: ['Vento', 'Il vento del sud.'],
      de: ['Wind', 'Der Wind aus dem Süden.'],
      fr: ['Vent', 'Le vent du sud.'],
    },
  ],
  [
    'Chakula',
    'Chakula ni kitamu.',
    {
      en: ['Food', 'The food is good.'],
      it: ['Cibo', 'Il cibo è buono.'],
      de: ['Essen', 'Das Essen ist gut.'],
      fr: ['Nourriture', 'La nourriture est bonne.'],
    },
  ],
  [
    'Kesho',
    'Tutaonana kesho.',
    {
      en: ['Tomorrow', 'See you tomorrow.'],
      it: ['Domani', 'Ci vediamo domani.'],
      de: ['Morgen', 'Bis morgen.'],
      fr: ['Demain', 'À demain.'],
    },
  ],
  [
    'Sasa',
    'Twende sasa.',
    {
      en: ['Now', 'Let us go now.'],
      it: ['Adesso, ora', 'Andiamo adesso.'],
      de: ['Jetzt', 'Gehen wir jetzt.'],
      fr: ['Maintenant', 'Allons-y maintenant.'],
    },
  ],
  [
    'Jua',
    'Jua linazama.',
    {
      en: ['Sun', 'The sun goes down.'],
      it: ['Sole', 'Il sole tramonta.'],
      de: ['Sonne', 'Die Sonne geht unter.'],
      fr: ['Soleil', 'Le soleil se couche.'],
    },
  ],
  [
    'Mwezi',
    'Mwezi ni mpevu.',
    {
      en: ['Moon, month', 'The moon is full.'],
      it: ['Luna, mese', 'La luna è piena.'],
      de: ['Mond, Monat', 'Der Mond ist voll.'],
      fr: ['Lune, mois', 'La lune est pleine.'],
    },
  ],
  [
    'Nyumba',
    'Nyumba ya mawe.',
    {
      en: ['House, home', 'A house of stone.'],
      it: ['Casa', 'Una casa di pietra.'],
      de: ['Haus, Zuhause', 'Ein Haus aus Stein.'],
      fr: ['Maison', 'Une maison de pierre.'],
    },
  ],
  [
    'Kahawa',
    'Kahawa na kashata.',
    {
      en: ['Coffee', 'Coffee with coconut sweets.'],
      it: ['Caffè', 'Caffè con dolci al cocco.'],
      de: ['Kaffee', 'Kaffee mit Kokoskonfekt.'],
      fr: ['Café', 'Du café avec des douceurs à la noix de coco.'],
    },
  ],
  [
    'Bei',
    'Bei gani?',
    {
      en: ['Price', 'What is the price?'],
      it: ['Prezzo', 'Quanto costa?'],
      de: ['Preis', 'Was kostet das?'],
      fr: ['Prix', 'Quel est le prix ?'],
    },
  ],
  [
    'Barabara',
    'Hakuna barabara hapa.',
    {
      en: ['Road, street', 'There is no road here.'],
      it: ['Strada, via', 'Qui non ci sono strade.'],
      de: ['Straße', 'Hier gibt es keine Straße.'],
      fr: ['Route, rue', 'Il n’y a pas de route ici.'],
    },
  ],
  [
    'Tanga',
    'Pandisha tanga.',
    {
      en: ['Sail', 'Raise the sail.'],
      it: ['Vela', 'Alza la vela.'],
      de: ['Segel', 'Setz das Segel.'],
      fr: ['Voile', 'Hissez la voile.'],
    },
  ],
  [
    'Nahodha',
    'Nahodha anajua njia.',
    {
      en: ['Captain', 'The captain knows the way.'],
      it: ['Capitano', 'Il capitano conosce la strada.'],
      de: ['Kapitän', 'Der Kapitän kennt den Weg.'],
      fr: ['Capitaine', 'Le capitaine connaît le chemin.'],
    },
  ],
  [
    'Mkoko',
    'Tunapanda mikoko.',
    {
      en: ['Mangrove', 'We plant mangroves.'],
      it: ['Mangrovia', 'Piantiamo mangrovie.'],
      de: ['Mangrove', 'Wir pflanzen Mangroven.'],
      fr: ['Palétuvier', 'Nous plantons des palétuviers.'],
    },
  ],
  [
    'Ufukwe',
    'Ufukwe mrefu wa Shela.',
    {
      en: ['Beach', 'The long beach of Shela.'],
      it: ['Spiaggia', 'La lunga spiaggia di Shela.'],
      de: ['Strand', 'Der lange Strand von Shela.'],
      fr: ['Plage', 'La longue plage de Shela.'],
    },
  ],
  [
    'Soko',
    'Soko hufungua asubuhi.',
    {
      en: ['Market', 'The market opens in the morning.'],
      it: ['Mercato', 'Il mercato apre la mattina.'],
      de: ['Markt', 'Der Markt öffnet am Morgen.'],
      fr: ['Marché', 'Le marché ouvre le matin.'],
    },
  ],
  [
    'Usiku',
    'Usiku mwema.',
    {
      en: ['Night', 'Good night.'],
      it: ['Notte', 'Buona notte.'],
      de: ['Nacht', 'Gute Nacht.'],
      fr: ['Nuit', 'Bonne nuit.'],
    },
  ],
  [
    'Furaha',
    'Nina furaha.',
    {
      en: ['Joy, happiness', 'I am happy.'],
      it: ['Gioia, felicità', 'Sono felice.'],
      de: ['Freude, Glück', 'Ich freue mich.'],
      fr: ['Joie, bonheur', 'Je suis heureux.'],
    },
  ],
  [
    'Mzee',
    'Mzee anasimulia.',
    {
      en: ['Elder, old man', 'The elder tells a story.'],
      it: ['Anziano', 'L’anziano racconta.'],
      de: ['Ältester, alter Mann', 'Der Älteste erzählt.'],
      fr: ['Ancien, vieil homme', 'L’ancien raconte.'],
    },
  ],
  [
    'Kisiwa',
    'Kisiwa kidogo.',
    {
      en: ['Island', 'A small island.'],
      it: ['Isola', 'Una piccola isola.'],
      de: ['Insel', 'Eine kleine Insel.'],
      fr: ['Île', 'Une petite île.'],
    },
  ],
  [
    'Nazi',
    'Wali wa nazi.',
    {
      en: ['Coconut', 'Rice with coconut.'],
      it: ['Cocco', 'Riso al cocco.'],
      de: ['Kokosnuss', 'Reis mit Kokosnuss.'],
      fr: ['Noix de coco', 'Du riz à la noix de coco.'],
    },
  ],
  [
    'Safari',
    'Safari njema.',
    {
      en: ['Journey, trip', 'Have a good journey.'],
      it: ['Viaggio', 'Buon viaggio.'],
      de: ['Reise', 'Gute Reise.'],
      fr: ['Voyage', 'Bon voyage.'],
    },
  ],
];
