import { boats } from './boats';
import { food } from './food';
import { care, pharm } from './health';
import { property } from './property';
import { CANCEL, NOTES } from './questions';
import { services } from './services';
import { shop } from './shop';
import { stay } from './stay';
import { store } from './store';
import { todo } from './todo';
import type { Catalog } from './types';

/** What the town asks about everything that can be listed. */
export const CATALOG: Catalog = {
  sections: [stay, boats, food, todo, shop, store, services, property, pharm, care],
  policies: [CANCEL, NOTES],
};
