/*
 * Makes a simple page for each entry of one table, which also says which names are taken. A new
 * entry therefore gets its route and reserves its name in one step. The name is looked up with
 * Object.hasOwn, so that words which every object inherits, such as "toString", do not count as
 * pages. The second text of an entry is set between "In the real town, " and a full stop, so it
 * has to start like the middle of a sentence and end without a stop of its own.
 */
import { html } from 'hono/html';
import type { Pages } from '../asking/folder';
import { page } from '../asking/page';

/** Pages of the town's own web site that the app leads to, what stands there in the real town, and what helps here. */
const SITE: Record<string, [title: string, there: string, ways?: [link: string, name: string][]]> = {
  awards: ['Best of Zandrel awards', 'people vote for the kitchens, captains and makers that they love most'],
  cargo: ['Cargo by dhow', 'people send goods between the islands and see which dhow takes them'],
  company: ['Company account', 'firms book for their people and pay one invoice a month'],
  deliveries: ['Water and gas', 'people order water and gas to their door, once or every week'],
  etiquette: [
    'Visiting Zandrel respectfully',
    'guests read what to wear, whom to photograph and how to greet',
  ],
  groups: ['Groups, schools and film', 'a group says what it plans and gets one programme with one price'],
  guides: ['Certified guides', 'the guides with a licence stand with their languages and walks'],
  harambee: ['Harambee', 'the collections that the team has checked stand with what they have reached'],
  impact: [
    'Where the money goes',
    'everybody reads how much of each booking stays with businesses of the town',
  ],
  'island-hopping': ['Island hopping', 'people share boats to Pate, Siyu and Faza'],
  'live-sales': ['Live sales', 'makers show their work and sell it while people watch'],
  'long-stays': [
    'Long stays',
    'houses for a month and longer stand with their price and the speed of their Wi-Fi',
  ],
  lost: [
    'Lost and found',
    'people write what they have lost or found',
    [
      ['/?go=trips', 'Ask where you had it last: write to the house, boat or shop'],
      ['/?go=emergency', 'It was stolen, or it is your passport: call the police'],
    ],
  ],
  'low-season': ['Low season', 'the quiet months stand with their weather and their lower prices'],
  memories: ['My Zandrel memories', 'guests find the days of their visit as a small book'],
  passport: ['Heritage passport', 'guests see the stamps of the old sites, and which are still missing'],
  poems: ['Swahili poetry', 'utenzi and taarab can be read and heard, with the consent of their poets'],
  regatta: ['Dhow regatta', 'the boats and crews of the races stand with their results'],
  retreat: ['Retreats & groups', 'people plan a yoga week, a company trip or a family reunion'],
  story: ['House stories', 'people who know the old houses tell their stories'],
};

/** No business gets such an address. */
export const isSitePage = (name: string): boolean => Object.hasOwn(SITE, name);

/**
 * The key "cargo" becomes the route "GET /cargo/", with the slash at the end. An entry without
 * links falls back to an empty list and shows only the button back to the app, while "lost" shows
 * its two links before that button. Each link is made with html, so the list goes into the page as
 * markup, and the address and name inside it are still escaped.
 */
export const sitePages: Pages = Object.fromEntries(
  Object.entries(SITE).map(([name, [title, there, ways = []]]) => [
    `GET /${name}/`,
    c =>
      c.html(
        page(
          title,
          html`<p>In the real town, ${there}.</p><p>This is a practice town: the page is empty here.</p>${ways.map(([link, text]) => html`<a class="button" href="${link}">${text}</a>`)}<a class="button main" href="/">Back to Marhalo Zandrel</a>`,
        ),
      ),
  ]),
);
