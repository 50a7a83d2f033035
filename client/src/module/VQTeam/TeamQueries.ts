import { CustomIndexEm, type CustomKey, eTeambattleType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { PageMainCtrl } from "../../manager/FGUI";
import {
  VQGuildForbiddenLandBossChatTbl,
  VQGuildForbiddenLandBossTbl,
  VQMapBossChatTbl,
  VQMapBossTbl,
  VQMonsterGroupTbl,
  VQTeamTreasureChatTbl,
  VQTeamTreasureMainTbl,
  VQTeamTreasureTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQTeamData } from "./VQTeamData";

/** What a room is formed for. Only a dungeon's row has the optional columns. */
export type TeamCfg = (
  | VQTeamTreasureTbl
  | VQTeamTreasureMainTbl
  | VQMapBossTbl
  | VQGuildForbiddenLandBossTbl
) &
  Partial<Pick<VQTeamTreasureTbl, "type" | "cost" | "double_cost" | "monster_room_id">>;

/** The steps of the guide of team play, in order. */
export enum VQTeamGuideStep {
  None = 0,
  Step1 = 1,
  Step2 = 2,
  Step3 = 3,
  Step4 = 4,
  Step5 = 5,
}

const GRID = 3;
/** Which monster of a group stands in a cell, by row and column: each row fills its middle first. */
const MONSTER_AT = [
  [1, 0, 2],
  [4, 3, 5],
  [7, 6, 8],
];
const GUIDE_STEP = "guideStep";

/** Questions about the player's team that need nothing from the server. */
export abstract class TeamQueries extends PageMainCtrl {
  static get data(): VQTeamData {
    return VQTeamData.ins;
  }

  static getTeamCfg(
    type: eTeambattleType,
    mainland: number,
    fightType: number,
  ): TeamCfg | undefined {
    switch (type) {
      case eTeambattleType.lingjing:
      case eTeambattleType.subTeam:
        return VQTeamTreasureTbl.getCfg(mainland, fightType);
      case eTeambattleType.mainLevel:
        return VQTeamTreasureMainTbl.getCfg(mainland);
      case eTeambattleType.elementLord:
        return VQMapBossTbl.getCfg(mainland);
      case eTeambattleType.forbiddenLandBoss:
        return VQGuildForbiddenLandBossTbl.getCfg(mainland);
      default:
        return undefined;
    }
  }

  static getCurrTeamCfg(): TeamCfg | undefined {
    const room = VQTeamData.ins.getRoom();
    return room && TeamQueries.getTeamCfg(room.type, room.mainland, room.fightType);
  }

  static getCurrTeamBattleType(): eTeambattleType {
    return VQTeamData.ins.getRoom()?.type ?? eTeambattleType.lingjing;
  }

  /** A line for the chat; 0 is any. */
  static getTeamChatCfg(
    type: eTeambattleType,
    cfgId: number,
  ): { id: number; recruitment: string } | undefined {
    switch (type) {
      case eTeambattleType.elementLord:
        return VQMapBossChatTbl.getCfg(cfgId);
      case eTeambattleType.forbiddenLandBoss:
        return VQGuildForbiddenLandBossChatTbl.getCfg(cfgId);
      case eTeambattleType.qiyu:
        return undefined;
      default:
        return VQTeamTreasureChatTbl.getCfg(cfgId);
    }
  }

  /** The monster on a cell of a wave's grid, if one stands there; `monGroupIdx` is the wave, from 0. */
  static getMonByPos(
    levelCfg: TeamCfg,
    monGroupIdx: number,
    col: number,
    row: number,
  ): number | undefined {
    if (col >= GRID || row >= GRID) return 0;
    const groupId =
      levelCfg instanceof VQGuildForbiddenLandBossTbl
        ? levelCfg.monster_group_id
        : levelCfg.monster_group[monGroupIdx];
    return VQMonsterGroupTbl.getCfg(groupId)?.monster[MONSTER_AT[row][col]];
  }

  /** The first wave that has not been fought, from 1, also where its road is still to be chosen. */
  static getNextWave(): number {
    return VQTeamData.ins.fightLine.filter(([, time]) => time > 0).length + 1;
  }

  /** The line that was chosen last and the last wave that has one, both from 1. */
  static getCurrFightPos(): [line: number, wave: number] {
    const { fightLine } = VQTeamData.ins;
    const open = fightLine.findIndex(([, time]) => time === 0);
    const wave = open < 0 ? fightLine.length : open + 1;
    return [TeamQueries.getLineByWave(wave), Math.max(1, wave)];
  }

  /** The line, from 1, on which the team fought that wave. */
  static getLineByWave(wave: number): number {
    const { fightLine } = VQTeamData.ins;
    return fightLine.slice(0, wave).findLast(([line]) => line > 0)?.[0] ?? 1;
  }

  /** The grade after so many waves, from 0; -1 before the first. `minScore` has each grade's waves. */
  static getScoreIndex(wave: number, minScore: readonly number[]): number {
    return minScore.findLastIndex((waves) => wave >= waves);
  }

  /** A tip that is shown once. */
  static setTeamTipsState(key: CustomKey, state: number): void {
    DC.setCustomData(CustomIndexEm.VQTeamChallenge, key, state);
  }

  static getTeamTipsState(key: CustomKey): number {
    return DC.getCustomData<number>(CustomIndexEm.VQTeamChallenge, key) ?? 0;
  }

  static getCurrGuideStep(): VQTeamGuideStep {
    return (
      DC.getCustomData<VQTeamGuideStep>(CustomIndexEm.VQTeamChallenge, GUIDE_STEP) ??
      VQTeamGuideStep.None
    );
  }

  static setPassGuideStep(step: VQTeamGuideStep): void {
    DC.setCustomData(CustomIndexEm.VQTeamChallenge, GUIDE_STEP, step);
  }

  /** What was valid on the game day of `time` counts no more. */
  protected static isStale(time: number): boolean {
    return time < DateUtil.getZeroToday(ServerTime.serverTime, DateUtil.resetHour);
  }
}
