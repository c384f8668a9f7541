import { spoken } from '../../places/search/match';
import { ASKED } from './minded';

/**
 * What a question is about, in any language of the app: turns of phrase in plain letters, without accents. Several
 * may fit; the first that knows an answer gives it.
 */
const TABLE = [
  // Somebody who is missing is not looked for in lost and found.
  [
    'emergency',
    /\b(child|kid|son|daughter|baby|husband|wife|friend|kind|sohn|tochter|mann|frau|figli\w|bambin\w|marito|moglie|enfant|fils|fille|mari|femme) (is|has|went|ist|e|si e|est|a) (lost|missing|gone|disappeared|weg|verschwunden|pers\w|sparit\w|scompars\w|perdue?|disparue?)\b|\b(mtoto|mwanangu)( wangu)? (amepotea|haonekani)\b|\b(lost|missing|cant find) (my |our |a )?(child|kid|son|daughter|baby)\b|\b((doesnt|does not|wont|cant) (wake up|breathe)|not breathing|unconscious|emergency room|bewusstlos|atmet nicht|notaufnahme|svenut[oa]|non respira|pronto soccorso|inconsciente?|ne respire|urgences|amezimia|hapumui)\b/,
  ],
  [
    'emergency',
    /\b((following|follows|attack\w*|harass\w*|threat\w*|bother\w*) (me|us)|(verfolgt|bedroht|belastigt) (mich|uns)|(mi|ci) (segue|seguono|minaccia\w*)|(me|nous) (suit|suivent|menace\w*)|(ananifuata|ananitisha)|emergency|ambulance|sos|drown\w*|rescue|accident|notfall|krankenwagen|unfall|emergenza|ambulanza|incidente|urgence|dharura|ajali|au secours|police|polizei|polizia|polisi|sinking|drifting|capsized|sinkt|gekentert|affond\w+|coule|inazama)\b|^(please )?(help me|hilfe|aiuto|msaada|nisaidie(ni)?|hilf mir|aiutatemi|aidez moi)( please)?$/,
  ],
  [
    'lostMyself',
    /\b(i am|im|we are|were) lost\b|\bnimepotea\b|\b(mi sono|ci siamo) pers\w\b|\b(verlaufen|verirrt)\b|\b(suis|sommes) perdus?\b/,
  ],
  [
    'aboutBooking',
    /\b(receipts?|invoice|quittung|rechnung|ricevuta|fattura|recu|facture|risiti|stakabadhi|reschedule|postpone|umbuchen|check ?(out|in)|ausgefallen)\b|\b((was|were|been|got) cancell?ed|(?<!\b(i|we) )cancell?ed|storniert worden|stat[ao] annullat[ao]|a ete annulee?|imeghairiwa|imefutwa)\b|\b(why .*cancel|warum .*(storn|abgesag)|perche .*annull|pourquoi .*annul|kwa nini .*(ghairi|futa))|\b(change|move|cambiare|spostare|andern|verschieben|changer|reporter|modifier|kubadilisha|kuahirisha) .*\b(date|day|booking|data|giorno|prenotazione|jour|reservation|tarehe|siku|nafasi)|\b(datum|tag|buchung|reservierung) .*(andern|verschieben)\b|\b(wifi|wlan|internet) (password|passwort|nywila)\b|\b(password|mot de passe|nywila) .*wifi\b/,
  ],
  // Who books speaks of the host, and the host of the guests.
  [
    'guests',
    /\b(my (guests?|customers?)|mein\w* (gast|gaste\w*|kund\w+)|(mio|miei) (ospit\w|client\w)|(mon|mes) clients?|(mgeni|mteja) wangu|(wageni|wateja) wangu)\b/,
  ],
  [
    'selling',
    /\b((list|add|register|sell|advertise|rent out) (my|our)|put (my|our) .* (app|online)|(vendere|registrare|inserire|aggiungere) (il mio|la mia|i miei|le mie)|mein\w* .*(eintragen|anmelden|verkaufen|anbieten)|(vendre|inscrire|ajouter|proposer) (mon|ma|mes)|kuuza|kusajili|niuze)\b/,
  ],
  [
    'lostThing',
    /\b(lost|stolen|stole|robbed|left my|forgot my|i found (a|an|some\w*)|gefunden|ho trovato|j ai trouve|nimeokota|nimesahau|verloren|gestohlen|geklaut|perso|rubato|rubata|perdu|vole|nimepoteza|nimeibiwa|imepotea)\b/,
  ],
  [
    'stamps',
    /\b(zandrel passport|(?<!(sell|buy|need|get) )stamps?|stempel|timbri|tampons?|mihuri)\b|^(passport|reisepass|passaporto|passeport|pasipoti)$/,
  ],
  [
    'cancel',
    /\b(cancel\w*|refund\w*|money back|(want|get|where is|wheres) my money|annulla\w*|disdi\w+|rimbors\w+|stornier\w*|stornierung|storno|absagen|geld zuruck|annuler|annulation|rembours\w+|kughairi|ghairi\w*|kufuta|kurudishiwa)\b/,
  ],
  [
    'bookings',
    /\bmy (boat|sail|captain|ride|taxi|food|delivery) (is|isnt|has|hasnt|did|didnt)\b|\b(where is|wheres|wo (ist|bleibt)|dove|ou est) (my|mein\w*|(il |la )?mi[ao]|m[ao]n?) (hotel|room|house|boat|captain|food|order|taxi|delivery|zimmer|camera|chambre|boot|essen|bestellung|barca|cibo|ordine|bateau|repas|commande)\b|\b(mein (boot|taxi)|la mia barca|mon bateau|boti yangu|my (trips?|bookings?|reservations?|orders?|tickets?)|(did|have) (i|we) (book|booked|order|ordered|reserve|reserved)|(i|we) (have )?booked|(did|have) (i|we) pa(y|id)|le mie prenotazioni|(ho|abbiamo) prenotato|meine (buchung\w*|reservierung\w*)|gebucht|(mes|ma) reservations?|ai reserve|avons reserve|safari zangu|oda zangu|nimehifadhi|nimeagiza)\b/,
  ],
  [
    'cart',
    /\b((shopping|my|the) (cart|basket)|cart|warenkorb|carrello|(mon|le) panier|kikapu changu|kikapuni)\b/,
  ],
  [
    'jobs',
    /\b((look\w* for|need|want|find) (a |some )?(jobs?|work)|(have|any) jobs|suche .*(arbeit|job)|cerco .*lavoro|cherche .*(travail|emploi)|(natafuta|nataka|nahitaji) kazi)\b/,
  ],
  [
    'mosque',
    /\b(visit|enter|inside|allowed|non muslims?|go (in|into)|tourists?|besuchen|betreten|hinein|rein|darf|durfen|visitare|entrare|visiter|entrer|kuingia|kutembelea) .*(mosques?|moschee\w*|mosche\w|mosquees?|msikiti\w*|misikiti)\b|\b(mosques?|moschee\w*|mosche\w|mosquees?|msikiti\w*|misikiti) .*(visit|enter|inside|allowed|non muslims?|tourists?|besuchen|betreten|hinein|rein|visitare|entrare|visiter|entrer|kuingia|kutembelea)\b/,
  ],
  [
    'packing',
    /\b(what (should|do|to) .*(pack|bring)|packing list|packliste|einpacken|(cosa|che cosa) (metto|porto) in valigia|mettre dans .*valise|nipakie nini|nibebe nini)\b/,
  ],
  ['tips', /\b(tips?|tipping|trinkgeld|mancia|mance|pourboires?|bakshishi)\b/],
  [
    'currency',
    /\b(\d[\d ]*|prices?|preise?|prezz[oi]|prix) .*\b(in|en|zu|kwa) (euros?|dollars?|dollari|dollar|pounds?|usd|kes|shillings?|scellini|schilling)\b|\b(exchange rate|wechselkurs|tasso di cambio|taux de change|kiwango cha kubadilisha)\b/,
  ],
  ['essentials', ASKED],
  [
    'unpaid',
    /\b(cards?|payments?|m ?pesa|karte|zahlung|carta|pagamento|carte|paiement|kadi|malipo) .*(declined|failed|fails|rejected|refused|not work\w*|doesnt work|abgelehnt|geht nicht|funktioniert nicht|rifiutat\w|non funziona|refusee?|ne marche pas|imekataliwa|yamekataliwa|haifanyi)\b|\b((charged|paid|debited) .*(twice|double)|(doppelt|zweimal) .*(bezahlt|abgebucht)|(pagato|addebit\w+) .*(due volte|doppio)|(paye|paiement|debite) .*deux fois|mara mbili)\b/,
  ],
  [
    'pay',
    /(?<!\b(how much|wie viel|quanto|combien) .*)\b(pay|paying|payments?|(by|with|my|credit|debit) cards?|visa card|mastercard|m ?pesa|pagare|pagamento|(con|con la|di) carta( di credito)?|carta di credito|bezahlen|zahlen|kreditkarte|(mit|ec) karte|payer|paiement|(par|ma) carte|carte (bancaire|de credit)|kulipa|nalipa|kulipia|kadi)\b/,
  ],
  [
    'gifts',
    /\b(souvenirs?|gifts?|presents?|geschenke?|mitbringsel|regal[io]|cadeaux?|zawadi)\b(?! (card|voucher|a trip))/,
  ],
  // Whoever sleeps or sails there asks those who run it.
  [
    'host',
    /\b((my|our) (room|house|villa)|(mein|unser) zimmer|(mia|nostra) camera|(ma|notre) chambre|chumba (changu|chetu))\b|\b(my|the|mein\w*|den|il|la|mon|le|l|mwenyeji|nahodha) ?(host|captain|gastgeber\w*|vermieter\w*|kapitan|proprietari\w|capitano|hote|proprietaire|capitaine|wangu)\b/,
  ],
  [
    'safety',
    /\b(safe|safety|safely|dangerous|danger|sicher|sicherheit|gefahrlich|sicuro|sicura|sicurezza|pericoloso|pericolosa|securite|est sure|sont sures|dangereux|dangereuse|salama|usalama|hatari)\b/,
  ],
  [
    'hours',
    /^is .* on$|\b(open|opens|opening|close|closes|closed|until when|offen|geoffnet|offnungszeiten|offnet|schliesst|(hat|macht) .*(zu|auf)|aperto|aperta|aperti|apre|chiude|chiuso|orari|orario|ouvert|ouverte|ouverts|ouvre|ferme|fermee|horaires|wazi|[a-z]+fun(gul|g)i?wa)\b/,
  ],
  [
    'sunsetSpots',
    /\b(where|spots?|places?|wo|ort|platz|dove|posto|punto|ou|endroit|lieu|wapi|mahali) .*(sunsets?|sonnenuntergang|tramonto|coucher (de|du) soleil|machweo)\b(?! (sail|dhow|dinner|cruise|boat))/,
  ],
  [
    'way',
    /\b(how (do|can) (i|we) (get|go|come|reach|visit)|take me|(want|need|have) to go to|(will|mochte|muss) nach|(voglio|vorrei|devo) andare|(veux|dois|voudrais) aller|(nataka|nahitaji) kwenda|where is|where are|wheres|directions?|address|adresse|indirizzo|anwani|how far|way to|wo ist|wo sind|wo finde|wie komm\w+|wie weit|dove (si trova|e|sono)|come (arrivo|arriv\w+|si arriva|vado)|quanto dista|ou est|ou sont|ou se trouve|comment (aller|arriver|rejoindre|se rendre)|[a-z]{1,2}ko wapi|wapi (kuna|pana)|nitafikaje|nafikaje|tunafikaje|njia ya|(is|are|its) .*\bfar|(weit|lontan\w|loin) (von|vom|da|dal|dalla|de|du)|how long is the walk|how long .*\bwalk|wie lange .*(lauft|zu fu(ß|ss))|quanto .*a piedi|combien .*a pied|muda gani kutembea)\b/,
  ],
  [
    'review',
    /\b((leave|write|give|post|add) .*(reviews?|ratings?|feedback)|rate (my|the|a|our)|bewertung\w*|bewerten|recension\w+|valutazione|avis|noter|maoni|tathmini)\b/,
  ],
  [
    'boats',
    /\b((my|our|the|mein|unser|il mio|il|mon|notre|le) (flight|plane|flug|flieger|volo|aereo|vol|avion)|ndege yangu|nauli|manda beach|boats?|taxis?|teksi|ferry|fahre|boote?|traghetto|barca|bateau|boti|mashua)\b/,
  ],
  ['tideCurve', /\bfull tide\b/],
  [
    'tide',
    /\b(tides?|(high|low) water|ebb|flood\w*|shore path|walk to shela|gezeiten|ebbe|flut|hochwasser|niedrigwasser|zu fu(ß|ss) nach shela|marea|marees?|maji (yana|yata|ya)\w*|maji (kujaa|kupwa)|kujaa|kupwa|(a piedi|a pied|kwa miguu) \w* ?shela)\b/,
  ],
  [
    'children',
    /\b(baby|child|children|kids?|toddlers?|daughter|kind(?! of)|kinder|kindern|tochter|sohn|bambin\w|figli\w?|enfants?|watoto|mtoto)\b/,
  ],
  [
    'sea',
    /\b(waves|wellen(gang)?|onde|vagues|mawimbi)\b|\b(sea|channel|ocean|meer|see|mare|mer|bahari)\b.* (rough|calm|rau|ruhig|mosso|calmo|agitee|calme|ikoje)\b|(\b(how is|hows|wie ist|comment est)|^e) (the |das |il |la )?(sea|meer|mare|mer)\b/,
  ],
  [
    'weather',
    /\b(weather|how (hot|warm|cold)|temperature\w*|wie (warm|heiß)|quanto caldo|fait il chaud|joto|(?<!when it )rains?|raining|rainy|wind|windy|storm|forecast|wetter|(?<!bei )regen|regnet|regnen|windig|che tempo|pioggia|piove|piovera|vento|meteo|quel temps|pluie|pleut|pleuvoir|vent|mvua|hali ya hewa|upepo)\b/,
  ],
  [
    'sun',
    /\b(sunrise(?! (yoga|sail|walk|swim))|sonnenaufgang|alba|lever du soleil|macheo|sun (set|sets|rise|rises|go|goes)|(time|when) .*(sunset|sunrise)|sonne (auf|unter)|sonnenuntergang|sonnenaufgang|tramonta|ora .*tramonto|soleil se (couche|leve)|heure .*coucher|jua (linazama|huzama|kuzama|litazama))\b/,
  ],
  ['prayer', /\b(prayers?|(nyakati za )?(swala|sala)|gebet\w*|preghier\w+|prieres?)\b/],
  [
    'phrases',
    /\b(how (do (i|you)|to) say|wie sagt man|was heißt|come si dice|comment (dit on|dire)|(kiswahili|swahili) (phrases?|words?)|phrases?|phrase ?book|frasi|redewendungen|nasemaje)\b/,
  ],
  ['cheaper', /\bcheaper\b/],
  ['familyPlan', /^family friendly/],
  [
    'plan',
    /\b(plan|plans|planning|itinerary|(perfect|family|whole) day|planen|plane|tagesplan|pianifica\w*|itinerario|planifier|planifie|programme|panga|mpango)\b/,
  ],
  [
    'alcohol',
    /\b(bars?|alcohol|beers?|wine|cocktails?|alkohol|bier|wein|alcol|birra|vino|alcool|biere|vin|pombe|bia|mvinyo)\b/,
  ],
  ['allFood', /^show all food$/],
  ['openSail', /\b(open sail|split cost)\b/],
  [
    'freshFish',
    /\b(fresh fish|catch of the day|frische[nr]? fisch|pesce fresco|poissons? frais|samaki wabichi)\b/,
  ],
  [
    'events',
    /\b(events?|festivals?|whats on|concerts?|part(y|ies)|fireworks|christmas|(happens on )?new years?( eve)?|celebrat\w*|weihnacht\w*|silvester|feuerwerk|natale|capodanno|noel|nouvel an|krismasi|mwaka mpya|veranstaltung\w*|was ist .*los|eventi|festeggia\w*|festa|feste|evenements?|matukio|sherehe|sikukuu)\b/,
  ],
  ['festival', /\b(races?|regatta|maulidi|mbio|mashindano)\b/],
  [
    'health',
    /\b(doctor|hospital|clinic|pharmacy|ill|sick|fever|malaria|vomit\w*|(?<!(doesnt|dont|not) )hurts?|injured|(?<!(du|le|un|de) )pain|stomach\w*|toothache|headache|diarrh\w*|schmerzen|bauchweh|mal di \w+|mal (au|a la|aux) \w+|naumwa|tumbo|medicine|arzt|arztin|krankenhaus|apotheke|krank|fieber|medico|dottore|ospedale|farmacia|malat\w|febbre|(my|mein\w*|mi[ao]|m[ao]n?|mes) (leg|arm|foot|feet|ankle|knee|tooth|teeth|eye|head|bein|fu(ß|ss)|zahn|kopf|gamba|braccio|piede|dente|testa|jambe|bras|pied|cheville|dent|tete)|mguu|jino|stung|bitten|burn(t|ed)|sunburn\w*|bleeding|gestochen|gebissen|verbrannt|blutet|punt[oa] da|mors[oa]|bruciat[oa]|scottat[oa]|pique|mordu|brulee?|saigne|ameumwa|nimeungua|medecin|hopital|pharmacie|malade|fievre|daktari|hospitali|dawa|mgonjwa|homa)\b/,
  ],
  [
    'person',
    /\b((talk|speak|write) to (a |an |some)?(human|person|manager|boss|somebody|someone|body|team)|real person|contact|customer service|whatsapp|kontakt|mit jemandem sprechen|parlare con|parler a|kuzungumza na|wasiliana)\b/,
  ],
  [
    'help',
    /\b(who are you|how (do|can) i use (this|it|the app|yavo)|how does (this|it|the app) work|wer bist du|chi sei|qui es tu|qui etes vous|wewe ni nani)\b|^(good (morning|afternoon|evening)|guten (tag|morgen|abend)|buongiorno|buonasera|bonsoir|habari za \w+|help|hello|hi|hey|habari|jambo|hujambo|ciao|hallo|bonjour|salut)$|\bwhat can (you|yavo)\b|\bwas kannst du\b|\bcosa (sai|puoi) fare\b|\bque (sais tu|savez vous|pouvez vous) faire\b|\bunaweza (kufanya )?nini\b/,
  ],
  [
    'thanks',
    /^(many |ok )?(thanks?|thank you|asante|danke|grazie|merci)( (yavo|a lot|very much|sana|mille|beaucoup))?$/,
  ],
] as const satisfies readonly (readonly [string, RegExp])[];

export type Topic = (typeof TABLE)[number][0];

/** What a question says beside all that belongs to a topic. */
export const beside = (topic: Topic, question: string): string =>
  TABLE.filter(([name]) => name === topic).reduce(
    (text, [, phrase]) => text.replace(new RegExp(phrase, 'g'), ' '),
    spoken(question),
  );

export function topicsOf(question: string): Topic[] {
  const text = spoken(question);
  return TABLE.filter(([, phrase]) => phrase.test(text)).map(([topic]) => topic);
}
