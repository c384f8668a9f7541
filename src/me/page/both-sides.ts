import { REMINDERS } from '../../places/licences/reminders';
import { k32Team, shopMay, v9Team } from '../../server/account/rights';
import { SV } from '../../server/state';
import { mayLearn } from '../../server/usage/wanted';
import { hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { QZV } from '../../town/living/state';
import { xBiz } from '../business-mode';
import type { FoodWork, MeGroup, MeRow } from '../types';
import { row } from './row';

/** Groups that guests and businesses both have. */

/** What the person who is signed in does for the town's kitchens, as far as it is known. */
export const foodWork = hookPoint('foodWork', (): FoodWork => ({}), ['food']);

/** Who works in the town finds it on the page itself. */
export function work(): MeGroup {
  const { kitchen, runner, captain } = foodWork();
  return {
    title: 'Work',
    // Who sells nothing yet may look for work.
    main: kitchen || runner || captain || SV.user?.worker || v9Team() || (xBiz() && !SV.shop),
    rows: [
      v9Team() &&
        row('horn', 'Advertising', call('v345Open'), 'Every advert space: edit, name and watch them'),
      v9Team() &&
        row(
          'donkey',
          'Food & runners',
          call('v346Team', 'board'),
          'The food board, staff, work phones and errands',
        ),
      runner && row('box', 'My deliveries', call('v346Jobs'), 'Your food deliveries and errands today'),
      captain &&
        row(
          'kikapu',
          'Food for your guests’ trips',
          call('v346Captain'),
          'After your call, order their food; they approve and pay',
        ),
      kitchen && row('chef', 'My kitchen', call('v346Kitchen', 'orders'), 'Orders, menu, limits and hours'),
      row('person', 'My work profile', call('v328Work'), 'Free now, days off, papers, crew'),
      row('plan', 'Shifts & jobs', call('v329Jobs'), 'Apply with your checked profile'),
      row('coin', 'My earnings', call('v329Earn'), 'Jobs and pay by month'),
      row('check', 'Courses & badges', call('v329Courses'), 'First aid, food hygiene, boat safety'),
      SV.user &&
        row(
          'kikapu',
          'Deliveries to carry',
          call('qzwCarry'),
          'For the trained Marhalo Zandrel delivery team',
        ),
    ],
  };
}

export const atSea = (...more: MeRow[]): MeGroup => ({
  title: 'At sea',
  rows: [
    row('boat', 'Start a trip', call('v330Trip'), 'The owner follows the boat live'),
    row('fish', 'Log a catch', call('v330Catch'), 'For the fishing report guests read'),
    ...more,
  ],
});

export const captainProfile = (): MeRow =>
  row('anchor', 'My captain profile', call('v316CaptEdit'), 'For captains');

/** Something is to be done about a licence: it is read anew, and stands at the top of the licence help. */
function reminders(): MeRow | false {
  const [first] = REMINDERS.list;
  return (
    first !== undefined &&
    row(
      'bell',
      html`Licence reminders (${REMINDERS.list.length})`,
      [call('k26RemLoad'), call('k25Lic')],
      html`${serverText(first.text)}`,
    )
  );
}

/** What people have asked others for. Whoever is hired finds what they are asked on the page itself. */
export const seatsAndRequests = (): MeGroup => ({
  title: 'Seats and requests',
  main: SV.user?.worker,
  rows: SV.user
    ? [
        reminders(),
        row('dhow', 'My sail seats', call('k26Mine'), 'Paid seats, and your choice if a sail does not go'),
        row(
          'tools',
          'My service requests',
          call('k26Reqs'),
          'Answers with a price and a time: book or say no',
        ),
        shopMay('run') &&
          row('rosette', 'My tourism licence', call('k26Tra'), 'The number that shows on your listings'),
        (shopMay('run') || k32Team() || SV.user.worker) &&
          row('mail', 'Requests to answer', call('k26Asks'), 'Answer with your price and when you can come'),
      ]
    : [],
});

export const plansAndPapers = (...more: (MeRow | false)[]): MeGroup => ({
  title: 'Plans and papers',
  rows: SV.user
    ? [
        row('doc', 'My package requests', call('k25Mine'), 'What you asked for and where it stands'),
        row(
          'scroll',
          'Licence help',
          call('k25Lic'),
          'An agent walks you through getting the licence your work needs',
        ),
        ...more,
      ]
    : [],
});

const WHO = {
  friends: () => html`Your friends can see you · stops by itself`,
  public: () => html`Everyone can see your shop · stops by itself`,
};

export const isLive = (): boolean => QZV.me?.seen === true;

/** Being found on the map; it says so while it lasts. */
export const live = (): MeRow | false =>
  SV.on &&
  SV.user !== null &&
  row(
    isLive() ? '🟢' : 'pin',
    'Live on the map',
    call('openLiveSheet'),
    QZV.me?.seen ? WHO[QZV.me.vis]() : 'Let friends and family find you, or show your shop on duty',
  );

/** Each person's own choice, and how to change it. */
export const counting = (): MeRow =>
  row(
    'search',
    mayLearn.get() === '1' ? 'Counting is on' : 'Help Marhalo Zandrel improve',
    call('v350Ask'),
    'Nameless counts of searches and map use. Your choice.',
  );

export const whatsApp = (): MeRow => row('chat', 'WhatsApp Marhalo Zandrel', call('waChat'));
