/*
 * Builds the buttons that lead a guest to a booked place and to its provider.
 */
import type { MapPoint } from '../../map/types';
import type { Order } from '../../market/types';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { callButton } from '../../shell/parts/parts';

/** The way to what is booked, and to who answers for it. */
export function reach(
  provider: Order['provider'],
  hello: string,
  way?: { spot: MapPoint; name: string } | null | false,
): Html {
  // A provider with only a WhatsApp number still gets a call button, which dials that number; with
  // only a phone there is no chat button.
  const phone = provider?.phone || provider?.whatsapp;
  return html`${way && html`<button class="btn gold wide" ${tap('xRoute', ...way.spot, way.name)}>${ki('walk')}Walk me there</button>`}<div class="x-two">${
    provider?.whatsapp &&
    html`<button class="btn" ${tap('waTo', provider.whatsapp, hello)}>${ki('chat')}WhatsApp</button>`
  }${phone && callButton(`+${phone}`)}</div>`;
}
