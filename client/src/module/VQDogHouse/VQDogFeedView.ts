/*
 * Offers the foods for a dog, sends the chosen meal and plays what comes of it. The record is read
 * through the `VQDogDataBase` given to `onEnable`, and `refresh` rebuilds foods, look and texts
 * from it, ending in `select`, which limits the amount. The bars are fed another way: changes of
 * the own dog are gathered, shown batch by batch and queued for each bar, while for a friend's dog
 * `followRecord` works them out from the record. `satiety` and `mood` hold what the bars have been
 * told to show, which may lag behind the record.
 */
import { Skeleton, timer } from "../../../../engine";
import { eCmdType, toJson } from "../../../message/commands";
import { DogFoodAction, PartnerDataSource } from "../../../message/enums";
import { FloatNumber, type FoodItem, UI_VQDogFeedView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  type ItemKey,
  type ItemPair,
  VQPartnerInteractFoodTbl,
  VQPartnerInteractMoodTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FriendMgr } from "../VQFriend/FriendMgr";
import {
  closenessOf,
  dogSettings,
  dueFeedGift,
  isCure,
  MOST_MOOD,
  mostToFeed,
  satietyCeiling,
  type DogRecord,
  whyNoBite,
} from "./rules";
import "./VQDogBars";
import type { VQDogDataBase } from "./VQDogDataBase";
import { type DogReply, gainsOf, VQDogNet } from "./VQDogNet";
import { DogBar, type DogChange, DogFigure } from "./VQDogTypes";

const BARK = 41701;
const DOG_SCALE = 2;
const BATCH_MS = 300;

/**
 * Type 3 stands beside the dog's figures for an item, whose id is then in `itemId`.
 */
type Gain = Omit<DogChange, "type"> & { type: DogFigure | 3; itemId?: ItemKey };

/** Feeds the own dog, or a friend's on a visit. */
export class VQDogFeedView extends FUIBase<UI_VQDogFeedView> {
  static override ui = UI_VQDogFeedView;

  protected override readonly follows = [EventName.VQ_DOG_INTERACT_INIT];

  private dataMgr!: VQDogDataBase;
  private foods: { id: number }[] = [];
  /**
   * An index into `foods`; -1 is none, and `food` then gives 0.
   */
  private selected = -1;
  private isFirstRefresh = true;
  /**
   * The illness as of the last refresh, against which `watchHealth` notices a change.
   */
  private wasIll = false;
  private satiety = 0;
  private mood = 0;
  private readonly _lock = MsgLock.getOne();
  private skeleton: Skeleton | undefined = undefined;
  /**
   * The changes not yet gathered, at most one for each figure.
   */
  private pending: Partial<Record<DogFigure, DogChange>> = {};
  /**
   * The batch being shown stays at the head until its time is over, so a length of 1 after a push
   * means that nothing else is running. `queues` and `rewards` work the same way.
   */
  private batches: DogChange[][] = [];
  private readonly queues: Record<DogBar, DogChange[]> = {
    [DogBar.Satiety]: [],
    [DogBar.Mood]: [],
  };
  private rewards: Gain[][] = [];

  private get dog(): DogRecord {
    return this.dataMgr.vq_partner;
  }

  private get food(): number {
    return this.foods[this.selected]?.id ?? 0;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_feed.onClick(this, this.onFeed);
    offer(this, ui.m_btn_gift, this.whyNoGift, this.onGift);
    ui.m_satiety.onClick(this, () => this.openTip(DogBar.Satiety));
    ui.m_mood.onClick(this, () => this.openTip(DogBar.Mood));
    ui.m_friendship.onClick(this, this.openFriendshipTip);
    ui.m_list.itemRenderer = (at, cell) => this.renderFood(at, cell);
    ui.m_amount.onChanged(this, this.refreshExpected);
  }

  override onEnable([dataMgr]: [VQDogDataBase]): void {
    this.dataMgr = dataMgr;
    const { VQDogHouseView, VQDogHouseVisitView } = UINameConst;
    this.awaitedBy = (dataMgr.isSelf ? VQDogHouseView : VQDogHouseVisitView).uiName;
    this.ui.m_player.selectedIndex = Number(!dataMgr.isSelf);
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    E.ins.on(EventName.VQ_DOG_I_NUM_MOOD_NUM_CHANGE, this, this.onChange);
    // Whoever explores meanwhile finds things all the time: the amount that is set stays.
    E.ins.on(EventName.STOCK_CHANGED, this, () => this.refresh(this.ui.m_amount.value));
    E.ins.on(EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS, this, this.onFriendFed);
    timer.loop(1000, this, this.watchHealth);
    this.refresh();
  }

  override onDestroy(): void {
    this._lock.clear();
    this.skeleton?.dispose();
  }

  /** A record that has come anew owes nothing to the changes that still play. */
  protected override redraw(): void {
    for (const queue of [this.batches, ...Object.values(this.queues)]) queue.length = 0;
    this.pending = {};
    // Makes `refresh` set the bars straight to the record's figures once more, as the changes that
    // led there have just been dropped.
    this.isFirstRefresh = true;
    this.refresh(this.ui.m_amount.value);
  }

  /** He may fall ill while the window is open, and eats nothing once he has fainted. */
  private watchHealth(): void {
    const { isDie, isIll } = this.dataMgr;
    if (isDie) this.close();
    else if (isIll !== this.wasIll) this.refresh(this.ui.m_amount.value);
  }

  private refresh(amount = 1): void {
    const { ui } = this;
    this.wasIll = this.dataMgr.isIll;
    // The food is remembered by its id, because the sorting below may move it to another index.
    const chosen = this.food;
    const rows = VQPartnerInteractFoodTbl.getAllCfg().map(({ item_id }) => ({ id: item_id }));
    // What he owns comes first: for an ill dog the medicine, which is no use to a healthy one.
    const useOf = (id: number) => {
      // A food he has none of ranks 0 and goes last. Of those in stock, medicine ranks 3 for an
      // ill dog and 1 for a healthy one, with ordinary food between them at 2.
      if (stockOf(id) === 0) return 0;
      return isCure(id) ? (this.dataMgr.isIll ? 3 : 1) : 2;
    };
    // `rows` is a new array, so sorting in place leaves the table alone; foods of equal rank keep
    // the table's order.
    this.foods = rows.sort((a, b) => useOf(b.id) - useOf(a.id));
    ui.m_list.numItems = this.foods.length;
    this.showDog();
    if (this.isFirstRefresh) this.showFigures();
    this.isFirstRefresh = false;
    this.refreshDesc();
    ui.m_btn_gift.m_red.visible = this.dataMgr.isSelf && this.gift !== undefined;
    // If the former food is not found, `findIndex` gives -1 and the first row is taken, which is
    // the most useful one after the sorting.
    this.select(
      Math.max(
        this.foods.findIndex(({ id }) => id === chosen),
        0,
      ),
      amount,
    );
  }

  private get gift() {
    const { iLv, fNum = 0, fnArr = [] } = this.dog;
    return dueFeedGift({ iLv, fNum, fnArr });
  }

  /** The bars jump to their values only once; later ones come as changes. */
  private showFigures(): void {
    const { ui, dog } = this;
    const [seconds, points] = dogSettings().satiety_time;
    // The setting holds seconds and points: 600 and 2 would read as 2 points every 10 minutes, and
    // a part of a minute is cut off.
    const drop = `每${Math.floor(seconds / 60)}分钟下降${points}点`;
    // From here on the two numbers follow the bars and move only as changes are played.
    this.satiety = dog.sNum;
    this.mood = dog.moodNum;
    ui.m_satiety.setData(DogBar.Satiety, dog.sNum, drop);
    ui.m_mood.setData(DogBar.Mood, dog.moodNum, "");
    ui.m_friendship.show(dog.iLv, dog.iNum ?? 0);
  }

  private refreshDesc(): void {
    const { ui, dog } = this;
    if (!this.dataMgr.isSelf) {
      const { feed_number } = dogSettings();
      // Capped, so that feeding more often than is rewarded still reads as full, such as 5/5 after
      // seven times.
      const paid = Math.min(VQDogNet.feedNum, feed_number);
      ui.m_desc.text = `可帮助好友喂养将获得汪汪币奖励(${paid}/${feed_number})`;
      return;
    }
    // Whatever his mood is, he cries.
    if (this.dataMgr.isIll) return void (ui.m_desc.text = "你的狗子病了，吃了药就好");
    // Hunger is asked after illness and before mood, so only the most pressing line is shown.
    if (this.dataMgr.isHungry) return void (ui.m_desc.text = "你的狗子饿了，空碗舔了三遍");
    const row = VQPartnerInteractMoodTbl.getCfgByMood(dog.moodNum);
    if (row) ui.m_desc.text = `你的狗子感到${row.mood_name}，${row.mood_desc}`;
  }

  private showDog(): void {
    const { path, idle } = this.dataMgr.getIdleOrRunPath();
    // The skeleton is made once; later refreshes load another look into the same one.
    this.skeleton ??= this.ui.m_spine.addChild(new Skeleton()).setScale(DOG_SCALE);
    this.skeleton.load(path);
    this.skeleton.play(`${idle}_a`, true);
  }

  private renderFood(at: number, cell: FoodItem): void {
    const { id } = this.foods[at];
    const row = VQPartnerInteractFoodTbl.getCfg(id);
    cell.m_item.setData(id, stockOf(id));
    this.mark(cell, at);
    cell.m_item.grayed = stockOf(id) === 0;
    cell.setClick(() => this.select(at));
    cell.m_gain.text = isCure(id) ? "治病" : `饱食+${row?.add_satiety ?? 0}`;
  }

  /** The first tap chooses. Of what he lacks, the next one tells where it is had. */
  private mark({ m_item }: FoodItem, at: number): void {
    const isChosen = at === this.selected;
    m_item.m_select.visible = isChosen;
    m_item.showTips = isChosen && stockOf(this.food) === 0;
  }

  private select(at: number, amount = 1): void {
    const { ui } = this;
    // Must come before the cells are marked, since `mark` compares with it and `food` reads it.
    this.selected = at;
    ui.m_list.cells.forEach((cell, index) => this.mark(cell, index));
    const row = VQPartnerInteractFoodTbl.getCfg(this.food);
    const stock = stockOf(this.food);
    ui.m_c1.selectedIndex = Number(!row);
    // A friend's dog is fed once a day, with one thing.
    const appetite = this.dataMgr.isSelf
      ? mostToFeed(this.food, this.dog.sNum, this.dataMgr.isIll)
      : 1;
    // The button is only grayed here; `onFeed` asks again for the reason and the stock when it is
    // pressed.
    ui.m_btn_feed.grayed = stock === 0 || appetite === 0 || this.whyNoBite !== undefined;
    if (!row) return;
    ui.m_name.text = ItemMgr.getItemName(row.item_id);
    ui.m_text.text = row.desc;
    ui.m_addSatiety.text = `+${row.add_satiety}`;
    ui.m_addMood.text = `+${row.feed_mood}`;
    // Closeness is reckoned with the mood he will have after one helping, which cannot pass
    // `MOST_MOOD`.
    const mood = Math.min(this.dog.moodNum + row.feed_mood, MOST_MOOD);
    ui.m_addIntimacy.text = `+${closenessOf(row.feed_intimacy, mood)}`;
    // With 5 in stock and room for 3 the maximum is 3, and an amount of 4 carried over becomes 3.
    // It never falls below 1, even when nothing is in stock.
    ui.m_amount.max = Math.max(Math.min(stock, appetite), 1);
    ui.m_amount.value = Math.min(amount, ui.m_amount.max);
    this.refreshExpected();
  }

  private get whyNoBite(): string | undefined {
    return whyNoBite(DateUtil.isToday(this.dataMgr.fedAt));
  }

  /** How full he would be, against what he can hold today. */
  private refreshExpected(): void {
    const { ui, dog, food } = this;
    const cures = isCure(food);
    const ceiling = satietyCeiling(this.dataMgr.isIll, cures);
    const adds = VQPartnerInteractFoodTbl.getCfg(food)?.add_satiety ?? 0;
    // At 90, two helpings of 20 under a ceiling of 100 give 100, not 130. The outer maximum keeps
    // a dog who is already above the ceiling, say at 110, from seeming to lose by eating.
    const expected = Math.max(dog.sNum, Math.min(dog.sNum + adds * ui.m_amount.value, ceiling));
    ui.m_expected.text =
      cures && this.dataMgr.isIll ? "吃了就会好起来" : `饱食 ${dog.sNum} > ${expected}/${ceiling}`;
  }

  private onFeed(): void {
    if (this._lock.isLock || this.food === 0) return;
    if (this.whyNoBite) return FloatEffect.upItems(this.whyNoBite);
    const foods: ItemPair[] = [[this.food, this.ui.m_amount.value]];
    if (!DC.chkItemCostEnough(foods, true)) return;
    // Locked only when all checks have passed, so a refused press does not block the next one.
    this._lock.addLock();
    // The own dog and a friend's are fed by different requests, and their answers come back
    // through `onReply` and `onFriendFed`.
    if (this.dataMgr.isSelf) VQDogNet.satietyFood(DogFoodAction.Feed, toJson(foods));
    else FriendMgr.ins.sendFeedPartner(this.dataMgr.username, foods, PartnerDataSource.Home);
  }

  /**
   * Gives the text for why no gift can be had yet, or undefined when one is due.
   */
  private whyNoGift(): string | undefined {
    if (this.gift) return undefined;
    const { fNum = 0, fnArr = [], iLv } = this.dog;
    // The first gift not yet taken, in the order of the settings. With 7 meals and a gift at 10
    // the text says 3 more.
    const next = dogSettings().feed_gifts.find(([times]) => !fnArr.includes(times));
    if (!next) return "喂养礼都领完了";
    if (iLv === 0) return "亲密到1级，就能领第一份喂养礼";
    return `再喂${next[0] - fNum}次，能领${ItemMgr.getItemName(next[1])}`;
  }

  private onGift(): void {
    const { gift } = this;
    // The gift is named in the request by its number of meals, the first entry of the pair.
    if (gift) VQDogNet.satietyFood(DogFoodAction.Gift, `${gift[0]}`);
  }

  private onReply(command: eCmdType, { value1, value2 }: DogReply): void {
    if (!this.dataMgr.isSelf) return;
    this.ui.m_friendship.show(this.dog.iLv, this.dog.iNum ?? 0);
    // Any answer may bring his figures anew, and with them his look and what he can still take.
    if (command !== eCmdType.piSatietyFood) return this.refresh(this.ui.m_amount.value);
    // Once he is well he wants to eat, and what is eaten up makes room for the next food.
    if (isCure(this.food) || stockOf(this.food) === 0) this.selected = -1;
    this.refresh();
    // A gift is answered by the same command, but only a meal brings the bark and the floating
    // rewards.
    if (value2[1] !== DogFoodAction.Feed) return;
    SoundUtils.ins.playSoundById(BARK);
    this.showRewards(value1[4]);
  }

  private onFriendFed(inv: object | undefined): void {
    if (!this.dataMgr.isSelf) {
      this.refresh();
      this.followRecord();
    }
    // `showRewards` reads text, the form in which the own dog's answer carries them, so the object
    // is turned into text first.
    this.showRewards(inv ? JSON.stringify(inv) : "");
  }

  /** Of another's dog comes the record alone, without its changes. */
  private followRecord(): void {
    const { sNum, moodNum } = this.dog;
    const { satiety, mood } = this;
    // With the bar at 40 and the record at 60, a change from 40 to 60 is queued, and the bar plays
    // it like one of the own dog's.
    if (sNum !== satiety)
      this.queue(DogBar.Satiety, { type: DogFigure.Satiety, old: satiety, newVal: sNum });
    if (moodNum !== mood)
      this.queue(DogBar.Mood, { type: DogFigure.Mood, old: mood, newVal: moodNum });
  }

  private showRewards(text: string | undefined): void {
    const gains = gainsOf(text).map(([itemId, count]): Gain => ({
      type: 3,
      old: 0,
      newVal: count,
      itemId,
    }));
    if (gains.length === 0) return;
    this.rewards.push(gains);
    // Started only for the first in line; a later batch waits until `floatRewards` calls itself at
    // the end of the animation.
    if (this.rewards.length === 1) this.floatRewards();
  }

  private floatRewards(): void {
    const [batch] = this.rewards;
    if (!batch) return;
    const { ui } = this;
    ui.m_floatList.setData(batch, ({ type, old, newVal, itemId }, cell) => {
      const change = newVal - old;
      // A loss brings its own minus sign with the number, so only the plus has to be added.
      cell.m_title.text = `${change >= 0 ? "+" : ""}${change}`;
      cell.m_look.selectedIndex = type < 3 ? type : 0;
      if (itemId !== undefined) cell.m_icon.icon = ItemMgr.getItemIcon(itemId);
    });
    ui.m_floatPanel.visible = true;
    ui.m_t0.play(() => {
      ui.m_floatPanel.visible = false;
      this.rewards.shift();
      this.floatRewards();
    });
  }

  // Changes run one after another: no bar jumps while an earlier one still plays.

  private onChange(change: DogChange): void {
    if (!this.dataMgr.isSelf) return;
    // Closeness that falls or stays equal is not shown as a rising number.
    if (change.type === DogFigure.Intimacy && change.newVal <= change.old) return;
    // Two within a frame rise as one.
    const { old } = this.pending[change.type] ?? change;
    this.pending[change.type] = { ...change, old };
    timer.callLater(this, this.gather);
  }

  private gather(): void {
    const { Satiety, Mood, Intimacy } = DogFigure;
    // The order is fixed whatever came first, and a figure without a change drops out.
    const batch = [Satiety, Mood, Intimacy].flatMap((type) => this.pending[type] ?? []);
    this.pending = {};
    if (batch.length === 0) return;
    this.batches.push(batch);
    if (this.batches.length === 1) this.showBatch();
  }

  private showBatch(): void {
    const [batch] = this.batches;
    if (!batch) return;
    for (const change of batch) {
      // The heart only gets its floating number here; its bar is run by `show`. The other two go
      // through their queues, where number and bar start together.
      if (change.type === DogFigure.Intimacy) this.rise(this.ui.m_friendship, change);
      else this.queue(change.type === DogFigure.Mood ? DogBar.Mood : DogBar.Satiety, change);
    }
    // The next batch starts after this pause even if a bar still runs; the bar's own queue then
    // holds the new change back.
    timer.once(BATCH_MS, this, () => {
      this.batches.shift();
      this.showBatch();
    });
  }

  private queue(bar: DogBar, change: DogChange): void {
    this.queues[bar].push(change);
    if (this.queues[bar].length === 1) this.playBar(bar);
  }

  private playBar(bar: DogBar): void {
    // The change stays at the head while it plays, and is taken off only when the bar calls back.
    // Taking it off earlier would let `queue` start a second one over it.
    const [change] = this.queues[bar];
    if (!change) return;
    const { ui } = this;
    const gain = change.newVal - change.old;
    const isMood = bar === DogBar.Mood;
    // The bar moves by the gain and not to `newVal`: showing 50, a change from 60 to 65 takes it
    // to 55.
    const value = isMood ? (this.mood += gain) : (this.satiety += gain);
    const component = isMood ? ui.m_mood : ui.m_satiety;
    this.rise(component, change);
    if (isMood) this.refreshDesc();
    // An undefined title leaves the satiety bar's text about its fall as `showFigures` has set it.
    component.setData(bar, value, isMood ? "" : undefined, true, () => {
      this.queues[bar].shift();
      this.playBar(bar);
    });
  }

  /** A number goes up from the top of a bar. */
  private rise(
    { m_progress: bar }: UI_VQDogFeedView["m_satiety"] | UI_VQDogFeedView["m_friendship"],
    change: DogChange,
  ): void {
    const gain = change.newVal - change.old;
    const number = FloatNumber.create();
    // The bar and the number have different parents, so the middle of the bar's top edge goes
    // through screen coordinates into those of the window.
    const { x, y } = bar.localToGlobal(bar.width / 2, 0);
    const at = this.ui.globalToLocal(x, y);
    number.m_icon.visible = false;
    number.m_title.text = gain < 0 ? `-${Math.abs(gain)}` : `+${gain}`;
    this.ui.addChild(number).setXY(at.x, at.y);
    number.m_t0.play(() => number.dispose());
  }

  private openTip(kind: DogBar): void {
    const { m_progress: bar } = kind === DogBar.Mood ? this.ui.m_mood : this.ui.m_satiety;
    // The tip is a panel of its own, so it is given its place in screen coordinates, along with
    // the record to read from.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFeedTipView, {
      args: [kind, bar.localToGlobal(bar.width / 2, 0), 1, this.dog],
    });
  }

  private openFriendshipTip(): void {
    const { m_friendship: heart } = this.ui;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFriendshipTipView, {
      args: [heart.localToGlobal(heart.width, heart.height / 2), this.dog],
    });
  }
}

const stockOf = (item: number): number => DC.getItemCostNum(item);
