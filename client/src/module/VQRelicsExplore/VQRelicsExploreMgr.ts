/*
 * Keeps the state of the relics in step with the server and is the way in to its windows and
 * fights. The journey itself lives in DC.selfVo.tombData, which is renewed by whole records and by
 * each step; guest and found come with the answers about treasures. After a relics fight the
 * treasures are asked for again, as the outcome may have changed them.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { eTeamtype } from "../../../message/enums";
import { RelicsData } from "../../../message/game/PlayModeMsg";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQTombTreasureTbl } from "../../tbl";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FGFightRelics } from "./FGFightRelics";
import { treasuresFor } from "./rules";

/** The player's way through the relics, and what he has put together of their treasures. */
export class VQRelicsExploreMgr {
  static get ins(): VQRelicsExploreMgr {
    return single(VQRelicsExploreMgr);
  }

  /** The treasure by which somebody still lives. */
  guest = 0;
  /** Rows whose first-time reward is taken. */
  found: number[] = [];

  constructor() {
    GSMIns.onRecord(RelicsData, this, (relics) => void DC.selfVo.tombData.copydata(relics));
    GSMIns.onGranted(eCmdType.relicsForward, this, ({ value1: [, relics, gain] }) => {
      // The record goes first, so whoever reads tombData while the gain is handed out finds the
      // new step.
      DC.selfVo.tombData.copydata(fromJson(relics));
      DC.onInventoryData(fromJson(gain));
    });
    GSMIns.onGranted(eCmdType.relicsTreasure, this, this.onTreasure);
    E.ins.on(EventName.VQ_FIGHT_OVER, this, (type) => type === eTeamtype.relics && this.load());
  }

  static get isUnderWay(): boolean {
    // A tombId of 0 stands for no journey, both before the first and after the last gate.
    return DC.selfVo.tombData.tombId > 0;
  }

  /** Treasures of which all pieces are there. */
  static get ready(): VQTombTreasureTbl[] {
    return treasuresFor(DC.selfVo.cLv).filter(({ costitem }) =>
      DC.chkItemCostEnough(costitem, false),
    );
  }

  load(): void {
    ask(this, eCmdType.relicsTreasure, { value: [0] });
  }

  openTreasures(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRelicsTreasureView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  fightGuest(): void {
    const row = VQTombTreasureTbl.getCfg(this.guest);
    // With no guest the id is 0; without a row for it no fight begins.
    if (row) VQServerCombatMgr2.ins.begin(new FGFightRelics(row.id, row.mainLevelid));
  }

  private onTreasure({ value1, value2 }: Granted<eCmdType.relicsTreasure>): void {
    const [, found, gain] = value1;
    const [, , guest] = value2;
    this.found = fromJson(found);
    this.guest = guest;
    DC.onInventoryData(fromJson(gain));
    // Sent last, because its listeners read guest anew.
    E.ins.event(EventName.VQ_RELICS_TREASURE_CHANGED);
  }
}
