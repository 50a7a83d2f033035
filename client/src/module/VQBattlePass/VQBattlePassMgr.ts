/*
 * Applies the server's records to the passes held in DC and then tells the views by event.
 * Progress and claims come as two kinds of record, each with its handler, and both change the held
 * pass in place before the event goes out, so a listener reads the new state. The constructor also
 * listens for the event that opens the career pass's panel.
 */
import { enumBPType, PassRewardKind } from "../../../message/enums";
import { GetBPRewardMSG, OneBPBase, type OneBPData } from "../../../message/game/BattlePassMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Keeps the passes as the server tells of them: their points, and the levels that were claimed. */
export class VQBattlePassMgr {
  static get ins(): VQBattlePassMgr {
    return single(VQBattlePassMgr);
  }

  constructor() {
    GSMIns.onRecord(OneBPBase, this, this.onProgress);
    GSMIns.onRecord(GetBPRewardMSG, this, this.onClaimed);
    E.ins.on(EventName.OPEN_BATTLE_PASSCAREER_VIEW, this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattlePassTanBaoView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  private onProgress(msg: OneBPBase): void {
    const pass = DC.selfVo.bpData.getBPByType(msg.type)?.[0];
    // A record for a pass that is not held is dropped, with no event.
    if (!pass) return;
    const { group, lv, value, pay } = msg;
    // Only these four fields are taken; the lists of claimed levels are kept by onClaimed.
    Object.assign(pass, { group, lv, value, pay });
    E.ins.event(EventName.VQ_BATTLE_PASS_DATA_CHANGED);
  }

  private onClaimed({ type, lv, rType }: GetBPRewardMSG): void {
    const pass = DC.selfVo.bpData.getBPByType(type)?.[0];
    if (!pass) return;
    // Each test excludes only the opposite track, so a kind that is neither Free nor Paid marks
    // both lists. The paid list is touched only when the pass has been paid for.
    if (rType !== PassRewardKind.Paid) keep(pass, "rnArr", lv);
    if (rType !== PassRewardKind.Free && pass.pay === 1) keep(pass, "r1Arr", lv);
    // The welfare's pass has a page and an event of its own.
    const isWelfare = type === enumBPType.def;
    E.ins.event(
      isWelfare ? EventName.VQ_BATTLE_PASS_REFRESH : EventName.VQ_BATTLE_PASS_DATA_CHANGED,
    );
  }
}

function keep(pass: OneBPData, list: "rnArr" | "r1Arr", level: number): void {
  // A claim that is reported twice leaves the level in the list once.
  if (!pass[list].includes(level)) pass[list].push(level);
}
