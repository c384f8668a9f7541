import { townDay } from '../../../src/shell/calendar/dates';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { noteTo } from '../notes/notes';

declare module '../../store/town' {
  interface Business {
    /** How many messages went to its subscribers on the last day that it wrote any. */
    told?: { day: string; times: number };
  }
}

const A_DAY = 3;

/** A business writes to everybody who wants to hear of fish, or of offers; here that arrives as a note. */
export const subscriberRoutes: Routes = {
  'POST provider/alert': (ask): { sent: number } => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    if (business.status !== 'live') refuse(403, 'Your business is not live yet');
    const words = text(body, 'text') || refuse(400, 'Write the message first');
    const day = townDay();
    const times = business.told?.day === day ? business.told.times : 0;
    if (times >= A_DAY) refuse(429, 'You have sent 3 today — write again tomorrow');
    business.told = { day, times: times + 1 };
    const fish = (town.catches ?? []).some(({ item }) =>
      town.items.some(({ id, business: by }) => id === item && by === business.id),
    );
    const phones = town.people.filter(
      ({ phone, alerts }) => phone && alerts?.includes(fish ? 'fish' : 'offers'),
    );
    for (const person of phones)
      noteTo(town, person, {
        grp: 'zandrel',
        title: business.name,
        link: `?shop=${business.slug}`,
        body: `${words} · +${business.phone || business.whatsapp}`,
      });
    return { sent: phones.length };
  },
};
