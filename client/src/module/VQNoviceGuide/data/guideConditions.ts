/*
 * Answers whether a guide row's condition holds at the moment of the call, reading the player's
 * record, the windows and the square's data afresh. The kind picks the question, and the parameter
 * is a number or, for one kind, a view's name. Nothing is stored here: the caller hands in the
 * dialogs that have ended, and they are joined with those in the player's custom data. Absent
 * square data or an absent dialog list counts as zero or empty.
 */
import { CustomIndexEm, CustomKey, GuideTriggerType } from "../../../../message/enums";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { furthestExploreEvent, VQMainLevelTbl } from "../../../tbl";
import { isFunctionOpen } from "../../../tbl/neighbours";
import { isOnTop } from "./guideScreens";
import { isNoviceStepComplete } from "./guideProgress";

/** Each asks for a state, not for a moment: a trigger that came during a fight holds after it. */
export function holdsCondition(
  kind: GuideTriggerType,
  param: number | string,
  endedDialogs: ReadonlySet<number>,
): boolean {
  const record = DC.selfVo;
  // A view's name becomes NaN here, so ViewOnTop reads `param` itself.
  const value = Number(param);
  const square = game.VQSquareDataMgr?.ins;
  switch (kind) {
    case GuideTriggerType.AtOnce:
      return true;
    case GuideTriggerType.MainViewEntered:
      return FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName) !== undefined;
    case GuideTriggerType.DialogEnded:
      // Either source is enough: a group missing from the saved list counts once the caller's set
      // has it.
      return endedDialogs.has(value) || recordedDialogs().includes(value);
    case GuideTriggerType.ViewOnTop:
      return isOnTop(String(param));
    case GuideTriggerType.SquareBossBeaten:
      // A parameter of 0 still asks for one kill, as Math.max(1, 0) is 1.
      return (square?.squareData?.killBossNum ?? 0) >= Math.max(1, value);
    case GuideTriggerType.SquareDataArrived:
      return !!square?.isInSquare && !!square.squareData;
    case GuideTriggerType.BigWorldEventFinished:
      return record.exploreMapUserData.exploreMapList.some((map) =>
        map.subLineFinishArr.includes(value),
      );
    case GuideTriggerType.FunctionOpened:
      return isFunctionOpen(value);
    case GuideTriggerType.GuideStepDone:
      return isNoviceStepComplete(value);
    case GuideTriggerType.ExploreEventCleared:
      return furthestExploreEvent(record) >= value;
    case GuideTriggerType.PetsInLineup:
      // The hero stands in the lineup too.
      return DC.getDeputyLineUp(true).length > value;
    case GuideTriggerType.PiecesWorn:
      return record.equipData.equipPosArr.filter((slot) => slot.equArr.length > 0).length >= value;
    case GuideTriggerType.Title:
      return record.cLv >= value;
    // Without a level row for the value the needed power is 0, and the window alone decides.
    case GuideTriggerType.StrongEnough:
      // Only there: a lesson that is due elsewhere keeps the exploration waiting.
      return (
        isOnTop(UINameConst.VQBossAppearView.uiName) &&
        record.combatPower >= (VQMainLevelTbl.getCfg(value)?.needFight ?? 0)
      );
  }
}

function recordedDialogs(): number[] {
  return (
    DC.getCustomData<number[]>(CustomIndexEm.VQDialogGroupIds, CustomKey.VQDialogGroupIds) ?? []
  );
}
