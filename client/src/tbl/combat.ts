/*
 * Row classes for fights: buffs, skills, their effects, monsters and levels. Effect rows enter two
 * indexes in `onLoad`, one by effect and one by the buff or skill that owns them, and the static
 * getters read these instead of scanning the table. Buff and skill rows that name a `clone` are
 * handed, together with that row, to `patchTableWithClone` while they load.
 */
import { table } from "./accessor";
import { append } from "./groups";
import { patchTableWithClone } from "./patchTableWithClone";
import * as tbl from "./rows/combat";

export class VQBlackScreenTbl extends table(tbl.VQBlackScreen, "id") {}

export class VQBuffTbl extends table(tbl.VQBuff, "id") {
  override onLoad(): void {
    // A `clone` of 0 or null means that the row stands alone. The source must be found by `getCfg`
    // at the moment this row loads; otherwise the row stays as it was read.
    const source = this.clone ? VQBuffTbl.getCfg(this.clone) : undefined;
    if (source) patchTableWithClone<VQBuffTbl>(this, source);
  }
}

export class VQBuffEffectTbl extends table(tbl.VQBuffEffect, "id") {
  private static readonly byEffect = new Map<number, VQBuffEffectTbl>();
  private static readonly byBuff = new Map<number, VQBuffEffectTbl[]>();

  static getCfgByEffectID(effectID: number): VQBuffEffectTbl | undefined {
    return VQBuffEffectTbl.byEffect.get(effectID);
  }

  static getCfgByBuffID(buffID: number): VQBuffEffectTbl[] {
    // A known buff gets the index's own list, which callers should treat as read-only; an unknown
    // one gets a new empty list.
    return VQBuffEffectTbl.byBuff.get(buffID) ?? [];
  }

  override onLoad(): void {
    // One row is kept per `effectID`, so a later duplicate replaces the earlier one here, while
    // the list by buff receives both.
    VQBuffEffectTbl.byEffect.set(this.effectID, this);
    append(VQBuffEffectTbl.byBuff, this.buffID, this);
  }
}

export class VQBulletTbl extends table(tbl.VQBullet, "id") {}

export class VQCameraShakeTbl extends table(tbl.VQCameraShake, "id") {}

export class VQCampRestraintTbl extends table(tbl.VQCampRestraint, "id") {}

export class VQChapterSkipGMTbl extends table(tbl.VQChapterSkipGM, "id") {}

export class VQFightFailedJumpTbl extends table(tbl.VQFightFailedJump, "id") {}

export class VQMainLevelTbl extends table(tbl.VQMainLevel, "id") {}

export class VQMainLevelExtraRewardTbl extends table(tbl.VQMainLevelExtrareward, "task_id") {}

export class VQMonsterTbl extends table(tbl.VQMonster, "id") {}

export class VQMonsterAttributeTbl extends table(tbl.VQMonsterAttribute, "level") {}

export class VQMonsterExtraAttTbl extends table(tbl.VQMonsterExtraAtt, "id") {}

export class VQMonsterGroupTbl extends table(tbl.VQMonsterGroup, "group_id") {}

/**
 * Rows are keyed by level times 10000, so level 3 is found under 30000 and not under its `id`.
 * `getCfgByLv` repeats the factor, and the two must change together.
 */
export class VQMonsterRewardLvTbl extends table(
  tbl.VQMonsterRewardLv,
  "id",
  (row) => row.lv * 10000,
) {
  private static _max = 0;

  static getCfgByLv(lv: number): VQMonsterRewardLvTbl | undefined {
    return VQMonsterRewardLvTbl.getCfg(lv * 10000);
  }

  static getMaxLv(): number {
    return VQMonsterRewardLvTbl._max;
  }

  override onLoad(): void {
    // Taking the larger value at each row makes the result independent of row order; it is 0
    // before loading.
    VQMonsterRewardLvTbl._max = Math.max(VQMonsterRewardLvTbl._max, this.lv);
  }
}

export class VQMonsterTitleTbl extends table(tbl.VQMonsterTitle, "monsterTitle") {}

export class VQNPCPartnerTbl extends table(tbl.VQNpcPartner, "id") {}

export class VQSkillTbl extends table(tbl.VQSkill, "id") {
  override onLoad(): void {
    const source = this.clone ? VQSkillTbl.getCfg(this.clone) : undefined;
    // As with buffs, an unknown `clone` id skips the patch without an error.
    if (source) patchTableWithClone<VQSkillTbl>(this, source);
  }
}

export class VQSkillClientTbl extends table(tbl.VQSkillClient, "id").of<VQSkillClientTbl>() {
  getSkillIcon(): string {
    return `dynamic/icon/VQskill/${this.icon}.png`;
  }
}

export class VQSkillEffectTbl extends table(tbl.VQSkillEffect, "id") {
  private static readonly byEffect = new Map<number, VQSkillEffectTbl>();
  private static readonly bySkill = new Map<number, VQSkillEffectTbl[]>();

  static getCfgByEffectID(effectID: number): VQSkillEffectTbl | undefined {
    return VQSkillEffectTbl.byEffect.get(effectID);
  }

  static getCfgBySkillID(skillID: number): VQSkillEffectTbl[] {
    return VQSkillEffectTbl.bySkill.get(skillID) ?? [];
  }

  override onLoad(): void {
    // Both indexes hold the same row object, so a change to a row shows through either getter.
    VQSkillEffectTbl.byEffect.set(this.effectID, this);
    append(VQSkillEffectTbl.bySkill, this.skillID, this);
  }
}

export class VQSkillUITbl extends table(tbl.VQSkillUI, "id") {}

export class VQUniqueAttTbl extends table(tbl.VQUniqueAtt, "id") {}
