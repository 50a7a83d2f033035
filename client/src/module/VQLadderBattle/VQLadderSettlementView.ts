/*
 * Shows the result of one ladder fight: the points won or lost, the stars, a rise in grade, the
 * opponent's change and the loot. The state before the fight is worked out from the message, while
 * the opponent comes from LadderMgr.fightPlayer. Leaving by either button, or by closing, runs
 * through goBack, which opens the match view and then closes this one.
 */
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { TianTiFightEnd } from "../../../message/game/TianTiMsg";
import { onDark } from "../../../res/ui/VQCommon";
import { UI_VQLadderSettlementView } from "../../../res/ui/VQLadderBattle";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { holdPopups } from "../popup/besidePopups";
import { endSound } from "../VQFightSettlement/endSound";
import { LadderMgr } from "./LadderMgr";
import { stepOf } from "./rules";
import { recoverMatches } from "./rules/matches";
import { showStars } from "./stars";

type Args = [end: TianTiFightEnd, gains?: InventoryAddGS2C];

/** Nobody falls below 0, and a bare "0分" would read as the points that he has. */
function changeText(change: number): string {
  if (change === 0) return "分数没变";
  // A minus sign comes with the number itself, so only a gain needs a sign added: 20 gives "+20分"
  // and -15 gives "-15分".
  return `${change > 0 ? "+" : ""}${change}分`;
}

/** What a match has made of the player's stars. Both ways out lead back to the ladder. */
export class VQLadderSettlementView extends FUIBase<UI_VQLadderSettlementView> {
  static override ui = UI_VQLadderSettlementView;
  override closesOnMask = false;

  override onAwake(): void {
    this.ui.m_btn_exit.onClick(this, () => this.goBack(false));
    this.ui.m_btn_again.onClick(this, () => this.goBack(true));
  }

  override onEnable([end, gains]: Args): void {
    holdPopups(this);
    const { ui } = this;
    const { duan_exp, add_duan_exp, tar_add_duan_exp } = end;
    const ladder = LadderMgr.inst;
    const isWin = add_duan_exp > 0;
    // The points before the fight are those after it less the change: 240 with +20 compares the
    // steps at 220 and 240.
    const [before, after] = [stepOf(duan_exp - add_duan_exp), stepOf(duan_exp)];
    ui.m_result.selectedIndex = isWin ? 0 : 1;
    ui.m_icon.icon = ladder.getLadderGradeIcon(duan_exp, false);
    ui.m_name.text = ladder.getLadderGradeName(duan_exp);
    showStars(ui.m_stars, [after?.dan ?? 0, before?.dan ?? 0]);
    ui.m_exp.text = `${duan_exp}分`;
    ui.m_change.set({
      text: changeText(add_duan_exp),
      color: add_duan_exp < 0 ? onDark.lacking : onDark.gain,
    });
    // Only a higher group counts as a rise; another star within the same group does not show it.
    ui.m_up.visible = (after?.group ?? 0) > (before?.group ?? 0);
    ui.m_rival.text = `${ladder.fightPlayer.tar_user.nickname} ${changeText(tar_add_duan_exp)}`;
    ui.m_rewards.show(ItemMgr.getItemArr(gains, true));
    // Matches may have come back during the fight; without this the count below could be 0
    // although one is there.
    recoverMatches(DC.selfVo.tiantiData, ServerTime.serverTime);
    ui.m_btn_again.grayed = ladder.matchesLeft === 0;
    this.openSoundId = endSound(isWin);
  }

  override onClosePanel(): void {
    // Closing by other means takes the same way as the exit button, so the player still comes back
    // to the ladder.
    this.goBack(false);
  }

  override onDestroy(): void {
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  private goBack(isAgain: boolean): void {
    // It is still open below, and does not begin anew.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLadderMatchView, {
      destroyOther: false,
      // Runs when the match view is there, as the search works on its controls. With isAgain false
      // nothing is tapped.
      completeCallback: (view) => isAgain && view.onMatchClick(),
    });
    this.close();
  }
}
