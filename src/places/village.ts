/*
 * Draws the sheets for the places of the printed village map and for the rows of DB.shela, and
 * runs a guessing game on the same map. Buttons name their operation as text, such as 'flyToShela'
 * or 'smDirFilter', and exported functions here bear those names, so renaming one means changing
 * its buttons too. A directory row leads through flyToShela to openShelaPlace, which opens the
 * card or, while S.findIt holds a game, hands the place to findItTap. smState keeps the
 * directory's filter and text between openings; S.findIt holds the wanted id and the tries until
 * it is set to null.
 */
import { mcPlaceXY } from '../map/town-model';
import { animateVB } from '../map/transitions';
import { HOME_W } from '../map/units';
import { mk } from '../map/view';
import { api } from '../server/api';
import { settings } from '../server/settings';
import { clock } from '../shell/clock';
import { hookPoint } from '../shell/hooks';
import { ki } from '../shell/icons';
import { type Html, html } from '../shell/markup';
import { call, on, run, tap, value } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { dial, fact, facts, sheetHead } from '../shell/parts';
import { openSheet } from '../shell/sheets';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { go } from '../shell/views';
import { DB } from './db';
import { shelaPlaces, smById, smMatchBiz, smMatchItem } from './printed-map';
import { showPlace, smState } from './printed-state';
import { SM_COLORS, SM_EMO, ST_COLORS } from './tables';
import type { ShelaPlace } from './types';

/** The places of the printed village map: their cards, the directory, and a game to find them. */

const square = (color: string | undefined, emoji: string | undefined): Html =>
  html`<span class="x-square" style="background:${color ?? '#9e5a26'}22">${emoji ?? '📍'}</span>`;
/**
 * The industry is the key of both tables, and one that they lack gets the default colour and pin
 * of square. There 22 is appended to the colour as its alpha, about 13%, so the colours in the
 * table have to be six-digit hex.
 */
const iconOf = ({ industry }: { industry: string }): Html => square(SM_COLORS[industry], SM_EMO[industry]);

/**
 * Takes out straight apostrophes only: "Nahodha's" becomes "Nahodhas", while a curly one stays.
 */
const plain = (name: string): string => name.replaceAll("'", '');

/** The card of a printed-map place; during the game a tap on it is a guess. */
export const openShelaPlace = hookPoint(
  'openShelaPlace',
  (id: string): void => {
    const place = smById(id);
    if (!place) return;
    // The game is asked before anything is marked or opened; otherwise a wrong guess would move
    // the mark and show the card.
    if (S.findIt) return findItTap(place);
    showPlace(id);
    const listing = smMatchItem(place);
    // An empty phone counts as none because of ||, and the business matched to the place is asked
    // next. Without either, the phone fact and the call button are both left out.
    const phone = place.phone || smMatchBiz(place)?.phone;
    const name = plain(place.name);
    openSheet(
      html`${sheetHead(place.name, {
        picture: iconOf(place),
        sub: html`no. ${place.no} on the Shela map · ${place.industry}`,
      })}${place.approx && html`<small class="mut">📍 Position approximate — drag it right in ⚙ Edit mode.</small>`}${facts(
        listing
          ? fact('In the app', 'Bookable listing')
          : fact('Status', 'On the map — profile when they join'),
        phone && fact('Phone', dial(phone)),
      )}<div class="x-stack">${
        listing && html`<button class="btn gold wide" ${tap('openDetail', listing.id)}>Open listing</button>`
      }${phone && html`<a class="btn wide ${listing && 'plain'}" href="tel:${phone}">📞 Call</a>`}<button class="btn plain wide" ${tap(
        call('closeSheet'),
        call('walkGo', place.x, place.y, name),
      )}>🚶 Walk me there</button>${!listing && inviteButton(place.name)}<button class="btn plain wide" ${tap(
        'shareThing',
        'sm',
        id,
        `${name}, Shela`,
      )}>${ki('share')} Share this place</button></div>`,
    );
  },
  ['suggest a fix'],
);

const inviteButton = (name: string): Html =>
  html`<button class="btn plain wide" ${tap('smInvite', name)}>Invite to Marhalo Zandrel</button>`;

/** Asks the team to bring a place into the app. */
export async function smInvite(name: string): Promise<void> {
  const sent = api<{ queued?: boolean }>('POST', 'feedback', {
    kind: 'idea',
    text: `Invite to Marhalo Zandrel: ${name}`,
    v: settings.version,
  });
  // The request is already under way; awaiting it inside the try is what brings its failure to the
  // catch below.
  try {
    // A queued answer gets no toast here, because this one says that the invite has been sent.
    if (!(await sent).queued) toast(html`✉️ Invite sent — we will onboard them to full booking`);
  } catch (error) {
    toast(html`${(error as Error).message}`);
  }
}

/** Shows a place on the map, and then its card. */
export function flyToShela(id: string): void {
  const place = smById(id);
  if (!place) return;
  // The map tab comes first, so that the mark and the flight happen on the view that is shown.
  if (S.tab !== 'ramani') go('ramani');
  const [x, y] = mcPlaceXY(place);
  showPlace(id, [x, y]);
  animateVB(mk(x, y, HOME_W), 900);
  // The card waits 1100 ms, longer than the 900 given to the animation, so that it does not cover
  // the map during the flight.
  setTimeout(() => openShelaPlace(id), 1100);
}

// ---- the directory ----

const chip = (industry: string, label: string): Html =>
  html`<button class="xc ${smState.filter === industry && 'on'}" aria-pressed="${String(smState.filter === industry)}" ${tap(
    'smDirFilter',
    industry,
  )}>${label}</button>`;

export function openShelaDirectory(): void {
  const places = shelaPlaces();
  // The Set keeps the first of each industry, so the chips stand in the order in which the
  // industries first appear among the places.
  const industries = [...new Set(places.map(place => place.industry))];
  openSheet(
    html`<div id="smDir">${sheetHead('📖 Shela directory', {
      sub: html`Every place on the printed Shela map — ${places.length} of them.`,
    })}<input id="smDirQ" type="search" aria-label="Search the directory" placeholder="Search a house, hotel, shop…" value="${smState.q}" ${on(
      'input',
      'smDirRes',
      value,
    )}><div class="chips">${chip('all', 'All')}${industries.map(one => chip(one, `${SM_EMO[one] ?? '📍'} ${one}`))}</div><div id="smDirRes"></div></div>`,
  );
  // The sheet opens with an empty result box. The rows can be drawn only once that box is on the
  // page, and they start from the text kept from the last search.
  smDirRes(smState.q);
}

export function smDirFilter(industry: string): void {
  smState.filter = industry;
  // The whole sheet is built again, which moves the pressed state to the new chip. The typed text
  // survives because smDirRes stores it at each input.
  openShelaDirectory();
}

const dirRow = (place: ShelaPlace): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('flyToShela', place.id))}>${iconOf(place)}<span class="x-row-t"><b class="no-sw">${
    place.no
  }. ${place.name}</b><small>${place.industry}${place.unsure && ' · name to verify'}</small></span><span class="x-row-go" aria-hidden="true">➤</span></button>`;

/** The rows that fit the text and the chosen industry. */
export function smDirRes(text: string): void {
  smState.q = text;
  const wanted = text.trim().toLowerCase();
  // The number is searched as text too, so "1" also finds 10 and 21. Empty text fits every place
  // of the chosen industry.
  const rows = shelaPlaces()
    .filter(place => smState.filter === 'all' || place.industry === smState.filter)
    .filter(place => `${place.name} ${place.industry} ${place.no}`.toLowerCase().includes(wanted));
  draw(
    $('smDirRes'),
    rows.length
      ? html`<div class="x-card">${rows.map(dirRow)}</div>`
      : html`<p class="mut">Nothing matches.</p>`,
  );
}

// ---- the game ----

export function startFindIt(): void {
  const places = shelaPlaces();
  // A random number from 0 up to but not including 1 gives a valid index: 0.5 among 7 places gives
  // 3. An empty list gives undefined, and no game starts.
  const place = places[Math.floor(clock.random() * places.length)];
  if (!place) return;
  S.findIt = { id: place.id, tries: 0 };
  // A mark left from an earlier card is taken away before the search begins.
  showPlace(null);
  run(call('setLevel', 'street'));
  setTimeout(() => toast(html`🎮 Find “${place.name}” — tap it on the map`), 700);
  openSheet(
    html`<div class="x-mid">${square(SM_COLORS[place.industry], SM_EMO[place.industry])}<h2 class="no-sw">Find ${place.name}</h2><p>Number ${
      place.no
    } on the printed Shela map. Zoom into the street and tap the right building.</p><button class="btn wide" ${tap(
      'closeSheet',
    )}>I'm looking</button><button class="btn plain wide" ${tap('findItEnd')}>Give up</button></div>`,
  );
}

export function findItEnd(): void {
  // From here on a tap on a place opens its card again instead of counting as a guess.
  S.findIt = null;
  run(call('closeSheet'));
  toast(html`Game ended`);
}

function findItTap(place: ShelaPlace): void {
  // The assertion rests on openShelaPlace, which calls this only while a game is set.
  const game = S.findIt!;
  const wanted = smById(game.id);
  // Counted before the comparison, so the right tap is a try as well: found at once reads "in 1
  // try".
  game.tries++;
  if (place.id !== game.id && wanted) {
    const away = Math.hypot(place.x - wanted.x, place.y - wanted.y);
    // Both limits are exclusive. A guess that is off by 0.9 and 1.2 lies 1.5 away and is warm; one
    // at exactly 3 is cold.
    const hint =
      away < 1.2
        ? '🔥 Very close — next door!'
        : away < 3
          ? '🙂 Warm — same quarter'
          : '❄️ Cold — try the other end of the village';
    return toast(html`${hint}`);
  }
  // The game ends before the sheet opens, while its tries are still read from the local game
  // object.
  S.findIt = null;
  showPlace(place.id);
  openSheet(
    html`<div class="x-mid"><p class="x-big">🎉</p><h2 class="no-sw">Found it — ${place.name}</h2><p>No. ${place.no}, in ${game.tries} ${
      game.tries === 1 ? 'try' : 'tries'
    }</p><button class="btn wide" ${tap(call('closeSheet'), call('startFindIt'))}>Another one</button><button class="btn plain wide" ${tap(
      'closeSheet',
    )}>Done</button></div>`,
  );
}

// ---- the business directory ----

const BIZ_EMO: Record<string, string> = {
  'Food & Drink': '🍛',
  Accommodation: '🏠',
  Hospitality: '🏠',
  Wellness: '🧘',
  Transport: '🚤',
  Info: 'ℹ️',
  Education: '📚',
};

export function openBizCard(index: number): void {
  // The index is a position in DB.shela, so it holds only as long as that list keeps its order.
  // One outside the list opens nothing.
  const row = DB.shela[index];
  if (!row) return;
  openSheet(
    html`${sheetHead(row.name, {
      picture: square(ST_COLORS[row.industry], BIZ_EMO[row.industry] ?? '🏪'),
      sub: html`${row.industry} · Shela street map`,
    })}${facts(
      fact('Status', 'Directory listing — full profile when the vendor joins'),
      row.phone && fact('Phone', dial(row.phone)),
    )}<div class="x-stack">${row.phone && html`<a class="btn wide" href="tel:${row.phone}">📞 Call</a>`}<button class="btn plain wide" ${tap(
      'addContact',
      plain(row.name),
      row.phone,
      row.industry,
    )}>▣ Scan → save contact</button>${inviteButton(row.name)}</div>`,
  );
}
