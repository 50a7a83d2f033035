/*
 * Opens the screens and windows that the views of the team challenge share, so that each view
 * calls a plain function without knowing the event or panel behind it.
 */
import { PlayType } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";
import { isFar } from "../rules/people";

const showAni = enumWindowAniType.Scale;

export function openRules(): void {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, PlayType.SanShanHuiWu]);
}

/**
 * destroyOther is false because the player comes back from the ranking to the screen he left.
 */
export const openRanking = (): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCRankView, { destroyOther: false });

export const openMateFinder = (): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamFindMateView, { showAni });

/** Whoever lives far away is known by his fights only. */
export function openPlayer(username: string): void {
  // For a far player no information is asked for; a floating line tells why.
  if (isFar(username)) FloatEffect.upItems("他住得远，名帖还在路上");
  else OtherPlayerMgr.ins.getOtherInfo(username, false);
}
