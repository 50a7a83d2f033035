/*
 * Fights a monster of the daily wanted and books the list's new state together with the reward.
 * The wanted row names the level that lends the battle its look. When the end is shown, the fight
 * is left first, and only then are the wanted list and the settlement opened. `settle` serves the
 * dismissed fight, which shows no settlement.
 */
import { eTeamtype } from "../../../../message/enums";
import type { UserMonsterRewardData } from "../../../../message/game/MonsterRewardMsg";
import type { Plain } from "../../../../message/json";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { type ItemPair, VQDailyWantedTbl } from "../../../tbl";
import { FightSettlementType } from "../../../VQDefines";
import { ItemMgr } from "../../item/ItemMgr";
import { VQDailyWantedMgr } from "../../VQDailyWanted/VQDailyWantedMgr";
import { showFightSettlement } from "../fightFlow";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions, type Settlement } from "./FGFight";
import { applyReward, decodeFightMonsterReward } from "./fightReplies";

type BountyReply = ReturnType<typeof decodeFightMonsterReward>;

/** A monster of the daily wanted. */
export class FGFightMonsterReward extends FGFight<BountyReply> {
  readonly type = eTeamtype.monsterReward;

  protected override readonly decode = decodeFightMonsterReward;

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(VQDailyWantedTbl.getCfg(this.cfgID)?.bossFightId ?? 0);
  }

  protected override settle(msg: BountyReply): Settlement {
    return { type: FightSettlementType.DailyWanted, reward: handleFightMonsterRewardEnd(msg) };
  }

  /** Its settlement stands over the wanted list, not over the battle. */
  protected override showEnd(msg: BountyReply): void {
    // Books in place of `settle`; calling both would book the same reply twice. It comes before
    // `leave`, so the reward is in the bag when `VQ_FIGHT_OVER` goes out.
    const reward = handleFightMonsterRewardEnd(msg);
    this.leave(msg);
    showMonsterRewardSettlement({ win: Boolean(msg.isWin), reward });
  }
}

export function handleFightMonsterRewardEnd(msg: BountyReply): ItemPair[] {
  // The changed entries come as JSON text. Without it the list stays as it is, and the reward is
  // booked all the same.
  if (msg.monsterDataStr) {
    const { mapInfos }: Plain<UserMonsterRewardData> = JSON.parse(msg.monsterDataStr);
    for (const map of mapInfos) VQDailyWantedMgr.ins.refeshCurOneDaliyData(map);
    E.ins.event(EventName.VQ_MONSTER_REWARD_UPDATE);
  }
  return ItemMgr.getItemArr(applyReward(msg.rewardStr), true);
}

export function showMonsterRewardSettlement(report: { win: boolean; reward: ItemPair[] }): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDailyWantedView);
  const { win: isWin, reward } = report;
  // `showEnd` has left the fight by now, so closing this settlement has nothing more to end.
  showFightSettlement({ type: FightSettlementType.DailyWanted, isWin, reward, endCallback() {} });
}
