import { lookup } from 'node:dns';
import * as http from 'node:http';
import * as https from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';

/** Fetches texts that people name by their address: only from the open internet, and never much. */

const LARGEST = 2_000_000;
const PATIENCE = 10_000;
const MOST_MOVES = 3;

/** The machine itself, its own network and everything else that is not the open internet. */
const closed = new BlockList();
const CLOSED: [start: string, bits: number, family: 'ipv4' | 'ipv6'][] = [
  ['0.0.0.0', 8, 'ipv4'],
  ['10.0.0.0', 8, 'ipv4'],
  ['100.64.0.0', 10, 'ipv4'],
  ['127.0.0.0', 8, 'ipv4'],
  ['169.254.0.0', 16, 'ipv4'],
  ['172.16.0.0', 12, 'ipv4'],
  ['192.0.0.0', 24, 'ipv4'],
  ['192.168.0.0', 16, 'ipv4'],
  ['198.18.0.0', 15, 'ipv4'],
  ['224.0.0.0', 3, 'ipv4'],
  ['::', 3, 'ipv6'],
  ['fc00::', 7, 'ipv6'],
  ['fe80::', 10, 'ipv6'],
  ['ff00::', 8, 'ipv6'],
];
for (const [start, bits, family] of CLOSED) closed.addSubnet(start, bits, family);

const isClosed = (address: string): boolean => closed.check(address, isIP(address) === 6 ? 'ipv6' : 'ipv4');

const UNREACHED = 'This address cannot be reached';

/** Names are looked up once, and only what was checked is connected to. */
const openOnly: LookupFunction = (name, options, done) =>
  lookup(name, { ...options, all: true }, (error, found) => {
    const open = (found ?? []).filter(({ address }) => !isClosed(address));
    if (error || !open[0]) done(error ?? new Error(UNREACHED), '', 4);
    else if (options.all) done(null, open);
    else done(null, open[0].address, open[0].family);
  });

/** The text behind an address; fails with a reason that people can read. */
export async function fetchPublic(address: string): Promise<string> {
  const stop = AbortSignal.timeout(PATIENCE);
  let url = new URL(address);
  for (let moves = 0; moves <= MOST_MOVES; moves++) {
    const answer = await ask(url, stop);
    if (typeof answer === 'string') return answer;
    url = answer;
  }
  throw new Error(UNREACHED);
}

/** The text, or where it has moved to. */
function ask(url: URL, signal: AbortSignal): Promise<string | URL> {
  const name = url.hostname.replace(/^\[|\]$/g, '');
  const known = { 'http:': http, 'https:': https }[url.protocol];
  if (!known || (isIP(name) && isClosed(name))) return Promise.reject(new Error(UNREACHED));
  return new Promise((done, fail) => {
    const request = known.get(url, { lookup: openOnly, signal }, answer => {
      const { statusCode = 0, headers } = answer;
      if (statusCode >= 300 && statusCode < 400 && headers.location) {
        answer.resume();
        return done(new URL(headers.location, url));
      }
      if (statusCode !== 200) {
        answer.resume();
        return fail(new Error(`The other site answered ${statusCode}`));
      }
      const parts: Buffer[] = [];
      let size = 0;
      answer.on('data', (part: Buffer) => {
        size += part.length;
        if (size > LARGEST) request.destroy(new Error('This calendar is too big'));
        parts.push(part);
      });
      answer.on('end', () => done(Buffer.concat(parts).toString()));
      answer.on('error', fail);
    });
    request.on('error', error => fail(signal.aborted ? new Error('The other site took too long') : error));
  });
}
