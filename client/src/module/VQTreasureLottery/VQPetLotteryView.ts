/*
 * Runs the page that calls pets, from the press on a button to the view of the prizes. A press
 * picks the way to pay and sends the draw; the answer is stored in result and played at the
 * burner, or shown at once if the player skips. That field steers everything after it: the steps
 * of the animation go on while it is set, and showing or leaving clears it. The page stays
 * untouchable from the start of the animation until recoverEff, also while the reward view lies
 * over it. The reward view calls again through the callbacks it gets from here.
 */
import { chance, clamp, Skeleton, SkeletonEvent, timer } from "../../../../engine";
import { CustomIndexEm, CustomKey, eShopType, PopupType, SoundEnum } from "../../../message/enums";
import { type LotteryMsg, OneLottery } from "../../../message/game/TreasureHuntMsg";
import { itemURL } from "../../../../engine";
import { UI_VQPetLotteryView } from "../../../res/ui/VQTreasureLottery";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  type ItemPair,
  VQGachaGeneralPetShowTbl,
  VQGachaGeneralTbl,
  VQGachaSpecialTbl,
  VQPetshopTbl,
} from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { askToConfirm } from "../Tips/askToConfirm";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { GachaMgr } from "../VQGacha/GachaMgr";
import { payableCost } from "../VQGacha/payment";
import { playsDraws } from "../VQGacha/playsDraws";
import { prizesOf } from "../VQGacha/prizes";
import { BuyType, DrawKind, DrawPool, lackOfPetRoom } from "../VQGacha/rules";
import { drawsTowards } from "../VQGacha/rules/chances";
import { SALE_EVENTS } from "../VQGacha/sale";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import type { LotteryButton, LotteryRewardArgs } from "./lotteryButtons";
import { paintButton } from "./lotteryButtons";
import type { VQTreasureLotteryMainView } from "./VQTreasureLotteryMainView";
import { VQTreasureLotteryUtils } from "./VQTreasureLotteryUtils";

const BURNER = "dynamic/skin/gacha/burner";
/** The lottery type whose burner calls in its own way. */
const FIRST_STYLE_TYPE = 22;
/** The row of the pet shop that sells the ticket. */
const TICKET_ROW = 1000;
/**
 * A petQuality of 540 stands for grade 5.
 */
const QUALITY_STEP = 100;

/** `type` of `VQGachaGeneralPetShow`: how a result comes in. */
enum Entry {
  Straight = 1,
  /** The light of the quality below, which then turns. */
  Turning = 2,
  /** Paw prints lead the way. */
  Paws = 3,
  /** Nothing but a voice in the dark, at first. */
  Voice = 4,
}
/**
 * How long each entry plays before the call proper begins.
 */
const ENTRY_MS = { turning: 1000, paws: 1300, voice: 900 };
const VOICE_SOUND = 10066;

/** The page on which pets are called. */
export class VQPetLotteryView extends FUIBase<UI_VQPetLotteryView> {
  static override ui = UI_VQPetLotteryView;

  protected override readonly follows = SALE_EVENTS;

  cfg!: VQGachaGeneralTbl;
  sk: Skeleton | undefined;
  /**
   * Draws made and draws needed for the next reward, as _refreshScore last saw them;
   * _onClickReceive decides by them.
   */
  _v1 = 0;
  _v2 = 0;

  readonly _msgLock = MsgLock.getOne();
  /**
   * Arrow functions, because these are handed to the reward view and must keep this page as their
   * this.
   */
  private readonly recover = () => this.recoverEff();
  private readonly paintCost = (button: LotteryButton, index: number) =>
    this._setCost(button, index);
  private readonly openOne = (index: number) => this._onClickOpenBtn(index);
  /** What is being played, until it has been shown. */
  private result: LotteryMsg | undefined;

  get type(): number {
    return this.cfg.type;
  }

  get lotteryData(): OneLottery {
    // Before the first draw there may be no record; an empty one of this type stands in, so that
    // readers need no check.
    return DC.selfVo.lotteryData.getOne(this.type)?.[0] ?? OneLottery.with({ type: this.type });
  }

  private get main(): VQTreasureLotteryMainView | undefined {
    return this.pageCtrl?.mainView as VQTreasureLotteryMainView | undefined;
  }

  private get skips(): boolean {
    return this.ui.m_btn_skip.selected;
  }

  override onAwake(): void {
    const { ui } = this;
    // Set before the rest, since type, lotteryData and the painting of the buttons all read it.
    this.cfg = VQGachaGeneralTbl.getCfg(DrawPool.Pet)!;
    this.sk = ui.m_pos.addChild(new Skeleton(BURNER));
    this.buttons.forEach((button, index) => button.onClick(this, () => this.openOne(index)));
    ui.m_btn_skip.onChanged(this, () =>
      DC.setCustomData(
        CustomIndexEm.VQPetLotterySkipAni,
        CustomKey.VQPetLotterySkipAni,
        Number(this.skips),
      ),
    );
    ui.m_score.setClick(() => this._onClickReceive());
    ui.m_btn_treasure.onClick(this, () => JumpView.openNamed("VQGachaAntiqueView"));
    ui.m_btn_rate.onClick(this, this.showDetails);
    // A press that starts a call while the last result is up goes through the reward view.
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.onTopViewChanged);
  }

  override onEnable(): void {
    E.ins.on(EventName.GACHA_MSG_S2C, this, this._onGachaGS2C);
    this.loadSkip();
    this.rest();
    this.refresh();
  }

  /** What is still being played is shown at once, by the view that needs no page below it. */
  override onDisable(): void {
    // Kept aside first, because endEffect clears the field.
    const { result } = this;
    this.endEffect();
    this.recoverEff();
    if (result) E.ins.event(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW, [result]);
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    this.buttons.forEach((button, index) => this._setCost(button, index));
    this._refreshTip();
    this._refreshScore();
  }

  /**
   * One draw at a time: while the lock holds, further presses do nothing. It is also set when the
   * player is only being asked, and his yes still goes through, as draw itself does not look at
   * the lock.
   */
  _sendMsg(kind: DrawKind, buyType: number, count: number, asks = false, cost?: ItemPair): void {
    if (this._msgLock.isLock) return;
    const draw = () => GachaMgr.drawCard(kind, this.cfg.id, buyType, 0, 0, count);
    if (asks && cost) this._showConfirm(draw, cost);
    else draw();
    this._msgLock.addLock();
  }

  _showConfirm(callback: () => void, [key, amount]: ItemPair): void {
    const words = `是否花费${amount}${ItemMgr.getItemName(key)}进行抽奖?`;
    askToConfirm(words, callback, { layer: WarnLayerEm.PetLotteryConfirm });
  }

  _onClickReceive(): void {
    // Without the first check, 0 of 0 would count as reached before any track was loaded. If the
    // reward is not due yet, the press opens the list of all of them.
    if (this._v2 > 0 && this._v1 >= this._v2) return this._sendMsg(DrawKind.ExtraReward, 0, 1);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetLotteryScoreView, {
      args: this.type,
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  _refreshTip(): void {
    const rows = VQGachaSpecialTbl.getArrByType(this.type);
    const { m_tip0, m_tip1 } = this.ui;
    [m_tip0, m_tip1].forEach((label, at) => {
      const row = rows.at(at);
      if (!row) return;
      label.setClick(() => this.showDetails());
      // What is left until the promised pet: with an xb_num of 80 and 30 draws towards it, the
      // label says 50.
      label.m_title.setVars({ count: row.xb_num - drawsTowards(this.lotteryData, row) });
      const grade = Math.floor(row.petQuality / QUALITY_STEP);
      label.m_quality.url = itemURL("VQCommon", `qualitysign_a_${grade}`);
    });
  }

  _refreshScore(): void {
    const { type, erLun, erCount } = this.lotteryData;
    const track = VQTreasureLotteryUtils.getScore(type, erLun, erCount);
    const { m_score } = this.ui;
    m_score.visible = track !== undefined;
    if (!track) return;
    const { count, target, row } = track;
    const [key, amount] = row.reward[0];
    m_score.m_item.setData(key, amount);
    m_score.m_title.m_title.setVars({ count, total: target });
    // The bar stops at its end while the title goes on counting, so 12 of 10 shows a full bar.
    m_score.m_bar.set({ max: target, value: Math.min(count, target) });
    m_score.m_full.selectedIndex = Number(count >= target);
    m_score.m_red.visible = count >= target;
    [this._v1, this._v2] = [count, target];
  }

  _onGachaGS2C(result: LotteryMsg, take: () => void): void {
    // Taken only if it belongs to this pool and this page is the one to play it; otherwise take is
    // not called.
    if (result.cfgId !== this.cfg.id || !playsDraws(this)) return;
    take();
    this.refresh();
    // A claimed reward is no call: it goes straight to the settlement popup, with no animation.
    if ((result.type as DrawKind) === DrawKind.ExtraReward) {
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, result.invArr]);
      return;
    }
    this.result = result;
    // The view of the last result has the same switch.
    this.loadSkip();
    if (this.skips) return this._showReward();
    // The new result must be stored before this. Closing the view brings the main view to the top,
    // and onTopViewChanged would send the page back to rest if it found no result.
    FGUIManager.ins.closePanel(UINameConst.VQPetLotteryRewardView.uiName);
    // The prizes are held while the burner plays and released in recoverEff.
    HeldPrizes.ins.hold(this, prizesOf(result));
    this.main?.clearStage(() => this.skipEffect());
    // Called again from the reward view, the page is still untouchable and its opening transition
    // has already run, so the burner starts at once.
    if (!this.ui.touchable) return this.playEff();
    this.ui.touchable = false;
    this.ui.m_t0.play(() => this.playEff());
  }

  /** Back from a result. */
  recoverEff(): void {
    // Several ways lead back here, such as the back button, a change of the top page and the
    // closing of this one. A touchable page has nothing to undo, so a second call does no harm.
    if (this.destroyed || this.ui.touchable) return;
    HeldPrizes.ins.release(this);
    this.ui.touchable = true;
    this.ui.m_t0.playReverse();
    this.main?.recoverEff();
  }

  onTopViewChanged(uiName: string): void {
    if (uiName !== UINameConst.VQTreasureLotteryMainView.uiName || !this.isOpening) return;
    this.loadSkip();
    // With a result at hand a new call is under way, and the page must stay as it is. With none,
    // the reward view has gone, by whatever way, and the page returns.
    if (!this.result) this.recoverEff();
  }

  /** Buys tickets, so many as `get` says, from the pet shop. */
  onBuyItem(pay: ItemPair, get: ItemPair): void {
    // The amount is 0 when the missing tickets have come in the meantime; then nothing is bought.
    if (!DC.chkItemCostEnough([pay]) || get[1] === 0) return;
    DC._shopBuyMsg(eShopType.gacha_petshop, TICKET_ROW, [], get[1]);
  }

  /**
   * The place in this array is the index into count and cost1 of the pool, so the order counts.
   */
  private get buttons(): LotteryButton[] {
    return [this.ui.m_btn_open0, this.ui.m_btn_open1, this.ui.m_btn_open2];
  }

  private _setCost(button: LotteryButton, index: number): void {
    paintButton(button, this.cfg, this.lotteryData, index);
  }

  /** The free draw first, then tickets, then gold, about which the player is asked. */
  private _onClickOpenBtn(index: number): void {
    if (this.destroyed || this._msgLock.isLock) return;
    // Before he is asked for gold, or buys tickets for it.
    const lack = lackOfPetRoom(this.cfg, DC.selfVo.bagData, this.cfg.count[index]);
    if (lack) return FloatEffect.upItems(lack);
    // Only the first button can use a free draw, and that is a single one.
    if (index === 0 && this.lotteryData.freeCount > 0)
      return this._sendMsg(DrawKind.Pool, BuyType.Free, 1);
    const cost = payableCost(this.cfg, index);
    // The offer of tickets comes before the check of the cost, so that the player can still choose
    // the cheaper way. Either the offer or a lack of means ends the press.
    if (this.offersTickets(index, cost) || !DC.chkItemCostEnough([cost])) return;
    // The payment tells by its key whether it is made in tickets; anything else is asked about
    // first.
    const isTicket = cost[0] === this.cfg.cost1[index][0];
    const buyType = isTicket ? BuyType.Cost1 : BuyType.Cost2;
    this._sendMsg(DrawKind.Pool, buyType, this.cfg.count[index], !isTicket, cost);
  }

  /** Who lacks only some of the tickets buys those, where that is cheaper than gold for all. */
  private offersTickets(index: number, [paidWith, price]: ItemPair): boolean {
    const [ticket, needed] = this.cfg.cost1[index];
    const held = DC.getItemCostNum(ticket);
    const row = VQPetshopTbl.getCfg(TICKET_ROW);
    // If the shop has no such row, the price is infinite and the comparison below turns the offer
    // down.
    const [key, each] = row?.cost[0] ?? ["GOLD", Infinity];
    const lacking = needed - held;
    // Say 10 tickets are needed, 7 are held and one costs 200: the 3 lacking cost 600, which is
    // offered against a price of 2000 but not against one of 600. Whoever holds none gets no
    // offer.
    if (held === 0 || lacking <= 0 || paidWith === ticket || lacking * each >= price) return false;
    const bought = DC.selfVo.shopData.getOne(eShopType.gacha_petshop, TICKET_ROW)?.[0].count ?? 0;
    // All that lack must fit under the purchase limit: with 8 bought and a limit of 10, an offer
    // of 3 is not made.
    if (bought + lacking > (row?.purchase_limit ?? 0)) return false;
    const pay: ItemPair = [key, lacking * each];
    if (!DC.chkItemCostEnough([pay], false)) return false;
    const name = ItemMgr.getItemName(ticket);
    askToConfirm(`还差${lacking}张${name}，花${ItemMgr.getDesc([pay])}补齐？`, () => {
      // Some that he has bought just before may have come while he read.
      const rest = clamp(needed - DC.getItemCostNum(ticket), 0, lacking);
      this.onBuyItem([key, rest * each], [ticket, rest]);
    });
    // The press ends with the question. Agreeing buys the tickets but sends no draw.
    return true;
  }

  private showDetails(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
      args: { pool: this.cfg.id },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private loadSkip(): void {
    const { VQPetLotterySkipAni: index } = CustomIndexEm;
    // A player who has never set the switch has no 1 here and sees the animation.
    const skips = DC.getCustomData<number>(index, CustomKey.VQPetLotterySkipAni) === 1;
    this.ui.m_btn_skip.selected = skips;
  }

  private rest(): void {
    this.sk?.play("idle_a", true);
  }

  private playEff(): void {
    if (!this.result || !this.sk) return;
    const { ui } = this;
    ui.m_c1.selectedIndex = 1;
    // The best prize decides how the whole result comes in. Among the rows for its grade one is
    // drawn by weight: with weights 3 and 1 the first comes three times in four. No row means the
    // straight entry.
    const grade = VQTreasureLotteryUtils.getMaxQuality(prizesOf(this.result));
    const rows = VQGachaGeneralPetShowTbl.getAllCfg().filter(({ exp }) => exp === grade);
    const entry = chance.weighted(rows, ({ typeweight }) => typeweight)?.type ?? Entry.Straight;
    const call = () => this.call(grade);
    if (entry === Entry.Turning) {
      // For grade 5 the flame of grade 4 burns for one second, then that of grade 5 takes over at
      // its own first second. The same constant gives the wait and the start, so the two must stay
      // in step.
      this.sk.play(this.callOf(grade - 1));
      // The flame burns on and changes its colour.
      timer.once(ENTRY_MS.turning, this, () => this.call(grade, ENTRY_MS.turning / 1000));
    } else if (entry === Entry.Paws) {
      ui.m_paws.visible = true;
      ui.m_walk.play();
      timer.once(ENTRY_MS.paws, this, call);
    } else if (entry === Entry.Voice) {
      // The burner stays dark until call makes it visible again.
      this.sk.visible = false;
      SoundUtils.ins.playSoundById(VOICE_SOUND);
      timer.once(ENTRY_MS.voice, this, call);
    } else call();
  }

  private callOf(grade: number): string {
    // The names in the skeleton: grade 5 is idle1_a5 for the first style and idle3_a5 for the
    // others.
    return `idle${this.type === FIRST_STYLE_TYPE ? 1 : 3}_a${grade}`;
  }

  private call(grade: number, startSeconds = 0): void {
    const { sk, ui } = this;
    if (!sk || !this.result) return;
    sk.visible = true;
    ui.m_paws.visible = false;
    // Listening starts before the animation plays. When it stops, the light runs through once, and
    // its end shows the reward. Each step looks for the result again, as the player may have
    // skipped in between.
    sk.once(SkeletonEvent.STOPPED, this, () => {
      if (!this.result) return;
      ui.m_light.visible = true;
      ui.m_light.setPlaySettings(0, -1, 1, -1, () => this.result && this._showReward());
    });
    sk.play(this.callOf(grade), false, true, startSeconds);
  }

  private skipEffect(): void {
    if (this.result) this._showReward();
  }

  /** Whatever of the call still runs ends here, and nothing is shown. */
  private endEffect(): void {
    const { ui, sk } = this;
    // Cleared before the rest is stopped, so that a callback set off by the stopping finds nothing
    // to show.
    this.result = undefined;
    timer.clearAll(this);
    sk?.offAllCaller(this);
    if (sk) sk.visible = true;
    ui.m_t0.stop();
    ui.m_walk.stop();
    ui.m_paws.visible = ui.m_light.visible = false;
    ui.m_c1.selectedIndex = 0;
    this.rest();
  }

  private _showReward(): void {
    const { result } = this;
    if (!result) return;
    // Ends the animation first, which also clears the field; the prizes below come from the copy
    // taken above. The page stays untouchable, as recoverEff is left to the way back.
    this.endEffect();
    this.main?.hideSkip();
    const { VQPetLotteryRewardView: view } = UINameConst;
    // The order is that of the tuple which the reward view reads by position.
    const args: LotteryRewardArgs = [
      this.ui.m_c3.selectedIndex,
      this.openOne,
      this.recover,
      this.paintCost,
      prizesOf(result),
    ];
    FGUIManager.ins.show(view, args);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_LOTTERY_POP);
  }
}
