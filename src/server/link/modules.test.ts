import { expect, test } from 'vitest';
import { xsBlocks } from '../../shell/explore/explore-sheet';
import { html, join } from '../../shell/markup';
import { xRow } from '../../shell/parts/rows';
import { installServer } from '../install';
import { SV } from '../state';

installServer();

test('the server switches modules off and says where the service opens first', () => {
  const row = (page: string) => xRow('🌴', html`Page`, ['openExt', `https://zandrel.example${page}`]).text;
  expect(row('/land/')).not.toBe('');
  const before = xsBlocks().length;
  SV.cfg = { mods: { land: false, chama: true }, pilot: ['Shela', '<Manda>'] };
  expect(row('/land/?id=3')).toBe('');
  expect(row('/chama/')).not.toBe('');
  expect(join(xsBlocks().map(({ markup }) => markup)).text).toContain(
    'Opening in Shela, &lt;Manda&gt; first — more of Zandrel soon',
  );
  // It had its place from the start.
  expect(xsBlocks()).toHaveLength(before);
});
