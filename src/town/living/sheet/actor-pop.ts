import { v30Item } from '../../../places/catalogue/find';
import { providerOf } from '../../../places/catalogue/providers';
import { listingArt, photosOf } from '../../../places/listing-art/listing-art';
import type { PopCardData } from '../../../places/pop/pop-data';
import type { CatalogueItem } from '../../../places/types';
import { now } from '../../../shell/clock';
import { html } from '../../../shell/markup';
import { call } from '../../../shell/operations-table';
import { wholeText } from '../../../shell/text/words';
import { kindOf } from '../kinds';
import { actorById } from '../model/actors';
import { actorPos, roundOf } from '../model/route';
import { windowText } from '../model/schedule';
import type { Actor } from '../types';
import { emojiOf, shareActor, subOf } from './about';
import { portrait } from './portrait';

/** What a figure offers, when that is a listing. */
const offerOf = ({ act }: Actor): CatalogueItem | undefined =>
  act?.t === 'item' ? v30Item(act.ref) : undefined;

/** The wide button: what is for sale, or the shop that it belongs to. */
function mainOf({ act }: Actor, offer?: CatalogueItem): PopCardData['main'] {
  if (offer) return { label: 'Book', action: call('k30Open', 'item', offer.id) };
  if (act?.t !== 'shop' || !providerOf(act.ref)) return undefined;
  return { label: 'Open the shop', action: call('k30Open', 'shop', act.ref) };
}

/** Nobody is sent after somebody who walks on, nor into the water. */
const placeOf = (actor: Actor): PopCardData['xy'] =>
  (!kindOf(actor).water && !roundOf(actor) && actorPos(actor, now())?.p) || null;

/** The small card of a figure; people who share their position have only their sheet. */
export function actorData(id: string): PopCardData | null {
  const actor = actorById(id);
  if (!actor || actor.live) return null;
  const offer = offerOf(actor);
  return {
    name: wholeText(actor.name),
    sub: wholeText(actor.note) || subOf(actor),
    line: html`🕓 ${windowText(actor)}`,
    pics: offer ? photosOf(offer) : [],
    art: offer ? listingArt(offer) : portrait(actor),
    emo: emojiOf(actor),
    xy: placeOf(actor),
    area: 'Shela',
    share: shareActor(actor),
    main: mainOf(actor, offer),
  };
}
