/** What the operator gives when the app is built. */
export const settings = {
  /** The operator's web domain: on it the app finds its server at the page's own address. */
  domain: import.meta.env.VITE_DOMAIN ?? '',
  /** The operator's web address, for the app that is packaged for Android. */
  web: import.meta.env.VITE_WEB ?? '',
  /** The operator's WhatsApp number, international digits. */
  whatsapp: import.meta.env.VITE_WHATSAPP ?? '',
  /** The address that mail to the operator goes to. */
  mail: import.meta.env.VITE_MAIL ?? '',
  /** The operator's pages in social networks, with blanks between the addresses; people tag the first one's name. */
  social: import.meta.env.VITE_SOCIAL ?? '',
  /** Where the weather forecast is read; the town's own server answers when it is left out. */
  forecast: import.meta.env.VITE_FORECAST ?? '',
  /** How the name of the sunset dhow begins that the map shows to everybody. */
  dhow: import.meta.env.VITE_DHOW ?? '',
  /** Numbers to call in need, as they are dialled here; one that is not given is left out. */
  police: import.meta.env.VITE_POLICE ?? '',
  marine: import.meta.env.VITE_MARINE ?? '',
  hospital: import.meta.env.VITE_HOSPITAL ?? '',
  safety: import.meta.env.VITE_SAFETY ?? '',
  /** Where video calls with the team are held; the name of the room is added. */
  calls: import.meta.env.VITE_CALLS ?? '',
  /** Where businesses keep their profile on Google's map. */
  profiles: import.meta.env.VITE_PROFILES ?? '',
  /** Where shops connect their products to social networks. */
  commerce: import.meta.env.VITE_COMMERCE ?? '',
  version: '3.48.6',
};

declare global {
  interface ImportMetaEnv {
    readonly VITE_DOMAIN?: string;
    readonly VITE_WEB?: string;
    readonly VITE_WHATSAPP?: string;
    readonly VITE_MAIL?: string;
    readonly VITE_SOCIAL?: string;
    readonly VITE_FORECAST?: string;
    readonly VITE_DHOW?: string;
    readonly VITE_POLICE?: string;
    readonly VITE_MARINE?: string;
    readonly VITE_HOSPITAL?: string;
    readonly VITE_SAFETY?: string;
    readonly VITE_CALLS?: string;
    readonly VITE_PROFILES?: string;
    readonly VITE_COMMERCE?: string;
  }
}
