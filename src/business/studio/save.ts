/*
 * Sends changed fields of the open business and brings the rest of the app in line with the
 * answer. asSent first puts the saved profile into the form's own terms, so that it can be
 * compared with the fields. After a success the studio state, the account's shop and the age of
 * the business lists are updated, and then the tab is drawn again.
 */
import { PV } from '../../places/catalogue/providers';
import { ofBusiness } from '../../server/account/of-business';
import { saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { stuLocal } from '../../shell/text/phone';
import { toast } from '../../shell/toast';
import { PROFILE_NAMES } from '../profile-names';
import type { ProviderProfile } from '../types';
import { STU, takeSaved } from './state';

/** A profile as its form would send it back unchanged. */
const asSent = (p: ProviderProfile) => ({
  ...p,
  phone: stuLocal(p.phone),
  whatsapp: p.whatsapp === p.phone ? '' : stuLocal(p.whatsapp),
  closures: p.closed,
});

/** Sends some fields of the profile and shows the answer; nothing comes back when that failed. */
export async function stuSave(
  fields: Record<string, unknown>,
  button?: HTMLButtonElement | null,
  okText?: Html,
): Promise<ProviderProfile | undefined> {
  const { slug } = STU.p!;
  // A copy from before the request, so that takeSaved gets what was typed at the time of sending
  // and not what was added during the wait.
  const typed = { ...STU.typed };
  if (button) button.disabled = true;
  try {
    const from = asSent(STU.p!);
    const profile = await saveShared(from, fields, PROFILE_NAMES, body =>
      api<ProviderProfile>('PATCH', ofBusiness(slug, 'provider/profile'), body),
    );
    if (!profile) return undefined;
    // Another business may be open by now.
    if (STU.p?.slug !== slug) return profile;
    takeSaved(profile, fields, typed);
    // Only name, status and slug are replaced; the other keys of the shop stay.
    if (SV.shop?.slug === slug) SV.shop = { ...SV.shop, ...ownShop(profile) };
    // Lists of businesses are read anew.
    PV.at = 0;
    toast(profile.saved?.length ? (okText ?? saved(profile)) : html`Nothing changed`);
    await run(call('stuAgain'));
    return profile;
  } catch (error) {
    tell(error);
    return undefined;
  } finally {
    // Covers the early returns as well as a failure.
    if (button) button.disabled = false;
  }
}

const saved = ({ status, changes }: ProviderProfile): Html =>
  status === 'live' && !changes?.length
    ? html`✅ Saved — live now in the app and on your web shop`
    : html`✅ Saved`;

const ownShop = ({ name, status, slug }: ProviderProfile) => ({ name, status, slug });
