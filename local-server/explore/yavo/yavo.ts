/*
 * Answers a typed question with a reply and often cards, trying one source after the other until
 * one has something to say. A rule of the team wins, then the app's own question about a named
 * thing, then plots for sale, then the buttons and the search, which admits it when nothing fits.
 * The speaker made from the caller's language goes along, since questions are compared with
 * translated sentences too. A second route only reads a wish into its parts.
 */
import { QUESTIONS, type Question } from '../../../src/explore/questions';
import { found, itemCard, shopCard, storyOf } from '../../../src/explore/yavo/found';
import type { YavoAnswer } from '../../../src/explore/yavo/types';
import { DB } from '../../../src/places/catalogue/db';
import { PV } from '../../../src/places/catalogue/providers';
import { V9_P } from '../../../src/places/pop/areas';
import { meanings } from '../../../src/places/search/sentence/match';
import { v343Parse } from '../../../src/places/search/sentence/query';
import type { SearchQuery } from '../../../src/places/search/types';
import { hourOf, momentOf } from '../../../src/shell/calendar/dates';
import { turnsOf } from '../../../src/town/conditions/shore';
import { onlyAsks, type Routes, refuse } from '../../asking/ask';
import { records, text } from '../../asking/fields';
import { SITES } from '../../sample/conditions/heritage/sites';
import type { Town } from '../../store/town';
import { tideTable } from '../../town/conditions/tides';
import { parcelsOf } from '../../town/parcels/land';
import { knownIn, lookThrough } from '../look-through';
import { understood } from './find';
import { greeting, houseRule } from './guide';
import { type Say, speaker } from './say';

/**
 * The assistant answers what the phone does not know by itself: what the team has told it, land, and what the town
 * offers. It says so when it does not know.
 */

export const yavoRoutes: Routes = {
  'POST yavo': onlyAsks(async ({ town, body }): Promise<YavoAnswer> => {
    const messages = body.messages ? records(body, 'messages', 100) : [];
    // Only the last message is answered; the ones before it count merely for whether to greet.
    const question = text(messages.at(-1) ?? {}, 'content', 'question');
    if (!question) refuse(400, 'Ask something first');
    if (!town.health.yavo) refuse(503, 'AI is off');
    const say = speaker(text(body, 'lang') || 'en');
    lookThrough(await knownIn(town));
    const asked = v343Parse(question);
    const rule = houseRule(town, asked.words);
    // Each source after the rule gives undefined to pass the question on, so offered stands last:
    // it passes nothing on.
    const answer = rule
      ? { reply: rule }
      : (toldOf(question, say) ?? land(town, asked, say) ?? offered(question, say));
    const hello = messages.length === 1 && greeting(town);
    return hello ? { ...answer, reply: `${hello}! ${answer.reply}` } : answer;
  }),
  'POST search/understand': onlyAsks(async ({ town, body }) => {
    const typed = text(body, 'q') || refuse(400, 'Write what you look for');
    return understood(await knownIn(town), typed);
  }),
};

/** The app's own question about what somebody has looked at. */
function toldOf(question: string, say: Say): YavoAnswer | undefined {
  // The whole sentence has to be the same, in the caller's language: with "de", "Erzähl mir etwas
  // über Dhow earrings" meets the item Dhow earrings, and one more word would send it on to the
  // next source.
  const isMeant = (name: string): boolean => question === say('Tell me about {1}', name);
  const item = DB.items.find(({ name }) => isMeant(name));
  if (item) return { reply: storyOf(item), cards: [itemCard(item)] };
  const shop = PV.list?.find(({ name }) => isMeant(name));
  if (shop) return { reply: storyOf(shop), cards: [shopCard(shop)] };
  const site = SITES.find(({ name }) => isMeant(name))?.summary;
  const reply = site ?? Object.values(V9_P).find(({ n }) => isMeant(n))?.about;
  return reply === undefined ? undefined : { reply };
}

const NEXT = { high: 'Next high water: {1}.', low: 'Next low water: {1}.' } as const;

/** When the sea turns next. */
function tide(say: Say): YavoAnswer {
  const ahead = turnsOf(tideTable()).filter(({ at }) => momentOf(at) > Date.now());
  // Takes the first of each kind, so the turns have to come in order of time. High water is named
  // first even when low water is sooner, and a kind with no turn ahead is left out.
  const next = (['high', 'low'] as const).flatMap(type => ahead.find(one => one.type === type) ?? []);
  return { reply: next.map(({ type, at }) => say(NEXT[type], hourOf(momentOf(at)))).join(' ') };
}

/** What stands on a button of the app carries what it is about; everything else is looked for as it was typed. */
function offered(question: string, say: Say): YavoAnswer {
  // For a question that is on no button, rule stays undefined and about falls back to the typed
  // words.
  const [, rule, about = question] =
    Object.values<Question>(QUESTIONS).find(([says]) => say(says) === question) ?? [];
  return rule === 'tide' ? tide(say) : offers(about, say);
}

function offers(question: string, say: Say): YavoAnswer {
  const { says, cards } = found(question, say);
  return { reply: says ?? say('I do not know that. The team can help you.'), cards };
}

const SHOWN = 3;

function land(town: Town, { words, max }: SearchQuery, say: Say): YavoAnswer | undefined {
  if (!words.some(word => meanings(word).includes('land'))) return undefined;
  // No max, or 0, sets no limit. With one, a price that is not a number compares as false and its
  // plot drops out; without one it stays and its card shows 0.
  const plots = parcelsOf(town)
    .filter(({ status, asking_price }) => status === 'live' && (!max || Number(asking_price) <= max))
    .slice(0, SHOWN);
  // With no plot to show, the question goes on to offered instead of ending here.
  if (!plots.length) return undefined;
  return {
    reply: say('Land for sale: {1}.', plots.map(({ title }) => title).join(', ')),
    cards: plots.map(({ id, title, area_m2, asking_price, location, photos }) => ({
      type: 'land',
      id,
      title,
      area_m2,
      price: Number(asking_price) || 0,
      area: location,
      photo: photos?.[0],
    })),
  };
}
