import '../tools.css';
import './owner.css';
import { needAccount } from '../../server/account/need-account';
import { whichBusiness } from '../../server/account/own-business';
import { shopMay } from '../../server/account/rights';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xOffline } from '../../shell/toast';
import type { Word } from '../../words';

/** Opens a tool of the owner out of what the server answers; whoever has to sign in first comes back to it. */
export function ownerTool<T>(
  action: Action,
  asked: string | (() => Promise<T>),
  page: (answer: T) => Html,
): Promise<void> | void {
  if (!SV.on) return void xOffline();
  if (needAccount(action)) return openPage(asked, page);
}

/** The head of a tool of a business: whoever runs the business finds the way back to its week there. */
export const toolHead = (of: string, icon: string, title: Word, note?: Word | Html): Html =>
  html`${sheetHead(html`${emblem(icon)} ${label(title)}`, {
    sub: dotted(whichBusiness(of), note && label(note)),
    back: shopMay('run') && tap('v3Week', of),
  })}`;
