/*
 * Sets up the fight with the forbidden land boss on top of the common fight flow and closes it
 * with a settlement. The boss's table row gives the battle world its background and name, and the
 * manager gives the team. The damage shown at the end is the difference between two readings of
 * the manager's week total, one at construction and one at the end.
 */
import { eTeamtype, SoundEnum } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQGuildForbiddenLandBossSetTbl, VQGuildForbiddenLandBossTbl } from "../../tbl";
import { showFightSettlement } from "../combat/fightFlow";
import { harmTitle } from "../combat/FightSettlementData";
import { FGFight } from "../combat/manager/FGFight";
import type { FightReply } from "../combat/manager/fightReplies";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import type { TeamBossData } from "../VQBattle/CombatHeader";
import { mateRecord } from "../VQTeamChapter/rules";
import { VQGuildForbiddenLandMgr } from "./VQGuildForbiddenLandMgr";

const SKIP_ROUND = 2;

/** Three teams talk to him, one after another. Whatever they reach counts: nobody loses here. */
export class FGFightForbiddenLand extends FGFight {
  readonly type = eTeamtype.forbiddenLand;

  /**
   * Read while the fight is constructed, so the object must be made before the damage is counted.
   * With 5,000 here and 8,000 in `showEnd`, the title is given 3,000.
   */
  private readonly harmBefore = VQGuildForbiddenLandMgr.ins.weekHarm;

  protected worldOptions(): ServerWorldOptions {
    const row = VQGuildForbiddenLandBossTbl.getCfg(this.cfgID);
    return {
      fightSign: WorldFightSign.TeamBoss,
      bgURL: row?.fight_bg,
      skipRound: SKIP_ROUND,
      roundMax: VQGuildForbiddenLandBossSetTbl.getCfg(1)?.limit_fighttime,
      userdata: {
        cfg: row && { name: row.name },
        team: [mateRecord(DC.selfVo), ...VQGuildForbiddenLandMgr.ins.mates],
      } satisfies TeamBossData,
    };
  }

  protected override showEnd(msg: FightReply): void {
    SoundUtils.ins.playSoundById(SoundEnum.VQ_GET_REWARD_SOUND);
    const endCallback = () => this.leave(msg);
    const title = harmTitle(VQGuildForbiddenLandMgr.ins.weekHarm - this.harmBefore);
    // `isWin` and `title` stand after the spread, so they replace whatever `settle` returned under
    // those names.
    showFightSettlement({ ...this.settle(msg), isWin: true, title, endCallback });
  }
}
