import { type Html, html } from '../shell/markup';

/** Nobody approves what they have a part in. */
export const isOwn = ({ own }: { own?: boolean }): Html | false =>
  own === true && html`<b>${html`yours, or written by you: a colleague decides`}</b>`;
