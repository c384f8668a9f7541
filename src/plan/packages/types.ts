/** What can be added to a package; without a price it costs nothing more. */
export interface PackageExtra {
  k: string;
  n: string;
  price?: number;
  /** "person" counts for each guest, anything else once. */
  per?: string;
  line?: string;
}

/** A menu, priced by the serving. */
export interface PackageMenu {
  k: string;
  n: string;
  price?: number;
}

/** A ready-made plan that the team has put together. */
export interface Package {
  slug: string;
  title: string;
  line: string;
  /** A drawing of the app's own icons. */
  icon?: string;
  cat: 'boats' | 'exp' | 'food' | 'svc';
  /** Further words by which it is found. */
  words?: string;
  /** How often it was asked for. */
  uses?: number;
  sample?: boolean;
  /** Whole shillings, for each guest or for the group. */
  price: number;
  unit: 'person' | 'group';
  /** So many go together on the boat that it needs. */
  most?: number;
  /** So long it takes, from the beginning until they are back. */
  minutes?: number;
  /** The first ones are chosen to begin with. */
  times: string[];
  jetties: string[];
  menus?: PackageMenu[];
  extras?: PackageExtra[];
  /** The key of the extra that is offered once more. */
  offer?: string;
}

/** What a guest wants of a package. */
export interface PackageWish {
  day: string;
  time: string;
  jetty: string;
  people: number;
  servings: number;
  /** Keys of the menu and the extras. */
  menu: string;
  extras: string[];
}

/** A wish on the phone: the open one, or a line of the package cart. */
export interface PackageChoice extends PackageWish {
  slug: string;
  /** Servings follow the number of people until they were changed by hand. */
  sync: 0 | 1;
  /** It was sent as it stands. */
  sent?: true;
  /** The day under which it lies in the cart, while it is changed. */
  lies?: string;
}

export interface PackageLine extends PackageChoice {
  title: string;
  total: number;
}

/** `off`: it was confirmed, and its order is cancelled. */
export type PackageStatus = 'new' | 'confirmed' | 'declined' | 'done' | 'off';

/** A request as the server lists it. */
export interface PackageRequest {
  id: number;
  title: string;
  /** The guest and their number, for the team. */
  who?: string;
  phone?: string;
  mark?: string;
  sample?: boolean;
  choices: PackageWish;
  total: number;
  status: PackageStatus;
  /** The order that it is since the team has confirmed it, and whether that is still to be paid. */
  order?: string;
  to_pay?: true;
}
