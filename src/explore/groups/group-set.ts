/*
 * Lets a business state which kind of group it is, how many members it has and a line for guests.
 * Opening reads the groups anew and fills the form from them; that same starting state travels
 * with the form, so that saving can compare it with the new answers. After a successful save the
 * list is read once more.
 */
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { GroupKind } from '../types';
import { GROUPS, v343Groups } from './groups';

const KINDS: [kind: GroupKind | '', name: Word][] = [
  ['', 'Not a group'],
  ['women', 'A women’s group'],
  ['youth', 'A youth group'],
  ['coop', 'A co-operative'],
];

/**
 * The answers as form text, so members is a string: 9 becomes '9'. The mark comes from the group
 * that was read and isn't asked for in the form.
 */
interface Answers {
  group: GroupKind | '';
  members: string;
  note: string;
  mark?: string;
}

/** What a business has said, as it is sent. */
const saidBy = (slug: string): Answers => {
  // A business that isn't in the list gets empty answers, which selects "Not a group".
  const { group = '', members = '', note = '', mark } = GROUPS.list?.find(one => one.slug === slug) ?? {};
  return { group, members: String(members), note, mark };
};

/**
 * The lookup relies on KINDS having an entry for each GroupKind and for the empty one; a kind
 * missing there would throw.
 */
const NAMES: Names<Omit<Answers, 'mark'>> = {
  group: ['Are you a group?', group => label(KINDS.find(([kind]) => kind === group)![1])],
  members: 'Members',
  note: 'One line guests will read',
};

/** A business says whether it is a group. It opens once the groups are known, so that saving empties nothing. */
export async function v343GroupSet(business?: string): Promise<void> {
  const slug = business ?? SV.shop?.slug;
  if (!slug) return toast(html`Open your business first`);
  try {
    // Passing true skips the five-minute freshness check, so the form starts from the latest
    // answers. A failure ends here, before a sheet opens.
    await v343Groups(true);
  } catch (error) {
    return tell(error);
  }
  // Without a server link v343Groups returns quietly instead of throwing, so the missing list has
  // to be checked separately.
  if (!GROUPS.list)
    return toast(html`No connection — this needs the internet. Try again when you have signal.`);
  const { group, members, note } = saidBy(slug);
  openSheet(
    html`${sheetHead(html`Are you a group?`, {
      sub: html`Groups get a small mark on everything they offer, and a place under Groups & co-ops.`,
    })}<form novalidate ${on('submit', 'v343GroupSave', slug, self, saidBy(slug))}><div role="radiogroup" aria-label="Are you a group?">${KINDS.map(
      ([kind, name]) =>
        html`<label class="check"><input type="radio" name="group" value="${kind}" ${kind === group && html`checked`}>${label(name)}</label>`,
    )}</div>${field('whole', 'members', 'Members', {
      value: members,
    })}${field('text', 'note', 'One line guests will read', {
      value: note,
      placeholder: 'e.g. Each piece is paid to the woman who made it',
      more: html`maxlength="240"`,
    })}<button class="btn gold wide">Save</button></form>`,
  );
}

export const v343GroupSave = (slug: string, form: HTMLFormElement, from: Answers): Promise<void> =>
  sendForm(form, 'members', async () => {
    // FormData gives null when no radio is chosen, and that counts as no group.
    const group = (new FormData(form).get('group') ?? '') as GroupKind | '';
    const answers = { group, members: typed(form, 'members'), note: typed(form, 'note') };
    const saved = await saveShared(
      from,
      answers,
      NAMES,
      async sent => {
        await api('POST', `providers/${slug}/group`, sent);
        return true;
      },
      async () => {
        // saidBy reads GROUPS.list, so the list must be renewed first or this would return the old
        // answers.
        await v343Groups(true);
        return saidBy(slug);
      },
    );
    if (!saved) return;
    closeSheet();
    toast(html`Saved`);
    // The answers are already stored by now, so a failed read is swallowed and doesn't turn the
    // save into an error.
    await v343Groups(true).catch(() => {});
  });
