/*
 * Decides from word lists alone whether a sentence is a complaint, and of what. The text is
 * brought into plain form and split into words, then held against the rules in order, and the
 * first rule that fits gives the kind. A rule can ask for a thing, such as a meal word, together
 * with a phrase that says what is wrong. The lists are written without accents and apostrophes,
 * because they are compared with the plain form.
 */
import { plain } from '../../places/search/letters';
import { slips } from '../../places/search/match';

/**
 * Who has lost money, waits for a meal or is unhappy with a room says it in few words. These stand here, so that no chance
 * decides whether they are heard.
 */

export type Complaint = 'money' | 'meal' | 'stay' | 'any';

interface Said {
  is: Complaint;
  /** One of these words is said; without them the phrases alone are enough. */
  of?: string;
  /** And one of these phrases, wherever it stands, or behind that word. */
  with?: string;
  /**
   * Only counts after the first word of the thing: "food is late" is a complaint, "is it too late
   * for dinner" is not.
   */
  behind?: string;
}

const PAID =
  'paid payed charged deducted debited took pagato addebitato prelevato bezahlt gezahlt abgebucht paye debite preleve nimelipa nililipa tumelipa tulilipa imekata imekatwa zimekatwa wamekata';
const MONEY = `${PAID} payment money mpesa pagamento soldi denaro zahlung geld paiement argent malipo pesa hela`;
const MEAL =
  'food meal order dinner lunch breakfast dish pizza pilau biryani chapati delivery cibo ordine pranzo cena colazione consegna essen bestellung mittagessen abendessen fruhstuck lieferung repas commande nourriture dejeuner diner livraison plat chakula oda mlo agizo';
const STAY =
  'room house bathroom host hotel camera stanza alloggio bagno casa zimmer unterkunft gastgeber bad chambre logement maison hote chumba nyumba malazi mwenyeji';
const COMPLAIN =
  'complaint, complaints, complain, reclamo, lamentela, lamentarmi, beschwerde, beschweren, plainte, reclamation, plaindre, malalamiko, lalamiko, kulalamika';

/**
 * Order matters, since the first match wins. The general complaint words come last in the "any"
 * rule; further up, it would take "complaint about my room" away from "stay". For the same reason
 * a complaint that names both food and money counts as "meal", unless one of the first four rules
 * already heard lost money in it.
 */
const SAID: Said[] = [
  {
    is: 'money',
    of: PAID,
    with: 'twice, two times, 2 times, 2x, three times, due volte, 2 volte, zweimal, 2 mal, doppelt, deux fois, 2 fois, mara mbili, mara 2',
    behind: 'double, doppio',
  },
  {
    is: 'money',
    of: MONEY,
    with: 'no booking, no order, no ticket, no confirmation, not booked, not confirmed, but no, but nothing, nessuna prenotazione, senza prenotazione, ma niente, non confermata, keine buchung, nicht gebucht, nicht bestatigt, aber nichts, aber keine, pas de reservation, aucune reservation, mais rien, mais pas, hakuna booking, bila booking, hakuna nafasi, lakini hakuna, lakini sijapata',
  },
  {
    is: 'money',
    of: 'mpesa app card bank',
    with: 'took my money, took money, ate my money, preso i soldi, geld genommen, pris mon argent, pris largent, imekula pesa, imechukua pesa',
  },
  {
    is: 'money',
    with: 'where is my money, where is my refund, wheres my refund, refund has not, refund not, no refund yet, overcharged, charged too much, double payment, charged double, money disappeared, money is gone, wo ist mein geld, dove sono i miei soldi, dove il mio rimborso, ou est mon argent, ou est mon remboursement, pesa yangu iko wapi, pesa zangu ziko wapi',
  },
  {
    is: 'meal',
    of: MEAL,
    with: 'not arrived, hasnt arrived, didnt arrive, never arrived, not come, hasnt come, didnt come, never came, not delivered, not received, havent received, didnt receive, not got my, still waiting for my, still no, where is my, wheres my, non e arrivato, non e arrivata, non arriva, non ancora arrivato, dove il mio, dove la mia, in ritardo, nicht da, nicht gekommen, nicht angekommen, nicht geliefert, kommt nicht, wo bleibt, wo ist mein, wo ist meine, pas arrive, pas arrivee, pas livre, toujours pas, en retard, ou est mon, ou est ma, hakijafika, hakijaja, haijafika, haijaja, hajaleta, hakijaletwa, kimechelewa, imechelewa, bado sijapata, changu kiko wapi, yangu iko wapi',
    behind:
      'is late, is very late, is so late, is cold, came cold, arrived cold, is missing, zu spat, ist kalt, e freddo, est froid',
  },
  { is: 'meal', of: MEAL, with: COMPLAIN },
  {
    is: 'stay',
    of: STAY,
    with: COMPLAIN,
    behind:
      'is dirty, was dirty, is filthy, not clean, not as described, not like the photos, e sporca, ist dreckig, ist schmutzig, est sale, ni chafu, ni mchafu',
  },
  { is: 'money', of: MONEY, with: COMPLAIN },
  { is: 'any', with: COMPLAIN },
];

/**
 * Phrases are parted by a comma and a space, their words by one space. A missing list gives no
 * phrases, so it matches nothing.
 */
const list = (phrases = ''): string[][] =>
  phrases ? phrases.split(', ').map(phrase => phrase.split(' ')) : [];

const RULES = SAID.map(({ is, of, with: anywhere, behind }) => ({
  is,
  of: of?.split(' '),
  anywhere: list(anywhere),
  behind: list(behind),
}));

/** A slip of the thumb is forgiven in longer words; "kulala" is no half of "kulalamika". */
const same = (typed: string, word: string): boolean =>
  typed === word ||
  (word.length > 4 && typed.length > 4 && typed.length > word.length - 2 && slips(typed, word) === 1);

/**
 * The words of a phrase must stand next to each other and in order: "not arrived" is found in "has
 * not arrived", but not in "not yet arrived". Past the end of the text an empty string is
 * compared, which equals no word, so a phrase cut short doesn't match.
 */
const says = (words: string[], phrase: string[]): boolean =>
  words.some((_, at) => phrase.every((word, i) => same(words[at + i] ?? '', word)));

/** What somebody complains of; nothing when they don't. */
export function complaintIn(text: string): Complaint | undefined {
  // Joins the name when it comes as two words, since the lists hold it as the single word "mpesa".
  const words = plain(text)
    .replace(/\bm pesa\b/, 'mpesa')
    .split(' ');
  return RULES.find(({ of, anywhere, behind }) => {
    // A rule without a thing gets 0, which lets it pass the check below on its phrases alone; -1
    // means that the thing was not named.
    const thing = of ? words.findIndex(typed => of.some(word => same(typed, word))) : 0;
    if (thing < 0) return false;
    // For "double room paid by card" the thing is "paid" at 2, which leaves "by card": the
    // "double" before it is not seen, and nobody is taken to have paid double.
    const after = words.slice(thing + 1);
    return anywhere.some(phrase => says(words, phrase)) || behind.some(phrase => says(after, phrase));
  })?.is;
}
