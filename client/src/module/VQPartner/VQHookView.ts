/*
 * Plays the dog's run along the road and shows the rewards that have gathered in the box. checkRun
 * starts the running, the depth sorting and a chain of random events; a find or a fight plays on
 * one lane, sends icons flying to the box and then asks for the next event. clearAni stops all of
 * this and raises the chain number, by which callbacks that arrive late see that they are out of
 * date. Apart from that, redraw brings pictures, panel and box up to date from the idle reward
 * data, and a clock refreshes the panel while it is open.
 */
import {
  chance,
  type Skeleton,
  timer,
  type Pointer,
  type Transition,
  type UILoader,
} from "../../../../engine";
import { GetOutPutMsg, OutPutData } from "../../../message/game/TaskMsg";
import {
  type IdleRewardItem,
  LANES,
  UI_HookGetReward,
  UI_VQHookView,
} from "../../../res/ui/VQPartner";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { type ItemPair, VQDogPlaceEventTbl } from "../../tbl";
import { isClickUI, showMonster, showSK, transitionComplete } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { mergePairs } from "../item/rules";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { TOO_EARLY } from "../VQHangeUp/HangUpSource";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";
import { HookGetRewardView } from "./HookGetRewardView";
import { IdleDogCtrl } from "./IdleDogCtrl";

// This runs when the module loads, so the binding is in place before a VQHookView can be built.
// The view relies on it for the setVirtual and refresh methods of its panel.
UI_HookGetReward.bind(HookGetRewardView);

const DEPTH_MS = 300;
const CLOCK_MS = 1000;
/** He runs a little way first: a monster's pictures would hold up the page's own. */
const FIRST_EVENT_MS = 1500;
const BOX_SPINE = "dynamic/ui/VQDogPlace/SK/dz_ui_baoxiang";
const PICKS = [0, 1, 2, 3, 4];
/**
 * Must stay the last entry of PICKS: the pick with this number is the one that asks for the next
 * event.
 */
const LAST_PICK = 4;
/**
 * clearAni takes hooks off by these names, moveDog and get0 to get4. A hook that pickBone sets
 * under another name would outlive the run.
 */
const DROP_HOOKS = ["moveDog", ...PICKS.map((at) => `get${at}`)];
const EVENT_HOOKS = ["moveDog", "attack"];
const DOG_X = 210;

enum RoadEvent {
  Find = 1,
  Monster = 2,
}

/** The road on which the dog gathers while the player is away. */
export class VQHookView extends FUIBase<UI_VQHookView> {
  static override ui = UI_VQHookView;

  protected override readonly follows = [EventName.VQ_HANGUP_TIME_CHANGED];

  /**
   * Place in the rewards list of the next find. It goes round the list and returns to 0 when the
   * dog reaches another place.
   */
  _showRewardIdx = 0;
  _runing = false;
  /**
   * Kept by the rewards getter until redraw sees another place and drops it.
   */
  _rewards: ItemPair[] | undefined = undefined;
  boxSp: Skeleton | undefined = undefined;
  dogCtrl: IdleDogCtrl | undefined = undefined;
  /** Tells the chain of events that runs from one that has been stopped. */
  private chain = 0;
  /**
   * Id of the place last drawn. redraw compares it, so that pictures and rewards are set anew only
   * when the dog has moved on.
   */
  private place = 0;

  /** Ignored while the panel is on its way. */
  set hookPop(visible: boolean) {
    const { m_panel, m_open, m_close } = this.ui;
    if (m_open.playing || m_close.playing || m_panel.visible === visible) return;
    if (visible) {
      // Visible comes first, because refreshPanel does nothing for a hidden panel. On closing it
      // is the other way round: the panel is hidden when m_close has played to its end.
      m_panel.visible = true;
      this.refreshPanel();
      m_open.play();
    } else m_close.play(() => (m_panel.visible = false));
  }

  override onAwake(): void {
    const { ui } = this;
    this.boxSp = undefined;
    ui.m_panel.setVirtual((pair, cell) => this.renderReward(pair, cell));
    ui.m_panel.m_btn_get.onClick(this, this.onClaim);
    ui.m_panel.m_btn_fast.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFastIdleView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    this.dogCtrl = new IdleDogCtrl(ui.m_dog);
  }

  override onEnable(): void {
    this.ui.onClick(this, this.onStageClick);
    GSMIns.onRecord(OutPutData, this, this.redraw).onRecord(GetOutPutMsg, this, this.redraw);
    timer.loop(CLOCK_MS, this, this.refreshPanel);
    this.redraw();
    this.showBox();
    // The dog starts on the middle one of the lanes 0 to 2. laneY gives the line on which it
    // stands, so its height is taken off to get its upper edge.
    this.ui.m_dog.set({ x: DOG_X, y: this.laneY(1) - this.ui.m_dog.height });
    this.checkRun();
  }

  override onDisable(): void {
    this.clearAni();
  }

  /**
   * Can be called again at any time. A page that is not selected is left alone, and while the dog
   * is already running only the full mark is brought up to date. After clearAni a call starts a
   * new run.
   */
  checkRun(): void {
    if (this.pageCtrl && !this.pageCtrl.isSelected) return;
    const { ui } = this;
    ui.m_isMax.selectedIndex = Number(VQIdleRewardData.ins.isMax);
    if (this._runing) return;
    this._runing = true;
    this.dogCtrl?.run();
    ui.m_map.m_run.play(null, -1);
    this.sortDepth();
    timer.loop(DEPTH_MS, this, this.sortDepth);
    // The number is handed down through all events of this run. Once clearAni has raised
    // this.chain, the comparison fails and the old run asks for nothing more.
    const chain = ++this.chain;
    timer.once(FIRST_EVENT_MS, this, () => void this.randomEvent(chain));
  }

  /**
   * The chain number goes up before anything is stopped, so that whatever a stopped transition
   * sets off already finds itself out of date. The hooks come off as well, since they hold the
   * lane and chain of the event that set them.
   */
  clearAni(): void {
    const { m_map, m_open, m_close } = this.ui;
    this._runing = false;
    this.chain++;
    for (const lane of LANES.keys()) {
      const [drop, event] = [this.dropOf(lane), this.eventOf(lane)];
      for (const hook of DROP_HOOKS) drop?.setHook(hook, null);
      for (const hook of EVENT_HOOKS) event?.setHook(hook, null);
      drop?.stop();
      event?.stop();
    }
    m_map.m_monster.removeChildren(true);
    this.dogCtrl?.stop();
    m_map.m_run.stop();
    timer.clear(this, this.sortDepth);
    // The panel goes with the end of its transition, which a stopped one does not tell.
    if (m_close.playing) this.ui.m_panel.visible = false;
    for (const transition of [m_open, m_close]) if (transition.playing) transition.stop();
  }

  parseArr(pairs: readonly ItemPair[]): ItemPair[] {
    return mergePairs(pairs);
  }

  showBox(): void {
    if (this.boxSp) return;
    // The picture arrives later. Calls to checkBoxAni until then find no box and return, so the
    // state is applied once here.
    void showSK(BOX_SPINE, this.ui.m_boxPos, { aniName: "idle1_a", scale: 1.9 }).then((spine) => {
      this.boxSp = spine;
      this.checkBoxAni();
    });
  }

  /**
   * An empty box plays idle1_a, a filled one idle2_a while getTimePec is below 0.5 and idle3_a
   * from there on. With count1 at 3 and a share of 0.6 it is idle3_a. The animation is changed
   * only when it differs, or each redraw would start the loop afresh.
   */
  checkBoxAni(): void {
    const { boxSp } = this;
    const data = VQIdleRewardData.ins;
    if (!boxSp || boxSp.destroyed) return;
    const full = data.getTimePec() < 0.5 ? "idle2_a" : "idle3_a";
    const target = data.count1 <= 0 ? "idle1_a" : full;
    if (boxSp.currentAnimation !== target) boxSp.play(target, true);
  }

  /**
   * While the panel is open, a click beside it closes it. While it is closed, only a click on the
   * box area opens it, which also puts the pointing hand away.
   */
  onStageClick({ stageX: x, stageY: y }: Pointer): void {
    const { m_panel, m_boxArea, m_hand } = this.ui;
    if (m_panel.visible) {
      if (!isClickUI(x, y, m_panel)) this.hookPop = false;
    } else if (isClickUI(x, y, m_boxArea)) {
      this.hookPop = true;
      m_hand.visible = false;
    }
  }

  /**
   * The place's own rewards, with the box as the last entry. Finds go through this list one by
   * one, and a beaten monster drops all of it.
   */
  private get rewards(): ItemPair[] {
    const { dogCfg, boxShowId } = VQIdleRewardData.ins;
    return (this._rewards ??= [...dogCfg.power, [boxShowId, dogCfg.box]]);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { dogCfg, isMax } = VQIdleRewardData.ins;
    if (this.place !== dogCfg.id) {
      this.place = dogCfg.id;
      this._rewards = undefined;
      this._showRewardIdx = 0;
      ui.m_place.text = dogCfg.chaptername;
      ui.m_sky.url = `dynamic/ui/uibg/view-${dogCfg.pic}.jpg`;
      const { m_map } = ui;
      // The four tiles share one ground picture, while the five things beside the road have one
      // each. A pic of 3 gives ground-3.png and thing1-3.png to thing5-3.png.
      for (const at of [0, 1, 2, 3])
        (m_map.m_road.getChild(`tile${at}`) as UILoader).url = roadURL("ground", dogCfg.pic);
      for (const at of [1, 2, 3, 4, 5])
        (m_map.getChild(`thing${at}`) as UILoader).url = roadURL(`thing${at}`, dogCfg.pic);
    }
    ui.m_isMax.selectedIndex = Number(isMax);
    ui.m_panel.m_btn_fast.m_red.visible = VQIdleRewardData.ins.isQuickFree;
    this.refreshPanel();
    this.checkBoxAni();
  }

  private refreshPanel(): void {
    if (this.ui.m_panel.visible)
      this.ui.m_panel.refresh(this.parseArr(VQIdleRewardData.ins.getWaiting()));
  }

  private renderReward([key, count]: ItemPair, cell: IdleRewardItem): void {
    cell.m_item.setData(key, count);
    // A reward for which the present place has no rate, or a rate of 0, shows its amount without a
    // speed.
    const rate = VQIdleRewardData.ins.getReward().find(([other]) => other === key)?.[1];
    cell.m_speed.text = rate ? `${rate}/时` : "";
  }

  private onClaim(): void {
    // The limit is in seconds and is told in whole minutes, rounded down: 150 gives 2.
    const { canReceive, minOfflineTime } = VQIdleRewardData.ins;
    if (!canReceive)
      return FloatEffect.upItems(`${TOO_EARLY}${Math.floor(minOfflineTime / 60)}分钟，无法领取`);
    E.ins.event(EventName.VQ_HANGUP_VIEW_CLICK_RECEIVE_BTN);
    this.hookPop = false;
  }

  /** What is further left stands nearer; things and monsters lie over all of it. */
  private sortDepth(): void {
    // Positions change as the road runs, so this is repeated by a timer. Things are ordered from
    // right to left: of two at 300 and 100 the first gets 0 and the second 1, so the left one lies
    // on top. With all five there, the items get 5 and the monsters 6.
    const { m_map } = this.ui;
    const things = [1, 2, 3, 4, 5]
      .flatMap((at) => (m_map.getChild(`thing${at}`) as UILoader | null) ?? [])
      .sort((a, b) => b.x + b.offsetX - (a.x + a.offsetX));
    things.forEach((thing, order) => (thing.sortingOrder = order));
    for (const at of PICKS) itemOf(m_map, at).sortingOrder = things.length;
    m_map.m_monster.zOrder = things.length + 1;
  }

  /** One after the other. Each asks for the next when it ends. */
  private async randomEvent(chain: number): Promise<void> {
    // Only kinds that this view can play and that have weight count; a numeric enum also has its
    // numbers as keys, so 1 and 2 pass. Without one the chain ends here, as it would otherwise ask
    // again frame after frame.
    const kinds = VQDogPlaceEventTbl.getAllCfg().filter(
      ({ type, typeweight }) => type in RoadEvent && typeweight > 0,
    );
    if (kinds.length === 0 || chain !== this.chain) return;
    const kind: RoadEvent = VQDogPlaceEventTbl.getEvent();
    // A kind that is neither of the two is passed over, and the next is asked for one frame later,
    // not in a direct call, so that a row of them cannot hold up the page.
    if (kind === RoadEvent.Find) this.pickBone(chain);
    else if (kind === RoadEvent.Monster) await this.battle(chain);
    else timer.frameOnce(1, this, () => void this.randomEvent(chain));
  }

  /**
   * One find is five pieces of the same reward. With three rewards the index goes 0, 1, 2 and back
   * to 0. The hooks are set before play, since the transition calls them on its way: moveDog
   * brings the dog to the lane, get0 to get4 pick up the pieces.
   */
  private pickBone(chain: number): void {
    const { rewards, ui } = this;
    const [id] = rewards[this._showRewardIdx];
    this._showRewardIdx = (this._showRewardIdx + 1) % rewards.length;
    const lane = chance.int(0, LANES.length - 1);
    for (const at of PICKS) itemOf(ui.m_map, at).url = ItemMgr.getItemIcon(id);
    const drop = this.dropOf(lane);
    if (!drop) return;
    drop.setHook("moveDog", () => this.dogCtrl?.moveTo(this.laneY(lane)));
    for (const at of PICKS) drop.setHook(`get${at}`, () => this.pickOne(id, at, chain));
    drop.play();
  }

  private pickOne(id: ItemPair[0], pick: number, chain: number): void {
    const { ui } = this;
    this.dogCtrl?.pick();
    const from = ui.m_dog.localToGlobal(ui.m_dog.width / 2, ui.m_dog.height / 2);
    VQFlyMgr.inst.flyLinear(from, this.boxPoint, ui, ItemMgr.getItemIcon(id), () => this.showGot());
    // The first four picks only send their icon to the box. The last one may let the dog speak and
    // keeps the chain going.
    if (pick !== LAST_PICK) return;
    const line = VQDogPlaceEventTbl.getEventDialog(this.place);
    if (line) this.dogCtrl?.speak(line);
    void this.randomEvent(chain);
  }

  private async battle(chain: number): Promise<void> {
    const { m_monster } = this.ui.m_map;
    const { monsterid } = VQIdleRewardData.ins.dogCfg;
    const spine = await showMonster(chance.pick(monsterid), m_monster, 1);
    // The monster takes time to load, and the page may have been stopped or destroyed meanwhile.
    // The same check follows the wait for the transition, for the same reason.
    if (chain !== this.chain || this.destroyed) return;
    spine?.setScale(-1, 1);
    const lane = chance.int(0, LANES.length - 1);
    const event = this.eventOf(lane);
    if (!event) return;
    event.setHook("moveDog", () => this.dogCtrl?.moveTo(this.laneY(lane)));
    event.setHook("attack", () => this.dogCtrl?.attack());
    await transitionComplete(event);
    if (chain !== this.chain || this.destroyed) return;
    // The monster goes before its drop flies and before the next event, which may put another into
    // the same holder.
    m_monster.removeChildren(true);
    this.flyDrop(lane);
    void this.randomEvent(chain);
  }

  private flyDrop(lane: number): void {
    const { ui, rewards } = this;
    const { m_monster } = ui.m_map;
    const from = m_monster.localToGlobal(0, -m_monster.height / 2);
    // The height comes from the lane, 80 above its line, and not from the holder, which is the
    // same for all lanes. laneY is in the view's coordinates, so it is turned into a global one
    // first.
    from.y = ui.localToGlobal(0, this.laneY(lane)).y - 80;
    // One icon flies for each reward, but only the last in the list plays the arrival effect, so
    // it plays once for the whole drop.
    rewards.forEach(([id], at) =>
      VQFlyMgr.inst.flyBezier(from, this.boxPoint, ui, ItemMgr.getItemIcon(id), () => {
        if (at === rewards.length - 1) this.showGot();
      }),
    );
  }

  private showGot(): void {
    if (!this.destroyed) ResManager.playGMoive(this.ui.m_got);
  }

  /**
   * Middle of the box in global coordinates, which is also how the flights' starting points are
   * given.
   */
  private get boxPoint() {
    const { m_boxPos } = this.ui;
    return m_boxPos.localToGlobal(m_boxPos.width / 2, m_boxPos.height / 2);
  }

  private laneY(lane: number): number {
    return this.ui.m_map.y + LANES[lane];
  }

  /**
   * A lane outside 0 to 2 gives undefined, here and in eventOf. The callers check for that, and in
   * pickBone and battle it ends the chain.
   */
  private dropOf(lane: number): Transition | undefined {
    const { m_drop0, m_drop1, m_drop2 } = this.ui.m_map;
    return [m_drop0, m_drop1, m_drop2][lane];
  }

  private eventOf(lane: number): Transition | undefined {
    const { m_event0, m_event1, m_event2 } = this.ui.m_map;
    return [m_event0, m_event1, m_event2][lane];
  }
}

const roadURL = (name: string, land: string): string => `dynamic/partnerRoad/${name}-${land}.png`;

const itemOf = (map: UI_VQHookView["m_map"], at: number): UILoader =>
  map.getChild(`item${at}`) as UILoader;
