import type { FleetBoat } from './types';
import '../../places/card/row.css';
import './people.css';
import { pictureRow } from '../../places/card/row';
import { v30Item } from '../../places/catalogue/find';
import { plFind } from '../../places/catalogue/public-places';
import { img } from '../../server/requests/api';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { dotted, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { k29T, serverText } from '../../shell/text/words';
import { V327, v327Fleet } from './fleet';
import { v327Av, v327Stars, withStars } from './people';

/** Boats on the sheets of places: the one that makes a trip, and those that lie at a jetty. */

/** The boat and the captain of a trip. */
export function onTheBoat(blocks: Block[]): Block[] | undefined {
  const item = XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;
  if (!item?.boat) return undefined;
  const { id, name, kind, seats, photo, captain } = item.boat;
  const markup = html`<h3>On the boat</h3><div class="x-card">${pictureRow(call('v327Boat', id), {
    name,
    cat: 'transport',
    picture: photo && img(photo),
    line: dotted(serverText(kind), html`up to ${seats} people`),
    end: html`<span class="link">See the boat ›</span>`,
  })}${
    captain &&
    html`<button class="x-row" ${tap('v327Person', captain.id)}>${v327Av(captain, 44)}<span class="x-row-t"><small>Captain on your day (may change)</small><b>${captain.name}</b><small>${v327Stars(
      captain.rating,
    )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`
  }</div>${
    item.helpersFree &&
    html`<p class="mut x-text">Bringing your own nanny or photographer? They ride free — add them when you book.</p>`
  }`;
  return [...blocks, { name: 'on the boat', markup }];
}

/** The captain's name and stars in one line with what the boat costs. */
const boatLine = ({ kind_label, captain, from }: FleetBoat): Html =>
  dotted(
    serverText(kind_label),
    captain && withStars(captain.name, captain.rating),
    from && k29T('from {1}', money0(from)),
  );

const homeOf = ({ home_jetty = '' }: FleetBoat): string => home_jetty.toLowerCase().split('-')[0]!;

/** The boats whose home a jetty is. */
export function boatsFromHere(blocks: Block[]): Block[] | undefined {
  const place = XS.place?.kind === 'plc' ? plFind(XS.place.id) : undefined;
  if (!place || !(place.cat === 'transport' || /jetty/i.test(place.kind || place.name))) return undefined;
  // Until it is known the sheet does without; drawn again it has them.
  if (!V327.at) void v327Fleet();
  const here = V327.fleet.filter(
    boat => homeOf(boat) !== '' && place.name.toLowerCase().includes(homeOf(boat)),
  );
  if (!here.length) return undefined;
  const markup = html`<h3>Boats from here</h3><div class="x-card">${here.map(boat => {
    const { id, name, photos } = boat;
    return pictureRow(call('v327Boat', id), {
      name,
      cat: 'transport',
      picture: photos[0] && img(photos[0]),
      line: boatLine(boat),
    });
  })}</div>`;
  return [...blocks, { name: 'boats from here', markup }];
}
