/*
 * Sends the two world boss purchases, an extra attempt and a quick fight, and takes in what the
 * server grants for them. Both go out under the same command, so one handler writes the new day
 * into the player's record, adds the items and raises VQ_WORLD_BOSS_UPDATE, which the boss view
 * and its red dot listen to. It also reopens the boss view when a world boss fight ends by being
 * cancelled.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { eTeamtype, FightEndCode, WorldBossPurchase } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQWorldBossTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { attemptPrice } from "./rules";

/** What is asked for beside the fights. The day itself is in the player's record. */
export class VQWorldBossMgr {
  static get ins(): VQWorldBossMgr {
    return single(VQWorldBossMgr);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.worldBossBuy, this, this.onGranted);
    // A blow that was weighed leads back by its settlement.
    E.ins.on(EventName.VQ_FIGHT_OVER, this, (type, endCode) => {
      if (type === eTeamtype.worldBoss && endCode === FightEndCode.Cancel)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWorldBossView, { destroyOther: false });
    });
  }

  buyAttempt(): void {
    const row = VQWorldBossTbl.getCfg();
    // Undefined once dailyBuyCount has reached payTime; a missing table row ends in the same
    // notice.
    const price = row && attemptPrice(row, DC.selfVo.userWorldBossData);
    if (!price) return FloatEffect.upItems("今日购买次数已用完");
    if (DC.chkItemCostEnough([price]))
      ask(this, eCmdType.worldBossBuy, { value: [WorldBossPurchase.Attempt, 1] });
  }

  /** An attempt without the show; `onWeighed` gets what it has brought. */
  quickFight(onWeighed: (reward: InventoryAddGS2C | undefined) => void): void {
    ask(this, eCmdType.worldBossBuy, { value: [WorldBossPurchase.QuickFight, 1] }, (reply) =>
      onWeighed(deltaIn(reply)),
    );
  }

  private onGranted(reply: Granted<eCmdType.worldBossBuy>): void {
    const delta = deltaIn(reply);
    DC.selfVo.userWorldBossData.copydata(fromJson(reply.value1[1]));
    if (delta) DC.addInventoryToC(delta);
    E.ins.event(EventName.VQ_WORLD_BOSS_UPDATE);
  }
}

/**
 * value1 holds the day's record as JSON at index 1 and the granted items at index 2. An empty or
 * absent text there means nothing was granted, and callers get undefined.
 */
function deltaIn({ value1: [, , text] }: Granted<eCmdType.worldBossBuy>) {
  return text ? new InventoryAddGS2C().copydata(fromJson(text)) : undefined;
}
