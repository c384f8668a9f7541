/*
 * Shows a sheet of things to do in the town, each with a tick of its own and a button that leads
 * to it. Ticks are kept as positions in V4B, which makes the order of that table part of the kept
 * data: an entry put in the middle or taken out would move old ticks to other entries, while one
 * added at the end leaves them alone. Reading goes through v4Done, for the sheet, for a change and
 * for sharing alike. bucketTick stores the new list before it draws the rows from it.
 */
import { kept, newFirst } from '../server/account/kept';
import './bucket-list.css';
import { qzAppUrl } from '../places/sharing/links';
import { v3Share } from '../shell/copy';
import { type Html, html, label } from '../shell/markup';
import { type Action, call, on, tap } from '../shell/operations-table';
import { $, redraw } from '../shell/page';
import { sheetHead } from '../shell/parts/parts';
import { openSheet } from '../shell/sheets/sheets';
import { k29T } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { Word } from '../words';

/** What everybody should have done here once, and what of it the person has done. */

const V4B: [title: Word, when: Word, text: Word, action: Action][] = [
  [
    'Sail a dhow at sunset',
    'Every evening · about 5–7 pm',
    'One sail, no engine, and a sky that changes its mind every minute.',
    call('v4Find', 'sunset'),
  ],
  [
    'Walk the Old Town',
    'Best before 10 am',
    'Lanes as wide as a donkey with baskets. Getting lost is part of it, and never lasts long.',
    call('v3Walks'),
  ],
  [
    'Zandrel Fort & Zandrel Museum',
    'Every day · an hour each',
    'Thick walls, cool rooms, and a wedding horn taller than a child.',
    call('v4Find', 'zandrel fort|zandrel museum'),
  ],
  [
    'Swahili House Museum',
    'Every day · half an hour',
    'How a family lived here in the 18th century: niches in the walls, beds of rope.',
    call('xPlace', 'her', 'Swahili House Museum'),
  ],
  [
    'Donkey Sanctuary',
    'Mornings',
    'The town has no cars. Meet those who carry everything, on their day off.',
    call('v4Find', 'donkey sanctuary'),
  ],
  [
    'Shela beach and the dunes',
    'Low tide is best',
    'Twelve kilometres of sand. Walk until you meet nobody, then a little further.',
    call('v3Tide'),
  ],
  [
    'Takwa ruins on Manda',
    'At high tide · half a day',
    'A town that was left 300 years ago. The baobabs have moved in.',
    call('xBoatHire'),
  ],
  [
    'Dhow builders at Matondoni',
    'Weekdays · by boat or on foot',
    'Ships built without a drawing, by eye and by adze.',
    call('v3Yard'),
  ],
  [
    'Learn Swahili cooking',
    'Mornings · from the market to the table',
    'Grate a coconut, burn your first chapati, eat the second.',
    call('v4Find', 'cook with|cooking class'),
  ],
  [
    'Henna in Shela or Zandrel',
    'Afternoons · one to two hours',
    'Flowers on your hands that stay for two weeks.',
    call('hireService', 'henna'),
  ],
  [
    'Snorkel at Manda Toto',
    'Calm days from November to March',
    'Put your face in the water. Everybody down there is dressed better than you.',
    call('v4Find', 'snorkel'),
  ],
  [
    'Maulidi festival',
    'Once a year · see the date',
    'Drums, poems and a donkey race: the whole coast comes.',
    call('openEvents'),
  ],
  [
    'Zandrel Cultural Festival',
    'November',
    'Dhows race, swimmers race, and so do donkeys. Only the donkeys know who won.',
    call('openEvents'),
  ],
  [
    'Zandrel Yoga Festival',
    'Once a year · see the date',
    'Sunrise on the roofs, with the whole island breathing in.',
    call('openEvents'),
  ],
];

/**
 * The ticks are bare numbers, so each one serves as its own key for newFirst.
 */
const ticks = kept<number[]>(
  'qz-bucket',
  [],
  newFirst(one => one),
);

/** The places in the list of what is done. */
function v4Done(): number[] {
  // What was kept may be no list, or may name places that V4B does not have. With its 14 entries
  // the places run from 0 to 13, so [2, 13, 14] is read as [2, 13].
  const kept = ticks.get();
  return Array.isArray(kept) ? kept.filter(index => V4B[index]) : [];
}

/**
 * The outer element with the id "bucket" belongs to this markup, because bucketTick finds it by
 * that id and draws the whole of it again. In each row the checkbox stands beside the button, not
 * inside it, so ticking does not start the action. The button closes the sheet before its action
 * runs.
 */
function rows(): Html {
  const done = v4Done();
  return html`<div id="bucket"><p class="mut">${done.length} of ${V4B.length} done. Tap one to plan or book it; tick it when you have done it.</p>${V4B.map(
    ([title, when, text, action], index) => {
      const ticked = done.includes(index);
      const words = html`<b>${label(title)}</b><small>${label(when)}</small><span>${label(text)}</span>`;
      return html`<article class="bucket-row ${ticked && 'done'}"><label><input type="checkbox" aria-label="Done: ${label(title)}" ${
        ticked && html`checked`
      } ${on('change', 'bucketTick', index)}></label><button ${tap(call('closeSheet'), action)}>${words}</button></article>`;
    },
  )}</div>`;
}

/** The bucket list of the town, to be ticked off. */
export const v4Bucket = (): void =>
  openSheet(
    html`${sheetHead(html`✨ Zandrel bucket list`)}${rows()}<button class="btn gold wide" ${tap('bucketShare')}>Share</button>`,
  );

/** Ticks an entry, or takes the tick off. */
export function bucketTick(index: number): void {
  // Starting from the filtered list means that places without an entry are dropped from storage at
  // the next tick.
  const done = v4Done();
  const on = !done.includes(index);
  // The place is taken out in either case and put back only when it is now ticked, so it cannot
  // stand there twice. From [1, 4], a tap on 4 leaves [1], and a tap on 6 gives [1, 4, 6].
  ticks.set([...done.filter(one => one !== index), ...(on ? [index] : [])]);
  if (on) toast(html`✓ Nice!`);
  // All rows are drawn again, since the line above them counts what is done.
  redraw($('bucket'), rows());
}

/**
 * The link is that of the app and does not carry the list; only the two numbers tell of it, as in
 * "3 of 14 done".
 */
export const bucketShare = (): Promise<unknown> =>
  v3Share(qzAppUrl(), k29T('My Zandrel bucket list — {1} of {2} done', v4Done().length, V4B.length));
