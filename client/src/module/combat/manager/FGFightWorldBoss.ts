import { eTeamtype } from "../../../../message/enums";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQWorldBossTbl } from "../../../tbl";
import { endingFight } from "../fightFlow";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { WorldFightSign } from "../WorldFightSign";
import { FGFight } from "./FGFight";
import { applyReward, type FightReply } from "./fightReplies";

/** From this round on the player may skip to the weight. */
const SKIP_ROUND = 2;

/** Nobody wins: the screen after it shows how heavy the blows were. */
export class FGFightWorldBoss extends FGFight {
  readonly type = eTeamtype.worldBoss;
  protected override readonly outlivesLine = true;

  protected worldOptions(): ServerWorldOptions {
    const row = VQWorldBossTbl.getCfg(this.cfgID);
    return {
      fightSign: WorldFightSign.MainLevel,
      bgURL: "battle-tomb",
      skipRound: SKIP_ROUND,
      roundMax: row?.battleRound,
    };
  }

  protected override showEnd(msg: FightReply): void {
    const leave = () => this.leave(msg);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWorldBossSettlementView, {
      args: [applyReward(msg.rewardStr), leave],
      ...endingFight(leave),
    });
  }
}
