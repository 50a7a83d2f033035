/*
 * Shows one friend's dog with his satiety and mood, and lets the player give him a single item of
 * food or ask to end the bond. Opening draws what FriendMgr already holds and then requests the
 * dog, whose data comes back through an event, is kept in `dog` and is drawn again by a timer. The
 * chosen food is kept in `food`, which both the row marks and the check of the feed button read.
 * After a meal the intimacy event has to come before the success event, because the latter hands
 * `lastGain` on to the window with the result.
 */
import { Skeleton, timer } from "../../../../../engine";
import { BondAction, FriendBondState, PartnerDataSource } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { type FoodRow, UI_VQFeedDogView } from "../../../../res/ui/VQFriend";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import {
  VQPartnerInteractFoodTbl,
  VQPartnerInteractMoodTbl,
  VQRelationshipFriendDogTbl,
} from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { showWay } from "../../kit/showWay";
import { askToConfirm } from "../../Tips/askToConfirm";
import { whyNoBite } from "../../VQDogHouse/rules";
import { VQDogDataBase } from "../../VQDogHouse/VQDogDataBase";
import { type Friend, FriendMgr, isFedToday } from "../FriendMgr";
import { dogLevelOf, whyAwaited, whyNotFed } from "../rules";

const { None, AskedToRelease } = FriendBondState;
const UPDATE_MS = 60_000;
const DOG_SCALE = 1.7;
const FULL = 100;

/** Once a day, one bite for the dog of a bonded friend. */
export class VQFeedDogView extends FUIBase<UI_VQFeedDogView> {
  static override ui = UI_VQFeedDogView;

  username = "";

  protected override readonly follows = [EventName.VQ_FRIEND_LIST_REFRESH];
  private kind = PartnerDataSource.Friends;
  private dog: Friend["dogData"] | undefined;
  /**
   * Item id of the chosen food. 0 stands for no choice, and whyNoMeal then refuses to feed.
   */
  private food = 0;
  private lastGain = 0;
  private skeleton: Skeleton | undefined;

  /**
   * Each button gets a function that gives the reason for a refusal, where undefined means that
   * the click may go through to the handler.
   */
  override onAwake(): void {
    offer(this, this.ui.m_btn_break, this.whyNoRelease, this.onClickBreak);
    offer(this, this.ui.m_btn_feed, this.whyNoMeal, this.onClickFeed);
  }

  override onEnable([username, kind = PartnerDataSource.Friends]: [
    username: string,
    kind?: PartnerDataSource,
  ]): void {
    // Another friend's dog must not stay in view while the answer is under way. For the same
    // friend the last known dog stays until then.
    if (username !== this.username) this.hideDog();
    this.username = username;
    this.kind = kind;
    E.ins
      .on(EventName.VQ_FRIEND_GET_PARTNER_DATA, this, this.onFriendPartnerData)
      .on(EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS, this, this.onFeedSuccess)
      .on(EventName.VQ_FRIEND_INTIMACY_REFRESH, this, this.onIntimacyRefresh)
      .on(EventName.VQ_FRIEND_LIST_REFRESH, this, this.inquire)
      .on(EventName.STOCK_CHANGED, this, this.renderFoods);
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    FriendMgr.ins.sendFriendPartnerData(this.username, this.kind);
  }

  /** Without a bond there is nothing to do here. */
  protected override redraw(): void {
    const { username } = this;
    // A friend without an entry in friendBindList counts as None, which closes the window two
    // lines further down. AskedToRelease does not, so the player can see that he waits for an
    // answer.
    const [own = None] = FriendMgr.ins.friendBindList[username] ?? [];
    const friend = FriendMgr.ins.getFriendData(username);
    if (!friend || own === None) return this.close();
    this.renderFoods();
    this.refreshIntimacy();
    this.ui.m_name.title = `${friend.nickname}家的小黄`;
    this.showFed();
    this.ui.m_btn_break.title = own === AskedToRelease ? "等回话" : "解除结缔";
  }

  override onDestroy(): void {
    this.skeleton?.dispose();
  }

  private showFed(): void {
    const friend = FriendMgr.ins.getFriendData(this.username);
    this.ui.m_count.setVars({ count: friend && isFedToday(friend) ? "1" : "0" });
  }

  private whyNoMeal(): string | undefined {
    const friend = FriendMgr.ins.getFriendData(this.username);
    const [own = None, theirs = None] = FriendMgr.ins.friendBindList[this.username] ?? [];
    // The first reason wins: the state of the bond, then today's bite, and last the missing choice
    // of food. Nobody is told to choose food for a dog that he may not feed anyway.
    const reason = whyNotFed(own, theirs) ?? whyNoBite(friend !== null && isFedToday(friend));
    return reason ?? (this.food === 0 ? "先选一样吃的" : undefined);
  }

  private onFriendPartnerData(
    username: string,
    _nickname: string,
    dog: Friend["dogData"] | undefined,
  ): void {
    // The answer may belong to a friend who was shown before, or carry no dog at all. Either would
    // draw the wrong thing here.
    if (username !== this.username || !dog) return;
    this.dog = dog;
    // An answer can come several times while the window is open. Clearing first leaves one loop
    // running, and its next tick is a full minute from now.
    timer.clear(this, this.update);
    timer.loop(UPDATE_MS, this, this.update);
    this.update();
  }

  /** Until the answer tells how this one is. */
  private hideDog(): void {
    const { ui } = this;
    // The loop of the former friend may still tick. With `dog` undefined, update returns at once
    // and cannot bring the old dog back.
    this.dog = undefined;
    ui.m_spine.visible = ui.m_satiety.visible = ui.m_mood.visible = false;
  }

  /** His looks follow his needs, and at midnight he may be fed again. */
  private update(): void {
    const { dog, ui } = this;
    if (!dog) return;
    const home = new VQDogDataBase(() => dog, false, this.username);
    const { path, idle } = home.getIdleOrRunPath();
    // The skeleton is made with the first dog and used again after that, so ticks load into the
    // same child instead of stacking new ones.
    this.skeleton ??= ui.m_spine.addChild(new Skeleton()).setScale(DOG_SCALE);
    this.skeleton.load(path);
    this.skeleton.play(`${idle}_a`, true);
    ui.m_spine.visible = ui.m_satiety.visible = ui.m_mood.visible = true;
    ui.m_satiety.max = FULL;
    ui.m_satiety.value = dog.sNum;
    ui.m_mood.title = VQPartnerInteractMoodTbl.getCfgByMood(dog.moodNum)?.mood_name ?? "";
    this.showFed();
  }

  private refreshIntimacy(): void {
    const { intimacy = 0 } = FriendMgr.ins.getFriendData(this.username) ?? {};
    const row = dogLevelOf(intimacy);
    // Both lookups need the table in rising order of `need`. With needs of 0, 10 and 30 and an
    // intimacy of 12, the level comes from the row with 10 and the goal is 30. On the last level
    // there is no next row, and the goal is undefined.
    const next = VQRelationshipFriendDogTbl.getAllCfg().find(({ need }) => need > intimacy);
    this.ui.m_level.setVars({ level: row?.level ?? 0 });
    showWay(this.ui.m_intimacy, intimacy, next?.need);
  }

  private renderFoods(): void {
    const foods = VQPartnerInteractFoodTbl.getAllCfg().map(({ item_id }) => item_id);
    this.ui.m_list.setData(foods, (id, cell) => this.onRenderItem(id, cell));
  }

  private onRenderItem(id: number, cell: FoodRow): void {
    const count = DC.getItemCostNum(id);
    cell.m_item.setData(id, 0);
    cell.m_item.showTips = false;
    cell.m_item.grayed = count === 0;
    cell.m_item.m_select.visible = id === this.food;
    cell.m_count.setVars({ count });
    cell.m_c1.selectedPage = count > 0 ? "held" : "lacking";
    cell.setClick(() => this.onClickItem(id, cell));
  }

  private onClickItem(id: number, cell: FoodRow): void {
    // The page was set when the row was drawn, so this check is as fresh as the last renderFoods,
    // which STOCK_CHANGED calls again.
    if (cell.m_c1.selectedPage === "lacking")
      return FloatEffect.upItems(`${ItemMgr.getItemName(id)}数量不足`);
    this.food = id;
    this.redraw();
  }

  private onClickFeed(): void {
    // One item per meal, and with the source Friends whatever `kind` the window was opened with.
    // onFeedSuccess accepts no other source.
    FriendMgr.ins.sendFeedPartner(this.username, [[this.food, 1]], PartnerDataSource.Friends);
  }

  private whyNoRelease(): string | undefined {
    const [own = None] = FriendMgr.ins.friendBindList[this.username] ?? [];
    return whyAwaited(own);
  }

  private onClickBreak(): void {
    askToConfirm("确定要解除与好友的结缔吗？", () =>
      FriendMgr.ins.sendFriendBind(this.username, BondAction.Release),
    );
  }

  private onIntimacyRefresh(username: string, gain: number): void {
    if (username !== this.username || !FriendMgr.ins.getFriendData(username)) return;
    this.refreshIntimacy();
    this.lastGain = gain;
  }

  private onFeedSuccess(
    inv: InventoryAddGS2C,
    kind: PartnerDataSource,
    username: string,
    dog: Friend["dogData"] | undefined,
  ): void {
    if (kind !== PartnerDataSource.Friends || username !== this.username) return;
    // An answer without a dog leaves the former data in place.
    if (dog) this.dog = dog;
    this.update();
    // When the last piece is eaten the choice has to go before the redraw, or an item that he no
    // longer has would stay marked and could be sent again.
    if (DC.getItemCostNum(this.food) === 0) this.food = 0;
    this.redraw();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFeedSuccessView, {
      args: [inv, this.username, this.lastGain],
      showAni: enumWindowAniType.Scale,
    });
  }
}
