/*
 * Runs typed sentences in the town's languages through v343Parse and compares the query that comes
 * out with what a person would have meant. The two large tables fix the reading itself, as day,
 * hour, people, sum, counts and words, while the smaller lists pass the query on to hoursAsked,
 * nightsOf, countOf with piecesOf, bagsOf and asTyped, so that a wrong reading also shows in what
 * is derived from it. The second argument of v343Parse is the day on which the sentence is said:
 * the tables and the list of nights fix it, because their expected dates are written out. The
 * other tests leave it away, and their results hold no date or take it from townDay. No test
 * changes anything that another one reads.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../../shell/calendar/dates';
import type { CatalogueItem } from '../../types';
import { hoursAsked } from '../hours-meant';
import { bagsOf, countOf, piecesOf } from '../pieces';
import type { SearchQuery } from '../types';
import { asTyped } from './letters';
import { v343Parse } from './query';
import { nightsOf } from './when';

/** A Tuesday. */
const TODAY = '2026-12-29';

/**
 * A Saturday, four days after the Tuesday that counts as today. It therefore answers to its date,
 * as in "2 jan" or "le 2", and to its weekday, as in "saterday" or "on saturday", and it is the
 * day after the Friday of "plumber after friday" and the last one before "le 3". It also serves as
 * today in the table of sentences said on a Saturday, whose written dates are counted from it: the
 * 9th is one week later and the 16th two. Moving it breaks both kinds of rows at once.
 */
const THE_2ND = '2027-01-02';
/**
 * Two days after the 29th, which makes it a Thursday and the last day of the year as well. That is
 * why one row can hold "in 2 days", "on thu", "31/12" and "New Year’s Eve" and expect the same day
 * from them. If today moved by a single day, these phrases would part and the row would have to be
 * split. The rows with an hour on a Thursday, such as "thursday before noon" or "thursday 7 to
 * midnight", lean on the weekday alone.
 */
const AFTER_TOMORROW = '2026-12-31';
/**
 * The end is the day of leaving and not the last night: from the 3rd to the 6th somebody sleeps
 * there on the 3rd, 4th and 5th, three nights. The table expects all three fields from one
 * sentence, while the list of nights further down takes only the two days, as arrive and leave,
 * since its sentence says nothing of people. Where a sentence tells how long instead, as "5 nights
 * from 2 January", the table expects `nights` beside the day and says nothing of an end.
 */
const FROM_3_TO_6 = { day: '2027-01-03', until: '2027-01-06', people: 2 };

/** What is said in each of the five languages, and what is understood. */
const TABLE: [asked: Partial<SearchQuery>, texts: string[]][] = [
  [
    { day: THE_2ND, people: 2, max: 5000 },
    [
      'sunset sail for 2 on 2 jan under ksh 5000',
      'sunset sail for two, January 2nd, less than 5,000 sh',
      'sunset sail for 2, Jan 2, max 5k',
      'Segeln zu zweit am 2.1. bis 5.000 Schilling',
      'gita in barca per due persone il 2/1 a meno di cinquemila scellini',
      'sortie en boutre pour deux le 2 janvier, moins de 5 000 shillings',
      'safari ya jahazi tarehe 2 januari kwa watu wawili chini ya elfu tano',
    ],
  ],
  [
    { day: AFTER_TOMORROW, people: undefined },
    [
      'massage the day after tomorrow',
      'massage in 2 days',
      'massage on New Year’s Eve',
      'massage 31/12',
      'massage on thu',
      'Massage übermorgen',
      'massaggio dopodomani',
      'massage après-demain',
      'kukandwa kesho kutwa',
    ],
  ],
  [
    FROM_3_TO_6,
    [
      'room from 3 to 6 January for 2',
      'room for two from the 3rd to the 6th',
      'Zimmer für 2 Personen vom 3. bis 6. Januar',
      'camera per due dal 3 al 6 gennaio',
      'chambre pour deux du 3 au 6 janvier',
      'chumba kwa watu wawili kuanzia tarehe 3 hadi 6 januari',
    ],
  ],
  [
    { day: THE_2ND, nights: 5, people: 2 },
    [
      'camera 2 persone 5 notti dal 2 gennaio',
      'room for 2 people 5 nights from 2 January',
      'Zimmer für 2 Personen, 5 Nächte ab 2. Januar',
    ],
  ],
  [
    { people: 3 },
    ['snorkelling with my wife and our son', 'snorkeling con mia moglie e nostro figlio di 6 anni'],
  ],
  // Two hours after dark are no two nights.
  [{ time: '20:00', nights: undefined, people: 4 }, ['chakula cha jioni kesho saa mbili usiku watu wanne']],
  [{ day: '2027-01-01', until: '2027-01-05' }, ['Friday to Tuesday in Shela', 'von Freitag bis Dienstag']],
  // Nobody can know the day.
  [
    { day: '' },
    [
      'sail next week',
      'sail on friday or saturday',
      'sail on 31 February',
      'room in January',
      'dinner on 28 december',
    ],
  ],
  // The same figures are a day in one language and an hour in another.
  [{ day: THE_2ND, time: undefined }, ['massage avant le 3', 'accordeur le 2']],
  [{ day: undefined, time: '09:30' }, ['colazione verso le 9.30, in tre']],
  // These are no days.
  [{ day: undefined }, ['sun cream', 'mon ami', 'may I swim', '1/2 kilo of prawns', 'marée haute', 'snow']],
  // An age, a while and things are no people.
  [
    { people: undefined },
    [
      'swimming lessons for 6 year old',
      'massage for 20 minutes',
      'massage for 2 hours',
      'room for 3 nights',
      'Schwimmkurs für 6 Jahre alte Kinder',
      'corso di nuoto per bambini di 6 anni',
      'cours pour enfant de 6 ans',
      'mtoto wa miaka 6',
    ],
  ],
  [
    { people: 3, kids: 1 },
    ['for 2 and a child', '2 adults and 1 kid', 'zwei Erwachsene und ein Kind', 'due adulti e un bambino'],
  ],
  [{ people: 4 }, ['with 3 friends', 'wir sind zu viert', 'siamo in 4', 'tuko watu wanne', 'party of 4']],
  [
    { people: 4, kids: 2 },
    ['snorkelling with 2 kids, 80 euro for all 4', 'mit 2 Kindern, 80 Euro für alle 4'],
  ],
  // At twelve nobody is a child any more.
  [
    { people: 4, kids: 1 },
    [
      '2 adults and 2 kids aged 8 and 14',
      '2 adulti, 2 bambini di 5 e 12 anni',
      '2 Erwachsene, 2 Kinder (8 und 13)',
    ],
  ],
  [{ kids: 2 }, ['2 adults and 2 children under 12']],
  // A family has counted its children.
  [
    { people: 4, kids: 2 },
    [
      'boat for a family of 4 with two kids',
      'famiglia di 4 con due bambini',
      '2 Erwachsene und Kinder 4 und 7',
    ],
  ],
  // How many there are is said once, and then whose they are.
  [
    { people: 7, kids: 3 },
    [
      'We are 7 with three children, my parents, my sister and her two children',
      'We are 7, three kids, my sister with two children',
      'Wir sind zu siebt mit drei Kindern, meine Schwester und ihre zwei Kinder',
      'Siamo in sette, tre bambini, mia sorella e i suoi due bambini',
      'Nous sommes 7 avec trois enfants, ma sœur et ses deux enfants',
      'Tuko 7 na watoto watatu, dada yangu na watoto wake wawili',
    ],
  ],
  [{ people: 6, kids: 4 }, ['we are 6: my two kids, my sister and her two kids']],
  [{ people: 5, kids: 2 }, ['we are 5 with our two kids', 'siamo in 5 con 2 bambini']],
  [{ people: 4, kids: undefined }, ['Boot für 2 Erwachsene und 2 Teenager']],
  [{ people: 5, kids: 2 }, ['sail for 2 adults and kids 7, 9 and 12']],
  [
    { people: 3, kids: 1, counts: [] },
    ['sail with my son (8) and my daughter (15)', 'io, mio figlio di 8 anni e mia figlia di 15'],
  ],
  [{ people: 2, kids: 1 }, ['sail for me and my 8 year old']],
  [{ people: 4 }, ['4 ferry tickets to the mainland monday 7am', '4 biglietti del traghetto lunedì']],
  // How long they are married makes nobody a child.
  [{ people: 2, kids: undefined }, ['sunset sail for 2, married 10 years']],
  [
    { people: 2, kids: 2, words: ['donkey', 'ride'] },
    ['donkey ride for 2 kids', 'donkey ride for two children'],
  ],
  [{ max: 1_000_000 }, ['land under 1 million', 'Grundstück unter 1 Mio', 'terreno sotto 1 milione']],
  [{ max: 12_987 }, ['hotel under 100 dollars', 'hotel under $100']],
  [{ max: 8000 }, ['room between 5000 and 8000', 'room for max 8k a night', '8000 bob room']],
  [{ max: 2000, sumFor: 'each' }, ['table for 5 around 2000 each', 'cena per 6, 2000 a testa']],
  [{ max: 10_000, people: 3 }, ['safari ya jahazi kesho watu watatu elfu kumi']],
  [{ max: 3000, counts: [] }, ['massage on friday, 3000', 'villa non oltre 3 mila']],
  [
    { counts: [{ noun: expect.stringContaining('samosa'), pieces: 24, measure: 'dozen' }] },
    ['two dozen samosas', 'samosa dazeni mbili'],
  ],
  // Each number belongs to the word beside it.
  [
    {
      counts: [
        { noun: expect.any(String), pieces: 3 },
        { noun: expect.any(String), pieces: 2, measure: 'kilo' },
      ],
    },
    [
      '3 coconuts and 2 kg of fish',
      'drei Kokosnüsse und zwei Kilo Fisch',
      'tre noci di cocco e 2 kg di pesce',
      'nazi tatu na samaki kilo mbili',
    ],
  ],
  // A sum needs no currency where it stands alone, or is said to be one.
  // It is for all nights only where somebody says so.
  [
    { max: 35_000, sumFor: 'all', nights: 21, words: [expect.any(String)] },
    [
      'room, 3 weeks, max 35k for the whole stay',
      'room, 3 weeks, whole stay: max 35k',
      'stanza, 3 settimane, massimo 35000 per tutto il soggiorno',
      'Zimmer, 3 Wochen, höchstens 35000, alles zusammen',
      'chambre, 3 semaines, 35000 maximum pour le séjour',
      'chumba wiki 3, isizidi 35000 zote',
    ],
  ],
  [{ max: 6000, sumFor: undefined, people: 5 }, ['room for 5 in total, 3 nights, max 6k']],
  [
    { max: 6500, people: 10 },
    [
      'pilau for ten, 6500 in all',
      'pilau per dieci, 6500 in tutto',
      'Pilau für zehn, 6500 reichen',
      'pilau ya watu kumi, 6500 yote',
    ],
  ],
  [
    { max: 600, sumFor: 'each', time: undefined, counts: [] },
    [
      'maths teacher, 600 an hour',
      'prof di matematica, 600 l’ora',
      'Mathelehrer, 600 am Tag',
      'prof de maths, 600 pièce',
      'mwalimu wa hesabu, 600 kwa saa',
    ],
  ],
  [
    { max: 500 },
    [
      'haircut today, got 500 on me',
      'Haare schneiden heute, mehr als 500 geht nicht',
      'kunyoa leo, nina 500 tu',
    ],
  ],
  [{ max: 0 }, ['500 bricks tomorrow', 'I have 200 goats', 'room 204']],
  [{ max: 150_000 }, ['injini ya boti, laki moja na nusu']],
  [
    { max: 2500 },
    [
      'door, two and a half thousand',
      'porte, deux mille cinq cents',
      'Tür, zweitausendfünfhundert',
      'porta, duemilacinquecento',
      'mlango, elfu mbili mia tano',
    ],
  ],
  // Whoever speaks comes, too.
  [
    { people: 3 },
    [
      'me and my two sisters',
      'io e i miei due fratelli',
      'für mich und meine beiden Schwestern',
      'moi et mes deux sœurs',
      'mimi na dada zangu wawili',
    ],
  ],
  [{ people: 2, kids: 2 }, ['babysitter to stay with our two kids']],
  [
    { people: 2 },
    [
      'io e mia suocera in barca',
      'my flatmate and me',
      'mimi na shoga yangu',
      'sortie pour ma belle-sœur et moi',
    ],
  ],
  [{ people: 15 }, ['museum, class of 15', 'Museum, Klasse mit 15', 'visite, une bande de quinze']],
  // Whoever is hired is no guest, and what was is no wish.
  [
    { people: undefined, counts: [{ noun: expect.any(String), pieces: 2 }] },
    ['I need two men', 'mi servono 2 uomini'],
  ],
  [{ people: undefined }, ['ein paar Eier', 'zwei Paar Socken', 'sofa for 8,000 and table for 9,000']],
  [
    { day: undefined, time: undefined },
    ['no water since this morning', 'kein Wasser seit Montag', 'yoga, four mornings'],
  ],
  [{ day: THE_2ND }, ['now I know: on saturday', 'jetzt weiß ich es: am Samstag']],
  [{ people: 4 }, ['Tour mit 4 Personen', 'sail for the four of us', 'gita per noi quattro']],
  // Who says "Uhr" counts to 24, the early hours of today are over, and a table is for the evening.
  [{ time: '08:00' }, ['Klempner Montag 8 Uhr']],
  [{ time: '17:00' }, ['haircut today after 5', 'taglio oggi dopo le 5', 'massage on friday after 5']],
  [
    { day: THE_2ND, due: undefined },
    ['plumber after friday', 'Klempner nach Freitag', 'plombier après vendredi', 'fundi baada ya ijumaa'],
  ],
  [{ day: '2027-01-04' }, ['plumber after the weekend', 'idraulico dopo il weekend']],
  [{ day: '' }, ['electrician in the new year', 'Elektriker im neuen Jahr']],
  [
    { time: '20:00' },
    ['table for two friday at 8', 'tavolo per due venerdì alle 8', 'Tisch für zwei am Freitag um 8 Uhr'],
  ],
  [
    { time: '09:00' },
    ['Tisch im Café morgen um 9 Uhr', 'table in a café tomorrow at 9', 'Tisch für zwei morgen um 9 Uhr'],
  ],
  [{ day: THE_2ND, days: 2 }, ['waiter saturday and sunday', 'cameriere sabato e domenica']],
  [{ day: '2027-01-18' }, ['Yoga am achtzehnten', 'yoga on the eighteenth']],
  [{ day: '2027-01-04', until: '2027-01-07' }, ['da lunedì 4 a giovedì 7', 'between the 4th and the 7th']],
  [{ time: '09:00' }, ['repair a table at 9']],
  // The day is that one, and the hour has a limit.
  [
    { day: AFTER_TOMORROW, time: '12:00', due: 'hour' },
    [
      'fix my tap thursday before noon',
      'idraulico giovedì entro mezzogiorno',
      'Klempner Donnerstag vor 12 Uhr',
      'plombier jeudi avant midi',
      'fundi bomba alhamisi kabla ya saa sita mchana',
      'laundry by thursday noon',
      'Wäsche bis Donnerstag Mittag',
    ],
  ],
  // The last day of the year is before the new one, too.
  [
    { day: '2026-12-31', due: 'day' },
    [
      'someone to fix 3 ceiling fans before new year',
      'elettricista prima di capodanno',
      '3 ventilatori da riparare entro l’anno',
      'Elektriker vor Neujahr',
      'électricien avant le nouvel an',
      '3 ventilateurs à réparer d’ici la fin de l’année',
      'fundi wa umeme kabla ya mwaka mpya',
    ],
  ],
  [{ due: 'day', counts: [{ noun: 'nguo', pieces: 2 }] }, ['fundi wa kushona nguo mbili kabla ya ijumaa']],
  [{ bound: 'manda-airport' }, ['boat to the airport', 'barca all’aeroporto', 'Boot zum Flughafen']],
  [
    { bound: 'takwa' },
    ['boat to the old ruins', 'bateau pour les ruines de Takwa', 'Boot zu den Ruinen auf Manda'],
  ],
  [{ bound: 'pate' }, ['boat to Pate town', 'Boot zu den Ruinen von Pate']],
  // "À" leads to a place, or says where something is.
  [{ area: 'Shela', bound: 'shela' }, ['barca a Shela', 'comment aller à Shela']],
  [{ area: 'Shela', bound: undefined }, ['déjeuner halal à Shela pour moins de 2000', 'cena a Shela']],
  [{ bound: undefined }, ['boat from the airport', 'barca dall’aeroporto', 'airport boat']],
  [{ max: 9000, sumFor: 'each' }, ['room under 9000 a night', 'Zimmer unter 9000 pro Nacht']],
  [{ max: 9000, sumFor: undefined }, ['3 nights under 9000', '3 nuits moins de 9000']],
  [
    { people: 3, time: undefined },
    ['dîner samedi à 3', 'airport boat 3 ppl', 'concert samedi, 3 billets', 'double room for 3'],
  ],
  [{ people: 2, words: ['room'] }, ['double room', 'room for couples']],
  [
    {
      counts: [{ noun: expect.stringMatching(/fis|samaki/), pieces: 2, measure: 'kilo' }],
      people: undefined,
    },
    ['2 kg of fish', 'samaki kilo mbili', 'zwei Kilo Fisch'],
  ],
  [{ counts: [{ noun: 'brote', pieces: 4 }], words: ['brote'] }, ['4 Brote morgen früh', 'vier Brote']],
  [{ words: ['flughafen', 'boot'] }, ['Flughafenboot am Samstag']],
  [{ max: 0 }, ['over 5000 ksh', 'boat for up to 6 people', 'room for 2']],
  [{ cheap: true }, ['chambre pas chère', 'cheap room', 'budget room', 'chumba bei nafuu']],
  [{ words: ['doctor'], parts: ['night'] }, ['doctor at night']],
  [
    { parts: ['house'] },
    [
      'massage at home',
      'massaggio a domicilio',
      'Massage nach Hause',
      'massage à domicile',
      'masaji nyumbani',
    ],
  ],
  [
    { time: '19:30' },
    ['table tonight at half past seven', 'Tisch heute Abend um halb acht', 'stasera alle sette e mezza'],
  ],
  [
    { day: '2027-01-04', time: '11:40' },
    [
      'flight out monday 11.40',
      'volo lunedì 11.40',
      'boat for my 11.40 flight monday',
      'barca per il volo delle 11.40 di lunedì',
      'Boot Montag zum 11.40-Uhr-Flug',
    ],
  ],
  [{ time: '20:00' }, ['dîner samedi à 20 heures', 'meza kesho usiku saa mbili']],
  // Behind an hour stand its minutes, or what is wanted then.
  [
    { time: '10:20', counts: [], people: 3 },
    [
      'Taxi morgen 10 Uhr 20, 3 Personen',
      'taxi demain à dix heures vingt pour 3',
      'taxi domani alle 10 e 20, siamo in 3',
      'taxi for 3 tomorrow at twenty past ten',
      'teksi ya watu 3 kesho asubuhi saa nne na dakika ishirini',
    ],
  ],
  [{ early: '04:10' }, ['taxi tomorrow ten past four', 'Taxi morgen um zehn nach vier']],
  [{ time: '10:00', counts: [{ noun: 'samosas', pieces: 30 }] }, ['morgen um 10 Uhr 30 Samosas']],
  [
    { day: TODAY, time: '15:00' },
    ['punda wa kubeba mizigo leo saa tisa alasiri', 'taxi today at 3 in the afternoon'],
  ],
  [{ time: '18:00', due: 'hour' }, ['kioo cha dirisha leo kabla ya saa kumi na mbili']],
  [
    { day: THE_2ND, time: '09:00', hours: 4 },
    ['meeting room sat 2 jan 9 to 1', 'Raum 2. Januar 9 bis 13 Uhr'],
  ],
  // "This noon" is today.
  [
    { day: TODAY, time: '12:00', people: 2 },
    [
      'poisson grillé et riz pour deux ce midi',
      'grilled fish for two this noon',
      'Fisch für zwei heute Mittag',
      'pesce per due, oggi a mezzogiorno',
    ],
  ],
  [{ time: undefined, early: '07:00' }, ['boat to the airport on Thursday at 7', 'barca giovedì alle 7']],
  [{ time: '12:00' }, ['lunch tomorrow at noon', 'morgen Mittag essen', 'restaurant samedi midi']],
  [
    { time: '19:00', hours: 4 },
    ['babysitter tonight from 7 to 11', 'babysitter giovedì sera dalle 7 alle 11'],
  ],
  [{ time: '22:00', hours: 8 }, ['babysitter tomorrow 22:00–06:00', 'babysitter tomorrow from 10 pm to 6']],
  [
    { day: '2027-01-04', days: 2 },
    [
      'kayak from Monday for 2 days',
      'drill Monday 2 days',
      'kayak pendant 2 jours à partir de lundi',
      'Kajak 2 Tage ab Montag',
    ],
  ],
  [{ people: 2, counts: [] }, ['kayak pour 2 à partir de lundi']],
  // A day is one with a slip of the thumb, too, and in short where an hour or another day stands beside it.
  [
    { day: THE_2ND },
    [
      'sail on saterday',
      'Segeln am Samstg',
      'vela sabto',
      'voile samdi',
      'voile sam. 16h',
      'safari jumamossi',
    ],
  ],
  [{ day: '' }, ['massage friday 2 january', 'meza ijumaa au jumamosi']],
  [
    { day: '2027-01-01', until: '2027-01-03' },
    ['room fri-sun', 'camera da ven a dom', 'Zimmer von fr bis so', 'chambre 1 janvier au 3 janvier'],
  ],
  [
    { day: THE_2ND, until: '2027-01-05', people: 3 },
    [
      'chambre du 2 au 5, 3 personnes',
      'stanza dal 2 al 5 per 3',
      'Zimmer vom 2. bis zum 5. für 3',
      'chumba tarehe 2 hadi 5 watu watatu',
    ],
  ],
  [{ day: undefined }, ['Montage', 'my 60th birthday', 'mon mari et moi', 'call 0712 345 678']],
  [
    { day: AFTER_TOMORROW, time: '19:00', hours: 5 },
    [
      'babysitter thursday 7 to midnight',
      'donnerstag 19-24 uhr',
      'jeudi de 19h à minuit',
      'alhamisi saa moja usiku hadi saa sita usiku',
    ],
  ],
  [
    { time: '19:45' },
    ['dinner at quarter to 8', 'Tisch viertel vor acht abends', 'cena alle 8 meno un quarto'],
  ],
  [{ people: 3, counts: [] }, ['snorkelling with my wife and our son (8)', 'noi due con un bimbo di 4 anni']],
  // Whoever comes with children comes, too; what has to be there by Friday is no outing on that day.
  [{ people: 3, kids: 2 }, ['snorkelling with 2 kids', 'Schnorcheln mit 2 Kindern']],
  [{ people: 2, kids: undefined }, ['room for 2 with a baby cot']],
  [
    { day: '2027-01-01', due: 'day' },
    ['laundry by friday', 'Wäsche bis Freitag', 'réparer un sac avant samedi'],
  ],
  [{ max: 5000 }, ['we dont want to spend more than 5000', 'non vorrei spendere più di 5000 scellini']],
  [{ max: 0, counts: [] }, ['hotel, 50 a night']],
  [
    { max: 5000 },
    ['room under KSh5000', 'massage 5000/-', 'kitanda kisizidi 5000', 'dinner for two, 5000 in total'],
  ],
  [
    { max: 1567, counts: [], time: undefined },
    ['massage under 10,50 euros', 'Massage bis 10,50 €', 'massage €10.50', 'massaggio tra 5 e 10,50 euro'],
  ],
  [{ time: '12:30', counts: [] }, ['meza 12.30 kwa watu 2', 'table for two 12.30 sharp']],
  [{ max: 10448 }, ['massage €50-70', 'massage between 50 and 70 euros']],
  [
    { people: 3 },
    ['sail for 2-3 people', 'me + 2 friends', 'stanza per me e 2 amici', '1 adult, 1 child, 1 infant'],
  ],
  [{ time: '20:00' }, ['massage tonight 8', 'table 2ppl 8pm', 'dinner at 8', 'massage 20.00 uhr']],
  [{ time: undefined, people: 2 }, ['sail for 2 in the morning']],
  [{ people: 4, time: '19:00' }, ['dinner for 4 19h']],
  [{ time: '13:00' }, ['massaggio domani all’una']],
  [{ people: 5 }, ['Segeln, 2 Große und 3 Kleine']],
  [{ day: '2027-01-05', time: '10:00' }, ['massage jan 5 10am']],
  [
    { day: '2027-01-31', until: '2027-02-03' },
    ['Zimmer 31.1. bis 3.2.', 'camera dal 31 gennaio al 3 febbraio'],
  ],
  // So much one of them costs, and so large a thing is.
  [
    { max: 50, sumFor: 'each', counts: [expect.objectContaining({ pieces: 15 })] },
    ['15 samosas tonight, max 50 each', 'une quinzaine de samoussas, pas plus de 50 pièce'],
  ],
  [
    { people: undefined, counts: [expect.objectContaining({ pieces: 2 })] },
    ['print 2 pages, 1,20 x 1,50', '2 tarpaulins 3x4 metres', '2 mattresses 5 x 6'],
  ],
  [{ day: '2026-12-30', time: '14:40' }, ['our flight is 2.40 tomorrow afternoon', 'Flug 14.40 morgen']],
  // Whatever stands between, a number counts things.
  [
    {
      counts: [expect.objectContaining({ noun: expect.stringMatching(/^(?:baskets|korbe|paniers|cesti)$/) })],
    },
    ['6 white plastic baskets', '4 schöne Körbe', '3 grands paniers en bois', '60 cesti di plastica'],
  ],
  // So many beds are for so many.
  [
    { people: 6, nights: 5, unsure: [] },
    ['6 beds for 5 nights', '6 Betten für 5 Nächte ab heute', '6 letti per 5 notti', 'vitanda 6 kwa usiku 5'],
  ],
  [{ people: undefined }, ['6 beds and a table', 'Schreiner für 2 Betten']],
  [{ counts: [expect.objectContaining({ noun: 'schraubzwingen' })] }, ['2 Schraubzwingen ausleihen']],
  // Rooms for guests are no guests.
  [
    { people: undefined, counts: [expect.objectContaining({ pieces: 4 })] },
    [
      'clean 4 guest rooms',
      'jemand zum Putzen, 4 Gästezimmer',
      'pulire 4 camere ospiti',
      'nettoyer 4 chambres d’amis',
      'kusafisha vyumba vya wageni 4',
    ],
  ],
  // Nobody can know how many these are.
  [
    { people: undefined, unsure: [expect.any(String)] },
    ['sail with my cousins', 'sail for me and the crew', 'Segeln mit der Familie', 'sail for 4 families'],
  ],
  [{ unsure: [] }, ['sail with my wife', '3 coconuts', 'sail for 2, 3 coconuts', 'sunset sail']],
  // Of several hours nobody can know which one is meant.
  [{ time: undefined, early: undefined }, ['boat at 9 and a table at 20:00']],
  // The business wants to know it.
  [{ things: ['sandals size 42'] }, ['sandals size 42 under 3000']],
  [{ people: undefined, counts: [{ noun: 'rooms', pieces: 3 }] }, ['cleaning for 3 rooms']],
  [
    { people: undefined, counts: [{ noun: expect.any(String), pieces: 5 }] },
    ['tailor for 5 dresses', 'sarto per 5 vestiti', 'Schneider für 5 Hemden', 'couturière pour 5 robes'],
  ],
  [
    { people: 5, counts: [] },
    ['walk for 5 pensioners', 'gita per 5 pensionati', 'Tour für 5 Rentner', 'dîner pour 5 livré'],
  ],
  [{ counts: [{ noun: '', pieces: 100, measure: 'litre' }] }, ['maji ya kunywa chupa 5 za lita 20']],
  [{ people: undefined }, ['a pair of sandals', '5 star adults only hotel']],
  [{ people: 200 }, ['wedding for two hundred people']],
  [{ time: '11:00' }, ['table for 2 tomorrow at 11']],
  [{ max: 1000 }, ['Massage unter eintausend Schilling']],
  [{ people: 2 }, ['suche 2 Personen Zimmer']],
  [{ words: ['boat', 'lake'] }, ['boat to the lake']],
  [{ words: ['wake', 'call'] }, ['a wake up call']],
  // Whether it is free, the town says.
  [{ words: ['chambre'] }, ['chambre libre ce soir']],
  // Whoever says how long they are here does not want it every day.
  [{ day: '2026-12-30', days: undefined }, ['we stay 5 days, sunset sail tomorrow']],
  [{ people: 5, kids: 3 }, ['sail for mum, dad and three kids', 'mamma, papà e tre bambini in barca']],
  [{ people: undefined, words: ['gift'] }, ['gift for my mother']],
  [{ nights: undefined }, ['babysitter, one baby 8 months', 'Babysitter, ein Baby 8 Monate']],
  [{ counts: [{ noun: 'taa', pieces: 3 }] }, ['fundi wa umeme, taa 3 haziwaki']],
  [{ counts: [], things: ['6 bags'], words: ['boat', 'airport'] }, ['boat to the airport with 6 bags']],
  [{ counts: [{ noun: 'ac', pieces: 2 }], things: ['ac 2'] }, ['fundi wa AC kesho, AC 2']],
  [{ max: 1500 }, ['massage elfu moja mia tano']],
  [
    { max: 500, sumFor: 'each', counts: [{ noun: 'pilau', pieces: 5, measure: 'plate' }] },
    ['pilau sahani tano, mia tano kila moja'],
  ],
  [
    { time: '17:00' },
    ['boat at 5pm', 'Boot um 17 Uhr', 'barca alle 17:00', 'bateau à 17h', 'boti saa 11 jioni'],
  ],
];

// A bare figure is settled by what is wanted: 4 for a massage is 16:00 and not the early morning.
// "After 4" names an hour and opens a span from it to 24:00, whereas "by 5" names only a limit, so
// the list of hours stays empty and the span ends at 17:00, having begun at 04:00. "Afternoon" is
// a span without an hour, 12:00 to 17:30. A day alone gives undefined and no empty object, so a
// caller can tell that nothing was said about the time.
test.each([
  ['massage tomorrow after 4', { hours: ['16:00'], part: ['16:00', '24:00'] }],
  ['massage tomorrow by 5', { hours: [], part: ['04:00', '17:00'] }],
  ['sail tomorrow afternoon', { hours: [], part: ['12:00', '17:30'] }],
  ['sail on friday', undefined],
])('the hours of "%s"', (typed, hours) => expect(hoursAsked(v343Parse(typed))).toEqual(hours));

// Each row is unfolded into one test per text, so the first row gives seven, and a failure names
// the sentence and not just the row. The text stands first in the pair because the title takes the
// first value; `as const` keeps the pair a tuple, so that both parameters have their own types.
// toMatchObject compares only the fields a row lists, but a field listed as undefined must have no
// value, and a list must have the same length: with `counts: []` the 8 in "our son (8)" may not
// turn up as a number of things.
test.each(TABLE.flatMap(([asked, texts]) => texts.map(text => [text, asked] as const)))(
  '“%s”',
  (text, asked) => expect(v343Parse(text, TODAY)).toMatchObject(asked),
);

/** What is said on a Saturday, in the morning. */
const ON_SATURDAY: typeof TABLE = [
  [
    { day: '2027-01-09', weekend: true },
    [
      'room next weekend',
      'Zimmer nächstes Wochenende',
      'camera il prossimo fine settimana',
      'chambre le week-end prochain',
      'chumba wikendi ijayo',
    ],
  ],
  [{ day: THE_2ND, weekend: true }, ['room this weekend', 'Zimmer am Wochenende']],
  [
    { day: '2027-01-16' },
    [
      'photographer on Saturday in 2 weeks',
      'Fotograf am Samstag in 2 Wochen',
      'Fotograf übernächsten Samstag',
      'fotografo sabato tra due settimane',
      'photographe samedi dans 15 jours',
      'mpiga picha jumamosi baada ya wiki mbili',
    ],
  ],
  [
    { day: '2027-01-03', time: '02:00' },
    [
      'doctor tonight at 2',
      'doctor at 2 at night',
      'Arzt heute Nacht um 2',
      'Arzt um 2 nachts',
      'medico stanotte alle 2',
      'médecin cette nuit à 2h',
      'daktari leo usiku saa nane',
    ],
  ],
  [{ day: '2027-01-10', time: '02:00' }, ['taxi Saturday night at 2']],
  [{ day: undefined, time: '15:00' }, ['room for 2 nights, arriving at 3']],
  [{ nights: 3, time: undefined }, ['Zimmer für alle 3 Nächte']],
  [{ day: undefined, time: '20:00' }, ['dinner at 8 at night']],
  [{ day: THE_2ND, time: '16:00', hours: 4 }, ['babysitter tonight from 4 to 8']],
];

// These have a table of their own because the weekday that is named is also today's. On Saturday
// the 2nd "this weekend" begins today and "next weekend" on the 9th. The small hours belong to the
// night before them: "tonight at 2" is 02:00 on the 3rd. "Saturday night at 2" means the coming
// Saturday, the 9th, and two o'clock of that night is already the 10th. "Tonight from 4 to 8"
// stays on the 2nd, from 16:00 for four hours. The words before the text in the title keep these
// tests apart from those of the first table.
test.each(ON_SATURDAY.flatMap(([asked, texts]) => texts.map(text => [text, asked] as const)))(
  'on a Saturday “%s”',
  (text, asked) => expect(v343Parse(text, THE_2ND)).toMatchObject(asked),
);

// The same words lead to two days, depending on what is wanted. For a doctor "tonight at 2" falls
// on the next date, as the table for Saturday shows, but a bed is let by the night, and that night
// began the evening before. So nightsOf has to give the current day as arrival even though the
// hour lies after midnight; taking the date of the hour would book one night too late. No day is
// handed to the parser here, so the expected dates come from townDay instead of being written out.
// toEqual allows no further field with a value.
test('whoever comes tonight at two needs the bed of today', () =>
  expect(nightsOf(v343Parse('room tonight at 2'))).toEqual({ arrive: townDay(), leave: townDay(1) }));

// The day of leaving is the arrival plus the nights: 2 January and 3 make the 5th. "Check in
// before 6pm" adds an hour with a limit and must neither move the arrival nor shorten the stay.
// The Swahili sentence counts days, "siku 3", and gets as many nights; its bare "tarehe 2" is the
// next 2nd after today. "From now until Sunday" runs from the 29th to the 3rd, across the turn of
// the year. The last row lists only the arrival, because toMatchObject then leaves open what is
// said of leaving.
test.each([
  ['room for 3 nights from 2 January', { arrive: THE_2ND, leave: '2027-01-05' }],
  ['room for 3 nights from 2 January, check in before 6pm', { arrive: THE_2ND, leave: '2027-01-05' }],
  ['chumba siku 3 kuanzia tarehe 2', { arrive: THE_2ND, leave: '2027-01-05' }],
  ['room from 3 to 6 January', { arrive: FROM_3_TO_6.day, leave: FROM_3_TO_6.until }],
  ['room from now until Sunday', { arrive: TODAY, leave: '2027-01-03' }],
  // The sheet has to ask for the first day.
  ['room for 3 nights', { arrive: '' }],
])('“%s” names these nights', (text, nights) =>
  expect(nightsOf(v343Parse(text, TODAY))).toMatchObject(nights),
);

// The amount asked for is divided by what one unit of the offer holds, and a part counts as a
// whole: 30 samosas by the dozen are 2.5 and so 3, pilau for 50 in pots for eight is 6.25 and so
// 7. Containers are multiplied first: 2 sacks of 25 kg are 50 kg, ten bags of five. Zero and
// undefined differ: zero means that a number was said but cannot be turned into units, like 24
// bottles against a crate, or 5 kg against five mangoes; undefined is expected for "pilau for 4",
// where the name tells no size.
test.each<[name: string, typed: string, pieces?: number, unit?: string, cat?: string]>([
  ['Samosas by the dozen', '30 samosas', 3],
  ['Samosas, six with lime', '30 samosas', 5],
  ['Friday biryani', '3 biryani', 3],
  ['Pot of pilau for eight', 'pilau for 50 people on Saturday', 7],
  ['Breakfast for two, at your door', 'petit déjeuner pour 6 demain', 3],
  ['Goat pilau', 'pilau for 4'],
  // A number in a name may count something else.
  ['Sunscreen, factor fifty', '2 sunscreen', 2],
  ['Ginger tea and two mahamri', '2 ginger teas', 2],
  ['Coral blocks, a hundred', '300 coral blocks', 3],
  // Trays are counted as trays, and bags by what is in them.
  ['Tray of thirty eggs', '2 trays of eggs', 2, 'tray'],
  ['Pishori rice, five kilos', '2 Säcke rice 25 kg bis Montag', 10],
  ['Pishori rice, five kilos', '2 bags of sugar and 5 kg rice', 1],
  ['Fresh prawns', '500 g prawns', 1, 'kg'],
  ['Nappies, pack of forty', 'couches taille 3, 2 paquets livrés ce soir', 2],
  ['Nappies, pack of forty', 'pakiti 2 za nepi na sabuni 3', 2],
  // A packet holds a part of a kilo, and its nails are so long.
  ['Steel nails, 2 cm, 500 g', 'misumari kilo 2 na gundi ya mbao', 4, 'piece'],
  ['Steel nails, 2 cm, 500 g', '1 kg steel nails 2 cm', 2, 'piece'],
  ['Basmati rice, 1 kg', '2 kg rice', 2, 'piece'],
  ['Coconut milk, 200 ml', '1 litre coconut milk', 5, 'piece'],
  // Nobody knows how many these are.
  ['Ice, three-kilo bag', 'ice for the boat tomorrow 5am, 6 blocks', 0],
  ['Ice, three-kilo bag', '6 blocks of ice', 0],
  ['Ice, three-kilo bag', 'Eis, 3 Säcke', 3],
  ['Fresh prawns', '4 prawns', 0, 'kg'],
  ['Soda by the crate', '24 bottles of soda', 0],
  ['Makuti roof, by the metre', '40 makuti', 0, 'metre'],
  ['Apple mangoes, five', '30 uova e 5 kg di mango per domattina alle 6', 0],
  ['Apple mangoes, five', '5 kg mangos for Saturday', 0],
  ['Sand to your door', 'mchanga mifuko 30 iletwe na punda jumatatu, 150 kila mfuko', 0, 'load', 'service'],
  ['Sand to your door', '30 bags of sand', 0, 'load', 'service'],
  ['Sand to your door', '2 loads of sand', 2, 'load', 'service'],
  ['Boxes to your door', '20 boxes', 0, 'load', 'service'],
  ['Green bananas', '6 bananas', 0, 'bunch'],
  ['Green bananas', '3 Bund Bananen', 3, 'bunch'],
  ['Makuti roof, by the metre', '40 metres of makuti', 40, 'metre'],
])('of "%s" whoever types "%s" needs so many', (name, typed, pieces, unit, cat = 'food') => {
  // The cast is needed because the literal fills in only some fields of an item. Id and price are
  // the same in every row, so the results differ only by name, unit, category and sentence. A row
  // without a category is food; sand and boxes say "service" themselves. The same item goes into
  // both calls: countOf finds the number in the query that belongs to it, which for "2 bags of
  // sugar and 5 kg rice" is the 5 kg, and piecesOf turns that into units. toBe keeps 0 and
  // undefined apart, so neither can pass for the other.
  const item = { id: '', name, cat, price: 1, unit } as CatalogueItem;
  expect(piecesOf(item, countOf(item, v343Parse(typed)))).toBe(pieces);
});

// Two numbers stand in the first sentences, and only the one beside the luggage may be taken: 3
// people with 5 suitcases give 5, also in Swahili, where the number follows its noun. In the third
// sentence the figures behind "flight" are neither people nor bags, so the result is undefined and
// not 5, 210 or 0. The large table holds the other half of this rule: for a boat with "6 bags" it
// expects them in `things` and an empty `counts`, since luggage is brought along and not ordered.
test.each([
  ['barca per l’aeroporto, siamo in 3 con 5 valigie', 5],
  ['boti ya uwanja wa ndege, watu 3 na mizigo 5', 5],
  ['boat for 3 to flight 5Y 210', undefined],
])('with "%s" so many bags come along', (typed, bags) => expect(bagsOf(v343Parse(typed))).toBe(bags));

// The parser works with plain letters, so its word is "fruhstuck", and what people see has to get
// its capital and its umlaut back. Only what is looked for remains: "für zwei" has become a number
// of people, and "à" and the elided "l’" say nothing by themselves. The second sentence also shows
// that "petit déjeuner" comes back as two words with a blank between them, each with its own
// accents, and that "hôtel" is found although an apostrophe joins it to the article.
test.each([
  ['Frühstück für zwei', 'Frühstück'],
  ['petit déjeuner à l’hôtel', 'petit déjeuner hôtel'],
])('what is looked for with "%s" is shown as it was typed', (typed, shown) => {
  // The query is kept because asTyped needs two parts of the same one: `words` tells what to show
  // and in which order, `typed` holds the spelling. It cuts the typed text at whatever is no
  // letter, accent or digit, here into "Frühstück", "für" and "zwei", and takes for each word the
  // first piece that is equal to it in plain letters. A word without such a piece stays as the
  // query has it, so a word that the parser had replaced by another would appear without accents
  // and this comparison would fail.
  const query = v343Parse(typed);
  expect(asTyped(query.words, query)).toBe(shown);
});
