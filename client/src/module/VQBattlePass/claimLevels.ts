import { PopupType } from "../../../message/enums";
import { GetBPRewardMSG } from "../../../message/game/BattlePassMsg";
import { askRecord } from "../../manager/ask";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQBattlePassMgr } from "./VQBattlePassMgr";

const CLAIMING = "pass levels";

/** One tap takes every level that a pass has reached. Each is asked for alone; what they bring is one list. */
export function claimLevels(claims: readonly GetBPRewardMSG[]): void {
  let open = 0;
  const end = () => {
    if (--open > 0) return;
    PopupCtrl.ins.joinWaiting(PopupType.Settlement);
    PopupCtrl.ins.setCanPop(true, CLAIMING);
  };
  for (const claim of claims) {
    const { type, lv, rType } = claim;
    const when = (answer: GetBPRewardMSG) =>
      answer.type === type && answer.lv === lv && answer.rType === rType;
    const options = { answer: GetBPRewardMSG, when, onFailed: end };
    if (askRecord(VQBattlePassMgr.ins, claim, options, end)) open++;
  }
  if (open > 0) PopupCtrl.ins.setCanPop(false, CLAIMING);
}
