import type { OwnItem } from '../../business/types';
import type { FoodWork } from '../../me/types';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { S } from '../../shell/state';
import { rerender } from '../../shell/views/views';
import { kitchensDue, v346Kitchens } from './kitchens';

/** What somebody does for the town's kitchens; the Me tab leads them to it. */

/**
 * What the signed-in person is, as far as it is known; asked for again when somebody else signs in, and with the
 * kitchens: a first dish may have been approved.
 */
let known = { who: 0, runner: false, kitchen: false, captain: false };

async function learn(who: number): Promise<void> {
  if (known.who !== who) known = { who, runner: false, kitchen: false, captain: false };
  const answers = (work: Promise<boolean>): Promise<boolean> => work.catch(() => false);
  const [kitchen, runner, captain] = await Promise.all([
    SV.shop !== null &&
      v346Kitchens().then(all => SV.shops.some(shop => all.some(({ slug }) => slug === shop.slug))),
    answers(api<{ me: object | null }>('GET', 'runner/jobs').then(({ me }) => me != null)),
    SV.shop !== null && answers(sailsBoats()),
  ]);
  if (known.who !== who) return;
  known = { who, kitchen, runner, captain: captain && !kitchen };
  if (S.tab === 'mimi' && (kitchen || runner || captain)) rerender();
}

const sailsBoats = async (): Promise<boolean> =>
  (await api<OwnItem[]>('GET', ofBusiness(SV.shop!.slug, 'provider/items'))).some(({ kind }) =>
    kind.startsWith('boats.'),
  );

/** The step on what the person does for the kitchens. */
export function myFoodWork(): FoodWork {
  if (!SV.on || !SV.user) return {};
  if (known.who !== SV.user.id || (SV.shop && kitchensDue())) void learn(SV.user.id);
  return known;
}
