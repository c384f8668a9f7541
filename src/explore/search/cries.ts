import { plain } from '../../places/search/letters';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { xRow } from '../../shell/parts/rows';
import { complaintIn } from '../yavo/complaints';
import type { Topic } from '../yavo/topics';
import { searchAgain } from './overlay';
import type { SearchScreen } from './results';
import { above, closing } from './rows';

/**
 * Yavo answers in the first rows where somebody needs help, and where the search finds nothing that fits. What a text is
 * about, the search knows from what Yavo is asked.
 */

let topicOf: ((text: string) => string | undefined) | undefined;
let isWish = (_topic: string): boolean => false;
let isOfBoats = (_word: string): boolean => false;
let learning = false;

async function learn(): Promise<void> {
  const [{ topicsOf, belongsTo, isWish: isAsked }, { teachSearch }] = await Promise.all([
    import('../yavo/topics'),
    import('../yavo/for-search'),
  ]);
  await teachSearch();
  isWish = topic => isAsked(topic as Topic);
  topicOf = text => topicsOf(text)[0];
  isOfBoats = word => belongsTo('boats', plain(word));
  // What was typed meanwhile may have been one.
  searchAgain();
}

const emergency = (): Html => xRow('⛑', 'Emergency', [closing, call('openSOS')], 'Police, fire, ambulance');
const doctor = (): Html =>
  xRow('🩺', 'Doctor & hospital', [closing, call('v335Health', 'doc')], 'In danger call 999 or 112.');

const mechanic = (): Html => xRow('🛠', 'Boat breakdown', [closing, call('v315Mech')], 'Call a mechanic');

/** Whoever cries for help finds it first; a wound that nothing here is called after is an emergency. */
function helpFor(text: string, near: boolean): Html[] {
  switch (topicOf?.(text)) {
    case 'emergency':
      return text.split(/\s+/).some(isOfBoats) ? [emergency(), mechanic()] : [emergency()];
    case 'health':
      return near ? [emergency(), doctor()] : [doctor()];
    case 'pharmacy':
      return [xRow('💊', 'Pharmacy', [closing, call('v335Health', 'rx')])];
    case 'lostMyself':
      return [xRow('🧭', 'Lost in the lanes?', call('imLost'))];
    default:
      return [];
  }
}

/** Two words are a search. */
const SENTENCE = 3;

/**
 * Who asks for nothing that can be had has a question: where a boat goes, what is on, how to sell a bicycle. How a thing comes
 * is said beside what is wanted.
 */
function isForYavo(text: string, { near, isWanted }: SearchScreen): boolean {
  const topic = topicOf?.(text);
  if (near) return true;
  if (topic === 'delivery' && isWanted) return false;
  return (
    text.split(/\s+/).length >= SENTENCE &&
    Boolean(topic) &&
    topic !== 'freshFish' &&
    !isWish(topic as string)
  );
}

/** Yavo thinks when the thumb rests, ms. */
const RESTS = 300;
let resting: ReturnType<typeof setTimeout> | undefined;

/** The text that was answered last. */
const last = { text: '', rows: [] as Html[] };

async function answer(text: string, screen: SearchScreen): Promise<void> {
  const { rowsOfYavo } = await import('./yavo-rows');
  const rows = await rowsOfYavo(text, screen).catch(() => []);
  if ($<HTMLInputElement>('xqIn')?.value.trim() !== text) return;
  Object.assign(last, { text, rows });
  if (rows.length || complaintIn(text)) searchAgain();
}

const thinking = (): Html => html`<p class="sr-read" role="status">✨ Yavo is thinking…</p>`;

const only = (rows: Html[]): SearchScreen => ({
  ways: [],
  rows: rows.values(),
  count: rows.length,
  named: false,
  near: false,
});

export function withHelp(screen: SearchScreen, text: string): SearchScreen | undefined {
  if (!learning) {
    learning = true;
    learn().catch(() => {
      learning = false;
    });
  }
  clearTimeout(resting);
  // How things stand is asked anew with the next search.
  if (!text) last.text = '';
  // Whoever waits for a meal wants no other one.
  const complains = complaintIn(text) !== undefined;
  // Whoever types a name is after that thing.
  if (!text || (screen.named && !complains)) return undefined;
  const help = helpFor(text, screen.near);
  const asks = !help.length && (complains || isForYavo(text, screen)) && last.text !== text;
  if (asks) resting = setTimeout(answer, RESTS, text, screen);
  if (asks && complains) return only([thinking()]);
  const rows = help.length || last.text !== text ? help : last.rows;
  if (!rows.length) return undefined;
  if (complains) return only(rows);
  return {
    ...screen,
    rows: screen.count ? above(rows, screen.rows) : [...rows, ...(screen.ask ? [screen.ask] : [])].values(),
    count: screen.count + rows.length,
  };
}
