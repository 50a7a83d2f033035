/*
 * Sends the player's requests for the mythical beast and keeps its record up to date from the
 * replies. The state lies in two places: the stage, the skills and the skin worn in
 * selfVo.dogzMsg, the rest in dogzData. The static members ask the server or read that state; they
 * do not change it. The instance handlers registered in init write it and then raise one common
 * event, upon which the views read everything again. The rules on talents, blood and awakening are
 * left to the functions of rules/beast.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { type DogzData, eCmdType, fromJson, type Json } from "../../../message/commands";
import { enumInvZ7Z8Str } from "../../../message/enums";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { type VQMythicalAnimalsTalentTbl, VQMythicalAnimalsUnlockTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { ask } from "../ask";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager, openInTurn, UINameConst } from "../FGUI";
import { DC, GSMIns } from "./DC";
import { RecordUpdates } from "./RecordUpdates";
import {
  awakeLevelSum,
  bloodEntry,
  type BloodRow,
  finishedTalents,
  isBloodlineOpen,
  isBranchFull,
  newDogzData,
  TALENT_INACTIVE,
  type TalentGroups,
  talentLevel,
} from "./rules/beast";

/** The mythical beast. Its requests check nothing: the views test the costs first. */
export abstract class MythicalBeast extends RecordUpdates {
  static get dogzStage(): number {
    return DC.selfVo.dogzMsg.stage;
  }

  /** The talent resets of this week. */
  static get dogzTalentResetCount(): number {
    const { talentResetCount, talentResetTime } = DC.dogzData;
    // The stored count is not cleared when a week ends; it just stops counting once the last reset
    // lies in another week. With 2 resets last week this gives 0.
    return DateUtil.isSameWeek(talentResetTime, ServerTime.serverTime) ? talentResetCount : 0;
  }

  static reqMythicalAnimalsUseSkin(id: number): void {
    ask(DC, eCmdType.dogzSkinUse, { value: [id], parallel: true });
  }

  /** Unlocks a skin, or raises it by one level. */
  static reqMythicalAnimalsSkin(id: number): void {
    ask(DC, eCmdType.dogzSkin, { value: [id], rests: true });
  }

  static reqMythicalAnimalsAwake(num: number): void {
    ask(DC, eCmdType.dogzAwake, { value: [num] });
  }

  static reqMythicalAnimalsBlood(type: number, subType: number, times: number): void {
    ask(DC, eCmdType.dogzBlood, { value: [type, subType, times] });
  }

  /** Activates a group, or raises it by one level. A double tap that activates it raises nothing yet. */
  static reqMythicalAnimalsTalent(type: number, group: number): void {
    // The request rests only while the group stands at -1. From level 0 on, quick taps are meant
    // to raise it one after another.
    const rests = MythicalBeast.getDogzTalentLv(type, group) === TALENT_INACTIVE;
    ask(DC, eCmdType.dogzTalent, { value: [type, group], rests });
  }

  static reqMythicalAnimalsTalentPropGet(type: number, group: number, level: number): void {
    ask(DC, eCmdType.dogzTalentPropGet, { value: [type, group, level] });
  }

  /** Whether the beast has been woken. */
  static isUnlockDogzData(): boolean {
    return MythicalBeast.dogzStage > 0;
  }

  static getTaskOverNumDogzData(): number {
    // Counts table rows, not the entries of the task list. A repeated or unknown id there adds
    // nothing, so the sum cannot exceed the number of rows that onDogzTask compares it with.
    return VQMythicalAnimalsUnlockTbl.getAllCfg().filter(({ id }) => DC.dogzData.task.includes(id))
      .length;
  }

  static getDogzSkinLv(id: number): number {
    return DC.dogzData.skin[id] ?? 0;
  }

  static getDogzAwakeAllLevel(): number {
    return awakeLevelSum(DC.dogzData);
  }

  static getDogzTalentPropGet(type: number, group: number, level: number): boolean {
    // A record without the map, the type, the group or the level reads as not claimed.
    return DC.dogzData.talentPropGet?.[type]?.[group]?.[level] ?? false;
  }

  /** An activated group starts at 0; before that it has -1. */
  static getDogzTalentLv(type: number, group: number): number {
    return talentLevel(DC.dogzData, type, group);
  }

  static getDogzTalentAllLevel(): number {
    // A group just activated stands at 0 and adds nothing, so one group at 5 and one at 0 give 5.
    return Object.values(DC.dogzData.talent ?? {})
      .flatMap((groups) => Object.values(groups ?? {}))
      .reduce((sum, level) => sum + (typeof level === "number" ? level : 0), 0);
  }

  /** How many of the groups that the row asks for stand at their top level. */
  static getDogzTalentFormerOverCount(
    cfg: Pick<VQMythicalAnimalsTalentTbl, "former">,
    type: number,
    allData?: TalentGroups,
  ): number {
    return finishedTalents(DC.dogzData, cfg.former, type, allData);
  }

  /** The first number is the node's experience. */
  static getDogzBloodExp(cfg: BloodRow): number[] | null {
    return bloodEntry(DC.dogzData, cfg);
  }

  static isDogzBloodMax(bloodList: readonly BloodRow[] | null | undefined): boolean {
    return isBranchFull(DC.dogzData, bloodList);
  }

  static isDogzBloodUnlock(type: number): boolean {
    return isBloodlineOpen(DC.dogzData, MythicalBeast.dogzStage, type);
  }

  /**
   * A fresh record, so that the getters have something to read before the first dogzInfo. That
   * reply replaces the object, so fetch it through DC anew instead of keeping a reference.
   */
  dogzData: DogzData = newDogzData();

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.dogzInfo, this, this.onDogzInfo)
      .onGranted(eCmdType.dogzTask, this, this.onDogzTask)
      .onGranted(eCmdType.dogzActive, this, this.onDogzActive)
      .onGranted(eCmdType.dogzLv, this, this.onDogzLv)
      .onGranted(eCmdType.dogzAwake, this, this.onDogzAwake)
      .onGranted(eCmdType.dogzBlood, this, this.onDogzBlood)
      .onGranted(eCmdType.dogzTalent, this, this.onDogzTalent)
      .onGranted(eCmdType.dogzTalentPropGet, this, this.onDogzTalentPropGet)
      .onGranted(eCmdType.dogzTalentReset, this, this.onDogzTalentReset)
      .onGranted(eCmdType.dogzTalentPoint, this, this.onDogzTalentPoint)
      .onGranted(eCmdType.dogzSkin, this, this.onDogzSkin)
      .onGranted(eCmdType.dogzSkinUse, this, this.onDogzSkinUse);
  }

  onDogzInfo({ value1: [, data] }: Granted<eCmdType.dogzInfo>): void {
    this.dogzData = fromJson(data);
    announce();
  }

  onDogzTask({ value2: [, id], value1: [, task, inv] }: Granted<eCmdType.dogzTask>): void {
    // Stored first, because the count of finished tasks further down reads this list.
    this.dogzData.task = fromJson(task);
    // The story shows what the task has brought.
    this.onInventoryData({ ...fromJson(inv), z7z8Str: enumInvZ7Z8Str.noPopSettlement });
    const { VQMythicalAnimalsStory: story } = UINameConst;
    openInTurn(story, () =>
      FGUIManager.ins.createOrOpenPanel2(story, { args: [VQMythicalAnimalsUnlockTbl.getCfg(id)] }),
    );
    // The reply to the last open task is the one that brings the count up to the length of the
    // table.
    if (MythicalBeast.getTaskOverNumDogzData() >= VQMythicalAnimalsUnlockTbl.getAllCfg().length)
      FloatEffect.upItems("任务已全部完成,可唤醒神兽！");
    announce();
  }

  onDogzActive({ value2: [, stage], value1: [, skill, prop] }: Granted<eCmdType.dogzActive>): void {
    // The stage and the abilities are written before any panel opens, so that the scene and the
    // preview find the beast awake.
    this.selfVo.dogzMsg.stage = stage;
    this.takeAbilities(prop, skill);
    FGUIManager.ins.closePanel(UINameConst.VQMythicalAnimalsUnlock.uiName);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsScene);
    announce();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsUpgradePreview1);
  }

  onDogzLv({ value2: [, stage, level], value1: [, prop, skill] }: Granted<eCmdType.dogzLv>): void {
    // Has to be compared before the next line overwrites the stage. At stage 1, a reply of stage 2
    // and level 0 opens the preview, while stage 1 and level 5 does not.
    const hasEvolved = stage > this.selfVo.dogzMsg.stage;
    this.selfVo.dogzMsg.stage = stage;
    this.dogzData.stagelevel = level;
    this.takeAbilities(prop, skill);
    announce();
    if (hasEvolved)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsUpgradePreview1);
  }

  onDogzAwake({ value1: [, groups, prop, skill] }: Granted<eCmdType.dogzAwake>): void {
    this.takeAbilities(prop, skill);
    const { awake } = this.dogzData;
    // The reply is merged, and groups that it does not name keep their entry: [3, 20, 2] sets
    // awake[3] to [20, 2]. Without the map this step is skipped, but the abilities above are
    // taken.
    if (awake)
      for (const [group, energy, level] of fromJson(groups)) awake[group] = [energy, level];
    announce();
  }

  onDogzBlood({ value1: [, blood, prop, skill] }: Granted<eCmdType.dogzBlood>): void {
    this.dogzData.blood = fromJson(blood);
    this.takeAbilities(prop, skill);
    announce();
  }

  onDogzTalent({ value2, value1: [, inv, prop, skill] }: Granted<eCmdType.dogzTalent>): void {
    const [, type, group, level] = value2;
    const { talent } = this.dogzData;
    // The map of a type is created with its first group. A record without a talent map stays
    // without one.
    if (talent) (talent[type] ??= {})[group] = level;
    // Groups start at level 0, so a reply with 0 tells of an activation and a higher level of a
    // raise.
    FloatEffect.upItems(level === 0 ? "解锁成功" : "升级成功");
    this.takeAbilities(prop, skill);
    this.onInventoryData(fromJson(inv));
    announce();
  }

  onDogzTalentPropGet({ value2, value1: [, prop] }: Granted<eCmdType.dogzTalentPropGet>): void {
    const [, type, group, level] = value2;
    // Creates whichever maps are missing on the way: type 1, group 1 and level 3 set
    // talentPropGet[1][1][3].
    (((this.dogzData.talentPropGet ??= {})[type] ??= {})[group] ??= {})[level] = true;
    // This reply brings attributes but no skills, so takeAbilities does not fit and the skills
    // stay.
    this.dogzData.prop = fromJson(prop);
    announce();
  }

  onDogzTalentReset({ value2, value1 }: Granted<eCmdType.dogzTalentReset>): void {
    const [, talentResetCount, talentResetTime] = value2;
    const [, inv, talent, prop, skill, claimed] = value1;
    // The count is stored with its time, by which dogzTalentResetCount judges it. The claims are
    // replaced with the talents, or levels that were given back would still read as claimed.
    Object.assign(this.dogzData, {
      talentResetCount,
      talentResetTime,
      talent: fromJson(talent),
      talentPropGet: fromJson(claimed),
    });
    this.takeAbilities(prop, skill);
    this.onInventoryData(fromJson(inv));
    announce();
  }

  onDogzTalentPoint({ value1: [, inv, talentGet] }: Granted<eCmdType.dogzTalentPoint>): void {
    this.dogzData.talentGet = fromJson(talentGet);
    this.onInventoryData(fromJson(inv));
    announce();
  }

  onDogzSkin({ value2, value1: [, skill] }: Granted<eCmdType.dogzSkin>): void {
    const [, id, level, skin, skinLv] = value2;
    // The reply speaks of two skins: skin and skinLv are the one worn, id and level the one just
    // bought or raised. They can differ.
    Object.assign(this.selfVo.dogzMsg, { skin, skinLv, skill: fromJson(skill) });
    this.dogzData.skin[id] = level;
    // Shows the skin that was raised, whether or not it is the one worn.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsSkinUpgradePreview, {
      args: [id, level],
    });
    announce();
  }

  onDogzSkinUse({
    value2: [, skin, skinLv],
    value1: [, skill],
  }: Granted<eCmdType.dogzSkinUse>): void {
    // Wearing a skin changes no level, so dogzData.skin is left alone.
    Object.assign(this.selfVo.dogzMsg, { skin, skinLv, skill: fromJson(skill) });
    announce();
  }

  /**
   * The two halves go to different records: attributes to dogzData, skills to selfVo.dogzMsg. Mind
   * the order of the arguments, as onDogzActive receives the skills first and the other callers
   * the attributes.
   */
  private takeAbilities(prop: Json<DogzData["prop"]>, skill: Json<number[]>): void {
    this.dogzData.prop = fromJson(prop);
    this.selfVo.dogzMsg.skill = fromJson(skill);
  }
}

/**
 * Called once a handler has finished its writes, since the event carries no data and listeners
 * have to read the state themselves.
 */
function announce(): void {
  E.ins.event(EventName.VQ_DOGZDATA_UPDATE);
}
