import { html } from '../../shell/markup';
import { toast, xOffline } from '../../shell/toast';
import { SV } from '../state';
import { meIsTeam } from './rights';

/** The team, field agents included; anybody else is told. */
export function xTeamOnly(): boolean {
  if (!SV.on) return xOffline();
  if (meIsTeam()) return true;
  toast(html`For the Marhalo Zandrel team (agents and admins)`);
  return false;
}
