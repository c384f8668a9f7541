import { type Topic, topicOf } from '../../../src/explore/yavo/topics';
import type { YavoAnswer, YavoReplyCard } from '../../../src/explore/yavo/types';
import { plain } from '../../../src/places/search/letters';
import type { ServerItem } from '../../../src/places/types';
import { add, townClock, townDay } from '../../../src/shell/calendar/dates';
import { hhmm, money0 } from '../../../src/shell/text/text';
import { btPrice } from '../../../src/town/boats/fares';
import { BOAT_JETTIES, type Jetty } from '../../../src/town/boats/jetty-list';
import { funSunTimes, prayersOn } from '../../../src/town/conditions/sun';
import { type Routes, refuse } from '../../asking/ask';
import { records, text } from '../../asking/fields';
import { nextRuns } from '../../boats/taxi/runs';
import { openingAt } from '../../places/opening';
import { happening } from '../../plan/calendar/calendar';
import type { Business, Town } from '../../store/town';
import { weatherOn } from '../../town/conditions/forecast';
import { seaLevel, tideTable, WALK_MAX } from '../../town/conditions/tides';
import { parcelsOf } from '../../town/parcels/land';
import { type Found, find, understood } from './find';
import { greeting, houseRule } from './guide';
import { type Say, speaker } from './say';

/** The assistant answers from what the town knows, and says so when it does not. */

export const yavoRoutes: Routes = {
  'POST yavo': ({ town, body }): YavoAnswer => {
    if (!town.health.yavo) refuse(503, 'AI is off');
    const messages = body.messages ? records(body, 'messages', 100) : [];
    const question = text(messages.at(-1) ?? {}, 'content', 1000);
    if (!question) refuse(400, 'Ask something first');
    const asked = { town, question, say: speaker(text(body, 'lang') || 'en') };
    const topic = topicOf(question);
    const rule = houseRule(town, question);
    const answer = rule
      ? { reply: rule }
      : (business(asked) ?? (topic && TOLD[topic]?.(asked)) ?? listings(asked));
    const hello = messages.length === 1 && greeting(town);
    return hello ? { ...answer, reply: `${hello}! ${answer.reply}` } : answer;
  },
  'POST search/understand': ({ town, body }) =>
    understood(town, text(body, 'q', 300) || refuse(400, 'Write what you look for')),
};

interface Asked {
  town: Town;
  question: string;
  say: Say;
}

const names = (all: readonly { title: string }[]): string => all.map(({ title }) => title).join(', ');

// ---- listings ----

const cardOf = (item: ServerItem): YavoReplyCard => ({
  ...{ type: 'item', id: item.id, title: item.title, price: item.price, unit: item.unit, area: item.area },
  ...{ photo: item.photos?.[0], shop: item.provider?.name, offer_pct: item.offer_pct ?? undefined },
});

/** The best one comes as a booking when a day or the people are known. */
function cardsOf({ query: { day, people }, items }: Found): YavoReplyCard[] {
  const [first, ...others] = items.map(cardOf);
  if (!first) return [];
  const dated = (day || people) && items[0]!.book_type !== 'info';
  return [dated ? { ...first, type: 'book', date: day ?? townDay(), people } : first, ...others];
}

const SHOWN = 3;

function listings({ town, question, say }: Asked): YavoAnswer {
  const found = find(town, question, SHOWN);
  const [first] = found.items;
  if (!first)
    return {
      reply: say('I do not know that. Ask me about tides, boats, sails, food or festivals.'),
      chips: ['Plan my day', 'When can I walk to Shela?', 'Halal food near me'],
    };
  return {
    reply: say(found.near ? 'Nothing has all of that. This comes near: {1}.' : '{1} fits best.', first.title),
    cards: cardsOf(found),
  };
}

/** A sail, a meal and a stay make a day. */
function wholeDay({ town, question, say }: Asked): YavoAnswer {
  const { people, day } = find(town, question, 0).query;
  const wish = `${people ? ` for ${people}` : ''}${day ? ` ${day === townDay() ? 'today' : 'tomorrow'}` : ''}`;
  const found = ['sunset sail', 'dinner', 'room'].map(what => find(town, what + wish, 1));
  return {
    reply: say('Your day: {1}. Choose what you like.', names(found.flatMap(({ items }) => items))),
    cards: found.flatMap(cardsOf),
  };
}

// ---- sea and sky ----

const MINUTE = 60_000;

/** When the shore path changes from dry to wet or back. */
function walkChanges(at: number, dry: boolean): number {
  let then = at;
  while (seaLevel(then) <= WALK_MAX === dry) then += 10 * MINUTE;
  return then;
}

function tide({ say }: Asked): YavoAnswer {
  const at = Date.now();
  const dry = seaLevel(at) <= WALK_MAX;
  const ahead = tideTable(at).extremes.filter(one => one.at > `${townDay()} ${townClock()}`);
  const [high, low] = (['high', 'low'] as const).map(type => ahead.find(one => one.type === type));
  return {
    reply: [
      `${say(dry ? 'Shore path walkable' : 'Shore path flooded — take a boat')}.`,
      say(dry ? 'You can walk until {1}.' : 'You can walk from {1}.', townClock(walkChanges(at, dry))),
      high && say('Next high water: {1}.', high.at.slice(11)),
      low && say('Next low water: {1}.', low.at.slice(11)),
    ]
      .filter(Boolean)
      .join(' '),
    chips: ['Full tide curve', 'Book a boat'],
  };
}

function weather({ say }: Asked): YavoAnswer {
  const { wind, warmest } = weatherOn(townDay());
  const sky = `${Math.round(warmest)} °C, ${Math.round(wind)} km/h`;
  return { reply: say('The sun sets at {1} today. Wind: {2}.', hhmm(funSunTimes().sunset), sky) };
}

// ---- the town ----

/** The jetties that a question names, in its order. */
function jettiesIn(question: string): Jetty[] {
  const asked = plain(question);
  const place = ({ name, id }: Jetty): number =>
    Math.max(asked.indexOf(plain(name)), asked.indexOf(id === 'zandrel-main' ? 'zandrel' : plain(id)));
  return BOAT_JETTIES.filter(jetty => place(jetty) >= 0).sort((a, b) => place(a) - place(b));
}

function boat({ town, question, say }: Asked): YavoAnswer {
  const named = jettiesIn(question);
  const jetty = (id: string): Jetty => BOAT_JETTIES.find(one => one.id === id)!;
  const to = named.at(-1) ?? jetty('shela');
  const from = named.length > 1 ? named[0]! : jetty(to.id === 'zandrel-main' ? 'shela' : 'zandrel-main');
  const { seat, private: whole } = btPrice(from, to, 'slow');
  const [run] = nextRuns(town, from.id, to.id);
  const fare = say('From {1} to {2} a seat costs {3}.', from.name, to.name, money0(seat));
  return {
    reply: run ? `${fare} ${say('The next shared boat leaves at {1}.', run.depart)}` : fare,
    cards: [
      {
        ...{ type: 'boat', title: `${from.name} → ${to.name}`, from: from.name, to: to.name },
        ...{ price: seat, private: whole },
      },
    ],
  };
}

/** Somebody who is hungry now wants to know who cooks now. */
const NOW = /\b(now|sasa|ora|adesso|jetzt|maintenant)\b/i;

function food(asked: Asked): YavoAnswer | undefined {
  const { town, question, say } = asked;
  if (!NOW.test(question)) return undefined;
  const open = town.businesses
    .filter(({ category, status }) => category === 'food' && status === 'live')
    .map(shopCard)
    .filter(({ open_now }) => open_now)
    .slice(0, SHOWN);
  if (!open.length) return { reply: say('No kitchen is open right now.'), chips: ['Show all food'] };
  return { reply: say('Open now: {1}.', names(open)), cards: open };
}

const opening = ({ hours, closed, kitchen }: Business): ReturnType<typeof openingAt> =>
  kitchen?.paused ? { open_now: false, closed_today: true } : openingAt(hours, Date.now(), closed);

const shopCard = (shop: Business): YavoReplyCard => ({
  ...{ type: 'shop', title: shop.name, slug: shop.slug, kind: shop.kind, area: shop.area, photo: shop.cover },
  open_now: opening(shop).open_now ?? undefined,
});

/** Whoever names a business sees it, and hears when it is open. */
function business({ town, question, say }: Asked): YavoAnswer | undefined {
  const asked = ` ${plain(question)} `;
  const shop = town.businesses.find(
    ({ name, status }) => status === 'live' && asked.includes(` ${plain(name)} `),
  );
  if (!shop) return undefined;
  const { open_now, opens, closes } = opening(shop);
  const reply = closes
    ? say('{1} is open until {2}.', shop.name, closes)
    : opens
      ? say('{1} opens at {2}.', shop.name, opens)
      : open_now === false
        ? say('{1} is closed today.', shop.name)
        : `${shop.name}, ${shop.area}.`;
  return { reply, cards: [shopCard(shop)] };
}

function events({ town, say }: Asked): YavoAnswer {
  const coming = happening(town, townDay(), add(townDay(), 30)).slice(0, SHOWN);
  const dated = coming.map(({ title, starts }) => `${title} (${starts.slice(8)}/${starts.slice(5, 7)})`);
  return { reply: say('Coming up: {1}.', dated.join(', ')) };
}

function land({ town, say }: Asked): YavoAnswer | undefined {
  const plots = parcelsOf(town)
    .filter(({ status }) => status === 'live')
    .slice(0, SHOWN);
  if (!plots.length) return undefined;
  return {
    reply: say('Land for sale: {1}.', names(plots)),
    cards: plots.map(({ id, title, area_m2, asking_price, location, photos }) => ({
      ...{ type: 'land', id, title, area_m2, price: Number(asking_price) || 0, area: location },
      photo: photos?.[0],
    })),
  };
}

/** What the town knows besides its listings. */
const TOLD: Partial<Record<Topic, (asked: Asked) => YavoAnswer | undefined>> = {
  plan: wholeDay,
  tide,
  weather,
  prayer: ({ say }) => ({
    reply: say(
      'Prayer times today: {1}.',
      prayersOn()
        .map(([name, at]) => `${name} ${hhmm(at)}`)
        .join(' · '),
    ),
  }),
  transport: boat,
  food,
  events,
  race: events,
  land,
};
