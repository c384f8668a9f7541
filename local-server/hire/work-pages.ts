/*
 * Joins two records into the profile that guests read: the stored page with roles, rates and crew
 * ids, and the office's worker record with name, photo, checks and gallery. The two are linked by
 * number, since a page's id is the worker's person_id. A request finds the page first, then a
 * worker whom guests may see, and only then merges both.
 */
import { CHECKS } from '../../src/hire/checks';
import type { WorkPage } from '../../src/hire/work/types';
import { type Routes, refuse } from '../asking/ask';
import type { Town } from '../store/town';
import { isOffered, type KeptWorker, reviewsOf, starsOf, workersOf } from './records';
import { ROLES, workCatalog } from './work/catalog';

declare module '../store/town' {
  interface Town {
    work_pages?: KeptWorkPage[];
  }
}

/** The public pages of people who work in the town. What the office knows of a person is not kept twice. */

export interface KeptWorkPage
  extends Pick<WorkPage, 'roles' | 'headline' | 'areas' | 'rates' | 'avail' | 'skills' | 'trainings'> {
  /**
   * Equal to the person_id of the worker, not to the worker's own id, which goes out separately as
   * worker_id.
   */
  id: number;
  /** Ids of the pages of those with whom they work. */
  crew: number[];
}

export const workRoutes: Routes = {
  'GET work/catalog': workCatalog,
  'GET work/:id': ({ town, params }): WorkPage => {
    const page = workPageWith(town, Number(params.id));
    // An unknown id, one that is not a number and a worker who is not offered end in the same 404.
    const worker = page && behind(town, page);
    return worker ? pageOut(town, page, worker) : refuse(404, 'This profile is not open to guests now');
  },
};

/**
 * A null id matches no page, so a worker's missing person_id can be passed straight in.
 */
export const workPageWith = (town: Town, id: number | null): KeptWorkPage | undefined =>
  town.work_pages?.find(page => page.id === id);

/** The person whose page it is, while guests may see it. */
const behind = (town: Town, { id }: KeptWorkPage): KeptWorker | undefined =>
  workersOf(town).find(worker => worker.person_id === id && isOffered(worker, false));

function pageOut(town: Town, page: KeptWorkPage, worker: KeptWorker): WorkPage {
  // Whatever stays in the rest goes out to guests, so a private field added to KeptWorkPage has to
  // be taken out here too.
  const { id: _, crew, ...told } = page;
  return {
    ...told,
    name: worker.name,
    photo: worker.photo,
    role_labels: page.roles.map(role => ROLES[role] ?? role),
    available_now: worker.available_now,
    badges: worker.checks.map(check => ({ l: CHECKS[check] })),
    stars: starsOf(town, worker),
    bio: worker.bio,
    years: worker.years,
    langs: worker.languages.split(', ').filter(Boolean),
    photos: worker.gallery,
    video: worker.videos[0] ?? null,
    crew: crew.flatMap(id => matesOf(town, id)),
    reviews: reviewsOf(town, worker).map(({ hire: _, ...review }) => review),
    worker_id: worker.id,
  };
}

/**
 * A list of one or none, so that flatMap drops ids without a worker. A mate who is not offered
 * stays in, with live false.
 */
function matesOf(town: Town, id: number): WorkPage['crew'] {
  const mate = workersOf(town).find(({ person_id }) => person_id === id);
  return mate ? [{ id, name: mate.name, photo: mate.photo, live: isOffered(mate, false) }] : [];
}
