/*
 * Plays a grapple as six steps: the throwing action, the claw's flight, the pull, the monster's
 * flinch, the landing and the return to the default action. `ClawComp` draws the line and reports
 * when the claw has arrived; this component moves the actor and then lets the line go. The
 * command's type decides whether the pull stops short of a monster and whether a landing is
 * played.
 */
import { lerp, type PointLike } from "../../../../../../engine";
import { Utils } from "../../../../utils/Utils";
import { ProsheticsCmdTypeEm, WorldObjectProsheticsTypeEm } from "../../FakeWorldDefines";
import { objects } from "../../scope";
import type { Step } from "../../worldObject/BaseComp";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { ProsheticsCmdData } from "../records";
import { ClawComp } from "./ClawComp";
import { act, CommandComp, face } from "./CommandComp";

const CLAW_SPEED = 1800;
/** Throwing and landing, beside the two flights. */
const HANDLING_SECONDS = 0.8;
/** The swing at a monster ends so far before it. */
const STRIKING_DISTANCE = 150;

/** The claw is thrown, and pulls its thrower to where it has caught. */
export class ProsheticsCmdComp extends CommandComp<ProsheticsCmdData> {
  private get speed(): number {
    return this.data.speed || CLAW_SPEED;
  }

  private get isAtMonster(): boolean {
    return this.data.type === ProsheticsCmdTypeEm.GoGoBD;
  }

  override getSteps(): Step[] {
    const target = this.getTarget(this.data.targetOid);
    const fight = target?.data.fakeBattleCmd;
    // Marked while the steps are being made, before the first of them runs.
    if (fight && this.isAtMonster) fight.sneakAttack = true;
    this.swing((actor, to) =>
      objects().addCurStepsDura(HANDLING_SECONDS + (2 * distance(actor, to)) / this.speed),
    );
    const { clawOutAction, clawOutJ, clawIn, getMosnterABiDou, playClawFall, playEnd } = this;
    const steps = [clawOutAction, clawOutJ, clawIn, getMosnterABiDou, playClawFall, playEnd];
    return steps.map((step) => this.createOneStep(step));
  }

  private clawOutAction(): Promise<void> | undefined {
    // Ends on the `skinLabelEvt` message, not on `isActionStopped` as `playOnce` does.
    return this.swing((actor, target) =>
      this.waits.message(actor, "skinLabelEvt", () => {
        face(actor, target);
        act(actor, "attack_claw", false);
      }),
    );
  }

  private clawOutJ(): Promise<void> | undefined {
    return this.swing((actor, target) =>
      this.waits.message(actor, "prosheticsMoveEnd", () => {
        // The claw component must be there before the message is set, for it is the one that
        // listens and answers with `prosheticsMoveEnd`; without it this step would go on waiting.
        if (!actor.data.claw) actor.initComps({ claw: {} });
        const type = WorldObjectProsheticsTypeEm.HeadGo;
        const targetPoint = { x: target.x, y: target.y };
        actor.messages.prosheticsData = { type, targetPoint, speed: this.speed };
        face(actor, target);
      }),
    );
  }

  private clawIn(): Promise<void> | undefined {
    return this.swing(async (actor, target) => {
      const { x, y } = actor;
      const length = distance(actor, target);
      const way = Math.max(0, length - (this.isAtMonster ? STRIKING_DISTANCE : 0));
      // From 600 away, a swing at a monster covers 450, so `reach` is 0.75 and the pull takes 0.25
      // seconds. An actor nearer than 150 stays where he is, and a length of 0 is kept out of the
      // division.
      const reach = length > 0 ? way / length : 0;
      await this.waits.seconds(way / this.speed, (part) =>
        actor.setPos(lerp(x, target.x, part * reach), lerp(y, target.y, part * reach)),
      );
      // Let go only after the pull, so that the line is drawn all the way in.
      actor.getComp(ClawComp)?.letGo();
    });
  }

  /** The monster flinches: its fight opens with the sneak attack. */
  private getMosnterABiDou(): void {
    const monsterId = this.getTarget(this.data.targetOid)?.data.fakeBattleCmd?.monsterObjId;
    const monster = this.getWorldObjectById(monsterId ?? 0);
    if (monster && this.isAtMonster) act(monster, "behit", false);
  }

  private playClawFall(): Promise<void> | undefined {
    if (this.data.type !== ProsheticsCmdTypeEm.GoGo) return undefined;
    return this.swing((actor) => this.playOnce(actor, "claw_fall"));
  }

  private playEnd(): void {
    this.swing((actor) => act(actor, actor.data.skin?.defaultAction || "idle", true));
  }

  /**
   * Both figures are looked up afresh for each step. If either is missing the step does nothing
   * and gives undefined, so there is nothing to wait for.
   */
  private swing<T>(step: (actor: WorldObject, target: WorldObject) => T): T | undefined {
    const actor = this.getActorByWorldOid(this.data.ownerOid);
    const target = this.getTarget(this.data.targetOid);
    return actor && target ? step(actor, target) : undefined;
  }
}

function distance(from: PointLike, to: PointLike): number {
  return Utils.getDistanceBetweenPoint(from.x, from.y, to.x, to.y);
}
