import type { KindOf } from '../../concerned/kind';
import { type Voyage, voyageNeeds, voyagePeople } from './voyage-people';

const WISH = 'It is a wish: nobody has promised anything yet';

/** A far voyage that several people would like in the same month. */
export const voyageKind: KindOf<Voyage> = {
  proof: 'Nobody has paid for it',
  all: ({ interests = [] }) => interests,
  people: voyagePeople,
  needs: voyageNeeds,
  owed: WISH,
  waits: WISH,
  day: WISH,
  earns: WISH,
  told: WISH,
  steps: WISH,
  boats: WISH,
};
