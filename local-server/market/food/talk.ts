import type { FoodMessage } from '../../../src/market/food/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { translated } from '../../lang/translate';
import { keepSound } from '../../media/uploads';
import { nextId } from '../../store/town';
import { foodFor } from './work';

/** What is said on a food order. It stays for thirty days. */
export const talkRoutes: Routes = {
  'GET food/:code/msgs': (ask): FoodMessage[] => {
    const { order } = foodFor(ask);
    const since = townTime(Date.now() - 30 * DAY);
    return (ask.town.food_msgs ?? [])
      .filter(message => message.order === order.code && message.at >= since)
      .map(({ order: _, ...message }) => message);
  },
  'POST food/:code/msgs': async (ask): Promise<FoodMessage> => {
    const { order, roles } = foodFor(ask);
    const body = text(ask.body, 'body', 1000);
    const audio = ask.body.audio === undefined ? '' : await keepSound(ask, ask.body.audio);
    if (!body && !audio) refuse(400, 'Write something first');
    const message = {
      id: nextId(ask.town),
      uid: signedIn(ask).id,
      role: roles[0]!,
      at: townTime(Date.now()),
      body,
      audio,
    };
    ask.town.food_msgs = [...(ask.town.food_msgs ?? []), { ...message, order: order.code }];
    return message;
  },
  'POST food/translate': (ask): { text: string } => ({ text: translated(ask) }),
};

const DAY = 86_400_000;
