/*
 * Lists the player's bets, on one tab those of the contest held by VQNTreasureMgr and on the other
 * its past ones. Opening the panel draws what is already held and asks the server for news, whose
 * arrival raises the contest event and draws the list again. A claim goes out through the manager
 * and comes back the same way.
 */
import type { NTBet } from "../../../message/vq/VQRareTreasureMsg";
import { enumWindowAniType, FGUIManager, FUIBase } from "../../manager/FGUI";
import { UI_VQNTreasureBetListView } from "../../../res/ui/VQNTreasureResult";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { dropIconUrl, VQNTDefecftTbl, VQNTTbl } from "../../tbl";
import { frameUrl } from "../item/rewardLook";
import { FINE, treasureOf, winningsOf } from "./rules";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

/** The player's bets: those of the running contest, and those of earlier days. */
export class VQNTreasureBetListView extends FUIBase<UI_VQNTreasureBetListView> {
  static override ui = UI_VQNTreasureBetListView;

  private readonly mgr = VQNTreasureMgr.ins;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
    this.ui.m_mask.onClick(this, () =>
      FGUIManager.ins.closePanel(this.uiInfo?.uiName ?? "", true, enumWindowAniType.Scale),
    );
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_NT_CONTEST_CHANGED, this, this.refresh);
    this.refresh();
    this.mgr.refresh();
  }

  private refresh(): void {
    const { ui, mgr } = this;
    const isPast = ui.m_c1.selectedIndex === 1;
    // Due means won and not yet claimed. On the tab of past bets nothing counts as due.
    const isWaiting = (bet: NTBet) => !isPast && winningsOf(bet) > 0 && bet.status !== 1;
    // Due bets go to the top and the rest keep their order. toSorted makes a copy, so the
    // manager's array is not reordered.
    const bets = (isPast ? (mgr.contest?.past ?? []) : mgr.bets).toSorted(
      (a, b) => Number(isWaiting(b)) - Number(isWaiting(a)),
    );
    ui.m_empty.visible = bets.length === 0;
    ui.m_list.setData(bets, (bet, cell) => {
      const row = VQNTDefecftTbl.getCfg(bet.cfgId);
      const won = winningsOf(bet);
      const isClaimed = bet.status === 1;
      const isDue = isWaiting(bet);
      cell.m_item.m_icon.url = dropIconUrl(row?.pic ?? "");
      cell.m_item.m_bg.icon = frameUrl(FINE);
      const finder = mgr.contest?.names[bet.username] ?? "";
      cell.m_name.text = `${finder}的${VQNTTbl.getCfg(treasureOf(bet))?.name ?? ""}`;
      // A place of 0 means the find is still being judged. With a place, a stake of 100 reads as a
      // win at 150, as money back at 100 or less, and as a miss at 0.
      cell.m_place.text = bet.ntrId
        ? `第${bet.ntrId}名，${won > bet.val ? `赢了${won}枚` : won > 0 ? `退回${won}枚` : "没猜中"}`
        : `完整度${bet.score}，还在评`;
      cell.m_stake.text = `放了${bet.val}枚`;
      cell.m_state.selectedIndex = isDue ? 1 : isClaimed ? 2 : 0;
      cell.m_btn_get.visible = won > 0;
      cell.m_btn_get.show({ reached: isDue, claimed: isClaimed }, () => mgr.claim(bet));
    });
  }
}
