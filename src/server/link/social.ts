import { settings } from './settings';

/** The operator in the social networks. */

/** One page: "instagram", "Instagram", its address, and "@marhalo". */
export type SocialPage = readonly [key: string, network: string, address: string, handle: string];

/** What people add to their own posts. */
export const HASHTAG = '#ZovarezAdadova';

const NETWORKS: Record<string, string> = {
  instagram: 'Instagram',
  facebook: 'Facebook',
  tiktok: 'TikTok',
  youtube: 'YouTube',
  x: 'X',
};

const ADDRESS = /^https:\/\/(?:www\.)?(\w+)\.com\/(?:@?([\w.-]+)\/?$)?/;

/** Reads "https://instagram.com/marhalo https://www.tiktok.com/@marhalo.town". */
export const socialPages = (addresses: string): SocialPage[] =>
  addresses.split(/\s+/).flatMap(address => {
    const [, key = '', name] = ADDRESS.exec(address) ?? [];
    const network = NETWORKS[key];
    return network ? [[key, network, address, name ? `@${name}` : ''] as const] : [];
  });

export const SOCIAL = socialPages(settings.social);

/** What people tag: the name on the first page that has one. Empty while the operator has given no pages. */
export const mainHandle = (): string => SOCIAL.find(([, , , handle]) => handle)?.[3] ?? '';

export const handleOn = (network: string): string => SOCIAL.find(([key]) => key === network)?.[3] ?? '';
