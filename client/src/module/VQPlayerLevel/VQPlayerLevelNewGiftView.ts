/*
 * Shop page for the packs of the titles, up to LEVELS_AHEAD beyond the player's own. The shown
 * title is curTbl, which turnTo alone sets here, whether from the arrows, the grade list or the
 * opening. onRefresh then rebuilds the arrows, the list and the pack from it, and onBuy acts on
 * the same info that showPack draws. What giftData and giftState report decides between locked,
 * buyable and sold out.
 */
import { type GradeCell, UI_VQPlayerLevelNewGiftView } from "../../../res/ui/VQPlayerLevelRoad";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQPlayerlevelGiftTbl, VQPlayerLevelTbl, VQRechargeTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { LevelGiftView } from "./LevelGiftView";
import { GiftBuyState, giftState, isFree, LevelClaim } from "./rules";
import { VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";

/** So many titles beyond his own the player may look. */
const LEVELS_AHEAD = 2;

export class VQPlayerLevelNewGiftView extends LevelGiftView<UI_VQPlayerLevelNewGiftView> {
  static override ui = UI_VQPlayerLevelNewGiftView;

  private readonly _msgLock = new MsgLock();
  private grades: VQPlayerlevelGiftTbl[] = [];

  /**
   * With no pack for the shown title the state is Locked, which also makes onBuy refuse.
   */
  get state(): GiftBuyState {
    const { info } = this;
    return info ? VQPlayerLevelCtrl.ins.giftData.getGiftBuyState(info) : GiftBuyState.Locked;
  }

  private get shownLevel(): number {
    return this.curTbl?.player_lv ?? 0;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_left.onClick(this, () => this.turnTo(this.shownLevel - 1));
    ui.m_btn_right.onClick(this, () => this.turnTo(this.shownLevel + 1));
    ui.m_list_grade.onClickItem(this, (_, index) => this.onGradeClick(this.grades[index]));
    ui.m_btn_buy.onClick(this, this.onBuy);
    ui.m_btn_pay.onClick(this, this.onBuy);
  }

  /** On his own title's pack. A free one of an earlier title calls, too, and is in sight. */
  override onEnable(): void {
    if (this.isBack) return this.onRefresh();
    this.turnTo(DC.selfVo.cLv);
    const waiting = this.grades.findIndex(isWaiting);
    if (waiting >= 0) this.ui.m_list_grade.scrollToView(waiting);
  }

  onRefresh(): void {
    const { ui, shownLevel: level } = this;
    ui.m_btn_left.visible = VQPlayerLevelTbl.getCfg(level - 1) !== undefined;
    // The right arrow needs a pack on the next title and stops at the limit. For a player at 10,
    // it can still show at 11, which leads to 12, but not at 12.
    ui.m_btn_right.visible =
      VQPlayerlevelGiftTbl.getCfgByArea(level + 1) !== undefined &&
      level < DC.selfVo.cLv + LEVELS_AHEAD;
    this._refreshGradeList();
    this.showPack();
  }

  _refreshGradeList(): void {
    this.grades = VQPlayerlevelGiftTbl.getAllCfg(0).filter(
      (row) => row.unlock_level <= DC.selfVo.cLv + LEVELS_AHEAD,
    );
    this.ui.m_list_grade.setData(this.grades, (tbl, cell) => this.renderGrade(tbl, cell));
  }

  onGradeClick(tbl: VQPlayerlevelGiftTbl): void {
    this.turnTo(tbl.unlock_level);
  }

  /**
   * Both buttons come here. A pack with a recharge_id is paid through RechargeMgr and skips the
   * lock and the cost check, which belong to packs bought with items or taken free.
   */
  onBuy(): void {
    const pack = this.info?.areaGiftTbl;
    if (!pack || this.state !== GiftBuyState.CanBuy) return;
    if (pack.recharge_id) return RechargeMgr.ApplyGameOrderIdMSG(pack.recharge_id);
    // The cost is checked before the lock is taken, so a purchase the player cannot afford leaves
    // the button usable.
    if (this._msgLock.isLock || !DC.chkItemCostEnough(pack.cost)) return;
    this._msgLock.addLock();
    VQPlayerLevelCtrl.ins.getArea2(LevelClaim.Gift, pack.unlock_level, pack.id);
  }

  private turnTo(level: number): void {
    this.curTbl = VQPlayerLevelTbl.getCfg(level);
    // grades is filled by onRefresh alone. Until that has run the search gives -1, and the list
    // stays where it is.
    const at = this.grades.findIndex((row) => row.unlock_level === this.shownLevel);
    if (at >= 0) this.ui.m_list_grade.scrollToView(at);
  }

  private renderGrade(tbl: VQPlayerlevelGiftTbl, cell: GradeCell): void {
    // The state's number serves as the page index, so the order of GiftBuyState and the pages of
    // m_c1 must agree.
    cell.m_c1.selectedIndex = giftState(DC.selfVo, tbl);
    cell.m_name.text = tbl.name;
    cell.m_select.selectedIndex = Number(tbl.unlock_level === this.shownLevel);
    cell.m_red.visible = isWaiting(tbl);
  }

  private showPack(): void {
    const { ui, info, state } = this;
    const title = this.curTbl?.lv_name ?? "";
    ui.m_pack.visible = !!info;
    ui.m_empty.visible = !info;
    if (!info) return;
    const pack = info.areaGiftTbl;
    ui.m_c1.selectedIndex = state;
    ui.m_name.text = pack.name;
    ui.m_zi.text = pack.zi;
    ui.m_lock.setVars({ title });
    const way = isFree(pack) ? "领取" : "购买";
    const most = pack.limitcount;
    // With a limit of 3 and a count of 1, left is 2.
    ui.m_limit.setVars({ title, way, left: most - info.info.count, most });
    ui.m_list_award.setData(pack.reward, (pair, cell) => this.onAwardItemRender(pair, cell));
    ui.m_btn_pay.visible = !!pack.recharge_id;
    ui.m_btn_pay.title = `${VQRechargeTbl.getCfg(pack.recharge_id ?? 0)?.price ?? 0}元`;
    ui.m_btn_buy.visible = !pack.recharge_id;
    ui.m_btn_buy.title = way;
    ui.m_stamp.title = isFree(pack) ? "已领取" : "已售完";
    ui.m_btn_buy.show(pack.cost?.at(0));
  }
}

/**
 * Only a free pack that can be taken now counts as waiting. It earns the red dot, and onEnable
 * scrolls to the first one.
 */
const isWaiting = (tbl: VQPlayerlevelGiftTbl): boolean =>
  isFree(tbl) && giftState(DC.selfVo, tbl) === GiftBuyState.CanBuy;
