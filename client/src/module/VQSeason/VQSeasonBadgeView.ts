/*
 * Shows the medals of the current season as a row of items, with the details of the one picked in
 * the tab below. Each refresh loads the season's medal rows and the player's record, then repaints
 * the items, the details and the red dots from them. The details set the form of the button, and a
 * tap acts on that form: it claims a due medal or leads to where progress is made. Row order, tab
 * index and item number must agree, since all three are used as the same index.
 */
import { type Badge, UI_VQSeasonBadgeView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { SeasonAction } from "../../../message/enums";
import type { OneMedalData } from "../../../message/vq/VQSeasonMsg";
import { DC } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import { VQSeasonMedalTbl } from "../../tbl";
import { leadTo } from "../jump/leadTo";
import { PurchaseForm, type VQPurchaseButton } from "../kit/VQPurchaseButton";
import { medalProgress } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";
import { RulePage } from "./VQSeasonRuleAllData";

const REACHED = "#ffffff";
const UNREACHED = "#9E9E9F";
/** An unreached medal is dull, but whole. */
const DARKENED = 0.9;

/** The season's medals on their wall, with the chosen one below. */
export class VQSeasonBadgeView extends SeasonView<UI_VQSeasonBadgeView> {
  static override ui = UI_VQSeasonBadgeView;
  override blockOther = true;
  protected override readonly rulePage = RulePage.Medal;
  protected override readonly title = "赛季勋章";

  private rows: VQSeasonMedalTbl[] = [];
  /**
   * Undefined for a season without a record; then no medal is drawn as reached or can be claimed.
   */
  private medals: OneMedalData | undefined;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_tab.onChanged(this, this._refreshContent);
  }

  _refresh(isFirst = false): void {
    this.rows = VQSeasonMedalTbl.getArrBySeasonId(this.seasonId);
    // Whoever has skipped the season has no record of it.
    this.medals = DC.selfVo.seasonData.medal.dataDic[this.seasonId];
    if (this.rows.length === 0) return;
    const due = this.rows.findIndex((row) => this.isDue(row));
    // Only a season's first drawing moves the tab, so later data does not pull the player away
    // from the medal being read. Neither -1, for none due, nor 0 needs a move here.
    if (isFirst && due > 0) this.ui.m_tab.selectedIndex = due;
    this._refreshItemsStatus();
    this._refreshContent();
    this._refreshReddot();
  }

  _refreshItemsStatus(): void {
    this.eachItem((item, row) => {
      item.m_icon.url = `dynamic/icon/VQdropIcon/${row.icon}.png`;
      item.m_title.text = row.icon;
      // Progress is measured on the medal data as a whole, not on this season's record, so the
      // record has to be checked separately.
      this._setBadgeItemStatus(item, this.medals !== undefined && this.isReached(row));
    });
  }

  _setBadgeItemStatus(item: Badge, isReached: boolean): void {
    item.m_c1.selectedIndex = Number(isReached);
    item.m_icon.set({ grayed: !isReached, alpha: isReached ? 1 : DARKENED });
    item.m_title.color = isReached ? REACHED : UNREACHED;
  }

  _refreshReddot(): void {
    this.eachItem((item, row) => (item.m_red.visible = this.isDue(row)));
  }

  _refreshContent(): void {
    const { ui } = this;
    const row = this.rows.at(ui.m_tab.selectedIndex);
    if (!row) return;
    const [have, need] = this._getProgress(row.type, row.condition);
    // Claimed medals are listed by their type, while the claim message names the row's id. The two
    // must not be swapped.
    const isClaimed = this.medals?.getArr.includes(row.type) ?? false;
    const isDue = this.isDue(row);
    ui.m_title.text = row.icon;
    ui.m_desc.text = row.desc;
    // The bar stops at full: 12 of 10 is drawn as 10 of 10.
    ui.m_bar.set({ max: need, value: Math.min(have, need) });
    ui.m_list.show(row.reward, { claimed: isClaimed });
    const form = isDue ? PurchaseForm.Receive : PurchaseForm.Goto;
    // Received wins over both other forms, since a claimed medal is still a reached one.
    ui.m_btn.setType(isClaimed ? PurchaseForm.Received : form);
    ui.m_btn.setRedVisible(isDue);
    offer(
      this,
      ui.m_btn,
      () => (isClaimed || isDue ? undefined : this.whyNoWay(row.jump)),
      () => this._onClickBtn(ui.m_btn, row),
    );
  }

  /**
   * Relies on the form that the last _refreshContent gave the button. Received passes the first
   * test and stops at the second, so a tap on it does nothing.
   */
  _onClickBtn({ form }: VQPurchaseButton, { id, jump, desc }: VQSeasonMedalTbl): void {
    if (form === PurchaseForm.Goto) return leadTo(jump, desc);
    if (form !== PurchaseForm.Receive || this._msgLock.isLock) return;
    this._msgLock.addLock();
    VQSeasonNet.sendMsg(eCmdType.season_medal, [SeasonAction.Claim, id]);
  }

  _getProgress(type: number, condition: number): [current: number, target: number] {
    return medalProgress(DC.selfVo.seasonData.medal, type, condition);
  }

  private isReached({ type, condition }: VQSeasonMedalTbl): boolean {
    const [have, need] = this._getProgress(type, condition);
    return have >= need;
  }

  /**
   * Due means recorded, reached and not yet claimed. The same test drives the first tab, the red
   * dots and the Receive form, so they cannot disagree.
   */
  private isDue(row: VQSeasonMedalTbl): boolean {
    return (
      this.medals !== undefined && this.isReached(row) && !this.medals.getArr.includes(row.type)
    );
  }

  /** The page has six places. */
  private eachItem(show: (item: Badge, row: VQSeasonMedalTbl) => unknown): void {
    this.rows.forEach((row, index) => {
      // A row with no item of its number is passed over.
      const item = this.ui.getChild(`m_item${index}`) as Badge | undefined;
      if (item) show(item, row);
    });
  }
}
