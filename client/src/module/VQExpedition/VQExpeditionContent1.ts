/*
 * Runs the board: a tap or the automatic asks for a throw, the answer plays the die, the hero
 * walks, and on arrival the square's offer, fight or encounter comes up. `isReqDice`, `rewardList`
 * and the walk of `FakePlayRichMgr` together tell whether a throw is still under way. `_lastStep`
 * is the square already shown, while the shared data may be ahead of it. `untold` keeps the gains
 * not yet shown, so that they can be told at once if the page is left. Gains float up as tips in a
 * static list.
 */
import { clock, Ease, timer, type Tween, tweenMs, uiRoot } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type ExpeditionReward, fromJson } from "../../../message/commands";
import { eAnabasis, eTeamtype, MainBottomBtnEm } from "../../../message/enums";
import { Anabasis } from "../../../message/vq/playModeData";
import {
  diceURL,
  type GainTip,
  UI_ExpeditionGainTip,
  type UI_VQExpeditionContent1,
} from "../../../res/ui/Expedition";
import { ask } from "../../manager/ask";
import { isBusy } from "../../manager/busy";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  ExpdEventDescTbl,
  ExpdMapTbl,
  ExpdSettingTbl as Settings,
  type ItemPair,
  VQExpdTreasureTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { MainViewState } from "../../VQDefines";
import { FakePlayRichMgr } from "../fakeWorld/mgr/tricks/FakePlayRichMgr";
import { FakeWorldLayerTypeEm } from "../fakeWorld/FakeWorldDefines";
import { tricks, world } from "../fakeWorld/scope";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { getAdventureNum, VQAdventureFuncs } from "../VQAdventure/VQAdventureFuncs";
import { VQAdventureMgr } from "../VQAdventure/VQAdventureMgr";
import { nextPointReward, whyNoPointReward, whyNoThrow, withHeld } from "./rules";
import { showTreasure } from "./treasures";
import { VQExpeditionMgr } from "./VQExpeditionMgr";
import { StringUtils } from "../../utils/StringUtils";

const DICE_MS = 1500;
const DICE_SOUND = 10074;
/**
 * The automatic throws after the board has been idle for this long.
 */
const AUTO_GAP_MS = 1000;
const TICK_MS = 200;
/**
 * Age is looked at once per tick, so a tip goes at the first tick after 3000 ms, up to about 200
 * ms late.
 */
const TIP_MS = 3000;
const DESC_MS = 3000;
/** The mark of a fight that is due stands over the hat of the hero, who is on its square. */
const MARK = { side: 100, lift: 215 };

/**
 * A tip on the screen with its birth time; `upTween` is undefined while the tip stands still.
 */
interface GainEntry {
  item: GainTip;
  createTime: number;
  upTween: Tween | undefined;
}

/** The board's page: throwing, walking, and whatever the squares lead to. */
export class VQExpeditionContent1 extends FUIBase<UI_VQExpeditionContent1> {
  /** Gains that float over the board, the oldest first. */
  static itemArr: GainEntry[] = [];
  static readonly itemHeight = 64;
  static readonly itemGap = 12;
  static readonly offsetY = 0;

  /** While one of them is open, nothing is thrown by itself. */
  readonly uiNameList: readonly UIInfo[] = [
    UINameConst.VQGetRewardView,
    UINameConst.VQAdventure101View,
    UINameConst.VQAdventure102View,
    UINameConst.VQAdventure103View,
    UINameConst.VQAdventureChestView,
    UINameConst.VQAdventureSelectView,
  ];
  /** So it is for what waits for a choice. */
  readonly choices: readonly UIInfo[] = [
    UINameConst.ExpeditionFightView,
    UINameConst.ExpeditionTreasureView,
    UINameConst.VQDialogView,
  ];
  /**
   * True from the request until the hero has arrived, the throw has failed or the page is left.
   */
  isReqDice = false;
  /**
   * Change it through `setAuto`, which keeps the button and the waiting time in step with it.
   */
  isAutoRun = false;
  /** He has tapped the die while the hero still walked. */
  private isEager = false;
  /**
   * Undefined means that no throw is being played out. An empty list is still a throw, and keeps
   * the page busy until `onArrived` clears it.
   */
  rewardList: readonly ExpeditionReward[] | undefined = undefined;
  /** Those of the last throw to which the hero has not come yet. */
  private untold: readonly ExpeditionReward[] = [];
  /**
   * When the automatic last had to wait; 0 lets it throw at the next free tick.
   */
  lastTime = 0;

  /**
   * The square to which the hero has been shown walking. Where it differs from the data's step, a
   * walk is still owed.
   */
  _lastStep = 0;
  /**
   * The map on the scene; 0 until the board has been entered for the first time.
   */
  private mapId = 0;

  /**
   * Puts the new tip at the base line and at the end of the list, then sends the whole list to its
   * places, so the new one rises above the older ones.
   */
  static addItem(parent: UI_VQExpeditionContent1["m_tips"], fill: (tip: GainTip) => void): void {
    const item = UI_ExpeditionGainTip.create();
    fill(item);
    parent.addChild(item.set({ centerX: 0, y: VQExpeditionContent1.baseLine }));
    VQExpeditionContent1.itemArr.push({ item, createTime: clock.now, upTween: undefined });
    VQExpeditionContent1.tweenAllItem();
  }

  /**
   * Finds the tip by its component and ignores one that is already gone. The tween is stopped
   * before the component is disposed, so it does not move a dead one. The others keep their places
   * until the next tip is added.
   */
  static removeItem(entry: Pick<GainEntry, "item">): void {
    const { itemArr } = VQExpeditionContent1;
    const at = itemArr.findLastIndex(({ item }) => item === entry.item);
    if (at < 0) return;
    const [{ item, upTween }] = itemArr.splice(at, 1);
    upTween?.stop();
    item.dispose();
  }

  static removeAllItem(): void {
    // Walks over a copy, since `removeItem` cuts entries out of the list itself.
    for (const entry of [...VQExpeditionContent1.itemArr]) VQExpeditionContent1.removeItem(entry);
  }

  /**
   * Gives each tip the place of its index: a slot is 64 + 12 = 76 high, so the oldest ends 76
   * above the base line and the third 228 above it. Running tweens are stopped first, or two would
   * pull at the same tip after a quick second gain.
   */
  static tweenAllItem(): void {
    const { itemArr, itemGap, itemHeight, baseLine } = VQExpeditionContent1;
    for (const [at, entry] of itemArr.entries()) {
      entry.upTween?.stop();
      const y = baseLine - (itemGap + itemHeight) * (at + 1);
      entry.upTween = tweenMs.to(entry.item, { y }, 300, {
        ease: Ease.circOut,
        onComplete: () => (entry.upTween = undefined),
        owner: entry.item,
      });
    }
  }

  static update(): void {
    for (const entry of [...VQExpeditionContent1.itemArr])
      if (clock.now - entry.createTime >= TIP_MS) VQExpeditionContent1.removeItem(entry);
  }

  private static get baseLine(): number {
    // On a root 1600 high this is 800 - 400 = 400.
    return uiRoot.height / 2 - 400 + VQExpeditionContent1.offsetY;
  }

  /**
   * Sends a throw if nothing speaks against it. A reason from the rules comes before the count of
   * dice, so a waiting choice is brought up even when no dice are left. Both refusals switch the
   * automatic off, or it would run into them again and again.
   */
  reqDice(): void {
    const reason = whyNoThrow(DC.expeditionData);
    if (reason) {
      this.setAuto(false);
      FloatEffect.upItems(reason);
      return this.bringUp(UINameConst.ExpeditionTreasureView);
    }
    if (DataCenter.expeditionDiceCount <= 0) {
      this.setAuto(false);
      FloatEffect.upItems("当前暂无使用次数");
      // The buying window comes up only while the day's limit leaves something to buy.
      if ((Settings.dice_limitbuy ?? 0) - DataCenter.expeditionBuyDiceCount > 0)
        this.bringUp(UINameConst.ExpeditionBuyView);
      return;
    }
    // Whoever leaves before the answer has thrown all the same.
    const onFailed = () => this.isOpening && this.onDiceFailed();
    const onGranted = (reply: Granted<eCmdType.expeditionDice>) => this.onDice(reply);
    // The manager is named as the one who asks, not this page, since the answer still has to be
    // told after the page has closed. `onGranted` therefore runs in either case, while a failure
    // matters to an open page alone.
    this.isReqDice = ask(VQExpeditionMgr.ins, eCmdType.expeditionDice, { onFailed }, onGranted);
  }

  /**
   * The pips are worked out from the square last shown and the new data. If that gives 0, the hero
   * already stands there and the arrival follows at once, without die or walk. Otherwise the
   * button stays dead until `onDiceStart`, which takes over after 1500 ms.
   */
  playDiceAni(): void {
    const { ui } = this;
    const count = Anabasis.movesFrom(this._lastStep, DC.expeditionData);
    if (count === 0) return this.onArrived();
    ui.m_dice.url = ui.m_btn_roll.m_dice.url = diceURL(count);
    ui.m_dice.visible = true;
    ui.m_btn_roll.touchable = false;
    ui.m_btn_roll.m_t0.play();
    SoundUtils.ins.playSoundById(DICE_SOUND);
    ui.m_t0.play();
    timer.once(DICE_MS, this, this.onDiceStart);
  }

  /**
   * The step is taken over before anything is redrawn, so `catchUp` finds no second walk to make.
   * If the manager is not running after it got the rewards, no end of a walk will be reported, and
   * the arrival has to be called here to free the page.
   */
  onDiceStart(): void {
    this._lastStep = DC.expeditionData.step;
    this.ui.m_btn_roll.touchable = true;
    this.ui.m_dice.visible = false;
    this.refresh();
    FakePlayRichMgr.ins.serverDataChange(this.rewardList ?? []);
    if (!FakePlayRichMgr.ins.running) this.onArrived();
  }

  /**
   * Any reason to wait moves `lastTime` forward, so the pause counts from the end of the last one.
   * If a window was last seen open at 5000 ms, the throw comes at the first tick from 6000 ms on.
   */
  onCheckRun(): void {
    const mustWait =
      FakePlayRichMgr.ins.running ||
      this.rewardList !== undefined ||
      this.isReqDice ||
      isBusy("fight") ||
      !world().isWorldLoaded ||
      [...this.uiNameList, ...this.choices].some(isOpen);
    if (mustWait) this.lastTime = clock.now;
    else if (clock.now - this.lastTime >= AUTO_GAP_MS) this.roll();
  }

  onGift(): void {
    ask(this, eCmdType.expeditionQuanReward, {});
  }

  refresh(): void {
    const { ui } = this;
    const { score, lap, held, battle } = DC.expeditionData;
    const { threshold, reward } = nextPointReward(DC.expeditionData);
    ui.m_lap.text = `第${lap}圈`;
    ui.m_points.max = threshold;
    // The bar stops at its end: a score of 130 against a threshold of 100 shows 100 of 100, and
    // the red mark is on.
    ui.m_points.value = Math.min(score, threshold);
    ui.m_rewards.show(withHeld(DC.expeditionData, reward));
    ui.m_btn_gift.m_red.visible = score >= threshold;
    offer(this, ui.m_btn_gift, () => whyNoPointReward(DC.expeditionData), this.onGift);
    ui.m_lab_held.visible = held.length === 0;
    ui.m_list_held.setData(held, (id, cell) => {
      const row = VQExpdTreasureTbl.getCfg(id);
      if (row) showTreasure(cell.m_item, row);
    });
    // Hidden while a throw is on its way, because the throw leaves this fight behind.
    ui.m_btn_battle.visible = battle > 0 && !this.isReqDice;
    ui.m_btn_adventure.visible =
      getAdventureNum() > 0 && !this.isReqDice && !VQAdventureMgr.ins.isAnswering;
    this.refreshCount();
    this.markFight();
  }

  override onAwake(): void {
    const { ui } = this;
    // A tap during the walk is only remembered, and `onArrived` makes one throw of it. Further
    // taps set the same flag again, so three of them still give one throw.
    ui.m_btn_roll.onClick(this, () => {
      this.isEager = FakePlayRichMgr.ins.running;
      if (!this.isBusy) this.roll();
    });
    ui.m_btn_auto.onClick(this, () => this.setAuto(!this.isAutoRun));
    ui.m_btn_buy.onClick(this, () => this.bringUp(UINameConst.ExpeditionBuyView));
    ui.m_btn_battle.onClick(this, () => this.bringUp(UINameConst.ExpeditionFightView));
    ui.m_btn_adventure.onClick(this, this.playAdventure);
    ui.m_list_held.onClickItem(this, () => this.bringUp(UINameConst.ExpeditionHeldView));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_EXPEDITION_DATA_CHANGED, this, this.onDataChanged)
      .on(EventName.VQ_ON_RICH_MOVE_POS, this, this.showGains)
      .on(EventName.VQ_ON_RICH_MAP_CLICK, this, this.showSquare)
      .on(EventName.VQ_ON_RICH_POINT_EVT_FINISHED, this, this.onArrived)
      .on(EventName.VQ_EXPLORELOADING_CLOSE, this, this.onArrived)
      .on(EventName.VQ_ADVENTURE_CLOSED, this, this.refresh)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.STOCK_CHANGED, this, this.refreshCount);
    timer.loop(TICK_MS, this, () => {
      VQExpeditionContent1.update();
      if (this.isAutoRun) this.onCheckRun();
    });
    // The first time, the board is built from the data as it stands. Later the week is looked at
    // before the step: a new map takes over its own step in `enterBoard`, so `catchUp` then sees
    // no difference and does not walk the hero over the new board by the old count.
    if (this.mapId === 0) this.enterBoard();
    else {
      this.followWeek();
      this.catchUp();
    }
    this.refresh();
  }

  /** The shop's page lies over the board. A throw on its way is shown as walked afterwards. */
  override onDisable(): void {
    this.setAuto(false);
    // Without this a page left in the middle of a throw would come back busy and refuse the next
    // one.
    this.isReqDice = this.isEager = false;
    this.rewardList = undefined;
    this.ui.m_dice.visible = false;
    this.ui.m_btn_roll.touchable = true;
    // What the hero had not reached is told now, as no walk will show it with its gains.
    this.tellRest();
  }

  override onDestroy(): void {
    VQExpeditionContent1.removeAllItem();
    // The whole game goes, and there is nowhere to return to.
    if (FGUIManager.ins.defLayer.isDisposed) return;
    // While the board still has the scene, so that this alone does not lead back to the chapter.
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
    E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, MainViewState.Shown);
    tricks().enterNormal();
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  }

  /**
   * True through all stages of a throw: asked for, being played out, and walked.
   */
  private get isBusy(): boolean {
    return this.isReqDice || this.rewardList !== undefined || FakePlayRichMgr.ins.running;
  }

  /**
   * Falls back to the first map when the data names none that is known, and keeps the id of the
   * row it really used. The step is taken over without a walk: the hero starts where the data has
   * him.
   */
  private enterBoard(): void {
    const row = ExpdMapTbl.getCfg(DC.expeditionData.map) ?? ExpdMapTbl.getAllCfg()[0];
    this.mapId = row.id;
    this._lastStep = DC.expeditionData.step;
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_START);
    tricks().enterRich({ roomPool: [row.roomid], soundId: Settings.bgm ?? 0 });
  }

  /**
   * The event also comes with the answer to a throw. Were `catchUp` to run then, it would take
   * over the new step and the die would find nothing left to roll, so a busy page leaves the rest
   * to `onArrived`. A new week is not held back by that.
   */
  private onDataChanged(): void {
    this.followWeek();
    if (this.isBusy) return;
    this.catchUp();
    this.refresh();
  }

  /** A new week has another map. It may have come while the shop lay over the board. */
  private followWeek(): void {
    const { map } = DC.expeditionData;
    // Map 0 names no board, so the present one stays.
    if (map === this.mapId || map === 0) return;
    FloatEffect.upItems("新的一周，棋盘也换了");
    this.tellRest();
    this.enterBoard();
  }

  /** The answer to a throw may have been lost with the line, or with the page. */
  private catchUp(): void {
    if (this._lastStep === DC.expeditionData.step) return;
    this._lastStep = DC.expeditionData.step;
    // The empty list lets the hero walk without gains, since those of a lost answer are not known
    // here.
    FakePlayRichMgr.ins.serverDataChange([]);
  }

  /**
   * Setting `lastTime` to 0 makes the pause count as over, so the first throw after switching on
   * comes at the next free tick.
   */
  private setAuto(isOn: boolean): void {
    this.isAutoRun = isOn;
    this.ui.m_btn_auto.selected = isOn;
    this.lastTime = 0;
  }

  /**
   * The third entry of the answer is the list of rewards as text. It goes to `untold` first, so
   * that either way out finds it: told in one go when no one sees a walk of its own, or handed to
   * the die and the walk.
   */
  private onDice({ value1: [, , rewards] }: Granted<eCmdType.expeditionDice>): void {
    this.untold = fromJson(rewards);
    // The board may have caught up before the answer came, and the hero be on his way.
    if (!this.isOpening || FakePlayRichMgr.ins.running) return this.tellRest();
    this.rewardList = this.untold;
    this.playDiceAni();
  }

  /** Nobody watches the hero's way any more. */
  private tellRest(): void {
    // Emptying the list afterwards keeps a second call, such as one on leaving after a new week,
    // from telling the same gains twice.
    for (const { reward } of this.untold) DC.floatInv2(fromJson(reward));
    this.untold = [];
  }

  private onDiceFailed(): void {
    this.isReqDice = false;
    this.rewardList = undefined;
    // A throw made by hand fails without this word, as there is no automatic to stop.
    if (!this.isAutoRun) return;
    this.setAuto(false);
    FloatEffect.upItems("骰子没掷出去，自动先停一停");
  }

  /**
   * The walk is over, or there was none: what waits on the square comes up. An encounter that the
   * player puts back lies in the bag from then on, and the board's button leads to it.
   */
  private onArrived(): void {
    // Must be read before `rewardList` is cleared below. A reward may be empty, and the first
    // encounter found in the others is the one played.
    const found = (this.rewardList ?? []).flatMap(({ reward }) => (reward ? fromJson(reward) : []));
    const met = found.flatMap(({ adventureArr }) => adventureArr).at(0);
    this.isReqDice = false;
    this.rewardList = undefined;
    this.untold = [];
    this.refresh();
    const { isEager } = this;
    this.isEager = false;
    if (this.ui.isDisposed || !world().isWorldLoaded) return;
    const { offer, battle } = DC.expeditionData;
    // One thing at a time, by rank: a treasure to choose, then a fight, then an encounter. The
    // remembered tap throws only on a square where none of them waits.
    if (offer.length > 0) this.bringUp(UINameConst.ExpeditionTreasureView);
    else if (battle > 0) this.bringUp(UINameConst.ExpeditionFightView);
    else if (met) VQAdventureFuncs.play(met.id);
    else if (isEager) this.roll();
  }

  /** A throw leaves behind whoever bars the way. The automatic goes on with the answer. */
  private roll(): void {
    // Asked again through `holds`, so it is a function and not a value. Without dice there is no
    // question, because `reqDice` refuses the throw anyway and says why.
    const isBarred = () => DC.expeditionData.battle > 0;
    if (!isBarred() || DataCenter.expeditionDiceCount <= 0) return this.reqDice();
    const { isAutoRun } = this;
    // Off while the question stands, or the next tick could ask again. Consent gives the automatic
    // back as it was; after a refusal it stays off.
    this.setAuto(false);
    const goOn = () => {
      this.setAuto(isAutoRun);
      this.reqDice();
    };
    askToConfirm("拦路的还等着过招，掷了骰子就不等了。掷吗？", goOn, {
      layer: WarnLayerEm.ExpeditionThrow,
      holds: isBarred,
    });
  }

  private playAdventure(): void {
    // Entries may stay in the bag with a count of 0, so the first with something left is taken.
    const held = DC.selfVo.bagData.adventureArr.find(({ num }) => num > 0);
    if (held) VQAdventureFuncs.play(held.id);
  }

  /** A lost one may be tried again, with somebody else. */
  private onFightOver(type: eTeamtype): void {
    // The event tells of fights of other kinds too, and those must not bring the board's
    // background back.
    if (type !== eTeamtype.expedition) return;
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_START);
    this.refresh();
    if (DC.expeditionData.battle > 0) this.bringUp(UINameConst.ExpeditionFightView);
  }

  /**
   * Shows the dice and counts down to the next free one. A full stock or a missing interval stops
   * the clock, as there is nothing to wait for.
   */
  private refreshCount(): void {
    const { ui } = this;
    const count = DataCenter.expeditionDiceCount;
    const { diceNumTime } = DC.expeditionData;
    const interval = Settings.dicetime ?? 0;
    const isFull = DataCenter.isExpeditionDiceFull;
    ui.m_count.text = `骰子 ${StringUtils.convertNum(count)}`;
    ui.m_btn_roll.m_red.visible = isFull;
    ui.m_time.visible = !isFull;
    if (isFull || interval <= 0) return ui.m_time.stop();
    const passed = Math.max(ServerTime.serverTime - diceNumTime, 0);
    // The first whole interval after now, counted from the stamp. With a stamp of 1000, an
    // interval of 600 and the time 2300, 1300 have passed, which holds 2 intervals, so the next
    // die comes at 2800. At exactly 2200 it is 2800 as well.
    const next = diceNumTime + (Math.floor(passed / interval) + 1) * interval;
    ui.m_time.until(next, { onEnd: () => this.refreshCount() });
  }

  /**
   * Floats what was found on the square just reached and takes that square out of `untold`, so
   * that `tellRest` does not repeat it. `rewardList` is left whole, since `onArrived` still looks
   * through it for an encounter.
   */
  private showGains(step: number): void {
    for (const { cell, reward, times = 1 } of this.rewardList ?? []) {
      if (cell !== step || !reward) continue;
      for (const pair of ItemMgr.getItemArr(fromJson(reward), true)) this.floatGain(pair, times);
    }
    this.untold = this.untold.filter(({ cell }) => cell !== step);
  }

  /**
   * A multiplied gain uses the big text and shows its factor; the other text is emptied so that
   * the two do not overlap.
   */
  private floatGain([key, count]: ItemPair, times: number): void {
    VQExpeditionContent1.addItem(this.ui.m_tips, (tip) => {
      const words = `${ItemMgr.getItemName(key)} +${count}`;
      tip.m_icon.url = ItemMgr.getItemIcon(key);
      tip.m_normal.text = times > 1 ? "" : words;
      tip.m_big.text = times > 1 ? words : "";
      tip.m_times.visible = times > 1;
      // The number has them in it already.
      tip.m_times.text = `${times}倍`;
    });
  }

  /** Tells of a tapped square. */
  private showSquare(step: number): void {
    // A square the data does not have is described as an empty one.
    const square = DC.expeditionData.lattice[step] ?? eAnabasis.empty;
    const row = ExpdEventDescTbl.getCfg(square);
    if (!row) return;
    this.ui.m_lab_desc.text = `${row.eventname}：${row.eventdesc}`;
    this.ui.m_desc.visible = true;
    timer.once(DESC_MS, this, this.hideDesc);
  }

  private hideDesc(): void {
    this.ui.m_desc.visible = false;
  }

  private markFight(): void {
    const { _fightStateIcon: icon, _roadDatas: road } = FakePlayRichMgr.ins;
    const { battle, step } = DC.expeditionData;
    const place = road[step]?.[0];
    if (!icon) return;
    // Taken off before the checks, so each way out below leaves no mark standing on an old square.
    icon.removeFromParent();
    if (battle === 0 || !place || this.isReqDice) return;
    const { x, y } = place.centerPos;
    world().getLayer(FakeWorldLayerTypeEm.Effect).addChild(icon);
    // Centred over the square and lifted: a centre at (500, 700) puts the corner at (450, 435).
    icon.setSize(MARK.side, MARK.side).setXY(x - MARK.side / 2, y - MARK.side / 2 - MARK.lift);
  }

  private bringUp(view: UIInfo): void {
    // A second call while the window is up, such as from an arrival and a tap, opens nothing
    // twice.
    if (!isOpen(view))
      FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
  }
}

/**
 * A window that is still on its way in counts as open, or the automatic could throw in that gap.
 */
function isOpen({ uiName }: UIInfo): boolean {
  return FGUIManager.ins.isUIOpening(uiName) || !!FGUIManager.ins.getActivePanel(uiName);
}
