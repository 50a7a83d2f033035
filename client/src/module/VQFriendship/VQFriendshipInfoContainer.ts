/*
 * Shows one partner on five pages and sends what the player does there: giving presents, claiming
 * stories and taking goal rewards. The screen sets `father`, calls `onDisplay` to listen, then
 * `show` with a partner and `onTabClick` with a page; `onHide` undoes the listening. `refresh`
 * draws the page named by `lastTabIndex`, and data events lead back to it. The gift page keeps its
 * choice in `selectCountObj`, from which the preview, the badges and the request are worked out.
 */
import { type DisplayNode, timer, uiRoot } from "../../../../engine";
import { LedgerAction, PresentEm } from "../../../message/enums";
import type { OneFLData } from "../../../message/vq/VQPartnerMsg";
import {
  type GiftItem,
  type StoryItem,
  UI_FriendshipTagPop,
  UI_VQFriendshipInfoContainer,
} from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  type ItemPair,
  VQFriendshipItemTbl,
  type VQFriendshipLedgerTbl,
  VQFriendshipSignTbl,
  VQFriendshipStarTbl,
  VQFriendshipStoryTbl,
  VQNpcTbl,
  VQPresentGroupTbl,
} from "../../tbl";
import { showMonsterBySkin } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQDogNet } from "../VQDogHouse/VQDogNet";
import { VQPresentMgr } from "../VQPresent/VQPresentMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { byState } from "../VQTask/listOrder";
import { showGoal } from "../VQTask/goalRow";
import { GoalState } from "../VQTask/rules";
import { goalProgress } from "../../tbl";
import { canRise, isStoryClaimed, isStoryDue } from "./calls";
import { getPropStr, setStarList } from "./looks";
import { levelOf, nextLevelOf, presentExp } from "./rules";
import { afterGain, levelProps } from "./rules/growth";

const FIGURE_SCALE = 2.5;
/**
 * Told when his present level has no next one, before a present is chosen.
 */
const FULL = "好感度已满,你们已经彼此最重要的存在";
/**
 * Told when the presents already chosen would bring him to the last level.
 */
const NO_MORE = "好感度已达上限,不可选择";

/**
 * The number goes straight into `m_page.selectedIndex`, so the values must keep the order of the
 * pages as well as of the tabs.
 */
export enum FriendPage {
  Bond = 0,
  Gift = 1,
  Story = 2,
  Star = 3,
  Present = 4,
}

/** The screen that holds it: its tabs are numbered as `FriendPage`. */
export interface FriendScreen {
  readonly presentTab: { m_red: Parameters<VQReddotManager["bindReddot"]>[0] };
  showPage(page: FriendPage): void;
}

/** One partner with his pages. */
export class VQFriendshipInfoContainer extends UI_VQFriendshipInfoContainer.Base {
  cfg: VQFriendshipLedgerTbl | undefined = undefined;
  /**
   * Must be set before `onDisplay` and `show`, as both bind the badge of its present tab. Without
   * it the badge is skipped and goals lead nowhere.
   */
  father: FriendScreen | undefined = undefined;
  /** How many of each present are chosen. */
  selectCountObj: Record<string, number> = {};
  /**
   * The rows in the order drawn. A click brings just an index, which is looked up here.
   */
  showItemArr: VQFriendshipItemTbl[] = [];
  /** Where the chosen presents would bring him; 0 with none chosen. */
  showNextLevel = 0;
  /**
   * It is -1 until a tab is first chosen: `refresh` then draws the bond page, and the first
   * `onTabClick` is not taken for a repeat.
   */
  lastTabIndex = -1;
  /**
   * The `bond` last seen, which `onClear` compares with the new one.
   */
  private bondBefore = "";
  private readonly pop = UI_FriendshipTagPop.create();

  /**
   * Undefined before `show`, and for a partner who is not in the record.
   */
  get partner(): OneFLData | undefined {
    return this.cfg && DC.selfVo.flData.dic[this.cfg.id];
  }

  /**
   * Level and experience in one string, such as "3 40", so one comparison covers both. Stars are
   * left out, so winning one does not drop the chosen presents.
   */
  private get bond(): string {
    return `${this.partner?.lv} ${this.partner?.exp}`;
  }

  private get giftType(): number {
    return this.cfg?.gift_type ?? 0;
  }

  override onConstruct(): void {
    this.m_list_cost.onClickItem(this, (_, index) => this.onClickCostItem(index));
    this.m_list_tag.onClickItem(this, (cell) => this.onTagClick(cell));
    this.m_btn_present.onClick(this, this.onPresent);
    this.m_btn_desc.onClick(this, () => {
      if (this.cfg)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipDescView, {
          args: this.cfg.id,
        });
    });
  }

  /**
   * Needs an `onHide` after it, which takes these listeners off again. Before the first `show`
   * there is no partner, and the badge is not bound yet.
   */
  onDisplay(): void {
    E.ins
      .on(EventName.VQ_PRESENT_DATA_CHANGE, this, this.refresh)
      .on(EventName.STOCK_CHANGED, this, this.refreshLater)
      .on(EventName.VQ_FRIENDSHIP_DATA, this, this.onClear);
    // These events may come in numbers, so they go through `refreshLater`.
    for (const event of CONDITION_EVENTS) E.ins.on(event, this, this.refreshLater);
    this.bindReddot();
  }

  onHide(): void {
    // The node is worked out from `cfg`, so `cfg` must still be the partner whose badge was bound.
    this.unbindReddot();
    E.ins.offAllCaller(this);
    // Drops a redraw that `refreshLater` has put off, which would otherwise run on a hidden page.
    timer.clearAll(this);
    this.pop.removeFromParent();
  }

  override dispose(): void {
    // Takes off listeners, timers and the popup even when the screen is disposed while open. The
    // popup leaves its parent before it is disposed itself.
    this.onHide();
    this.pop.dispose();
    super.dispose();
  }

  /** Another partner, or the same anew. */
  show(cfg: VQFriendshipLedgerTbl): void {
    // Comes first, because `bond`, `presentNode` and `refresh` read the partner from it.
    this.cfg = cfg;
    this.selectCountObj = {};
    // Taken for the new partner. With the old one's value the next data event would look like a
    // rise and clear the choice.
    this.bondBefore = this.bond;
    const npc = VQNpcTbl.getCfg(cfg.npc_id);
    // Not waited for: the page is drawn at once and the figure joins it when loaded.
    if (npc) void this.showSpine(npc);
    this.bindReddot();
    this.refresh();
    this.beginStories();
  }

  /** Once the partner has risen, what was chosen is given, or no longer fits. */
  onClear(): void {
    // From "3 40" to "3 60" the choice is cleared. News of another partner leaves the string as it
    // was, and the choice stays.
    if (this.bond !== this.bondBefore) this.selectCountObj = {};
    this.bondBefore = this.bond;
    this.refresh();
  }

  bindReddot(): void {
    const badge = this.father?.presentTab.m_red;
    if (badge && this.cfg) VQReddotManager.ins.bindReddot(badge, this.presentNode);
  }

  /** A badge that is bound anew leaves its old node. */
  unbindReddot(): void {
    const badge = this.father?.presentTab.m_red;
    if (badge) VQReddotManager.ins.unbindReddotOne(this.presentNode, badge);
  }

  onTabClick(index: FriendPage): void {
    // The screen may report the same tab twice on opening; the second report ends here, so no
    // animation starts again.
    if (index === this.lastTabIndex) return;
    if (index === FriendPage.Bond) this.m_t0.play();
    else if (index === FriendPage.Gift) {
      this.m_t1.play();
      // Coming to the gift page from another one begins with nothing chosen.
      this.selectCountObj = {};
    } else if (index === FriendPage.Star) this.m_t3.play();
    // Set before `refresh`, which picks the page to draw by it.
    this.lastTabIndex = index;
    this.m_page.selectedIndex = index;
    this.refresh();
    this.beginStories();
  }

  onTagClick(cell: DisplayNode): void {
    // The cells follow `cfg.sign`, so the cell's index finds the sign. An index outside it gives
    // undefined and no popup.
    const sign = this.cfg?.sign[this.m_list_tag.indexOfCell(cell)];
    if (sign === undefined) return;
    this.pop.m_title.text = `${VQFriendshipSignTbl.getName(sign)}：差事里用得上`;
    uiRoot.showPopup(this.pop, cell);
  }

  async showSpine({ skin }: { skin: number }): Promise<void> {
    const name = String(skin);
    // Figures are named by their skin, so one that already stands there is not loaded again.
    if (this.m_spine.getChild(name)) return;
    const spine = await showMonsterBySkin(skin, this.m_spine, FIGURE_SCALE, true);
    // The load may bring nothing, and the container may have been disposed during the wait.
    if (!spine || this.isDisposed) return;
    spine.name = name;
    // He may have been turned away from, and even asked for twice, before he came.
    const current = this.cfg && VQNpcTbl.getCfg(this.cfg.npc_id)?.skin;
    // If skin 11 arrives after the player has turned to 12, the newcomer itself goes. If it is
    // still wanted, the other figures go, including an earlier copy of the same skin. `filter`
    // makes a new array, so destroying children does not upset the loop.
    const gone = skin === current ? this.m_spine.children.filter((one) => one !== spine) : [spine];
    for (const figure of gone) figure.destroy();
  }

  refresh(): void {
    const { cfg, partner } = this;
    // Events can come before a partner is shown or after disposal; nothing is drawn then.
    if (!cfg || !partner || this.isDisposed) return;
    this.m_name.text = cfg.name;
    setStarList(this.m_stars, partner.star);
    this.m_list_tag.setData(cfg.sign, (sign, cell) => {
      cell.text = VQFriendshipSignTbl.getName(sign);
    });
    // The starting value -1 matches no page and falls through to the bond page.
    const page: FriendPage = this.lastTabIndex;
    if (page === FriendPage.Gift) this.refreshGifts(partner);
    else if (page === FriendPage.Story) this.refreshStories(partner);
    else if (page === FriendPage.Star) this.m_upgrade.show(cfg.id);
    else if (page === FriendPage.Present) this.refreshPresents(cfg.id);
    else this.refreshBond(cfg, partner);
  }

  onRenderCostItem(row: VQFriendshipItemTbl, cell: GiftItem): void {
    const chosen = this.selectCountObj[row.item_id] ?? 0;
    const have = DC.getItemCostNum(row.item_id);
    const isLove = row.isLove(this.giftType);
    cell.m_item.showTips = false;
    cell.m_item.setData(row.item_id);
    cell.m_item.grayed = have === 0;
    cell.m_item.m_select.visible = chosen > 0;
    cell.m_num.text = `${chosen}/${have}`;
    cell.m_isSelected.selectedIndex = Number(chosen > 0);
    cell.m_isLove.selectedIndex = Number(isLove);
    // Points at a loved present still to be added while the choice does not yet raise his level.
    // `isEnough` reads `showNextLevel`, so `refreshGifts` must set that before it fills the list.
    const isMissed = isLove && have > chosen && !this.isEnough;
    cell.m_red.improves = isMissed && !!this.partner && canRise(this.partner);
    cell.m_btn_cancel.setClick(() => this.onRemoveItem(row.item_id));
  }

  onClickCostItem(index: number): void {
    const row = this.showItemArr[index];
    const { partner } = this;
    if (!row || !partner) return;
    // Tested before the stock, so at the last level even a present the player lacks gives this
    // message.
    if (!nextLevelOf(partner.cfgId, partner.lv)) return FloatEffect.upItems(FULL);
    // If level 10 is the last and the choice already reaches it, no row follows 10 and another
    // present is refused. With none chosen the value is 0 and the test is skipped.
    if (this.showNextLevel > 0 && !nextLevelOf(partner.cfgId, this.showNextLevel))
      return FloatEffect.upItems(NO_MORE);
    // Of what he lacks it is told where it is had.
    if (DC.getItemCostNum(row.item_id) === 0) FGUITipsManager.ins.showVQTips(row.item_id);
    else this.changeCostItem(row.item_id, 1);
  }

  onRemoveItem(itemId: number): void {
    this.changeCostItem(itemId, -1);
  }

  /** Whether the choice has changed. */
  changeCostItem(itemId: number, delta: number, isRefresh = true): boolean {
    const have = DC.getItemCostNum(itemId);
    const chosen = this.selectCountObj[itemId] ?? 0;
    // Adding stops at what the player has, and taking away stops at 0. With 3 owned and 3 chosen,
    // one more returns false and nothing is redrawn.
    if (delta > 0 ? chosen >= have : chosen + delta < 0) return false;
    // The cap matters for larger steps and for a stock that has shrunk: 3 chosen plus 4 with 5
    // owned gives 5.
    this.selectCountObj[itemId] = Math.min(have, chosen + delta);
    if (isRefresh) this.refreshLater();
    return true;
  }

  getPreviewExp(): number {
    return this.cfg ? presentExp(this.cfg.id, this.chosen) : 0;
  }

  onPresent(): void {
    // Zero covers both an empty choice and entries that have gone back to 0.
    if (!this.cfg || this.getPreviewExp() === 0) return FloatEffect.upItems("先挑一样礼物");
    // The choice is not cleared here. It stays until the answer changes his level or experience
    // and `onClear` drops it.
    VQDogNet.reqFriendshipLedger(LedgerAction.Give, this.cfg.id, this.chosen);
  }

  /**
   * Without a partner the story counts as not claimed.
   */
  getCurrStoryIsGet(story: VQFriendshipStoryTbl, data = this.partner): boolean {
    return !!data && isStoryClaimed(story, data);
  }

  getCurrStoryIsRed(story: VQFriendshipStoryTbl, data = this.partner): boolean {
    return !!data && isStoryDue(story, data);
  }

  /** In ascending order of the items, as an object keeps its numeric keys. */
  private get chosen(): [number, number][] {
    // Object keys are strings, so the ids are turned back into numbers for the request and the
    // stock lookups.
    return Object.entries(this.selectCountObj).map(([id, count]) => [Number(id), count]);
  }

  /** What has been chosen raises his level. */
  private get isEnough(): boolean {
    // With none chosen `showNextLevel` is 0, so this is false at any level from 0 up.
    return this.showNextLevel > (this.partner?.lv ?? 0);
  }

  private get presentNode(): string {
    // The sum must match the one in `VQDogFriendshipUpgradeReddotData`, which sets the count on
    // the same node.
    const system = PresentEm.dogFriendship + (this.cfg?.id ?? 0);
    return VQReddotManager.ins.getPresentRedArr(VQReddotConst.dogFriendshipPresent, system)[0];
  }

  /** Several changes of one frame are drawn once. */
  private refreshLater(): void {
    timer.callLater(this, this.refresh);
  }

  private refreshBond(cfg: VQFriendshipLedgerTbl, partner: OneFLData): void {
    const { id } = cfg;
    const { lv, exp, star } = partner;
    const row = levelOf(id, lv);
    // Undefined at the last level. The bar then has no goal, and the next line and the gift button
    // are hidden.
    const next = nextLevelOf(id, lv);
    this.m_title.text = row?.title_name ?? "";
    this.m_title.m_bg.quality = row?.title_quality ?? 1;
    this.m_level.text = `交情${lv}级`;
    showWay(this.m_exp, exp, next?.exp);
    // With 40 points and a next level at 100, this tells of 60 more.
    this.m_need.text = next ? `再攒${next.exp - exp}点，会更愿意开口` : "已经是一家人了";
    this.m_now.text = `现在：${getPropStr(levelProps(id, lv), false)}`;
    this.m_next.text = next ? `下一级：${getPropStr(levelProps(id, lv + 1), false)}` : "";
    this.m_next.visible = !!next;
    const skill = VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, star);
    this.m_skill.text = `结伴本事：${skill?.skill_simple_desc ?? ""}${star > 0 ? "" : "（升一星学会）"}`;
    this.m_errand.text = `肯跑${row?.etask ?? 0}等以内的差事`;
    this.m_btn_gift.visible = !!next;
    this.m_btn_gift.m_red.improves = canRise(partner);
  }

  private refreshGifts(partner: OneFLData): void {
    const { cfgId, lv, exp } = partner;
    // A present may go elsewhere after it has been chosen.
    for (const [id, count] of this.chosen)
      this.selectCountObj[id] = Math.min(count, DC.getItemCostNum(id));
    // Read after the counts are cut to the stock, so the preview never includes presents that are
    // gone.
    const gain = this.getPreviewExp();
    const after = afterGain(partner, gain);
    // Must come before the button's badge and the list, which both read it through `isEnough`.
    this.showNextLevel = gain > 0 ? after.lv : 0;
    const next = nextLevelOf(cfgId, lv);
    // The arrow shows just when the gain crosses a level, as in 3→5.
    this.m_giftLevel.text = gain > 0 && after.lv > lv ? `${lv}→${after.lv}级` : `${lv}级`;
    // The bar stops at the next level's mark: 80 points and a gain of 50 against 100 draw 100,
    // even if the gain leads further.
    showWay(this.m_giftExp, Math.min(next?.exp ?? 0, exp + gain), next?.exp);
    this.m_preview.text = gain > 0 ? `+${gain}` : "";
    // Loved presents come first, and within both groups the higher item id leads. `toSorted`
    // returns a new array and leaves the table's own order alone.
    this.showItemArr = VQFriendshipItemTbl.getAllCfg().toSorted(
      (a, b) =>
        Number(b.isLove(this.giftType)) - Number(a.isLove(this.giftType)) || a.item_id - b.item_id,
    );
    // Also true for an empty table.
    const hasNone = this.showItemArr.every(({ item_id }) => DC.getItemCostNum(item_id) === 0);
    this.m_isEmpty.selectedIndex = Number(hasNone);
    this.m_btn_present.grayed = gain === 0;
    this.m_btn_present.m_red.improves = this.isEnough;
    this.m_list_cost.setData(this.showItemArr, (row, cell) => this.onRenderCostItem(row, cell));
  }

  private refreshStories(partner: OneFLData): void {
    const stories = VQFriendshipStoryTbl.dataByType[partner.cfgId] ?? [];
    this.m_list_story.setData(stories, (story, cell) => this.renderStory(story, cell, partner));
  }

  /** They go by level: the first that is due may lie out of view. */
  private beginStories(): void {
    // Reads `cfg`, so `show` sets it first. Both `show` and `onTabClick` draw the list before
    // scrolling it.
    const stories = VQFriendshipStoryTbl.dataByType[this.cfg?.id ?? 0] ?? [];
    // No due story gives -1, which the next line turns into the top of the list.
    const due = stories.findIndex((story) => this.getCurrStoryIsRed(story));
    this.m_list_story.scrollToView(Math.max(0, due));
  }

  private renderStory(story: VQFriendshipStoryTbl, cell: StoryItem, partner: OneFLData): void {
    const claimed = this.getCurrStoryIsGet(story, partner);
    const reached = partner.lv >= story.level;
    cell.m_level.text = `${story.level}级`;
    cell.m_story.text = reached ? story.story : "……（笑了笑，没往下说）";
    // A claimed story is 2, one that is due 1, and any other 0.
    cell.m_state.selectedIndex = claimed ? 2 : Number(this.getCurrStoryIsRed(story, partner));
    cell.m_rewards.show(story.reward as ItemPair[], { claimed });
    cell.m_claim.show(
      { reached, claimed },
      () => VQDogNet.reqFriendshipLedger(LedgerAction.Story, story.id),
      { why: `交情到${story.level}级才肯说` },
    );
  }

  private refreshPresents(id: number): void {
    const mgr = VQPresentMgr.ins;
    const goals = VQPresentGroupTbl.getCfgBySys(PresentEm.dogFriendship + id, true)
      .flatMap(({ group }) => mgr.giftsOf(group))
      .map((row) => ({ row, state: mgr.stateOf(row) }))
      .sort(byState);
    this.m_noPresent.visible = goals.length === 0;
    // A click claims a goal that is ready, or turns to the gift page for one still to be done. In
    // other states it does nothing.
    this.m_list_present.setData(goals, ({ row, state }, cell) =>
      showGoal(
        cell,
        { title: row.title, icon: "gift", rewards: row.reward, state, progress: goalProgress(row) },
        () =>
          state === GoalState.CanReceive
            ? mgr.claim(row.id)
            : state === GoalState.GoTo && this.father?.showPage(FriendPage.Gift),
      ),
    );
  }
}
