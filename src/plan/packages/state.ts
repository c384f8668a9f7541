import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { storedJson } from '../../shell/storage/stored';
import type { Package, PackageChoice, PackageLine } from './types';

/** Ready-made plans as they were read last, and the cart of those that wait to be sent. */

const packages = storedJson<Package[]>('qz25-pk', []);

const sameDay = (one: PackageLine, other: PackageLine): boolean =>
  one.slug === other.slug && one.day === other.day;

/** One line for each package and day: the later ones count. */
const joinLines = (lines: PackageLine[], later: PackageLine[]): PackageLine[] => [
  ...lines.filter(line => !later.some(one => sameDay(line, one))),
  ...later,
];

const lines = kept<PackageLine[]>('qz25-cart', [], joinLines);

export const K25 = {
  pk: packages.get(),
  /** The choice whose sheet is open, or was last. */
  cur: undefined as PackageChoice | undefined,
};

export function keepPackages(list: Package[]): void {
  K25.pk = list;
  packages.set(list);
}

export const packageWith = (slug: string): Package | undefined => K25.pk.find(one => one.slug === slug);

/** The package cart of whoever is signed in. Days that are over have left it. */
export const packageCart = (): PackageLine[] => lines.get().filter(({ day }) => day >= townDay());

export const setPackageCart = lines.set;

/** The cart with a new line, which takes the place of one for the same package and day. */
export const withLine = (line: PackageLine): PackageLine[] => joinLines(packageCart(), [line]);

export const withoutLine = ({ slug, day }: Pick<PackageLine, 'slug' | 'day'>): PackageLine[] =>
  packageCart().filter(line => line.slug !== slug || line.day !== day);
