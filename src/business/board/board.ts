/*
 * Shows the posts of the town's businesses and lets a business post, answer or close. Opening the
 * board reads the posts and draws a card for each, with buttons that depend on who is looking.
 * Posting, answering and closing each send one request and then open the board again, so what is
 * shown comes from the server and no copy of the posts is kept here. The slug from mine() decides
 * both what is offered and in whose name a request goes out.
 */
import '../tools.css';
import { modAdmin, shopMay } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { moment } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { callButton, dial, empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { readSheet } from '../read-sheet';
import type { BoardKind, BoardPost, BoardReply } from './types';

/** The board on which the town's businesses buy from each other first. */

const K21_KIND: Record<BoardKind, Word> = {
  need: 'I need',
  supply: 'I can supply',
  group: 'Joint order',
};

/** What another business says to a post. */
const ANSWER: Record<BoardKind, Word> = {
  need: 'I can supply this',
  supply: 'I want this',
  group: 'Count me in',
};

/** The business that posts and answers here; an admin without one only reads. */
const mine = (): string => (shopMay('run') ? SV.shop!.slug : '');

const head = (): Html =>
  sheetHead(html`The vendor board`, {
    sub: html`Buy from each other first. Post what you need or what you can supply. Businesses call each other and agree between themselves; no money moves through Marhalo Zandrel here.`,
  });

/** The board on which businesses say what they need and what they can supply. */
export function k21Board(): Promise<void> | void {
  if (!SV.on) return void xOffline();
  // An admin without a business passes this check and goes on to read the board, but mine() is
  // empty then, so the form and the answer buttons stay away.
  if (!mine() && !modAdmin())
    return openSheet(html`${head()}${empty(html`This is for businesses listed on Marhalo Zandrel.`, false)}`);
  return readSheet(head(), api<BoardPost[]>('GET', 'board'), board);
}

const board = (posts: BoardPost[]): Html =>
  html`${mine() && form()}${posts.length ? posts.map(card) : empty(html`Nothing posted yet.`, false)}`;

/**
 * The three values must stay equal to the BoardKind names, since the chosen one is sent as it is
 * and later picks the label of the card.
 */
const form = (): Html =>
  html`<form class="bt-f" novalidate ${on('submit', 'k21Post', self)}>${choice('kind', 'Kind|post', [
    ['need', 'I need'],
    ['supply', 'I can supply'],
    ['group', 'Joint order (others can join)'],
  ])}${field('text', 'body', 'What|board', {
    placeholder: 'For example: 4 kg of wheat flour by tomorrow',
    enter: 'next',
    more: html`maxlength="200"`,
  })}${field('text', 'qty', 'How much (optional)', { more: html`maxlength="60"` })}<button class="btn gold wide">Post it</button></form>`;

/**
 * The quantity joins the title when there is one: "Wheat flour by tomorrow" with "4 kg" reads
 * "Wheat flour by tomorrow · 4 kg". Status is mentioned once a post is no longer open.
 */
function card(post: BoardPost): Html {
  const { kind, body, qty, business, created_at, status, replies } = post;
  return html`<article class="x-box bt-c"><p class="bt-k ${kind}">${label(K21_KIND[kind])}</p><h3>${body}${qty && html` · ${qty}`}</h3><p class="mut">${business} · ${moment(
    created_at,
  )}${status !== 'open' && html` · ${html`closed`}`}</p>${
    replies.length > 0 && html`<ul>${replies.map(reply => answer(reply, kind))}</ul>`
  }${steps(post)}</article>`;
}

/**
 * Answers given from this board carry an empty note, so the standard words stand in for it. The
 * call link depends on a phone number being in the reply.
 */
const answer = ({ business, note, phone }: BoardReply, kind: BoardKind): Html =>
  html`<li><span><b>${business}</b> ${note || label(kind === 'group' ? 'Count me in' : 'I can help')}</span>${
    phone && dial(`+${phone}`, html`Call`)
  }</li>`;

/**
 * Chooses the buttons under a post. The business that posted can close it while it is open;
 * another business may answer, call, or both, and without either the whole row is left out.
 */
function steps({ id, kind, slug, status, business, phone, replies }: BoardPost): Html | false {
  const own = mine();
  const open = status === 'open';
  if (slug === own)
    return (
      open &&
      html`<div class="x-buttons"><button class="btn" ${tap('k21Close', id, self)}>Close it</button></div>`
    );
  // A business answers a post once: as soon as its slug is among the replies the button goes,
  // while the call button can stay.
  const answers = own && open && !replies.some(reply => reply.slug === own);
  return (
    Boolean(answers || phone) &&
    html`<div class="x-buttons">${
      answers && html`<button class="btn" ${tap('k21Reply', id, self)}>${label(ANSWER[kind])}</button>`
    }${phone && callButton(`+${phone}`, html`Call ${business}`)}</div>`
  );
}

export function k21Post(sent: HTMLFormElement): Promise<void> | void {
  const [kind, body, qty] = ['kind', 'body', 'qty'].map(name => typed(sent, name));
  // Checked here because the form is marked novalidate. "ab" is refused and the error goes to the
  // body field; three characters are enough.
  if (body!.length < 3) return fieldError(sent, 'body', 'Say what it is');
  return sendForm(sent, 'body', async () => {
    // Without a result from oneTap nothing is announced and the board is not drawn again, so the
    // form keeps what was typed.
    if (!(await oneTap('board', { slug: mine(), kind, body, qty }))) return;
    toast(html`Posted`);
    await k21Board();
  });
}

export async function k21Reply(id: number, button: HTMLButtonElement): Promise<void> {
  // The button is handed to sendOnce together with the work. If the request fails, the lines after
  // it are not reached, so no message claims that the answer was sent.
  await sendOnce(button, async () => {
    await api('POST', `board/${id}/reply`, { slug: mine(), note: '' });
    toast(html`Sent. They can see your business and call you.`, 3500);
    await k21Board();
  });
}

export async function k21Close(id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    // Closing names the business as well as the post. The board is then read again, and there the
    // post has lost its button and says that it is closed.
    await api('POST', `board/${id}/close`, { slug: mine() });
    await k21Board();
  });
}
