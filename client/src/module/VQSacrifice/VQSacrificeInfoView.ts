/*
 * Shows the levels of the chosen sacrifice and, for the selected one, what is new, all that it can
 * bring and the odds. Levels count from 1 and `_selectedIndex` from 0, so level n sits at n - 1
 * and index `_lv` is the first locked one. Opening or clicking sets the index, and then
 * `drawLevels` and `_refreshContent` paint from it; a level gained meanwhile comes in through
 * `redraw`.
 */
import { UI_VQSacrificeInfoView, type YieldCell } from "../../../res/ui/VQSacrifice";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type ItemPair,
  VQAntiqueSacrificeRateshowTbl,
  type VQAntiqueSacrificeUpgradeTbl,
  VQItemTbl,
  VQLingBaoTbl,
} from "../../tbl";
import { dayNumber, SECONDS_PER_HOUR } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { openTips } from "../VQLingBao/lingbaoLook";
import { VQLingBaoMgr } from "../VQLingBao/VQLingBaoMgr";
import { lingbaoQuality, YIELDS } from "./rules";
import { VQSacrificeHelper } from "./VQSacrificeHelper";

const TITLES: Record<(typeof YIELDS)[number], string> = {
  lingbao_s: "珍品灵宝",
  lingbao_a: "优品灵宝",
  lingbao_b: "良品灵宝",
  lingbao_chips: "灵宝碎片",
};

interface Yields {
  title: string;
  arr: ItemPair[];
  probability: number;
  quality: number;
}

/** The levels of the sacrifice, what each can bring, and how likely. */
export class VQSacrificeInfoView extends FUIBase<UI_VQSacrificeInfoView> {
  static override ui = UI_VQSacrificeInfoView;
  protected override readonly follows = [EventName.VQ_SACRIFICE_REFRESH_LV];

  _lv = 0;
  _selectedIndex = -1;
  private levels: VQAntiqueSacrificeUpgradeTbl[] = [];
  /**
   * Keyed by level alone, so the lists belong to one type; they are dropped when the view is
   * destroyed.
   */
  private readonly yields = new Map<number, Yields[]>();

  override onAwake(): void {
    this.ui.m_list_lv.onClickItem(this, (_, index) => this._onClickItem(index));
  }

  override onEnable(): void {
    this._refresh();
  }

  override onDestroy(): void {
    if (VQSacrificeHelper.newLingBao) {
      // Marked before the event goes out, so that listeners already find the news gone.
      VQSacrificeHelper.markNewsSeen();
      E.ins.event(EventName.VQ_SACRIFICE_REFRESH_LV);
    }
    this.yields.clear();
  }

  _refresh(): void {
    this.readLevels();
    // Opens on the player's own level: level 4 selects index 3. At level 0 the first level is
    // selected, though it is still locked.
    this._selectedIndex = Math.max(this._lv - 1, 0);
    this.drawLevels(false);
    this._refreshContent();
  }

  /** What a level brings that comes meanwhile is to be seen, for the view's end marks it as seen. */
  protected override redraw(): void {
    const before = this._lv;
    this.readLevels();
    // Only a rise moves the selection; on other redraws the player stays at the level being looked
    // at.
    if (this._lv > before) this._selectedIndex = this._lv - 1;
    this.drawLevels(true);
    this._refreshContent();
  }

  private readLevels(): void {
    const { type, data } = VQSacrificeHelper;
    this.levels = VQSacrificeHelper.getUpgradeArr(type);
    // Held to the number of rows, so that `_lv - 1` points at an existing level whenever `_lv` is
    // above 0.
    this._lv = Math.min(data.lv, this.levels.length);
  }

  /** One level ahead can be looked at. */
  _onClickItem(index: number): void {
    if (index === this._selectedIndex) return;
    // At level 3 the indices 0 to 3 can be chosen. Index 4 is refused, and the text names level 4,
    // from which it can be.
    if (index > this._lv || (this._lv === 0 && index > 0))
      return FloatEffect.upItems(`祭祀等级提升至${index}级后可查看`);
    this._selectedIndex = index;
    this.drawLevels(true);
    this._refreshContent();
  }

  _getLingBaoArr(lv: number): Yields[] {
    const held = this.yields.get(lv);
    if (held) return held;
    const { type } = VQSacrificeHelper;
    const row = VQSacrificeHelper.getUpgradeCfg(type, lv);
    // The rates run the other way round from `YIELDS`: the table's last row belongs to the first
    // list. `toReversed` gives a copy, so the table keeps its order.
    const rates = (VQAntiqueSacrificeRateshowTbl.dataByType[type] ?? []).toReversed();
    // Not put into the map, so a missing level is looked up again the next time.
    if (!row) return [];
    const made = YIELDS.map((list, at): Yields => {
      // Copied because the sort below works in place and would otherwise reorder the table's own
      // list.
      const arr = [...row[list]];
      const qualityOf = ([id]: ItemPair) => VQItemTbl.getCfg(Number(id))?.quality ?? 0;
      // Fragments are put in order of quality, the highest first; the other lists keep the table's
      // order.
      if (list === "lingbao_chips") arr.sort((a, b) => qualityOf(b) - qualityOf(a));
      return {
        title: TITLES[list],
        arr,
        probability: Number(rates.at(at)?.rate_show ?? 0),
        quality: rates.at(at)?.qua ?? 0,
      };
    });
    this.yields.set(lv, made);
    return made;
  }

  _renderLingBaoItem(index: number, item: YieldCell): void {
    const [id, quality] = this.news[index];
    const { ins } = VQLingBaoMgr;
    // The cell's own tip is switched off because the click below opens the lingbao's.
    item.m_item.showTips = false;
    item.m_item.setData(id);
    item.m_item.m_icon.url = ins.getIcon(id);
    item.m_item.m_bg.icon = ins.getQualityFrame(quality);
    item.m_name.text = ItemMgr.getItemName(id);
    // The mark means that the player has not looked yet, whereas the list shows what sets this
    // level apart from the one before, and so stays the same once the mark has gone.
    item.m_new.visible = VQSacrificeHelper.newLingBaoIdArr.includes(id);
    item.m_item.setClick(() => this._showTips(id));
  }

  /** What the chosen level brings that the one before does not. */
  private get news(): [id: number, quality: number][] {
    const { type } = VQSacrificeHelper;
    const lv = this._selectedIndex + 1;
    // Index 2 compares level 3 with level 2. For the first level, if there is no row for level 0,
    // everything counts as new.
    const before = VQSacrificeHelper.lingbaoOf(type, lv - 1);
    return VQSacrificeHelper.lingbaoOf(type, lv)
      .filter((id) => !before.includes(id))
      .map((id) => [id, lingbaoQuality(id)]);
  }

  private drawLevels(isAnimated: boolean): void {
    const { m_list_lv: list } = this.ui;
    list.setData(this.levels, (row, cell, index) => {
      const { library_lv, role_grade, sever_day } = row;
      cell.m_title.text = `${row.level}级`;
      cell.m_cond0.text = `等级 ${role_grade}`;
      cell.m_cond1.text = library_lv > 0 ? `图鉴 ${library_lv}级` : "图鉴 不限";
      cell.m_cond2.text = `开服 ${sever_day}天`;
      cell.m_here.visible = index === this._lv - 1;
      // Being chosen goes before being locked: at level 3, index 3 reads as locked until it is
      // clicked and as chosen afterwards.
      cell.m_state.selectedPage =
        index === this._selectedIndex ? "chosen" : index >= this._lv ? "locked" : "open";
    });
    const { _selectedIndex: chosen } = this;
    list.leadTo(Math.max(0, chosen - 1), chosen, isAnimated, true);
  }

  private _refreshContent(): void {
    const { ui, news } = this;
    const row = this.levels.at(this._selectedIndex);
    // A locked level still shows its yields; in addition it gets the conditions that are lacking.
    const isLocked = this._selectedIndex >= this._lv;
    ui.m_locked.visible = isLocked;
    if (row && isLocked) ui.m_lack.text = lackOf(row);
    ui.m_news.visible = news.length > 0;
    ui.m_list_new.setData(news, (_, cell, index) => this._renderLingBaoItem(index, cell));
    ui.m_list.setData(this._getLingBaoArr(this._selectedIndex + 1), (yields, cell) => {
      cell.m_title.text = yields.title;
      cell.m_odds.text = `${yields.probability}%`;
      cell.m_quality.quality = yields.quality;
      cell.m_list.setData(yields.arr, ([id, count], one) => {
        const lingbao = VQLingBaoTbl.getCfg(Number(id));
        one.m_item.showTips = !lingbao;
        // A whole lingbao is shown as one, whatever its count, and opens its own tips on a click.
        // Fragments keep their count and the cell's tip, and the click does nothing.
        one.m_item.setData(id, lingbao ? 1 : count);
        one.m_item.setClick(() => lingbao && this._showTips(lingbao.id));
        if (lingbao)
          one.m_item.m_bg.icon = VQLingBaoMgr.ins.getQualityFrame(lingbaoQuality(lingbao.id));
        // Its heading tells already that these are fragments.
        one.m_name.text = VQLingBaoTbl.getCfgByFragId(Number(id))?.name ?? ItemMgr.getItemName(id);
        one.m_new.visible = VQSacrificeHelper.newLingBaoIdArr.includes(Number(id));
      });
    });
  }

  private _showTips(id: number): void {
    openTips({ cfgId: id, starLv: VQLingBaoTbl.getCfg(id)?.starLv ?? 0, showBtns: false });
  }
}

/** Which of its conditions are still to be met. */
function lackOf({ library_lv, role_grade, sever_day }: VQAntiqueSacrificeUpgradeTbl): string {
  // Each condition gives a text or false, and the false ones are dropped before joining, so no
  // stray commas remain. Grade 40 where 50 is needed gives 等级到50（现在40）; with everything met the
  // result is empty.
  const { shipGrade, lingbaobattleData, svrOpenTime } = DC.selfVo;
  // The hour of the daily reset is handed over in seconds.
  const day = dayNumber(svrOpenTime, ServerTime.serverTime, DateUtil.resetHour * SECONDS_PER_HOUR);
  return [
    shipGrade < role_grade && `等级到${role_grade}（现在${shipGrade}）`,
    lingbaobattleData.tujianLv < library_lv &&
      `灵宝图鉴到${library_lv}级（现在${lingbaobattleData.tujianLv}）`,
    day < sever_day && `开服第${sever_day}天`,
  ]
    .filter(Boolean)
    .join("，");
}
