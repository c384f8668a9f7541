import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';
import type { BuildingLook } from '../types';
import { lookFor } from './looks';

type Looks = Record<string, BuildingLook>;

/** The looks in force, from the phone and from the server. */
let looks: Looks = {};
const kept = storedJson<Looks>('qz-looks', {});

/** Looks have changed: houses and lanes are drawn again. */
export const looksChanged = hookPoint('looksChanged', (): void => {});

/** Takes the looks that the phone knows. */
export function keptLooks(): void {
  looks = { ...looks, ...kept.get() };
  lookFor.give(id => looks[id]);
}

/** Takes the phone's looks, then the server's; the server's replace those of the same house. */
export async function looksLoad(): Promise<void> {
  keptLooks();
  if (!SV.on) return;
  const before = JSON.stringify(looks);
  const answer = await api<Looks>('GET', 'looks').catch(() => ({}));
  looks = { ...looks, ...answer };
  if (JSON.stringify(looks) === before) return;
  kept.set(looks);
  looksChanged();
}

/** A look that was just saved shows; one that no server took is kept on this phone. */
export function takeLook(id: string, look: BuildingLook, onPhone: boolean): void {
  if (onPhone) kept.set({ ...kept.get(), [id]: look });
  looks = { ...looks, [id]: look };
  looksChanged();
}
