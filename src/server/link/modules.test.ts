/*
 * Menu rows and explore blocks are read before and after `SV.cfg` changes, so the steps must stay
 * in this order.
 */
import { expect, test } from 'vitest';
import { xsBlocks } from '../../shell/explore/explore-sheet';
import { html, join } from '../../shell/markup';
import { xRow } from '../../shell/parts/rows';
import { installServer } from '../install';
import { SV } from '../state';
import { townSays } from './standstill';

installServer();

test('the server switches modules off, and says where the service opens first and what stands still', () => {
  const row = (page: string) => xRow('🌴', html`Page`, ['openExt', `https://zandrel.example${page}`]).text;
  expect(row('/land/')).not.toBe('');
  const before = xsBlocks().length;
  // Only `false` closes a module; `true` and a missing entry both leave it on.
  SV.cfg = { mods: { land: false, chama: true }, pilot: ['Shela', '<Manda>'] };
  // The address contains `/land/`, so the row goes whatever query follows.
  expect(row('/land/?id=3')).toBe('');
  expect(row('/chama/')).not.toBe('');
  const sheet = (): string => join(xsBlocks().map(({ markup }) => markup)).text;
  expect(sheet()).toContain('Opening in Shela, &lt;Manda&gt; first — more of Zandrel soon');
  // It had its place from the start.
  expect(xsBlocks()).toHaveLength(before);
  // `townSays` returns at once while `SV.cfg` is null, and times already past would say nothing.
  townSays({ boats: Date.now() + 60_000, mpesa: Date.now() + 60_000 });
  expect(sheet()).toMatch(/all boats stay in until [\s\S]+M-Pesa does not work until /);
});
