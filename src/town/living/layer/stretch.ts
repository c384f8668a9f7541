import type { MapPoint } from '../../../map/types';
import { clamp } from '../../../map/units';
import { actorPos, GLIDE, intoRound, roundOf } from '../model/route';
import { QZV } from '../state';
import type { Actor, ActorRoute } from '../types';

/** What a figure does without anybody's help: it walks on, looking one way, until it turns or rests; or it stands. */
export interface Stretch {
  /** The points from where it is, and the share of the time at which it reaches each. */
  pts: MapPoint[];
  at: number[];
  /** How long it takes, ms; endless for who stays. */
  ms: number;
  dir: 1 | -1;
  /** It moves its limbs. */
  mv: boolean;
}

const stays = (p: MapPoint, dir: 1 | -1, mv: boolean, ms = Number.POSITIVE_INFINITY): Stretch => ({
  pts: [p],
  at: [0],
  ms,
  dir,
  mv,
});

/** What a figure does from a moment on; none before its way is known. */
export function stretchOf(actor: Actor, at: number): Stretch | undefined {
  const pose = actorPos(actor, at);
  if (!pose) return undefined;
  const { p, dir, mv } = pose;
  if (actor.live && actor._to) {
    const ms = (actor._t0 ?? 0) + GLIDE - at;
    return mv && ms > 0 ? { pts: [p, actor._to], at: [0, 1], ms, dir, mv } : stays(p, dir, false);
  }
  const round = roundOf(actor);
  if (!round || (QZV.hold === actor.id && actor._held)) return stays(p, dir, mv);
  const { travel, pause } = round;
  const s = intoRound(actor, round, at);
  const home = s >= travel + pause;
  const gone = home ? s - travel - pause : s;
  if (gone >= travel) return stays(p, dir, mv, (travel + pause - gone) * 1000);
  const { pts, cum, L } = actor._r!;
  const speed = L / travel;
  const ahead = home ? wayHome(actor._r!, L - gone * speed) : wayOut(pts, cum, gone * speed);
  return { ...untilTurn([p, ...ahead], speed), dir: facing([p, ...ahead]) ?? dir, mv };
}

const wayOut = (pts: MapPoint[], cum: number[], far: number): MapPoint[] =>
  pts.filter((_, i) => cum[i]! > far);

const wayHome = ({ pts, cum }: ActorRoute, far: number): MapPoint[] =>
  pts.filter((_, i) => cum[i]! < far).toReversed();

/** A lane that leads north winds a little: nobody turns round for less than this, in map units. */
const WOBBLE = 0.06;

/** Where somebody looks who goes along these points; none when they lead neither way. */
function facing(pts: MapPoint[]): 1 | -1 | undefined {
  const x0 = pts[0]![0];
  const off = pts.find(([x]) => Math.abs(x - x0) > WOBBLE);
  return off && (off[0] < x0 ? -1 : 1);
}

/** The points up to where it looks the other way, and when it reaches them. */
function untilTurn(pts: MapPoint[], speed: number): Pick<Stretch, 'pts' | 'at' | 'ms'> {
  const dir = facing(pts) ?? 1;
  let [last, most] = [pts.length - 1, 0];
  for (const [i, [x]] of pts.entries()) {
    const east = x * dir;
    if (east > pts[most]![0] * dir) most = i;
    else if (pts[most]![0] * dir - east > WOBBLE) {
      last = most;
      break;
    }
  }
  const way = pts.slice(0, Math.max(last, 1) + 1);
  let far = 0;
  const behind = way.map(([x, y], i) => {
    const [px, py] = way[i - 1] ?? [x, y];
    far += Math.hypot(x - px, y - py);
    return far;
  });
  return { pts: way, at: behind.map(d => clamp(d / (far || 1), 0, 1)), ms: (far / speed) * 1000 };
}
