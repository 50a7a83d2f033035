import type { VipData } from "../../message/game/RechargeMsg";
import { table } from "./accessor";
import { groups } from "./groups";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/basics";
import { VQMonthCardTbl } from "./shops";

/** `VQPrivilege.sumType` of privileges that add up; of the others the highest counts. */
const ADDS_UP = 1;

/** How often the player holds each privilege, by its id. */
export type HeldPrivileges = Readonly<Record<number, number>>;

export class VQBeStrongTbl extends table(tbl.VQBeStrong, "id") {}

export class VQFunctionOpenTbl extends table(tbl.VQFunctionOpen, "id") {}

export class VQGamePlayTbl extends table(tbl.VQGamePlay, "id") {
  static readonly dataByType = groups<VQGamePlayTbl>();

  override onLoad(): void {
    (VQGamePlayTbl.dataByType[this.type] ??= []).push(this);
  }
}

export class VQPlayerLevelTbl extends table(tbl.VQPlayerLevel, "player_lv") {
  /** For each level, the stars of its title. */
  static readonly lvStarNum = new Map<number, number>();
  static maxLevel = 0;
  /** Dispatch places at the highest title. */
  static maxTaskNum = 0;

  /** Dispatch places beyond those of the titles; no privilege gives any. */
  static getAddNum(): number {
    return 0;
  }

  static getETaskByClv(cLv = ownRecord()?.cLv ?? 0): number {
    return VQPlayerLevelTbl.getCfg(cLv)?.etask_num ?? 0;
  }

  /** The next title that opens more dispatch places, and the places then. */
  static getNextTaskLimit(cLv = ownRecord()?.cLv ?? 0): {
    cfg: VQPlayerLevelTbl | undefined;
    count: number;
  } {
    const places = VQPlayerLevelTbl.getETaskByClv(cLv);
    const cfg = VQPlayerLevelTbl.getAllCfg().find(
      (row) => row.player_lv > cLv && row.etask_num > places,
    );
    return { cfg, count: cfg?.etask_num ?? places };
  }

  override onLoad(): void {
    VQPlayerLevelTbl.maxLevel = Math.max(VQPlayerLevelTbl.maxLevel, this.player_lv);
    VQPlayerLevelTbl.maxTaskNum = Math.max(VQPlayerLevelTbl.maxTaskNum, this.etask_num);
    for (let back = 0; back < this.star_lv; back++)
      VQPlayerLevelTbl.lvStarNum.set(this.player_lv - back, this.star_lv);
  }
}

export class VQPlayerlevelGiftTbl extends table(tbl.VQPlayerlevelGift, "id") {
  /** Level 0 takes every pack. */
  static override getAllCfg(level = 0): readonly VQPlayerlevelGiftTbl[] {
    return level === 0
      ? VQPlayerlevelGiftTbl.rows
      : VQPlayerlevelGiftTbl.rows.filter((row) => row.unlock_level === level);
  }

  static getCfgByArea(level: number): VQPlayerlevelGiftTbl | undefined {
    return VQPlayerlevelGiftTbl.getAllCfg().find((row) => row.unlock_level === level);
  }
}

export class VQPlayerSettingTbl extends table(tbl.VQPlayersetting, "id") {}

export class VQPrivilegeTbl extends table(tbl.VQPrivilege, "id") {
  /** The privileges of the running cards and of the titles reached. */
  static grantedIds(vipData: VipData | undefined, serverTime: number, cLv: number): number[] {
    const ofCards = Object.entries(vipData?.mcDic ?? {})
      .filter(([, card]) => serverTime < card.eT)
      .flatMap(([id]) => VQMonthCardTbl.getCfg(Number(id))?.privilegeid ?? []);
    const ofTitles = VQPlayerLevelTbl.getAllCfg()
      .filter((title) => title.player_lv <= cLv)
      .flatMap((title) => title.privilegeId ?? []);
    return [...ofCards, ...ofTitles];
  }

  /** Whether a running card or a title of the player grants a privilege of this kind. */
  static isActive(
    type: number,
    vipData: VipData | undefined,
    serverTime: number,
    cLv = ownRecord()?.cLv ?? 0,
  ): boolean {
    return VQPrivilegeTbl.grantedIds(vipData, serverTime, cLv).some(
      (id) => VQPrivilegeTbl.getCfg(id)?.privilegeType === type,
    );
  }

  /** What the held privileges of this kind are worth together. */
  static getValue(type: number, data: { privilegeIds: HeldPrivileges } | undefined): number {
    let sum = 0;
    let highest = 0;
    for (const [id, held] of Object.entries(data?.privilegeIds ?? {})) {
      const row = VQPrivilegeTbl.getCfg(Number(id));
      if (row?.privilegeType !== type || held <= 0) continue;
      if (row.sumType === ADDS_UP) sum += row.param1 * held;
      else highest = Math.max(highest, row.param1);
    }
    return sum + highest;
  }
}

export class VQRoleCultivationLevelTbl extends table(tbl.VQRoleCultivationLevel, "id") {
  /** The row at which each part of a player stands; the role's grade does not change it. */
  static getArrByGrade(
    _grade: number,
    ud: { shipLvArr: readonly number[] },
  ): VQRoleCultivationLevelTbl[] {
    return VQRoleCultivationLevelTbl.getAllCfg().filter(
      (row) => row.level === (ud.shipLvArr[row.part_type - 1] ?? 0),
    );
  }
}

export class VQRoleCultivationSuitTbl extends table(tbl.VQRoleCultivationSuit, "id") {}

export class VQRoleGradeTbl extends table(tbl.VQRoleGrade, "id") {}
