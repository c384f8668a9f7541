import './studio.css';
import { accountComes, needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { worksOn } from '../../server/account/own-business';
import { oldStands } from '../../server/changed/old-stands';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap, tellsDay } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { alsoSaves } from '../../shell/parts/form';
import { empty, sheetHead, tag } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet, panelOf, stillOpen } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { toChosen } from '../../shell/touch/to-chosen';
import type { ProviderProfile } from '../types';
import { takeTypedDays } from './closed-days';
import { studioNewShop } from './new-shop';
import { stuSave } from './save';
import { markUnsent, STU, takeProfile, unsentFields } from './state';
import { STUDIO_TABS, type StudioTab } from './tabs';

// What fields call has to be here before the first letter is typed.
export { stuCatTypes } from './category-fields';
export { stuKeep } from './fields';
export { studioNewShop, stuShopOpen } from './new-shop';

/** Where a business is kept true: its page, its listings, its bookings and its money. */

/** Opens the studio of a business: `as` names it, empty for one's own; without it the one that is worked on stays. */
export async function studioOpen(as?: string, tab?: string): Promise<void> {
  if (accountComes()) return;
  if (!SV.on) return toast(html`The studio works when you are online`);
  if (!needAccount(call('studioOpen', as, tab))) return;
  if (as === '') SV.as = '';
  else if (as && !(await worksOn(as))) return;
  if (tab) STU.tab = tab;
  const waiting = openWaiting();
  insert(waiting, 'prepend', html`<p class="mut">Opening your studio…</p>`);
  try {
    const profile = await api<ProviderProfile>('GET', ofBusiness(workedOn(), 'provider/profile'));
    takeProfile(profile);
    if (stillOpen(waiting)) stuDraw();
  } catch (error) {
    if (!stillOpen(waiting)) return;
    if (hasNone(error)) return studioNewShop();
    openSheet(html`${sheetHead(html`Business`)}${empty((error as Error).message)}`);
  }
}

/** The server says that the person has no business yet. */
const hasNone = (error: unknown): boolean => error instanceof RequestFailure && error.reason === 'no shop';

const shows = (): boolean => isOpen('sheet') && $('stu') !== null;

/** Draws the whole studio; where it shows already, it keeps its place, and who writes in it writes on. */
export function stuDraw(): void {
  const p = STU.p!;
  const writeOn = writing();
  if (shows()) draw($('stu'), content(p));
  else openSheet(html`<div id="stu" ${tellsDay('stuAgain')}>${content(p)}</div>`);
  markUnsent();
  const beside = changedTabs(p).filter(tab => tab !== tabOf(p));
  draw($('stuAlso'), alsoSaves(beside));
  // With less in it the sheet would lose its place.
  tabOf(p).drawn?.();
  toChosen($('stuTabs')!);
  writeOn?.();
}

/** The field of the studio that is being written in; called, it goes on in the field that has taken its place. */
function writing(): (() => void) | undefined {
  const field = document.activeElement;
  if (!field?.matches('#stu :is(input, textarea)[name]')) return undefined;
  const { name, selectionStart, selectionEnd } = field as HTMLInputElement;
  return () => {
    const again = document.querySelector<HTMLInputElement>(`#stu [name="${name}"]`);
    again?.focus({ preventScroll: true });
    if (selectionStart !== null) again?.setSelectionRange(selectionStart, selectionEnd);
  };
}

/** Draws the studio anew, unless it has been left. */
export const stuAgain = (): void => void (shows() && stuDraw());

export function stuTab(tab: string): void {
  STU.tab = tab;
  stuDraw();
  panelOf('sheet')!.scrollTop = 0;
}

const content = (p: ProviderProfile): Html =>
  html`${head(p)}${progress(p)}${note(p)}${oldStands(p.changes)}${tabRow(p)}<div class="stu-b">${tabOf(p).markup(p)}</div>`;

const STATUS: Record<string, () => Html> = {
  live: () => tag(label('Live|listing'), 'good'),
  pending: () => tag(html`Waiting for approval`, 'gold'),
};

const head = ({ name, slug, status, verified }: ProviderProfile): Html =>
  sheetHead(html`🛍 ${name}`, {
    sub: dotted(
      SV.as && html`🧑‍💼 Agent view`,
      STATUS[status]?.() ?? serverText(status),
      verified && html`✓ Verified`,
    ),
    tools: html`<button class="btn" ${tap('openShop', slug)}>Preview</button>`,
  });

const progress = ({ completeness: { score, missing } }: ProviderProfile): Html =>
  html`<div class="stu-p"><p><b>Profile ${score}% complete</b><span>${
    missing[0] ? html`next: ${serverText(missing[0].label)}` : html`⭐`
  }</span></p><i role="presentation"><i style="width:${score}%"></i></i></div>`;

/** What the team says about the profile. */
function note({ check: { state, note } }: ProviderProfile): Html | false {
  if (state === 'flagged')
    return html`<p class="ck-e bad">Marhalo Zandrel needs to look at your profile: ${note}</p>`;
  return state === 'ok' && note !== '' && html`<p class="ck-e">💡 ${note}</p>`;
}

/** Saves the open tab, and with it all that was changed on the others. */
export async function stuSaveAll(button: HTMLButtonElement): Promise<void> {
  const p = STU.p!;
  takeTypedDays();
  const open = tabOf(p);
  const sent = [...new Set([open, ...changedTabs(p)])].map(tab => ({ tab, fields: tab.fields?.(p) }));
  // How money comes is the news that matters most.
  const says = sent.findLast(({ tab }) => tab.saved && (tab === open || tab.work === 'own'));
  await stuSave(Object.assign({}, ...sent.map(({ fields }) => fields)), button, says?.tab.saved?.());
}

// ---- the tabs ----

/** Those on which something is not saved yet. */
function changedTabs(p: ProviderProfile): StudioTab[] {
  const changed = unsentFields();
  return tabsOf(p)
    .map(([, tab]) => tab)
    .filter(({ fields }) => Object.keys(fields?.(p) ?? {}).some(name => changed.has(name)));
}

const tabsOf = (p: ProviderProfile): [string, StudioTab][] =>
  Object.entries(STUDIO_TABS).filter(
    ([, { fits, work = 'run' }]) => (p.reach?.includes(work) ?? true) && (fits?.(p) ?? true),
  );

/** The open tab; a key that nothing answers to gives the first. */
const tabOf = (p: ProviderProfile): StudioTab => new Map(tabsOf(p)).get(STU.tab) ?? tabsOf(p)[0]![1];

function tabRow(p: ProviderProfile): Html {
  const open = tabOf(p);
  const lacks = p.completeness.missing.map(({ key }) => key);
  return html`<div id="stuTabs" class="chip-row hscroll" role="group" aria-label="Parts of the studio">${tabsOf(
    p,
  ).map(
    ([key, tab]) =>
      html`<button class="${tab === open && 'on'}" aria-pressed="${String(tab === open)}" ${tap('stuTab', key)}>${label(
        tab.label,
      )}${tab.lacks?.some(one => lacks.includes(one)) && html`<span title="Something is missing here"> •</span>`}</button>`,
  )}</div>`;
}
