/*
 * Shows one gate for each land whose show day has come, and leads from an open gate into that
 * land. A refresh builds the list of land and depth pairs, and each cell is then drawn from its
 * pair. The cell's day and level pages are the shared state: drawing writes them, and the
 * countdown, the badge and the tap read them back. While a gate waits for its day, a one-second
 * loop counts down and turns the day page itself once the time is up.
 */
import { timer } from "../../../../engine";
import { type LandGate, UI_VQTeamPlayMenuView } from "../../../res/ui/VQTeamTreasure";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureMainTbl, VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { hasReward } from "./rewards";
import { VQTeamTreasure } from "./VQTeamTreasure";

/**
 * The difficulty is the land's lowest depth, since that row decides when the land is shown and
 * when its gate opens.
 */
type Entry = readonly [land: number, difficulty: number];

/** The road with the gates of all lands. */
export class VQTeamPlayMenuView extends FUIBase<UI_VQTeamPlayMenuView> {
  static override ui = UI_VQTeamPlayMenuView;

  /**
   * Kept in the order of the list's cells, because the countdown finds the entry of a cell by its
   * index.
   */
  private entries: Entry[] = [];

  override onAwake(): void {
    this.ui.m_btn_buy.onClick(this, this.onBuyClick);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET, this, this.refresh)
      .on(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED, this, this.refresh)
      .on(EventName.VQ_TEAM_DOUBLE_NUM_CHANGED, this, this.refresh)
      .on(EventName.VQ_TEAM_TICKETS_NUM_CHANGED, this, this.refreshTickets);
    timer.loop(1000, this, this.updateTimes);
    // The gates follow the main line, which goes on meanwhile.
    VQTeamCtrl.rTeamHistory();
    VQTeamCtrl.rTeamLingjingRankNum();
    // Draws at once from the data already held, without awaiting the two requests.
    this.refresh();
  }

  refresh(): void {
    this.entries = VQTeamTreasure.lands
      .map((land): Entry => [land, new VQTeamTreasure(land).minDiff])
      .filter(([land, difficulty]) => new VQTeamTreasure(land, difficulty).CondShowKFDay());
    this.ui.m_list.setData(this.entries, (entry, cell) => this.renderEntry(entry, cell));
    this.refreshTickets();
  }

  refreshTickets(): void {
    const { joinCount_max: max, buy_ticket: prices } = VQTeamTreasureSetTbl.getCfg(1)!;
    const have = VQTeamCtrl.getTicketsRealNum();
    // Both must hold: no ticket in hand, and as many bought as there are prices. With three
    // prices, 0 tickets and 3 bought hide the button, while 0 tickets and 2 bought leave it.
    const isUsedUp = have === 0 && VQTeamCtrl.getTicketRealBuyNum() >= prices.length;
    this.ui.m_txt_ticket.setVars({ have, max });
    this.ui.m_times.selectedIndex = isUsedUp ? 0 : 1;
    this.ui.m_btn_buy.visible = !isUsedUp;
  }

  private renderEntry([land, difficulty]: Entry, cell: LandGate): void {
    const rules = new VQTeamTreasure(land, difficulty);
    const row = VQTeamTreasureTbl.getCfg(land, difficulty)!;
    cell.m_icon.url = `dynamic/ui/VQTeam/${row.menu_icon}`;
    cell.m_name.title = row.name.split("·")[0];
    // Both pages must be set before the last two calls below, which decide by them instead of
    // asking the rules again.
    cell.m_dayGate.selectedIndex = Number(rules.CondKFDay());
    cell.m_levelGate.selectedIndex = Number(rules.CondMainLevelPass());
    cell.m_gate.setVars({
      name: VQTeamTreasureMainTbl.getCfg(row.unlock_condition)?.name2 ?? "",
    });
    cell.setClick(() => this.onEntryClick(land, cell));
    this.updateTime([land, difficulty], cell);
    this.refreshState(land, cell);
  }

  private refreshState(land: number, cell: LandGate): void {
    const isOpen = cell.m_dayGate.selectedIndex === 1 && cell.m_levelGate.selectedIndex === 1;
    // The badge is for the depth that the player would begin with, not for the lowest one in the
    // entry. It goes away when that moves on to a depth where he has no score yet.
    const rules = new VQTeamTreasure(land);
    rules.setDifficulty(rules.getSelectDiff());
    const hasGrade = isOpen && rules.myScore > 0;
    cell.m_isOpen.selectedIndex = Number(isOpen);
    cell.m_hasGrade.selectedIndex = Number(hasGrade);
    cell.m_grade.m_c1.selectedIndex = hasGrade ? rules.getScoreIndex(rules.myScore) : 0;
    cell.m_red.visible = isOpen && hasReward(land);
  }

  private updateTimes(): void {
    this.ui.m_list.cells.forEach((cell, at) => {
      if (cell.m_dayGate.selectedIndex === 0) this.updateTime(this.entries[at], cell);
    });
  }

  private updateTime([land, difficulty]: Entry, cell: LandGate): void {
    if (cell.m_dayGate.selectedIndex === 1) return;
    const { unlock_day } = VQTeamTreasureTbl.getCfg(land, difficulty)!;
    const left = DateUtil.getKFDaysTime(unlock_day) - ServerTime.serverTime;
    // At exactly 0 the countdown is still shown. The first value below 0 turns the page, and the
    // badge and red dot must then be worked out anew, because they depend on the gate being open.
    if (left >= 0)
      return void (cell.m_time.text = DateUtil.getDHMS_countdown(left, "d天h小时m分s秒"));
    cell.m_dayGate.selectedIndex = 1;
    this.refreshState(land, cell);
  }

  private onEntryClick(land: number, { m_isOpen }: LandGate): void {
    SoundUtils.ins.playClick();
    // A closed gate still gives the click sound, but opens nothing.
    if (m_isOpen.selectedIndex === 1)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMainView, { args: land });
  }

  /** All lands take the same tickets. */
  private onBuyClick(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamTicketBuyView, {
      args: this.entries[0],
      showAni: enumWindowAniType.Scale,
    });
  }
}
