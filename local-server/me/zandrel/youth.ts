import type { YouthCorner } from '../../../src/me/zandrel/types';
import type { Routes } from '../../asking/ask';
import { servicesOf } from '../../hire/records';
import { YOUNG_PEOPLE } from '../../sample/me/young-people';

/** Students and young people whom the office has registered in person. */
export const youthRoutes: Routes = {
  'GET youth': ({ town }): YouthCorner => ({
    services: servicesOf(town)
      .filter(({ id }) => YOUNG_PEOPLE.some(({ service }) => service === id))
      .map(({ id, name }) => ({ id, name })),
    people: YOUNG_PEOPLE,
  }),
};
