import { Utils } from "../../../../utils/Utils";
import { BaseComp, type Step } from "../../worldObject/BaseComp";
import type { WorldObject } from "../../worldObject/WorldObject";
import { Waits } from "../Waits";

/** A component that acts when its object's package or dance is played. Most have one step, `run`. */
export class CommandComp<Data> extends BaseComp<Data> {
  /** A step that still waits when the component is cleared fails, and with it the run. */
  protected readonly waits = new Waits();

  override getSteps(): Step[] {
    return [this.createOneStep(this.run)];
  }

  override clear(): void {
    this.waits.abandon();
  }

  protected run(): Promise<unknown> | void {}

  /** The object that has this number in the command's own map. */
  protected getTarget(oid: number): WorldObject | undefined {
    if (!oid) return undefined;
    return this.getWorldObjectByOid(Utils.resetOidByMapIndex(this.owner.mapIndex, oid));
  }

  /** The same, but 0 is the hero. Without a hero nobody acts. */
  protected getActor(oid = 0): WorldObject | undefined {
    const hero = this.getHeroObject();
    return hero && oid ? this.getTarget(oid) : hero;
  }

  /** The same for a number that is world-wide already. */
  protected getActorByWorldOid(oid = 0): WorldObject | undefined {
    const hero = this.getHeroObject();
    return hero && oid ? this.getWorldObjectByOid(oid) : hero;
  }

  /** The wait is registered before the action is set. */
  protected playOnce(object: WorldObject, action: string): Promise<void> {
    return this.waits.message(object, "isActionStopped", () => {
      reveal(object);
      act(object, action, false);
    });
  }
}

export function act(object: WorldObject, action: string, isLoop: boolean): void {
  object.messages.isActionLoop = isLoop;
  object.messages.action = action;
}

export function face(object: WorldObject, { x, y }: { x: number; y: number }): void {
  object.setDir(Utils.getDirByPos(object.x, object.y, x, y));
}

/** What a step waits for must go on moving, however far it stands from the view. */
export function reveal(object: WorldObject): void {
  object.data.updateFroce = true;
  object.isUpdate = true;
  object.visible = true;
}
