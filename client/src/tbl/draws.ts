/*
 * Gives the sheets of draws, wheels and battle passes their accessors. Some groups are filled by
 * `onLoad` and hand out their stored list, others are filtered from the rows at each call and hand
 * out a new one. The battle pass classes that have a `kind` pass their rows on to
 * `VQBattlePassHelper` while loading, and the wheel lookup can fall back on the player's record.
 */
import { enumBPType } from "../../message/enums";
import { settings, sheet, table } from "./accessor";
import { groups } from "./groups";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/draws";
import { VQBattlePassHelper } from "./VQBattlePassHelper";

export class VQActivitycenterwheel2Tbl extends table(tbl.VQActivitycenterwheel2, "type") {}

/**
 * Packs three numbers into one key: lottery 2, round 3, layer 1 becomes 2031. Layers must stay
 * below 10 and rounds below 100, or keys collide: round 1 with layer 10 would equal round 2 with
 * layer 0.
 */
export class VQActivityLotteryTbl extends sheet(
  tbl.VQActivitylottery,
  (row) => row.lottery_ID * 1000 + row.round_ID * 10 + row.layer_ID,
) {
  static getCfg(
    lotteryId: number,
    roundId: number,
    layerId: number,
  ): VQActivityLotteryTbl | undefined {
    // Must use the same formula as the key above. `DIC` may not be there yet, and then the answer
    // is undefined.
    return VQActivityLotteryTbl.DIC?.get(lotteryId * 1000 + roundId * 10 + layerId);
  }
}

export class VQBattlePassTbl extends table(tbl.VQBattlePass, "id") {}

export class VQBattlePassCareerTbl extends table(tbl.VQBattlePassCareer, "id") {
  static readonly kind = enumBPType.career;

  override onLoad(): void {
    // The class goes along with the row because `kind` is a static and can't be read from the row
    // itself.
    VQBattlePassHelper.addOneCfg(VQBattlePassCareerTbl, this);
  }
}

export class VQBattlePassGachaGeneral3Tbl extends table(tbl.VQBattlePassGachaGeneral3, "id") {
  static readonly kind = enumBPType.lottery3;

  override onLoad(): void {
    VQBattlePassHelper.addOneCfg(VQBattlePassGachaGeneral3Tbl, this);
  }
}

export class VQBattlePassLoginDayTbl extends table(tbl.VQBattlePassLoginDay, "id") {
  static readonly kind = enumBPType.loginDay;

  override onLoad(): void {
    VQBattlePassHelper.addOneCfg(VQBattlePassLoginDayTbl, this);
  }
}

export class VQEquipmentMarkGachaTbl extends table(tbl.VQEquipmentMarkGacha, "id") {}

export class VQExtrarewardTbl extends table(tbl.VQExtrareward, "id") {
  static readonly dataByType = groups<VQExtrarewardTbl>();

  static getCfgAll(type: number): VQExtrarewardTbl[] | undefined {
    // Undefined for a type without rows, unlike `XbExtrarewardTbl.getCfgAll`, which gives an empty
    // list.
    return VQExtrarewardTbl.dataByType[type];
  }

  override onLoad(): void {
    (VQExtrarewardTbl.dataByType[this.type] ??= []).push(this);
  }
}

export class VQGachaAddTbl extends table(tbl.VQGachaAdd, "id") {}

export class VQGachaAddDialogTbl extends table(tbl.VQGachaAddDialog, "id") {}

export class VQGachaAddSettingTbl extends settings(tbl.VQGachaAddSetting) {}

export class VQGachaGeneralTbl extends table(tbl.VQGachaGeneral, "id") {
  static getCfgByType(type: number): VQGachaGeneralTbl | undefined {
    // If several rows share the type, the first one is taken.
    return VQGachaGeneralTbl.getAllCfg().find((row) => row.type === type);
  }
}

export class VQGachaGeneralPetShowTbl extends table(tbl.VQGachaGeneralPetShow, "id") {}

export class VQGachaGeneralShowTbl extends table(tbl.VQGachaGeneralShow, "id") {}

export class VQGachaInfoTbl extends table(tbl.VQGachaInfo, "id") {
  static readonly map = new Map<number, VQGachaInfoTbl>();

  static getCfgByLandId(landId: number): VQGachaInfoTbl | undefined {
    return VQGachaInfoTbl.map.get(landId);
  }

  override onLoad(): void {
    // One row for each land: a later row with the same land replaces the earlier one.
    VQGachaInfoTbl.map.set(this.mainLandId, this);
  }
}

export class VQGachaSpecialTbl extends table(tbl.VQGachaSpecial, "id") {
  static getArrByType(type: number): VQGachaSpecialTbl[] {
    // The argument is compared with `xb_id`, not with a column called type.
    return VQGachaSpecialTbl.getAllCfg().filter((row) => row.xb_id === type);
  }
}

export class VQOpenBoxTbl extends table(tbl.VQOpenBox, "id") {}

export class VQOpenBoxSettingTbl extends settings(tbl.VQOpenBoxSetting) {}

export class VQRaterewardRandomTbl extends table(tbl.VQRaterewardRandom, "id") {}

export class VQRateshowTbl extends table(tbl.VQRateshow, "id") {
  static readonly dataByType = groups<VQRateshowTbl>();

  override onLoad(): void {
    // The groups are keyed by `xb_id`, and the first row of a group creates its list.
    (VQRateshowTbl.dataByType[this.xb_id] ??= []).push(this);
  }
}

export class VQTurntableTbl extends table(tbl.VQTurntable, "ID") {
  /** The slots of one wheel; -1 is the one that the player is at. */
  static getCfgs(sequence = -1): VQTurntableTbl[] {
    // Without a record the wanted sequence is undefined, which equals no numbered row, so the list
    // comes back empty.
    const wanted = sequence === -1 ? ownRecord()?.vipData.tSe : sequence;
    return VQTurntableTbl.rows.filter((row) => row.sequence === wanted);
  }
}

export class VQTurntableJackpotTbl extends table(tbl.VQTurntableJackpot, "id") {}

export class VQTurntableSpecialTbl extends table(tbl.VQTurntableSpecial, "id") {}

export class VQTurntableTimeTbl extends table(tbl.VQTurntableTime, "id") {
  static get maxId(): number {
    // The last row is taken as the top, for `maxVal` as well, so the sheet must stay in ascending
    // order.
    return VQTurntableTimeTbl.rows.at(-1)?.id ?? 0;
  }

  /** From so many draws on, the top row applies. */
  static get maxVal(): number {
    return VQTurntableTimeTbl.rows.at(-1)?.need ?? 0;
  }

  /** The step that so many draws work towards. */
  static getCfgByAmount(amount: number): VQTurntableTimeTbl | undefined {
    // The comparison is strict, so a reached step is left behind. With needs of 10, 30 and 60, an
    // amount of 10 gives the step of 30, and 60 gives undefined, just where `maxVal` begins to
    // apply.
    return VQTurntableTimeTbl.rows.find((row) => amount < row.need);
  }
}

export class XbExtrarewardTbl extends table(tbl.XbExtrareward, "id") {
  static getCfgAll(type: number): XbExtrarewardTbl[] {
    return XbExtrarewardTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class XbGeneralTbl extends table(tbl.XbGeneral, "id") {}

export class XbRateshowTbl extends table(tbl.XbRateshow, "id") {
  static getCfgAll(baseId: number): XbRateshowTbl[] {
    // Filters at each call, so the caller gets a new array and may sort it freely.
    return XbRateshowTbl.getAllCfg().filter((row) => row.xb_id === baseId);
  }
}

export class XbSpecialTbl extends table(tbl.XbSpecial, "id") {}
