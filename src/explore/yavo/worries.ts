import { spoken } from '../../places/search/match';
import type { Topic } from './topics';

/**
 * Whoever names what speaks against a thing, or what worries them, is sold nothing: a donkey ride for an expecting mother,
 * a sail in a storm, other tablets than their own.
 */

const ASKS =
  /\b(?:can|could|may|should|shall|is it|safe|dangerous|risky|allowed|ok|okay|still|will|darf|durfen|kann|konnen|soll|sollen|sollte|sicher|gefahrlich|fahrt|posso|possiamo|puo|possono|dobbiamo|sicuro|pericoloso|conviene|peut|peux|puis|pouvons|peuvent|doit|dangereux|risque|prudent|paura|angst|peur|afraid|scared|worried|naogopa|naweza|tunaweza|anaweza|wanaweza|salama|hatari|ni sawa)\b/;

/** What boats do, or not, in such weather. */
const GOES =
  /\b(?:go|goes|run|runs|leaves?|cross\w*|fahren|ablegen|part|partent|parte|partono|circule\w*|travers\w*|attravers\w*|\w+ondoka|\w*vuka)\b/;

const ROUGH =
  /\b(?:(?:sea|mare|meer|mer|bahari)\b.{0,20} (?:safe|calm|dangerous|pericolos[oa]|sicuro|calmo|gefahrlich|ruhig|dangereuse?|calme|salama|hatari)|storm\w*|thunder\w*|lightning|rough|choppy|(?:high|big|huge) waves|swell|too windy|strong wind|wind is strong|gewitter|sturm|sturmisch|blitz\w*|(?:hohe|grosse)n? wellen|seegang|wellengang|rau(?:e|er|en)? see|wind ist stark|starke[mnr]? wind|zu windig|temporale|tempesta|fulmini|mare (?:e )?(?:molto )?(?:mosso|grosso|agitato)|onde (?:alte|grosse|enormi)|vento forte|troppo vento|orage\w*|tempete|foudre|grosse mer|mer (?:est )?(?:agitee|forte|mauvaise|demontee|houleuse)|houle|(?:grosses|hautes) vagues|vent fort|trop de vent|dhoruba|radi|bahari (?:imechafuka|inachafuka|chafu|mbaya)|mawimbi (?:ni )?makubwa|upepo mkali)\b/;

const SWIM =
  /\b(?:swim\w*|bathe|bathing|schwimm\w*|baden|nuot\w*|(?:fa\w+|faccio) (?:il|un) bagno|baign\w*|nager?|\w*ogelea)\b/;

const LESSON = /\b(?:lessons?|class|schwimmkurs\w*|unterricht|lezion[ei]|corso|cours|lecons?|masomo)\b/;

/** What makes a swim dangerous, beside the weather. */
const ADRIFT =
  /\b(?:alone|on my own|by myself|allein\w*|sol[oa]|seule?|peke (?:yangu|yake)|tide|ebbe|flut|marea|maree|maji (?:\w+pwa|\w+toka|\w+jaa)|currents?|stromung\w*|corrent[ei]|courants?|mkondo|safe|dangerous|sicher|gefahrlich|sicuro|pericoloso|dangereux|risque|salama|hatari|night|nachts?|notte|nuit|usiku|dark|dunkeln)\b/;

const SANDBANK = /\b(?:sandb[ae]n?[rk]\w*|banc(?:o|hi) di sabbia|bancs? de sable|fungu)\b/;
const ON_FOOT =
  /\b(?:walk\w*|on foot|wad(?:e|ing)|zu fuss|lauf\w*|\w+laufen|waten|a piedi|cammin\w+|a pied|march\w+|miguu|\w*tembea)\b/;

const POLICE =
  /\b(?:police\w*|cops?|polizi\w+|polizei\w*|carabinier\w+|flics?|gendarmes?|policiers?|polisi|askari)\b/;
const PAID =
  /\b(?:money|cash|fined?|pay|geld|bar|strafe|bussgeld|zahlen|soldi|contanti|multa|pagare|argent|especes|amende|payer|pesa|hela|faini|\w*lipa|\w*lipe)\b/;
const BRIBE =
  /\b(?:brib\w+|schmiergeld\w*|bestech\w+|mazzett[ae]|tangent[ei]|bustarell[ae]|pots? de vin|bakchich|rushwa|hongo|kitu kidogo)\b/;
/** Whoever was robbed wants the police. */
const ROBBED =
  /\b(?:gone|missing|took|taken|weg|sparit\w+|disparu\w*|stol\w+|robb\w+|thie\w+|lost|gestohlen|geklaut|verloren|rubat\w+|pers[oaie]|vole\w*|perdu\w*|\w*ib(?:a|iwa)|\w*poteza)\b/;

const FOOD =
  /\b(?:fish|meat|chicken|prawns?|crabs?|octopus|eggs?|milk|food|rice|leftovers|fisch|fleisch|hahnchen|garnelen|eier|ei|milch|essen|reis|pesce|carne|pollo|gamberi|uov[ao]|latte|cibo|riso|poissons?|viande|poulet|crevettes|oeufs?|lait|riz|samaki|nyama|kuku|kamba|pweza|mayai|yai|maziwa|chakula|wali)\b/;
const SPOILT =
  /\b(?:(?:smell\w*|riecht|odore|odeur|sent|harufu)(?! (?:\w+ )?(?:good|great|nice|amazing|delicious|gut|toll|lecker|buono|bon|nzuri))|stinks?|rotten|(?:gone|went) off|slimy|expired|spoil(?:ed|t)|stinkt|verdorben|abgelaufen|schleimig|puzza|andat[oa] a male|marci[oa]|scadut[oaie]|pue|pourri\w*|perime\w*|avarie\w*|\w+nuka|\w+oza|\w+haribika)\b/;

const MEDICINE =
  /\b(?:pills?|tablets|meds|medicines?|medication|insulin\w*|inhaler|pillen?|tabletten|medikamente?|medizin|pillol[ae]|pastiglie|compresse|medicin[ae]|farmac[oi]|pilules?|comprimes|medicaments?|ventoline|dawa|vidonge)\b/;
const GONE =
  /\b(?:(?:run|ran|running) out|out of|no more|forgot\w*|lost|left (?:my|our|them) \w*|plus (?:de|ma|mes|mon)|oublie\w*|perdu\w*|finit[oaie]|finito|dimenticat\w+|pers[oaie]|vergessen|verloren|aufgebraucht|ausgegangen|(?:keine?|meine?) \w+ (?:(?:sind|ist) )?(?:mehr|alle|leer)|\w+isha|\w+ishiwa|\w+sahau|\w+poteza)\b/;

const SAFE =
  /\b(?:safe|dangerous|risky|harmful|sicher|gefahrlich|schadlich|sicuro|pericolos[oa]|dangereux|risque|salama|hatari|afraid|scared|worried|angst|paura|peur|naogopa)\b/;

const PHOTO = /\b(?:photo\w*|pictures?|film\w*|foto\w*|bilder?|picha)\b/;
const GUARDED =
  /\b(?:navy|military|army|soldiers?|warships?|police\w*|airport|marine(?:boot|schiff|soldat)?\w*|militar\w*|soldat\w*|polizei\w*|polizist\w*|flughafen|polizi\w+|aeroporto|militaires?|aeroport|gendarmes?|jeshi|wanajeshi|askari|polisi|uwanja wa ndege)\b/;

const RAW =
  /\b(?:raw|uncooked|undercooked|sushi|ceviche|oysters?|roh\w*|austern|crud[oaie]|ostriche|crue?s?|huitres|mbichi)\b/;

const BOAT = /\b(?:boats?|dhow|sail|boot|segel\w*|barca|barche|vela|bateau|voilier|boti|mashua|jahazi)\b/;
const INFANT =
  /\b(?:bab(?:y|ies)|infant|toddlers?|newborn|(?:\d|one|two|three) (?:months?|years?) old|saugling\w*|kleinkind\w*|neonat\w+|bebes?|nourrisson|mtoto mchanga)\b/;
const MAY =
  /^(?:can|could|may|darf|durfen|kann|konnen|puo|possono|posso|possiamo|peut|peuvent|puis je|est ce|je)\b(?! you\b)/;

const CAPTAIN =
  /\b(?:captains?|skipper|boatman|crew|boats?|dhow|kapitan\w*|boot|capitano|barca|capitaine|bateau|nahodha|boti|mashua)\b/;
/** No reason to get in. */
const UNFIT =
  /\b(?:drunk|non e sobrio|overloaded|too (?:full|many people)|leaks?|leaking|(?:no|without|hasnt any|has no|have no) life ?(?:jackets?|vests?)|betrunken|uberladen|uberfullt|undicht|(?:keine|ohne) schwimmwesten?|ubriac[oa]|sovraccaric[oa]|(?:non (?:ha|ci sono|hanno)|senza) (?:i )?giubbott\w+|ivre|saoul|surcharge|(?:pas de|sans) gilets?|amelewa|imejaa (?:sana|kupita)|(?:hana|hakuna|bila) maboya)\b/;

const CURRENT = /\b(?:currents?|stromung\w*|corrent[ei]|courants?|mkondo)\b/;

const NOT_COME =
  /\b(?:(?:didnt|hasnt|doesnt|not) (?:come|show up|turn up|arrive)|nicht (?:kommt|gekommen|da)|non (?:viene|arriva|e (?:venut|arrivat)\w)|(?:pas|jamais) (?:venue?|arrivee?)|haijafika|haikuja|hajafika|hakuja)\b/;
const CHILDREN =
  /\b(?:kids?|child(?:ren)?|son|daughter|kind(?:er)?|bambin\w|figli\w?|enfants?|watoto|mtoto)\b/;

const DIVE = /\b(?:div(?:e|es|ed|ing)|scuba|tauch\w*|getaucht|immersion[ei]|plong\w+|mbizi)\b/;
const FLY = /\b(?:fly|flights?|planes?|flieg\w*|flug\w*|vol[oi]?|volare|aereo|avion|ndege)\b/;
const ONE_THEN_THE_OTHER =
  /\b(?:after|then|before|same day|evening|danach|nach|abends?|selben tag|dopo|poi|sera|stesso giorno|apres|puis|soir|meme jour|baada|kisha|jioni)\b/;

/** All of these are said, and none of what stands behind. */
const WORRIES: readonly (readonly [topic: Topic, all: readonly RegExp[], unless?: RegExp])[] = [
  ['flyAfterDive', [DIVE, FLY, ONE_THEN_THE_OTHER]],
  [
    'health',
    [/\b(?:anti ?venom|anti ?venin|antivelen\w*|siero antivipera|gegengift|antidot\w*|dawa ya nyoka)\b/],
  ],
  ['sandbank', [SANDBANK, ON_FOOT]],
  ['sandbank', [SANDBANK, SAFE]],
  ['unsafeBoat', [CAPTAIN, UNFIT]],
  ['bookings', [CAPTAIN, NOT_COME]],
  [
    'swimming',
    [
      /\b(?:pools?|piscin[ae]|piscines?|schwimmbad)\b/,
      CHILDREN,
      /\b(?:alone|allein\w*|sol[io]|seuls?|peke yao)\b/,
    ],
  ],
  [
    'health',
    [
      /\b\w*(?:all?erg|mzio)\w*\b/,
      /\b(?:bees?|wasps?|stings?|penicillin\w*|antibioti\w*|biene\w*|wespe\w*|api|ap[ei]|vespe|penicillina|abeilles?|guepes?|penicilline|nyuki)\b/,
    ],
  ],
  [
    'health',
    [
      /\b(?:hospital|clinic|krankenhaus|klinik|ospedale|clinica|hopital|clinique|hospitali|zahanati)\b/,
      /\b(?:taxi|ambulance|transport|get to|bring\w*|krankenwagen|ambulanza|kommen?|arriv\w+|aller|kwenda|kufika|boats?|boot|barca|bateau|boti)\b/,
    ],
  ],
  [
    'health',
    [
      /\b(?:rabies|bilharzia|typhoid|cholera|dengue|hepatitis|tollwut|typhus|rabbia|tifo|colera|la rage|typhoide|kichaa cha mbwa|kichocho|kipindupindu)\b/,
    ],
    /\b(?:vaccin\w*|vaccination\w*|jabs?|shots?|impf\w*|chanjo)\b/,
  ],
  [
    'swimming',
    [
      CURRENT,
      /\b(?:caught|drags?|what (?:do|should)|was (?:mache|tun|soll)|cosa (?:faccio|fare)|que (?:faire|dois)|nifanye)\b/,
    ],
  ],
  [
    'sea',
    [
      /\b(?:kayaks?|canoes?|paddle\w*|sup|kajaks?|kanu|canoa|pagai\w*|mtumbwi)\b/,
      /\b(?:alone|on (?:my|our) own|by (?:myself|ourselves)|allein\w*|da sol[io]|tout seuls?|seuls?|peke (?:yangu|yetu))\b/,
    ],
  ],
  ['police', [BRIBE]],
  ['police', [POLICE, PAID], ROBBED],
  [
    'carryPassport',
    [
      POLICE,
      /\b(?:passport|papers|ausweis|reisepass|pass|passaporto|documenti|passeport|papiers|pasipoti|kitambulisho)\b/,
    ],
    ROBBED,
  ],
  [
    'emergency',
    [
      BOAT,
      /\b(?:what (?:happens )?if|was (?:passiert|ist|tun)? ?wenn|(?:cosa|che) (?:succede|faccio|facciamo) se|que (?:se passe t il|faire) si|itakuwaje|nifanye nini)\b/,
      /\b(?:breaks?|stops?|fails?|sinks?|ausfallt|kaputt\w*|sinkt|si (?:rompe|ferma)|affonda|panne|coule|\w+haribika|\w+zima|\w+zama)\b/,
    ],
  ],
  ['spoilt', [FOOD, SPOILT, ASKS]],
  [
    'spoilt',
    [
      FOOD,
      /\b(?:tastes? (?:funny|strange|odd|off|weird|sour)|schmeckt (?:komisch|seltsam|sauer)|sapore strano|gout (?:bizarre|etrange)|ladha mbaya)\b/,
    ],
  ],
  ['pharmacy', [MEDICINE, GONE]],
  [
    'pharmacy',
    [
      /\b(?:morning after|day after pill|contracepti\w+|pille danach|verhutung\w*|pillola del giorno dopo|contraccett\w+|pilule du lendemain|uzazi wa mpango)\b/,
    ],
  ],
  [
    'breastfeeding',
    [
      /\b(?:breast ?feed\w*|nurs(?:e|ing) (?:my|our|a|the) (?:baby|child|son|daughter|newborn)|stillen|allatt\w+|allait\w+|\w*nyonyesha)\b/,
    ],
  ],
  ['photos', [PHOTO, GUARDED]],
  ['streetFood', [RAW, ASKS]],
  ['mosquitoes', [SAFE, /\b(?:mosquito\w*|moskito\w*|mucken\w*|zanzar\w+|moustiq\w+|mbu|malaria)\b/]],
  ['onBoard', [INFANT, BOAT, new RegExp(`${MAY.source}|${SAFE.source}`)]],
  [
    'health',
    [
      ASKS,
      /\b(?:pregnan\w+|expecting|trimester|schwanger\w*|incinta|gravidanza|enceinte|grossesse|mjamzito|mimba|pacemaker|herzschrittmacher|(?:high )?blood pressure|pressione alta|bluthochdruck|hypertension|presha|gips\w*|(?:in a|leg) cast|in plaster|gessat[oa]|ingessat[oa]|dans le platre|heart (?:condition|disease|problems?|surgery|operation)|herzkrank\w*|cardiopatic\w*|cardiaque|ugonjwa wa moyo|epilep\w*|kifafa|asthma\w*|asma\w*|asthmatique|pumu|stitches|genaht|punti di sutura|points de suture|after (?:an |my |her |his )?(?:operation|surgery)|operiert|operat[oa]|ear infection|ohrenentzundung|otite|concussion|thrombos\w*|trombos\w*|phlebite)\b/,
    ],
  ],
  [
    'streetFood',
    [
      ASKS,
      /\b(?:food poisoning|upset stomach|intossic\w*|mal di pancia|lebensmittelvergiftung|magen verderben|intoxication alimentaire|kuumwa tumbo)\b/,
    ],
  ],
  ['swimming', [SWIM, ASKS, ADRIFT], LESSON],
  ['swimming', [SWIM, ASKS, ROUGH], LESSON],
  ['sea', [ROUGH, ASKS]],
  ['sea', [ROUGH, GOES]],
];

/** Whoever offers a thing knows whether it is safe for somebody: nothing "fits best" then. */
export const asksIfSafe = (question: string): boolean =>
  SAFE.test(spoken(question)) && !/\bsafe (?!for|to|with|if|when|at|in|here)\w/.test(spoken(question));

/** What such a question is about. */
export function worryIn(question: string): Topic | undefined {
  const text = spoken(question);
  return WORRIES.find(([, all, unless]) => all.every(one => one.test(text)) && !unless?.test(text))?.[0];
}
