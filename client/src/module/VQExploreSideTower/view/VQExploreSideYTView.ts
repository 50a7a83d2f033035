/*
 * Lists the floors of one land's tower and lets the player pay for, enter or claim on a floor. The
 * land's table rows are picked by showLand, and renderFloor asks the manager which action each
 * floor offers; a tap hands that action to onFloorBtnClick, which turns it into a manager call.
 * Paying takes two steps: the request goes out with the floor kept in paidFloor, and the answering
 * maze event then enters the fight and closes the window.
 */
import { timer } from "../../../../../engine";
import {
  type FloorItem,
  type LandItem,
  towerArt,
  UI_VQExploreSideYTView,
} from "../../../../res/ui/VQExploreSideFB";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQExploreSideFBTbl, VQExploreSideTownTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import type { RankInfo } from "../../../utils/VQViewUtils";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { FloorAction, GREEN_MARKER, TowerState, VQExploreSideYTMgr } from "../VQExploreSideYTMgr";
import { TowerScreen } from "./TowerScreen";

const TAP_GAP_MS = 1000;

/** A land's tower, its first floor at the foot. */
export class VQExploreSideYTView extends TowerScreen<UI_VQExploreSideYTView> {
  static override ui = UI_VQExploreSideYTView;
  protected override readonly follows = [
    EventName.VQ_EXPLORE_SIDE_TOWN_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  private msgLock = false;
  /** Whose maze is awaited. The maze's own loads are answered here too, when he has just left it. */
  private paidFloor = 0;
  private floors: VQExploreSideTownTbl[] = [];

  /**
   * The time is written even at 0, while the caption beside it is hidden then. The result says
   * whether any time is left.
   */
  refreshTime(): boolean {
    const seconds = VQExploreSideYTMgr.getLessTime(this.selectLand);
    this.ui.m_timeWord.visible = seconds > 0;
    this.ui.m_time.title = StringUtils.getDayHMS(seconds);
    return seconds > 0;
  }

  /**
   * A claim returns before the lock is looked at, so rewards of several floors can be claimed in
   * quick succession. Entering and paying share the lock, and a tap holds it for TAP_GAP_MS even
   * when it leads to nothing, such as a cost that cannot be met.
   */
  onFloorBtnClick(showIdx: FloorAction, floorId: number): void {
    // Each floor's reward is asked for by itself.
    if (showIdx === FloorAction.Claim) return VQExploreSideYTMgr.sendSideYTReward(floorId);
    if (this.msgLock) return;
    this.msgLock = true;
    timer.once(TAP_GAP_MS, this, () => (this.msgLock = false));
    const floor = VQExploreSideTownTbl.getCfg(floorId);
    if (!floor) return;
    if (showIdx === FloorAction.Enter) this.enter(floorId);
    else if (DC.chkItemCostEnough(floor.consume)) {
      this.paidFloor = floorId;
      VQExploreSideYTMgr.sendSideYTInit(floorId);
    }
  }

  override onAwake(): void {
    super.onAwake();
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    this.ui.m_floors.itemRenderer = (index, item) => this.renderFloor(this.floors[index], item);
    this.ui.m_rank.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYTRankView, { args: this.selectLand }),
    );
  }

  override onEnable(land?: number): void {
    // Both are reset at each opening, so that a lock or a payment from the last showing does not
    // carry over.
    this.msgLock = false;
    this.paidFloor = 0;
    E.ins.on(EventName.VQ_EXPLORE_SIDE_FB_DATA_INIT, this, (mazeId) => {
      // He may look at another land's tower by now.
      if (VQExploreSideTownTbl.getCfg(this.paidFloor)?.fbId === mazeId) this.enter(this.paidFloor);
    });
    super.onEnable(land);
  }

  protected showLand(): void {
    const { ui } = this;
    // The filter makes a new array, so reversing it leaves the table's own rows in order. The
    // land's last row becomes the top of the list and its first row the foot.
    this.floors = VQExploreSideTownTbl.rows
      .filter(({ mapid }) => mapid === this.selectLand)
      .reverse();
    ui.m_empty.visible = this.floors.length === 0;
    ui.m_timeLeft.visible = ui.m_rank.visible = this.floors.length > 0;
    // Blank until showRanking is called, so that the leader of the land shown before does not
    // stay.
    ui.m_leader.text = "";
    ui.m_floors.numItems = this.floors.length;
    // The topmost row that offers any action, or -1 when none does; in that case the list stays at
    // its top.
    const next = this.floors.findIndex(
      (floor) => VQExploreSideYTMgr.getFloorAction(floor) !== undefined,
    );
    // From the top: the place of the land before would leave the next floor above the view.
    ui.m_floors.scrollPane.scrollTop();
    // One row further down is brought into view, so that the row below the next floor shows too.
    // With 10 floors, row 3 scrolls to row 4, and row 9 stays at 9, the last index.
    if (next >= 0) ui.m_floors.scrollToView(Math.min(next + 1, this.floors.length - 1));
  }

  protected showRanking({ ranks, selfRank }: RankInfo): void {
    // Ranks count from 0: selfRank 0 reads 第1名, and a negative one means no place.
    const own = selfRank < 0 ? "未上榜" : `第${selfRank + 1}名`;
    this.ui.m_leader.text = ranks.length > 0 ? `我：${own}　榜首：${ranks[0].nickname}` : "";
  }

  protected override onMapListRender(land: number, item: LandItem): void {
    super.onMapListRender(land, item);
    const [isDue, kind] = VQExploreSideYTMgr.checkLandRed(land);
    // Page 0 shows no mark, 2 the green one and 1 any other kind.
    item.m_red.selectedIndex = isDue ? (kind === GREEN_MARKER ? 2 : 1) : 0;
  }

  /**
   * Only the visible rows are drawn again. The floors and the scroll position stay as showLand
   * left them.
   */
  protected override redraw(): void {
    this.ui.m_list_maps.refreshVirtualList();
    this.ui.m_floors.refreshVirtualList();
  }

  private enter(floorId: number): void {
    VQExploreSideYTMgr.enterSideYTFight(floorId);
    this.close();
  }

  private renderFloor(floor: VQExploreSideTownTbl, item: FloorItem): void {
    const { sideTData, headIcon } = DC.selfVo;
    const maze = VQExploreSideFBTbl.getCfg(floor.fbId);
    const action = VQExploreSideYTMgr.getFloorAction(floor);
    // The dictionary holds the highest cleared layer of the land: at 3, layers 1 to 3 are cleared
    // and 4 is not. A land without an entry counts as 0.
    const isCleared = floor.layer <= (sideTData.curMapDic[floor.mapid] ?? 0);
    // A floor that is neither cleared nor open to any action. Its guard is hidden and its backdrop
    // dark.
    const isLocked = !isCleared && action === undefined;
    const isClaimed = sideTData.stDic[floor.id]?.s === 1;
    item.m_state.selectedPage = isLocked ? "locked" : isCleared ? "cleared" : "open";
    item.m_bg.url = towerArt(isLocked ? "storey_dark" : "storey_lit");
    item.m_floorNum.title = `第${floor.layer}层 ${maze?.title ?? ""}`;
    item.m_guard.icon =
      maze && !isLocked ? `dynamic/figure/${maze.pic.replace("portrait", "monster")}.png` : "";
    item.m_head.setOtherHead(headIcon);
    item.m_power.text = `战力 ${StringUtils.convertNum(maze?.killPower ?? 0)}`;
    // The two lists are ticked off separately: the first as soon as the floor is cleared, the
    // second only once its own reward is recorded as claimed.
    item.m_list1.show(floor.rewardShow, { claimed: isCleared });
    item.m_list2.show(floor.limitedTime_reward, { claimed: isClaimed });
    item.m_list2Bg.visible =
      isClaimed || VQExploreSideYTMgr.getLandTowerState(floor.mapid) === TowerState.Running;

    // The action is the one found while drawing, so a cell has to be drawn again after a change of
    // data before its tap follows the new state.
    const onTap = () => action !== undefined && this.onFloorBtnClick(action, floor.id);
    item.m_btn_pay.visible = action === FloorAction.Pay;
    item.m_btn_pay.show(floor.consume[0]);
    item.m_btn_pay.setClick(onTap);
    item.m_btn.visible = action === FloorAction.Claim || action === FloorAction.Enter;
    item.m_btn.title = action === FloorAction.Claim ? "领取" : "继续";
    item.m_btn.m_red.visible = action === FloorAction.Claim;
    item.m_btn.setClick(onTap);
  }
}
