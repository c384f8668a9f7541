import type { FoodMessage } from '../../../src/market/types';
import { APP_LANGS } from '../../../src/shell/text/languages';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { keepSound } from '../../server/uploads';
import { townTime } from '../../shell/time';
import { nextId } from '../../store/town';
import { DOORSTEP } from './doorstep';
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
      ...{ id: nextId(ask.town), uid: signedIn(ask).id, role: roles[0]! },
      ...{ at: townTime(Date.now()), body, audio },
    };
    ask.town.food_msgs = [...(ask.town.food_msgs ?? []), { ...message, order: order.code }];
    return message;
  },
  'POST food/translate': (ask): { text: string } => {
    signedIn(ask);
    const to = APP_LANGS.indexOf(oneOf(ask.body, 'to', APP_LANGS));
    const said = plain(text(ask.body, 'text', 1000));
    const known = DOORSTEP.find(sentence => sentence.some(words => plain(words) === said));
    return { text: known?.[to] ?? refuse(422, 'The practice town cannot translate this sentence') };
  },
};

const DAY = 86_400_000;

const plain = (words: string): string =>
  words
    .toLowerCase()
    .replace(/[’']/g, "'")
    .replace(/[.!?,¿¡]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
