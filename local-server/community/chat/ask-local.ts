/*
 * Turns one question into ordinary chats with at most three matching businesses, each opened or
 * continued through firstMessage.
 */
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { sellersFor } from '../requests/requests';
import { firstMessage } from './chats';

const ABOUT = ['experience', 'stay', 'food', 'transport', 'shop', 'service'] as const;
const MANY = 3;

/** One question for businesses that know; their answers come as messages. */
export const askLocalRoutes: Routes = {
  'POST ask': (ask): { message: string } => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const cat = oneOf(body, 'cat', ABOUT);
    const question = text(body, 'body', 'question') || refuse(400, 'Write your question');
    // The asker's id keeps their own business out; firstMessage would refuse that one with 409 in
    // the middle of the loop.
    const asked = sellersFor(town, { cat, body: question, person: person.id }).slice(0, MANY);
    // Checked before the loop, so this refusal leaves no message behind.
    if (!asked.length) refuse(409, 'Nobody in Zandrel sells this yet');
    for (const business of asked) firstMessage(town, person, business, { body: question });
    return { message: `Sent to ${asked.map(({ name }) => name).join(', ')}. Answers come to Messages.` };
  },
};
