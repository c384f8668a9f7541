/*
 * Builds the heritage book, a sheet of the town's historic places and culture topics grouped by
 * kind, and the page of a single topic. Both wait for v336Load before they read anything; the book
 * takes its entries from the feed, the topic page from V336.topics. Cards and photo buttons lead
 * into the same viewer through v336View, and the topic page links back to the book.
 */
import { V43_SUBS } from '../../places/categories/sub-groups';
import { feedNow } from '../../places/feed/feed';
import { v336Load } from '../../places/heritage/load';
import { V336 } from '../../places/heritage/state';
import type { CultureTopic } from '../../places/heritage/types';
import type { FeedEntry } from '../../places/types';
import { loadWhole } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { empty, sheetHead, tag, tags } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { xTile } from '../../shell/parts/tiles';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { paragraphs, picture, sourceList } from './parts';

/** All places of the town's past, by their kinds, and the topics of its culture. */

const v336Card = ({ id, title, imgs: [first], media = [], sub }: FeedEntry): Html =>
  html`<button class="he-pic" ${tap('v336View', 'place', id)}>${picture(title, first ? { f: first } : undefined)}<b>${title}</b><small>${joined(
    sub,
    media.length > 1 && k29T('{1} [photo|photos]', media.length),
  )}</small></button>`;

/**
 * Takes the second element of a sub-group as the kind and keeps the entries whose hk equals it. An
 * entry whose hk matches no sub-group appears under no heading.
 */
const group = ([, name]: (typeof V43_SUBS)['her'][number], entries: readonly FeedEntry[]): Html | false => {
  const own = entries.filter(({ hk }) => hk === name);
  // A kind without entries returns false, so no heading stands over an empty grid.
  return own.length > 0 && html`<h3>${label(name)}</h3><div class="he-grid">${own.map(v336Card)}</div>`;
};

/** Opens the heritage of the town as a book to leaf through. */
export async function v336Her(): Promise<void> {
  // The skeleton fills the sheet while the loads run; the finished book is opened in the same way
  // afterwards.
  openSheet(V38_SK);
  // The two loads do not depend on each other and run side by side, but feedNow may be read only
  // when both are done.
  await Promise.all([v336Load(), loadWhole(() => import('../../places/feed/feed'))]);
  // Entries need at least one picture, and either the her mark or a topic. The filter makes a new
  // array, so sorting leaves the feed's own order alone. The sort counts on a numeric ho, lowest
  // first, and each group keeps that order.
  const entries = feedNow()
    .filter(({ t, her, topic, imgs }) => t === 'place' && (her || topic) && imgs.length)
    .sort((a, b) => a.ho! - b.ho!);
  openSheet(
    entries.length
      ? html`${sheetHead(html`🧿 History & Heritage`, {
          sub: html`The Zandrel that is here to stay: the old towns, the museums and ruins, and the culture that built them.`,
        })}<button class="btn gold wide" ${tap('v336Tour')}>▶ Take the tour</button><div class="x-tiles">${xTile(
          ki('scroll'),
          'Timeline & trade routes',
          tap('v334History'),
          'From the first Swahili towns to UNESCO',
        )}${xTile(ki('calendar'), 'Plan a heritage day', tap('v335Trip', [], true), 'Guide, boat and lunch in one request')}</div>${V43_SUBS.her!.map(
          one => group(one, entries),
        )}<p class="mut">Swipe sideways on any place to walk through it photo by photo. Swipe up for the next place.</p>`
      : html`${sheetHead(html`History & Heritage`)}${empty(html`This needs the internet the first time. Please try again when you are online.`, false)}`,
  );
}

/**
 * Without slides, first is undefined and the page simply starts with its heading. The credit line
 * appears only when the slide has one.
 */
const lead = ({ slides: [first], name }: CultureTopic): Html | false =>
  first?.f !== undefined &&
  html`<figure class="he-top">${picture(name, { f: first.f })}${first.c && html`<figcaption class="x-credit">📷 ${first.c}</figcaption>`}</figure>`;

const topicPage = (topic: CultureTopic): Html => {
  const { slug, name, summary, history, sources, slides } = topic;
  // Apostrophes are taken out of the name before it goes into the message: "Ma'ulidi" becomes
  // "Maulidi".
  const hello = `Hello Marhalo Zandrel, about ${name.replaceAll("'", '')}: `;
  // The viewer gets the topic as a place whose id is c- and the slug, so the slug "dhow" opens as
  // "c-dhow". The button is left out when there are no slides to show.
  return html`<article class="he" data-topic="${slug}">${lead(topic)}${sheetHead(name)}${tags(tag(html`🧿 Culture`, 'gold'))}<p class="he-lead">${wholeText(
    summary,
  )}</p><div class="x-two">${
    slides.length > 0 &&
    html`<button class="btn gold" ${tap('v336View', 'place', `c-${slug}`)}>▶ See the photos</button>`
  }<button class="btn" ${tap('v336Her')}>All history & heritage</button></div>${paragraphs(history)}${sourceList(
    sources,
  )}<p class="mut">Do you know more, or tell it differently in your family? <button class="link" ${tap('waChat', hello)}>Tell the team</button> and we will add it.</p></article>`;
};

/** One topic of the heritage book. */
export async function v336Topic(slug: string): Promise<void> {
  await v336Load();
  const topic = V336.topics.find(one => one.slug === slug);
  // With topics loaded, an unknown slug means that the link leads nowhere. With none loaded
  // nothing can be said about the slug, so the toast asks for the internet instead.
  if (topic) openSheet(topicPage(topic));
  else if (V336.topics.length) run(call('linkGone'));
  else toast(html`This needs the internet`);
}
