/** What a cast throws. */
import { type Coroutine, lerp, ParticleTrail, Skeleton } from "../../../../../engine";
import type { VQBulletTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import type { Vec2 } from "../core/rect";
import { Span } from "../core/time_scaled_async_tasks";
import { Depth } from "./board";
import type { CombatPlayer } from "./records";
import { getVFXURL } from "./vfx";

/**
 * In the root's units, the same that `from` and `to` are given in.
 */
const SPEED = 1900; // in a second
const LEAST_SECONDS = 0.2;
/** How high it arcs, as a share of its way. */
const ARC = 0.16;
/** How far a bullet that survives its hit flies on, likewise. */
const OVERSHOOT = 0.6;

/** Completes as it reaches `to`. */
export async function fireBullet(
  player: CombatPlayer,
  co: Coroutine,
  row: VQBulletTbl,
  from: Vec2,
  to: Vec2,
): Promise<void> {
  const { root, bullets, clock } = player;
  const way = Math.hypot(to.x - from.x, to.y - from.y);
  // Below 380 units (1900 × 0.2) the floor decides, so a short throw can still be seen; 950 units
  // take 0.5 s.
  const seconds = Math.max(LEAST_SECONDS, way / SPEED);
  const lift = row.isSurviving ? 0 : way * ARC;
  // The term 4 × share × (1 − share) is 0 at both ends and 1 halfway: a way of 500 rises by 80 in
  // the middle. Past share 1 it turns negative, so a surviving bullet, which flies on to 1.6, gets
  // no lift and keeps a straight line.
  const at = (share: number): Vec2 => ({
    x: lerp(from.x, to.x, share),
    y: lerp(from.y, to.y, share) - lift * 4 * share * (1 - share),
  });

  const [element] = row.loopVFX.split("_");
  const trail = new ParticleTrail(`${VQResUrlEm.combatVFX}shapes/${element}_spark.png`);
  const bullet = { sk: new Skeleton(getVFXURL(row.loopVFX)) };
  const { sk } = bullet;
  trail.zOrder = sk.zOrder = Depth.Effects * 2;
  root.addChild(trail);
  root
    .addChild(sk)
    .setScale(row.loopVFXScale || 1)
    .play(0, true);
  bullets.push(bullet);

  const fly = (share: number): void => {
    const { x, y } = at(share);
    // A point slightly farther along the path gives the heading, so the bullet tilts with its arc.
    const ahead = at(share + 0.01);
    sk.setXY(x, y);
    if (row.canRotate) sk.rotation = (Math.atan2(ahead.y - y, ahead.x - x) * 180) / Math.PI;
    trail.timeScale = player.timeScale;
    trail.moveHead(x, y);
  };
  fly(0);
  const length = row.isSurviving ? 1 + OVERSHOOT : 1;
  // Time and way are stretched by the same factor, so the speed stays the same and `to` is reached
  // after `seconds` even when the flight goes on.
  const flight = new Span(clock, seconds * length, (share) => fly(share * length));
  flight.onEnd = () => {
    bullets.splice(bullets.indexOf(bullet), 1);
    sk.destroy();
    trail.end();
  };
  // Not awaited: the caller goes on at the moment of the hit, timed by the second span, while a
  // surviving bullet is still flying.
  void co.task(flight);
  await co.task(new Span(clock, seconds));
}
