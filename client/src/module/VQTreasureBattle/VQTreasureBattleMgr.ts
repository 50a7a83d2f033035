import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQTreasureCompetitionTbl } from "../../tbl";
import { checkCanFight, fightPVP, fightPVPJustResult } from "../combat/combat-mgr";
import { GamePlayType } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import { afterPopup } from "../popup/afterPopup";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQFightMgr } from "../VQFight/VQFightMgr";

const BATTLE_BG = "battle-tomb";

/** The contest for a treasure: the server names the rival, the client fights him. */
export class VQTreasureBattleMgr {
  static get ins(): VQTreasureBattleMgr {
    return single(VQTreasureBattleMgr);
  }

  static get otherData(): OtherDataGS2C | undefined {
    return VQTreasureBattleMgr.ins.rival;
  }

  static get otherDataGangGangName(): string {
    return VQTreasureBattleMgr.ins.rivalsGuild;
  }

  /** The row of the contest that waits to be fought. */
  waiting: VQTreasureCompetitionTbl | undefined;
  rival: OtherDataGS2C | undefined;
  rivalsGuild = "";

  constructor() {
    GSMIns.onGranted(eCmdType.encounterMet, this, this.onMet).onGranted(
      eCmdType.encounterEnd,
      this,
      this.onEnd,
    );
  }

  /** What the exploration settles by itself shows no result over the player's windows. */
  static tatakai(otherData: OtherDataGS2C, battleBg: string, isActiveOpen = true): void {
    const view = UINameConst.VQTreasueBattleSettlementView;
    const showResult = (win: boolean) =>
      FGUIManager.ins.createOrOpenPanel2(view, { args: win, isActiveOpen });
    if (VQAutoExploreMgr.ins.isOpen) fightPVPJustResult(otherData, showResult);
    else
      fightPVP(
        otherData,
        WorldFightSign.Treasure,
        GamePlayType.BaoZangZhengDuo,
        battleBg,
        // One that was broken off is not lost: it waits behind the menu's entrance.
        (win, world) => world && showResult(win),
      );
  }

  /** A duel that is called for while he asks has the screen. The rival comes as he is by now. */
  begin(isActiveOpen = true): void {
    if (!this.rival || !VQFightMgr.ins.mayDuel()) return;
    ask(this, eCmdType.encounterBegin, {}, () => {
      const { rival } = this;
      if (rival && !VQFightMgr.ins.isDueling)
        VQTreasureBattleMgr.tatakai(rival, BATTLE_BG, isActiveOpen);
    });
  }

  /** A rival met while another fight has the screen waits behind the menu's entrance. */
  private onMet({
    value1: [, rival, guild],
    value2: [, rowId, isNew],
  }: Granted<eCmdType.encounterMet>): void {
    this.rival = rival ? new OtherDataGS2C().copydata(fromJson(rival)) : undefined;
    this.rivalsGuild = guild;
    this.setWaiting(VQTreasureCompetitionTbl.getCfg(rowId));
    if (!isNew || !checkCanFight() || VQFightMgr.ins.isDueling) return;
    if (VQAutoExploreMgr.ins.isOpen) return this.afterResult(() => this.begin(false));
    afterPopup(UINameConst.VQTreasureBattleView, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTreasureBattleView, {
        isActiveOpen: false,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  /** The last contest's result is seen to its end, and settled by then. He may have stopped exploring meanwhile. */
  private afterResult(then: () => void): void {
    const { uiName } = UINameConst.VQTreasueBattleSettlementView;
    if (!FGUIManager.ins.getActivePanel(uiName)) return then();
    const hold = {};
    E.ins.on(EventName.UI_DESTROYED, hold, (name: string) => {
      if (name !== uiName) return;
      E.ins.offAllCaller(hold);
      if (VQAutoExploreMgr.ins.isOpen) then();
    });
  }

  /** Booked here, so that a settlement closed before the answer loses nothing. */
  private onEnd({ value1: [, text] }: Granted<eCmdType.encounterEnd>): void {
    DC.addInventoryToC(new InventoryAddGS2C().copydata(fromJson(text) ?? {}));
    DC.selfVo.vq_exploreChapterData.encounterTimes++;
    this.setWaiting(undefined);
  }

  private setWaiting(row: VQTreasureCompetitionTbl | undefined): void {
    this.waiting = row;
    E.ins.event(EventName.VQ_TREASURE_BATTLE_CHANGED);
  }
}
