/*
 * Draws one entry for each ranking that the table marks to be shown. Opening it hooks up the
 * events, draws what is known by then and asks the server, first for the player's own places and
 * then for the first of each ranking. The replies come back as events, and each ends in render,
 * which draws the whole list again from VQRankCtrl's ownerArr and userArr. The guild's place is
 * kept in the view itself, as it comes with its event.
 */
import { timer } from "../../../../../engine";
import { eRankType, FunctionOpenType } from "../../../../message/enums";
import { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { type RankEntry, UI_VQRankMainView } from "../../../../res/ui/VQRanking";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQRankTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showLogo } from "../../VQGuild/view/showLogo";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { VQRankCtrl } from "../VQRankCtrl";

/**
 * The wait before the first entry and between two: ten of them are in after about half a second
 * (10 × 51 = 510 ms).
 */
const ENTRANCE_MS = 51;

/** The hall of the rankings, each with its first place. */
export class VQRankMainView extends FUIBase<UI_VQRankMainView> {
  static override ui = UI_VQRankMainView;
  override blockOther = true;

  /**
   * Filtered once. The list is filled in this order, and the index of a tapped entry is looked up
   * here, so the two must not drift apart.
   */
  private readonly rankings = VQRankTbl.getAllCfg().filter(({ show }) => show > 0);
  /** 0 is none; nothing until the server has told it. */
  private guildPlace: number | undefined;
  /** The entry that comes in next. */
  private aniIndex = 0;

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_world.onClick(this, this.openWorld);
    ui.m_list.onClickItem(this, (_, index) =>
      E.ins.event(EventName.VQ_OPEN_RANK_LIST_VIEW, [this.rankings[index].id]),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_RANK_DATA_CHANGE, this, this.render)
      .on(EventName.VQ_RANK_DATA_CHANGE_GUILD, this, (_, place) => {
        // The event counts from 0: 0 becomes place 1, and -1 becomes the 0 that means none.
        this.guildPlace = place + 1;
        this.render();
      })
      .on(EventName.VQ_RANK_SELF_DATA_CHANGE, this, this.render)
      .on(EventName.VQ_RANK_REWARD_DATA_CHANGE, this, this.render);
    this.redraw();
    // Comes after redraw, because it is setData in render that fills the list. renderEntry does
    // not set alpha; that is left to playEntrance.
    for (const cell of this.ui.m_list.cells) cell.alpha = 0;
    timer.once(ENTRANCE_MS, this, this.playEntrance);
  }

  protected override redraw(): void {
    this.render();
    // His own places first: they make the server look at everybody.
    VQRankCtrl.GetRankDataSelfC2GS(this.rankings.map(({ id }) => id));
    VQRankCtrl.getAllFirstRank();
  }

  private render(): void {
    this.ui.m_list.setData(this.rankings, (row, cell) => this.renderEntry(row, cell));
  }

  /**
   * Tells three cases apart: a player is a OneRankInfo, anything else that is there is taken for a
   * guild, whose logo replaces the head, and with nobody the head stays on its empty page.
   */
  private renderEntry({ id, name, showTabIcon, valDesc }: VQRankTbl, cell: RankEntry): void {
    const [place] = VQRankCtrl.ownerArr[id] ?? [];
    // The first of whom he has heard at his login may be he himself: nobody else was there yet.
    const isKnown = place !== undefined || id === eRankType.SLGPowerRank;
    const first = isKnown ? VQRankCtrl.userArr[id] : undefined;
    cell.m_title.text = name;
    cell.m_icon.icon = `ui://VQRanking/${showTabIcon}`;
    cell.m_own.text =
      id === eRankType.SLGPowerRank ? this.guildWords() : wordsOf(place, "我在", "我还没上榜");
    const isPlayer = first instanceof OneRankInfo;
    cell.m_head.m_c2.selectedPage = isPlayer ? "head" : "empty";
    if (isPlayer) cell.m_head.setOtherHead(first.headIcon, first.cLv, 0, 0, first.sex);
    const guild = isPlayer ? undefined : first;
    cell.m_head.visible = guild === undefined;
    cell.m_logo.visible = guild !== undefined;
    if (guild) showLogo(cell.m_logo, guild.fFlagStr);
    // Blank until the place is known, so that no vacancy is announced too early.
    const none = isKnown ? "虚位以待" : "";
    cell.m_name.text = isPlayer ? first.nickname : (guild?.fName ?? none);
    const value = first ? VQRankCtrl.getValue(id) : 0;
    cell.m_value.text = value > 0 ? `${valDesc} ${StringUtils.convertNum(value)}` : "";
    VQReddotManager.ins.bindReddot(cell.m_red, VQReddotConst[`${VQReddotConst.rank}${id}`]);
  }

  private guildWords(): string {
    if (!VQGuildMgr.ins.inGuild) return "我还没有团";
    return wordsOf(this.guildPlace, "我们团在", "我们团还没上榜");
  }

  /**
   * Shows one entry and sets the timer for the next. The first index past the last cell ends the
   * chain, at once if the list is empty.
   */
  private playEntrance(): void {
    const cell = this.ui.m_list.cells[this.aniIndex++];
    if (!cell) return;
    cell.alpha = 1;
    cell.m_t0.play();
    timer.once(ENTRANCE_MS, this, this.playEntrance);
  }

  private openWorld(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.ExploreLand, true)) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWRankListView, {
      args: eRankType.worldRank_54,
      showAni: enumWindowAniType.Scale,
    });
  }
}

/** Nobody is told that he has no place before the server has looked. */
function wordsOf(place: number | undefined, whose: string, unranked: string): string {
  // With place 3 and "我在" the result is "我在第 3 名"; with 0 it is the unranked text.
  if (place === undefined) return "";
  return place > 0 ? `${whose}第 ${place} 名` : unranked;
}
