/*
 * Gives some businesses papers that count as checked, and marks one owner as identified in person.
 * The kinds are split at the spaces, and their place in the list makes each paper's id, number and
 * end.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import type { KeptPaper } from '../../server/papers';
import type { Town } from '../../store/town';

/** What the team has seen before there was an app to send it. */
const CHECKED: Record<string, string> = {
  'salim-and-brothers': 'owner_id permit boat safety',
  'zandrel-hospital': 'permit licence_hospital ambulance',
  'afya-bora-clinic': 'licence_clinic',
  'auntie-mwajuma': 'good_conduct',
  'helping-lane': 'good_conduct',
};
/** Its owner is known. */
const KNOWN = 'salim-and-brothers';
const MONTHS_LEFT = 8;

export function showPapers(town: Town): void {
  for (const business of town.businesses) {
    const kinds = CHECKED[business.slug]?.split(' ');
    if (kinds) business.papers = kinds.map(checked);
    if (business.slug === KNOWN) business.identity = { want: 'person', method: 'person' };
  }
}

/**
 * The second paper gets id 2, number 4438 (4127 + 311) and 30 * 9 = 270 days. Ids start again at 1
 * for each business.
 */
const checked = (kind: string, at: number): KeptPaper => ({
  id: at + 1,
  kind,
  number: String(4127 + 311 * at),
  status: 'ok',
  note: '',
  expires: townDay(30 * (MONTHS_LEFT + at)),
});
