/*
 * Runs the mine's page: a tap becomes a stroke and a request, and the answers come back as a
 * record, which breaks the stone, and as inventory deltas, which say what was won. The two are
 * joined in one of three ways. Loot of plain cells is queued in `awardPos` and matched with deltas
 * in order of arrival; a find collects its deltas in `taken` until its rolls have been shown; and
 * while a whole layer is dug, everything gathers in `held` for one popup. `isTaking` and `isAll`
 * decide which way a delta goes. `refreshFace` draws the cells and buttons for all of them.
 */
import { marked, type PointLike, timer } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { enumInvZ7Z8Str, PopupType } from "../../../message/enums";
import {
  DiggingAllC2GS,
  DiggingOpenBoxGS2C,
  DiggingOpenLevelC2GS,
  DiggingUserData,
} from "../../../message/game/DiggingMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DiggingAward, UI_DiggingView } from "../../../res/ui/VQDigging";
import { askRecord, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type DiggingGemSpotTbl, DiggingShopTbl, DiggingTbl, type ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { ActivityPage, artOf, fillPurse } from "../VQActivity/page/ActivityPage";
import { remainTime } from "../VQActivity/page/remainTime";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { DiggingBox } from "./DiggingBox";
import { DiggingConfig } from "./DiggingConfig";
import { DiggingCtr } from "./DiggingCtr";
import { DiggingData, type DiggingItemData } from "./DiggingData";
import { type DiggingItem, FESTIVE_SET } from "./DiggingItem";
import { DiggingStatu, KEY_GEM } from "./rules/cells";
import { VQDiggingReddot } from "./VQDiggingReddot";

const [REACHED, AHEAD] = ["#2EFF42", "#FF4040"];
/** Its rows in `VQGameplayTutorial`. */
const TUTORIAL = 53;
const NO_PICKAXES = "水晶矿锄数量不足";
/** Until the last cell of a layer that is dug at once has given way. */
const SWEEP_MS = 1500;
/** An award shows once the stroke has landed; another of the same find, as the one before flies off. */
const [AWARD_AFTER_MS, AWARD_GAP_MS] = [170, 700];
const AWARD_SIZE = 90;

const FIND_THE_KEY = "敲开石头找钥匙，有了钥匙才能往下走";
const AT_THE_BOTTOM = "已经到底了，再往下就是天";

/**
 * A slate whose stone has broken and whose delta is still to come: `onRecord` queues it and
 * `setAwardInv` uses it up.
 */
interface QueuedAward {
  /** On the stage. */
  pos: PointLike;
  data: DiggingItemData;
}

/** A find that gives what it held, once its rolls have been looked at. */
interface TakenFind {
  slate: DiggingItemData;
  spot: DiggingGemSpotTbl;
  successRate: number[];
  gains?: InventoryAddGS2C;
}

const isDeepest = (level: number): boolean => level >= DiggingTbl.getMaxLevel();

/** The crystal mine: a face of stone, which breaks under the thumb. */
export class DiggingView extends ActivityPage<UI_DiggingView> {
  static override ui = UI_DiggingView;
  override blockOther = true;
  protected override remainText = remainTime.bare;

  /** The newest first. */
  readonly awardPos: QueuedAward[] = [];
  /** The whole layer is being dug: what was won is shown when the dust has settled. */
  isAll = false;

  /**
   * Made by the first `refreshFace`, so it may still be unset when the view is destroyed.
   */
  private box!: DiggingBox;
  private held: InventoryAddGS2C | undefined;
  /** What has been dug out and is not to be seen yet. */
  private readonly untold = new Set<ItemPair>();
  /** The rolls of the first are on display, those of the others wait. */
  private readonly taken: TakenFind[] = [];
  /** What the last of them has held is on its way. */
  private isTaking = false;
  private hasPurse = false;
  /** The layer on display. */
  private level = 0;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_all.onClick(this, this.onClickAllDiggingBtn);
    ui.m_btn_enter.onClick(this, this.clickEnter);
    ui.m_btn_gift2.onClick(this, this.onClickGift2View);
    const dots = DiggingCtr.getByPos(DiggingCtr.curPos);
    // An entrance without registered names leaves the dots unbound; the buttons above work all the
    // same.
    if (!dots) return;
    VQReddotManager.ins.bindReddot(ui.m_btn_gift.m_red, dots.diggingGift);
    VQReddotManager.ins.bindReddot(ui.m_btn_gift2.m_red, dots.diggingShopCanBuy);
  }

  override onEnable(): void {
    DC.drawPages.add(this);
    // Listening starts before `requireInfo`, so that the answer to its request finds the view
    // ready.
    GameSocketManager.ins
      .onRecord(DiggingUserData, this, this.onRecord)
      .onRecord(DiggingOpenBoxGS2C, this, this.onBoxOpened);
    E.ins
      .on(EventName.SPECIAL_INVENTORY, this, this.onDelta)
      .on(EventName.STOCK_CHANGED, this, this.refreshItem);
    DiggingCtr.requireInfo();
    const node = VQActivityManager.ins.getNodeArrByPos(DiggingCtr.curPos).at(0);
    node?.bindPage(this);
    if (node) this._node = node;
    super.onEnable();
    // Without a node there is no activity to draw for, yet the cells and the pickaxe count are
    // still brought up to date.
    if (!node) this.refreshView();
  }

  /** What was won is shown in any case. */
  override onDisable(): void {
    DC.drawPages.delete(this);
    this.isAll = this.isTaking = false;
    // Emptying the list also disarms the `done` of a panel that is still open, since `onBoxShown`
    // then no longer finds its find at the front. What the finds had gathered joins `held` and
    // appears in the one popup below.
    for (const { gains } of this.taken.splice(0)) if (gains) this.hold(gains);
    this.awardPos.length = 0;
    this.showHeld();
    // These are gains whose award had been made but had not yet appeared; they are told as
    // floating text instead.
    [...this.untold].forEach(([key, count], at) => FloatEffect.upItems2(key, count, at));
    this.untold.clear();
  }

  override onDestroy(): void {
    this.box?.onDestory();
    super.onDestroy();
  }

  protected show(): void {
    const { ui } = this;
    ui.m_place.url = artOf(this._node, "place");
    if (!this.hasPurse) fillPurse(ui.m_top, this._node);
    this.hasPurse = true;
    this.refreshView();
  }

  protected override get gift(): number {
    // A value that is missing or not a number counts as 0.
    return Number(this._node.config.value) || 0;
  }

  protected override _onClickInfoBtn(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]);
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    if (this.secondsLeft === 0) this.close();
  }

  refreshItem(): void {
    const { info } = DiggingData.ins;
    if (!info) return;
    const { ui } = this;
    const [pickaxe] = DiggingConfig.cost;
    ui.m_layer.title = marked`[color=#FFE35D]${info.level}[/color]层`;
    ui.m_costIcon.url = DiggingConfig.getIcon(pickaxe);
    ui.m_costCount.text = `x${StringUtils.convertNum(DC.getItemCostNum(pickaxe))}`;
  }

  refreshView(): void {
    // While a layer is being swept the redraw is put off until `end` has cleared `isAll`.
    // `destroyed` matters because timers and answers may arrive after the view has gone.
    if (this.isAll || this.destroyed) return;
    this.refreshItem();
    this.refreshFace(false);
    const { ui } = this;
    const { ins } = DiggingData;
    const layer = ins.info?.layer ?? 0;
    const tier = DiggingShopTbl.getCfgByLayer(layer);
    if (tier) {
      // On layer 3 with a tier at 5 the title reads 3/5 in the colour of `AHEAD`; from layer 5 on
      // it takes that of `REACHED`.
      const colour = layer >= tier.layer ? REACHED : AHEAD;
      ui.m_btn_gift2.m_icon.url = ItemMgr.getItemIcon(tier.reward[0][0]);
      ui.m_btn_gift2.title = `[color=${colour}]${layer}[/color]/${tier.layer}层`;
    }
  }

  /** Digs all that is left of the layer. */
  onClickAllDiggingBtn(): void {
    const left = DiggingData.ins.getRemainCount();
    if (this._msgLock.isLock || this.isBusy) return;
    if (left === 0) return FloatEffect.upItems("这一层都敲开了");
    // One pickaxe for each covered cell: 12 cells left need 12, and with 11 nothing is sent at
    // all.
    if (!DC.chkItemCostEnough([[DiggingConfig.cost[0], left]], false))
      return FloatEffect.upItems(NO_PICKAXES);
    this._msgLock.addLock();
    // Used both when the request fails and when the sweep is over. `isAll` has to fall first, or
    // `refreshView` would return without drawing.
    const end = () => {
      this.isAll = false;
      this.refreshView();
    };
    const options = { answer: DiggingUserData, onFailed: end };
    // The flag is up before the answer comes. So `onRecord` breaks the cells in waves and queues
    // no awards, and `onDelta` holds the gains back until `SWEEP_MS` after the answer.
    this.isAll = askRecord(this, new DiggingAllC2GS(), options, () =>
      timer.once(SWEEP_MS, this, () => {
        end();
        this.showHeld();
      }),
    );
  }

  clickEnter(): void {
    const { ins } = DiggingData;
    if (this.isBusy) return;
    // Floats the same words that `refreshFace` last wrote into the hint: either the key is wanting
    // or this is the deepest layer.
    if (!ins.canEnterNext()) return FloatEffect.upItems(this.ui.m_hint.text);
    if (ins.isDiggingAll()) return this.goDown();
    askToConfirm("本层矿区还有未挖完的资源，是否确定直接进入下一层矿区？", () => this.goDown(), {
      yes: "前往",
      no: "返回",
    });
  }

  /** Also on his way down: a request names no layer, and would be done on the next one. */
  private get isBusy(): boolean {
    return this.isAll || isAsking(DiggingCtr.ins, DiggingOpenLevelC2GS);
  }

  private goDown(): void {
    // Tested here too, because the question may be answered long after `clickEnter` made its own
    // checks.
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    DiggingCtr.DiggingOpenLevelC2GS();
  }

  onClickGift2View(): void {
    const pos = this._node?.pos ?? DiggingCtr.curPos;
    if (!VQActivityManager.ins.isOpenByActivityPos(pos)) return FloatEffect.upItems("活动未开启");
    const dots = DiggingCtr.getByPos(DiggingCtr.curPos);
    // The dot is cleared and the look noted before the shop opens, so that the tab's dot,
    // refreshed last, is worked out from the new state.
    if (dots) VQReddotManager.ins.setReddotCount(dots.diggingShopFirst, 0, true);
    VQDiggingReddot.noteLook();
    E.ins.event(EventName.OPEN_DIGGING_SHOP_VIEW);
    VQActivityManager.ins.getHallView(pos)?.refreshTabReddot();
  }

  // What was dug.

  setAwardPos(pos: PointLike, data: DiggingItemData): void {
    // One point stands for one slate, so a second entry there would wait for a delta that belongs
    // to the next slate in the queue.
    if (this.awardPos.some((one) => one.pos.x === pos.x && one.pos.y === pos.y))
      return console.log("重复设置同一动画点");
    this.awardPos.unshift({ pos, data });
  }

  setAwardInv(delta: InventoryAddGS2C): void {
    // New entries go in at the front, so the last is the oldest. Pairing by order alone means that
    // deltas must come in the order in which their slates were queued.
    const oldest = this.awardPos.at(-1);
    if (delta.z7z8Str !== enumInvZ7Z8Str.digging || !oldest) return;
    const gains = ItemMgr.getItemArr(delta);
    if (gains.length === 0 && oldest.data.spotTbl?.gem_id === KEY_GEM) return;
    // Taken off before the check below, so an entry whose slate is not open is dropped and does
    // not hold up those behind it.
    this.awardPos.pop();
    if (!oldest.data.checkIsOpen()) return console.log("无石板 或 奖励未挖出来");
    this.creatAward(gains, oldest);
  }

  /** What a find has held springs out of its middle, the larger the find the larger. */
  creatAward(gains: readonly ItemPair[], { pos, data }: QueuedAward): void {
    const { m_awards, m_top } = this.ui;
    // A plain cell gives 1, a find of four cells 2, so the award grows with the side of a square
    // find and not with its area.
    const scale = Math.sqrt(data.places.length);
    const purse = m_top.localToGlobal(m_top.width / 2, m_top.height / 2);
    for (const [at, gain] of gains.entries()) {
      const [key, count] = gain;
      // The set holds the pair itself and not its values: two gains of the same item and count
      // stay apart, and the timer below must delete this very object.
      this.untold.add(gain);
      const award = m_awards.addChild(DiggingAward.create()).set({ scale, visible: false });
      const place = m_awards.globalToLocal(pos.x, pos.y);
      award.setXY(place.x - award.width / 2, place.y - award.height / 2);
      award.m_icon.url = DiggingConfig.getIcon(key);
      award.m_count.text = StringUtils.convertNum(count);
      const fly = () => {
        VQFlyMgr.inst.flyAny(award.m_icon.url, pos, purse, 1, 0, AWARD_SIZE);
        award.dispose();
      };
      // Three gains appear at 170, 870 and 1570 ms. Once one is visible it no longer counts as
      // untold, and closing the view does not tell it a second time.
      timer.once(AWARD_AFTER_MS + at * AWARD_GAP_MS, award, () => {
        award.visible = true;
        this.untold.delete(gain);
        award.m_t0.play(fly);
      });
    }
  }

  isOwnTag(tag: string): boolean {
    return tag === enumInvZ7Z8Str.digging;
  }

  private onDelta(delta: InventoryAddGS2C): void {
    if (!this.isOwnTag(delta.z7z8Str)) return;
    // Between the opening of a find and the next record, deltas belong to the find opened last.
    // This comes before the test of `isAll` and keeps them out of the queue of plain cells.
    const find = this.isTaking ? this.taken.at(-1) : undefined;
    if (find) (find.gains ??= new InventoryAddGS2C()).addInv(delta);
    else if (this.isAll) this.hold(delta);
    else this.setAwardInv(delta);
  }

  private hold(gains: InventoryAddGS2C): void {
    this.held ??= new InventoryAddGS2C();
    this.held.addInv(gains);
  }

  private showHeld(): void {
    const { held } = this;
    // Let go before the event is sent, so that the end of a sweep and `onDisable` cannot both show
    // the same gains.
    this.held = undefined;
    if (held) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, held]);
  }

  // The cells.

  /** The managers have it already; what it brings flies out next. */
  private onRecord({ level }: DiggingUserData): void {
    this.isTaking = false;
    // Has to be compared before `refreshFace` stores the new level. At 0 nothing has been
    // displayed yet, so the first record does not play the descent.
    if (this.level > 0 && level !== this.level) this.ui.m_down.play();
    // Must run before `refreshView`, which draws without breaking: a cell drawn that way already
    // counts as uncovered, and would neither break nor give its loot here.
    const given = this.refreshFace(true);
    if (this.isAll) return;
    for (const slate of given) this.setAwardPos(this.box.middleOf(slate), slate);
    this.refreshView();
  }

  private refreshFace(breaks: boolean): DiggingItemData[] {
    const { ui } = this;
    const { ins } = DiggingData;
    const art = this._node?.config.imagic.includes("元宵") ? FESTIVE_SET : "DiggingRes";
    // Built once, even before there is a record, so the art chosen at the first call stays for the
    // life of the view.
    this.box ??= new DiggingBox(ui, art, (cell, x, y) => this.onCell(cell, x, y));
    if (!ins.info) return [];
    this.level = ins.info.level;
    const given = this.box.show(breaks, this.isAll);
    const left = ins.getRemainCount();
    const goesOn = ins.canEnterNext();
    ui.m_btn_all.show(left > 0 ? [DiggingConfig.cost[0], 1] : undefined, left);
    ui.m_btn_all.m_bill.visible = left > 0;
    ui.m_btn_all.grayed = left === 0;
    ui.m_btn_enter.grayed = !goesOn;
    // The dot calls the player down only when nothing is left to dig; with cells remaining the
    // button works but asks first.
    ui.m_btn_enter.m_red.visible = goesOn && ins.isDiggingAll();
    ui.m_hint.visible = !goesOn;
    ui.m_hint.text = isDeepest(ins.info.level) ? AT_THE_BOTTOM : FIND_THE_KEY;
    return given;
  }

  private onCell(cell: DiggingItem, x: number, y: number): void {
    const slate = DiggingData.ins.getItemDataByPos([x, y]);
    if (!slate || this.isBusy || this.taken.length > 0 || cell.isBusy) return;
    // A find shares one slate among its cells, so the state is that of the tapped cell, looked up
    // by its place in the grid.
    const statu = slate.statu[slate.places.indexOf(this.box.placeOf(cell))];
    if (statu === DiggingStatu.AWARDED) {
      if (slate.spotTbl?.gem_id === KEY_GEM) this.clickEnter();
      return;
    }
    // Loot lying free in a plain cell is fetched without a stroke, and so without a pickaxe.
    if (statu === DiggingStatu.OPEN && !slate.spotTbl) return cell.sendOpen(x, y);
    if (statu === DiggingStatu.OPEN && !slate.isWaiting)
      return FloatEffect.upItems("石像要整块挖出来才肯松手");
    // Each stroke under way takes a pickaxe with it.
    const struck = this.box.cells.filter((one) => one.isBusy && one.isCovered).length;
    // The stock does not yet show the strokes under way. With 3 pickaxes and 2 covered cells being
    // struck a third stroke may start; with 3 being struck the next is refused.
    if (statu === DiggingStatu.DEFAULT && DC.getItemCostNum(DiggingConfig.cost[0]) <= struck)
      return FloatEffect.upItems(NO_PICKAXES);
    // Set before the stroke, which first waits for its skeleton to load; a second tap on the cell
    // meanwhile finds it busy.
    cell.running = true;
    // A find that waits to be taken is struck as well. `sendOpen` chooses the request by whether
    // the cell is covered, so here it takes the find and does not dig.
    void cell.playHummer(this.box.addHummer(cell), cell, x, y);
  }

  /** Several may be taken before the first is answered. */
  private onBoxOpened({ grid_x, grid_y, successRate }: DiggingOpenBoxGS2C): void {
    const slate = DiggingData.ins.getItemDataByPos([grid_x, grid_y]);
    const spot = slate?.spotTbl;
    // Plain cells end here; `DiggingCtr` passes on what they held.
    if (!spot) return;
    this.isTaking = true;
    // Only the first in the list opens the panel at once. Later ones wait until `onBoxShown` has
    // dealt with those ahead of them.
    if (this.taken.push({ slate, spot, successRate: [...successRate] }) === 1) this.showTaken();
  }

  /** The rolls of a find are shown one by one; what it gives flies out of it afterwards. */
  private showTaken(): void {
    const [find] = this.taken;
    const { spot, successRate } = find;
    // Given twice, for the closing of the panel and for its failure to open; otherwise a panel
    // that never appeared would leave `taken` filled, and `onCell` would refuse each tap.
    const done = () => this.onBoxShown(find);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.DiggingBoxView, {
      args: { spot, successRate, done },
      destroyOther: false,
      openErrorBack: done,
    });
  }

  private onBoxShown(find: TakenFind): void {
    // A repeated or late `done` changes nothing, since its find is no longer the first.
    if (this.destroyed || this.taken[0] !== find) return;
    const { slate, gains } = find;
    this.taken.shift();
    this.refreshView();
    const pos = this.box.middleOf(slate);
    const pairs = gains ? ItemMgr.getItemArr(gains) : [];
    this.creatAward(pairs, { pos, data: slate });
    // What it has given is seen before the next find covers it.
    const rest = AWARD_AFTER_MS + pairs.length * AWARD_GAP_MS;
    // After two gains the next panel waits 170 + 2 * 700 = 1570 ms, after none 170 ms. The list is
    // not empty in that time, so the cells take no taps.
    if (this.taken.length > 0) timer.once(rest, this, this.showTaken);
  }
}
