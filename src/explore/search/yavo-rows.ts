import { v30Item } from '../../places/catalogue/find';
import { type Html, html } from '../../shell/markup';
import { asList, call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { serverText } from '../../shell/text/words';
import { readTopics } from '../yavo/about';
import { complaintIn } from '../yavo/complaints';
import { alone, replyTo } from '../yavo/known';
import { yavoCard } from '../yavo/reply-card';
import { askYavo, type SearchScreen } from './results';
import { closing } from './rows';

/** What Yavo's own rules answer, as rows of the search; nothing where it doesn't know. What can be had, the search finds itself. */
export async function rowsOfYavo(text: string, { things }: SearchScreen): Promise<Html[]> {
  // Who complains is heard also before anything was learnt.
  const complains = complaintIn(text) !== undefined;
  if (!complains) await readTopics();
  const reply = (await replyTo(text)) ?? (await alone(text));
  if (!reply || reply.unknown) return [];
  const { says, cards = [], ways = [], opens, isFound } = reply;
  if (things && isFound) return [];
  if (opens) return [xRow('✨', html`${says}`, [closing, ...asList(opens)])];
  return [
    html`<p class="sr-read">✨ ${says}</p>`,
    ...cards.map(card => yavoCard(card, [call('searchTaken', v30Item(card.id ?? '')?.id ?? '')])),
    ...ways
      .filter(([name]) => name !== 'Ask the team')
      .map(([name, open]) => xRow('✨', html`${serverText(name)}`, [closing, ...asList(open)])),
    askYavo(text),
  ];
}
