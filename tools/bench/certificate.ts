import { createHash, generateKeyPairSync, sign } from 'node:crypto';

/** One part of a certificate: what kind it is, its length, and what is in it. */
function part(kind: number, ...parts: readonly Uint8Array[]): Buffer {
  const inside = Buffer.concat(parts);
  const length = inside.length < 128 ? [inside.length] : [0x81, inside.length];
  return Buffer.concat([Buffer.from([kind, ...length]), inside]);
}

const [NUMBER, BITS, NAME, TIME, LIST] = [0x02, 0x03, 0x06, 0x17, 0x30];
const ECDSA_WITH_SHA256 = part(LIST, part(NAME, Buffer.from('2a8648ce3d040302', 'hex')));
const ALWAYS = part(LIST, ...['000101000000Z', '491231235959Z'].map(at => part(TIME, Buffer.from(at))));

/**
 * A certificate that nobody has vouched for. A browser that is told to take any such one keeps no file of the page; it has to
 * know this one, by the `print` of its key.
 */
export const certificate = made();

function made(): { key: string; cert: string; print: string } {
  const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const shown = publicKey.export({ type: 'spki', format: 'der' });
  const nobody = part(LIST);
  const says = part(LIST, ...[part(NUMBER, Buffer.of(1)), ECDSA_WITH_SHA256, nobody, ALWAYS, nobody], shown);
  const signed = part(BITS, Buffer.of(0), sign('sha256', says, privateKey));
  const text = part(LIST, says, ECDSA_WITH_SHA256, signed).toString('base64');
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }) as string,
    cert: `-----BEGIN CERTIFICATE-----\n${text}\n-----END CERTIFICATE-----`,
    print: createHash('sha256').update(shown).digest('base64'),
  };
}
