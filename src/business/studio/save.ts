import { PV } from '../../places/catalogue/providers';
import { type Name, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { stuLocal } from '../../shell/text/phone';
import { toast } from '../../shell/toast';
import type { ClosedDays, ProviderProfile } from '../types';
import { STU, takeSaved } from './state';

const photos = (all: unknown[]): Html => html`${all.length} [photo|photos]`;
const onePhoto = (path: string): Html => html`<img src="${img(path)}" alt="" width="96">`;

/** What several people of a business may have changed at once. */
const NAMES: Record<string, Name<never>> = {
  name: 'Business name',
  kind: 'What it is',
  category: 'Category',
  subcategory: false,
  tagline: 'Tagline',
  bio: 'Your story',
  languages: 'Languages you speak',
  amenities: 'Good to know',
  phone: ['Phone', stuLocal],
  whatsapp: ['WhatsApp', stuLocal],
  email: 'Email',
  socials: ['Links', (links: object) => Object.values(links).join(', ')],
  gallery: ['Photos', photos],
  logo: ['Logo', onePhoto],
  cover: ['Cover', onePhoto],
  lat: ['Location', (lat: number | null) => lat?.toFixed(5)],
  lng: false,
  building: 'Building',
  area: 'Area',
  hours: 'Opening hours',
  closures: [
    'Closed days',
    (days: ClosedDays[]) =>
      days.map(({ from, to }) => (from === to ? nice(from) : `${nice(from)} – ${nice(to)}`)).join(', '),
  ],
};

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
  const typed = { ...STU.typed };
  if (button) button.disabled = true;
  try {
    const from = asSent(STU.p!);
    const profile = await saveShared(from, fields, NAMES, body =>
      api<ProviderProfile>('PATCH', 'provider/profile', body),
    );
    if (!profile) return undefined;
    // Another business may be open by now.
    if (STU.p?.slug !== slug) return profile;
    takeSaved(profile, fields, typed);
    if (!SV.as) SV.shop = { ...SV.shop!, ...ownShop(profile) };
    // Lists of businesses are read anew.
    PV.at = 0;
    toast(profile.saved?.length ? (okText ?? saved(profile)) : html`Nothing changed`);
    await run(call('stuAgain'));
    return profile;
  } catch (error) {
    tell(error);
    return undefined;
  } finally {
    if (button) button.disabled = false;
  }
}

const saved = ({ status }: ProviderProfile): Html =>
  status === 'live' ? html`✅ Saved — live now in the app and on your web shop` : html`✅ Saved`;

const ownShop = ({ name, status, slug }: ProviderProfile) => ({ name, status, slug });
