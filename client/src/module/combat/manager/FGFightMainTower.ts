/*
 * Fights a row of the tower and moves the tower's state on after a win. `showEnd` has `settle`
 * book progress and reward first, and then passes the outcome to `showFightSettlement2`. That
 * either shows a settlement, whose callback leaves the fight, or runs the callback at once.
 */
import { eTeamtype } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQMainTowerTbl } from "../../../tbl";
import { FightSettlementType } from "../../../VQDefines";
import { VQLevelLayerCtr } from "../../VQLadder/VQLevelLayerCtr";
import { getWorldFlagsFromLevelConfig } from "../combat_utils";
import { showFightSettlement } from "../fightFlow";
import { type FightSettlementData, makeTowerFightSettlementData } from "../FightSettlementData";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { WorldFightSign } from "../WorldFightSign";
import { FGFight, rewardOf, type Settlement } from "./FGFight";
import type { LevelEnd } from "./FGFightMainLevel";
import { applyReward, type FightReply } from "./fightReplies";

export class FGFightMainTower extends FGFight {
  readonly type = eTeamtype.mainTower;

  protected worldOptions(): ServerWorldOptions {
    const row = VQMainTowerTbl.getCfg(this.cfgID);
    const flags = getWorldFlagsFromLevelConfig(row);
    return {
      fightSign: WorldFightSign.MainLevel,
      bgURL: row?.battleBg,
      skipRound: row?.skip,
      flags,
    };
  }

  protected override settle(msg: FightReply): Settlement {
    const { rewardData } = handleFightMainTowerEnd(this.cfgID, msg);
    const data = makeTowerFightSettlementData(this.cfgID, Boolean(msg.isWin));
    return { ...data, reward: rewardOf(rewardData) };
  }

  /**
   * Unlike the base it never starts `goOnByItself`, so no timer of the fight closes this
   * settlement.
   */
  protected override showEnd(msg: FightReply): void {
    const endCallback = () => this.leave(msg);
    showFightSettlement2({ ...this.settle(msg), isWin: Boolean(msg.isWin), endCallback });
  }
}

export function handleFightMainTowerEnd(cfgID: number, msg: FightReply): LevelEnd {
  const row = VQMainTowerTbl.getCfg(cfgID);
  let nextID = 0;
  // A win whose row is missing moves nothing, yet its reward is still booked below.
  if (msg.isWin && row) {
    const towers = VQLevelLayerCtr.ins;
    towers.upDataInfo(towers.creatInfo(row.landlayer, row.landtype));
    // `landlayer` serves as an index from 0 and so hits the row after the won one if the rows run
    // in order from layer 1: layer 3 reads index 3, the fourth row. Past the last row both
    // `nextID` and `towers.cfgId` become 0.
    nextID = towers.cfgId = VQMainTowerTbl.getCfgByLand(row.landtype).at(row.landlayer)?.id ?? 0;
    E.ins.event(EventName.VQ_MAIN_LEVEL_UPDATE);
  }
  return { nextID, rewardData: applyReward(msg.rewardStr) };
}

/** A win beyond the tower's last row has no settlement. */
export function showFightSettlement2(data: FightSettlementData): void {
  const isWonTower = data.type === FightSettlementType.mainTower && data.isWin;
  // With no settlement to close, the callback has to run here, or the fight would never be left.
  if (isWonTower && !VQMainTowerTbl.getCfg(data.params ?? 0)) data.endCallback?.();
  else showFightSettlement(data);
}
