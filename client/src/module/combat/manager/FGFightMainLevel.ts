/*
 * Fights a level of the main ladder and books the player's advance on it. The booking needs only a
 * row and a reply, so it stands outside the class; `settle` calls it and fills the settlement with
 * the reward it returns.
 */
import { eTeamtype } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQMainLevelTbl } from "../../../tbl";
import { makeLevelFightSettlementData } from "../FightSettlementData";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions, rewardOf, type Settlement } from "./FGFight";
import { applyReward, type FightReply } from "./fightReplies";

export interface LevelEnd {
  /** 0 after a loss, and at the end of the ladder. */
  nextID: number;
  rewardData: InventoryAddGS2C | undefined;
}

export class FGFightMainLevel extends FGFight {
  readonly type = eTeamtype.mainLevel;

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.cfgID);
  }

  protected override settle(msg: FightReply): Settlement {
    const { rewardData } = handleFightMainLevelEnd(this.cfgID, msg);
    const data = makeLevelFightSettlementData(this.cfgID, Boolean(msg.isWin));
    return { ...data, reward: rewardOf(rewardData) };
  }
}

export function handleFightMainLevelEnd(cfgID: number, msg: FightReply): LevelEnd {
  // A loss, a missing row and a `next_id` below 0 all give 0, which skips the step below.
  const nextID = msg.isWin ? Math.max(0, VQMainLevelTbl.getCfg(cfgID)?.next_id ?? 0) : 0;
  const { playerData } = DC.selfVo;
  // Must come before `mainLevelId` moves on: with 7 won and 8 next, 7 is noted as over and then 8
  // becomes current. The other way round the comparison would fail.
  if (msg.isWin && cfgID === playerData.mainLevelId) playerData.mainLevelOverId = cfgID;
  if (nextID) {
    playerData.mainLevelId = nextID;
    playerData.censhu++;
  }
  if (msg.isWin) E.ins.event(EventName.VQ_MAIN_LEVEL_UPDATE);
  return { nextID, rewardData: applyReward(msg.rewardStr) };
}
