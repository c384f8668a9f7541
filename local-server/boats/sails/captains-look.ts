import { peopleOf } from '../../concerned/people';
import { tellEach } from '../../concerned/tell';
import { playing } from '../../market/paying/playing';
import type { Business, Town } from '../../store/town';
import { keyOf } from '../../store/waiting';
import type { KeptSail } from './kept-sails';
import { canSail, sailsForLiving } from './sail-boats';
import { lacksCaptain, told } from './sails';

/** What the practice town's captains need to see a sail, in beats. */
const LOOK = { shared: 15, private: 45 };

/** Captains look at a sail that waits for one of them, and hear of it once; who has given it back is not asked again. */
export function captainsLook(town: Town, sail: KeptSail, at = Date.now(), gone?: Business): void {
  if (!lacksCaptain(town, sail)) return;
  const { captains, beat } = playing(town);
  if (captains === 'accept') sail.takes ??= at + LOOK[sail.mode] * beat;
  if (sail.called && !gone) return;
  sail.called = true;
  const asked = town.businesses.filter(
    one => one !== gone && sailsForLiving(town, one) && canSail(town, one, sail),
  );
  const people = asked.flatMap(one => peopleOf(one, `?take=${sail.token}`));
  const asks = keyOf({ kind: 'wanted captain', code: sail.token });
  tellEach(
    town,
    people.map(one => [one, 'A captain is wanted for a sail', told(sail), { about: sail.token, asks }]),
  );
}
