/** Commands that change a figure, and are done at once. */
import { objects } from "../../scope";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { RecordOf } from "../records";
import { act, CommandComp } from "./CommandComp";

/**
 * Other values of the command's `type` leave the battle place as it was.
 */
const HERE = 1;

export class ActionCmdComp extends CommandComp<RecordOf<"actionCmd">> {
  protected override run(): void {
    const actor = this.getActor(this.data.ownerOid);
    if (actor) act(actor, this.data.action, true);
  }
}

/**
 * A `dir` of 0 or none keeps the figure facing as it does.
 */
export class ChangeSkinDirCmdComp extends CommandComp<RecordOf<"changeSkinDirCmd">> {
  protected override run(): void {
    if (this.data.dir) this.getActor(this.data.targetOid)?.setDir(this.data.dir);
  }
}

/**
 * Two separate switches: `hideHero` acts on the hero and his title, `hide` on his pet alone.
 */
export class DogHideCmdComp extends CommandComp<RecordOf<"dogHideCmd">> {
  protected override run(): void {
    const hero = this.getHeroObject();
    if (!hero) return;
    setHidden(hero, this.data.hideHero);
    hero.messages.titleShow = !this.data.hideHero;
    // `setHidden` takes undefined, so a pet that is not found needs no test here.
    setHidden(this.getWorldObjectById(hero.petObjId), this.data.hide);
  }
}

/**
 * Overwrites the point that a beaten monster also sets, so the loot falls at this command's own
 * place instead.
 */
export class DropPointCmdComp extends CommandComp<RecordOf<"dropPointCmd">> {
  protected override run(): void {
    if (this.data.type === HERE) objects().lastBattlePos.setTo(this.owner.x, this.owner.y);
  }
}

export class RemoveCmdComp extends CommandComp<RecordOf<"removeCmd">> {
  protected override run(): void {
    objects().removeOneObject(this.getTarget(this.data.ownerOid));
  }
}

/**
 * Does nothing when no actor is found for `ownerOid`.
 */
export class VisibleCmdComp extends CommandComp<RecordOf<"visibleCmd">> {
  protected override run(): void {
    setHidden(this.getActor(this.data.ownerOid), this.data.hide);
  }
}

/** The skin's mark keeps the visibility test from showing it again. */
export function setHidden(object: WorldObject | undefined, hide: boolean): void {
  if (!object) return;
  // Without skin data there is nowhere to keep the mark, and only `visible` changes.
  if (object.data.skin) object.data.skin.hide = hide;
  object.visible = !hide;
}
