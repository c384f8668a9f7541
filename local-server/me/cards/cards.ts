import type { Payment } from '../../../src/market/types';
import type { PrepaidCard } from '../../../src/me/cards/types';
import { LEAST_KES } from '../../../src/places/limits';
import { townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { hashPassword, passwordFits } from '../../accounts/accounts';
import { ownBusiness } from '../../accounts/rights';
import { isClosed, tryAt } from '../../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { text, typedWhole } from '../../asking/fields';
import { askForMoney, promptAnswer } from '../../market/paying/prompts';
import { asChosen } from '../../market/paying/shown-sum';
import { type Personal, stays } from '../../store/personal';
import type { Town } from '../../store/town';
import { noteTo } from '../notes/notes';
import type { KeptCard } from './card-money';

const MOST = 100_000;
/** Nobody needs more cards than hands. */
const CARDS = 2;

/** Prepaid cards for visitors without M-Pesa. */
export const cardRoutes: Routes = {
  'GET qcard/info': () => ({ on: true }),
  'GET me/qcards': (ask): PrepaidCard[] => ownCards(ask).map(card => cardOf(ask.town, card)),
  'POST qcards': async ask => {
    const { id: person } = signedIn(ask);
    const pin = text(ask.body, 'pin');
    if (!/^\d{4}$/.test(pin)) refuse(400, 'The PIN has four digits');
    if (ownCards(ask).length >= CARDS) refuse(409, `Nobody has more than ${CARDS} cards`);
    const hashed = await hashPassword(pin);
    const card: KeptCard = { code: reference('MC', 8), person, pin: hashed, tx: [] };
    ask.town.qcards = [...(ask.town.qcards ?? []), card];
  },
  'POST qcards/:code/topup': (ask): Payment => {
    const { town, body, params } = ask;
    const { id: person } = signedIn(ask);
    const card = ownCards(ask).find(({ code }) => code === params.code);
    if (!card) return refuse(404, 'There is no such card');
    const total = asChosen(typedWhole(body, 'amount', LEAST_KES.card, MOST));
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Type a Kenyan mobile number');
    return promptAnswer(askForMoney(town, { person, phone, total, pays: { card: card.code } }));
  },
  /** The business has typed the amount, and the guest the PIN. */
  'POST provider/qcard-pay': async ask => {
    const { town, body } = ask;
    const business = ownBusiness(ask, 'till');
    const amount = typedWhole(body, 'amount', 1, MOST);
    const code = text(body, 'code').toUpperCase();
    const card = town.qcards?.find(one => one.code === code && one.pin);
    if (!card) return refuse(404, 'There is no such card');
    const right = tryAt(town, 'card', code);
    if (!(await passwordFits(text(body, 'pin'), card.pin))) refuse(403, 'This is not the PIN of this card');
    right();
    if (balanceOf(card) < amount) refuse(409, `There are only ${money0(balanceOf(card))} on this card`);
    card.tx.push({ created_at: townTime(Date.now()), amount: -amount, note: business.name, to: business.id });
    noteTo(
      town,
      { id: card.person },
      {
        grp: 'bookings',
        title: `${money0(amount)} paid with your Marhalo card`,
        body: business.name,
        link: '?go=card',
      },
    );
    return { message: `${money0(amount)} paid` };
  },
};

const ownCards = (ask: Ask): KeptCard[] => {
  const { id } = signedIn(ask);
  return (ask.town.qcards ?? []).filter(({ person }) => person === id);
};

const balanceOf = ({ tx }: KeptCard): number => tx.reduce((sum, { amount }) => sum + amount, 0);

const cardOf = (town: Town, card: KeptCard): PrepaidCard => ({
  code: card.code,
  status: isClosed(town, 'card', card.code) ? 'Locked for an hour' : 'Ready to pay',
  balance: balanceOf(card),
  tx: card.tx.map(({ to: _, ...move }) => move).reverse(),
});

/** Nobody pays any more with the card of somebody who has left. */
export const cardRecords: Personal = {
  ...stays('qcards', { pin: '' }),
  loses: (town, id) =>
    (town.qcards ?? [])
      .filter(card => card.person === id && balanceOf(card) > 0)
      .map(card => `There is ${money0(balanceOf(card))} on your Marhalo card ${card.code}`),
  tells: (town, id) => ({
    cards: (town.qcards ?? []).filter(({ person }) => person === id).map(card => cardOf(town, card)),
  }),
};
