/*
 * Puts a list of questions to the assistant and prints the answers for a person to read. It
 * compares nothing, so it fails only on an error or when time runs out. A question goes first to
 * the rules on the phone, then to the server, and when the server does not know it, to the rules
 * that answer alone. The catalogue, the people and the word index have to be loaded before.
 */
import { beforeAll, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { v337People } from '../../hire/section/people';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { PV, readProviders } from '../../places/catalogue/providers';
import { plRefresh } from '../../places/catalogue/public-places';
import { installPlaces } from '../../places/install';
import { PEOPLE } from '../../places/people';
import { searchScreens } from '../../places/search/screens';
import { keepIndex, whenWhole } from '../../places/search/word-index';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { loadWhole } from '../../shell/hooks';
import { serverText } from '../../shell/text/words';
import { funTides } from '../../town/conditions/tides';
import { inFull } from './in-full';
import { alone, known } from './rules';
import questions from './zz-questions.txt?raw';

beforeAll(async () => {
  installServer();
  installPlaces();
  installMe();
  freshTown();
  await svInit();
  await Promise.all([readProviders(), plRefresh(true), funTides(true), v337People()]);
  await loadWhole(() => import('../../places/search/screens'));
  keepIndex();
  // whenWhole takes a callback; the promise holds the questions back until the index is complete.
  await new Promise<void>(whenWhole);
}, 60_000);

test('eval', async () => {
  const out: string[] = [];
  // One line for each reply: the words, then cards as [title] and buttons as <name>, with bars
  // between.
  const text = ({ says, cards = [], ways = [] }: any) =>
    [
      says,
      ...cards.map((c: any) => `[${c.title}]`),
      ...ways.map(([name]: any) => `<${serverText(name)}>`),
    ].join(' | ');
  let ms = 0;
  for (const line of questions.split('\n').filter(Boolean)) {
    // A tab parts the question from the answer hoped for, which is printed beneath but not
    // checked.
    const [asked, want = ''] = line.split('\t');
    const q = inFull(asked!, '');
    if (q === 'DUMP') {
      out.push(
        ...DB.items.map(
          i =>
            `ITEM ${i.cat} | ${i.k6} | ${i.sub} | ${i.name} | ${i.price} ${i.unit} | ${i.shop?.name} | ${i.area} | ${i.desc} | ${i.amenities}`,
        ),
      );
      out.push(
        ...(PV.list ?? []).map(
          i =>
            `SHOP ${i.category} | ${i.kind} | ${i.subcategory} | ${i.name} | ${i.area} | ${i.hours} | ${i.tagline}`,
        ),
      );
      out.push(...PEOPLE.svc.map(i => `SVC ${i.id} ${i.name}`));
      out.push(...searchScreens().map(([w, n, , m]) => `SCREEN ${n} | ${w} | ${m}`));
      continue;
    }
    const t = performance.now();
    const own = await known(q!);
    // Adds up the time of the phone's own rules only; waiting for the server is not in it.
    ms += performance.now() - t;
    // P is an answer of the phone's rules, S one of the server, A one of the rules that stand in
    // when the server knows none.
    let how = own ? 'P' : 'S';
    let reply: any = own;
    if (!own) {
      const a = await api<any>('POST', 'yavo', {
        messages: [{ role: 'user', content: q }],
        lang: 'en',
        context: {},
      });
      reply = a.unknown ? ((how = 'A'), await alone(q!)) : { says: a.reply, cards: a.cards };
    }
    // The number counts printed entries, not questions: after a dump of 50 rows the next question
    // is 51.
    out.push(`${out.length + 1} Q ${q}\n   ${how} ${text(reply)}${want ? `\n   = ${want}` : ''}`);
  }
  out.push(`ms ${ms}`);
  // Printed in lots of 40, so 95 entries make three: 40, 40 and 15.
  for (let i = 0; i < out.length; i += 40) console.log(out.slice(i, i + 40).join('\n'));
}, 300_000);
