/*
 * Sets up a town with five listings that differ in their photos and checks which picture each of
 * them gets: its photo or a drawing. The setup runs once and the tests share it, so they refer to
 * listings by the ids given there. Cards are drawn into boxes that stay on the page, and each test
 * looks only into its own.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { draw } from '../../shell/page';
import { xArt } from '../card/art';
import { xItemCard } from '../card/cards';
import { entryPicture } from '../card/entry-card';
import { itemBySrv } from '../catalogue/find';
import { itemEntry } from '../feed/feed';
import { installPlaces, startPlacesLater } from '../install';
import { xPlaceData } from '../page/place-data';
import { startArt } from './drawings';
import { photosOf } from './listing-art';

const town = freshTown();
/**
 * What is passed in comes last and so replaces the defaults, such as the empty list of photos.
 */
const listing = (id: number, title: string, more = {}) => ({
  id,
  title,
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'shop',
  area: 'Shela',
  price: 100,
  book_type: 'instant',
  lat: -2.29,
  lng: 40.91,
  photos: [],
  ...more,
});

beforeAll(async () => {
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] }],
    items: [
      listing(1, 'Octopus'),
      listing(2, 'Anything', { photos: ['/uploads/soap.webp'], more: { drawn: 'services.plumber' } }),
      listing(3, 'Lost', { photos: ['/uploads/nowhere.webp'] }),
      listing(4, 'Snack', { photos: ['/img/demo/dish-cashews.webp?v=2'] }),
      listing(5, 'Soap', { photos: ['/uploads/soap.webp'] }),
    ],
  });
  openWith(installServer, installPlaces);
  await svInit();
  await startPlacesLater();
  // Listing 2 has a photo, which is held back only once the drawings are loaded and the town's
  // wishes are known. An empty list therefore means that both have arrived, and the tests need not
  // wait for them.
  await vi.waitFor(() => expect(photosOf(itemBySrv(2)!)).toEqual([]));
});

/** What the card of a listing shows. */
function shown(id: number): Element {
  const box = document.createElement('div');
  // On the page and not just in memory, as a lazy photo loads only there.
  document.body.append(box);
  draw(box, entryPicture(itemEntry(itemBySrv(id)!)));
  return box.firstElementChild!;
}

test('a listing without a photo shows its drawing on cards, in lists and on its page', () => {
  expect(shown(1).matches('svg.x-drawn')).toBe(true);
  expect(xItemCard(itemBySrv(1)!).text).toContain('x-drawn');
  // The page goes by the app's own id, which is looked up from the server's number.
  expect(xPlaceData('item', itemBySrv(1)!.id)).toMatchObject({ photos: [] });
});

test('a card that was there before the drawings gets its own in the same place', () => {
  const box = document.createElement('div');
  document.body.append(box);
  // Calls the plain art directly; by now listingArt would give the finished drawing.
  draw(box, xArt('shop', itemBySrv(1)!.id));
  // Plain pictures are replaced before this returns, without waiting for the town's answer, so the
  // next line can check at once.
  startArt();
  expect(box.firstElementChild!.matches('svg.x-drawn')).toBe(true);
});

test('the town can have a listing drawn; it keeps its photo all the same', () => {
  expect(shown(2).matches('svg.x-drawn')).toBe(true);
  // The wish only affects what is shown; the photos in the catalogue are not touched.
  expect(itemBySrv(2)!.photos).toHaveLength(1);
});

test('a photo that cannot be had makes way for the drawing', async () => {
  const photo = shown(3) as HTMLImageElement;
  // A lazy photo outside the view might never be fetched, and then it could not fail either.
  photo.loading = 'eager';
  await vi.waitFor(() => expect(photo.src).toMatch(/^data:image\/svg/));
  // The same element gets the drawing as its address, so it keeps its place in the card.
  expect(photo.isConnected).toBe(true);
});

test('a sample photo gives way to what it stands for, any other photo stays', () => {
  // The address is cut to dish-cashews.webp, without its query, and that name is looked up among
  // the town's tiles.
  expect((shown(4) as HTMLImageElement).src).toMatch(/^data:image\/svg/);
  // Outside /img/demo/ no tile is looked up; the card shows the small copy, marked _t.
  expect((shown(5) as HTMLImageElement).src).toMatch(/\/uploads\/soap_t\.webp$/);
});
