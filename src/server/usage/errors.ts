import { NOT_OURS, onFault } from '../../shell/fault';
import { NotLoaded } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { settings } from '../link/settings';
import { api } from '../requests/api';
import { SV } from '../state';

/** What breaks on people's phones is told to the developer. */

const MOST = 5;
let sent = 0;

export function v35Err(message = '', stack = ''): void {
  if (sent >= MOST || !SV.on || !message || NOT_OURS.test(message)) return;
  sent++;
  const report = { m: message.slice(0, 300), s: stack.slice(0, 900), v: settings.version, at: S.tab };
  api('POST', 'log/err', report).catch(() => {});
}

/** A request that was refused or found no network is a result, and nothing that broke. Why code did not come, its cause says. */
function broken(error: unknown): void {
  if (error instanceof NotLoaded) return broken(error.cause);
  const { message, stack, result } = (error ?? {}) as Partial<Error> & { result?: unknown };
  if (stack && !result) v35Err(message, stack);
}

export function startErrors(): void {
  addEventListener('error', ({ message, error }) => v35Err(message, (error as Error | null)?.stack));
  addEventListener('unhandledrejection', ({ reason }) => broken(reason));
  onFault(broken);
}
