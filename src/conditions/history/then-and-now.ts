/*
 * Builds a reader sheet that sets the heritage sites and four built-in moments in one line of
 * time. k34Book0 gets the pages sorted by year, puts a cover before and a page about today after
 * them, and draws a rail of year buttons beside them. Rail and pages are tied by position alone: a
 * tap sends the button's index to k34Go, which turns to the page of that index, and followPages is
 * given markYear, which marks the button of the page that shows. A page added at one side needs
 * its button at the other.
 */
import { V334 } from '../../places/heritage/state';
import type { HeritageSite } from '../../places/heritage/types';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { K34_NORTH, wayTo } from './actions';
import { k36Site } from './entries';
import { followPages, turnTo } from './pages';
import { shot } from './parts';

/** The history where the book itself cannot be had: the sites of the town and four moments, by their years. */

interface Page {
  /** The year by which it is ordered; LAST when it has none. */
  y: number;
  /**
   * Stands above the title on the page. The rail is written from y instead.
   */
  label: string;
  title: string;
  body: string;
  site?: HeritageSite;
}

/**
 * The fourth part is for a year that should not stand as a bare number; without it the page shows
 * the year itself, such as "1813". The order here does not matter, because allPages sorts.
 */
const K34_MOMENTS: [year: number, title: Word, body: Word, label?: Word][] = [
  [
    1500,
    'Ships from Portugal reach the coast',
    'Portuguese ships come round the south of Africa and ask the towns of this coast for tribute. Zandrel pays for a century, and the old trade goes on behind their backs.',
    'About 1500',
  ],
  [
    1813,
    'The battle of Shela',
    'Pate and Mombasa land at Shela to take Zandrel, and are beaten on the dunes. Afterwards Zandrel builds its fort.',
  ],
  [
    1963,
    'Kenya becomes independent',
    'The town wakes up under a new flag. The lanes, the boats and the call to prayer go on as before.',
  ],
  [
    2001,
    'A World Heritage town',
    'UNESCO lists the old town as a World Heritage site: the best-kept Swahili town, and one that is still lived in.',
  ],
];

/**
 * Sorts undated sites behind the dated pages, and yearMark turns it into a dot.
 */
const LAST = 9999;

/** The year of a period in words: "about 1370" is 1370, "14th century" its middle. */
export function k34Year({ period = '' }: Pick<HeritageSite, 'period'>): number {
  // Takes the first run of three or four digits, so "1370 to 1500" gives 1370. Without a match the
  // empty array leaves the variable undefined.
  const [year] = /\d{3,4}/.exec(period) ?? [];
  // Other words may stand between the number and "century": "14th to 15th century" gives 14.
  const [, century] = /\b(\d{1,2})(?:st|nd|rd|th)\b.*century/i.exec(period) ?? [];
  if (year) return Number(year);
  // "14th century" becomes (14 - 1) * 100 + 50 = 1350. A period with neither form, or none at all,
  // gets LAST.
  return century ? (Number(century) - 1) * 100 + 50 : LAST;
}

/** What the rail says for a year. */
export function yearMark(year: number): string {
  if (year === LAST) return '·';
  // Undoes the middle that k34Year chose for a century: 1350 reads "1300s", while 1813 stays
  // "1813".
  return year % 100 === 50 ? `${year - 50}s` : String(year);
}

/**
 * While no sites are loaded the four moments stand alone. Sorting works on a fresh array, so the
 * shared list of sites keeps its order, and a site comes before a moment of the same year because
 * the sort is stable.
 */
const allPages = (): Page[] =>
  [
    ...(V334.sites ?? []).map(site => ({
      y: k34Year(site),
      label: wholeText(site.period),
      title: site.name,
      body: wholeText(site.summary),
      site,
    })),
    ...K34_MOMENTS.map(([y, title, body, when]) => ({
      y,
      label: when ? k29T(when) : String(y),
      title: k29T(title),
      body: k29T(body),
    })),
  ].sort((a, b) => a.y - b.y);

/**
 * K34_NORTH changes only the words on the second button; its action comes from wayTo either way.
 */
const siteButtons = (site: HeritageSite): Html =>
  html`<div class="x-stack"><button class="btn gold" ${tap('k34Add', site.slug)}>Add to my plan</button><button class="btn gold" ${wayTo(
    site,
  )}>${K34_NORTH(site) ? html`Take me there` : html`Walk me there`}</button><button class="btn" ${tap(
    'k36Map',
    site.slug,
  )}>See it on the map</button></div>`;

/**
 * Moments have no site, so they get the star and no buttons. A site without a photo gets the star
 * too, but keeps its buttons.
 */
const page = ({ label: when, title, body, site }: Page): Html =>
  html`<article class="k36-page"><p class="k36-when">${when}</p><h2>${title}</h2>${
    site?.photo
      ? html`<figure>${shot(site.photo)}${site.photo.c && html`<figcaption class="x-credit">${site.photo.c}</figcaption>`}</figure>`
      : html`<p class="k36-star" aria-hidden="true">✦</p>`
  }<p>${body}</p>${site && siteButtons(site)}</article>`;

const cover = (): Html => {
  const photo = k36Site('zandrel-old-town')?.photo;
  // The class k36-page makes the cover count as page 0 for k34Go, which matches the arrow at the
  // top of the rail.
  return html`<article class="k36-page k34-cover"><p class="k36-when">Marhalo Zandrel</p><h2>Zandrel, then and now</h2>${
    photo && html`<figure>${shot(photo)}</figure>`
  }<p>Scroll through the years. Each page opens as you reach it. Add any place to your plan as you go.</p><p aria-hidden="true">↓</p></article>`;
};

const today = (): Html =>
  html`<article class="k36-page k34-cover"><p class="k36-when">Today</p><h2>Zandrel now</h2><p>No cars, only donkeys, dhows and footsteps. The same lanes, the same doors, the same call to prayer, and people who still build dhows by hand. Come and be part of its story.</p><div class="x-stack"><button class="btn gold" ${tap(
    call('closeSheet'),
    call('k32Trip'),
  )}>Plan my trip</button><button class="btn" ${tap('k23Sail', 'sunset', townDay())}>Tonight’s sunset sail</button></div></article>`;

export function k34Book0(): void {
  const pages = allPages();
  // One button for the cover, one for each dated page and one for today: with no sites loaded that
  // makes 1 + 4 + 1 = 6, as many as there are articles.
  const years = [html`↑`, ...pages.map(({ y }) => yearMark(y)), label('Now')];
  openSheet(
    html`<div class="k36 k36-reader whole-page k34" id="k34Book"><header><button class="k36-back" ${tap('qzBack')}>‹ Back</button><h2>The History of Zandrel</h2><button ${tap(
      call('closeSheet'),
      call('v341Home', 'her'),
    )}>List</button></header><nav id="k34Rail" aria-label="Years">${years.map(
      (year, index) => html`<button ${tap('k34Go', index)}>${year}</button>`,
    )}</nav>${cover()}${pages.map(page)}${today()}</div>`,
  );
  // Comes after the sheet is opened, since markYear takes the rail from the page without checking
  // that it is there.
  followPages(markYear);
}

/** The year of the page that shows. */
function markYear(at: number): void {
  const rail = $('k34Rail')!;
  const years = [...rail.children] as HTMLElement[];
  // Null takes the attribute away, so a single button stays marked.
  for (const [index, year] of years.entries()) year.ariaCurrent = index === at ? 'true' : null;
  // Brings the button to about the middle: an offset of 600 in a rail 400 high scrolls to 400. The
  // browser limits values beyond either end.
  rail.scrollTop = years[at]!.offsetTop - rail.clientHeight / 2;
}

/**
 * The search stays inside this reader; if it is closed or the index is too high, turnTo receives
 * undefined.
 */
export const k34Go = (index: number): void =>
  turnTo($('k34Book')?.querySelectorAll('.k36-page')[index], 'smooth');
