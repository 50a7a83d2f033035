/*
 * Reveals what a draw has brought and offers the next one. A reply is parsed in `_onMsg`; up to
 * ten results appear in fixed slots, more of them in a virtual list, and `_playLightAni` closes
 * both ways, setting Idle and bringing the buttons back at its end. A draw asked for here passes
 * from Idle through WaitResult and Drawing to Idle again. Delayed steps remember the round they
 * began in, so those of an earlier draw do nothing.
 */
import { clock, itemURL, Point, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SacrificeAction } from "../../../message/enums";
import { fromJson } from "../../../message/json";
import type { SacrificeResult } from "../../../message/vq/VQAntiqueMsg";
import {
  type ResultRow,
  type SacrificeSlot,
  UI_VQSacrificeLotteryView,
} from "../../../res/ui/VQSacrifice";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQLingBaoStarLvTbl, VQLingBaoTbl, VQQualityTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { tellBesides } from "../item/tellBesides";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQParticlesFly2Comp } from "../VQFly/VQParticlesFly2Comp";
import { openTips } from "../VQLingBao/lingbaoLook";
import { insightOf } from "../VQLingBao/rules";
import { playGainSound } from "../VQPet/gainSound";
import { layOutButtons, type LotteryButton, paintButton } from "./sacrificeButtons";
import { type SacrificeCost, VQSacrificeHelper } from "./VQSacrificeHelper";
import { type SacrificeReply, VQSacrificeMainCtrl } from "./VQSacrificeMainCtrl";

enum LotteryState {
  Idle = 0,
  WaitResult = 1,
  Drawing = 2,
}

interface Result {
  id: number;
  name: string;
  icon: string;
  quality: number;
  num: number;
  isLingBao: boolean;
  isDecompose: boolean;
  fragmentIcon: string;
  starLvId: number;
}

/** The slots of so many results, in their order. */
const POS_MAP: Record<number, readonly number[] | undefined> = {
  1: [3],
  2: [3, 6],
  3: [3, 4, 5],
  4: [3, 4, 6, 5],
  5: [3, 4, 6, 5, 9],
  6: [3, 4, 7, 5, 8, 6],
  7: [3, 4, 7, 9, 8, 5, 6],
  8: [1, 2, 3, 4, 5, 6, 7, 8],
  9: [0, 1, 2, 3, 4, 5, 6, 7, 8],
  10: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
};
/**
 * The slot from which the particles to the others start; it gets none itself.
 */
const CENTRE = 3;
/** The odds show fragments below every whole lingbao, whatever they are of. */
const FRAGMENT_GRADE = 3;
const CELLS_A_ROW = 3;
const FRAME_MS = 1000 / 24;
/**
 * Seven frames at 24 a second, about 292 ms, pass between a result's turn and its appearance.
 */
const FLIGHT_MS = 7 * FRAME_MS;
const LIGHT_AFTER_MS = 1000;
/**
 * How long a wait for a reply may last before the buttons work again.
 */
const GUARD_MS = 2000;
const LIST_STEP_MS = 100;
const FRAGMENT_STEP_MS = 250;
const SOUND = { single: 10066, many: 10067 };

/** What a sacrifice has brought, revealed one after the other, and the buttons for the next. */
export class VQSacrificeLotteryView extends FUIBase<UI_VQSacrificeLotteryView> {
  static override ui = UI_VQSacrificeLotteryView;
  override closesOnMask = false;
  override awaitedBy = UINameConst.VQSacrificeMainView.uiName;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  _state = LotteryState.Idle;
  _dataArr: Result[] = [];
  _maxQuality = 0;
  _type = 1;
  _lastTime = 0;
  /** What is still to be revealed of an earlier draw ends with the next. */
  private round = 0;
  private readonly _item3Pos = new Point();
  private readonly _lightPos = new Point();
  /** The result that each cell of the list stands for. */
  private readonly cellIndex = new WeakMap<SacrificeSlot, number>();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this._onClickClose);
    ui.m_list.itemRenderer = (index, row) => this._renderItem2(index, row);
    // Read before any draw, because a single result moves this slot and `_recover` needs the way
    // back.
    this._item3Pos.setTo(ui.m_item3.x, ui.m_item3.y);
    // The corner at which the slot is centred on the light: a light at 100 and 300 wide with a
    // slot 100 wide gives 200.
    this._lightPos.setTo(
      ui.m_light.x + (ui.m_light.width - ui.m_item3.width) / 2,
      ui.m_light.y + (ui.m_light.height - ui.m_item3.height) / 2,
    );
  }

  override onEnable(reply: SacrificeReply): void {
    E.ins.on(EventName.VQ_SACRIFICE_MSG, this, this._onMsg);
    E.ins.on(EventName.VQ_SACRIFICE_CHANGE_TYPE, this, this._onChangeType);
    E.ins.on(EventName.VQ_SACRIFICE_RECOVER_STATE, this, this._recoverState);
    // The type comes first, since the reply below lays out the buttons for it. That reply then
    // takes the same path as those that arrive later.
    this._onChangeType(VQSacrificeHelper.type);
    this._onMsg(eCmdType.antiqueSacrifice, reply);
  }

  /** The prizes stay; only what the next draw costs may change. */
  protected override redraw(): void {
    this._refreshBtnState();
  }

  override onDisable(): void {
    // The altar shows what is still to come.
    VQSacrificeHelper.isInLotteryView = false;
    VQSacrificeMainCtrl.ins.showPresent();
  }

  _onMsg(type: number, msg: SacrificeReply): void {
    if (type !== Number(eCmdType.antiqueSacrifice)) return;
    if (msg.value2[1] !== SacrificeAction.Draw) {
      this._changeState(LotteryState.Idle);
      return this._refreshBtnState();
    }
    VQSacrificeMainCtrl.ins.onSeen();
    this.ui.m_t1.play();
    // Has to come before `_playAni`, which chooses between slots and list by the number of parsed
    // results.
    this._parseInv(msg);
    this._playAni();
  }

  _playAni(): void {
    this._refreshBtnState();
    this._changeState(LotteryState.Drawing);
    // A light still due from an earlier draw would end this one too soon. It is not started
    // through `_delay`, so the round does not stop it.
    timer.clear(this, this._playLightAni);
    // Counted up before the new steps are planned: they take the new number, and the old ones no
    // longer match.
    this.round++;
    // More than the slots hold are shown in the list, however few they are.
    const isList = !POS_MAP[this._dataArr.length];
    this.ui.m_c3.selectedIndex = Number(isList);
    // Hides and resets the slots before they are filled, and puts slot 3 back in its place.
    this._recover();
    if (isList) this._lottery100();
    else this._normalLottery();
  }

  _normalLottery(): void {
    const { ui, _dataArr: results } = this;
    this.lightUp();
    if (results.length === 1) ui.m_item3.setXY(this._lightPos.x, this._lightPos.y);
    // The slot's centre in global coordinates, as the target in `_playParticle` is, since the two
    // are used for one flight.
    const start = ui.m_item3.localToGlobal(ui.m_item3.width / 2, ui.m_item3.height / 2);
    // Three results go to the slots 3, 4 and 5, with their turns at 0, 42 and 83 ms.
    POS_MAP[results.length]?.forEach((place, at) => {
      const slot = this.slots[place];
      this._renderItem(slot, results[at], false);
      this._delay(at * FRAME_MS, () =>
        this._playParticle(slot, results[at], place, start.x, start.y, true),
      );
    });
    // Ten results have their last turn at 375 ms and are all visible by about 667, so the light
    // comes after them.
    timer.once(LIGHT_AFTER_MS, this, this._playLightAni);
  }

  /** The list cannot be moved by hand until the last has come. */
  _lottery100(): void {
    const { ui, _dataArr: results } = this;
    this.lightUp();
    // Rows are rendered whenever they scroll into view, so `_renderItem2` needs the start to tell
    // how far the reveal has come.
    this._lastTime = clock.now;
    ui.m_list.scrollPane.touchEffect = false;
    // Rounded up: 50 results need 17 rows, the last with two cells in use.
    ui.m_list.numItems = Math.ceil(results.length / CELLS_A_ROW);
    ui.m_list.scrollPane.scrollTop();
    // The number of rows can be the same as in the last draw, and the cells must be filled anew
    // even then.
    ui.m_list.refreshVirtualList();
    results.forEach((_, at) => {
      // Scrolls once a row, from the fourth on: result 9 opens row 3, which is brought into view
      // at 900 ms, when that result has its turn.
      if (at % CELLS_A_ROW !== 0 || at < CELLS_A_ROW * 3) return;
      const row = at / CELLS_A_ROW;
      this._delay(at * LIST_STEP_MS, () => ui.m_list.scrollToView(row, true));
    });
    // With 50 results the last has its turn at 4900 ms and the light comes at 5000.
    timer.once(results.length * LIST_STEP_MS, this, this._playLightAni);
  }

  _playParticle(
    item: SacrificeSlot,
    _data: Result,
    place: number,
    startX: number,
    startY: number,
    playParticles: boolean,
    i?: number,
  ): void {
    if (playParticles && place !== CENTRE) {
      const end = item.localToGlobal(item.width / 2, item.height / 2);
      VQParticlesFly2Comp.playParticles(startX, startY, end.x, end.y, this.ui);
    }
    // The list reuses its cells while it scrolls, so a cell may stand for another result by now.
    // This is asked before the wait and again after it; the fixed slots pass no `i` and skip the
    // question.
    const isOther = () => i !== undefined && this.cellIndex.get(item) !== i;
    if (isOther()) return;
    this._delay(FLIGHT_MS, () => {
      if (item.isDisposed || isOther()) return;
      const { single, many } = SOUND;
      SoundUtils.ins.playSoundById(this._dataArr.length === 1 ? single : many);
      item.visible = true;
      item.m_t0.play();
    });
  }

  _playLightAni(): void {
    const { ui } = this;
    // Only lingbao that stay whole are told of, not those that turn into fragments.
    const news = this._dataArr.filter(({ isLingBao, isDecompose }) => isLingBao && !isDecompose);
    tellBesides(news.map(({ starLvId }) => insightOf(starLvId)));
    playGainSound(this._maxQuality);
    ui.m_c2.selectedIndex = 1;
    // `_renderItem2` reads this flag too: once it is true, cells that scroll in are shown at once
    // instead of waiting for their turn.
    ui.m_list.scrollPane.touchEffect = true;
    // The buttons return only when the light has ended, together with the Idle state that lets
    // them draw.
    ui.m_t0.play(() => {
      this._changeState(LotteryState.Idle);
      ui.m_btns.visible = ui.m_btn_back.visible = true;
      VQSacrificeMainCtrl.ins.showPresent();
    });
    const places = POS_MAP[this._dataArr.length];
    // The list has no places, and its cells were drawn as fragments from the start.
    if (!places) return;
    // `at` is the result's index and `place` its slot: of two results with the second decomposed,
    // this leaves [6].
    const broken = places.filter((_, at) => this._dataArr[at].isDecompose);
    // Here `at` counts the decomposed ones alone, so they turn 250 ms apart without gaps for the
    // whole ones.
    broken.forEach((place, at) => this._delayPlayt1(this.slots[place], at * FRAGMENT_STEP_MS));
  }

  _delayPlayt1(item: SacrificeSlot, ms: number): void {
    this._delay(ms, () => {
      item.m_c1.selectedIndex = 1;
      item.m_t1.play();
    });
  }

  _recover(): void {
    const { ui } = this;
    ui.m_c2.selectedIndex = 0;
    ui.m_btns.visible = ui.m_btn_back.visible = false;
    ui.m_item3.setXY(this._item3Pos.x, this._item3Pos.y);
    for (const slot of this.slots) {
      slot.visible = false;
      slot.m_c1.selectedIndex = 0;
    }
  }

  /**
   * `show` decides how a decomposed result begins: as fragments at once in the list, or whole in a
   * slot until `_delayPlayt1` turns it.
   */
  _renderItem(item: SacrificeSlot, data: Result, show: boolean): void {
    item.setClick(() => this._showTips(data));
    item.m_icon.url = data.icon;
    item.m_frame.url = itemURL("VQSacrificeLotteryView", `pinzhi${data.quality}`);
    item.m_light.quality = data.quality;
    item.m_name.text = data.name;
    const look = VQQualityTbl.getCfg(data.quality);
    if (look) item.m_name.set({ color: look.color, strokeColor: look.stroke });
    // Cells are used again, so the look of the last result is cleared first. Page 1 then shows
    // fragments and page 2 the badge with a count above 1.
    item.m_c1.selectedIndex = 0;
    if (data.isDecompose) {
      item.m_chipIcon.url = data.fragmentIcon;
      item.m_num.text = `x${data.num}`;
      if (show) item.m_c1.selectedIndex = 1;
    } else if (data.num > 1) {
      item.m_badge.title = `${data.num}`;
      item.m_c1.selectedIndex = 2;
    }
  }

  _renderItem2(index: number, row: ResultRow): void {
    const offset = clock.now - this._lastTime;
    const isScrollable = this.ui.m_list.scrollPane.touchEffect;
    [row.m_item0, row.m_item1, row.m_item2].forEach((cell, at) => {
      // Cell 1 of row 4 is result 13.
      const i = index * CELLS_A_ROW + at;
      const data = this._dataArr.at(i);
      // Noted even for a cell that stays empty, so that a step still pending for its former result
      // finds another index and stops.
      this.cellIndex.set(cell, i);
      cell.visible = false;
      cell.m_c1.selectedIndex = 0;
      if (!data || i >= this._dataArr.length) return;
      this._renderItem(cell, data, true);
      // Result 13 has its turn at 1300 ms. Rendered at 1000 it waits 300 more; rendered more than
      // a flight's time late, it is shown without an entrance.
      const wait = i * LIST_STEP_MS - offset;
      if (isScrollable || wait < -FLIGHT_MS) cell.visible = true;
      else this._delay(wait, () => this._playParticle(cell, data, at, 0, 0, false, i));
    });
  }

  _refreshBtnState(): void {
    layOutButtons(this.ui, this._type, (...args) => this._setLotteryBtn(...args));
  }

  _setLotteryBtn(cost: SacrificeCost, index: number, kind: number, count: number): void {
    const { m_lotteryBtn0, m_lotteryBtn1, m_lotteryBtn2 } = this.ui;
    const button: LotteryButton = [m_lotteryBtn0, m_lotteryBtn1, m_lotteryBtn2][index];
    paintButton(button, cost, count);
    button.setClick(() => this._onClickLottery(index, kind, count));
  }

  _onClickLottery(_index: number, kind: number, count: number): void {
    if (this._state !== LotteryState.Idle) return;
    this._changeState(LotteryState.WaitResult);
    // Tells the altar's page to leave the reply to this screen; it must be set before the event
    // goes out.
    VQSacrificeHelper.isInLotteryView = true;
    E.ins.event(EventName.VQ_SACRIFICE_CLICK_LOTTERY, [kind, count]);
  }

  _changeState(state: LotteryState): void {
    this._state = state;
    // Any change ends the old guard, and only a wait gets a new one, so a long reveal is not
    // interrupted by it.
    timer.clear(this, this._recoverState);
    if (state === LotteryState.WaitResult) timer.once(GUARD_MS, this, this._recoverState);
  }

  _getLingBaoQuality(id: number): number {
    const star = VQLingBaoTbl.getCfg(id)?.starLv;
    return star === undefined ? 0 : (VQLingBaoStarLvTbl.getCfg(star)?.quality ?? 0);
  }

  private get slots(): SacrificeSlot[] {
    const { ui } = this;
    // The order carries meaning: the numbers in `POS_MAP` are indices into this list.
    return [
      ui.m_item0,
      ui.m_item1,
      ui.m_item2,
      ui.m_item3,
      ui.m_item4,
      ui.m_item5,
      ui.m_item6,
      ui.m_item7,
      ui.m_item8,
      ui.m_item9,
    ];
  }

  private _parseInv(msg: SacrificeReply): void {
    const results = msg.value1[3];
    // The results come as JSON text; without them the list is empty.
    this._dataArr = results ? fromJson(results).map((result) => this.resultOf(result)) : [];
    // The 0 keeps the maximum finite when there are no results. Prizes that are not lingbao count
    // as 3 whatever their own quality.
    this._maxQuality = Math.max(
      0,
      ...this._dataArr.map(({ isLingBao, quality }) => (isLingBao ? quality : FRAGMENT_GRADE)),
    );
  }

  private resultOf({ id, num, isDecompose = false }: SacrificeResult): Result {
    // Having a row here is what makes a result a lingbao: its quality then comes from its star,
    // and otherwise from the item's shown grade.
    const row = VQLingBaoTbl.getCfg(id);
    return {
      id,
      name: ItemMgr.getItemName(id),
      icon: ItemMgr.getItemIcon(id),
      quality: row ? this._getLingBaoQuality(id) : shownGrade(ItemMgr.getQuality(id)),
      num,
      isLingBao: row !== undefined,
      isDecompose,
      fragmentIcon: row ? ItemMgr.getItemIcon(row.fragId) : "",
      starLvId: row?.starLv ?? 0,
    };
  }

  private lightUp(): void {
    // A maximum of 0 is raised to 1, so the light is given a quality even without results.
    this.ui.m_light.quality = this._maxQuality || 1;
  }

  private _delay(ms: number, run: () => void): void {
    // Taken now and compared when the timer fires, so the step is dropped if another draw has
    // begun. A wait that is already over counts as 0.
    const { round } = this;
    timer.once(Math.max(0, ms), this, () => round === this.round && run());
  }

  private _showTips({ id, isLingBao, starLvId }: Result): void {
    if (isLingBao) openTips({ cfgId: id, starLv: starLvId, showBtns: false });
    else FGUITipsManager.ins.showVQTips(id);
  }

  private _onChangeType(type: number): void {
    this._type = type;
    this._refreshBtnState();
  }

  private _recoverState(): void {
    // Only a wait is given up; a recover event during the reveal must not free the buttons early.
    if (this._state === LotteryState.WaitResult) this._changeState(LotteryState.Idle);
  }

  /** A draw that has been asked for is seen first. */
  private _onClickClose(): void {
    if (this._state === LotteryState.Idle) this.close();
  }
}
