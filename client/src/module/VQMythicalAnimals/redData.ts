/** The beast's red dots. Skins, which cost jade, never call. */
import { FunctionOpenType } from "../../../message/enums";
import { DataCenter, DC } from "../../manager/DataCenter";
import { isNodeFull } from "../../manager/DataCenter/rules/beast";
import { EventName } from "../../manager/EventName";
import {
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsBloodTbl,
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTalentTbl,
  VQMythicalAnimalsUnlockTbl,
} from "../../tbl";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { nextStep, taskProgress } from "./rules/stages";
import { isTalentOpen, talentPrice } from "./rules/talents";
import { VQMythicalAnimalsUtils as Utils } from "./VQMythicalAnimalsUtils";

/**
 * Each key holds one flag per node or group, in the order of the table.
 */
type Flags = Record<string, boolean[]>;

/**
 * Two lists of [true, false] and [true] count as 2.
 */
const countOf = (flags: Flags): number => Object.values(flags).flat().filter(Boolean).length;

/**
 * What the dots depend on is the beast's data, the stock and the progress of tasks, and the
 * triggers follow these.
 */
class BeastRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.MythicalAnimals;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_DOGZDATA_UPDATE,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.REFRESH_ACHIEVE_TASK,
  ];
}

export class VQMythicalAnimalsRedData extends BeastRedData {
  override realRefresh(): void {
    const isAwake = DataCenter.isUnlockDogzData();
    // The tasks not claimed yet, whether or not their count is reached.
    const open = VQMythicalAnimalsUnlockTbl.getAllCfg().filter(
      ({ id }) => !DC.dogzData.task.includes(id),
    );
    // With no task left to claim, the waking itself is what waits for the player, so an empty list
    // counts as due.
    const isDue =
      open.length === 0 || open.some((row) => taskProgress(DC.selfVo, row) >= row.taskNum);
    const step = nextStep(DataCenter.dogzStage, DC.dogzData.stagelevel);
    // The sheet has a row for each level of each skill.
    const canAwaken =
      DataCenter.getDogzAwakeAllLevel() < VQMythicalAnimalsAwakeTbl.getAllCfg().length;
    this.setCount(VQReddotConst.mythicalAnimalsUnlock, !isAwake && isDue);
    // At the last stage and level there is no step, and canPay answers false for an undefined
    // cost.
    this.setCount(VQReddotConst.mythicalAnimalsUpgrade, Utils.canPay(step?.cost));
    this.setCount(
      VQReddotConst.mythicalAnimalsAwake,
      isAwake && canAwaken && Utils.canPay(Settings.awake_item),
    );
  }
}

export class VQMythicalAnimalsBloodRedData extends BeastRedData {
  /** By "type_subtype", for each node: it can be fed. */
  static get redObj(): Flags {
    // Built anew at each read from the current data, so a caller need not refresh it first.
    const flags: Flags = {};
    // Asked once before the loop, as the price is the same for all nodes.
    const canPay = Utils.canPay(Settings.blood_level);
    // The first row of a key creates its list and later ones add to it: rows 1_1, 1_1 and 1_2 give
    // two flags under "1_1" and one under "1_2".
    for (const row of VQMythicalAnimalsBloodTbl.getAllCfg())
      (flags[`${row.type}_${row.subtype}`] ??= []).push(
        canPay && DataCenter.isDogzBloodUnlock(row.type) && !isNodeFull(DC.dogzData, row),
      );
    return flags;
  }

  override realRefresh(): void {
    this.setCount(
      VQReddotConst.mythicalAnimalsBlood,
      countOf(VQMythicalAnimalsBloodRedData.redObj),
    );
  }
}

export class VQMythicalAnimalsTalentRedData extends BeastRedData {
  /** By type, for each group. */
  static get redObj(): Flags {
    const { typeArr, dataByType } = VQMythicalAnimalsTalentTbl;
    const flagsOf = (type: number) =>
      Object.values(dataByType[type] ?? {}).map((rows = []) => talentCalls(rows));
    return Object.fromEntries(typeArr.map((type) => [type, flagsOf(type)]));
  }

  override realRefresh(): void {
    // Groups with an unclaimed milestone are already in the count; redIf is told of them
    // separately.
    this.setCount(
      VQReddotConst.mythicalAnimalsTalent,
      countOf(VQMythicalAnimalsTalentRedData.redObj),
      redIf(VQMythicalAnimalsTalentTbl.typeArr.some(owesMilestones)),
    );
  }
}

/** Whether a milestone of the talent is reached, and not claimed yet. */
export function owesMilestone(rows: readonly VQMythicalAnimalsTalentTbl[]): boolean {
  // A milestone at level 3 is owed from level 3 on until it is claimed. A locked talent has level
  // -1, which lies below those of its rows.
  return rows.some(
    ({ type, group, level, break_attribute_level: isMilestone }) =>
      isMilestone &&
      level <= DataCenter.getDogzTalentLv(type, group) &&
      !DataCenter.getDogzTalentPropGet(type, group, level),
  );
}

/** The same of any talent of a type. */
export const owesMilestones = (type: number): boolean =>
  Object.values(VQMythicalAnimalsTalentTbl.dataByType[type] ?? {}).some((rows = []) =>
    owesMilestone(rows),
  );

/** The group can be raised, or a milestone of it claimed. */
export function talentCalls(rows: readonly VQMythicalAnimalsTalentTbl[]): boolean {
  // The first row names type and group for the whole list, so the rows must belong to one talent.
  const [{ type, group }] = rows;
  // For a locked talent this is -1, so the price asked below is that of level 0, the unlocking.
  const level = DataCenter.getDogzTalentLv(type, group);
  // A claim costs no points, so it calls even when the next level cannot be paid for.
  return (
    owesMilestone(rows) ||
    (isTalentOpen(DC.dogzData, DataCenter.dogzStage, rows[0]) &&
      Utils.canPay(talentPrice(rows, level + 1)))
  );
}
