/*
 * Turns a caster to its target and hands the shot to `HolyBattle`, whose promise the step waits
 * on.
 */
import { WorldObjectActionEm } from "../../FakeWorldDefines";
import { HolyBattle } from "../../mgr/FakeHolyBattleMgr";
import { HERO_JOB } from "../fight/rounds";
import type { ShootCmdData } from "../records";
import { CommandComp, face } from "./CommandComp";

/** A shot at a thing of the scenery, which takes no damage. */
export class ShootCmdComp extends CommandComp<ShootCmdData> {
  protected override run(): Promise<void> | undefined {
    const caster = this.getActorByWorldOid(this.data.ownerOid);
    const target = this.getTarget(this.data.targetOid);
    if (!caster || !target) return undefined;
    face(caster, target);
    // The enum is read backwards, from number to name; a number it lacks gives undefined.
    const action: string | undefined = WorldObjectActionEm[this.data.actionType];
    // The skill comes from the hero's job, whoever the caster is.
    const skillId = HERO_JOB.initPistolSkill;
    return HolyBattle.cast(
      { casterId: caster.id, targetId: target.id, skillId, action },
      this.waits,
    );
  }
}
