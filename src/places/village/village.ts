/*
 * Builds the cards for printed-map places and for the rows of the business list, and sends the
 * team a request to invite a place. openShelaPlace is the entry for a place: it joins the place
 * with a listing and a business of the same name, and leaves it to findItTap while a game is on.
 * openBizCard takes a position in the business list instead of an id. Both cards offer smInvite
 * through the same button, the first one only where no listing was found.
 */
import { shela } from '../../data/shela';
import { meIsTeam } from '../../server/account/rights';
import { settings } from '../../server/link/settings';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { callButton, dial, fact, facts, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { square } from '../card/square';
import { SM_COLORS, SM_EMO, ST_COLORS } from '../catalogue/tables';
import { findItTap } from './find-it';
import { named, smById, smMatchItem } from './printed-map';
import { showPlace } from './printed-state';

/** The cards of the village: its places on the printed map, and the businesses of its directory. */

const plain = (name: string): string => name.replaceAll("'", '');

/** Where an estimated position comes from; the team can put it right. */
const estimated = (): Html =>
  meIsTeam()
    ? html`📍 Position approximate — drag it right in ⚙ Edit mode.`
    : html`About here. This name is from the printed map and its exact door is not checked on the ground yet.`;

/** The card of a printed-map place; during the game a tap on it is a guess. */
export const openShelaPlace = hookPoint(
  'openShelaPlace',
  (id: string): void => {
    const place = smById(id);
    if (!place) return;
    // Has to come before showPlace and the sheet: a wrong guess must not move the mark or open a
    // card over the map.
    if (S.findIt) return findItTap(place);
    showPlace(id);
    const listing = smMatchItem(place);
    // The place's own number wins; an empty one falls through to the business whose name is
    // spelled alike, so "The Coral House" can take the phone of "Coral Guesthouse".
    const phone = place.phone || named(shela)(place)?.phone;
    // The heading keeps the name as it is; this form goes into the arguments of the walk and share
    // buttons.
    const name = plain(place.name);
    // One button leads in gold: the listing where there is one, else the call. An invitation is
    // offered only without a listing.
    openSheet(
      html`${sheetHead(place.name, {
        picture: square(SM_COLORS[place.industry], SM_EMO[place.industry]),
        sub: dotted(html`no. ${place.no} on the Shela map`, label(place.industry)),
      })}${place.approx && html`<small class="mut">${estimated()}</small>`}${facts(
        listing
          ? fact('In the app', html`Bookable listing`)
          : fact('Status', html`On the map — profile when they join`),
        phone && fact('Phone', dial(phone)),
      )}<div class="x-stack">${
        listing && html`<button class="btn gold wide" ${tap('openDetail', listing.id)}>Open listing</button>`
      }${phone && callButton(phone, undefined, listing ? 'wide' : 'gold wide')}<button class="btn wide" ${tap(
        'xRoute',
        place.x,
        place.y,
        name,
      )}>🚶 Walk me there</button>${!listing && inviteButton(place.name)}<button class="btn wide" ${tap(
        'shareThing',
        'sm',
        id,
        `${name}, Shela`,
      )}>${ki('share')} Share this place</button></div>`,
    );
  },
  ['suggest a fix'],
);

/**
 * Stands below the card that uses it, which works because it is read when a card is drawn and not
 * while the module loads.
 */
const inviteButton = (name: string): Html =>
  html`<button class="btn wide" ${tap('smInvite', name)}>Invite to Marhalo Zandrel</button>`;

/** Asks the team to bring a place into the app. */
export async function smInvite(name: string): Promise<void> {
  // Not awaited here: the answer and a failure are both dealt with inside the try.
  const sent = api<{ queued?: boolean }>('POST', 'feedback', {
    kind: 'idea',
    text: `Invite to Marhalo Zandrel: ${name}`,
    v: settings.version,
  });
  try {
    // A queued request has not reached the team yet, so the message that it was sent is left out.
    if (!(await sent).queued) toast(html`✉️ Sent to the team: they can invite ${name}`);
  } catch (error) {
    tell(error);
  }
}

/**
 * By the industry of a business row; one that is not named here gets the shop sign in openBizCard.
 */
const BIZ_EMO: Record<string, string> = {
  'Food & Drink': '🍛',
  Accommodation: '🏠',
  Hospitality: '🏠',
  Wellness: '🧘',
  Transport: '🚤',
  Info: 'ℹ️',
  Education: '📚',
};

/** The card of a row of the business directory. */
export function openBizCard(index: number): void {
  // An index outside the list gives undefined and opens nothing. Callers have to count in the
  // order of this same list.
  const row = shela[index];
  if (!row) return;
  // Without a phone the fact and the call button are missing, but the contact can still be saved.
  openSheet(
    html`${sheetHead(row.name, {
      picture: square(ST_COLORS[row.industry], BIZ_EMO[row.industry] ?? '🏪'),
      sub: html`${label(row.industry)} · Shela street map`,
    })}${facts(
      fact('Status', html`Directory listing — full profile when the vendor joins`),
      row.phone && fact('Phone', dial(row.phone)),
    )}<div class="x-stack">${row.phone && callButton(row.phone, undefined, 'gold wide')}<button class="btn wide" ${tap(
      'addContact',
      plain(row.name),
      row.phone,
      row.industry,
    )}>▣ Scan → save contact</button>${inviteButton(row.name)}</div>`,
  );
}
