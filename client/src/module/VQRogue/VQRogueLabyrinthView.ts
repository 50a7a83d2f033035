/*
 * Shows how the player stands with the labyrinth and lets him enter, go on, give up or claim score
 * rewards. What it shows is read anew from the run record, the first settings row and his items,
 * so a message about the run needs only a refresh. The way in goes through whyNoRun, then the
 * price, then enter, which starts the scene directly or by way of JumpView. The count of possible
 * runs holds free and paid ones together, and compassRuns tells them apart.
 */
import { eCmdType } from "../../../message/commands";
import { eRankType, PlayType, ShopTypeEm } from "../../../message/enums";
import { VQ_RogueEnd_Msg } from "../../../message/vq/VQRogueMsg";
import { type ScoreItem, UI_VQRogueLabyrinthView } from "../../../res/ui/VQRogue";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQRogueScoreRewardTbl, VQRogueSystemSettingTbl } from "../../tbl";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { FakeRogueMgr } from "../fakeWorld/mgr/FakeRogueMgr";
import { tricks } from "../fakeWorld/scope";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { askPrice } from "../Tips/askPrice";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

/** Before the labyrinth: the day's runs, what a run has gathered, and the week's score. */
export class VQRogueLabyrinthView extends FUIBase<UI_VQRogueLabyrinthView> {
  static override ui = UI_VQRogueLabyrinthView;
  override blockOther = true;

  private scoreSlots: ScoreItem[] = [];

  refresh(): void {
    this.initPreviewRewardAndEnterInfo();
    const { ui } = this;
    const { score, scoreRewards } = DC.selfVo.vq_rogueData;
    ui.m_score.setVars({ score });
    // Emptied before the list is filled, or slots from the last refresh would pile up in it.
    this.scoreSlots = [];
    ui.m_list_score.setData(VQRogueScoreRewardTbl.rows, (cfg, item) => {
      this.scoreSlots.push(item);
      const isRecord = scoreRewards.includes(cfg.id);
      this.setOneScoreRewardItem(item, cfg, score >= cfg.score, isRecord);
    });
    // The first reward not yet claimed, reached or not; -1 once all are claimed.
    const next = VQRogueScoreRewardTbl.rows.findIndex(({ id }) => !scoreRewards.includes(id));
    ui.m_list_score.leadTo(next, this);
  }

  initPreviewRewardAndEnterInfo(): void {
    const { ui } = this;
    const { isEnd, canFightCount, rewardsRecord } = DC.selfVo.vq_rogueData;
    const { rewardPreview = [], dailyCount = 0 } = VQRogueSystemSettingTbl.getCfg(1) ?? {};
    const gathered = ItemMgr.getItemArr(rewardsRecord, true);
    ui.m_list_preview.show(rewardPreview);
    // Page 1 while a run is open, page 0 before a new one.
    ui.m_state.selectedIndex = Number(!isEnd);
    const bought = compassRuns();
    const more = bought > 0 ? `，罗盘够再进 ${bought} 次` : "";
    // With a count of 3 and compasses for 2 runs, 3 - 2 = 1 free run is shown, and the 2 are named
    // after it. The lower bound keeps the number from going negative when items and count
    // disagree.
    ui.m_count.title = `今日还能进 ${Math.max(0, canFightCount - bought)}/${dailyCount} 次${more}`;
    ui.m_hasCount.selectedIndex = Number(canFightCount > 0);
    ui.m_foundTitle.text = isEnd ? "里头能找到的" : "这一趟捡到的";
    if (!isEnd) ui.m_list_end.show(gathered);
    ui.m_nothing.visible = gathered.length === 0;
    ui.m_btn_enter.title = isEnd ? "推门进去" : "接着走";
  }

  /**
   * The slot's pages are 0 for not reached, 1 for due and 2 for claimed; claimed wins over
   * reached. Only the first entry of the reward is shown.
   */
  setOneScoreRewardItem(
    item: ScoreItem,
    cfg: VQRogueScoreRewardTbl,
    isCanDraw: boolean,
    isRecord: boolean,
  ): void {
    const [[key, count]] = cfg.reward;
    const isDue = isCanDraw && !isRecord;
    item.m_title.text = String(cfg.score);
    item.m_item.setData(key, count);
    item.m_item.m_state.selectedPage = isRecord ? "claimed" : "normal";
    // While the reward is due the item takes no touch of its own, so that the tap goes to the
    // slot, which claims.
    item.m_item.touchable = !isDue;
    item.m_state.selectedIndex = isRecord ? 2 : Number(isCanDraw);
    item.setClick(() => isDue && this.onClickDrawScoreReward());
  }

  /** A second tap finds no slot that listens. They listen again once the answer is there. */
  onClickDrawScoreReward(): void {
    for (const slot of this.scoreSlots) slot.setClick(() => {});
    // The answer may come after the door was closed, and then there is nothing left to draw.
    const onFailed = () => this.destroyed || this.refresh();
    // The request names no reward: one answer settles all that are reached.
    ask(this, eCmdType.rogueScoreReward, { onFailed }, () => this.refresh());
  }

  /** Beyond the day's free runs each takes a compass. */
  onClickEnter(): void {
    // The run that he has just given up does not go on.
    if (isAsking(this, eCmdType.rogueGiveUp)) return;
    const { cost = [] } = VQRogueSystemSettingTbl.getCfg(1) ?? {};
    const { isEnd, canFightCount } = DC.selfVo.vq_rogueData;
    // An open run costs nothing to go on with. Otherwise a free one is left only if the count
    // exceeds the paid runs: with 2 compasses at one each, a count of 3 is free, while a count of
    // 2 asks the price.
    const isFree = !isEnd || canFightCount > compassRuns();
    askPrice(isFree ? undefined : cost[0], "再进一趟", WarnLayerEm.RogueRun, () => this.enter());
  }

  /**
   * Gives the reason against entering, or undefined if there is none. The day's count matters only
   * for a new run; an open one may go on at zero.
   */
  private whyNoRun(): string | undefined {
    const { isEnd, canFightCount } = DC.selfVo.vq_rogueData;
    return isEnd && canFightCount <= 0 ? "今天打完了" : JumpView.whyNoScene();
  }

  /** A new run opens with the server's answer. Until then he stands at its door, and not in his chapter. */
  private enter(): void {
    const { startLevel = 0 } = VQRogueSystemSettingTbl.getCfg(1) ?? {};
    FakeRogueMgr.ins.noteWayBack();
    const enter = () => tricks().enterRogue(startLevel);
    // Whoever comes from the guild's world has to leave it first: his page takes the scene.
    const staysHere =
      DC.selfVo.vq_rogueData.isEnd && !tricks().checkType(FakeTricksTypeEm.GuildTinyWorld);
    // The direct way does not pass through enterScene, so leave to enter is asked for here.
    if (!staysHere) JumpView.enterScene(enter);
    else if (JumpView.mayEnterScene()) enter();
  }

  onClickGiveUp(): void {
    // No callback is given: the door is drawn again by the listener for the run's end set in
    // onEnable.
    askToConfirm("放弃这一趟？捡到的东西都归你，路得下回从头走。", () =>
      ask(this, eCmdType.rogueGiveUp, {}),
    );
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The button is grey as long as whyNoRun gives a reason.
    offer(this, ui.m_btn_enter, this.whyNoRun, this.onClickEnter);
    ui.m_btn_giveUp.onClick(this, this.onClickGiveUp);
    ui.m_btn_rank.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_RANK_LIST_VIEW, [eRankType.rogue]),
    );
    ui.m_btn_shop.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRedeemShopView, {
        args: [ShopTypeEm.Rogue, true],
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_tip.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, PlayType.Rogue]),
    );
  }

  override onEnable(): void {
    GSMIns.onRecord(VQ_RogueEnd_Msg, this, this.refresh);
    E.ins.on(EventName.ExporeChapterDataMsg, this, this.refresh);
    this.refresh();
  }

  override onDestroy(): void {
    GSMIns.offAllCaller(this);
    this.scoreSlots = [];
  }
}

/** `canFightCount` has them beside the day's free runs. */
function compassRuns(): number {
  // The scarcest item decides: 5 of one at 2 each allow 2 runs, however many there are of the
  // others.
  const { cost = [] } = VQRogueSystemSettingTbl.getCfg(1) ?? {};
  return Math.min(...cost.map(([key, count]) => Math.floor(DC.getItemCostNum(key) / count)));
}
