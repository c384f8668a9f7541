import { type Fields as Asked, lacking } from '../../../src/boats/fleet/fields';
import { refuse } from '../../asking/ask';
import type { Fields } from '../../asking/fields';

/** Refuses a form in which something is missing that the app asks for. */
export function needsAll(body: Fields, asked: Asked): void {
  const missing = lacking(asked, body);
  if (missing) refuse(400, missing.must!);
}
