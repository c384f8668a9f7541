import { type Html, html } from '../../shell/markup';

/** The name of a listing; the server calls it "Untitled" while it has none. */
export const named = (title: string): string => (title.startsWith('Untitled') ? '' : title);

export const titleOf = (title: string): Html => (named(title) ? html`${title}` : html`Your listing`);
