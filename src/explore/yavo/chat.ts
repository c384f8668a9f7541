import '../../shell/parts/bubble.css';
import { v30Item } from '../../places/catalogue/find';
import { dangerIn } from '../../places/danger/danger';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { overlayOpen } from '../../shell/back/overlays';
import { hourOf } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { emblem, type Html, html } from '../../shell/markup';
import { asList, call, run, tap } from '../../shell/operations-table';
import { $, draw, say } from '../../shell/page';
import { xSpeak } from '../../shell/speech/voice';
import { S } from '../../shell/state';
import { k29T, serverText } from '../../shell/text/words';
import { getConditions } from '../../town/conditions/conditions';
import { help } from '../help';
import { QUESTIONS, type QuestionKey, TOLD } from '../questions';
import { yavoCard } from './reply-card';
import { type Reply, RULES, type RuleName, yavoBrain } from './rules';
import { type Chip, chatLog, type YavoMessage, yavoHist } from './state';
import type { YavoAnswer, YavoQuestion } from './types';

/** The chat: one question after the other, each with its answer. */

const FRESH = 15 * 60_000;

/** Who comes back to an answer reads from when it is. */
const isFrom = ({ at }: YavoMessage): Html | false =>
  at !== undefined && now() - at > FRESH && html`<small class="yv-at">${hourOf(at)}</small>`;

const bubble = (message: YavoMessage): Html => {
  const { who, txt, to, chips = [], cards = [], ways = [], typing } = message;
  return html`${isFrom(message)}${message.help && help()}<p class="bubble ${who} ${typing && 'typing'}" dir="auto"><b class="unseen">${who === 'me' ? html`You` : html`Yavo`}</b> ${emblem(txt)}</p>${
    cards.length > 0 &&
    html`<div class="yv-cards x-card">${cards.map(card => yavoCard(card, [call('searchTaken', v30Item(card.id ?? '')?.id ?? '', to)]))}</div>`
  }${
    ways.length > 0 &&
    html`<div class="yv-ways">${ways.map(([name, open]) => html`<button class="btn" ${tap(...asList(open))}>${serverText(name)}</button>`)}</div>`
  }${
    chips.length > 0 &&
    html`<div class="chip-row wraps">${chips.map(([text, does]) => html`<button ${tap(does)}>${serverText(text)}</button>`)}</div>`
  }`;
};

export function drawChat(): void {
  drawAnswers();
  const chat = $('chat');
  if (chatLog.at(-1)?.help) [...(chat?.querySelectorAll('.help') ?? [])].at(-1)!.scrollIntoView();
  else chat?.lastElementChild?.scrollIntoView({ block: 'end' });
}

const drawAnswers = (): void => draw($('chat'), html`${chatLog.map(bubble)}`);

/** The same for whoever reads there: nothing moves. */
export function yavoAgain(): void {
  const chat = $('chat')!;
  const { scrollTop } = chat;
  drawAnswers();
  chat.scrollTop = scrollTop;
}

const chipOf = (key: QuestionKey): Chip => [QUESTIONS[key][0], call('yavoQuick', key)];

export function yavoSay(txt: string, chips: readonly QuestionKey[] = []): void {
  chatLog.push({ who: 'yavo', txt, chips: chips.map(chipOf) });
  drawChat();
}

type Answer = Omit<YavoMessage, 'who'>;

/** An answer of the phone; a screen that says it better opens at once. */
function told({ opens, chips = [], ...reply }: Reply): Answer {
  if (opens) run(asList(opens));
  return { ...reply, chips: chips.map(chipOf) };
}

// ---- the town's assistant ----

/** So many turns the server hears of. */
const TURNS = 12;

function outside(): YavoQuestion['context'] {
  const { tideTxt: tide, advice, sunset, wind } = getConditions();
  return { tide, advice, sunset, wind, where: S.tab === 'ramani' ? 'the map' : S.tab };
}

/** Whether the phone has to answer, since nobody else does. */
function nobodyThere(error: unknown): boolean {
  if (!(error instanceof RequestFailure)) return false;
  if (error.kind !== 'refused') return true;
  if (error.reason === 'no assistant') SV.yavo = false;
  return !SV.yavo;
}

/** What the town's assistant says; nothing when there is none. */
async function yavoAI(question: string): Promise<Answer | undefined> {
  yavoHist.push({ role: 'user', content: question });
  const asked: YavoQuestion = { messages: yavoHist.slice(-TURNS), lang: S.lang, context: outside() };
  try {
    const { reply: txt, cards, chips = [] } = await api<YavoAnswer>('POST', 'yavo', asked);
    yavoHist.push({ role: 'assistant', content: txt });
    return { txt, cards, chips: chips.map((text): Chip => [text, call('xYavo', text)]) };
  } catch (error) {
    yavoHist.pop();
    if (nobodyThere(error)) return undefined;
    const { reason, message } = error as RequestFailure;
    return { txt: message, chips: reason === 'signed out' ? [['Sign in', call('openAccount')]] : [] };
  }
}

// ---- asking ----

/** What answers where no assistant does, for a question that stands on a button. */
export type Otherwise = readonly [rule: RuleName, about?: string];

interface Asked {
  /** What a button itself leads to needs no assistant. */
  own?: Otherwise;
  otherwise?: Otherwise;
  aloud?: boolean;
}

/** An answer that comes at once looks as if nobody had thought about it, ms. */
const PAUSE = 450;

async function answerTo(question: string, { own, otherwise }: Asked): Promise<Answer> {
  // Right after the start nobody knows yet whether there is one.
  if (!own) await SV.reading;
  const theirs = !own && SV.on && SV.yavo ? await yavoAI(question) : undefined;
  if (theirs) return theirs;
  const [rule, about = ''] = own ?? otherwise ?? [];
  const [reply] = await Promise.all([rule ? RULES[rule].answer(about) : yavoBrain(question), wait(PAUSE)]);
  return told(reply);
}

async function answer(question: string, mine: YavoMessage, asked: Asked, help: boolean): Promise<void> {
  const txt = k29T('Yavo is thinking…');
  const message: YavoMessage = { who: 'yavo', txt, help, to: question, typing: true };
  // It stands under its question, also when another one was asked since.
  chatLog.splice(chatLog.indexOf(mine) + 1, 0, message);
  drawChat();
  const found = await answerTo(question, asked);
  delete message.typing;
  Object.assign(message, found, { at: now() });
  drawChat();
  if (overlayOpen('xyavo')) tell(message.txt, asked);
}

function tell(txt: string, { aloud }: Asked): void {
  if (aloud) xSpeak(txt);
  else say(html`${txt}`);
}

/** Questions that were asked while an answer was awaited come next. */
let last = Promise.resolve();

/** Asks something; the answer to a spoken question is read aloud. */
export function ask(question: string, asked: Asked = {}): void {
  const mine: YavoMessage = { who: 'me', txt: question };
  chatLog.push(mine);
  // What stands on a button is no cry, whatever the language.
  const danger = asked.own || asked.otherwise ? undefined : dangerIn(question);
  // A cry waits for no answer.
  if (danger === 'cry') {
    const txt = k29T('Here are the emergency contacts.');
    chatLog.push({ who: 'yavo', txt, help: true });
    drawChat();
    return tell(txt, asked);
  }
  drawChat();
  last = last.then(() => answer(question, mine, asked, danger !== undefined));
}

/** A question that the app itself has offered; what opens a screen does so, whoever answers the others. */
export function yavoQuick(key: QuestionKey): void {
  const [says, rule, about] = QUESTIONS[key];
  const leads: Otherwise = [rule, about];
  ask(k29T(says), TOLD.includes(rule) ? { otherwise: leads } : { own: leads });
}
