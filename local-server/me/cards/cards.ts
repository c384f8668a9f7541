/*
 * Lets somebody who is signed in open prepaid cards, look at them and ask to put money on them. A
 * card is kept in town.qcards as a list of moves, and its balance is summed from these whenever it
 * is needed, so the two cannot drift apart. A top-up sends a payment prompt with the card's code,
 * and cardFilled adds the move once the money has come.
 */
import type { Payment } from '../../../src/market/types';
import type { PrepaidCard } from '../../../src/me/cards/types';
import { LEAST_KES } from '../../../src/places/limits';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { text, typedWhole } from '../../asking/fields';
import { askForMoney, promptAnswer } from '../../market/paying/prompts';
import { asChosen } from '../../market/paying/shown-sum';
import { type Personal, stays } from '../../store/personal';
import type { KeptCard } from './card-money';

const MOST = 100_000;
/** Nobody needs more cards than hands. */
const CARDS = 2;

/** Prepaid cards for visitors without M-Pesa. No till here asks for their PIN, so it is not kept. */
export const cardRoutes: Routes = {
  'GET qcard/info': () => ({ on: true }),
  'GET me/qcards': (ask): PrepaidCard[] => ownCards(ask).map(cardOf),
  'POST qcards': ask => {
    const { id: person } = signedIn(ask);
    // Its form is checked and then it is dropped: KeptCard has no field for it.
    if (!/^\d{4}$/.test(text(ask.body, 'pin'))) refuse(400, 'The PIN has four digits');
    if (ownCards(ask).length >= CARDS) refuse(409, `Nobody has more than ${CARDS} cards`);
    const card: KeptCard = { code: reference('MC', 8), person, tx: [] };
    ask.town.qcards = [...(ask.town.qcards ?? []), card];
  },
  'POST qcards/:code/topup': (ask): Payment => {
    const { town, body, params } = ask;
    const { id: person } = signedIn(ask);
    // Looked up among their own cards, so the code of somebody else's card gets the same 404 as
    // one that does not exist.
    const card = ownCards(ask).find(({ code }) => code === params.code);
    if (!card) return refuse(404, 'There is no such card');
    const total = asChosen(typedWhole(body, 'amount', LEAST_KES.card, MOST));
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Type a Kenyan mobile number');
    // No move is written yet: until the payment comes through, the balance stays as it was.
    return promptAnswer(askForMoney(town, { person, phone, total, pays: { card: card.code } }));
  },
};

const ownCards = (ask: Ask): KeptCard[] => {
  const { id } = signedIn(ask);
  return (ask.town.qcards ?? []).filter(({ person }) => person === id);
};

/**
 * Moves of 2000 and 500 give 2500; a new card without moves gives 0.
 */
const balanceOf = ({ tx }: KeptCard): number => tx.reduce((sum, { amount }) => sum + amount, 0);

/**
 * The moves are kept oldest first and shown newest first. toReversed makes a copy, where reverse
 * would turn the kept list around.
 */
const cardOf = (card: KeptCard): PrepaidCard => ({
  code: card.code,
  status: 'Ready to pay',
  balance: balanceOf(card),
  tx: card.tx.toReversed(),
});

export const cardRecords: Personal = {
  ...stays('qcards'),
  // One sentence for each card that still has money on it; an empty card is no loss and is left
  // out.
  loses: (town, id) =>
    (town.qcards ?? [])
      .filter(card => card.person === id && balanceOf(card) > 0)
      .map(card => `There is ${money0(balanceOf(card))} on your Marhalo card ${card.code}`),
  tells: (town, id) => ({
    cards: (town.qcards ?? []).filter(({ person }) => person === id).map(cardOf),
  }),
};
