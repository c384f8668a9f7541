/*
 * Keeps a table of fixed answers, looked up by topic. An entry holds a sentence and may add
 * buttons, suggested questions, a screen that opens at once, or a mark that the team can be asked.
 * toldOf picks one entry, lets a line of the team replace the sentence, translates it otherwise,
 * and puts the team's button behind the others. Nothing here reads the question, so an entry must
 * hold true whatever else was asked. Buttons that several topics need are built once above the
 * table, and the table itself is built anew at each call.
 */
import { webBase } from '../../places/sharing/links';
import { type Action, call } from '../../shell/operations-table';
import type { Word } from '../../words';
import { AID } from '../first-aid';
import type { Topic } from './topics';

/**
 * What is always true, in one sentence, and the screens that go on from there. A topic whose answer depends on the day,
 * the place or the person stands in `rules.ts`.
 */

interface Told {
  /**
   * The one field that an entry must have: toldOf takes an entry without a sentence as no answer
   * and returns undefined, even if it has buttons. It is kept untranslated, because toldOf runs it
   * through k29T when the answer is given, so that it follows the language of that moment. When
   * the team has a line for the question, that line is told in its place, while the buttons, the
   * suggested questions and the screen of the entry stay as they are.
   */
  says: Word;
  ways?: readonly (readonly [name: Word, open: Action | readonly Action[]])[];
  /** The team has the last word. */
  team?: true;
  /**
   * Handed on by toldOf as they stand, without translation. They are words to ask next, unlike the
   * buttons in ways, which pair a name with an action. An entry that leaves them out gives a reply
   * whose chips are undefined, not an empty list.
   */
  chips?: readonly Word[];
  /** That screen says it better and opens at once. */
  opens?: Action;
}

/**
 * Sets the slashes around the page itself, so the name is given bare: 'lost' becomes the web base
 * followed by /lost/. The base is asked for when this function runs, and that is the reason why
 * its buttons stand inside the table instead of among the constants below: there they would keep
 * the base that held when the module was loaded.
 */
const webPage = (page: string): Action => call('openExt', `${webBase()}/${page}/`);

/**
 * These pairs are made once, when the module loads, so call has to work by then. The "as const"
 * keeps each one a pair of name and action; without it TypeScript would see a list of mixed
 * values, which does not fit ways. Several entries share the same pair. That does no harm in
 * toldOf, which copies the buttons into a new list before it adds the one for the team.
 */
const EMERGENCY = ['Emergency', call('openSOS')] as const;
/**
 * Opens the same operation as the pharmacy button; only the second argument tells the two apart,
 * so they must not be swapped. It is the button for bites, stings, fevers and whatever else a
 * sentence sends to a doctor.
 */
const DOCTOR = ['Doctor & hospital', call('v335Health', 'doc')] as const;
/**
 * Where both health buttons are offered, the order in the entry is the order in the reply: the
 * pharmacy topic puts this one first and the doctor second.
 */
const PHARMACY = ['Pharmacy', call('v335Health', 'rx')] as const;
/**
 * The name on this button is also spoken in the sentence of the review topic, "under My trips".
 * Rename one without the other and that sentence points to a button that nobody finds. Other
 * entries use it where the host has to be reached, since the booking is the way to them.
 */
const MY_TRIPS = ['My trips', call('v42Trips', 0)] as const;
/**
 * Goes with the sentence on instalments, which speaks of amounts beside a button: this leads to
 * the place where the traveller can read them before paying.
 */
const CART = ['Your cart', call('v30Cart')] as const;
/**
 * Has no type written on it, so TypeScript keeps the exact text as its type and checks it against
 * Word where the rubbish topic uses it. A changed wording therefore has to be a valid Word too.
 * The button beside it already passes 'rubbish' to the report, so the traveller need not choose
 * the kind again.
 */
const REPORT = 'Report it with a photo and the place: the right people will see it.';

/**
 * A function and not a constant, so that the web addresses inside are made at the time of asking.
 * It is partial: a topic without an entry gives undefined, and toldOf then returns undefined too,
 * which leaves the answer to its caller. For "bags" the reply gets two buttons, My trips from the
 * entry and then Ask the team from its mark. "person" has the mark alone and gets one, and
 * "thanks" has neither and gets an empty list. Where a sentence comes from AID, it shares its
 * wording with the first-aid texts, so a change there changes the answer here.
 */
export const told = (): Partial<Record<Topic, Told>> => ({
  emergency: {
    says: 'Here are the emergency contacts.',
    ways: [EMERGENCY],
    opens: call('openSOS'),
  },
  specialist: {
    says: 'The hospital knows when a specialist comes to the island.',
    ways: [DOCTOR],
    team: true,
  },
  animalBite: {
    says: AID.bite,
    ways: [DOCTOR],
  },
  arrested: {
    says: AID.held,
    ways: [EMERGENCY],
    team: true,
  },
  pharmacy: { says: 'Ask at a pharmacy: here they are.', ways: [PHARMACY, DOCTOR] },
  police: {
    says: 'Pay nobody in cash on the street, whoever he says he is. A fine is settled at the police station, with an official receipt. If it is about more than a fine, have your embassy called first. When you feel threatened, pay, leave, and report it afterwards.',
    ways: [EMERGENCY],
    team: true,
  },
  spoilt: {
    says: 'Do not eat it: what smells or looks spoilt can make you ill, cooked too. If you have eaten some and feel unwell, see a doctor.',
    ways: [DOCTOR],
  },
  noWater: {
    says: 'Ask your host or the neighbours whether the whole street has no water. If not, a plumber helps.',
    ways: [
      ['Something needs fixing', call('v341Home', 'svc', 'build')],
      ['Water and gas', webPage('deliveries')],
    ],
  },
  seasick: {
    says: 'Tablets from the pharmacy help when you take them an hour before the trip.',
    ways: [PHARMACY, ['The sea today', call('v315Sea')]],
  },
  mosquitoes: {
    says: 'There are mosquitoes, and they can carry malaria. Use repellent and a net, and ask a doctor about tablets. For a baby and in pregnancy use a net and long clothes, and ask the pharmacy which repellent suits. Cool a bite and do not scratch. With a fever go to the hospital.',
    ways: [PHARMACY],
  },
  vaccination: {
    says: 'Ask a travel doctor before you fly. Who comes from a country with yellow fever must be vaccinated.',
    ways: [DOCTOR],
  },
  lostMyself: {
    says: 'Say where you want to go, and I lead you there along the lanes.',
    opens: call('imLost'),
  },
  lostThing: {
    says: 'When it was stolen, or it is your passport, tell the police now; your embassy gives you new papers. Everything else may be in lost and found.',
    ways: [['Lost and found', webPage('lost')], EMERGENCY],
  },
  lostCard: { says: 'Call your bank first, so that it blocks the card.', team: true },
  lostLuggage: {
    says: 'Report it to the airline first. It sends the luggage on, and a boat can bring it to you.',
    ways: [['Flights and the airport boat', call('v9Prof', 'airport')]],
    team: true,
  },
  drugs: {
    says: AID.drugs,
  },
  rubbish: { says: REPORT, ways: [['Report', call('v3Report', 'rubbish')]] },
  instalments: {
    says: 'What you pay now and what later stands beside the button, before you pay.',
    ways: [CART],
  },
  mpesa: {
    says: 'M-Pesa belongs to a Kenyan SIM card. A phone shop sets up both with your passport.',
    ways: [['Paying', call('howToPay')]],
  },
  sendMoney: {
    says: 'Send it with M-Pesa from your own phone: this app only pays for what you book here.',
  },
  wrongPayment: { says: 'Call the M-Pesa service at once: it can hold the money back.', team: true },
  currency: {
    says: 'You choose the currency of all prices in the app.',
    ways: [['Currency', call('v5Cur')]],
  },
  tips: {
    says: 'A tip is never required. The guide says what is usual.',
    ways: [['Tipping guide', call('v330Tips')]],
  },
  prices: {
    says: 'Each business sets its own prices. Last-minute deals cost less.',
    ways: [['Tonight in Zandrel', call('v314Tonight')]],
    team: true,
  },
  myHost: {
    says: 'Your host knows that and can arrange it. Call them, or write from your booking.',
    ways: [MY_TRIPS],
    team: true,
  },
  review: { says: 'When a booking is done, you can say under My trips how it was.', ways: [MY_TRIPS] },
  bags: { says: 'Most hosts keep your bags until you leave: ask yours.', ways: [MY_TRIPS], team: true },
  flightOff: {
    says: 'Ask the airline for the next flight first, then tell your host and your captain.',
    ways: [['Flights and the airport boat', call('v9Prof', 'airport')], MY_TRIPS],
  },
  visa: {
    says: 'Most visitors need an electronic travel authorisation (eTA) before they fly to Kenya. Its official page has the rules. Nobody may stay longer than it allows: go to the immigration office before it ends, or at once.',
  },
  sim: { says: 'Phone shops sell SIM cards and data: bring your passport.', team: true },
  wifi: {
    says: 'Ask the host or the café how good the internet is before you book.',
    team: true,
  },
  flightTimes: {
    says: 'The airlines tell times and prices of flights. A boat takes you to the airport: book it with your flight number.',
  },
  flyAfterDive: {
    says: 'Wait 24 hours after diving before you fly. Who feels unwell after a dive needs a doctor at once.',
    ways: [DOCTOR],
  },
  seaAnimals: {
    says: 'I do not know what is in the water today: ask a captain before you go in. After a sting or a bite see a doctor.',
    ways: [DOCTOR],
  },
  touts: {
    says: AID.threat,
    team: true,
  },
  office: {
    says: 'Ask the county or the immigration office which papers you need, and what they cost.',
    team: true,
  },
  plugs: { says: 'Kenya has British sockets with three square pins (type G) and 240 volts.' },
  packing: {
    says: 'The packing list is made from your bookings.',
    ways: [['Packing list', call('v330Pack')]],
  },
  season: { says: 'The calendar shows what each month is like.', ways: [['Weather', call('v30CalOpen')]] },
  souvenirsOut: {
    says: 'Leave shells, coral and turtle shell where they are: it is forbidden to take them out of the country.',
  },
  shipping: {
    says: 'Ask the shop whether it ships to your country. Much of what is made here can be sent home.',
    ways: [['Shop Zandrel', call('shopZandrel')]],
    team: true,
  },
  couples: {
    says: 'Keep kisses and embraces private. Relations between people of the same sex are against the law in Kenya.',
  },
  smoking: {
    says: 'Smoking is forbidden in public places in Kenya. Smoke only where there is a place for it, or where your host allows it.',
  },
  plasticBags: {
    says: 'Plastic bags for shopping are forbidden in Kenya, and there are fines: take one of cloth or a basket, and leave yours with your host.',
  },
  carryPassport: {
    says: 'Leave your passport where you stay, and carry a copy of it. Who has to see the passport itself can see it there.',
    team: true,
  },
  breastfeeding: { says: 'You may breastfeed everywhere. In the streets most mothers lay a cloth over it.' },
  roomAnimals: {
    says: AID.room,
    ways: [MY_TRIPS, DOCTOR],
  },
  unsafeBoat: {
    says: 'Do not get in. Take another boat: one with a sober captain, a life jacket for everybody and a seat for each.',
    ways: [['Boat taxi', call('openBoat')], EMERGENCY],
    team: true,
  },
  drone: {
    says: 'A drone needs a permit in Kenya before you bring it. Without one leave it packed, and do not fly it.',
  },
  alcohol: {
    says: 'This is a Muslim town, and most places serve no alcohol. Ask at the hotels, and drink none in the street or on the beach.',
    team: true,
  },
  language: {
    says: 'People speak Kiswahili, and many speak English too.',
    ways: [['Kiswahili phrases', call('v330Phrases')]],
  },
  pets: { says: 'Ask the host and the airline before you book.', team: true },
  wheelchair: {
    says: 'The old lanes are narrow, with steps and sand. Ask the host before you book.',
    team: true,
  },
  diet: { says: 'Ask the kitchen before you order: I can’t promise what is in a dish.', team: true },
  streetFood: {
    says: 'Choose what is cooked fresh and hot, and fruit that you peel yourself. Nothing raw from the sea, and no ice of unknown water. With vomiting, blood or a fever afterwards go to the hospital.',
  },
  noise: {
    says: 'Earplugs help adults. Who is too loud at night your host can ask for quiet. The first call to prayer comes before sunrise: a room far from a mosque is quieter. When somebody seems to be on the roof or at the door, lock it and call your host.',
    ways: [MY_TRIPS, ['Prayer times', call('openPrayer')]],
  },
  tideCurve: { says: 'Here is the tide of the whole day.', opens: call('openTide') },
  free: {
    says: 'The beaches, the lanes and the sunset cost nothing.',
    ways: [
      ['Sunset spots', call('v330Sunset')],
      ['Audio walks', call('v3Walks')],
    ],
  },
  evening: {
    says: 'Evenings are quiet here. This is what is on, and what is left for tonight.',
    ways: [
      ['Events', call('openEvents')],
      ['Tonight in Zandrel', call('v314Tonight')],
      ['Sunset spots', call('v330Sunset')],
    ],
  },
  match: { says: 'Ask at a café or a hotel whether it shows the match.', team: true },
  giftTrip: { says: 'You can give a trip to somebody.', ways: [['Gift a trip', call('v3Gift')]] },
  openSail: {
    says: 'In an open sail travellers share a dhow and its price.',
    opens: call('openOpenSail'),
  },
  selling: {
    says: 'You can sell here: open a shop, then add what you offer.',
    ways: [['Open a shop', call('studioNewShop')]],
  },
  jobs: {
    says: 'Here is who looks for people.',
    ways: [
      ['Jobs', call('v3Jobs')],
      ['Jobs & shifts', call('v329Jobs')],
    ],
  },
  volunteer: {
    says: 'You can help people here, or plant a mangrove.',
    ways: [
      ['Pay it forward', call('openSadaka')],
      ['Plant mangroves', call('openMangrove')],
    ],
  },
  cookingGas: {
    says: 'Gas and water are brought to your door, every week if you like.',
    ways: [['Water and gas', webPage('deliveries')]],
  },
  delivery: {
    says: 'Much of what is sold here can be brought to you.',
    ways: [
      ['Have it brought to you', call('v316Bring')],
      ['Water and gas', webPage('deliveries')],
    ],
  },
  stamps: { says: 'Here is your Zandrel passport.', opens: call('openPassport') },
  settings: { says: 'You change that in the settings.', ways: [['Settings', call('v37Settings')]] },
  account: {
    says: 'You sign in and manage your account here.',
    ways: [
      ['Sign in', call('openAccount')],
      ['Privacy & your data', call('carePrivacy')],
    ],
    team: true,
  },
  offline: {
    says: 'Save the map, and much of the app works without internet.',
    ways: [['Offline map', call('goOffline')]],
  },
  person: { says: 'The team answers you on WhatsApp.', team: true },
  help: {
    says: 'I plan your day around the tide, find sails, stays and food, share boats, and know the festivals and prayer times.',
    chips: ['Plan my day', 'What’s on this month?', 'Best sunset sail'],
  },
  thanks: { says: 'You are welcome.' },
});
