/*
 * Turns a post into a card: header, text, media with tags, poll, catch and the row of buttons,
 * where each part is left out if the post has nothing for it. The buttons carry ids and not the
 * post itself, so their actions look it up when tapped. k30Redraw finds the card on the page by
 * the id that k30Card gave it and draws it again from the current state.
 */
import { smallPhoto } from '../../shell/storage/light-copies';
import './card.css';
import { img } from '../../server/requests/api';
import { trBtn } from '../../server/translate-button';
import { ago } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { officeMark } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { k27PollHTML } from '../circles/poll';
import { K27 } from '../circles/state';
import type { AskState } from '../kinds';
import { cmMediaHTML } from '../media/grid';
import { given, QZR } from '../reactions/summary';
import { K30_STATE, k30Secn } from '../sections';
import { K30, k30Find } from '../state';
import type { Author, CommunityPost, PostTag } from '../types';

/** A post as a card of the feed. */

/** Somebody's picture, or the first letter of their name. */
export const k30Av = ({ avatar, name }: Author): Html =>
  avatar.startsWith('/uploads/')
    ? html`<img class="k30av" src="${img(smallPhoto(avatar))}" alt="" loading="lazy" decoding="async">`
    : html`<i class="k30av" aria-hidden="true">${[...name.trim()][0] ?? '?'}</i>`;

/** Who has not told their name is a guest. */
export const authorName = ({ name, official }: Author): Part =>
  html`${name || html`Guest`}${officeMark(official)}`;

const chip = (text: Html, look = ''): Html => html`<em class="k30sp ${look}">${text}</em>`;

/**
 * The circle is named only while K27.cf is empty. A state shows only on posts of the section
 * 'ask', and one without an entry in K30_STATE appears under its raw name.
 */
function head({ id, user, sec, area, circle, created_at, state, demo, held }: CommunityPost): Html {
  return html`<header>${k30Av(user)}<div><b class="no-sw">${authorName(user)}</b><p><small>${dotted(
    k30Secn(sec),
    area,
    !K27.cf && circle && serverText(circle),
    html`${ago(created_at)} ago`,
  )}</small>${sec === 'ask' && state && chip(label(K30_STATE[state as AskState] ?? state), `s-${state}`)}${
    demo && chip(html`Sample`)
  }${held && chip(html`Waiting for the team`)}</p></div><button class="k30more" aria-label="More" ${tap('k30Menu', id)}>${ki('more')}</button></header>`;
}

/** A few words without a picture are the picture. */
const FEW = 90;

/**
 * The special look needs both: no media and fewer than 90 units of text, so 89 still gets it and
 * 90 does not.
 */
const text = ({ body, media }: CommunityPost): Html =>
  html`<div class="k30t ${!media.length && body.length < FEW && 'k30few'}" data-tr><p class="tr-src no-sw" dir="auto">${body}</p>${trBtn()}</div>`;

const LONGEST_TAG = 34;
/** So many letters fit beside each other on a picture; more can be scrolled. */
const FIT = 30;

/**
 * The business is preferred to the title, except where there is none or the title begins with
 * "Sample". "Sunset sail" by "Nyota Sails" thus shows as "Nyota Sails", while "Sample sail" keeps
 * its title.
 */
const tagName = ({ title, biz }: PostTag): string =>
  (biz && !title.startsWith('Sample') ? biz : title).slice(0, LONGEST_TAG);

function media(post: CommunityPost): Html {
  const { tags } = post;
  // Counts the names as shown, after cutting and without the gaps: "Nyota Sails" has 11 letters,
  // so two tags make 22 and fit, three make 33 and scroll.
  const wide = tags.map(tagName).join('').length > FIT;
  return html`<div class="k30md ${tags.length > 0 && 'tagged'}">${cmMediaHTML(post)}${
    tags.length > 0 &&
    html`<div class="k30tgs ${wide && 'hscroll'}">${tags.map(
      tag => html`<button class="k30tg no-sw" ${tap('k30Tag', tag.id)}>${ki('pin')}${tagName(tag)}</button>`,
    )}</div>`
  }</div>`;
}

/**
 * Only the first tag is used, as the thing that can be reserved; further ones appear with the
 * media alone.
 */
function dayCatch({ catch: landed, tags: [tag] }: CommunityPost): Html | false {
  if (!landed) return false;
  // The default applies only when `left` is missing. A catch that is sold out has 0, which stays
  // 0, is shown as such and removes the button.
  const { fish, kg, left = kg, at } = landed;
  return html`<div class="k30cat">${ki('fish')}<p><b class="no-sw">${fish}</b>${
    at ? html`${left} of ${kg} kg left · landed ${at}` : html`${left} of ${kg} kg left`
  }</p>${tag && left > 0 && html`<button class="btn gold" ${tap('k30Reserve', tag.id)}>Reserve some</button>`}</div>`;
}

/**
 * Gives false for 0, so that a button without any count shows its icon alone.
 */
const most = (many: number): Html | false => many > 0 && html`<span>${many}</span>`;

/**
 * `mine` is the key of the reader's own reaction or null; it decides between its emoji and the
 * empty heart. The summary shows at most three kinds, and is hidden from screen readers, which
 * already get the count from the button.
 */
function foot(post: CommunityPost): Html {
  const { id, my_reaction: mine, cheers, comments } = post;
  return html`<footer><button class="${mine && 'on'}" aria-label="React" ${tap('k30Rx', id)}>${
    mine ? html`<i>${QZR[mine].emoji}</i>` : ki('heart')
  }${most(cheers)}</button><button aria-label="Replies" ${tap('k30Replies', id)}>${ki('chat')}${most(
    comments,
  )}</button><button ${tap('k30PShare', id)}>${ki('share')}<span>Share</span></button>${
    cheers > 0 &&
    html`<span class="k30rx" aria-hidden="true">${given(post)
      .slice(0, 3)
      .map(kind => html`<i>${QZR[kind].emoji}</i>`)}</span>`
  }</footer>`;
}

/**
 * The id with "cmp" is what k30Redraw searches for, so both must change together. A post with tags
 * but no pictures still gets the media part, because the tags are drawn there. The hidden element
 * at the end starts out empty and has its own id per post.
 */
export const k30Card = (post: CommunityPost): Html =>
  html`<article class="k30p ${post.id === K30.linked && 'k30hl1'}" id="cmp${post.id}" data-id="${post.id}" data-card>${head(post)}${
    post.body && text(post)
  }${(post.media.length > 0 || post.tags.length > 0) && media(post)}${
    post.booked && html`<p class="k30bk">${ki('check')} Booked through Marhalo Zandrel</p>`
  }${post.poll && k27PollHTML(post.id, post.poll)}${dayCatch(post)}${foot(post)}<div class="k30pick" id="k30k${post.id}" hidden></div></article>`;

/** Draws the card of a post again; what is the same stays, so that no picture flickers. */
export function k30Redraw(id: number): void {
  // A post that is no longer in the state is passed over, and its card stays as it is.
  const post = k30Find(id);
  if (post) redraw($(`cmp${id}`), k30Card(post));
}
