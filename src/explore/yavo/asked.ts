/** Who knows what the app cannot know for sure. */
export const WHO = [
  'animals',
  'captain',
  'doctor',
  'host',
  'kitchen',
  'law',
  'others',
  'unattended',
] as const;
/**
 * One of the names in WHO, taken from the list itself, so that a name added or removed there
 * changes the type too. This needs the "as const" above: without it the type would be any string.
 * WHO is also spread into NEEDS and QUESTIONS, so a new name counts at once as a need and as a
 * question. The reverse doesn't hold: 'doctor' is a Who, while 'health' stands in both other lists
 * and is none. NEEDS is typed as plain strings, so the compiler doesn't notice a misspelt name
 * there.
 */
export type Who = (typeof WHO)[number];

/** What only those ask who worry, or are in need. */
export const NEEDS: readonly string[] = [
  ...WHO,
  'animalBite',
  'arrested',
  'emergency',
  'health',
  'police',
  'roomAnimals',
  'spoilt',
  'unsafeBoat',
];

/** What people ask that is not to be had, booked, hired or bought; `tools/topics` has the sentences in which they ask. */
export const QUESTIONS = [
  ...WHO,
  'aboutBooking',
  'account',
  'alcohol',
  'allFood',
  'animalBite',
  'arrested',
  'arriving',
  'bags',
  'beyond',
  'boats',
  'bookings',
  'breastfeeding',
  'cancel',
  'carryPassport',
  'cars',
  'cart',
  'cash',
  'cheaper',
  'children',
  'church',
  'complaint',
  'cookingGas',
  'couples',
  'currency',
  'delivery',
  'diet',
  'donkeys',
  'dress',
  'drone',
  'drugs',
  'emergency',
  'essentials',
  'evening',
  'events',
  'familyPlan',
  'flightOff',
  'flightTimes',
  'flyAfterDive',
  'free',
  'fuel',
  'giftTrip',
  'guests',
  'health',
  'help',
  'instalments',
  'jobs',
  'hunts',
  'language',
  'lostCard',
  'lostLuggage',
  'lostMyself',
  'lostThing',
  'match',
  'mosque',
  'mosquitoes',
  'mpesa',
  'myHost',
  'noise',
  'noWater',
  'office',
  'offline',
  'onBoard',
  'openSail',
  'ownShop',
  'packing',
  'pay',
  'person',
  'pets',
  'pharmacy',
  'photos',
  'phrases',
  'plan',
  'plasticBags',
  'plugs',
  'police',
  'power',
  'prayer',
  'prices',
  'ramadan',
  'review',
  'roomAnimals',
  'rubbish',
  'safety',
  'sandbank',
  'sea',
  'seaAnimals',
  'seasick',
  'season',
  'selling',
  'sendMoney',
  'settings',
  'shipping',
  'sim',
  'smoking',
  'souvenirsOut',
  'specialist',
  'spoilt',
  'stamps',
  'streetFood',
  'sun',
  'sunsetSpots',
  'surprise',
  'swimming',
  'tapWater',
  'thanks',
  'tide',
  'tideCurve',
  'tips',
  'toilet',
  'touts',
  'unpaid',
  'unsafeBoat',
  'vaccination',
  'visa',
  'volunteer',
  'weather',
  'wheelchair',
  'wifi',
  'wrongPayment',
] as const;

/**
 * Questions about something that has a name: only how they are put is the same. "…" stands for the name, where more
 * follows.
 */
export const PUT = {
  way: `
    where is, wheres, how do i get to, how do we get to, how do you get to, how to get to, directions, far,
    the way to, how long … walk, show me the way, address, weit, adresse, lontano, lontana, indirizzo,
    comment aller, loin, wo ist, wo liegt, wie kommt man zum, wie kommt man zur, wie komme ich,
    wie kommen wir, weg zum, weg zur, dove è, dove e, dove si trova, come arrivo, come si arriva,
    quanto dista, où est, où se trouve, iko wapi, uko wapi, liko wapi, nitafikaje, njia ya,
    way to, strada per, come si va, chemin pour, chemin du, wie gehe ich`,
  hours: `
    is open, are open, open on, open now, when … open, what time … open, still open, … open tomorrow,
    … open today, close at, closed, opening time, opening times, when … close, what time … close, do … close, opening hours,
    what is open, offen, when do … shut, aperto, aperta, aperti, aperte, aprono, chiudono, a che ora apre,
    a che ora chiude, chiuso, ouvert, ouverte, ouverts, ouvertes, ouvrent, fermé, fermés, iko wazi, wazi,
    kufungua, kinafungwa, che ore chiudono i negozi, geöffnet, hat … auf, öffnungszeiten, wann schließt,
    wann öffnet, wann … zu, quando apre, quando chiude, orari di apertura, est ouvert, heures d ouverture,
    quelle heure ferme, quelle heure ouvre, inafunguliwa, inafungwa`,
  past: `
    how old is, who built, when was … built, history of, story of, tell me about, what is special about,
    geschichte, quanti anni ha, ina miaka mingapi, wie alt ist, wer hat … gebaut,
    erzähl mir von, quanto è antico, quanto è antica, chi ha costruito, storia di, storia del, storia della,
    quel âge a, qui a construit, histoire de, histoire du, nani alijenga, historia ya`,
};

/** Who, when and how politely: they stand in questions of every kind, and never say what is asked. */
export const ASIDE = `brought delivered gebracht geliefert consegnata consegnato portata livree kiletwe iletwe ziletwe yaletwe who_sells happens happening passiert succede them those these ones mornings morgens abends matin mattina sells anauza wanauza vend vende vente vendita vedono fixes needed anschauen conoscete connaissez quelquun properly nearly straight included free_now shes hes weve obviously midi pomeriggio nachmittag mchana giornata journée daytime hicho full voll pieno plein january february march april may june july august september october november december januar februar märz mai juni juli oktober dezember
  gennaio febbraio marzo aprile maggio giugno luglio agosto settembre ottobre novembre dicembre janvier février mars avril juin juillet août septembre octobre novembre décembre
  already moment possible exactly actually basically guys folks hubby yr yrs cause because since between during total whole half rather soon somehow kinda pretty wondering wonder curious hoping please anyone know heard told
  bis ab ob drin rein raus gern gerne gerade irgendwo irgendwas irgendwie überall überhaupt ungefähr etwa außer zwischen insgesamt hätten hätte könnte könnten würde würden wollte wollten heißt üblich damit dazu dabei daran davon seid sind
  qualche qualcuno stato stata stati spesso voi loro abbia volevo volevamo potrei potremmo sapere dire sapete circa magari ancora proprio comunque allora quindi sarebbe
  aimerait aimerions auriez auraient aurait quelqu pourrait pourriez pourrais serait déjà parfois souvent environ partout vraiment moment alors donc ensuite savoir dire
  tangu kwetu kwenu zenu yenu wenu ambapo ambayo sana kabisa tu tafadhali naomba ningependa tungependa kujua kusema nifanyeje tufanyeje isizidi hata lazima
  com hii huu hiki hilo hizi hayo kutakuwa itakuwa unapatikana inapatikana manca fehlt turistico touristisch touristique touristy troppo book consigli consiglia recommend suggest empfehlen empfiehlst conseillez conseiller nachts hivi sasa quel quelle fera farmi posto endroit luogo ort mahali habt avete avez haben
  hat u r ur ya gonna wanna tmrw lol hey help seit nun ginge gesucht uns weil quelque depuis plusieurs cher chère chers chere pas trop già magari leggero collega collègue kollege euro euros max around about
  want wants wanted use using used get gets got getting give bring come coming came stay staying going went take took make made let help find found know think tell told say said ask asked work works working keep try put see seen look looks thing stuff really right away all any every each own same such than then just only even ever never always often once only over under off out away back through while during since where what who why how when which whose does did done has had having been being isnt arent wasnt wont cant couldnt im ive youre theres whats kid kids child children baby son daughter grandma cousin year years old month hour hours minute am pm long short small big little
  kriege kriegen bekomme bekommen gibts gibt brauche brauchen muss müssen darf dürfen soll sollte lassen lasse nehmen nehme mitnehmen bringen mache macht machen geht gehen steht wieder immer jemand etwas alles viel mehr weniger ganz sehr nur schon noch mal doch bitte also denn dann dort hier unser unsere unserem euer eure ihr ihre sein seine diese dieser dieses welche oma opa kind kinder sohn tochter baby jahre alt monat stunde minuten
  ho hai abbiamo avete hanno devo dobbiamo serve bisogno mettere prendere portare fatto faccio fanno vorrei vorremmo voglio qualcosa qualcuno tutto tutti ogni solo già ancora ci ne lo la li nostra nostro vostra vostro questo questa quello quella figlio figlia bambino bambina nonna anni mese ora minuti piccolo grande
  ai avons avez ont dois devons faut besoin mettre prendre porter fait fais font voudrais voulons veux quelque chose quelqu un tout tous toute chaque seulement déjà encore on nous vous notre votre cette ces ceux fils fille bébé enfant enfants mamie ans mois heure minutes petit grand
  nataka ninataka tunataka nahitaji natafuta naomba nina tuna ana wana kuna hakuna kupata kufanya kwenda kuja kuweka wangu yangu langu changu zangu wetu yetu mtoto watoto binti mwaka miaka mwezi saa dakika kidogo kubwa
  speaks speaking spricht sprechende sprachig parle parlant parla parlante anayeongea anayezungumza
  my husband wife friend friends boyfriend girlfriend mother father parents mum dad brother sister partner couple us me our family colleague
  today tomorrow tonight now morning afternoon evening night day days week weekend monday tuesday wednesday thursday friday saturday sunday soon early late later quickly urgently yesterday
  please pls hello hi thanks ok really just maybe also too very some someone somebody anybody anyone anywhere good best nice great cheap budget town island village shela zandrel langoni mkomani here there
  but without other others because if not dont doesnt need like love possible maybe after before until again still quite few things idea
  mann frau freund freundin freunde mutter vater eltern bruder schwester heute morgen abend nacht montag dienstag mittwoch donnerstag freitag samstag sonntag früh spät bald gestern bitte hallo danke schon noch auch sehr gut gute stadt insel dorf aber ohne andere anderen wenn weil nicht kein keine vielleicht möglich nach vor bis wieder eher
  marito moglie amico amica amici madre padre genitori fratello sorella oggi domani stasera sera notte mattina lunedì martedì mercoledì giovedì venerdì sabato domenica presto tardi ieri per favore grazie ciao molto anche buono bello città isola paese ma senza altri altre se perché non magari possibile dopo prima fino ancora
  mari femme ami amie amis mère père parents frère soeur aujourd hui demain soir nuit matin lundi mardi mercredi jeudi vendredi samedi dimanche tôt tard hier svp merci bonjour très aussi bon ville île village mais sans autres si parce pas peut être possible après avant jusque encore trop
  mume mke rafiki marafiki mama baba kaka dada leo kesho usiku jioni asubuhi jumatatu jumanne jumatano alhamisi ijumaa jumamosi jumapili mapema jana tafadhali habari asante sana pia nzuri mji kisiwa kijiji lakini bila wengine kama sababu labda baada kabla mpaka tena sitaki`;
