/*
 * Clean-ups come in as waiting, and the team's answer makes them live or hidden. The board of
 * villages counts live ones only, while its list of recent ones also shows waiting ones to their
 * sender and the team. The team's queue holds sounds as well, both the posted ones and the
 * recordings of walks, and one route answers them all.
 */
import type { CleanUpBoard, CultureQueue } from '../../../src/conditions/culture/types';
import { FUN_VIL } from '../../../src/conditions/culture/villages';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { ownUpload } from '../../media/uploads';
import { notOwnWord } from '../../staff/own-word';
import { recordingsOf, spokenOf } from '../walks/walks';
import { found, maySee } from './finds';
import { cultureOf, isWaiting, type KeptCleanUp } from './kept';

const MOST_RECENT = 12;

/** Which village keeps its beach cleanest, and what waits for the team. */
export const cleanUpRoutes: Routes = {
  'GET cleanups/board': (ask): CleanUpBoard => {
    const { cleanups } = cultureOf(ask.town);
    return {
      villages: ranked(cleanups),
      recent: cleanups
        .filter(one => maySee(ask, one))
        .sort((a, b) => b.at - a.at)
        .slice(0, MOST_RECENT)
        .map(({ photo, village, bags, people, who, at }) => ({
          photo,
          village,
          bags,
          people,
          who,
          created_at: townTime(at),
        })),
    };
  },
  'POST cleanups': ask => {
    const { body, town } = ask;
    // The whole record is built before the push, so a refused field leaves the board as it was.
    cultureOf(town).cleanups.push({
      ...found(ask),
      photo: ownUpload(ask, body.photo, 'photo'),
      village: oneOf(body, 'village', FUN_VIL),
      bags: whole(body, 'bags', 1, 500),
      people: whole(body, 'people', 1, 500),
      note: text(body, 'note'),
      status: 'waiting',
    });
  },
  'GET team/fun': (ask): CultureQueue => {
    allowed(ask, team);
    const { cleanups, sounds } = cultureOf(ask.town);
    // Recordings for walks are kept elsewhere; they join the queue here and are searched again
    // under "sounds" when the team answers.
    const spoken = recordingsOf(ask.town).filter(isWaiting);
    return {
      cleanups: cleanups
        .filter(isWaiting)
        .map(({ id, photo, village, bags, who, note }) => ({ id, photo, village, bags, who, note })),
      sounds: [
        ...sounds.filter(isWaiting).map(({ id, title, url, who }) => ({ id, title, url, who })),
        ...spoken.map(one => ({ id: one.id, title: spokenOf(one), url: one.url, who: one.guide })),
      ],
    };
  },
  'POST team/fun/:kind/:id': ask => {
    allowed(ask, team);
    const kind = oneOf(ask.params, 'kind', ['cleanups', 'sounds']);
    // The new list holds the same objects as the town's board, so setting the status below changes
    // the kept record.
    const all = [...cultureOf(ask.town)[kind], ...(kind === 'sounds' ? recordingsOf(ask.town) : [])];
    // An unknown id ends in the same 409 as one that is already answered, since neither is among
    // the waiting.
    const one =
      all.filter(isWaiting).find(({ id }) => id === Number(ask.params.id)) ??
      refuse(409, 'Somebody of the team has answered this one', 'changed');
    const status = oneOf(ask.body, 'status', ['live', 'hidden']);
    // This comes before the status is set: a refusal leaves the post waiting. Hiding does not need
    // it.
    if (status === 'live') notOwnWord(ask, { people: [one.person] });
    one.status = status;
  },
};

/** The bags of this month by village, the most first. */
function ranked(cleanups: readonly KeptCleanUp[]): CleanUpBoard['villages'] {
  const month = townTime(Date.now()).slice(0, 7);
  const bags = new Map<string, number>();
  for (const one of cleanups)
    if (one.status === 'live' && townTime(one.at).startsWith(month))
      bags.set(one.village, (bags.get(one.village) ?? 0) + one.bags);
  // With live clean-ups of 40 and 10 bags for Manda and 30 for Shela, Manda leads with 50. A
  // village without any this month is missing from the list.
  return [...bags].map(([village, count]) => ({ village, bags: count })).sort((a, b) => b.bags - a.bags);
}
