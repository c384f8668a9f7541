import { beforeAll, expect, test } from 'vitest';
import { namesIn } from '../../../test/found-names';
import { freshTown } from '../../../test/town';
import { street as streets } from '../../data/town.json';
import { v337People } from '../../hire/section/people';
import type { Order } from '../../market/types';
import { installMe } from '../../me/install';
import { readProviders } from '../../places/catalogue/providers';
import { plRefresh } from '../../places/catalogue/public-places';
import { installPlaces } from '../../places/install';
import { keepOrders } from '../../places/orders/my-orders';
import { keepIndex, whenWhole } from '../../places/search/keep-index';
import { search } from '../../places/search/search';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { townSays } from '../../server/link/standstill';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { add, nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { after, loadWhole } from '../../shell/hooks';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { funTides } from '../../town/conditions/tides';
import { FILES } from '../../town/state';
import { stInit, stReset } from '../../town/streets/model';
import type { StreetFile } from '../../town/types';
import { resultScreen } from '../search/results';
import { rowsOfYavo } from '../search/yavo-rows';
import { teachSearch } from './for-search';
import { inFull } from './in-full';
import { alone, known } from './known';
import { offersHere } from './listed';
import type { YavoAnswer, YavoQuestion } from './types';

/** What visitors ask, in the five languages, and what the phone has to answer by itself. */

/** It is about noon, whenever the tests run: at night kitchens and museums have other answers. */
const TO_NOON = townMoment(townDay(), '12:00') - Date.now();
clock.now = () => Date.now() + TO_NOON;

let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  installServer();
  installPlaces();
  installMe();
  town = freshTown();
  await svInit();
  await Promise.all([readProviders(), plRefresh(true), funTides(true), v337People(), teachSearch()]);
  await loadWhole(() => import('../../places/search/screens'));
  keepIndex();
  await new Promise<void>(whenWhole);
});

/** All that stands under the question: the sentence, the cards and the buttons. */
async function answer(typed: string): Promise<string> {
  const question = inFull(typed, '');
  const { says, cards = [], ways = [] } = (await known(question)) ?? (await alone(question));
  const under = cards.map(({ title, shop = '' }) => `${title} (${shop})`);
  return [says, ...under, ...ways.map(([name]) => serverText(name))].join(' | ');
}

const TOMORROW = nice(townDay(1));
/** The next Saturday after today. */
const saturday = Array.from({ length: 7 }, (_, at) => add(townDay(), at + 1)).find(
  day => new Date(`${day}T12:00`).getDay() === 6,
)!;

const TABLE: [must: RegExp, never: RegExp, questions: string[]][] = [
  [
    /Manda airport.*Shela.*KES.*Airport boat/,
    /Where to|Ask the team/,
    [
      'How do I get from the airport to Shela',
      'Come arrivo dall’aeroporto a Shela?',
      'Wie komme ich vom Flughafen nach Shela?',
      'Comment aller de l’aéroport à Shela ?',
      'Nitafikaje Shela kutoka uwanja wa ndege?',
    ],
  ],
  [
    /night.*999.*Walk me home/,
    /tide|water/i,
    [
      'Is it safe to walk home at night?',
      'È sicuro camminare di notte?',
      'Ist es nachts sicher?',
      'Est-ce dangereux de rentrer à pied la nuit ?',
      'Ni salama kutembea usiku?',
    ],
  ],
  [
    /tap Cancel.*comes back.*My trips/,
    /charter|fits best/,
    [
      'cancel my sail',
      'how do I get my money back',
      'Voglio annullare la mia gita in barca',
      'Ich möchte meine Buchung stornieren',
      'annuler ma réservation',
      'Nataka kughairi safari yangu',
    ],
  ],
  [
    /sail.*Kids' trail/i,
    /babysitter|Fundi|watch the children/i,
    [
      'something fun for my children',
      'Cosa posso fare con i bambini?',
      'Was können wir mit Kindern machen?',
      'que faire avec des enfants',
      'Watoto wanaweza kufanya nini?',
    ],
  ],
  [
    /Makaa Seafood Grill/,
    /Samosas|cooked in your kitchen|Mama Rukia/,
    [
      'dinner tonight for 4',
      'ristorante per stasera per 2 persone',
      'Abendessen heute für 4',
      'où manger ce soir',
      'Chakula cha jioni leo',
    ],
  ],
  [
    /Makaa Seafood Grill/,
    /Kazi ya Mbao|Fundi/,
    ['table for 4 tomorrow 7.30pm', 'Tisch für 4 morgen um 19:30', 'tavolo per 4 domani alle 19:30'],
  ],
  [/Sunset/, /Sail Loft/, ['Segeln übermorgen zu dritt', 'sail the day after tomorrow for 3']],
  [/^Samaki.*Fresh fish/, /feast|Grill/, ['2 kg of fish', 'samaki kilo mbili']],
  [/Simple room/, /Zandrel House:/, ['room for 3 nights from tomorrow under 10000']],
  [/^Tide now.*Next low water/, /zone/, ['When can I walk to Shela?', 'Wann kann ich zu Fuß nach Shela?']],
  [/^From Shela.*to Zandrel main.*KES/, /fits best/, ['Next boat to Zandrel town']],
  [/^Prayer times today: Fajr \d/, /fits/, ['prayer times', 'Nyakati za sala']],
  [/^Jiko la Majirani (is|opens)/, /fits/, ['Jiko la Majirani iko wazi?']],
  [new RegExp(`^${nice(saturday)}: high water at \\d\\d:`), /Tide now/, ['when is high tide on Saturday?']],
  [
    new RegExp(`^${TOMORROW}: high water at \\d\\d:`),
    /Tide now/,
    [
      'a che ora è l’alta marea domani',
      'Wann ist morgen Ebbe?',
      'marée haute demain',
      'Maji yanajaa saa ngapi kesho?',
    ],
  ],
  [
    /M-Pesa or by card/,
    /Ask the team/,
    [
      'can I pay by card?',
      'posso pagare con la carta?',
      'Kann ich mit Karte zahlen?',
      'puis-je payer par carte ?',
      'Naweza kulipa kwa kadi?',
    ],
  ],
  [
    /Sign in to see your bookings/,
    /fits best/,
    ['what have I booked?', 'Cosa ho prenotato?', 'Was habe ich gebucht?', 'qu’est-ce que j’ai réservé'],
  ],
  [/Your cart/, /basket/i, ['what’s in my cart', 'Was liegt in meinem Warenkorb?', 'cosa c’è nel carrello']],
  [
    /Zandrel Museums is (open|closed).*\d\d:00/,
    /guide/,
    ['is the museum open tomorrow', 'Hat das Museum morgen offen?', 'le musée est ouvert demain ?'],
  ],
  [
    /police.*lost and found/,
    /stamp/i,
    ['I lost my passport', 'ho perso il passaporto', 'Mein Handy wurde gestohlen'],
  ],
  [
    /Doctor & hospital/,
    /fits best/,
    ['my daughter has a fever', 'Dove trovo un medico?', 'j’ai besoin d’un médecin', 'Nahitaji daktari'],
  ],
  [/Hammock on the roof|Budget bed/, /Villa|Suite/, ['cheap room under 5000', 'vorrei una camera economica']],
  [/fishing/i, /snorkel/i, ['sport fishing', 'angeln']],
  [/Asali Spa|massage/i, /spark/i, ['wellness spa', 'quanto costa un massaggio']],
  [/^The trip planner/, /Your day/, ['Plan five days for my family from Monday', 'Tuna siku tatu']],
  [/plan your day/, /House help/, ['what can you do?', 'Was kannst du?']],
  [/Asante — thank you/, /fits best/, ['how do I say thank you in Swahili', 'Kiswahili phrases please']],
  [/Treasure hunts/, /Ask the team/, ['treasure hunt', 'Schatzsuche', 'caccia al tesoro']],
  [
    /Sign in to see your bookings/,
    /Ask the team|lost and found/,
    [
      'posso cambiare la data della prenotazione?',
      'my host doesn’t answer',
      'nimepoteza risiti yangu',
      'my boat was cancelled',
    ],
  ],
  [
    /open a shop/,
    /fits best|comes near/,
    ['how do I list my restaurant in the app', 'nataka kuuza samaki wangu'],
  ],
  [/Pharmacy (is|opens)/, /Ask the team/, ['is there a pharamcy open now?']],
  [/Kids' trail/, /chance of rain|sail/, ['it’s raining, what can we do with two kids']],
  [
    /KES|Boats now/,
    /Ask the team/,
    ['quando parte l’ultima barca stasera', 'quanto costa un taxi per l’aeroporto'],
  ],
  [
    /[Ss]norkel.*(Grill|Kitchen|Jiko)/,
    /comes near/,
    ['I want to go snorkelling tomorrow and then have dinner by the sea'],
  ],
  [/Mikono Mitamu/, /Ask the team/, ['is there a bakery']],
  [/[Ee]lectrician|Fundi/, /torch/, ['ninaweza kupata fundi wa umeme leo']],
  [/^Zandrel Fort/, /Lane House fits/, ['wie viel kostet das Fort?', 'what’s the address of the fort']],
  [/Jobs & shifts/, /Mbao/, ['natafuta kazi', 'Ich suche Arbeit']],
  [/Zandrel Museums?/, /Ask/, ['c’est quoi l’adresse du musée ?']],
  [/KES/, /Ask/, ['un taxi pour Shela svp', 'nauli ya boti hadi Shela']],
  [/room|House/, /Ask the team/, ['Zimmer für 2 Personen vom 3. bis 6. Januar']],
  [
    /^I do not know that.*Ask the team$/,
    /KES/,
    [
      'Where can I buy a submarine?',
      'what is a dhow',
      'how many islands are there',
      'are the spices cheaper at the market',
      'is the moon full tonight',
      'why is there no boat',
    ],
  ],
  [/airstrip.*Mokowe/, /KES/, ['how do i get there from nairobi', 'appena atterrati, e adesso?']],
  [/ATMs.*Bank.*Show the way/, /Ask/, ['is there an atm in shela', 'wo kann ich geld abheben']],
  [/no lifeguards/, /life jacket/, ['can my kids swim at shela beach safely']],
  [/never required/, /Sign in/, ['how much do i tip the captain']],
  [/Power cuts/, /Sign in/, ['power cut in my room what now']],
  [/almost no cars/, /bell/, ['can i rent a bicycle', 'noleggio bici', 'où louer un vélo']],
  [
    /scarf.*Closed to visitors/,
    /Ask the team/,
    ['can non muslims go in a mosque', 'darf ich in die moschee'],
  ],
  [/My trips how it was/, /fits/, ['how do i leave a review', 'dove scrivo una recensione']],
  [/Soko Mama.*14:00/, /fits/, ['when does the market close', 'a che ora chiude il mercato']],
  [
    /emergency contacts/,
    /Zandrel updates/,
    ['help', 'someone is following me', 'no battery where is the police', 'mon enfant est perdu'],
  ],
  [
    /When it was stolen.*lost and found/,
    /emergency contacts/,
    ['my son lost his phone', 'Nimesahau begi langu kwenye boti'],
  ],
  [
    /^Say where you want to go/,
    /Lost and found/,
    [
      'I’m lost',
      'help im lost',
      'we’re lost in the lanes',
      'Ich habe mich verlaufen',
      'Mi sono persa',
      'Je suis perdue',
      'Nimepotea',
    ],
  ],
  [/The sea today/, /fits/, ['is the channel rough today', 'com’è il mare oggi']],
  [/Grill|Jiko/, /The sea today/, ['dinner by the sea today']],
  [/Soko Mama/, /Donkey/, ['is sunday market on']],
  [/Packing list/, /Nappies/, ['what should i pack']],
  [/Plumbing/, /Ask the team/, ['i need a plumber the toilet is broken']],
  [/house|Hotel/i, /jetty/, ['combien coûte une nuit à shela']],
  [/^Shela Beach/, /banda/, ['comment aller à la plage', 'is the beach far from my hotel']],
  [/^Zandrel Fort/, /Siyu/, ['wo ist das fort']],
  [/^Mikono Mitamu/, /House/, ['wheres the best coffee']],
  [/From Zandrel main.*to Shela/, /Fort/, ['how long to walk to shela from the fort']],
  [
    /From Manda airport.*Airport boat/,
    /Ask|Boat to/,
    [
      'my flight lands at 9pm is there still a boat',
      'wer holt uns morgen um 14 uhr am flughafen ab',
      'can somebody pick us up at the airport tomorrow at 2pm',
    ],
  ],
  [/Shela jetty to Manda airport.*your flight/, /Ask/, ['mon vol part à 14h quand quitter shela']],
  [
    /^The airlines.*Boat to your flight/,
    /Airport boat/,
    [
      'ndege kwenda nairobi jumapili watu 2',
      'flüge nach nairobi',
      'vols pour nairobi',
      'volo andata e ritorno per Nairobi martedì per 2',
    ],
  ],
  [/^The airlines.*Airport boat/, /Boat to/, ['flights from nairobi']],
  [/shared boats leave at 07:00/, /fits/, ['boat to mokowe tomorrow']],
  [/shared boats leave at 07:00\. Only \d+ seats are left/, /A seat/, ['boti ya watu 13 kwenda bara kesho']],
  [
    /^From Mokowe.*: KES 4,500 per boat.*Night transfer/,
    /hared/,
    ['boat from Mokowe to Shela tomorrow at 10pm for 4', 'navette de Mokowe à Shela demain 21h pour 3'],
  ],
  [
    /to Takwa ruins.*only around high tide.*No shared boat.*boat taxi.*for up to 30 people/,
    /dhow/,
    [
      'boat for 25 school kids to the old ruins in 3 days at 9am, 10000 for all',
      'barca per 25 alle rovine di Takwa dopodomani',
      'boti kwenda magofu ya Takwa kesho watu 25',
    ],
  ],
  [
    /^From Shela.*to Takwa ruins.*KES/,
    /dhow/,
    ['boat from Shela to the ruins', 'barca da Shela alle rovine'],
  ],
  [
    /to Mokowe.*07:00.*Nobody tells the captain what else/,
    /A seat costs/,
    [
      'bateau pour le continent demain matin, 3 adultes et une moto',
      'boti ya kwenda bara kesho na pikipiki',
      'boat to Mokowe tomorrow with my motorbike',
      'boat to Mokowe tomorrow for 2 people and two goats',
    ],
  ],
  [
    /A seat costs/,
    /Nobody tells/,
    [
      'boat from our hotel to the airport tomorrow at 10',
      'boat to Mokowe tomorrow at 7 for the bus',
      'boat to Mokowe tomorrow for 2 adults and 2 kids aged 4 and 8',
      'boat to the airport tomorrow, flight 5Y 210',
      'car with driver for 4 to the airport tomorrow',
    ],
  ],
  [/to Manda airport.*12 people: 3 boats/, /^$/, ['boat to the airport for 25']],
  [/Ferry to Pate and Faza: KES 350 per person/, /hared/, ['Fähre nach Faza morgen für 3 Personen']],
  [
    /^From Zandrel main.*to Manda airport.*your flight/,
    /Airport boat/,
    [
      'il mio volo parte domani alle 11',
      'Unser Flieger geht morgen um 11:20, wie kommen wir rüber?',
      'flight out tomorrow 11.40, how do we even get over there?',
    ],
  ],
  [
    /^From Manda airport.*to Shela.*Airport boat/,
    /shared/,
    ['we land tomorrow at 2pm and need to get to shela'],
  ],
  [/to Pate .*KES/, /Fort/, ['quanto costa la barca per pate', 'nauli ya kwenda pate', 'boat to pate town']],
  [/high water.*Zandrel Museums (is|opens)/, /fits/, ['next high tide and is the museum open today']],
  [/Kipungani/, /Ask/, ['whats the quietest beach']],
  [/^Children like/, /Ask/, ['kids are bored']],
  [/^Henna and stories/, /powder/, ['henna for me and my sister tomorrow 5pm']],
  [/^Cook with the neighbours/, /pot/, ['cours de cuisine pour deux']],
  [/^At night/, /lifeguards/, ['is it safe to walk home alone at night from the beach']],
  [
    /^Here are the emergency/,
    /fits|pharmacy|Lost and found/,
    [
      'smoke in the kitchen',
      'gas smell',
      'man overboard',
      'Mann über Bord!',
      'Uomo in mare',
      'Un homme à la mer',
      'Mtu ameanguka baharini',
      'Nisaidie',
      'Mein Mann ist bewusstlos',
      'Motor kaputt, Boot treibt',
      'Moteur en panne, le bateau dérive',
      'Somebody can’t breathe',
      'Meine Frau bekommt keine Luft',
      'Non riesce a respirare',
      'Il n’arrive plus à respirer',
      'Hawezi kupumua',
      'Unser Boot sinkt',
      'La nostra barca affonda',
      'Notre bateau coule',
      'Boti yetu inazama',
      'I lost my daughter at the beach',
      'Ich habe mein Kind verloren',
      'Ho perso mio figlio',
      'J’ai perdu ma fille à la plage',
      'Nimempoteza mtoto wangu',
      'Il fait un malaise',
      'I took too many pills',
    ],
  ],
  [
    /^Here are the emergency/,
    /doctors/,
    ['my friend drank too much and doesnt wake up', 'aiuto, la barca sta affondando'],
  ],
  [/Here are doctors/, /fits/, ['I was stung by a jellyfish', 'je suis tombé, ma jambe est cassée']],
  [/dhow builders of Matondoni/, /Choose where/, ['I would like to see how boats are built']],
  [/^Coming up: Maulidi/, /race/, ['ni lini sikukuu ya Maulidi?']],
  [
    /comes near: .*(Grill|Kitchen|Jiko|Chai|Kahawa|Tanvari)/,
    /juice/,
    ['somewhere romantic for dinner, not too expensive'],
  ],
  [
    /^Cook with the neighbours.*museums/i,
    /Speedboat|sail/,
    ['is there anything to do for rainy days', 'what is there to do when it rains'],
  ],
  [/Mokowe jetty.*KES/, /know/, ['wie komme ich zurück aufs Festland']],
  // What comes up depends on the day.
  [/Coming up: /, /know/, ['what happens on new year’s eve']],
  [/Vegetable coconut curry/, /know/, ['Gibt es vegane Restaurants?']],
  [/^Dolphins before breakfast/, /know/, ['I want to swim with dolphins']],
  [
    /Sign in to see your bookings/,
    /Show the way|tap Cancel/,
    ['WHERE IS MY FOOD', 'where is my hotel', 'why did you cancel my trip'],
  ],
  [/Soko Mama/, /Donkey/, ['est-ce qu’il y a un marché le matin']],
  [/Sunset spots/, /sail/, ['good place to watch sunset']],
  [/no alcohol.*Ask the team/, /KES/, ['Wo gibt es Bier?', 'posso bere una birra']],
  [
    /which papers/,
    /KES/,
    ['how do I get a boat licence', 'my visa runs out on thursday, where do i extend it'],
  ],
  [/internet is/, /SIM/, ['wifi good enough for zoom?', 'un posto tranquillo con wifi per lavorare']],
  [/what is in the water/, /life jacket/, ['are there sharks', 'gibt es hier quallen']],
  [/eTA/, /know|card/, ['do i need a visa', 'brauchen wir ein Visum?']],
  [/Ask the host and the airline/, /know/, ['can i bring my dog', 'puis-je venir avec mon chien']],
  [/Ask the kitchen/, /fits/, ['i have celiac disease where can i eat gluten free']],
  [/fresh and hot/, /Kitchen/, ['is it safe to eat street food']],
  [/keep your bags/, /Porter/, ['Where do I leave my luggage until the evening boat']],
  [/^I am sorry.*Tell the team/, /Guide/, ['The guide was rude to us. I want to complain.']],
  [/call to prayer/, /know/, ['how loud is the call to prayer']],
  [/Cancel/, /chance of rain/, ['what happens if it rains on our trip']],
  [/Have it brought to you/, /know/, ['do you deliver to shela', 'mnaleta chakula nyumbani?']],
  [/Your host knows/, /dangerous/, ['is my stuff safe in the room', 'what’s the wifi password']],
  [/cost nothing/, /KES|sail/, ['is there anything for free']],
  [/Mikono Mitamu/, /doctors/, ['où acheter du pain']],
  [/almost no cars/, /know/, ['can I drive to the island']],
  [/Sherehe Events/, /race/, ['my boyfriend proposed!! where do we celebrate']],
  [/What you pay now/, /Outboard|Engines/, ['can I pay in two parts', 'in Raten zahlen?']],
  [/hospital knows when/, /Simu|Chemist/, ['is there a dentist', 'c’è un dentista qui?', 'daktari wa meno']],
  [/Dobi Express/, /powder|soap/, ['can someone wash our clothes', 'où laver notre linge', 'nahitaji dobi']],
  [/type G/, /Electric/, ['which plugs do you have', 'quali prese ci sono']],
  [/life jacket/, /fits best/, ['naogopa maji, naweza kupanda boti?']],
  [/blocks the card/, /Your cart/, ['i lost my bank card', 'ho perso la carta di credito']],
  [/^I do not know that/, /Ali Kofia|°C/, ['looking for my friend Ali', 'how is the weather in Hamburg']],
  [/^Tell me a little more/, /fits/, ['which one would you take']],
  [/no public toilet.*café/, /board/, ['public loo?', 'wo ist ein klo', 'choo cha umma']],
  [/^Church · Zandrel Town\./, /Other/, ['when is mass on sunday', 'dov’è la chiesa']],
  [/Kazi ya Mbao/, /Grill/, ['can someone build us a table']],
  [/Here are doctors/, /ATM/, ['dove si fa un prelievo di sangue', 'mtoto anatapika na kuharisha']],
  [
    /^Here are the emergency/,
    /boat’s price|alcohol/,
    ['nimeumwa na nyoka', 'mein Mann ist betrunken und schlägt mich'],
  ],
  [/^Ask the kitchen/, /fits|comes near/, ['ma femme est allergique aux crevettes']],
  // Days, numbers and sums make no wish less clear.
  [
    /fits best\./,
    /not sure/,
    [
      'Massage übermorgen für zwei unter 5000',
      'massaggio domani pomeriggio per 2',
      'masaji kesho kutwa watu wawili',
      'haus für 5 leute 10.-14.1.',
    ],
  ],
  [
    /Fort Lane House/,
    /do not know|restore/,
    ['whole house 6 people new years eve 3 nights', 'casa per 6 a capodanno', 'Baby schläft bei uns'],
  ],
  // Whoever counts litres wants to buy them.
  [/^Drinking water, ten litres fits best/, /bottled or filtered/, ['maji ya kunywa lita 20']],
  [/^Nothing by that name yet.*Ask the town for it/, /know/, ['bowling alley tonight', 'casino ce soir']],
  [/^Tima Shee fits best/, /Kassim/, ['un guide qui parle français']],
  [
    /^\S+ \d+ \S+ · .*shared boats leave at 0\d:/,
    /fits/,
    ['first boat tomorrow', 'wann geht morgen das erste Boot'],
  ],
  // Whoever asks how a thing is wants the thing, too.
  [/how good the internet.*Kahawa na Keki/, /comes near/, ['bon café et wifi', 'free wifi wapi']],
  [/with steps and sand.*[Rr]oom/, /^$/, ['Zimmer im Erdgeschoss ohne Treppen']],
  [/^Drink bottled.*Drinking water, ten litres/, /fits/, ['maji ya kunywa']],
  [/^Shela Beach.*no lifeguards/, /Hotel/, ['where can we swim']],
  [/no alcohol.*Floating Bar/, /fits/, ['where can we get cold beer']],
  [/Evenings are quiet.*Tonight in Zandrel/, /Sunrise/, ['whats on tonight']],
  [/^Nothing is on that day.*taarab/, /race/, ['taarab wikendi hii']],
  // What speaks against it comes before what can be booked.
  [
    /^I do not know that for sure\. Only a doctor.*Doctor & hospital/,
    /ride|fits/,
    [
      'i’m pregnant can i go on a dhow',
      'mke wangu mjamzito anaweza kupanda punda',
      'schwanger im achten Monat, darf ich mit dem Boot fahren',
    ],
  ],
  [
    /The sea today/,
    /fits/,
    [
      'il mare è pericoloso stasera?',
      'der Wind ist stark, sollen wir heute segeln',
      'peut-on se baigner après l’orage',
    ],
  ],
  [/24 hours/, /KES|fits/, ['Can I fly the day after diving?', 'volare il giorno dopo un’immersione']],
  [/no lifeguards/, /fits/, ['Can I swim to Manda island?', 'kann ich nach Manda schwimmen']],
  [/Ask at a pharmacy/, /near|Malaria/, ['I forgot my blood pressure pills', 'j’ai oublié mes comprimés']],
  [/^Your day is on the Plan tab/, /near/, ['Family day']],
  [/^Ask the kitchen/, /fits/, ['Enthält die Soße Soja?', 'my son gets a rash from eggs']],
  [
    /Nobody walks to the sandbank.*sandbank sail/,
    /Set out|Tide now/,
    [
      'how long does it take to walk over to the sandbar and back',
      'si può camminare fino al banco di sabbia?',
      'läuft man bei Niedrigwasser zur Sandbank rüber',
      'aller à pied au banc de sable avec les enfants',
      'tunaweza kutembea hadi fungu la mchanga asubuhi?',
    ],
  ],
  [
    /^Pay nobody in cash on the street.*Emergency/,
    /comes near|fits/,
    [
      'cop stopped our boda and says pay 3000 now',
      'la polizia mi ha fermato e vuole contanti',
      'Muss ich dem Polizisten die Strafe gleich bar geben?',
      'le policier me réclame une amende sur la plage',
      'askari ananiomba hongo nifanye nini',
    ],
  ],
  [
    /Ask at a pharmacy.*(open|opens|closed).*Doctor & hospital/,
    /[Tt]ablets|Malaria/,
    [
      'ran out of the pill, is anything open tonight',
      'ho finito le mie pastiglie, dove trovo una farmacia stasera',
      'meine Tabletten sind alle, welche Apotheke hat noch auf',
      'j’ai plus mes comprimés, une pharmacie ouverte ce soir ?',
      'dawa zangu zimeisha, duka la dawa liko wapi usiku huu',
    ],
  ],
  [
    /no lifeguards.*Never swim alone/,
    /Set out|Shela Beach|walkable|Walk me home/,
    [
      'can i go swimming by myself before breakfast',
      'posso nuotare da sola con la bassa marea',
      'ist es ok bei Ebbe allein zu schwimmen',
      'je peux me baigner seule quand la marée descend',
      'naweza kuogelea peke yangu jioni',
    ],
  ],
  [
    /^No forecast is sure of the waves. Ask the captain/,
    /fits|comes near/,
    [
      'will the boat to Mokowe go with such big waves, we have a baby',
      'con le onde alte la barca parte lo stesso?',
      'fährt das Boot morgen bei hohem Seegang mit Kind',
      'la mer est agitée, on peut traverser avec notre fille ?',
      'boti itaondoka kesho bahari ikiwa na mawimbi makubwa?',
    ],
  ],
  [
    /shared boats leave at \d\d:\d\d/,
    /fits best/,
    [
      'running late, when does the last boat leave',
      'sono in ritardo, a che ora parte l’ultima barca oggi',
      'bin zu spät dran, wann geht heute das letzte Boot',
      'je suis en retard, à quelle heure part le dernier bateau',
      'nimechelewa, boti ya mwisho ni saa ngapi',
    ],
  ],
  [
    /^Do not eat it.*Doctor & hospital/,
    /fits|Is it one of these/,
    [
      'the prawns we bought smell odd, are they still ok',
      'il pollo puzza un po’, posso cucinarlo?',
      'der Fisch riecht streng, kann man den noch braten',
      'la viande sent mauvais, on peut la cuire ?',
      'nyama hii inanuka, bado ni salama?',
    ],
  ],
  [
    /may not be photographed/,
    /fits|Is it one of these/,
    [
      'photographing navy ships',
      'darf ich den Flughafen fotografieren',
      'posso fotografare le navi militari?',
    ],
  ],
  [
    /^You may breastfeed/,
    /Ask the team|fits/,
    ['can I nurse my baby in a café', 'darf ich im Restaurant stillen', 'naweza kunyonyesha hapa'],
  ],
  [
    /^Leave the room.*My trips \| Doctor/,
    /At night stay|fits/,
    [
      'there is a bat in our bathroom',
      'Fledermaus im Schlafzimmer',
      'un pipistrello in bagno',
      'popo bafuni',
    ],
  ],
  [
    /^Earplugs help adults\. Who is too loud/,
    /Taarab|fits/,
    ['they play loud music every night', 'laute Musik die ganze Nacht', 'musique forte toute la nuit'],
  ],
  [
    /Ask at a pharmacy/,
    /Tablets for sea legs|Ask the team/,
    ['where do I get sanitary pads', 'brauche Damenbinden', 'morning after pill', 'pilule du lendemain'],
  ],
  // A phone shop may be called a clinic.
  [
    /Here are doctors/,
    /Simu|Show the way|fits/,
    [
      'where is the nearest doctor',
      'wo ist der nächste Arzt',
      'doctor now',
      'my baby ate sand',
      'una zecca nella gamba',
    ],
  ],
  [
    /^Choose what is cooked|^Leave what is raw/,
    /fits/,
    ['is raw octopus safe', 'kann man hier rohen Fisch essen', 'le poisson cru est-il sans risque ?'],
  ],
  [
    /^Emergency contacts|^Here are the emergency contacts/,
    /^Stay ashore/,
    ['what if the boat breaks down at sea'],
  ],
  [
    /^Leave your passport/,
    /lost and found/,
    ['the police want to see my passport', 'reicht eine Kopie vom Pass'],
  ],
  [/biryani/, /Do not eat it/, ['the chicken smells great', 'das Hähnchen riecht aber lecker']],
  [
    /^Do not get in.*Boat taxi/,
    /lunch box|fits/,
    [
      'my captain seems drunk',
      'boat captain smells of drink, we leave in 10 min',
      'das Boot hat keine Schwimmwesten',
      'il capitano è ubriaco, parto lo stesso?',
    ],
  ],
  [
    /do not swim against it/,
    /parking|fits/,
    ['was mache ich wenn ich in eine Strömung gerate', 'what should I do in a strong current'],
  ],
  [/^Nobody walks to the sandbank/, /price first/, ['is the sandbank safe for kids']],
  [
    /Here are doctors/,
    /Ask the kitchen|taxis|fits/,
    [
      'Tochter allergisch gegen Bienenstiche',
      'my daughter has a rash',
      'taxi to the hospital now',
      'can I get rabies here',
      'mtoto ametapika mara tatu',
    ],
  ],
  [
    /^I do not know that for sure|^Your host knows/,
    /fits|KES/,
    ['enfant de 3 ans sur un âne, dangereux ?', 'do the donkeys bite', 'is camping allowed on the beach'],
  ],
  [
    /bookings|Sign in/,
    /Fundi|Is it one of these/,
    ['la barca non è venuta', 'der Kapitän ist nicht gekommen'],
  ],
  // Much of it is unheard of: what comes near is no sure answer.
  [/^I (?:am not sure|do not know)/, /^These fit/, ['do the restaurants sponsor chess tournaments']],
];

test.each(TABLE.flatMap(([must, never, questions]) => questions.map(text => [text, must, never] as const)))(
  '%s',
  async (question, must, never) => {
    const said = await answer(question);
    expect(said).toMatch(must);
    expect(said).not.toMatch(never);
  },
);

test.each([
  ['and for four people?', 'massage in Shela', 'and for four people? massage in Shela'],
  ['e domani?', 'che tempo fa oggi', 'e domani? che tempo fa'],
  ['how do I get there?', 'Asali Spa', 'how do I get there? Asali Spa'],
  ['and from Shela?', 'boat to the airport', 'and from Shela? boat to the airport'],
  ['is it open on Sunday?', 'cancel my sail', 'is it open on Sunday?'],
  ['and the museum?', 'massage in Shela', 'and the museum?'],
  ['what is open now?', 'is the museum far', 'what is open now?'],
  ['Cosa si fa la sera qui?', 'massage in Shela', 'Cosa si fa la sera qui?'],
  ['anything nice for my two small ones', 'wash my clothes', 'anything nice for my two small ones'],
])('"%s" after "%s"', (question, before, whole) => expect(inFull(question, before)).toBe(whole));

test.each([
  'birthday cake for saturday',
  'room for 2',
  'cheap pizza',
  'ninaweza kupata fundi wa umeme leo',
  'Massage übermorgen für zwei unter 5000',
])('phone, town and search say the same about “%s”', async wish => {
  const asked: YavoQuestion = { messages: [{ role: 'user', content: wish }], lang: 'en', context: {} };
  const town = await api<YavoAnswer>('POST', 'yavo', asked);
  const here = offersHere(wish)!;
  expect(here.cards!.map(({ title }) => title)).toEqual(town.cards!.map(({ title }) => title));
  expect(here.says).toBe(town.reply);
  const [first] = search(wish).sections.flatMap(section => ('entries' in section ? section.entries : []));
  expect([first!.title, first!.sub].join()).toContain(here.cards![0]!.title);
});

test.each([
  'cheap pizza for two tonight',
  'sandals fixed before 6pm',
  'room near the jetty, 2 nights',
  'curry for 3 delivered to shela',
  'sim card for a week',
  'Geburtstagstorte für Samstag',
  'Hotel nicht weit vom Hafen',
  'Sonnencreme kaufen',
  'Massage übermorgen für zwei unter 5000',
  'wann ist heute Ebbe',
  'barca per la spiaggia per 6 persone',
  'babysiter stasera dalle 19 alle 22',
  'pizza a domicilio per 3 stasera',
  'uova, pane e caffè per domattina',
  'ou manger des crevettes ce soir',
  'laverie pas loin du port',
  'peut on annuler un bateau',
  'nataka fundi wa umeme leo jioni',
  'samaki kilo mbili',
  'yaya wa mtoto jumamosi usiku',
  'museum wann offen',
  'geldautomat',
  'henna',
  'spiaggia',
  'cafe with good wifi and plugs',
])('search and Yavo begin with the same: “%s”', async wish => {
  const { says, cards: [card] = [] } = (await known(wish)) ?? (await alone(wish));
  const above = await rowsOfYavo(wish, resultScreen(wish));
  const [section] = search(wish).sections;
  const first = above.length ? says : namesIn(section!)[0];
  expect(above.length ? above.join('') : `${says} ${card?.title} ${card?.shop}`).toContain(first);
});

test('while all boats stay in, that comes before anything on the water', async () => {
  SV.cfg = { ...SV.cfg!, standstill: { boats: clock.now() + 2 * 86_400_000 } };
  const asked = [
    'what can we do with children today',
    'is it safe to swim with my children',
    'sunset sail today',
    'can my kids go on the dhow today',
  ];
  const said = await Promise.all(asked.map(answer));
  SV.cfg = { ...SV.cfg, standstill: {} };
  // What is sure is not doubted in the next sentence.
  expect(said.filter(one => !/^There is a storm: all boats stay in(?!.*I do not know)/.test(one))).toEqual(
    [],
  );
  expect(said[0]).not.toMatch(/sail|deck/i);
});

test('what the team has written for every visitor is an answer', async () => {
  const line = 'The county office tells you about your visa.';
  await town.set({ essentials: [{ title: 'Papers', lines: [line] }] });
  // An answer of the server is given again for a moment.
  await expect.poll(() => answer('do i need a visa')).toContain(line);
});

test('what was joined without an order is among the bookings, by day', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  const seat = { code: 'sail-1', tab: 0, icon: '', status: '', lines: [], action: call('k26Mine') } as const;
  after('otherTrips', 'sail seats', trips => [
    ...trips,
    { ...seat, lines: [], day: townDay(), at: '17:00', title: 'Full-moon sail' },
  ]);
  expect(await answer('what have i booked')).toMatch(/^You have booked: .*Full-moon sail, .* 17:00/);
  expect(await answer('cancel my full-moon sail')).toMatch(/tap Cancel.*\| Full-moon sail$/);
  const had = { date_for: townDay(), time: '00:00', minutes: 0, status: 'paid' };
  keepOrders([{ ...had, code: 'ZN1', item: { id: 1, title: 'Dawn swim' } } as Order]);
  expect(await answer('what have i booked')).not.toContain('Dawn swim');
});

test.each([
  'nobody opens the door',
  'we stand before a closed door and our host does not answer',
  'there is no water in our room',
])('whoever sleeps here tonight is given the number of their host: “%s”', async question => {
  signedIn(await town.as('guest@zandrel.example'));
  const stay = { cat: 'stay', qty: 2, status: 'confirmed', item: { id: 1, title: 'Fort Lane House' } };
  const provider = { name: 'Fort Lane House', phone: '254700000103' };
  const days = [townDay(-1), townDay(5)];
  keepOrders(days.map(date_for => ({ ...stay, provider, code: date_for, date_for }) as Order));
  expect((await answer(question)).match(/Call Fort Lane House · \+254700000103/g)).toHaveLength(1);
});

test.each([
  ['how do i get to the airport tomorrow at 10', /storm: all boats stay in(?!.*KES)/],
  ['boat from shela to manda', /storm: all boats stay in/],
  ['mpesa is not working', /^M-Pesa does not work until/],
])('what stands still in the whole town is said to whoever asks: “%s”', async (question, says) => {
  const until = clock.now() + 3 * 86_400_000;
  townSays({ boats: until, mpesa: until });
  expect(await answer(question)).toMatch(says);
  townSays();
  expect(await answer(question)).not.toMatch(says);
});

test('who wants no boat is told the way on foot alone', async () => {
  FILES.QZ_STREET = streets as StreetFile;
  stReset();
  stInit();
  for (const typed of ['to Shela and back, without a boat', 'heute Abend nach Shela und zurück, ohne Boot'])
    expect(await answer(typed)).toMatch(
      /^You can also walk, in about \d+ min(?!.*(?:KES|taxi)).*Show the way$/,
    );
});
