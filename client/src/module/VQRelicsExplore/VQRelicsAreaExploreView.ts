/*
 * Plays a relic journey on the screen, one request at a time. A tap or the automatic mode leads
 * into goOn, which asks the server for the next step; VQRelicsExploreMgr puts the answer into
 * DC.selfVo.tombData, and the view then flies to the find or passes the gate. The controller m_c1
 * holds the phase on show, and by it goOn decides whether a new step may start. Gains that come in
 * on the way wait in unseen until arrival. In automatic mode goOnByItself closes the circle after
 * a pause, until stopAuto or _setDefault ends it.
 */
import {
  clock,
  Ease,
  NodeEvent,
  Skeleton,
  SkeletonEvent,
  timer,
  tweenMs,
} from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, RelicsStep, SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { colours } from "../../../res/ui/VQCommon";
import {
  type EventSlot,
  type LayerSlot,
  UI_VQRelicsAreaExploreView,
} from "../../../res/ui/VQRelicsExplore";
import { ask, isAsking } from "../../manager/ask";
import { isBusy } from "../../manager/busy";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTombEventTbl, VQTombTbl, VQTombTreasureTbl } from "../../tbl";
import { showLocalPlayer } from "../../utils/VQViewUtils/showPlayer";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { AUTO_FORWARD_COUNT, isLayerDone, layerCount, RELICS_EVENT_NUM } from "./rules";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

/** Pixels a second. */
const DOWN_SPEED = 3500;
const SIDE_SPEED = 300;
const FLIGHT_MS = 650;
const SETTLE_MS = 320;
const TIP_MS = 1500;
/** Long enough to read a find, when the way is gone by itself. */
const AUTO_PAUSE_MS = 1300;
const HERO_SCALE = 1.05;
const EFFECTS = "dynamic/uieffect/relics/";

enum Screen {
  Rest = 0,
  Flight = 1,
  Find = 2,
  Gate = 3,
  Enter = 4,
  Home = 5,
}

/**
 * The values are page indices of the m_state controllers, in the slots of the finds as well as in
 * those of the layers.
 */
enum SlotState {
  NotStart = 0,
  Current = 1,
  Completed = 2,
}

/** One journey through a relic site: find after find, and through the gate to the next layer. */
export class VQRelicsAreaExploreView extends FUIBase<UI_VQRelicsAreaExploreView> {
  static override ui = UI_VQRelicsAreaExploreView;
  override blockOther = true;

  _autoExplore = false;
  _isGateAni = false;
  /**
   * Pixels a second, with the direction in its sign: _adjustBgPos turns it round whenever the
   * pictures reach an edge.
   */
  _sideSpeed = SIDE_SPEED;
  /** Shown once the find has been read. */
  _treasure: VQTombTreasureTbl | undefined;
  /** He has tapped while the layer's name still stood there. */
  private isEager = false;

  /** What a find has brought, while the way to it is still flown. */
  private unseen: InventoryAddGS2C[] = [];

  /** The site under the player's feet, also when the gate has led home. */
  private siteId = 0;

  /**
   * Without a site in the record nothing is redrawn and siteId keeps its last value. The farewell
   * text and the reward window need it, for by then tombId is 0.
   */
  _refresh(): void {
    const site = VQTombTbl.getCfg(DC.selfVo.tombData.tombId);
    if (!site) return;
    const { ui } = this;
    this.siteId = site.id;
    ui.m_name.title = `${site.name} 第${DC.selfVo.tombData.level}层`;
    ui.m_bg0.url = ui.m_bg1.url = `dynamic/VQRelicsExplore/bg/${site.res}.jpg`;
    this._refreshProgress();
    this._refreshEvents();
    this._refreshRewards();
    this._refreshAutoState();
    this.refreshGate();
  }

  _refreshAutoState(): void {
    const { exploreCount } = DC.selfVo.tombData;
    const { ui } = this;
    ui.m_isAuto.selectedIndex = exploreCount >= AUTO_FORWARD_COUNT ? 1 : 0;
    ui.m_auto.selected = this._autoExplore;
    ui.m_lab_auto.text = `前进（${exploreCount}/${AUTO_FORWARD_COUNT}）次开启自动前进`;
  }

  _refreshEvents(): void {
    const { eventArr } = DC.selfVo.tombData;
    // There is a slot for each of the RELICS_EVENT_NUM finds of a layer. With two finds made, the
    // first is Completed, the second Current, and the rest get undefined and show as NotStart.
    const slots = Array.from({ length: RELICS_EVENT_NUM }, (_, at) => eventArr.at(at));
    this.ui.m_events.setData(slots, (id, slot: EventSlot, at) => {
      const cfg = id === undefined ? undefined : VQTombEventTbl.getCfg(id);
      const isLast = at === eventArr.length - 1;
      slot.m_state.selectedIndex =
        cfg === undefined ? SlotState.NotStart : isLast ? SlotState.Current : SlotState.Completed;
      slot.m_kind.selectedIndex = cfg?.type ?? 0;
      slot.m_icon.icon = cfg ? `dynamic/icon/${cfg.icon}.png` : "";
    });
  }

  _refreshRewards(): void {
    const gains = DC.selfVo.tombData.itemArr.flatMap((inv) => ItemMgr.getItemArr(inv, true));
    const { m_earnings, m_earn_empty } = this.ui;
    m_earnings.show(gains);
    m_earn_empty.visible = gains.length === 0;
    if (gains.length > 0) m_earnings.scrollToView(gains.length - 1);
  }

  /**
   * A layer's bar follows from its place beside the current level. At level 3 with two finds made,
   * layer 2 is full, layer 3 stands at 2 and layer 4 at 0. The index counts from 0, the layers
   * from 1.
   */
  _renderProgressItem(index: number, item: LayerSlot, ani = false): void {
    const { level, eventArr, tombId } = DC.selfVo.tombData;
    const count = layerCount(VQTombTbl.getCfg(tombId) ?? { arearank: [1] });
    const layer = index + 1;
    item.m_last.selectedIndex = layer === count ? 1 : 0;
    item.m_state.selectedIndex =
      layer < level
        ? SlotState.Completed
        : layer === level
          ? SlotState.Current
          : SlotState.NotStart;
    item.m_title.title = `第${layer}层`;
    item.tint = layer > level ? colours.inTheDark : "#FFFFFF";
    const progress = layer < level ? RELICS_EVENT_NUM : layer === level ? eventArr.length : 0;
    item.m_bar.set({ max: RELICS_EVENT_NUM, value: progress });
    if (!ani) return;
    item.m_ani.visible = true;
    item.m_t0.play(() => (item.m_ani.visible = false));
  }

  /**
   * The server's answer comes before the way to the find has been flown, so a gain of the journey
   * told at once would give the find away. It waits in unseen while the request is out or the
   * flight runs; other gains are told directly.
   */
  _onInv(inv: InventoryAddGS2C): void {
    const isAhead =
      isAsking(this, eCmdType.relicsForward) || this.ui.m_c1.selectedIndex === Screen.Flight;
    // The stock tells all gains but the journey's own finds.
    if (isAhead && inv.z7z8Str === enumInvZ7Z8Str.noPopSettlement) this.unseen.push(inv.copyOne());
    else this.tellGain(inv);
  }

  /**
   * Looks for the first gained item that is the piece of a treasure; entries with a count of 0 or
   * less are passed over. In automatic mode the badge plays at once, otherwise the treasure is
   * kept in _treasure for showFind to play.
   */
  private tellGain(inv: InventoryAddGS2C): void {
    const rows = VQTombTreasureTbl.getAllCfg();
    const treasure = inv.itemArr
      .filter(({ num }) => num > 0)
      .map(({ id }) => rows.find(({ costitem }) => Number(costitem[0][0]) === id))
      .find(Boolean);
    if (treasure && this._autoExplore) this._playProgressAni(treasure);
    else if (treasure) this._treasure = treasure;
    if (inv.z7z8Str === enumInvZ7Z8Str.noPopSettlement) DC.floatInv2(inv);
  }

  _playProgressAni({ costitem: [[key, needed]] }: VQTombTreasureTbl): void {
    const { m_badge, m_t_badge } = this.ui;
    m_t_badge.stop();
    const held = DC.getItemCostNum(key);
    m_badge.m_icon.icon = ItemMgr.getItemIcon(key);
    // The bar stops at its maximum while the text tells the true number: 12 held of 10 needed fill
    // the bar and read 12/10.
    m_badge.m_bar.set({ max: needed, value: Math.min(held, needed) });
    m_badge.m_title.text = `${held}/${needed}`;
    m_badge.m_glows.selectedIndex = held >= needed ? 1 : 0;
    m_badge.visible = true;
    m_t_badge.play();
  }

  /** Into the site, from above. */
  _playEffect4(callback: () => void): void {
    SoundUtils.ins.playSoundById(SoundEnum.VQ_DI_GONG_FEI_RU);
    this.playEffect("embers", 3, callback);
  }

  /**
   * The flag counts as moving in isMoving, so no step can begin until the effect has stopped. It
   * has to fall before the callback, which leads on to the next phase.
   */
  _playWarpGateEffect(success: boolean, callback: () => void): void {
    this._isGateAni = true;
    SoundUtils.ins.playSoundById(SoundEnum.VQ_DI_GONG_CHUAN_SONG);
    this.playEffect(success ? "portal" : "smoke", 1, () => {
      this._isGateAni = false;
      callback();
    });
  }

  _playTransitionAni(c1: Screen, callback: () => void, delay = TIP_MS): void {
    const { ui } = this;
    const { level } = DC.selfVo.tombData;
    // Read from siteId and not from tombData, because on the way home the record no longer names a
    // site.
    const site = VQTombTbl.getCfg(this.siteId);
    ui.m_c1.selectedIndex = c1;
    ui.m_tip.visible = site !== undefined;
    if (site)
      ui.m_tip_text.title = c1 === Screen.Home ? `走出了${site.name}` : `${site.name} 第${level}层`;
    (c1 === Screen.Home ? ui.m_t_fail : ui.m_t_appear).play();
    timer.once(delay, this, () => {
      ui.m_tip.visible = false;
      callback();
    });
  }

  /** One frame of the flight: both pictures fall, and drift from side to side. */
  _loopBg(): void {
    this._adjustBgPos();
    const { m_bg0, m_bg1 } = this.ui;
    // Scaled by the time since the last frame, so the speed holds at any frame rate: 0.016 s gives
    // 56 pixels down and about 5 to the side.
    const down = Math.round(DOWN_SPEED * clock.deltaSeconds);
    m_bg0.x += Math.round(this._sideSpeed * clock.deltaSeconds);
    m_bg1.x = m_bg0.x;
    m_bg0.y += down;
    m_bg1.y += down;
  }

  /**
   * Keeps the two pictures an endless strip: the one that has left at the bottom is set right on
   * top of the other. Sideways they may go from 0 to farthest, which is negative because they are
   * wider than the frame: at 1000 and 1200 it is -200. Past either end they are put back on it,
   * and the drift turns.
   */
  _adjustBgPos(): void {
    const { m_bgs, m_bg0, m_bg1 } = this.ui;
    for (const [one, other] of [
      [m_bg0, m_bg1],
      [m_bg1, m_bg0],
    ])
      if (one.y >= m_bgs.height) one.y = other.y - one.height;
    const farthest = m_bgs.width - m_bg0.width;
    if (m_bg0.x > 0 || m_bg0.x < farthest) {
      m_bg0.x = m_bg1.x = m_bg0.x > 0 ? 0 : farthest;
      this._sideSpeed = -this._sideSpeed;
    }
  }

  _openRewardView(): void {
    // The mode, the card and the kept treasure are cleared before the rewards come up, so nothing
    // of the finished journey goes on behind them.
    this._setDefault();
    const view = UINameConst.VQRelicsAreaExploreRewardView;
    FGUIManager.ins.closePanel(view.uiName);
    FGUIManager.ins.createOrOpenPanel2(view, {
      args: [1, this.siteId],
      showAni: enumWindowAniType.Scale,
    });
  }

  _setDefault(): void {
    const { ui } = this;
    this._autoExplore = this.isEager = false;
    this._treasure = undefined;
    ui.m_card.visible = ui.m_tip.visible = false;
    ui.m_c1.selectedIndex = Screen.Rest;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_layers.itemRenderer = (index, item) => this._renderProgressItem(index, item);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_forward.onClick(this, () => {
      // While the layer's name is on show goOn turns the tap away as busy. The wish is noted
      // first, and toRest carries it out on arrival; a tap in another phase clears it.
      this.isEager = ui.m_c1.selectedIndex === Screen.Enter;
      this.goOn();
    });
    ui.m_btn_treasure.onClick(this, () => VQRelicsExploreMgr.ins.openTreasures());
    ui.m_auto.onChanged(this, () => {
      this._autoExplore = ui.m_auto.selected;
      // Switching on starts the first step at once. Switching off only lowers the flag, and a step
      // already under way is still played to its end.
      if (this._autoExplore) this.goOn();
    });
    VQReddotManager.ins.bindReddot(ui.m_btn_treasure.m_red, VQReddotConst.relicsExploreEnough2);
    ui.m_bgs.on(NodeEvent.RESIZE, this, this.restBackgrounds);
    void showLocalPlayer(ui.m_hero, HERO_SCALE);
  }

  override onEnable(): void {
    this._setDefault();
    E.ins.on(EventName.INVENTORY_ADD_GS2C, this, this._onInv);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.onReconnect);
    this._refresh();
    this.restBackgrounds();
    // Once the layer has finds, the player comes back to a journey in progress and stands at rest
    // at once. Only a layer without finds is entered with the effect and the flight.
    if (DC.selfVo.tombData.eventArr.length > 0) return;
    this.ui.m_c1.selectedIndex = Screen.Enter;
    this._playEffect4(() => {});
    this.fly(() => this._playTransitionAni(Screen.Enter, this.toRest));
  }

  /** Whoever turns back at the last gate still sees what the journey has brought. */
  override onClosePanel(): void {
    // While the journey runs, or when no site was ever shown, the window simply closes. Otherwise
    // the journey is over and its rewards are shown instead.
    if (this.siteId === 0 || VQRelicsExploreMgr.isUnderWay) return this.close();
    // Waiting timers are dropped first, or a delayed arrival or the pending call for the rewards
    // would still come after they have been opened here.
    timer.clearAll(this);
    this.ui.m_effects.removeChildren(true);
    this._openRewardView();
  }

  override onDisable(): void {
    this.tellUnseen();
    this._isGateAni = false;
    this.ui.m_effects.removeChildren(true);
    SoundUtils.ins.recoverChapterMusic();
  }

  /** Also to whoever turns back before he is there. */
  private tellUnseen(): void {
    // splice(0) empties the list before the first gain is told, so none is told twice when
    // onDisable follows an arrival.
    for (const inv of this.unseen.splice(0)) this.tellGain(inv);
  }

  /**
   * An arrow field, because it is handed over as a bare callback and must keep its this. isEager
   * is cleared last, since the choice between going on at once and after the pause depends on it.
   */
  private readonly toRest = () => {
    this.ui.m_c1.selectedIndex = Screen.Rest;
    this.refreshGate();
    if (this.isEager) this.goOn();
    else this.goOnByItself();
    this.isEager = false;
  };

  /**
   * Rest and Find are the phases in which the player stands still. In all others a callback is yet
   * to come that sets the next phase, so neither a new step nor a fresh record may cut in.
   */
  private get isMoving(): boolean {
    const screen: Screen = this.ui.m_c1.selectedIndex;
    return (screen !== Screen.Rest && screen !== Screen.Find) || this._isGateAni;
  }

  private get isBusy(): boolean {
    return this.isMoving || isAsking(this, eCmdType.relicsForward);
  }

  private goOn(): void {
    if (this.isBusy) return;
    // Drops the automatic step that may still be waiting. Without this a tap during the pause
    // would be followed by a second step from the old timer.
    timer.clear(this, this.whenSeen);
    const { tombData } = DC.selfVo;
    if (!VQRelicsExploreMgr.isUnderWay) return this.stopAuto("这一趟已经走完了");
    // The gate goes before the mode: with the layer done neither Auto nor Forward is asked for,
    // even in automatic mode.
    const how = isLayerDone(tombData)
      ? RelicsStep.Gate
      : this._autoExplore
        ? RelicsStep.Auto
        : RelicsStep.Forward;
    // A cut line only holds him up.
    const onFailed = (refusal?: string) =>
      refusal === undefined ? this.goOnByItself() : this.stopAuto("自动前进停下了");
    // The callback uses the how of the request and does not work it out anew, because the record
    // has moved on by the time of the answer: after a gate the new layer is no longer done.
    const wentOut = ask(this, eCmdType.relicsForward, { value: [how], onFailed, alone: true }, () =>
      how === RelicsStep.Gate ? this.passGate() : this.showFind(),
    );
    // A request that did not go out brings no answer to continue from, so the automatic mode sets
    // its next try itself.
    if (!wentOut) this.goOnByItself();
  }

  private goOnByItself(): void {
    // Without automatic mode this does nothing, so every arrival may call it unasked.
    if (this._autoExplore) timer.once(AUTO_PAUSE_MS, this, this.whenSeen, [() => this.goOn()]);
  }

  /** Below a fight that he has begun, or a window that he has opened, nothing goes on by itself. */
  private whenSeen(act: () => void): void {
    // Looks again after each AUTO_PAUSE_MS until this window is on top and no fight runs, and only
    // then acts. The same wait holds back the reward window after the last gate.
    const isSeen = FGUIManager.ins.topPageName === UINameConst.VQRelicsAreaExploreView.uiName;
    if (!isSeen || isBusy("fight")) timer.once(AUTO_PAUSE_MS, this, this.whenSeen, [act]);
    else act();
  }

  private stopAuto(why: string): void {
    // Tapping by hand also ends here, and then no message is shown, as there was no automatic mode
    // to stop.
    if (!this._autoExplore) return;
    this._autoExplore = false;
    this._refreshAutoState();
    FloatEffect.upItems(why);
  }

  /** The answer is there already; the way to the find is flown. */
  private showFind(): void {
    const { ui } = this;
    ui.m_card.visible = false;
    ui.m_c1.selectedIndex = Screen.Flight;
    this.fly(() => {
      // The newest find is the last one in the record. An empty list falls back to id 0, and a
      // missing row leaves title and text empty.
      const row = VQTombEventTbl.getCfg(DC.selfVo.tombData.eventArr.at(-1) ?? 0);
      ui.m_c1.selectedIndex = Screen.Find;
      ui.m_card.visible = true;
      ui.m_card_icon.icon = `dynamic/icon/${row?.icon}.png`;
      ui.m_card_title.text = row?.name ?? "";
      ui.m_card_text.text = row?.narrative ?? "";
      ui.m_t_card.play();
      // Has to come before _treasure is read, because by hand it is tellGain that fills the field
      // from the gains held back. In automatic mode tellGain has played the badge already and
      // leaves the field alone.
      this.tellUnseen();
      this._refresh();
      // _refresh has drawn the layers plainly; this second pass adds the animation on the current
      // one.
      this._refreshProgress(true);
      if (this._treasure) this._playProgressAni(this._treasure);
      this._treasure = undefined;
      this.goOnByItself();
    });
  }

  private passGate(): void {
    const { ui } = this;
    // The answer has renewed the record already: a tombId above 0 means that another layer waits,
    // 0 that the gate has led home.
    const leadsOn = VQRelicsExploreMgr.isUnderWay;
    ui.m_card.visible = false;
    ui.m_c1.selectedIndex = Screen.Gate;
    this._playWarpGateEffect(leadsOn, () => {
      ui.m_gate.visible = false;
      const showRewards = () => this.whenSeen(() => this._openRewardView());
      if (!leadsOn) return this._playTransitionAni(Screen.Home, showRewards);
      // The new layer is drawn before the flight, while its name appears only on arrival; toRest
      // then frees the way for the next step.
      this._refresh();
      this.fly(() => this._playTransitionAni(Screen.Enter, this.toRest));
    });
  }

  private _refreshProgress(ani = false): void {
    const { tombId, level } = DC.selfVo.tombData;
    const site = VQTombTbl.getCfg(tombId);
    const { m_layers } = this.ui;
    m_layers.numItems = site ? layerCount(site) : 0;
    // Levels count from 1 and cells from 0. A cell may be missing, and then the animation is left
    // out.
    const current = m_layers.cellAt(level - 1);
    if (ani && current) this._renderProgressItem(level - 1, current, true);
  }

  private refreshGate(): void {
    const isOpen = isLayerDone(DC.selfVo.tombData);
    this.ui.m_gate.visible = isOpen;
    this.ui.m_btn_forward.title = isOpen ? "过门" : "前进";
  }

  /** The pictures rush by, and come to rest with one of them over the whole screen. */
  private fly(arrive: () => void): void {
    // Runs the strip for FLIGHT_MS, then lets it glide to rest, always downwards. With a frame of
    // 1000 by 1600 the pictures are 2400 high and rest at -400. If the lower one stands at 500 it
    // is already past, so the upper one at -1900 is taken and both move 1500 down. At -1000 the
    // lower one itself is taken, with 600 to go.
    timer.frameLoop(1, this, this._loopBg);
    timer.once(FLIGHT_MS, this, () => {
      // The loop must end before the tweens begin, or both would move the same y.
      timer.clear(this, this._loopBg);
      this._adjustBgPos();
      const { m_bg0, m_bg1 } = this.ui;
      const rest = this.restY;
      const [next, other] = [m_bg0, m_bg1].sort((a, b) => b.y - a.y);
      const shown = next.y <= rest ? next : other;
      const way = rest - shown.y;
      for (const one of [m_bg0, m_bg1])
        tweenMs.to(one, { y: one.y + way }, SETTLE_MS, { owner: this, ease: Ease.cubicOut });
      timer.once(SETTLE_MS, this, arrive);
    });
  }

  private get restY(): number {
    return (this.ui.m_bgs.height - this.ui.m_bg0.height) / 2;
  }

  private restBackgrounds(): void {
    // Sets the second picture right above the first, without a gap, which _adjustBgPos relies on.
    // It runs on each resize too, since the sizes hang on the width of the frame.
    const { m_bgs, m_bg0, m_bg1 } = this.ui;
    // Wider than the screen by a fifth, on any screen: it drifts across.
    const width = m_bgs.width * 1.2;
    for (const one of [m_bg0, m_bg1]) one.set({ width, height: width * 2 });
    m_bg0.set({ x: -100, y: this.restY });
    m_bg1.set({ x: -100, y: this.restY - m_bg0.height });
  }

  private playEffect(name: string, speed: number, callback: () => void): void {
    const { m_effects } = this.ui;
    // One effect at a time: an older one is removed before the new one is added. The callback
    // comes when the skeleton has stopped, so the phase lasts as long as the animation does.
    m_effects.removeChildren(true);
    const effect = m_effects.addChild(new Skeleton(EFFECTS + name));
    effect.playbackRate = speed;
    effect.setScale(2);
    effect.once(SkeletonEvent.STOPPED, this, () => {
      effect.destroy();
      callback();
    });
    effect.play("a", false);
  }

  /** The player's record has come anew, and with it how far he is. Who is on his way arrives first. */
  private onReconnect(): void {
    if (this.isMoving) return;
    // Kept aside because _setDefault clears the mode. It is given back only if the journey still
    // runs; if it has ended meanwhile, the rewards are opened unless their window is there
    // already.
    const isAuto = this._autoExplore;
    this._setDefault();
    if (VQRelicsExploreMgr.isUnderWay) {
      this._autoExplore = isAuto;
      this._refresh();
      return this.goOnByItself();
    }
    const { uiName } = UINameConst.VQRelicsAreaExploreRewardView;
    if (!FGUIManager.ins.getActivePanel(uiName)) this.onClosePanel();
  }
}
