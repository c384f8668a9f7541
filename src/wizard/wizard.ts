import { ofBusiness, workedOn } from '../server/account/of-business';
import { WAITS } from '../server/account/saves-itself';
import { readItems } from '../server/copies/catalogue-copy';
import { beginOnce } from '../server/requests/one-tap';
import { newKey } from '../server/requests/outbox';
import { tell } from '../server/requests/send-form';
import { wait } from '../shell/clock';
import { type Html, html, label, nothing } from '../shell/markup';
import { type Action, call, prepare, run, self } from '../shell/operations-table';
import { draw } from '../shell/page';
import { panelError, qzwPanel, qzwStatus, removePanel } from '../shell/panel/panel';
import { isSure } from '../shell/parts/ask';
import { toast } from '../shell/toast';
import { drawAgain } from '../shell/views/draw-again';
import { qzwCatalog, qzwHealth } from './catalog';
import { drawMedia } from './media/media';
import { keptMedia, sendKept } from './media/sending';
import { holdOptions } from './options/options';
import { holdLink } from './price/outside-calendar';
import {
  dropHeld,
  isShown,
  isUnsent,
  keepDraft,
  notTaken,
  onSaveNews,
  qzwFlush,
  qzwFlushAll,
  qzwQueue,
  readDraft,
  type SaveNews,
  saveHeld,
  takeFromTable,
} from './queue';
import { qzwSess, setSession, shows, UNITS, type WizardSession } from './state';
import { lacksOf } from './steps/lacks';
import { qzwGo, qzwRender, qzwTabs, sayNotTaken } from './steps/render';
import { stepView } from './steps/step-view';
import { QZW_VIEWS } from './steps/views';
import type { ListingDraft } from './types';

/** The wizard in which a business lists what it offers, step by step. */

export interface OpenWizard {
  /** A listing that is there; without it a new one is begun. */
  id?: number;
  step?: number;
  /** Begins where something is missing. */
  fix?: boolean;
  /** Its rooms, packages or options, in place of a step. */
  units?: boolean;
  /** The business of a new one; without it the one that is worked on. */
  as?: string;
  /** What to do when it has closed. */
  onDone?: Action;
}

/** Opens the wizard: for a new listing, or for one that there is. */
export async function qzwOpen({
  id,
  step,
  fix,
  units,
  as = workedOn(),
  onDone,
}: OpenWizard = {}): Promise<void> {
  const body = qzwPanel('New listing', nothing, close, () => dropHeld(qzwSess!.it!));
  const session: WizardSession = {
    it: null,
    step: 1,
    q: '',
    said: '',
    as,
    allKinds: false,
    meta: {},
    onDone,
  };
  opening = newKey();
  setSession(session);
  stepView.give(step => QZW_VIEWS[step]?.());
  onSaveNews(showNews);
  addEventListener('online', sendOpen);
  // The phone may put a hidden page to sleep before the pause is over.
  document.addEventListener('visibilitychange', qzwFlushAll);
  const says = (text: Html): void => draw(body, html`<p class="mut" role="status">${text}</p>`);
  says(html`Opening…`);
  const [catalog, draft] = await Promise.allSettled([
    qzwCatalog(),
    id ? readDraft(id) : null,
    qzwHealth(as),
    // No letter that is typed at once waits for it.
    prepare([call('qzwSet', 'price', self), call('qzwText', self)]),
  ] as const);
  if (qzwSess !== session) return;
  if (catalog.status === 'rejected') return says(html`Could not open: ${catalog.reason.message}`);
  if (draft.status === 'rejected') return says(html`Could not open this listing: ${draft.reason.message}`);
  if (draft.value) takeFromTable(draft.value);
  session.it = draft.value;
  session.step = (session.it && (units ? UNITS : step)) || firstStep(session.it, fix);
  qzwStatus(session.it?.status === 'draft' ? 'Draft' : undefined);
  qzwRender();
  if (!session.it) return;
  void sendKept(session.it);
  for (const hold of [holdLink, holdOptions]) hold(session.it);
  sendOpen();
}

/** Tries again what of the open draft was refused, or is saved beside its fields. */
function sendOpen(): void {
  const { it } = qzwSess ?? {};
  if (it && !isShown(it)) void saveHeld(it);
}

/** A draft goes on where its owner stopped, or where it lacks something; whatever is listed already begins with its name. */
function firstStep(draft: ListingDraft | null, fix?: boolean): number {
  if (!draft?.kind) return 1;
  const lacks = Math.min(9, ...lacksOf(draft).map(({ step }) => step));
  if (fix) return lacks;
  if (draft.status !== 'draft') return 2;
  return Math.min(9, Math.max(2, draft.draft_step || lacks));
}

/** The longest that a closed wizard is waited for, ms. */
const PATIENCE = 5000;

/** The draft that was just left: what becomes of it is told at once. */
let left: ListingDraft | undefined;

async function close(): Promise<void> {
  const { it, onDone } = qzwSess ?? {};
  setSession(null);
  removePanel();
  if (it?.status === 'draft') left = it;
  // What others see waits on the phone until its person says so.
  const saved = it && (await Promise.race([isShown(it) ? qzwFlush(it) : saveHeld(it), wait(PATIENCE)]));
  left = undefined;
  if (it?.status === 'draft') toast(becameOf(it, saved === true), 4000);
  // What guests see has changed on this phone too; a draft that was deleted was none of it.
  else void readItems().catch(() => {});
  if (onDone) void run(onDone);
  // It lists what waits on this phone.
  drawAgain('mimi', call('renderMimi'));
}

function becameOf(draft: ListingDraft, saved: boolean): Html {
  const { refused } = notTaken(draft) ?? {};
  if (refused) return html`Not all of it is saved yet: ${refused}`;
  if (isUnsent(draft)) return html`Not all of it is saved yet`;
  return saved && !keptMedia().includes(draft.id)
    ? html`Saved as a draft — continue any time`
    : label(WAITS['no answer']);
}

/** Says what the listing is: that begins its draft. */
export async function qzwPick(kind: string): Promise<void> {
  const session = qzwSess!;
  const { it } = session;
  const changes = it !== null && it.kind !== '' && it.kind !== kind;
  if (
    changes &&
    !(await isSure(html`Change what it is? Details that fit the new kind are kept.`, {
      yes: html`Change it`,
      gold: true,
    }))
  )
    return;
  if (it) {
    if (it.kind !== kind) qzwQueue({ kind }, it);
    await qzwFlush(it);
  } else if (!(await begin(session, kind))) return;
  if (qzwSess === session) qzwGo(2);
}

/** Each opening of the wizard begins one draft, however often it is tapped. */
let opening = '';

/** Tells whether the listing has a draft now; without a kind it waits to be told what it is. */
export async function begin(session: WizardSession, kind = ''): Promise<boolean> {
  qzwStatus('Saving…');
  try {
    const begun = await beginOnce<ListingDraft>(ofBusiness(session.as, 'wiz/items'), { kind }, opening);
    if (!begun) return false;
    session.it = keepDraft(begun);
    // An earlier tap whose answer was lost may have said something else.
    if (kind && begun.kind !== kind) qzwQueue({ kind }, session.it);
  } catch (error) {
    tell(error, qzwSess === session ? panelError : undefined);
    return false;
  }
  if (qzwSess === session) qzwStatus('Draft saved ✓');
  return true;
}

const SAID = {
  held: 'Not saved yet',
  elsewhere: 'Not saved yet',
  saving: 'Saving…',
  saved: 'Saved ✓',
  settled: 'Saved ✓',
  ...WAITS,
} as const;

function showNews(draft: ListingDraft, news: SaveNews): boolean {
  if (qzwSess?.it !== draft) return left === draft;
  if (typeof news === 'object') {
    if (shows(draft, 9)) qzwRender();
    else qzwTabs();
    sayNotTaken(news);
    return true;
  }
  // Of what others see, what waits for its button stands beside that.
  const waits = !isShown(draft) && isUnsent(draft);
  const isSaved = news === 'saved' || news === 'settled';
  const isHeld = news === 'held' || news === 'elsewhere';
  qzwStatus(isHeld && !waits ? undefined : SAID[isSaved && waits ? 'held' : news]);
  // What somebody else has changed shows, too; no other words come under the hands of whoever is writing.
  const isNew = news === 'settled' || (news === 'elsewhere' && !document.hasFocus());
  if (isNew || (news === 'saved' && shows(draft, 9))) qzwRender();
  else if (isSaved || isHeld) qzwTabs();
  if (news === 'elsewhere') drawMedia(draft);
  return true;
}
