import '../sign-in/sign-in.css';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** A page of the town's server, which opens outside the app. */
export const serverPage = (page: string): string => `${SV.base ?? location.origin}/${page}/`;

export const pageLink = (page: 'terms' | 'privacy', name: Word): Html =>
  html`<button type="button" class="link" ${tap('openExt', serverPage(page))}>${label(name)}</button>`;
