/*
 * Lists and adds the units of a listing, which are ordinary listings whose parent_id holds its id.
 * To add one, newUnit copies the parent or a sibling and saves the answers over the copy; the
 * route then puts it into town.items and publishes it if the parent is shown and no answer is
 * missing. The presets of a section serve both the choice offered and the name of a unit that was
 * given none.
 */
import type { AddedUnit, Unit, UnitPreset, UnitsAnswer } from '../../../src/wizard/units/types';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text, typedWhole } from '../../asking/fields';
import type { Listing, Town } from '../../store/town';
import { draftOf, ownListing, ownListingToChange, saveDraft } from '../drafts';
import { sectionOf } from '../kinds';
import { copyOf, publish } from '../publishing';

/** Rooms of a house, packages of a boat, menus of a kitchen: each is a listing of its own that belongs to another one. */
export const unitRoutes: Routes = {
  'GET wiz/items/:id/units': (ask): UnitsAnswer => {
    const item = ownListing(ask);
    const section = sectionOf(item);
    return { section, units: unitsOf(ask.town, item).map(rowOf), presets: presetsOf(section) };
  },
  'POST wiz/items/:id/units': (ask): AddedUnit => {
    const item = ownListingToChange(ask);
    const unit = newUnit(ask, item);
    // Comes after newUnit, so a refused name or copy_from adds nothing here.
    ask.town.items.push(unit);
    const shown = item.status === 'live' || item.status === 'pending';
    // What the team would send back is finished first.
    const whole = !draftOf(ask.town, unit).check.missing.length;
    // A whole unit of a live or pending parent is published at once; under a draft parent it stays
    // a draft, however complete.
    const status = shown && whole ? publish(ask, unit) : 'draft';
    return { item: draftOf(ask.town, unit), status };
  },
};

export const unitsOf = ({ items }: Town, { id }: Listing): Listing[] =>
  items.filter(({ parent_id }) => parent_id === id);

const rowOf = ({ id, title, photos = [], price, unit, status }: Listing): Unit => ({
  id,
  title,
  photos,
  price,
  status,
  unit: unit ? `per ${unit}` : '',
});

const PRESETS: Record<string, Record<string, string>> = {
  stay: {
    single: 'Single room',
    double: 'Double room',
    family: 'Family room',
    seaview: 'Sea-view room',
    rooftop: 'Rooftop room',
    suite: 'Suite',
    presidential: 'Presidential suite',
  },
  boats: {
    private: 'Private boat',
    seat: 'A seat on a shared boat',
    sunset: 'Sunset sail',
    half: 'Half a day',
    day: 'A whole day',
    lunch: 'With lunch on board',
  },
  food: {
    two: 'Set menu for two',
    family: 'Family platter',
    seafood: 'Seafood platter',
    swahili: 'Swahili feast',
    children: 'Children’s menu',
  },
};
const USUAL = {
  small: 'For one',
  two: 'For two',
  group: 'For a group',
  private: 'Private',
  long: 'The long one',
};

const presetsOf = (section: string): UnitPreset[] =>
  Object.entries(PRESETS[section] ?? USUAL).map(([tag, label]) => ({ tag, label }));

/** The answer that says for how many people it is. */
const PEOPLE: Record<string, string> = { stay: 'guests', boats: 'capacity' };

/** Everything that isn't said of it is as with the listing from which it is copied. */
function newUnit(ask: Ask, item: Listing): Listing {
  const { town, body } = ask;
  const section = sectionOf(item);
  const preset = presetsOf(section).find(({ tag }) => tag === body.tag);
  // A typed title wins over the preset's label: the tag "suite" alone gives "Suite" in the section
  // stay, and an unknown tag without a title is refused.
  const title = text(body, 'title') || preset?.label || refuse(400, 'Choose what it is, or type its name');
  // Only a unit of this same parent can be copied; any other id ends in the 404 below.
  const from = body.copy_from ? unitsOf(town, item).find(({ id }) => id === body.copy_from) : item;
  const unit = copyOf(ask, from ?? refuse(404, 'This listing is not here any more'));
  Object.assign(unit, { parent_id: item.id, clips: [] });
  // A copy of a sibling skips this and keeps its seasons.
  if (from === item) delete unit.more?.seasons;
  // rowOf then shows the price as "per boat".
  if (preset?.tag === 'private' && section === 'boats') Object.assign(unit, { unit: 'boat', shared: false });
  const people = PEOPLE[section];
  // With guests 4, a stay gets { guests: 4 } and a boat { capacity: 4 }; other sections ignore the
  // number.
  const attrs = people && body.guests ? { [people]: typedWhole(body, 'guests', 1, 60) } : {};
  const { price = '', photos } = body;
  saveDraft({ ...ask, body: { title, price, attrs, photos } }, unit);
  return unit;
}
