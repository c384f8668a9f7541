import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf } from '../../asking/fields';
import { bookedWith, maySay, sideOf } from './proof';
import { codeIn, say, sayOtherwise, settled, takeBack, wordOn } from './words';

const NOT_SO = 'This cannot be said of it now';

/** What one side says of a booking, and what the other one answers, whatever kind it is. */
export const wordRoutes: Routes = {
  'POST words/:code': (ask): void => {
    signedIn(ask);
    const { town, params, body } = ask;
    const found = bookedWith(town, params.code);
    if (!found) return refuse(404, 'There is no such booking');
    const { kind, booked, proof } = found;
    const side = sideOf(ask, found) ?? refuse(404, 'There is no such booking');
    const says = oneOf(body, 'says', ['absent', 'had', 'not had', 'otherwise', 'nothing']);
    const word = wordOn(town, kind, codeIn(booked));
    if (says === 'nothing') {
      // What was called done is undone where that was said: else its money would wait for nobody.
      if (!word || word.over || word.by !== side || word.says === 'had')
        return refuse(409, NOT_SO, 'changed');
      takeBack(town, kind, codeIn(booked));
      return proof.denied && proof.had?.(town, booked);
    }
    if (says === 'otherwise') {
      sayOtherwise(town, [kind, booked] as never, side);
      if (side === 'guest') proof.denied?.(town, booked);
      return;
    }
    if (!maySay(town, [kind, booked] as never, side).includes(says)) return refuse(409, NOT_SO, 'changed');
    if (says === 'had' && side === 'guest') {
      settled(town, kind, codeIn(booked));
      return proof.had?.(town, booked);
    }
    say(town, [kind, booked] as never, says, side);
    // Where their guest has said otherwise, the team decides.
    if (says === 'had' && !wordOn(town, kind, codeIn(booked))?.against) proof.had?.(town, booked);
  },
};
