import { dangerIn } from '../../places/danger/danger';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { xRow } from '../../shell/parts/rows';
import { complaintIn } from '../yavo/complaints';
import { advice, aidRows, anyway, helpRows, isHarmless, waysRows } from './in-danger';
import { searchAgain } from './overlay';
import { askYavo, resultScreen, type SearchScreen } from './results';
import { above, closing } from './rows';

/**
 * Yavo answers in the first rows where somebody needs help, and where the search finds nothing that fits. What a text is
 * about, the search knows from what Yavo is asked.
 */

/** What Yavo understands, from the first letter on. */
let learnt: (typeof import('../yavo/topics') & typeof import('../yavo/worries')) | undefined;
let learning = false;

async function learn(): Promise<void> {
  const [topics, { teachSearch }, worries, { adviceIn }] = await Promise.all([
    import('../yavo/topics'),
    import('../yavo/for-search'),
    import('../yavo/worries'),
    import('../yavo/advice'),
  ]);
  await teachSearch();
  learnt = { ...topics, ...worries };
  advice.give(adviceIn);
  // What was typed meanwhile may have been one.
  searchAgain();
}

function topicOf(text: string): string | undefined {
  if (!learnt) return undefined;
  const { isCry, topicsOf, worryIn } = learnt;
  return isCry(text) || worryIn(text) === 'emergency'
    ? 'emergency'
    : topicsOf(text).find(topic => topic !== 'emergency');
}

/** Whether Yavo has more to say than what is found. */
function isTold(text: string): boolean {
  const [topic] = learnt?.topicsOf(text) ?? [];
  return topic !== undefined && !learnt!.isWish(topic);
}

const pharmacy = (): Html => xRow('💊', 'Pharmacy', [closing, call('v335Health', 'rx')]);

/** Whoever says that nobody is in danger still looks for somebody who treats a fever. */
function careFor(text: string, screen: SearchScreen): SearchScreen | undefined {
  if (screen.count || dangerIn(text) !== 'hurt') return undefined;
  const rows = [...waysRows('hurt'), pharmacy()];
  const healers = resultScreen('doctor');
  return { ...healers, ways: [], rows: above(rows, healers.rows), count: healers.count + rows.length };
}

/** Two words are hardly a cry, unless they surely are. */
const SENTENCE = 3;

/** What the plain words of danger have missed, or what is less grave. */
function helpFor(text: string, near: boolean): Html[] {
  const words = text.split(/\s+/);
  const isNone = dangerIn(text) === false;
  switch (topicOf(text)) {
    case 'emergency':
      if (words.length < SENTENCE && !learnt!.topicsOf(text, learnt!.QUITE_SURE).length) return [];
      return [...helpRows(learnt!.cryFor(text), text), anyway(text)];
    case 'health':
      // Whoever asks whether they may is told who knows.
      if (isNone || !['health', undefined].includes(learnt!.worryIn(text))) return [];
      return near ? helpRows('hurt', text) : waysRows('hurt');
    case 'pharmacy':
      return [...aidRows(text), pharmacy()];
    case 'lostMyself':
      return helpRows('lost', text);
    default:
      return [];
  }
}

/** Yavo thinks when the thumb rests, ms. */
const RESTS = 300;
let resting: ReturnType<typeof setTimeout> | undefined;

/** The text that was answered last, and whether the search had found something for it. */
const last = { text: '', isFound: false, rows: [] as Html[] };

async function answer(text: string, screen: SearchScreen): Promise<void> {
  const rows = await import('./yavo-rows').then(({ rowsOfYavo }) => rowsOfYavo(text, screen)).catch(() => []);
  if ($<HTMLInputElement>('xqIn')?.value.trim() !== text) return;
  Object.assign(last, { text, rows, isFound: screen.count > 0 });
  // Whoever was told to wait waits no longer.
  if (rows.length || !screen.count || complaintIn(text) || isTold(text)) searchAgain();
}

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
  if (!text || (!complains && screen.named)) return undefined;
  if (!complains && isHarmless(text)) return careFor(text, screen);
  const { count, comesNear, ask } = screen;
  const help = helpFor(text, screen.near);
  const isKnown = last.text === text && last.isFound === count > 0;
  // Which pharmacy is open on Sunday, Yavo tells.
  const isRow = !help.length || topicOf(text) === 'pharmacy';
  const isAsked = isRow && !isKnown;
  if (isAsked) resting = setTimeout(answer, RESTS, text, screen);
  // Nobody takes what is found for the answer while a better one may come.
  const isAwaited = isAsked && (complains || !count || isTold(text));
  const waiting = isAwaited ? [html`<p class="sr-read">Looking…</p>`, ...(count ? [] : [askYavo(text)])] : [];
  const told = isRow && isKnown ? last.rows : [];
  const rows = [told, help].find(({ length }) => length) ?? waiting;
  if (!rows.length) return undefined;
  if (complains && !help.length) return only(rows);
  // What only comes near is no help to whoever has an answer.
  const topic = topicOf(text);
  // Whoever asks whether the ice is safe is sold none.
  const isWorried = learnt?.worryIn(text) !== undefined;
  const isHelp = help.length > 0 && topic === 'emergency';
  const isAnswered =
    !count || (rows !== waiting && (isHelp || isWorried || (comesNear && topic !== 'pharmacy')));
  return {
    ...screen,
    // Nobody sells tomorrow's wind.
    rows: isAnswered
      ? [...rows, ...(rows === waiting && ask ? [ask] : [])].values()
      : above(rows, screen.rows),
    count: count + (rows === waiting ? 0 : rows.length),
  };
}
