/*
 * Watches whether the walker stands inside its owner's shape and starts something on the way in:
 * the onEnter callback if the data has one, else the owner's steps. The owner's isInteracting flag
 * remembers that he is inside, so nothing starts again until an update has found him outside.
 */
import { VQResUrlEm } from "../../../../VQDefines";
import { WorldObjectDirEm } from "../../FakeWorldDefines";
import { posOfCell } from "../../map/grid";
import { FakeJoyStickMgr } from "../../mgr/FakeJoyStickMgr";
import { objects } from "../../scope";
import { runSteps } from "../../script/runSteps";
import { unawaited } from "../../script/Waits";
import { BaseComp } from "../BaseComp";
import { cornerCells, isInShape } from "../shapes";
import type { InteractiveData } from "../WorldObjectData";

/** Notices the hero when he comes near, once for each approach. */
export class InteractiveComp extends BaseComp<InteractiveData> {
  override init(data: InteractiveData): void {
    super.init(data);
    if (data.radius?.length !== 2) return;
    // The corners are kept as one flat list of x and y in turn, in world positions and not in
    // cells.
    data.area = [];
    for (const { x, y } of cornerCells(this.owner, data.radius)) this.addOnePoint(x, y);
  }

  override update(): void {
    const { owner, data } = this;
    // While disabled the flag stays as it was, so a hero who is still inside when this ends does
    // not enter anew.
    if (data.disable || !data.radius) return;
    if (!this.checkInteracting()) owner.isInteracting = false;
    else if (!owner.isInteracting) {
      // Set before the callback, which therefore finds the owner already interacting.
      owner.isInteracting = true;
      if (data.onEnter) data.onEnter(owner);
      else unawaited(runSteps(owner));
    }
  }

  /** Outside the labyrinth no joystick steers anybody, and the hero counts. */
  checkInteracting(): boolean {
    const walker = FakeJoyStickMgr.joyObj ?? this.getHeroObject();
    return !!walker && isInShape(walker, this.owner, this.data);
  }

  addOnePoint(tx: number, ty: number): void {
    const { x, y } = posOfCell(tx, ty);
    this.data.area?.push(Math.floor(x), Math.floor(y));
  }

  /** An effect of the fights' folder that goes with the hero and ends by itself. */
  showOneEffect(path: string | undefined): void {
    const hero = this.getHeroObject();
    if (!path || !hero) return;
    const skin = {
      path: VQResUrlEm.combatVFX + path,
      scale: 1,
      playOnceAutoDestroy: true,
      dir: WorldObjectDirEm.LeftDown,
      fixedDir: true,
    };
    objects().addOneObject({ skin, stickTo: { pos: hero.pos } }, hero.x, hero.y, hero.mapIndex);
  }
}
