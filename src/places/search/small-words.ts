/*
 * Keeps one set of small words per language and puts them to two uses. Joined together, the sets
 * tell whether a word can be passed over, whichever language it is from. Kept apart, they let the
 * words of a text vote for the language it is written in. Both look words up exactly as they stand
 * in the table, in small letters and without accents, so a text has to be brought into that form
 * first.
 */
import { TIE } from './things';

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
`,
  sw: `
kwa kutoka toka na ya wa la za cha vya mwa pa ni si katika au hapa hapo kule huko karibu iko yuko uko liko kiko ziko kuna kufanya je
wapi nini nani gani lini vipi ngapi saa bei nauli mimi sisi yangu wangu yetu watu mtu
nataka tunataka nahitaji tunahitaji natafuta tunatafuta naomba naweza ninaweza tunaweza nipate kupata pata
mmoja wawili watatu wanne watano sita hadi nina kwenda kununua nunua tuma kutuma leta kuleta kuletwa iletwe ziletwe yaletwe kuletewa kubeba kila kuona piga mpiga tafadhali sasa wazi bora nzuri jumla kabla wiki mwezi tarehe kuanzia mpaka kufikia ajili tu
`,
  it: `
a il lo la i gli le un uno una di del dello della dei degli delle da dal dalla al allo alla ai agli alle
nel nella su sul sulla mio mia miei mie nostro nostra con per tra fra e ed o che chi cui cosa come dove quando quanto quanta quanti quante quale quali
si ci mi ce sono sia siamo ho abbiamo qualcuno qualcosa altro altra altre altri vorrei vorremmo voglio vogliamo cerco cerchiamo posso possiamo si puo serve
trovo trovare prendere compro comprare fare andare partire arrivare arrivo vedere visitare mandare spedire inviare portare consegnare consegnato consegnata consegnati consegnate costa costano prezzo
durante entro qui qua vicino vicina piu aperto aperta aperti ora ore orari fa adesso favore bello bella buon buono buona migliore migliori
persona persone due tre quattro cinque sei settimana mese totale tutto compreso massimo prima dopo verso partenza
`,
  de: `
an du der die das den dem des ein eine einen einem einer eines und oder im in am an auf aus bei beim mit nach von vom
zu zum zur fur um ich mir mich wir uns unser unsere unserer unserem mein meine meiner meinem meinen guten tag zusammen als man es gibt ist sind habe haben kann konnen konnte
mochte mochten will wollen brauche brauchen suche suchen finde finden kaufen gehen komme kommen fahren machen
besuchen schicken verschicken senden bringen tragen liefern geliefert lieferung jemand jemanden jemandem gibts gehts gehn wo wie was wann wer wohin welche welcher welches viel viele kostet kosten preis uhr zeiten wird ans ins hier dort nahe nahen
nachste nachsten nachster bitte offen geoffnet jetzt gut gute guter gutes guten beste besten person personen leute
zwei drei vier funf sechs woche monat ab bis furs insgesamt gesamt inkl vor noch maximal wahrend nur hab dafur
`,
  fr: `
a me le la les un une des du de au aux en dans sur pour par avec et ou que qui quoi quel quelle quels quelles quand
comment combien est sont sommes suis y il elle je on nous mon ma mes notre nos ce cet cette ces ici pres proche plus
t pr voudrait veux veut veulent voudrais voudrions voulons svp stp achete cherche cherchons peut peux pouvons trouver trouve faire aller partir acheter voir visiter envoyer livrer livraison livree livrees
besoin ouvert ouverte maintenant sil vous plait heure heures horaires fait coute coutent prix bon bonne meilleur meilleure meilleurs
personne personnes deux trois quatre cinq six semaine mois pendant durant depuis avant vers maxi compris
`,
};

/**
 * Follows the keys of the table, so a new block of words there is a new language here and takes
 * part in the vote as well.
 */
export type Language = keyof typeof TABLE;

/**
 * Without the trim, the line breaks around each block would leave an empty string in every set,
 * and an empty word would count as small. A word written twice in a block does no harm, as a set
 * holds it once.
 */
const languages = Object.entries(TABLE).map(
  ([language, words]) => [language as Language, new Set(words.trim().split(/\s+/))] as const,
);
/**
 * One set for all languages, so a word added to a single block is small in the other four, too.
 */
const words = new Set(languages.flatMap(([, small]) => [...small]));

/** Whether a word is one of them, or several that belong together are. */
export const isSmall = (word: string): boolean =>
  words.has(word) || word.split(TIE).every(one => words.has(one));

/** The language of a text in plain letters, by the small words that only few languages have; none where they don't tell. */
export function languageOf(text: string): Language | undefined {
  // Holds only languages that had at least one word; a text without small words leaves it empty,
  // and the answer is undefined.
  const speaking = new Map<Language, number>();
  // Two spaces in a row give an empty word, which is in no set and adds nothing.
  for (const word of text.split(' ')) {
    const said = languages.filter(([, small]) => small.has(word));
    // Each word has one vote, shared among the languages that know it: "pour" gives French 1, "je"
    // gives French and Kiswahili 1/2 each, "la" gives 1/3 each to those two and Italian. A word
    // nobody knows never gets here, so nothing is divided by zero.
    for (const [language] of said) speaking.set(language, (speaking.get(language) ?? 0) + 1 / said.length);
  }
  const [first, second] = [...speaking].sort(([, a], [, b]) => b - a);
  // Only a clear lead counts. "je la" leaves French and Kiswahili level at 5/6 and gives
  // undefined; "pour je la" gives French. A language alone in the vote is measured against 0 and
  // wins.
  return first && first[1] > (second?.[1] ?? 0) ? first[0] : undefined;
}
