/*
 * Shows the player's grade, stars, rank and matches left, and takes him from a tap on the match
 * button into a fight. The state controller drives the search: idle at index 0, then "searching",
 * then "found" once LADDER_BATTLE_MATCH arrives, and endMatch brings it back to idle on failure or
 * after the fight has begun. Beside that a one-second timer counts down to the next free match.
 * Data events lead to refresh, which redraws from DC and LadderMgr and starts the countdown anew.
 */
import { timer } from "../../../../engine";
import { ShopTypeEm } from "../../../message/enums";
import { type Climber, UI_VQLadderMatchView } from "../../../res/ui/VQLadderBattle";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQLadderBattleTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { type PlayerLook, showLocalPlayer, showPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { askPrice } from "../Tips/askPrice";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { LadderMgr } from "./LadderMgr";
import { matchPrice, stepOf } from "./rules";
import { freeMatches, recoverMatches } from "./rules/matches";
import { showStars } from "./stars";

/** So long the two look at each other. */
const GREETING_MS = 1500;
/**
 * Used for the player's own figure and for both figures of a found match, so they stay equal in
 * size.
 */
const HERO_SCALE = 1.15;

/** The foot of the ladder, where the player finds his next opponent. */
export class VQLadderMatchView extends FUIBase<UI_VQLadderMatchView> {
  static override ui = UI_VQLadderMatchView;
  override blockOther = true;

  /** Seconds until the next free match; 0 while all are there. */
  _time = 0;
  /**
   * The stars drawn last. refresh passes them to showStars next to the new number, so that the two
   * can be compared.
   */
  private shownStars = 0;

  private get isMatching(): boolean {
    // Index 0 is the idle page; both "searching" and "found" count as matching.
    return this.ui.m_state.selectedIndex > 0;
  }

  override onAwake(): void {
    const { ui } = this;
    const windows = FGUIManager.ins;
    const showAni = enumWindowAniType.Scale;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The reason is passed as a function, so it can be worked out from the current counts and not
    // from those at the time the page was built.
    offer(this, ui.m_btn_match, () => LadderMgr.inst.whyNoMatch(), this.onMatchClick);
    ui.m_btn_first.onClick(this, this.onFirstRewardClick);
    offer(this, ui.m_btn_buy, () => LadderMgr.inst.whyNoPurchase(), this.onBuyClick);
    ui.m_btn_reward.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQLadderRewardView, { showAni }),
    );
    ui.m_btn_rank.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQLadderRankView, { showAni }),
    );
    ui.m_btn_shop.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQRedeemShopView, { args: [ShopTypeEm.Ladder, true] }),
    );
    ui.m_btn_formation.onClick(this, () => windows.createOrOpenPanel2(UINameConst.VQFormationView));
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_btn_reward.m_red, VQReddotConst.playLadderWeekReward);
    void showLocalPlayer(ui.m_hero, HERO_SCALE);
  }

  override onEnable(): void {
    this.ui.m_state.selectedIndex = 0;
    // Set to the present stars before the first redraw, so opening the page shows no change of
    // stars.
    this.shownStars = stepOf(DC.selfVo.tiantiData.duan_exp)?.dan ?? 0;
    E.ins
      .on(EventName.TIAN_TI_DATA_UPDATE, this, this.refresh)
      .on(EventName.LADDER_BATTLE_DATA_CHANGED, this, this.refresh)
      .on(EventName.LADDER_BATTLE_RANK_CHANGED, this, this.refreshRank)
      .on(EventName.LADDER_BATTLE_MATCH, this, this.onMatched);
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    LadderMgr.inst.askRank();
  }

  protected override redraw(): void {
    // Comes before refresh, because matchesLeft reads the free_count that this brings up to date.
    recoverMatches(DC.selfVo.tiantiData, ServerTime.serverTime);
    this.refresh();
    this.refreshRank();
  }

  private refresh(): void {
    const { ui } = this;
    const { duan_exp, season_end } = DC.selfVo.tiantiData;
    const step = stepOf(duan_exp);
    ui.m_icon.icon = LadderMgr.inst.getLadderGradeIcon(duan_exp, false);
    ui.m_name.text = LadderMgr.inst.getLadderGradeName(duan_exp);
    ui.m_exp.title = `${duan_exp}分`;
    ui.m_time.until(season_end);
    ui.m_free.text = `还能爬 ${LadderMgr.inst.matchesLeft} 场`;
    showStars(ui.m_stars, [step?.dan ?? 0, this.shownStars]);
    // Only after showStars has had the old number; a second refresh with the same points then
    // finds no difference.
    this.shownStars = step?.dan ?? 0;
    this.refreshFirstReward();
    this.startRecovery();
  }

  private refreshRank(): void {
    const { my_rank, top_user_list } = LadderMgr.inst.rank;
    const { win_count, total_count } = DC.selfVo.tiantiData;
    // A rank of 0 means that the player has no place yet.
    const place = my_rank > 0 ? `第${my_rank}名` : "还没上榜";
    const season = `本季 ${win_count}胜/${total_count}场`;
    // Without anybody the ranking may be on its way.
    this.ui.m_rank.text = top_user_list.length > 0 ? `${place} · ${season}` : season;
  }

  private refreshFirstReward(): void {
    const { ui } = this;
    const [canClaim, id] = LadderMgr.inst.getFirstReward();
    // The id is 0 when every gift is taken; without a row for it the name, the rewards and the
    // button are hidden together.
    const row = VQLadderBattleTbl.getCfg(id);
    for (const one of [ui.m_firstName, ui.m_firstRewards, ui.m_btn_first])
      one.visible = row !== undefined;
    if (!row) return;
    ui.m_firstName.text = `初到${LadderMgr.inst.getLadderGradeName(row.duan_exp)}`;
    ui.m_firstRewards.show(row.first_reward);
    // The button is greyed but still answers a tap: onFirstRewardClick then tells the player that
    // he has not got that far.
    ui.m_btn_first.grayed = !canClaim;
    ui.m_btn_first.m_red.visible = canClaim;
  }

  /** A match that comes back while the player looks on is there at once. */
  private startRecovery(): void {
    const { free_count, last_recover_time } = DC.selfVo.tiantiData;
    const { most, each } = freeMatches();
    // Each refresh comes through here, so the old loop is cleared before another starts, and none
    // keeps running once the matches are full.
    timer.clear(this, this.onRecoveryTick);
    const isFull = free_count >= most;
    this.ui.m_recover.visible = !isFull;
    if (isFull) return;
    // Seconds, not milliseconds. With the last recovery at 1000, an interval of 7200 and a server
    // time of 1050, 7150 are left.
    this._time = last_recover_time + each - ServerTime.serverTime;
    this.ui.m_recover.text = `${DateUtil.getHMS_countdown(this._time)}后恢复`;
    timer.loop(1000, this, this.onRecoveryTick);
  }

  /** By the clock: a sleeping device misses ticks. */
  private readonly onRecoveryTick = (): void => {
    const { tiantiData } = DC.selfVo;
    const held = tiantiData.free_count;
    recoverMatches(tiantiData, ServerTime.serverTime);
    // A gained match changes the count on the page and needs the full refresh, which restarts the
    // countdown itself. Otherwise only the countdown is renewed.
    if (tiantiData.free_count > held) this.refresh();
    else this.startRecovery();
  };

  onMatchClick(): void {
    // A second tap during a search would send another request. The settlement calls this method as
    // well, so the check belongs here and not only on the button.
    if (this.isMatching) return;
    E.ins.event(EventName.VQ_CLICK_LADDER_MATCH_BTN);
    const { ui } = this;
    ui.m_state.selectedPage = "searching";
    ui.m_words.text = "正往上喊人……";
    showClimber(ui.m_own, DC.selfVo, DC.selfVo.tiantiData);
    // Hidden until onMatched fills it, or the opponent of the previous search would still stand
    // there.
    ui.m_rival.visible = false;
    LadderMgr.inst.match(this, this.endMatch);
  }

  private onBuyClick(): void {
    const price = matchPrice(DC.selfVo.tiantiData);
    const cost: ItemPair | undefined = price === undefined ? undefined : ["GOLD", price];
    // The price shown is for the question only; buyCount works it out once more when the player
    // agrees.
    askPrice(cost, "多爬一场", WarnLayerEm.LadderMatch, () => LadderMgr.inst.buyCount());
  }

  private onMatched(): void {
    const { ui } = this;
    // An answer that comes after the search has ended must not start a fight.
    if (!this.isMatching) return;
    // What is left of the message after taking out tar_user includes duan_exp, which showClimber
    // needs for the grade.
    const { tar_user, ...standing } = LadderMgr.inst.fightPlayer;
    ui.m_state.selectedPage = "found";
    ui.m_words.text = "请多指教";
    ui.m_rival.visible = true;
    showClimber(ui.m_rival, tar_user, standing, true);
    ui.m_t_found.play();
    // The fight covers this page, and it is at rest when the player is back.
    const rest = () => timer.once(GREETING_MS, this, this.endMatch);
    // The greeting is shown first, then the fight is requested. If it is refused outright the page
    // goes idle at once; if it begins, rest waits another 1500 ms so that the change happens out
    // of sight.
    timer.once(GREETING_MS, this, () => {
      if (!LadderMgr.inst.fight(this, this.endMatch, rest)) this.endMatch();
    });
  }

  /**
   * An arrow field, because it is handed over as a bare callback and must keep its own view as
   * "this".
   */
  private readonly endMatch = (): void => {
    this.ui.m_state.selectedIndex = 0;
  };

  private onFirstRewardClick(): void {
    const [canClaim, id] = LadderMgr.inst.getFirstReward();
    if (canClaim) LadderMgr.inst.claimFirst(id);
    else FloatEffect.upItems("还没打到这一段");
  }
}

/**
 * Fills one side of the meeting. The texts and the icon are set at once, while the figures follow
 * when showPlayer has finished.
 */
function showClimber(
  cell: Climber,
  player: PlayerLook & { nickname: string; combatPower: number },
  { duan_exp }: { duan_exp: number },
  looksBack = false,
): void {
  void showPlayer(cell.m_pos, player, HERO_SCALE).then((figures) => {
    // Turning the sign mirrors the figure without changing its size, and it can only be done once
    // the figures exist.
    if (looksBack) for (const figure of figures) figure.scaleX = -figure.scaleX;
  });
  cell.m_name.text = player.nickname;
  cell.m_icon.icon = LadderMgr.inst.getLadderGradeIcon(duan_exp);
  cell.m_grade.text = LadderMgr.inst.getLadderGradeName(duan_exp);
  cell.m_detail.text = `战力 ${StringUtils.convertNum(player.combatPower)}`;
}
