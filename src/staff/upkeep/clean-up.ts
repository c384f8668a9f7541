/*
 * Shows how many samples and how much trash the server holds, beside the real data, and clears
 * either away on request. v325Clean reads three answers together and draws the page from them. Its
 * buttons pass a key of WORK to v325Do, which asks first, sends the request, reads the catalogue
 * again and then draws the page anew, so the figures shown are those after the clearing.
 */
import { catalogue } from '../../server/copies/catalogue';
import { forgetCatalogue } from '../../server/copies/known-catalogue';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { figure, figures } from '../../shell/parts/figures';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { TRASH_DAYS } from '../content/trash-days';
import type { RealData, Samples, TownSize } from './types';

/** What has to go before the town is real. */

const NONE: Samples = { businesses: 0, listings: 0, people: 0 };

/**
 * The page goes without this section when team/progress fails, because v325Clean turns that
 * failure into undefined.
 */
const realData = ({ total }: RealData): Html =>
  html`<section><h3>Real data so far</h3>${figures(
    figure('Businesses', total.businesses, html`${total.claimed} claimed`),
    figure('Listings', total.listings, html`${total.with_photos} with 3+ photos`),
    figure('Drafts', total.drafts),
  )}</section>`;

const box = (title: Word, all: Html, text: Html, button: Html | false): Html =>
  html`<section><h3>${label(title)}</h3>${all}<p class="x-text mut">${text}</p>${button}</section>`;

/** Before the opening day somebody has to look at these. */
const stillCalled = ({ left = [] }: Samples): Html | false =>
  left.length > 0 && html`<p class="ck-e">${html`Still called a sample: ${left.join(', ')}`}</p>`;

/**
 * One count above zero is enough to offer the removal, so 0 businesses and 2 people still show the
 * button. The typeof test skips `left`, which is a list of names and not a count; those names are
 * shown only once all the counts are zero.
 */
const samplesBox = (samples: Samples): Html =>
  Object.values(samples).some(count => typeof count === 'number' && count > 0)
    ? box(
        'Samples',
        sampleFigures(samples),
        html`Real listings under a sample get their own page.`,
        html`<button class="btn wide" ${tap('v325Do', self, 'samples')}>Remove all samples</button>`,
      )
    : box('Samples', html``, html`None — all removed ✓`, stillCalled(samples));

/**
 * With nothing in the trash the button stays visible but is disabled.
 */
const trashBox = (trash: number): Html =>
  box(
    'The trash',
    figures(figure('In the trash', trash)),
    html`Deleted things are kept for ${TRASH_DAYS} days.`,
    html`<button class="btn wide" ${trash === 0 && html`disabled`} ${tap('v325Do', self, 'trash')}>Empty the trash</button>`,
  );

/**
 * Listings are left out only when the answer has no such count, so a 0 is still shown. Sails,
 * packages and airlines disappear at 0 as well.
 */
export const sampleFigures = ({ businesses, listings, people, ...more }: Samples): Html =>
  figures(
    figure('Businesses', businesses),
    ...(listings === undefined ? [] : [figure('Listings', listings)]),
    figure('People', people),
    ...(more.sails ? [figure('Sails|trips', more.sails)] : []),
    ...(more.packages ? [figure('Packages', more.packages)] : []),
    ...(more.airlines ? [figure('Airlines', more.airlines)] : []),
  );

/** Where samples and trash are cleared away. */
export const v325Clean = (): Promise<void> =>
  openPage(
    () =>
      Promise.all([
        api<TownSize>('GET', 'team/wipe'),
        ifTold(api<Samples>('GET', 'team/samples/all')).then((samples = NONE) => samples),
        api<RealData>('GET', 'team/progress').catch(() => undefined),
      ]),
    ([{ version, businesses, listings, bookings, trash }, samples, progress]) =>
      html`${sheetHead(html`Clean up`, { sub: html`Server ${version}` })}${figures(
        figure('Businesses', businesses),
        figure('Listings', listings),
        figure('Bookings', bookings),
      )}${progress && realData(progress)}${samplesBox(samples)}${trashBox(trash)}`,
  );

/**
 * The keys are what the buttons in samplesBox and trashBox pass on. Another kind of clearing needs
 * an entry here and a button with its key, while v325Do can stay as it is.
 */
const WORK = {
  samples: {
    asks: 'Remove every sample for good?',
    // The toast comes after the awaited answer, so a failed request announces nothing. With 3
    // moved listings it names them, with 0 it keeps to the short text.
    async go() {
      const { moved } = await api<{ moved: number }>('POST', 'team/samples/all/remove');
      toast(
        moved ? html`Samples removed · ${moved} real listings got their own page` : html`Samples removed`,
      );
    },
  },
  trash: {
    asks: 'Empty the trash? Those things are then gone for good.',
    async go() {
      const { deleted } = await api<{ deleted: number }>('POST', 'team/trash/empty');
      toast(html`Trash emptied (${deleted})`);
    },
  },
} as const;

export async function v325Do(button: HTMLButtonElement, what: keyof typeof WORK): Promise<void> {
  const { asks, go } = WORK[what];
  // The order of the two tests matters: sendOnce is not reached until sure agrees. If either gives
  // a false result, neither the catalogue nor the page is read again.
  if (!sure(button, asks) || !(await sendOnce(button, go))) return;
  await readAgain();
  await v325Clean();
}

/** The whole catalogue anew: what has gone shows nowhere any more. */
export async function readAgain(): Promise<void> {
  // The known copy is dropped before the catalogue is asked for, and the items are then read
  // through that new answer.
  await forgetCatalogue();
  // A failed reading is swallowed, so that v325Do still goes on to redraw its page after a
  // clearing that has already happened.
  await catalogue()
    .then(({ readItems }) => readItems())
    .catch(() => {});
}
