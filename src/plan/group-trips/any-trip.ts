import { answerTo, inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { notOpened } from '../../shell/sheets/not-opened';
import { xOffline } from '../../shell/toast';

/** Trips of every kind are shared by links of one form: what they open is found by asking for one after the other. */
const KINDS: [path: string, open: (name: string, group: string) => readonly [name: string, ...unknown[]]][] =
  [
    ['boats/share', name => call('btFollowTrip', name)],
    ['trips', (name, group) => call('v30Trip', name, group)],
    ['shared-trips', name => call('v336Open', name)],
  ];

export async function openAnyTrip(name: string, group = ''): Promise<void> {
  let refused = '';
  for (const [path, open] of KINDS) {
    const answer = await answerTo(() =>
      api<object>('GET', `${path}/${encodeURIComponent(name)}`, undefined, inTime()),
    );
    if (answer?.got) return void run(open(name, group));
    if (answer?.refused === undefined) return void xOffline();
    refused = answer.refused;
  }
  notOpened(html`${refused}`);
}
