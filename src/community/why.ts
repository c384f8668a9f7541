import { noNetwork, RequestFailure } from '../server/requests/failure';
import { type Html, html, label } from '../shell/markup';
import { serverText } from '../shell/text/words';

/** Why something could not be read: what the server says, or `offline` when nothing answers. */
export function why(error: unknown, offline: Html): Html {
  if (noNetwork(error)) return offline;
  return error instanceof RequestFailure ? html`${serverText(error.message)}` : label('Could not load');
}
