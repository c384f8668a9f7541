/*
 * Adds the food rows to the groups of the Me tab: a group for work in front, and the person's own
 * food orders beside their trips. foodWork answers at once from `known`, and for a person it has
 * not met it starts learn, which asks the server what they are. The work rows that depend on this
 * are therefore absent at first and come with the redraw that learn asks for.
 */
import type { OwnItem } from '../../business/types';
import type { MeGroup } from '../../me/types';
import { v9Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { built, call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { rerender } from '../../shell/views/views';
import { v346Kitchens } from './kitchens';

/** The rows of the Me tab that lead to food, each for those who may use it. */

/** What the signed-in person is, as far as it is known; asked for again when somebody else signs in. */
let known = { who: 0, runner: false, kitchen: false, captain: false };

async function learn(who: number): Promise<void> {
  // Set before the first wait, so that foodWork finds the person known and does not start learn
  // again on a redraw, and so that rows of the person before are gone at once.
  known = { who, runner: false, kitchen: false, captain: false };
  // A failed request counts as no, and that answer stands until somebody else signs in.
  const answers = (work: Promise<boolean>): Promise<boolean> => work.catch(() => false);
  const [kitchen, runner, captain] = await Promise.all([
    SV.shop !== null &&
      v346Kitchens().then(all => SV.shops.some(shop => all.some(({ slug }) => slug === shop.slug))),
    built('v346Jobs') &&
      answers(api<{ me: object | null }>('GET', 'runner/jobs').then(({ me }) => me !== null)),
    built('v346Captain') && SV.shop !== null && answers(sailsBoats()),
  ]);
  // Somebody else has signed in during the requests; these answers are not theirs.
  if (known.who !== who) return;
  // Who has a kitchen gets no captain row, even with boats among their items.
  known = { who, kitchen, runner, captain: captain && !kitchen };
  if (S.tab === 'mimi' && (kitchen || runner || captain)) rerender();
}

const sailsBoats = async (): Promise<boolean> =>
  (await api<OwnItem[]>('GET', 'provider/items')).some(({ kind }) => kind.startsWith('boats.'));

/** The step on the groups of the Me tab. */
export function foodWork(groups: MeGroup[]): MeGroup[] | undefined {
  if (!SV.on || !SV.user) return undefined;
  if (known.who !== SV.user.id) void learn(SV.user.id);
  const work: MeGroup = {
    title: 'Work',
    main: true,
    rows: [
      v9Team() && {
        icon: '🛵',
        title: 'Food & runners',
        action: call('v346Team', 'board'),
        sub: 'The food board, staff, work phones and errands',
      },
      known.runner && {
        icon: '📦',
        title: 'My deliveries',
        action: call('v346Jobs'),
        sub: 'Your food deliveries and errands today',
      },
      known.captain && {
        icon: '🧺',
        title: 'Food for your guests’ trips',
        action: call('v346Captain'),
        sub: 'After your call, order their food; they approve and pay',
      },
      known.kitchen && {
        icon: '🍳',
        title: 'My kitchen',
        action: call('v346Kitchen', 'orders'),
        sub: 'Orders, menu, limits and hours',
      },
    ],
  };
  // withOrders knows its group by the title alone, so a change to the words of that title would
  // make the food orders row disappear without an error.
  return [work, ...groups.map(withOrders)];
}

/** What the person ordered stands beside their trips. */
const withOrders = (group: MeGroup): MeGroup =>
  group.title === 'Your trips'
    ? {
        ...group,
        rows: [
          ...group.rows,
          {
            icon: '🍲',
            title: 'Food orders',
            action: call('v346Mine'),
            sub: 'Zandrel kitchens, errands, food for your trip',
          },
        ],
      }
    : group;
