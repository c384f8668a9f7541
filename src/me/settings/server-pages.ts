import '../sign-in/sign-in.css';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';

/** A page of the town's server, which opens outside the app. */
export const serverPage = (page: string): string => `${SV.base ?? location.origin}/${page}/`;

export const pageLink = (page: 'terms' | 'privacy', label: string): Html =>
  html`<button type="button" class="link" ${tap('openExt', serverPage(page))}>${label}</button>`;
