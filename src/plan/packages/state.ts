import { storedJson } from '../../shell/storage/stored';
import type { Package, PackageChoice } from './types';

/** Ready-made plans as they were read last. */

const packages = storedJson<Package[]>('qz25-pk', []);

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
