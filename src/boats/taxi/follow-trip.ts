/*
 * Follows one ride by polling. The two exported entries differ in the path they hand to `follow`,
 * which asks the server again and again until the ride can no longer be afloat, the server gives
 * no more of it, or a newer call takes over. Each ride that comes back goes through `show`: it
 * fills BT.followed, flies the map to the boat once, and opens or redraws the sheet that `view`
 * makes. The counter `turn` is shared by the loops and lets the newest one end the others.
 */
import type { BoatRide, SosPlace } from './types';
import './ride.css';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { llXY } from '../../map/units';
import { vb } from '../../map/view';
import { accountComes } from '../../server/account/need-account';
import { webMap } from '../../server/link/outside';
import { answerTo, inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hourOf } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { callButton, fact, facts } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { sign } from '../../shell/text/sign';
import { grouped, joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { BT } from '../../town/boats/boat-quote';
import { wayText } from '../../town/boats/jetties';
import { inCash } from '../../town/boats/ride-states';
import { boatSeen, canBeAfloat, rideChanged } from './ride';
import { told, toldOthers } from './ride-words';

/** Somebody else's ride. A friend follows it by its link; its captain and the team also see whom to call. */

const EVERY = 8000;
/** The view is no closer than this many map units. */
const LEAST_W = 20;

/**
 * The id on the outer element is what `show` looks up to redraw. With `rider` in the answer the
 * sheet has the facts and the calls to rider and captain. Without it, a captain's phone brings one
 * call button, and the price when cash is still to be handed over.
 */
function view(ride: BoatRide): Html {
  const { from, to, boat, rider, sos, captain_phone } = ride;
  const { icon, look } = told(ride);
  const captain = captain_phone && callButton(`+${captain_phone}`, html`Call the captain`);
  return html`<div id="btFollowed"><div class="dn-h" role="status">${sign(icon, look)}<h2>Following a boat trip</h2><p>${wayText(from.name, to.name)} · ${toldOthers(ride)}</p>${
    boat &&
    html`<p><b>${boat.name}</b> · <span class="plate">${boat.number}</span> · ${html`Captain ${boat.captain}`}</p>`
  }${!rider && captain && inCash(ride) > 0 && html`<p><b>${html`${money(ride.price)} in cash to the captain`}</b></p>`}</div>${
    rider &&
    html`${facts(fact('Rider', rider.name), sos && fact('Called for help, last seen at', seenAt(sos)))}<div class="x-two">${
      rider.phone && callButton(`+${rider.phone}`, html`Call the rider`)
    }${sos && html`<button class="btn" ${tap('openExt', webMap(sos.lat, sos.lng))}>📍 Map</button>`}${captain}</div>`
  }${!rider && captain && html`<div class="x-stack">${captain}</div>`}<p class="mut rd-f">${canBeAfloat(ride) ? follows(ride) : html`This trip has ended.`}</p></div>`;
}

const seenAt = ({ lat, lng, acc, at }: SosPlace): string =>
  joined(`${lat}, ${lng}`, acc && k29T('within {1} m', grouped(acc)), at && hourOf(at));

/**
 * The order counts: being offline goes before anything known of the boat. Another value that is
 * not empty reads as no signal, and an empty one promises no more than the updates.
 */
function follows(ride: BoatRide): Html {
  const seen = boatSeen(ride);
  if (seen === 'offline') return html`Offline — showing what you saw last`;
  if (seen === 'live') return html`The boat shows live on the map. This page updates by itself.`;
  return seen
    ? html`The boat has no signal right now. This page updates by itself.`
    : html`This page updates by itself.`;
}

/** Only the ride that was asked for last is followed. */
let turn = 0;

/**
 * Encoded, because a slash or question mark in a token would otherwise change the path that is
 * asked for.
 */
export const btFollowTrip = (token: string): Promise<void> =>
  follow(`boats/share/${encodeURIComponent(token)}`);

export const btFollowRide = (code: string): Promise<void> =>
  follow(`boats/rides/${encodeURIComponent(code)}`);

/** Follows a ride until it ends. */
async function follow(path: string): Promise<void> {
  if (accountComes()) return;
  if (!SV.on) return toast(html`Open the live Marhalo Zandrel app to follow a trip`);
  // Taking the next number ends an older loop. If the first follow holds 1 and a second makes
  // `turn` 2, the first stops after its wait or its answer, whichever comes next.
  const mine = ++turn;
  const seen = { sheet: false, boat: false };
  let last: BoatRide | undefined;
  while (mine === turn) {
    // In the pocket nobody sees the boat.
    if (document.hidden) {
      // Back to the loop's condition, so a hidden page also gives way to a newer follow. After the
      // page shows again, up to EVERY ms can pass before the next question.
      await wait(EVERY);
      continue;
    }
    const answer = await answerTo(() => api<BoatRide>('GET', path, undefined, inTime()));
    // `turn` may have moved on during the request. A late answer must not put the old ride into
    // BT.followed over the new one.
    if (mine !== turn) return;
    if (answer?.refused !== undefined) {
      BT.followed = null;
      return toast(html`${answer.refused}`, 3500);
    }
    // Whoever is signed out has been told so.
    if (answer?.reason) {
      BT.followed = null;
      return;
    }
    BT.unheard = !answer?.got;
    // Without an answer the ride stays as it was seen last, and says so.
    const ride = answer?.got ?? last;
    if (ride) show(ride, seen);
    // Checked after `show`, so that the sheet says the trip has ended before the loop stops.
    if (ride && !canBeAfloat(ride)) return;
    last = ride;
    await wait(EVERY);
  }
}

/** Opens the sheet and flies to the boat once; later both change in place. */
function show(ride: BoatRide, seen: { sheet: boolean; boat: boolean }): void {
  BT.followed = canBeAfloat(ride) ? ride : null;
  const live = ride.sos ?? ride.boat?.live;
  // A position may come only with a later answer, and the flight waits for it. Once the sheet has
  // been open, it must still be open: whoever closed it is not pulled back to the map.
  if (live && !seen.boat && (!seen.sheet || isOpen('sheet'))) {
    seen.boat = true;
    go('ramani');
    // A view 8 units wide opens to 20, while one of 300 stays at 300: the flight doesn't zoom in
    // on somebody who looks from afar.
    animateVB(around(llXY(live.lat, live.lng), Math.max(LEAST_W, vb[2])), 600);
  }
  // `openSheet` runs for the first answer only, so a sheet that somebody closed does not come back
  // with the next one.
  if (seen.sheet) redraw($('btFollowed'), view(ride));
  else openSheet(view(ride));
  seen.sheet = true;
  rideChanged();
}
