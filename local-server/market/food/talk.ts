/*
 * People with a part in a kitchen order write or speak to each other here, and text is translated
 * on request. Reading and posting both start with `foodFor`, which refuses whoever has no role in
 * the order. What is said lies in one list of the town, `food_msgs`, tagged with the order's code,
 * and the tag comes off before it goes out. A new message is stored first, then the others
 * concerned get a note.
 */
import type { FoodMessage } from '../../../src/market/food/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { staffOf, worksFor } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { translated } from '../../lang/translate';
import { noteTo } from '../../me/notes/notes';
import { keepSound } from '../../media/uploads';
import { nextId, type Town } from '../../store/town';
import { staffAccount } from './staff';
import { foodFor, type KitchenOrder } from './work';

/** What is said on a food order. It stays for thirty days. */
export const talkRoutes: Routes = {
  'GET food/:code/msgs': (ask): FoodMessage[] => {
    const { order } = foodFor(ask);
    const since = townTime(Date.now() - 30 * DAY);
    // Both times are texts from `townTime` and are compared as text, so its format has to sort by
    // time. Older messages are left out of the answer, not deleted here.
    return (ask.town.food_msgs ?? [])
      .filter(message => message.order === order.code && message.at >= since)
      .map(({ order: _, ...message }) => message);
  },
  'POST food/:code/msgs': async (ask): Promise<FoodMessage> => {
    const { order, roles } = foodFor(ask);
    const body = text(ask.body, 'body', 'message');
    // The one wait comes before the list is read and replaced below; a wait between those two
    // could lose a message that comes in meanwhile.
    const audio = ask.body.audio === undefined ? '' : await keepSound(ask, ask.body.audio);
    if (!body && !audio) refuse(400, 'Write something first');
    // Roles come closest first, so a guest who is also in the team writes as guest. `foodFor`
    // refuses where there are none, hence the `!`.
    const message = {
      id: nextId(ask.town),
      uid: signedIn(ask).id,
      role: roles[0]!,
      at: townTime(Date.now()),
      body,
      audio,
    };
    ask.town.food_msgs = [...(ask.town.food_msgs ?? []), { ...message, order: order.code }];
    tellOthers(ask.town, order, message);
    return message;
  },
  'POST food/translate': (ask): { text: string } => ({ text: translated(ask) }),
};

/** Everybody who has to do with the order reads it: an allergy may stand there. The team does where no cook is here. */
function tellOthers(town: Town, order: KitchenOrder, { uid, body }: FoodMessage): void {
  const { person, business, food, item, code } = order;
  const kitchen = town.businesses.find(({ id }) => id === business);
  const cooks = town.people.filter(({ id }) => kitchen && worksFor(kitchen, id, 'bookings'));
  const runner = staffAccount(town, food.runner);
  const people = [person, ...(cooks.length ? cooks : staffOf(town)).map(({ id }) => id), runner ?? 0];
  // The set gives one note to somebody who both cooks and carries; the writer gets none.
  for (const id of new Set(people))
    if (id !== uid)
      noteTo(
        town,
        { id },
        {
          grp: id === person ? 'bookings' : 'business',
          title: `A message about ${item.title}`,
          body: body || 'A voice note',
          link: `?food=${code}`,
        },
      );
}

const DAY = 86_400_000;
