import { spoken } from '../../places/search/match';
import type { Topic } from './topics';

/**
 * Whoever asks whether they may, and names what speaks against it, is sold nothing: a donkey ride for an expecting
 * mother, a sail in a storm.
 */

const ASKS =
  /\b(?:can|could|may|should|shall|is it|safe|dangerous|risky|allowed|ok|okay|still|will|darf|durfen|kann|konnen|soll|sollen|sollte|sicher|gefahrlich|fahrt|posso|possiamo|puo|possono|dobbiamo|sicuro|pericoloso|conviene|peut|puis|pouvons|peuvent|doit|dangereux|risque|prudent|paura|angst|peur|afraid|scared|worried|naogopa|naweza|tunaweza|anaweza|wanaweza|salama|hatari|ni sawa)\b/;

const WORRIES: readonly (readonly [topic: Topic, named: RegExp])[] = [
  [
    'health',
    /\b(?:pregnan\w+|expecting|trimester|schwanger\w*|incinta|gravidanza|enceinte|grossesse|mjamzito|mimba|pacemaker|herzschrittmacher|(?:high )?blood pressure|pressione alta|bluthochdruck|hypertension|presha|gips\w*|(?:in a|leg) cast|in plaster|gessat[oa]|ingessat[oa]|dans le platre|heart (?:condition|disease|problems?|surgery|operation)|herzkrank\w*|cardiopatic\w*|cardiaque|ugonjwa wa moyo|epilep\w*|kifafa|asthma\w*|asma\w*|asthmatique|pumu|stitches|genaht|punti di sutura|points de suture|after (?:an |my |her |his )?(?:operation|surgery)|operiert|operat[oa]|ear infection|ohrenentzundung|otite|concussion|thrombos\w*|trombos\w*|phlebite)\b/,
  ],
  [
    'streetFood',
    /\b(?:food poisoning|upset stomach|intossic\w*|mal di pancia|lebensmittelvergiftung|magen verderben|intoxication alimentaire|kuumwa tumbo)\b/,
  ],
  [
    'sea',
    /\b(?:(?:sea|mare|meer|mer|bahari)\b.{0,20} (?:safe|calm|dangerous|pericolos[oa]|sicuro|calmo|gefahrlich|ruhig|dangereuse?|calme|salama|hatari)|storm\w*|thunder\w*|lightning|rough|choppy|high waves|big waves|too windy|strong wind|wind is strong|gewitter|sturm|sturmisch|blitz\w*|hohe wellen|wind ist stark|starke[mnr]? wind|zu windig|temporale|tempesta|fulmini|mare mosso|onde alte|vento forte|troppo vento|orage\w*|tempete|foudre|grosse mer|mer agitee|grosses vagues|vent fort|trop de vent|dhoruba|radi|mawimbi makubwa|upepo mkali)\b/,
  ],
];

/** What such a question is about. */
export function worryIn(question: string): Topic | undefined {
  const text = spoken(question);
  return ASKS.test(text) ? WORRIES.find(([, named]) => named.test(text))?.[0] : undefined;
}
