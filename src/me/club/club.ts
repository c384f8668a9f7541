/*
 * Draws the club sheet from three answers read together: the guest's standing, their invitation
 * and the word of the day. Opening it also stores the word in a variable of the module, because
 * the answer form later needs its meaning and example, which the sheet itself does not show. So
 * v314Club has to draw the sheet before v314Sw can run. The invitation's link goes from the
 * sheet's button straight into the message for friends.
 */
import './club.css';
import { tellFriends } from '../../places/sharing/share';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { grouped } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import type { ClubStatus, InviteCode, WordOfTheDay } from './types';

/** The guests' club: points, inviting friends, and a Kiswahili word a day. */

interface Club {
  club: ClubStatus;
  invite: InviteCode;
  word: WordOfTheDay;
}

const readClub = async (): Promise<Club> => {
  // All three start at once, so the wait is that of the slowest. If one fails, the whole read
  // fails and no part of the sheet is built from the others.
  const [club, invite, word] = await Promise.all([
    api<ClubStatus>('GET', 'me/club'),
    api<InviteCode>('GET', 'me/invite'),
    api<WordOfTheDay>('GET', 'swahili/today'),
  ]);
  return { club, invite, word };
};

/**
 * The two percentages are added before they are shown: 2 and 1 read as 3% back. At the top tier
 * `next` is null, and the part about trips still to go falls away.
 */
const standing = ({ trips_12m: trips, next, points_pct, bonus_pct }: ClubStatus): Html =>
  html`${html`${trips} [trip|trips] in 12 months`}${
    next && html` · ${html`${next.trips_to_go} more to ${serverText(next.name)}`}`
  } · ${html`${points_pct + bonus_pct}% back in points`}`;

/**
 * A missing or zero `least` picks the sentence that names no minimum price for the friend's trip.
 */
const sheet = ({ club, invite, word }: Club): Html =>
  html`${sheetHead(html`Zandrel Club · ${serverText(club.tier)}`, { sub: standing(club) })}<p class="cl-points"><b>${grouped(
    club.points,
  )}</b><small>Marhalo points · 1 point = KES 1 off</small></p><h3>Invite a friend</h3><p>${
    invite.least
      ? html`You both get ${invite.points} points after their first trip of ${money0(invite.least)} or more.`
      : html`You both get ${invite.points} points after their first trip.`
  }</p><p class="cl-code">${
    invite.code
  }</p><button class="btn gold wide" ${tap('v314Share', invite.url)}>Share my invite</button><h3>Swahili word of the day · ${html`streak ${club.streak}`}</h3><p class="cl-word" lang="sw">${
    word.word
  }</p><form novalidate ${on('submit', 'v314Sw', self)}>${field('text', 'answer', 'What does it mean?', {
    more: html`maxlength="60"`,
  })}<button class="btn gold wide">Check</button></form><p id="v314r" role="status"></p>`;

export async function v314Club(): Promise<void> {
  if (!needAccount(call('v314Club'))) return;
  await openPage(readClub, club => {
    // Set while the sheet is being built, before its form exists, so v314Sw always finds a word.
    // Each opening replaces it.
    today = club.word;
    return sheet(club);
  });
}

export const v314Share = (link: string): void =>
  void tellFriends(`${k29T('Come to Zandrel with me — we both get points on Marhalo Zandrel:')} ${link}`);

/** The word on the sheet: its meaning is told with the answer. */
let today: WordOfTheDay;

export const v314Sw = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'answer', async () => {
    // The server judges the answer; its message is the only thing used from the reply. If the
    // request fails, the lines below do not run and the meaning stays untold.
    const { message } = await api<{ message: string }>('POST', 'me/swahili', {
      answer: typed(form, 'answer'),
    });
    // The meaning and example are shown whatever the verdict was, from the word that this sheet
    // was drawn with.
    const { word, meaning, example } = today;
    draw($('v314r'), html`<b>${serverText(message)}</b> — ${word} = ${meaning}. <i>${example}</i>`);
  });
