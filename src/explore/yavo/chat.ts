import '../../shell/parts/bubble.css';
import { v30Item } from '../../places/catalogue/find';
import { dangerIn } from '../../places/danger/danger';
import { indexStands } from '../../places/search/keep-index';
import { v343Parse } from '../../places/search/query';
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
import { forecast } from '../../town/conditions/weather';
import { readHad } from '../search/read-had';
import { teachSearch } from './for-search';
import { inFull } from './in-full';
import { alone, known } from './known';
import type { Reply } from './reply';
import { yavoCard } from './reply-card';
import { chatLog, type YavoMessage, yavoHist } from './state';
import type { YavoAnswer, YavoQuestion } from './types';

/** The chat: one question after the other, each with its answer. */

const FRESH = 15 * 60_000;

/** Who comes back to an answer reads from when it is. */
const isFrom = ({ at }: YavoMessage): Html | false =>
  at !== undefined && now() - at > FRESH && html`<small class="yv-at">${hourOf(at)}</small>`;

const bubble = (message: YavoMessage): Html => {
  const { who, txt, to, chips = [], cards = [], ways = [], typing } = message;
  return html`${isFrom(message)}<p class="bubble ${who} ${typing && 'typing'}" dir="auto"><b class="unseen">${who === 'me' ? html`You` : html`Yavo`}</b> ${emblem(txt)}</p>${
    cards.length > 0 &&
    html`<div class="yv-cards x-card">${cards.map(card => yavoCard(card, [call('searchTaken', v30Item(card.id ?? '')?.id ?? '', to)]))}</div>`
  }${
    ways.length > 0 &&
    html`<div class="yv-ways">${ways.map(([name, open]) => html`<button class="btn" ${tap(...asList(open))}>${serverText(name)}</button>`)}</div>`
  }${
    chips.length > 0 &&
    html`<div class="chip-row wraps">${chips.map(chip => html`<button ${tap('yavoQuick', chip)}>${serverText(chip)}</button>`)}</div>`
  }`;
};

export function drawChat(): void {
  drawAnswers();
  $('chat')?.lastElementChild?.scrollIntoView({ block: 'end' });
}

const drawAnswers = (): void => draw($('chat'), html`${chatLog.map(bubble)}`);

/** The same for whoever reads there: nothing moves. */
export function yavoAgain(): void {
  const chat = $('chat')!;
  const { scrollTop } = chat;
  drawAnswers();
  chat.scrollTop = scrollTop;
}

export function yavoSay(txt: string, chips?: YavoMessage['chips']): void {
  chatLog.push({ who: 'yavo', txt, chips });
  drawChat();
}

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

type Answer = Omit<YavoMessage, 'who'>;

async function yavoAI(question: string): Promise<Answer> {
  yavoHist.push({ role: 'user', content: question });
  const asked: YavoQuestion = { messages: yavoHist.slice(-TURNS), lang: S.lang, context: outside() };
  try {
    const { reply, cards, chips, unknown, found } = await api<YavoAnswer>('POST', 'yavo', asked);
    // Then the phone may know something that comes near, else it offers the team.
    const own = unknown || found ? told(await alone(question)) : undefined;
    const answer = {
      txt: reply,
      cards,
      chips,
      ...own,
      ...(found && { txt: reply.replace(found, () => own!.txt) }),
    };
    yavoHist.push({ role: 'assistant', content: answer.txt });
    return answer;
  } catch (error) {
    yavoHist.pop();
    if (nobodyThere(error)) return told(await alone(question));
    const { reason, message } = error as RequestFailure;
    return { txt: message, ...(reason === 'signed out' && { chips: ['Sign in'] }) };
  }
}

const told = ({ says: txt, chips, cards, ways }: Reply): Answer => ({ txt, chips, cards, ways });

/** An answer that comes at once looks as if nobody had thought about it, ms. */
const PAUSE = 450;

async function answer(question: string, asked: YavoMessage, aloud: boolean): Promise<void> {
  const message: YavoMessage = { who: 'yavo', txt: k29T('Yavo is thinking…'), to: question, typing: true };
  const [own] = await Promise.all([known(question), wait(PAUSE)]);
  const asks = !own && SV.on && SV.yavo;
  // It stands under its question, also when another one was asked since.
  chatLog.splice(chatLog.indexOf(asked) + 1, 0, message);
  if (asks) drawChat();
  const found = asks ? await yavoAI(question) : told(own ?? (await alone(question)));
  delete message.typing;
  Object.assign(message, found, { at: now() });
  drawChat();
  if (!overlayOpen('xyavo')) return;
  if (aloud) xSpeak(message.txt);
  else say(html`${message.txt}`);
}

/** What was asked last, with all that it meant. */
let before = '';

/** Nobody waits longer for what the town knows of a day, ms. */
const SLOW = 2000;

/** Questions that were asked while an answer was awaited come next. */
let last = Promise.resolve();

/** Asks something, as it stands in the chat; the answer to a spoken question is read aloud. */
export function ask(question: string, { shown = question, aloud = false } = {}): void {
  const asked: YavoMessage = { who: 'me', txt: shown };
  chatLog.push(asked);
  drawChat();
  // A cry waits for no other answer, and leans on no question before it.
  if (dangerIn(question)) return void answer(question, asked, aloud);
  last = last.then(async () => {
    await Promise.all([teachSearch(), indexStands()]).catch(() => {});
    before = inFull(question, before);
    // What cannot be had on its day is not offered for it.
    if (v343Parse(before).day) await Promise.race([Promise.all([readHad(before), forecast()]), wait(SLOW)]);
    return answer(before, asked, aloud);
  });
}

/** A chip is asked as it was written, whatever the language it is shown in. */
export function yavoQuick(chip: string): void {
  if (chip === 'Sign in' && SV.on && !SV.user) return void run(call('openAccount'));
  ask(chip, { shown: serverText(chip) });
}
