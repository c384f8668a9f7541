import { html } from '../../shell/markup';
import { k22Tick } from '../../shell/motion';
import { type Action, actionsOf, prepare, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { K30, k30PopClose, type OpenCard } from './open-card';

/** A card that was opened from a list leads to the next one there, and back. */

interface CardRow {
  /** The list cards that open a small card, with what opens it. */
  cards: { card: Element; button: Element }[];
  /** Which of them is open. */
  i: number;
  /** What the list is called. */
  name: string;
}

const SMALL_CARD = ['k30Pop', 'k30V9Pop'];
const opens = (button: Element): Action | undefined =>
  actionsOf(button).find(([name]) => SMALL_CARD.includes(String(name)));

const pictureButton = (card: Element): Element | undefined =>
  [...card.querySelectorAll('[data-tap]')].find(opens);

/** Whether a button opens this card. */
function isOf(button: Element, { kind, id }: OpenCard): boolean {
  const [name, ...args] = opens(button)!;
  return name === 'k30Pop' ? args[0] === kind && args[1] === id : kind === 'v9' && args[0] === id;
}

/** The words of its heading, without those of the button beside it. */
function nameOf(list: Element): string {
  const heading = list.closest('section')?.querySelector('h2, h3');
  const own = [...(heading?.childNodes ?? [])].filter(({ nodeType }) => nodeType === Node.TEXT_NODE);
  const text = own.map(({ textContent }) => textContent).join('') || heading?.textContent || '';
  return text
    .replace(/[›\s]+$/, '')
    .trim()
    .slice(0, 40);
}

/** The row that the open card stands in; none when it was opened in another way. */
function k37RowOf(open: OpenCard, from = K30.listed): CardRow | undefined {
  const list = from?.closest('[data-cards]') ?? from?.parentElement;
  if (!from || !list) return undefined;
  const cards = [...list.querySelectorAll('[data-card]')].flatMap(card => {
    const button = pictureButton(card);
    return button ? [{ card, button }] : [];
  });
  const i = cards.findIndex(({ card }) => card === from);
  return cards[i] && isOf(cards[i].button, open) ? { cards, i, name: nameOf(list) } : undefined;
}

/** The next card (1) or the one before (-1). */
export async function k37Next(step: 1 | -1): Promise<void> {
  const open = K30.pop!;
  const row = k37RowOf(open);
  if (!row || row.i + step < 0) return;
  const next = row.cards[row.i + step];
  if (!next) return toast(row.name ? html`That’s all in ${row.name}` : html`That’s all in this list`);
  const actions = actionsOf(next.button);
  await prepare(actions);
  if (K30.pop !== open) return;
  K30.slide = step;
  k30PopClose();
  K30.from = next.card;
  run(actions, next.button);
  K30.slide = 0;
  // Back leads to the list where one is, and a row gets its next cards.
  next.card.scrollIntoView({ block: 'nearest', inline: 'center' });
  k22Tick();
}
