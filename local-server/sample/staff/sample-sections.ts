/*
 * Fills the town with sample sellers, hosts and workers, so that the kinds in the catalog have
 * something to show. fillSections goes through the catalog, opens a business where its slug is
 * missing and hangs listings on it, then adds workers for each service. Slugs and names serve as
 * the memory: what is found under them is not made again, so it can run on a town that is partly
 * filled.
 */
import { type KeptWorker, servicesOf, workersOf } from '../../hire/records';
import { type Business, type Listing, nextId, type Town } from '../../store/town';
import { shop } from '../../wizard/catalog/shop';
import { store } from '../../wizard/catalog/store';
import { todo } from '../../wizard/catalog/todo';
import { becomes } from '../../wizard/kinds';
import { TOWN } from '../places/sample-listings';

/** So many of each kind: wares of a craft, people who offer the same outing, people for the same work. */
const WARES = 3;
const HOSTS = 5;
const WORKERS = 3;

/**
 * Also the mark by which sample workers are recognised. With another text here, the next run would
 * add them all again.
 */
const NAME = 'Sample · ';
const ABOUT = 'This shows how a page looks here. The team replaces it with a real one.';

const numbers = (many: number): number[] => Array.from({ length: many }, (_, i) => i + 1);

/** Samples lie side by side behind the seafront. */
const place = (n: number) => {
  // Seven side by side, then the next of six rows: n = 10 asks TOWN for 9 and 11. From n = 42 the
  // places repeat.
  const [area, lat, lng] = TOWN((n % 7) * 3, 8 + (Math.floor(n / 7) % 6) * 3);
  return { area, lat, lng };
};

function business(town: Town, slug: string, name: string, kind: string, category: string): Business {
  const opened: Business = {
    id: nextId(town),
    slug: `sample-${slug}`,
    name: `${NAME}${name}`,
    kind,
    subcategory: kind,
    category,
    ...place(town.businesses.length),
    bio: ABOUT,
    whatsapp: '',
    status: 'live',
    owners: [],
  };
  // Being in the list moves the next business on to the next place, since place counts those
  // already there.
  town.businesses.push(opened);
  return opened;
}

/**
 * Lies where its business lies. The demo mark keeps it out of the past bookings.
 */
function listing(town: Town, { id, ...by }: Business, kind: string, title: string, price: number): void {
  const item: Listing = {
    id: nextId(town),
    business: id,
    title: `${NAME}${title}`,
    description: ABOUT,
    price,
    cat: '',
    area: by.area,
    lat: by.lat,
    lng: by.lng,
    book_type: 'instant',
    photos: [],
    status: 'live',
    changed: Date.now(),
    demo: true,
  };
  becomes(item, kind);
  town.items.push(item);
}

/** Fills every craft, every outing and every kind of work; what is there already stays. */
export function fillSections(town: Town): void {
  const missing = (slug: string): boolean => !town.businesses.some(one => one.slug === `sample-${slug}`);
  const sell = ({ key: section, types }: typeof shop): void => {
    for (const { key, label, off } of types) {
      // The seller decides for all its wares: where it exists, none are added, even if some are
      // gone.
      if (off || !missing(`${section}-${key}`)) continue;
      const seller = business(town, `${section}-${key}`, label, label, 'shop');
      for (const n of numbers(WARES)) listing(town, seller, `${section}.${key}`, `${label} ${n}`, n * 500);
    }
  };
  sell(shop);
  // Each host is checked alone, so a single missing one is filled in. Prices run from 1250 to
  // 2250.
  for (const { key, label, off } of todo.types)
    for (const n of off ? [] : numbers(HOSTS)) {
      const slug = `todo-${key}-${n}`;
      if (!missing(slug)) continue;
      const host = business(town, slug, `${label} ${n}`, label, 'experience');
      listing(town, host, `todo.${key}`, `${label} ${n}`, 1000 + n * 250);
    }
  sell(store);
  town.hire_workers = [
    ...workersOf(town),
    ...servicesOf(town).flatMap(({ id, name }) => workers(town, id, name)),
  ];
}

/**
 * Cuts the service name at the first bracket or slash, so "Cook (full day)" would give "Cook 1"
 * after the mark. Years and availability follow the place among those still missing, not the
 * number in the name.
 */
const workers = (town: Town, service: string, called: string): KeptWorker[] =>
  numbers(WORKERS)
    .map(n => `${NAME}${called.split(/ \(| \/ /)[0]} ${n}`)
    .filter(name => !workersOf(town).some(worker => worker.name === name))
    .map((name, index) => ({
      id: nextId(town),
      name,
      photo: null,
      service,
      also: [],
      area: place(index).area,
      years: 1 + index,
      languages: 'Kiswahili, English',
      jobs: 0,
      bio: ABOUT,
      phone: '',
      whatsapp: '',
      status: 'live',
      person_id: null,
      hq_no: '',
      checks: [],
      available_now: index === 0,
      women_only: false,
      demo: true,
      reviews: [],
      gallery: [],
      videos: [],
    }));
