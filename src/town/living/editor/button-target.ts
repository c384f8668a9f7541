import { DB } from '../../../places/catalogue/db';
import { v30Item } from '../../../places/catalogue/find';
import { PV, providerOf } from '../../../places/catalogue/providers';
import { shelaPlaces, smById } from '../../../places/village/printed-map';
import { SV } from '../../../server/state';
import type { ActorAction, ActorBag } from '../types';

/** What a figure leads to. People know it by its name, figures keep its id. */

function named<T extends { name: string }>(all: readonly T[], written: string): T | undefined {
  const name = written.toLowerCase();
  return all.find(one => one.name.toLowerCase() === name);
}

/** The id of what was written, for each kind of button; nothing when it is not there. */
const TARGETS: Record<ActorAction['t'], (written: string) => string | undefined> = {
  item: written => (v30Item(written) ? written : named(DB.items, written)?.id),
  sm: written => (smById(written) ?? named(shelaPlaces(), written))?.id,
  shop: written => (providerOf(written) ?? named([...SV.shops, ...(PV.list ?? [])], written))?.slug,
  wa: written => /^\d{9,15}$/.exec(written.replace(/[\s+()-]/g, ''))?.[0],
  fn: written => written,
};

export const targetOf = ({ t, ref }: ActorAction): string | undefined => TARGETS[t](ref) || undefined;

/** Where somebody has shopped: a business, or a place of the village. */
export function boughtAt({ label, sm, shop }: ActorBag): ActorBag {
  const slug = shop && TARGETS.shop(shop);
  const place = sm ?? (shop && !slug ? TARGETS.sm(shop) : undefined);
  return place ? { label, sm: place } : { label, ...(shop && { shop: slug ?? shop }) };
}
