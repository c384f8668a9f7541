/*
 * Tells the words of a question that may name what is looked for from those that only hold it
 * together, and guesses the question's language from the same lists. The lists are split once,
 * when the module loads, into one set for each language and one set of them all. Passing a word
 * over goes by the joint set first, then by how it is translated and whether it is the name of a
 * thing, so the wider test builds on the narrower one. Guessing the language goes back to the
 * separate sets and counts. Words are compared exactly as the lists spell them, so they have to
 * come in lower case, without accents or punctuation.
 */
import { ENGLISH } from './english-words';
import { TIE, thingCalled } from './things';

/**
 * Words that hold a question together and say nothing of what is looked for, in the five languages. What can be
 * bought here is not among them: a "hat" is no German verb.
 */
const TABLE = {
  en: `
a an the this that these those some any all
hi i me my we us our you your it its they
am is are be was do does did have has had can could doesnt dont may might shall should will would must
who what when where which why how much many
in on at to of for from with by about into out up before after behind between through without against
and or if there here near nearby nearest closest next around
want whats wheres whos pls plz please wants need needs like looking look find show tell give get getting go going take buy see visit use send sending deliver delivered bring carry
place places somewhere someone somebody something anything together altogether things way people person persons pax guests adults
max ca please just now open opened best good nice cost costs price prices one two three four five six week weeks month months until till til thru during each per total altogether sometime ideally incl only
so off them no not cant too her his she he him again been being came come coming done every very quite even ever never
always often once over under down away back while also as else both more most less than then same such own
but because maybe already still soon half really exactly actually basically properly
nearly possible possibly happen happens happening love make makes made making let lets keep keeps put run running left
right think thinking know told heard say said ask asked wondering wonder hoping theres im ive id youre weve isnt
arent wasnt wont couldnt didnt having hey thanks ok cool decent fine lovely great awesome gonna wanna u r ur anyone
anybody nobody everybody everyone everything nothing used using himself herself other others another thing stuff bit
lot lots whose sale across time times later early late quickly urgently finally ago date tried super
`,
  sw: `
kwa kutoka toka na ya wa la za cha vya mwa pa ni si katika au hapa hapo kule huko karibu iko yuko uko liko kiko ziko zipo kuna kufanya je
wapi nini nani gani lini vipi ngapi saa bei nauli mimi sisi yangu wangu yetu watu mtu
nataka tunataka twataka nahitaji tunahitaji twahitaji natafuta tunatafuta twatafuta naomba naweza ninaweza tunaweza nipate kupata pata
mmoja wawili watatu wanne watano sita hadi nina kwenda kununua nunua tuma kutuma leta kuleta kuletwa iletwe ziletwe yaletwe kuletewa kubeba kila kuona piga mpiga tafadhali sasa wazi bora nzuri jumla kabla wiki mwezi tarehe kuanzia mpaka kufikia ajili tu
sana kama lakini hii huu hiki hilo hizi hayo hivi hivyo zake chake vyake wako zetu zenu mwanangu mama baba
aje akae nzima mzima kidogo kali kwenye kuja kwanza tena kabisa siwezi
sijui sitaki ana wana una ina zina lina kina hana hatuna sina hakuna baada mwisho pia bado tayari haraka upesi ndio
hapana wenyewe yenyewe mwenyewe ningependa tungependa kutumia nyingi wengi wengine nyingine mwingine mbaya kuwa awe
iwe ambaye ambayo ambapo naogopa dogo ndogo
`,
  it: `
a il lo la i gli le un uno una di del dello della dei degli delle da dal dalla al allo alla ai agli alle
nel nella su sul sulla mio mia miei mie nostro nostra con per tra fra e ed o che chi cui cosa come dove quando quanto quanta quanti quante quale quali
si ci mi ce sono sia siamo ho abbiamo qualcuno qualcosa altro altra altre altri vorrei vorremmo voglio vogliamo cerco cerchiamo posso possiamo si puo serve
trovo trovare prendere compro comprare fare andare partire arrivare arrivo vedere visitare mandare spedire inviare portare consegnare consegnato consegnata consegnati consegnate costa costano prezzo
durante entro qui qua vicino vicina piu aperto aperta aperti ora ore orari fa adesso favore bello bella buon buono buona migliore migliori
persona persone due tre quattro cinque sei settimana mese totale tutto compreso massimo prima dopo verso partenza
non ha hai hanno se va vanno vuole vogliono sta stanno bene male viene vengono devo deve dobbiamo anche ancora gia mai
sempre solo soltanto troppo poco molto molta molti tanto tanta ogni qualche niente nulla presto tardi subito
quello quella quelli questo questa questi ne lui lei
loro noi voi col sulle sui ma perche senza sopra sotto dentro fuori essere avere avete stato stata c fatto faccio dire
sapere sapete magari circa comunque allora quindi serio mettere togliere bisogno grazie ciao salve pure suo sua suoi
sue tuo tua vostro vostra anno anni mesi cosi poi chiede guarda resta restano nostre super preso presa vendita libero libera liberi libere
`,
  de: `
an du der die das den dem des ein eine einen einem einer eines und oder im in am an auf aus bei beim mit nach von vom
zu zum zur fur um ich mir mich wir uns unser unsere unserer unserem mein meine meiner meinem meinen guten tag zusammen als man es gibt ist sind habe haben kann konnen konnte
mochte mochten will wollen brauche brauchen suche suchen finde finden kaufen gehen komme kommen fahren machen
besuchen schicken verschicken senden bringen tragen liefern geliefert lieferung jemand jemanden jemandem gibts gehts gehn wo wie was wann wer wohin welche welcher welches viel viele kostet kosten preis uhr zeiten wird ans ins hier dort nahe nahen
nachste nachsten nachster bitte offen geoffnet jetzt gut gute guter gutes guten beste besten person personen leute
zwei drei vier funf sechs woche monat ab bis furs insgesamt gesamt inkl vor noch maximal wahrend nur hab dafur
nicht so er sie ihr ihm ihn ihre ihren sein seine seinen sich kommt muss mussen darf durfen soll sollen sollte lassen
lasst werden wurde wurden ware waren war bin bist seid hatte hatten habt geht ging liegt steht stehen passt macht
mache machst mehr weniger sehr ganz alles alle allen aber dass ob weil wenn dann denn doch mal schon nie immer wieder
einmal irgendwo irgendwas irgendwer etwas nichts kein keine keinen keiner ohne gern gerne bald spat fruh schnell
fehlt braucht nimmt gab sagt sieht sehen hin her weg raus rein rauf runter drin drauf dran drinnen sonst
vielleicht moglich eher danke hallo selbst selber uber unter zwischen gegen wegen trotz seit gesucht wollte wollten
wurd wars unsre dieser diese dieses diesen jede jeder jedes jeden andere anderen anderer beide beides euch ihnen dein
deine verkaufen verkauf langsam super darin frei freie freies zeig zeige
`,
  fr: `
a me le la les un une des du de au aux en dans sur pour par avec et ou que qui quoi quel quelle quels quelles quand
comment combien est sont sommes suis y il elle je on nous mon ma mes notre nos ce cet cette ces ici pres proche plus
t pr voudrait veux veut veulent voudrais voudrions voulons svp stp achete cherche cherchons peut peux pouvons trouver trouve faire aller partir acheter voir visiter envoyer livrer livraison livree livrees
besoin ouvert ouverte maintenant sil vous plait heure heures horaires fait coute coutent prix bon bonne meilleur meilleure meilleurs
personne personnes deux trois quatre cinq six semaine mois pendant durant depuis avant vers maxi compris
pas ne quelquun quelque quelques chose se sa ses son leur leurs lui eux elles ils va vont vais sans tout toute tous
toutes rien meme trop tres bien mal peu beaucoup
deja encore jamais toujours souvent bientot vite tot tard comme chez contre
entre sous apres si donc alors puis parce existe faut faudrait doit dois devons etre ont as avez avons ete etait etais
serait serais sera sais sait dit prendre mettre passe passer passent reste rester restent aide merci bonjour salut
autre autres chaque cas aussi super autour debout fini finir juste seulement vraiment environ hier possible vendre libre libres
`,
};

/**
 * Taken from the keys of the table, so a list added there widens this type, the sets below and the
 * guess of the language without another change. The keys are the codes that callers get back from
 * languageOf.
 */
export type Language = keyof typeof TABLE;

/**
 * The trim is needed because each list begins and ends with a line break: without it the split
 * would leave an empty word in every set. Then isSmall('') would be true, and languageOf would
 * count the gap between two spaces as a word of all five languages. A word that stands twice in
 * one list does no harm, as the set keeps it once. The cast is there because Object.entries gives
 * its keys as plain strings, and "as const" keeps each pair a tuple that can be taken apart by
 * position.
 */
const languages = Object.entries(TABLE).map(
  ([language, words]) => [language as Language, new Set(words.trim().split(/\s+/))] as const,
);
/**
 * Here the languages are mixed: what is small in one of them is small in a question in any other.
 * The German "die", for example, is also passed over in an English sentence. So before a word is
 * added to one list, it must be certain that it names nothing worth looking for in the other four.
 */
const words = new Set(languages.flatMap(([, small]) => [...small]));

/** "What to do" asks for something, however small its words are. */
export const asksForSomething = (word: string): boolean =>
  word.includes(TIE) && thingCalled(word)?.name === 'activity';

/** Whether a word is one of them, or several that belong together are. */
export const isSmall = (word: string): boolean =>
  words.has(word) || (word.split(TIE).every(one => words.has(one)) && !asksForSomething(word));

/** How large and how old something is tells things apart, and names none. */
const HOW = new Set('big full help little local long new old short small strong whole'.split(' '));

/**
 * These are compared with what ENGLISH gives for a word, not with the word itself, unlike the set
 * above, which isAside asks for the word as it comes. A word that ENGLISH doesn't have becomes an
 * empty string there and matches nothing. This test doesn't ask whether the word is also the name
 * of a thing: if ENGLISH gives "family" for "famiglia", that is an aside, though "famiglia" stands
 * in a row of THINGS. The last test of isAside alone would not let it pass as one.
 */
const WHOM = new Set('adult child couple family friend human me my people relative we'.split(' '));

/** Whether a word only says who comes, when and how politely, and nothing of what is looked for. */
export const isAside = (word: string): boolean =>
  isSmall(word) ||
  HOW.has(word) ||
  WHOM.has(ENGLISH.get(word) ?? '') ||
  (ENGLISH.has(word) && !thingCalled(word));

/** The language of a text in plain letters, by the small words that only few languages have; none where they don't tell. */
export function languageOf(text: string): Language | undefined {
  // Points for each language that has at least one word of the text. A language without any is not
  // entered at all, so a text without small words, or an empty one, leaves this empty.
  const speaking = new Map<Language, number>();
  // Only the plain space parts words here. Words joined by TIE stay one word, which stands in no
  // list and so gives no points. Two spaces in a row give an empty word, which is in no list
  // either. A word that is said twice counts twice.
  for (const word of text.split(' ')) {
    // All languages that share this spelling, not just the first: "la" is found in the Kiswahili,
    // Italian and French lists, "was" in the English and German ones.
    const said = languages.filter(([, small]) => small.has(word));
    // Each word has one point to give, shared equally by the languages that know it, so that a
    // word of one language alone weighs more than one that many have. In "was kostet das" the
    // first word gives a half to English and a half to German, the other two give German one each:
    // 2.5 against 0.5. For a word that no language has, the loop doesn't run, so there is no
    // division by zero.
    for (const [language] of said) speaking.set(language, (speaking.get(language) ?? 0) + 1 / said.length);
  }
  // The highest comes first. The entries are spread into an array because a Map can't be sorted.
  // With fewer than two languages the second, or both, are undefined, which the next line has to
  // allow for.
  const [first, second] = [...speaking].sort(([, a], [, b]) => b - a);
  // The first must be strictly ahead, so a tie tells nothing: "was" alone gives a half each to
  // English and German, and the answer is undefined. "dove la" gives Italian one and a third
  // against a third each for Kiswahili and French, so it is Italian. Where only one language has
  // points, it is measured against 0 and wins. Callers have to be ready for undefined, also with
  // an empty text.
  return first && first[1] > (second?.[1] ?? 0) ? first[0] : undefined;
}
