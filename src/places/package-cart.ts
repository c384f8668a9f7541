import type { PackageLine } from '../plan/packages/types';
import { kept } from '../server/account/kept';
import { townDay } from '../shell/calendar/dates';

/** Ready-made plans that wait to be sent: a cart of its own, on the same screen as the others. */

const sameDay = (one: PackageLine, other: PackageLine): boolean =>
  one.slug === other.slug && one.day === other.day;

/** One line for each package and day: the later ones count. */
const joinLines = (lines: PackageLine[], later: PackageLine[]): PackageLine[] => [
  ...lines.filter(line => !later.some(one => sameDay(line, one))),
  ...later,
];

const lines = kept<PackageLine[]>('qz25-cart', [], joinLines);

/** The package cart of whoever is signed in. Days that are over have left it. */
export const packageCart = (): PackageLine[] => lines.get().filter(({ day }) => day >= townDay());

export const setPackageCart = lines.set;

/** The cart with a new line, which takes the place of one for the same package and day. */
export const withLine = (line: PackageLine): PackageLine[] => joinLines(packageCart(), [line]);

export const withoutLine = ({ slug, day }: Pick<PackageLine, 'slug' | 'day'>): PackageLine[] =>
  packageCart().filter(line => line.slug !== slug || line.day !== day);
