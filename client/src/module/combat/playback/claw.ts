/** The claw on its rope: it flies to a target, grips, and is pulled back. */
import { AsyncTask, DisplayNode, Ease, lerp, Picture, stretchBetween } from "../../../../../engine";
import type { VQSkillClientTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";

/**
 * The order matters: `updateClaw` adds 1 to reach the next phase, and counts from FlyToTarget to
 * pick a phase's time and reach.
 */
export enum ClawState {
  None,
  FlyToTarget,
  Hit,
  Back,
}

/** The drawing of the claw. */
export class VQProshetics extends DisplayNode {
  private readonly rope = this.addChild(new Picture(`${VQResUrlEm.combatVFX}shapes/dust_rope.png`));
  private readonly hook = this.addChild(new Picture(`${VQResUrlEm.combatVFX}shapes/ice_hook.png`));

  renderProshetics(x: number, y: number, toX: number, toY: number): void {
    const { rope, hook } = this;
    // The rope is centred across its width and the hook on its own middle, so both lie on the line
    // between the two points.
    rope.anchorY = hook.anchorX = hook.anchorY = 0.5;
    stretchBetween(rope, x, y, toX, toY);
    hook.setXY(toX, toY).rotation = rope.rotation;
  }
}

/**
 * One object serves launch after launch; x and y are where the rope is held, dstX and dstY where
 * the hook grips.
 */
export interface Claw {
  node: VQProshetics;
  state: ClawState;
  x: number;
  y: number;
  dstX: number;
  dstY: number;
  /** The seconds of its three phases, and those that have passed of the running one. */
  toTime: number;
  hitTime: number;
  backTime: number;
  time: number;
  cfg?: VQSkillClientTbl;
  /** Their ids. */
  targets: readonly number[];
  grip?: ClawGrip;
}

/** Finishes when the claw has reached its target. */
export class ClawGrip extends AsyncTask {
  /**
   * Creating the task is what registers it. A claw knows one grip at a time, so a newer one takes
   * the older one's place.
   */
  constructor(private readonly claw: Claw) {
    super();
    claw.grip = this;
  }

  override abort(): void {
    resetClaw(this.claw);
  }
}

export function createClaw(root: DisplayNode): Claw {
  const node = root.addChild(new VQProshetics());
  node.visible = false;
  const times = { toTime: 0, hitTime: 0, backTime: 0, time: 0 };
  return { node, state: ClawState.None, x: 0, y: 0, dstX: 0, dstY: 0, ...times, targets: [] };
}

export function launchClaw(
  claw: Claw,
  x: number,
  y: number,
  dstX: number,
  dstY: number,
  toTime: number,
  hitTime: number,
  backTime: number,
  cfg: VQSkillClientTbl,
  targets: readonly number[],
): void {
  // Overwrites whatever flight is still running, but leaves `grip` alone.
  Object.assign(claw, { x, y, dstX, dstY, toTime, hitTime, backTime, cfg, targets });
  enter(claw, ClawState.FlyToTarget);
  claw.node.visible = true;
  // Drawn with no length at the start, or the rope would show its last position until the next
  // update.
  claw.node.renderProshetics(x, y, x, y);
}

/** `dt` in seconds of the playback. */
export function updateClaw(claw: Claw, dt: number): void {
  const { state, x, y, dstX, dstY } = claw;
  if (state === ClawState.None) return;
  // For Hit, which is 2, the index is 1 and so `hitTime`.
  const seconds = [claw.toTime, claw.hitTime, claw.backTime][state - ClawState.FlyToTarget];
  const share = Math.min(1, (claw.time += dt) / seconds);
  // Out fast and slowing, at rest during the hit, then back with growing speed. Halfway through
  // the flight out, share 0.5 gives a reach of 0.75.
  const reach = [Ease.quadOut(share), 1, 1 - Ease.quadIn(share)][state - ClawState.FlyToTarget];
  claw.node.renderProshetics(x, y, lerp(x, dstX, reach), lerp(y, dstY, reach));
  if (share < 1) return;
  if (state === ClawState.Back) return resetClaw(claw);
  // The new phase starts at 0; time left over from this update is not carried into it.
  enter(claw, state + 1);
  // The first call comes as FlyToTarget turns into Hit, which is what the grip waits for. The grip
  // stays until the reset, so the change to Back calls it once more.
  claw.grip?.defaultOnFinished();
}

/**
 * Reached both at the end of the way back and when a grip is aborted. It drops the grip without
 * finishing it.
 */
export function resetClaw(claw: Claw): void {
  enter(claw, ClawState.None);
  claw.node.visible = false;
  claw.grip = undefined;
}

/**
 * Each phase counts its own seconds, so state and time have to change together.
 */
function enter(claw: Claw, state: ClawState): void {
  claw.state = state;
  claw.time = 0;
}
