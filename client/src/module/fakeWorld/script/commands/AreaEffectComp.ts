import { Utils } from "../../../../utils/Utils";
import { BaseComp } from "../../worldObject/BaseComp";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { RecordOf } from "../records";
import { act, face } from "./CommandComp";

/** About two cells. */
const REACH = 190;
const GESTURES = ["idle2", "idle3", "idle4"];

/** Somebody by the wayside, who stirs when the hero comes past: each time in another way. */
export class AreaEffectComp extends BaseComp<RecordOf<"areaEffect">> {
  private isNear = false;

  override update(): void {
    const { owner } = this;
    const hero = this.getHeroObject();
    const wasNear = this.isNear;
    this.isNear = !!hero && Utils.getDistanceBetweenPoint(hero.x, hero.y, owner.x, owner.y) < REACH;
    if (hero && this.isNear && !wasNear) this.greet(hero);
  }

  private greet(hero: WorldObject): void {
    const { owner, data } = this;
    face(owner, hero);
    act(owner, GESTURES[data.index++ % GESTURES.length], false);
  }
}
