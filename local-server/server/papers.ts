import { createCipheriv, randomBytes } from 'node:crypto';
import sharp from 'sharp';
import type { SentPaper } from '../../src/server/papers/types';
import { add, daysBetween, nice, townDay, townMoment } from '../../src/shell/calendar/dates';
import { joined } from '../../src/shell/text/text';
import { type Ask, refuse } from '../asking/ask';
import { day, text } from '../asking/fields';
import { playing } from '../market/paying/playing';
import type { Happening } from '../store/happenings';
import { nextId, type Town } from '../store/town';

/**
 * Papers of people, businesses and boats. They are kept encrypted and no path gives them out. The practice town's office
 * checks them after some seconds; later they run out by themselves.
 */

export interface KeptPaper extends SentPaper {
  id: number;
  kind: string;
  status: Exclude<SentPaper['status'], 'expired'>;
  /** Where it lies, and what opens it: once this record is gone, nobody can read it any more. */
  file?: { name: string; key: string };
  /** When the office answers by itself. */
  due?: number;
  /** So many days were left when its owner was last told that it runs out. */
  told?: number;
  /** The checked one that it renews: that holds until the office has agreed to this one. */
  renews?: KeptPaper;
}

/** What a photo or a PDF begins with. */
const READABLE = /^(\xff\xd8\xff|\x89PNG|RIFF....WEBP|%PDF-)/s;
const LARGEST = 10 * 1024 * 1024;
const AN_ID = /^(id|owner_id)/;

/** Takes the paper that came with a form. One that may come without a photo keeps what was `known` of it. */
export async function takePaper(
  ask: Ask,
  kind: string,
  mustExpire = false,
  known?: Pick<KeptPaper, 'file'>,
): Promise<KeptPaper> {
  const { town, body } = ask;
  const number = text(body, 'number');
  const expires = day(body, 'expires');
  if (mustExpire && !expires) refuse(400, 'Choose the date it expires');
  if (expires && expires < townDay()) refuse(400, 'This paper has run out — send the new one');
  return {
    id: nextId(town),
    kind,
    expires,
    status: 'waiting',
    note: '',
    number: AN_ID.test(kind) ? number.slice(-4) : number,
    file: known && !(body.file instanceof File) ? known.file : await sealed(ask),
    due: officeAnswers(town),
  };
}

async function sealed({ body: { file }, papers }: Ask): Promise<KeptPaper['file']> {
  if (!(file instanceof File)) return refuse(400, 'Add a photo or PDF of the paper');
  if (file.size > LARGEST) refuse(413, 'Papers up to 10 MB please');
  const bytes = Buffer.from(await file.arrayBuffer());
  if (!READABLE.test(bytes.toString('latin1', 0, 12))) refuse(415, 'Papers must be a photo or a PDF');
  if (!(await isWhole(bytes))) refuse(415, 'This paper is damaged or cut off — choose it again');
  const [name, key, start] = [randomBytes(12).toString('hex'), randomBytes(32), randomBytes(12)];
  const cipher = createCipheriv('aes-256-gcm', key, start);
  const secret = [cipher.update(bytes), cipher.final()];
  papers.write(name, new Uint8Array(Buffer.concat([start, ...secret, cipher.getAuthTag()])));
  return { name, key: key.toString('base64') };
}

/** A PDF says where it ends, give or take what some programs write after it. */
const PDF_END = 4096;

/** A file that broke off on its way to the phone begins like any other, and half of a paper proves nothing. */
const isWhole = async (bytes: Buffer): Promise<boolean> =>
  bytes.toString('latin1', 0, 5) === '%PDF-'
    ? bytes.subarray(-PDF_END).includes('%%EOF')
    : sharp(bytes, { failOn: 'error', sequentialRead: true })
        .resize(1)
        .toBuffer()
        .then(
          () => true,
          () => false,
        );

/** When the office answers something that it has no screen for; never while a test keeps it silent. */
export function officeAnswers(town: Town): number | undefined {
  const { office, beat } = playing(town);
  return office === 'silent' ? undefined : Date.now() + 2 * beat;
}

/** The papers with a new one in the place of its kind. */
export function withPaper(papers: readonly KeptPaper[] = [], paper: KeptPaper): KeptPaper[] {
  const before = papers.find(({ kind }) => kind === paper.kind);
  const renews = before?.status === 'ok' ? before : before?.renews;
  return [...papers.filter(one => one !== before), { ...paper, renews }];
}

const isOk = (paper: KeptPaper): boolean => paperOut(paper).status === 'ok';

/** The one that counts now: until a new one is checked that is the old, while it lasts. */
export const inForce = (paper: KeptPaper): KeptPaper =>
  paper.renews && isOk(paper.renews) ? paper.renews : paper;

export const isChecked = (paper: KeptPaper | undefined): boolean =>
  paper !== undefined && isOk(inForce(paper));

/** It has run out, and no new one is checked yet. */
export function ranOut(papers: readonly KeptPaper[] = [], kind: string): boolean {
  const paper = papers.find(one => one.kind === kind);
  return (
    paper !== undefined &&
    !isChecked(paper) &&
    (paper.renews !== undefined || paperOut(paper).status === 'expired')
  );
}

export const paperOut = ({ status, number, expires, note }: KeptPaper): SentPaper => ({
  number,
  expires,
  note,
  status: status === 'ok' && expires && expires < townDay() ? 'expired' : status,
});

// ---- what happens to them ----

/** Whose papers they are. */
export interface PaperOwner {
  papers: KeptPaper[];
  nameOf(paper: KeptPaper): string;
  /** What is not possible without it. */
  without?(paper: KeptPaper): string;
  tell(title: string, body: string): void;
}

/** Days before the end at which its owner is told, and the day after it. */
const TOLD = [30, 7, -1];

/** The papers of all these owners are checked, and run out. */
export const paperTimes = (owners: (town: Town) => PaperOwner[]): Happening => ({
  due: town =>
    owners(town).flatMap(owner =>
      owner.papers.flatMap(paper => [
        ...(paper.due ? [{ at: paper.due, happen: () => check(town, owner, paper) }] : []),
        ...ends(owner, (paper.status === 'rejected' && paper.renews) || paper),
      ]),
    ),
});

function check(town: Town, { tell, nameOf }: PaperOwner, paper: KeptPaper): void {
  delete paper.due;
  const refused = playing(town).office === 'refuses';
  paper.status = refused ? 'rejected' : 'ok';
  paper.note = refused ? 'The photo is not sharp enough to read. Send it again.' : '';
  if (!refused) delete paper.renews;
  tell(`${refused ? 'Fix needed' : 'Checked'} · ${nameOf(paper)}`, paper.note);
}

function ends({ tell, nameOf, without }: PaperOwner, paper: KeptPaper): { at: number; happen(): void }[] {
  const { status, expires, told = Number.POSITIVE_INFINITY } = paper;
  const next = TOLD.find(days => days < told);
  if (status !== 'ok' || !expires || next === undefined) return [];
  const happen = (): void => {
    const left = daysBetween(townDay(), expires);
    paper.told = Math.min(next, ...TOLD.filter(days => days >= left));
    tell(
      `${left < 0 ? 'Ran out' : 'Runs out soon'} · ${nameOf(paper)}`,
      joined(`The last day is ${nice(expires)}`, without?.(paper)),
    );
  };
  return [{ at: townMoment(add(expires, -next)), happen }];
}
