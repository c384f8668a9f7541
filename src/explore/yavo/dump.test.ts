/*
 * Prints what Yavo answers to a list of questions, one per line in a text file, for somebody to
 * read through. It expects nothing of the answers; the printed text is the result. The file has to
 * exist, since it is imported as raw text when the test loads.
 */
import { beforeAll, test } from 'vitest';
import questions from '/tmp/yavo-ask.txt?raw';
import { freshTown } from '../../../test/town';
import { installHire } from '../../hire/install';
import { v337People } from '../../hire/section/people';
import { installMe } from '../../me/install';
import { readProviders } from '../../places/catalogue/providers';
import { plRefresh } from '../../places/catalogue/public-places';
import { installPlaces } from '../../places/install';
import { keepIndex, whenWhole } from '../../places/search/word-index';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { loadWhole } from '../../shell/hooks';
import { funTides } from '../../town/conditions/tides';
import { alone, known } from './rules';

beforeAll(async () => {
  installServer();
  installPlaces();
  installHire();
  installMe();
  freshTown();
  await svInit();
  await Promise.all([readProviders(), plRefresh(true), v337People(), funTides(true)]);
  await loadWhole(() => import('../../places/search/screens'));
  keepIndex();
  // whenWhole is handed the promise's own resolve function, so the questions wait until it calls
  // back.
  await new Promise<void>(whenWhole);
}, 60_000);

test('dump', async () => {
  const out: string[] = [];
  for (const q of questions.split('\n').filter(Boolean)) {
    const own = await known(q);
    // alone answers only where known gave nothing; such answers are marked "(listings)" in the
    // output.
    const r = own ?? alone(q);
    out.push(
      `${q}\n   ${own ? '' : '(listings) '}${r.says.slice(0, 260)}${r.cards?.length ? `\n   CARDS ${r.cards.map(c => `${c.title}`).join(' | ')}` : ''}${r.ways?.length ? `\n   WAYS ${r.ways.map(w => w[0]).join(' | ')}` : ''}${r.opens ? `\n   OPENS ${JSON.stringify(r.opens)}` : ''}`,
    );
  }
  console.log(out.join('\n'));
});
