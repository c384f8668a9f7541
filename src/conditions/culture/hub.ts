/*
 * Opens one sheet from which the culture boards, shop pages, sea pages and ways to help are
 * reached. `GROUPS` is a fixed table, and `group` turns each entry into a heading with tiles.
 * Above them stand the festival card and two large buttons to the heritage pages, which borrow
 * photos from the sites held in `V334`.
 */
import './hub.css';
import { V334 } from '../../places/heritage/state';
import { emblem, type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xTile } from '../../shell/parts/tiles';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { picture } from '../heritage/parts';
import { festivalCard, funFestCheck } from './festival';

/** The way to everything about the life of the town. */

type Tile = [emoji: string, title: Word, line: Word, action: Action];

/**
 * `call` only describes an action here; it runs when the tile is tapped. The operations are named
 * by text, so this table needs no import of their boards, and a renamed operation must be renamed
 * here too.
 */
const GROUPS: [title: Word, tiles: Tile[]][] = [
  [
    'Meet Zandrel',
    [
      ['🙏', 'Shikamoo challenge', 'Greet in Kiswahili', call('funGreet')],
      ['🚪', 'Door hunter', 'Collect carved doors', call('funDoors')],
      ['🍲', 'Cook with a local', 'Recipes & classes', call('funRecipes')],
      ['🌿', 'Henna try-on', 'On a photo of your hand', call('funHenna')],
      ['🔊', 'Sounds of Zandrel', 'Listen & record', call('funSounds')],
      ['📖', 'Stories', 'From local businesses', call('funStory', 0)],
    ],
  ],
  [
    'Take Zandrel home',
    [
      ['🛍', 'Shop Zandrel', 'Doors, vikapu, art — shipped', call('shopZandrel')],
      ['🏺', 'Antiques', 'Checked by HQ', call('shopZandrel', 'Antiques')],
      ['🪚', 'Made to order', 'A door in your size', call('shopZandrel', 'Zandrel doors & carving')],
      ['🗺️', 'Our own goods', 'Map, jigsaw, T-shirt', call('openDuka')],
    ],
  ],
  [
    'Sea & seasons',
    [
      ['🚶', 'Beach walk?', 'Yes / no from the tide', call('openTide')],
      ['🌅', 'Sunset alert', '30 min before', call('funSunset')],
      ['🌙', 'Sea calendar', 'Moon, tides, fish', call('funSea')],
      ['📸', 'Photo spots', 'Where & when', call('funSpots')],
      ['🐟', 'Fresh fish', 'Today’s catch', call('fishOpen')],
      ['🎉', 'Events', 'Festivals & races', call('openEvents')],
    ],
  ],
  [
    'Give back',
    [
      ['🧹', 'Village clean-up', 'Mararani vs Shela…', call('funClean')],
      ['🫏', 'Adopt a donkey', 'Meet them', call('funDonkeys')],
      ['🧒', "Kids' trail", 'Spot them all', call('funKids')],
      ['🎁', 'Surprise planner', 'Birthdays, proposals…', call('funSurprise')],
    ],
  ],
];

/**
 * Takes a whole entry of `GROUPS`, so the order of a tile's four parts has to stay as in `Tile`.
 */
const group = ([title, tiles]: (typeof GROUPS)[number]): Html =>
  html`<h3>${label(title)}</h3><div class="x-tiles">${tiles.map(([emoji, name, line, action]) =>
    xTile(emblem(emoji), name, tap(action), line),
  )}</div>`;

/** One of the town's sites stands for what a way leads to. */
function cover(at: number): Html {
  // `at` counts only sites that have a photo: if the first site has none, `cover(0)` shows the
  // second. With no sites loaded, or too few with photos, `picture` gets an empty name and no
  // photo.
  const site = V334.sites?.filter(({ photo }) => photo)[at];
  return picture(site?.name ?? '', site?.photo);
}

export function funHub(): void {
  // Nothing is awaited here, so the sheet opens at once and `festivalCard` draws from what is
  // known at that moment.
  funFestCheck();
  openSheet(
    html`${sheetHead(html`🎭 Zandrel culture`, {
      sub: html`Swahili life, old doors, the sea and the people who keep it going.`,
    })}${festivalCard()}<div class="cu-ways"><button ${tap('v334Hub')}>${cover(0)}<b>Heritage sites</b></button><button ${tap(
      'v334History',
    )}>${cover(1)}<b>History of Zandrel</b></button></div>${GROUPS.map(group)}`,
  );
}
