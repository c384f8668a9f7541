/*
 * Answers what help can be asked for and who offers it, and lets the team replace a person's
 * photos and videos. The list and the routes for one person choose through `offered`, so somebody
 * who is not in the list cannot be opened by id either.
 */
import type { HireServices, HireWorker, WorkerMedia } from '../../src/hire/types';
import { allowed, may, staffOnly, team } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { texts } from '../asking/fields';
import { ownUpload } from '../media/uploads';
import { does, isOffered, type KeptWorker, servicesOf, workerOut, workersOf, workerWith } from './records';

/** What can be asked for, and of whom. */

const offered = (ask: Ask): KeptWorker[] => {
  // Staff see more people than guests do; this flag is the whole difference.
  const staff = may(ask, staffOnly);
  return workersOf(ask.town).filter(worker => isOffered(worker, staff));
};

function openWorker(ask: Ask): KeptWorker {
  const worker = workerWith(ask.town, Number(ask.params.id));
  // `includes` compares by identity, so `workerWith` has to return the same object that
  // `workersOf` lists.
  return worker && offered(ask).includes(worker) ? worker : refuse(404, 'This person is not listed any more');
}

export const hireOfferRoutes: Routes = {
  'GET hire/services': ({ town }): HireServices => {
    // Counted as a guest would see it, also when staff ask.
    const people = workersOf(town).filter(worker => isOffered(worker, false));
    return {
      services: servicesOf(town).map(service => ({
        ...service,
        people: people.filter(worker => does(worker, service.id)).length,
      })),
      hq: { phone: town.desks.support ?? '' },
    };
  },
  'GET hire/workers': (ask): HireWorker[] => {
    const { service } = ask.query;
    const people = offered(ask);
    return (service ? people.filter(worker => does(worker, service)) : people).map(worker =>
      workerOut(ask.town, worker),
    );
  },
  'GET hire/workers/:id': (ask): HireWorker => {
    return workerOut(ask.town, openWorker(ask));
  },
  'GET hire/workers/:id/media': (ask): WorkerMedia => {
    const { gallery, videos } = openWorker(ask);
    return { gallery, videos };
  },
  'POST team/workers/:id/media': ask => {
    allowed(ask, team);
    const worker = openWorker(ask);
    const known = [...worker.gallery, ...worker.videos];
    // A path the person already has is kept; a new one must pass `ownUpload` for its kind.
    const paths = (name: 'gallery' | 'videos', kind: 'photo' | 'video'): string[] =>
      texts(ask.body, name).map(path => (known.includes(path) ? path : ownUpload(ask, path, kind)));
    // Both lists are worked out before either is stored, so a refused path changes nothing.
    Object.assign(worker, { gallery: paths('gallery', 'photo'), videos: paths('videos', 'video') });
  },
};
