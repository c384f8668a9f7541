import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { live } from '../../places/places';
import type { Business, Person, Town } from '../../store/town';
import { firstMessage } from './chats';

const ABOUT = ['experience', 'stay', 'food', 'transport', 'shop', 'service'] as const;
const MANY = 3;

/** One question for businesses that know; their answers come as messages. */
export const askLocalRoutes: Routes = {
  'POST ask': (ask): { message: string } => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const about = oneOf(body, 'cat', ABOUT);
    const question = text(body, 'body', 600) || refuse(400, 'Write your question');
    const asked = sellersOf(town, about, person).slice(0, MANY);
    if (!asked.length) refuse(409, 'Nobody in Zandrel sells this yet');
    for (const business of asked) firstMessage(town, person, business, { body: question });
    return { message: `Sent to ${asked.map(({ name }) => name).join(', ')}. Answers come to Messages.` };
  },
};

/** Live businesses that sell such things, first those who have been written to the least. */
function sellersOf(town: Town, about: string, { id }: Person): Business[] {
  const sellers = new Set(live(town).flatMap(({ cat, business }) => (cat === about ? business : [])));
  const asked = ({ id: one }: Business): number =>
    (town.chats ?? []).filter(({ business }) => business === one).length;
  return town.businesses
    .filter(one => sellers.has(one.id) && !one.owners.includes(id))
    .sort((one, other) => asked(one) - asked(other));
}
