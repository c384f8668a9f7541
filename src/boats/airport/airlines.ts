/*
 * Shows which airlines fly to the island, on the airport's own page and on the sheet of its place.
 * Both take the list from the answer cached in AIR, which k30Air refreshes when it is too old or
 * belongs to another token, and both show it only if it is public or the reader is of the team.
 * The page waits for the answer, while the place sheet is drawn at once and drawn again when a new
 * answer arrives. The chosen destination also lives in AIR, so both places filter by the same one.
 */
import '../../shell/parts/steps.css';
import './airlines.css';
import { xPlaceData } from '../../places/page/place-data';
import { api, img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { type Block, xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert, redraw } from '../../shell/page';
import { tag, tags } from '../../shell/parts/parts';
import { btPrice } from '../../town/boats/fares';
import { AIRPORT, BOAT_JETTIES, type Jetty } from '../../town/boats/jetty-list';
import type { Airline, Airlines } from './types';

/** Who flies to the island and from where, on the pages of the airport. */

const FRESH = 5 * 60_000;
/**
 * Stands in when nothing could be read; as neither public nor team is true, isShown turns it down.
 */
const NONE: Airlines = { airlines: [], public: false, team: false, checked: '' };

const AIR = {
  /** The last answer, when it came, and to whom: the team sees more. */
  answer: undefined as Airlines | undefined,
  at: 0,
  token: '',
  /** The chosen destination; empty for everywhere. */
  to: '',
};

/**
 * An answer counts for five minutes and for the token it was asked with, so signing in as somebody
 * else makes it stale at once.
 */
const isFresh = (): boolean => AIR.token === SV.token && now() - AIR.at < FRESH;

async function k30Air(): Promise<Airlines> {
  if (AIR.answer && isFresh()) return AIR.answer;
  // Taken before the request: if the token changes while it runs, the answer is still filed under
  // the one that asked, and isFresh rejects it.
  const { token } = SV;
  const answer = await api<Airlines>('GET', 'airlines').catch(() => undefined);
  if (answer) Object.assign(AIR, { answer, token, at: now() });
  // After a failed request this is still the earlier answer, however old, or NONE if there has
  // been none.
  return AIR.answer ?? NONE;
}

/** The next look reads them anew. */
export const forgetAirlines = (): void => void Object.assign(AIR, { answer: undefined });

const isShown = (answer?: Airlines): answer is Airlines => answer?.public === true || answer?.team === true;

/** Without the remark in brackets that may follow: "Mombasa (seasonal)". */
const placeOf = (entry: string): string => entry.replace(/ \(.*\)$/, '');

/**
 * Compares beginnings, because the chips carry names without their remark: "Nairobi" finds
 * "Nairobi (Wilson)".
 */
const flies =
  (to: string) =>
  (airline: Airline): boolean =>
    airline.to.some(entry => entry.startsWith(to));

function k30AirHTML({ airlines, public: open }: Airlines, to: string): Html {
  // "Nairobi" and "Nairobi (Wilson)" become one chip, and the chips stand in the order in which
  // the places are first named.
  const places = [...new Set(airlines.flatMap(airline => airline.to.map(placeOf)))];
  const shown = airlines.filter(airline => !to || flies(to)(airline));
  const chip = (value: string, name: Html): Html =>
    html`<button aria-pressed="${String(value === to)}" ${tap('k30AirTo', value)}>${name}</button>`;
  return html`<section class="k30air"><h3>${ki('plane')} ${html`Flights to and from Zandrel`}</h3>${
    !open && html`<p class="ck-e">Team only until the team confirms the routes.</p>`
  }<p>Which flight takes me where?</p><div class="hscroll chip-row">${chip('', html`Everywhere`)}${places.map(
    place => chip(place, html`${place}`),
  )}</div>${
    shown.length ? shown.map(card) : html`<p class="mut">No airline on that route in our list.</p>`
  }<p class="mut">Check times with the airline. Flights land at Manda. A boat takes you to Zandrel town in about ${minutesTo('zandrel-main')} minutes, to Shela in ${minutesTo('shela')}.</p><button class="btn gold wide" ${tap(
    'v44Flight',
  )}>Book an airport boat</button></section>`;
}

/** With the boats that most people take. */
const minutesTo = (jetty: string): number => btPrice(jettyAt(AIRPORT), jettyAt(jetty), 'slow').minutes;
/**
 * The id has to be in BOAT_JETTIES; for an unknown one the assertion hides an undefined from
 * btPrice.
 */
const jettyAt = (id: string): Jetty => BOAT_JETTIES.find(jetty => jetty.id === id)!;

const card = ({ name, about, to, web, logo }: Airline): Html =>
  html`<article class="x-box"><span class="al-logo">${
    logo ? html`<img src="${img(logo)}" alt="" loading="lazy" data-lost="remove">` : ki('plane')
  }</span><div><h4>${name}</h4>${about && html`<p class="mut">${about}</p>`}${tags(to.map(place => tag(place)))}${
    web && html`<button class="link" ${tap('openExt', web)}>Visit their website ↗</button>`
  }</div></article>`;

export function k30AirTo(to: string): void {
  // Kept even when there is no answer to redraw, so the next drawing begins with this choice.
  AIR.to = to;
  if (AIR.answer) redraw(document.querySelector('.k30air'), k30AirHTML(AIR.answer, to));
}

/** At the end of the airport's own page. */
export async function k30AirProf(): Promise<void> {
  const answer = await k30Air();
  const page = $('areaSheet');
  // Checked after the wait, since another page may be open by then, or a second call may have
  // added the section already.
  if (!isShown(answer) || page?.dataset.area !== 'airport' || page.querySelector('.k30air')) return;
  insert(page, 'append', k30AirHTML(answer, AIR.to));
}

const NAMED_SO = /manda airport|airstrip|\bzdl\b/i;

/** On the sheet of its place, under the buttons. Until the airlines are known the sheet does without. */
export function onAirportPlace(blocks: Block[]): Block[] | undefined {
  const place = XS.place && xPlaceData(XS.place.kind, XS.place.id);
  if (!place || !NAMED_SO.test(place.name)) return undefined;
  const { answer } = AIR;
  if (!answer || !isFresh())
    void k30Air().then(fresh => {
      // Draws again only for a new answer that may be shown. When the request fails the same
      // answer comes back, or NONE, and stopping there keeps the drawing from starting itself over
      // and over.
      if (fresh !== answer && isShown(fresh) && XS.mode === 'place') xsRender();
    });
  if (!isShown(answer)) return undefined;
  // Without an actions block findIndex gives -1, so the airlines go first, at 0.
  const at = blocks.findIndex(({ name }) => name === 'actions') + 1;
  return blocks.toSpliced(at, 0, { name: 'airlines', markup: k30AirHTML(answer, AIR.to) });
}
