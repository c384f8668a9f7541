import { provider } from '../shell/hooks';

/** For how many people a visit is planned; 0 while there is none. */
export const visitParty = provider((): number => 0);
