/*
 * Draws the row of urgent-help buttons and slips it into the blocks of the explore sheet.
 */
import './bar.css';
import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** The tabs of "Help now". */
export type HelpTab = 'sos' | 'doc' | 'rx';

/**
 * The tab name is used twice, as the argument of the tap and as part of the button's class, so
 * renaming one touches the styles too.
 */
const BUTTONS: [tab: HelpTab, icon: string, name: Word][] = [
  ['sos', 'bell', 'Emergency'],
  ['doc', 'heart', 'Doctor'],
  ['rx', 'aid', 'Pharmacy'],
];

/** Three buttons for whoever needs somebody at once. */
export const v335Bar = (): Html =>
  html`<div class="hn-bar">${BUTTONS.map(
    ([tab, icon, name]) =>
      html`<button class="hn-${tab}" ${tap('v335Health', tab)}><span>${ki(icon)}<b>${label(name)}</b></span></button>`,
  )}</div>`;

/**
 * Answers undefined while a single place is shown, not the unchanged blocks, so the caller has to
 * expect both.
 */
export const withHelpBar = (blocks: Block[]): Block[] | undefined =>
  XS.mode === 'place' ? undefined : putAfter(blocks, 'head', { name: 'help now', markup: v335Bar() });
