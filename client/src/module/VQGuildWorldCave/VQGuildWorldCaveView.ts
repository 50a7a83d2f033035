/*
 * Shows one layer of the cave, turns taps into dig requests and plays what the replies bring. The
 * data lives in the cave manager, which takes each reply before this screen does; showLevel may
 * lag behind the guild's level until a descent has caught up. A dig's own reply puts its gain into
 * untold until the strokes are over, while the cave's news redraws the field and leads through
 * upgrade to either refresh or gotoNextLayer. Closing the screen tells whatever is still untold.
 */
import { Ease, type PointLike, timer, tweenMs, tweens } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { CaveCoins, UI_VQGuildWorldCaveView } from "../../../res/ui/VQGuildWorldCave";
import { isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import type { Inventory } from "../../manager/DataCenter/Stock";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWorldCavePalletTbl, VQGuildWorldCaveSettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { tellTogether } from "../popup/tellTogether";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { CaveField } from "./CaveField";
import "./CaveFinderRewardItem";
import "./CaveGoldEff";
import type { CaveGoldEff } from "./CaveGoldEff";
import { CaveLog } from "./caveLog";
import { CaveStall } from "./CaveStall";
import { showBlast, showFall, showLucky, showMultiplier } from "./effects";
import { type FinderRewardData, findersOf, waitsFor } from "./finders";
import { showLevelRewards } from "./levelRewards";
import { CaveLuck, whyNoDig } from "./rules";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";
import { showTutorial } from "../Tips/showRules";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 63;

/** The strokes of the pick; what he has found before makes it longer. */
const RESULT_MS = 1000;
const LUCKY_RESULT_MS = 1500;
/** A layer's last gem is looked at before the next layer comes down. */
const LAST_GEM_MS = 2000;
/** Two frames, in which the news of one dig come together. */
const STEP_FRAMES = 2;
/** The next layer waits so far above. */
const NEXT_GEMS = 738;
/**
 * Also how far the present layer sinks, so that both blocks keep their distance throughout the
 * move.
 */
const NEXT_BLOCK = 1036;
const DESCENT_MS = 1100;
const LOG_MS = 1000;
/** Nobody has to pick the coins up. */
const COINS_LIE_MS = 2500;
/**
 * The 0 for None is not looked up: the icon is set only while there is luck to show.
 */
const LUCK_ITEMS = { [CaveLuck.None]: 0, [CaveLuck.Cat]: 258, [CaveLuck.Pig]: 259 };

/** The cave that the guild digs out together, layer by layer. */
export class VQGuildWorldCaveView extends FUIBase<UI_VQGuildWorldCaveView> {
  static override ui = UI_VQGuildWorldCaveView;
  override blockOther = true;

  readonly cfgArr = VQGuildWorldCavePalletTbl.getAllCfg();
  /** Coins that wait on their cells. */
  readonly goldEffByXY: Record<string, CaveGoldEff[]> = {};
  /**
   * Between two changes it also remembers whether the layer's gems had been found, which
   * onCaveChange compares against.
   */
  finderRewardDataArr: FinderRewardData[] = [];
  /**
   * While true, taps on the field are ignored and upgrade starts nothing; resetBlock sets it back.
   */
  gotoNextLayerEffPlaying = false;
  /** The layer on display. */
  showLevel = 0;
  /** Where the coins fly to. */
  endPos: PointLike | undefined = undefined;

  /** What was dug up, until it rises. */
  private readonly untold = new Set<Inventory>();
  private readonly log = new CaveLog();
  private field!: CaveField;
  private nextField!: CaveField;
  private stall!: CaveStall;

  private get mgr(): VQGuildCaveMgr {
    return VQGuildCaveMgr.ins;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.field = new CaveField(ui.m_block, (x, y) => this.onDig(x, y));
    this.nextField = new CaveField(ui.m_nextBlock, () => {});
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showTutorial(TUTORIAL));
    this.stall = new CaveStall(ui, this);
  }

  override onEnable(): void {
    closeWithoutGuild(this, VQGuildWorldCaveSettingTbl.level_limit);
    VQFloatPromptCtrl.ins.board = this.ui.m_block;
    GSMIns.onGranted(eCmdType.unionCave, this, this.onUnionCave)
      .onGranted(eCmdType.unionCaveReward, this, this.onReward)
      .onGranted(eCmdType.unionCaveShopBuy, this, () => this.stall.onBought())
      .onGranted(eCmdType.unionCaveDiscount, this, () => this.stall.show());
    E.ins
      .on(EventName.VQ_SLG_CAVE_CHANGE, this, this.onCaveChange)
      .on(EventName.VQ_GUILD_LOG_REFRESH, this, this.refreshLog)
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, (group) => this.stall.onTalked(group));
    timer.loop(LOG_MS, this, this.stepLog);
    const { ui } = this;
    this.showLevel = this.mgr.caveData?.level ?? 1;
    // The coins are children of m_effects, so the middle of the bar goes from its own measure to
    // the global one and from there into theirs.
    const purse = ui.m_top.localToGlobal(ui.m_top.width / 2, ui.m_top.height / 2);
    this.endPos = ui.m_effects.globalToLocal(purse.x, purse.y);
    // A screen closed during a descent may have left its parts shifted and the flag set, so this
    // comes before anything is drawn.
    this.resetBlock();
    this.refresh();
    this.refreshLog();
  }

  override onDisable(): void {
    VQFloatPromptCtrl.ins.board = undefined;
    // Gains whose result has not been shown yet are floated now, so that leaving early still tells
    // of them.
    for (const inv of this.untold) DC.floatInv2(inv);
    this.untold.clear();
    // Empties goldEffByXY before the effects are destroyed, so that the next opening finds no dead
    // coins there.
    this.takeCoins();
    for (const child of [...this.ui.m_effects.children]) child.destroy();
  }

  /** The next layer above this one, and nothing on its way. */
  resetBlock(): void {
    const { m_block, m_nextBlock, m_gemBg } = this.ui;
    // Stopped first, or a running move would shift the parts again after their offsets are set
    // back.
    for (const part of [m_block, m_nextBlock, m_gemBg]) tweens.stop(part);
    this.gotoNextLayerEffPlaying = false;
    m_block.offsetY = m_gemBg.offsetY = 0;
    m_nextBlock.offsetY = -NEXT_BLOCK;
    this.nextField.clear();
  }

  /** To where the guild is now. */
  upgrade(level: number): void {
    // Whatever was planned before gives way to the newest level, so several messages within two
    // frames end in one redraw or one descent.
    timer.clear(this, this.refresh);
    timer.clear(this, this.gotoNextLayer);
    // A descent looks up the guild's level itself when it lands, so nothing has to be queued
    // meanwhile.
    if (this.gotoNextLayerEffPlaying) return;
    const isLast = VQGuildCaveMgr.checkCaveLevelOver(level) && !this.rowOf(level + 1);
    if (this.showLevel < level || isLast)
      timer.frameOnce(STEP_FRAMES, this, this.gotoNextLayer, [level]);
    else timer.frameOnce(STEP_FRAMES, this, this.refresh);
  }

  refresh(): void {
    const { ui, mgr, showLevel } = this;
    const layer = mgr.caveData?.cave[showLevel];
    ui.m_lab_level.title = `第${showLevel}层`;
    const isBottom = VQGuildCaveMgr.checkCaveLevelOver(showLevel) && !this.rowOf(showLevel + 1);
    ui.m_lab_hint.text = isBottom ? "挖到底了，下周再来" : "点一块土，挖下去";
    this.field.show(layer);
    this.findAnew();
    // What is just being laid open waits until the earth has gone.
    if (!timer.has(this, this.showFinders)) this.showFinders();
    this.refreshCount();
    showLevelRewards(ui, this.cfgArr);
    this.stall.show();
  }

  private rowOf(level: number): VQGuildWorldCavePalletTbl | undefined {
    return VQGuildWorldCavePalletTbl.getCfg(level);
  }

  private onCaveChange(): void {
    const { mgr, showLevel } = this;
    const level = mgr.caveData?.level ?? 1;
    // It has caved in and begins anew.
    if (level < showLevel) {
      // A pending upgrade still carries the old, deeper level and would start a descent that no
      // longer fits.
      timer.clear(this, this.upgrade);
      timer.clear(this, this.gotoNextLayer);
      this.showLevel = level;
      this.resetBlock();
      return this.refresh();
    }
    // Must be read before findAnew replaces the list. An empty list counts as over, so a layer
    // whose data comes for the first time is simply drawn.
    const wasOver = this.finderRewardDataArr
      .filter((data) => data.level === showLevel)
      .every(({ isFound }) => isFound);
    if (level === showLevel && wasOver) this.refresh();
    else {
      // The last strokes are still seen, and what they lay open.
      this.field.show(mgr.caveData?.cave[showLevel]);
      this.findAnew();
      // While this timer runs, refresh leaves the gems alone, so they appear only after the
      // strokes.
      timer.once(RESULT_MS, this, this.showFinders);
      const isDone = VQGuildCaveMgr.checkCaveLevelOver(showLevel);
      // On a finished layer the gems appear after 1000 ms and stay in view for about another 1000
      // before upgrade moves on.
      timer.once(isDone ? LAST_GEM_MS : 0, this, this.upgrade, [level]);
    }
  }

  private gotoNextLayer(level: number): void {
    const { ui, mgr } = this;
    this.gotoNextLayerEffPlaying = true;
    // The coins lie on cells that are about to move away.
    this.takeCoins();
    // Layers between are skipped: from 3 to 5 there is one descent, and it is layer 5 that comes
    // down.
    this.nextField.show(mgr.caveData?.cave[level]);
    const move = { ease: Ease.quadInOut, owner: this } as const;
    tweenMs.to(ui.m_gemBg, { offsetY: NEXT_GEMS }, DESCENT_MS, move);
    tweenMs.to(ui.m_nextBlock, { offsetY: 0 }, DESCENT_MS, move);
    tweenMs.to(ui.m_block, { offsetY: NEXT_BLOCK }, DESCENT_MS, {
      ...move,
      onComplete: () => {
        const now = mgr.caveData?.level ?? level;
        // It may have caved in meanwhile.
        this.showLevel = Math.min(level, now);
        this.resetBlock();
        this.refresh();
        // Say the view went from 3 to 4 while the guild reached 5: it lands on 4, then sets out
        // for 5. The flag has been cleared by resetBlock, else upgrade would return at once.
        if (now > level) this.upgrade(now);
      },
    });
  }

  // Digging.

  private onDig(x: number, y: number): void {
    const { mgr, showLevel } = this;
    if (this.gotoNextLayerEffPlaying || mgr.caveData?.cave[showLevel]?.grids[`${x}-${y}`]) return;
    // digsFree leaves out requests still on their way: with 3 digs and 2 of them asked for, 1 is
    // passed on.
    const reason = whyNoDig(mgr.caveData?.cave[showLevel], mgr.digsFree);
    if (reason) return FloatEffect.upItems(reason);
    mgr.dig(showLevel, x, y);
  }

  private onUnionCave({ value2, value1 }: Granted<eCmdType.unionCave>): void {
    const [, , , , oldSpecial, newSpecial, multiplier] = value2;
    const [, inv, grids, , cell] = value1;
    // May be missing; then the blast is left out, but the result still comes.
    const at = this.field.placeOf(cell, this.ui.m_effects);
    if (at && oldSpecial === CaveLuck.Pig)
      showBlast(this.ui.m_effects, "dz_zhadan", at, () =>
        showBlast(this.ui.m_effects, "dz_zaitou", at),
      );
    const dug = Object.keys(fromJson(grids));
    const gain = fromJson(inv);
    // From here until showResult the log keeps silent about this dig.
    this.untold.add(gain);
    // A function of its own for each dig, so that quick ones all have their result.
    timer.once(oldSpecial > 0 ? LUCKY_RESULT_MS : RESULT_MS, this, () =>
      this.showResult(dug, gain, multiplier, newSpecial),
    );
    this.refreshCount();
  }

  private showResult(
    dug: readonly string[],
    inv: Inventory,
    multiplier: number,
    luck: CaveLuck,
  ): void {
    const { m_effects } = this.ui;
    const places = dug.map((key) => this.field.placeOf(key, m_effects));
    for (const at of places) if (at) showFall(m_effects, at);
    if (multiplier > 1) showMultiplier(m_effects, multiplier, places[0]);
    if (luck !== CaveLuck.None) showLucky(m_effects);
    DC.floatInv2(inv);
    // Must come before refreshLog, which returns while anything is untold. With quick digs only
    // the last result lets the log through.
    this.untold.delete(inv);
    this.refreshLog();
    // Coins are laid on every dug cell that has a place, whatever the amount; other gains lay
    // none.
    if (inv?.currencyArr?.some(({ key }) => key === "CAVEGOLD"))
      for (const [i, key] of dug.entries()) this.layCoins(key, places[i]);
  }

  private layCoins(key: string, at: PointLike | undefined): void {
    if (!at) return;
    const coins = this.ui.m_effects.addChild(CaveCoins.create());
    coins.setXY(at.x - coins.width / 2, at.y - coins.height / 2);
    coins.m_t0.play();
    coins.onClick(this, this.takeCoins);
    (this.goldEffByXY[key] ??= []).push(coins);
    // Newer coins start the wait again, so all lie until 2500 ms after the last ones came.
    timer.once(COINS_LIE_MS, this, this.takeCoins);
  }

  /** A tap on any of them takes all. */
  private takeCoins(): void {
    const { endPos, goldEffByXY } = this;
    if (!endPos) return;
    // Object.entries has already copied the pairs, so deleting keys in the loop skips none.
    for (const [key, coins] of Object.entries(goldEffByXY)) {
      for (const one of coins) if (!one.isDisposed) one.fly(endPos);
      delete goldEffByXY[key];
    }
  }

  /**
   * Counts down to the next whole recovery step after caveCountTime. With a step of 600, a start
   * of 1000 and the time at 2300, 1300 have passed, 100 of them in the current step, so the clock
   * ends at 2800.
   */
  private refreshCount(): void {
    const { ui, mgr } = this;
    const { recovery_time = 0 } = VQGuildWorldCaveSettingTbl;
    const { caveCount: count, mostDigs: max } = mgr;
    ui.m_lab_count.setVars({ count, max });
    // The server may be a moment ahead.
    const passed = Math.max(0, ServerTime.serverTime - mgr.caveCountTime) % recovery_time;
    if (count >= max) ui.m_time.stop("铲子都歇好了");
    else
      ui.m_time.until(ServerTime.serverTime + recovery_time - passed, {
        // Reads the count again and starts the next countdown, unless the digs are full by then.
        onEnd: () => this.refreshCount(),
      });
    ui.m_luck.visible = mgr.luck !== CaveLuck.None;
    if (ui.m_luck.visible) ui.m_luck.url = ItemMgr.getItemIcon(LUCK_ITEMS[mgr.luck]);
  }

  // Rewards.

  private refreshFinders(): void {
    this.findAnew();
    this.showFinders();
  }

  /** What waits for him in earlier layers comes first. */
  private findAnew(): void {
    const { cave = {} } = this.mgr.caveData ?? {};
    const waits = waitsFor(DC.selfVo.username);
    // Number-like keys come in ascending order, which is what puts earlier layers in front.
    const all = Object.entries(cave).flatMap(([level, layer]) => findersOf(Number(level), layer));
    // On layer 3 all its gems are kept, found or not; of layers 1 and 2 only those with a share
    // waiting for him; deeper ones are left out.
    this.finderRewardDataArr = all.filter(
      (data) => data.level === this.showLevel || (data.level < this.showLevel && waits(data)),
    );
  }

  private showFinders(): void {
    const claim = () => this.claimShares();
    this.ui.m_gemBg.setData(this.finderRewardDataArr, (data, cell) => cell.show(data, claim));
  }

  /** One tap fetches all that waits for him. */
  private claimShares(): void {
    // The list reaches back over earlier layers, so one tap may claim in several of them, with one
    // request for each gem.
    const due = this.finderRewardDataArr.filter(waitsFor(DC.selfVo.username));
    tellTogether(() => {
      for (const { level, gem } of due) this.mgr.claim(level, gem);
    });
  }

  private onReward(): void {
    // refresh alone would not redraw the gems while showFinders is still timed, so they are
    // redrawn here at once.
    this.refreshFinders();
    this.refresh();
  }

  // The log.

  /** What his own shovel is still at it does not tell ahead. */
  private refreshLog(): void {
    // Returning loses nothing: collect takes the whole list, and showResult asks again after each
    // dig.
    if (this.untold.size > 0 || isAsking(this.mgr, eCmdType.unionCave)) return;
    this.log.collect(VQGuildMgr.ins.guildLogList);
    this.showLog();
  }

  private stepLog(): void {
    this.log.step();
    this.showLog();
  }

  private showLog(): void {
    this.ui.m_list_log.setData(this.log.texts, (words, line) => (line.m_title.text = words));
  }
}
