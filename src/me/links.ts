/*
 * Says for each link into the Me tab which operation it opens and what must be there first, a
 * server or an account too. The operations are named inside functions, so a call is made up only
 * when its link is followed.
 */
import type { Link, Links } from '../places/sharing/link-table';
import { type Action, call } from '../shell/operations-table';

const opens = (action: () => Action): Link => ({ needs: 'server', open: action });
/**
 * Adds the account to what opens asks for, so such a link needs both.
 */
const own = (action: () => Action): Link => ({ ...opens(action), account: true });

/** The services of the Me tab. */
export const links: Links = {
  'go=creators': own(() => call('v330Creators')),
  'go=pack': own(() => call('v330Pack')),
  'go=phrases': { open: () => call('v330Phrases') },
  'go=tips': { open: () => call('v330Tips') },
  'go=walk': own(() => call('v330Walk')),
  'go=ramadan': opens(() => call('v330Ram')),
  'go=gkit': own(() => call('v330GKit')),
  'go=data': own(() => call('v330Data')),
  'go=offers': own(() => call('v330BizOffers')),
  'go=trip': own(() => call('v330Trip')),
  'go=catch': own(() => call('v330Catch')),
  'go=promised': {
    needs: 'server',
    account: true,
    with: ['on'],
    // A missing or an empty day both become undefined, so the operation sees one case, not two.
    open: (_, asked) => call('promisedToday', asked.get('on') || undefined),
  },
  'go=meeter': {
    needs: 'server',
    account: true,
    with: ['o'],
    // Here a missing value becomes an empty text, so a string is passed on in either case.
    open: (_, asked) => call('v330Meeter', asked.get('o') ?? ''),
  },
  'go=checks': own(() => call('qzwPapers')),
  'go=friends': own(() => call('openLiveSheet')),
  'go=card': own(() => call('v321Card')),
  'go=club': own(() => call('v314Club')),
  'go=me': own(() => call('go', 'mimi')),
  'go=carry': own(() => call('qzwCarry')),
};
