/*
 * Fights a chapter's boss, whose `cfgID` is a row of the special explore events and not a main
 * level. The level named in that row gives the look and the settlement data, while the request
 * carries the event's row and a fight number.
 */
import { eTeamtype } from "../../../../message/enums";
import { VQExploreEventSpecialTbl } from "../../../tbl";
import { makeLevelFightSettlementData } from "../FightSettlementData";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions, rewardOf, type Settlement } from "./FGFight";
import type { FightRequest } from "./FightLine";
import { applyReward, decodeFightMainBoss, type FightReply } from "./fightReplies";

let lastFightID = 0;

/** A chapter's boss. The request names no difficulty: the server takes the one that it has stored. */
export class FGFightMainBoss extends FGFight {
  readonly type = eTeamtype.mainBoss;
  /**
   * Drawn once per fight, so a later `Recompute` carries the same number as the request that
   * opened it.
   */
  readonly fightID = ++lastFightID;

  protected override readonly decode = decodeFightMainBoss;

  get exploreEvtId(): number {
    return this.cfgID;
  }

  /** All difficulties look like the first. */
  private get levelID(): number {
    return VQExploreEventSpecialTbl.getCfg(this.exploreEvtId)?.mainLevel ?? 0;
  }

  protected override encode(request: FightRequest): FightRequest {
    return encodeFightMainBoss(request, this.exploreEvtId, this.fightID);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.levelID);
  }

  protected override settle(msg: FightReply): Settlement {
    const data = makeLevelFightSettlementData(this.levelID, Boolean(msg.isWin));
    return { ...data, reward: rewardOf(applyReward(msg.rewardStr)) };
  }
}

export function encodeFightMainBoss<Request extends Pick<FightRequest, "value">>(
  msg: Request,
  exploreEvtId: number,
  fightID: number,
): Request {
  // Slot 5 takes the place of the 0 that `ask` has put there. The message is changed in place and
  // handed back.
  msg.value[0] = eTeamtype.mainBoss;
  msg.value[1] = exploreEvtId;
  msg.value[5] = fightID;
  return msg;
}
