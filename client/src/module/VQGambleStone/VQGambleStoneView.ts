/*
 * Draws the hall from the running stone, or the pavilion or the closed page when there is none.
 * `_refresh` is the centre: it clears what the last stage left running, then hands over to the
 * method for the present one. Buttons send commands or open windows, and what the commands change
 * comes back through events. When a stage changes, other than to the show, a curtain falls and
 * redraws wait until it is shut. The skeleton and the index of the newest sign belong to one stone
 * and are dropped together when another comes.
 */
import { Skeleton, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { BoutAction, CustomKey, GambleStoneStage as Stage } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { GambleStoneData } from "../../../message/vq/gambleStone";
import type { OneRedPacketRainData } from "../../../message/vq/VQRedPacketMsg";
import { UI_VQGambleStoneView } from "../../../res/ui/VQGambleStone";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import {
  VQGambleJadeTbl,
  VQGambleSmallStoneTbl,
  VQGambleStoneDialogTbl,
  VQGambleStoneTbl,
  VQRedEnvelopeTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { showRules } from "../Tips/showRules";
import type { TipsSelectData } from "../Tips/TipsSelectData";
import { VQGambleStoneAuctionData } from "../VQGambleStoneAuction/VQGambleStoneAuctionData";
import { drawSigns, HIT_MS } from "../VQGambleStoneCommon/CuttingTable";
import { teachOnce } from "../VQGambleStoneCommon/firstVisit";
import { HALL_MUSIC } from "../VQGambleStoneCommon/hallMusic";
import { StoneChatBar } from "../VQGambleStoneCommon/StoneChatBar";
import {
  knockStep,
  playKnock,
  showJade,
  STONE_SKELETON,
  type StonePictures,
  swapSlots,
} from "../VQGambleStoneCommon/stoneKnock";
import { openCrowd } from "../VQGambleStoneCommon/openCrowd";
import type { VQGambleStoneBarrageView } from "../VQGambleStoneCommon/VQGambleStoneBarrageView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { type TaoBaoGe, VQRedPacketRainMgr } from "../VQRedPacketRain/VQRedPacketRainMgr";
import {
  BROKEN,
  Guess,
  RedEnvelopeType,
  pavilionStone,
  priceAt,
  settingsOf,
  stoneNumber,
  takesGuesses,
  whyNoKnock,
  whyNoSmallStone,
} from "./rules";
import { nextOpening } from "./rules/openings";
import { drawShow } from "./Show";
import { VQGambleStoneData } from "./VQGambleStoneData";
import { VQGambleStoneNet } from "./VQGambleStoneNet";

const TUTORIAL = 201;
/** `VQDescribe.id` */
const RULES = 3700;
/**
 * Pages of `m_c1`. The running stages use their own number as the page, so a stage numbered like
 * one of these two would land on it.
 */
const CLOSED_PAGE = 0;
const PAVILION_PAGE = 5;
/** The curtain is shut after so many seconds. */
const CURTAIN_SHUT = 0.6;
const format = DateUtil.getMS_countdown;
const OVER_HALL = { destroyOther: false, showAni: enumWindowAniType.Scale };

/** The hall of the live stones. All that it shows follows from the running bout. */
export class VQGambleStoneView extends FUIBase<UI_VQGambleStoneView> {
  static override ui = UI_VQGambleStoneView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.SERVER_TIME_UPDATE,
    EventName.VQ_GAMBLE_STONE_TAO_BAO_GE_DATA_CHANGED,
  ];

  /**
   * Set only while no stone is running. Each refresh clears it first.
   */
  _taoBaoGe: TaoBaoGe | undefined;
  /** The question about the snatch, as long as it is open. */
  _t: TipsSelectData | undefined;
  /**
   * Made by `loadStone` when it is first needed and disposed by `changeStone`, so a stone still on
   * sale has none.
   */
  sk: Skeleton | undefined;
  /** Of the newest sign; -1 with the first list, none before. */
  _signAniIndex: number | undefined;
  _barrageView: VQGambleStoneBarrageView | undefined;

  private readonly hall = VQGambleStoneData.ins;
  private readonly net = VQGambleStoneNet.ins;
  private readonly chat = new StoneChatBar();
  private readonly music = new ViewMusic(this, HALL_MUSIC);
  /** The stone whose signs are drawn. */
  private stoneId = "";
  /**
   * Stone id and turn of the last praise, so that the tick of each second does not repeat it.
   */
  private lastPraise = "";
  /** The hall has told what goes on in it. */
  private isIn = false;
  /** The curtain falls. What lies behind it changes when it is shut. */
  private isFalling = false;

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_btn_guess.m_red, VQReddotConst.gambleStoneGuess);
    VQReddotManager.ins.bindReddot(ui.m_btn_record.m_red, VQReddotConst.gambleStoneRecord);
    VQReddotManager.ins.bindReddot(ui.m_btn_appraise.m_red, VQReddotConst.gambleStoneAppraisal);
    ui.m_coin.url = ItemMgr.getItemIcon("GOLD");
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_sale.onClick(this, this._onClickSale);
    ui.m_btn_tao.onClick(this, this._onClickTaoBtn);
    offer(this, ui.m_btn_start, this.whyNoKnock, this.knock);
    ui.m_btn_gain.onClick(this, () => this.guess(Guess.Gain));
    ui.m_btn_loss.onClick(this, () => this.guess(Guess.Loss));
    ui.m_btn_auction.onClick(this, () => {
      this.close();
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionMainView);
    });
    ui.m_btn_guess.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneGuessView, OVER_HALL),
    );
    ui.m_btn_record.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneRecordView, {
        ...OVER_HALL,
        // What was bought at the last auction is cut from here, too.
        args: Number(Object.keys(VQGambleStoneAuctionData.ins.mailMap).length > 0),
      }),
    );
    ui.m_btn_appraise.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAppraisalView),
    );
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    this.chat.wrap(ui.m_chat);
  }

  override onEnable(): void {
    // The listeners are in place before the hall is entered below, so the answer finds them.
    E.ins
      .on(EventName.VQ_GAMBLE_STONE_DATA_CHANGED, this, this.onHallData)
      .on(EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED, this, this.showGuess)
      .on(EventName.VQ_GAMBLE_STONE_STAGE_CHANGED, this, this._onStageChanged)
      .on(EventName.VQ_RED_PACKET_RECEIVED, this, this._onReceiveRedPacket)
      .on(EventName.INIT_SELFSETOVER, this, this.enterHall);
    // The hall may have been left while the curtain fell. An `isFalling` kept from then would hold
    // back every redraw.
    this.ui.m_transition.visible = this.isIn = this.isFalling = false;
    this.chat.enable();
    this.music.start();
    // Whoever comes from there by a jump: both have the crowd over them.
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneAuctionMainView.uiName);
    // The crowd may be ready before or after the guests are known. They are seated here and at
    // each refresh, so whichever comes last completes it.
    openCrowd(this, (crowd) => {
      this._barrageView = crowd;
      this.seatGuests();
    });
    // Draws what is already known, then asks the server. Until it answers, `isIn` keeps the words
    // about a closed hall hidden.
    this._refresh();
    this.enterHall();
    teachOnce(CustomKey.VQGambleStoneTutorials, TUTORIAL);
  }

  override onDisable(): void {
    this.chat.disable();
    // Without the crowd, `praise` and `seatGuests` do nothing; without the question, `isAsking` is
    // false.
    this._barrageView = this._t = undefined;
    // The crowd and the announcement are windows of their own, so the hall has to close them by
    // name.
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneBarrageView.uiName);
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneTransitionView.uiName);
    this.music.stop();
  }

  protected override redraw(): void {
    // A redraw during the fall is dropped, not kept for later. Nothing is lost, since the shut
    // curtain calls `_refresh`, which reads the newest data.
    if (!this.isFalling) this._refresh();
  }

  /** If that is a new stage, it is told next. */
  private onHallData(): void {
    this.isIn = true;
    // Not drawn at once: a change of stage told right after this can then raise `isFalling` first,
    // and the new stage does not show before the curtain covers it.
    this.redrawLater();
  }

  _refresh(): void {
    const { ui, hall } = this;
    ui.m_closedWords.visible = ui.m_shutWords.visible = this.isIn;
    const { gsData } = hall;
    // Both countdowns and the price timer may still run from the last stage. Each branch below
    // starts only those it needs.
    ui.m_time.stop("");
    ui.m_next.stop("");
    timer.clear(this, this.showPrice);
    this._taoBaoGe = undefined;
    ui.m_c2.selectedIndex = Number(hall.setting?.crossServer ?? false);
    this.seatGuests();
    ui.m_btn_start.visible = ui.m_btn_auction.visible = false;
    // Comes before any drawing, because the skeleton and the signs rely on being reset for a new
    // stone. Without a stone the empty id clears them as well.
    this.changeStone(gsData?.stoneId ?? "");
    if (!gsData) {
      this._taoBaoGe = VQRedPacketRainMgr.ins.getTaoBaoGeData();
      if (this._taoBaoGe) this._refreshTaoBaoGe(this._taoBaoGe);
      else this.showClosed();
      return;
    }
    // Compared before the next line overwrites the page last drawn. It lets the show's animation
    // play once instead of at each redraw.
    const isNewStage = ui.m_c1.selectedIndex !== gsData.stage;
    ui.m_c1.selectedIndex = gsData.stage;
    ui.m_bout.visible = true;
    // Leaves before the buyer is drawn, as there is none during the sale.
    if (gsData.stage === Stage.Sale) return this._refreshSale(gsData);
    this.showBuyer(gsData);
    if (gsData.stage === Stage.Wait) this.refreshWait(gsData);
    else if (gsData.stage === Stage.Process) this._refreshProcess(gsData);
    else this._refreshShow(gsData, isNewStage);
  }

  _refreshSale(stone: GambleStoneData): void {
    const { ui } = this;
    const [low, high] = settingsOf(this.hall.setting?.setId).estimateprice;
    const row = VQGambleStoneTbl.getCfg(stone.gsId);
    // 100 and 100 are written as 100, 100 and 300 as 100~300.
    ui.m_estimate.text = low === high ? String(low) : `${low}~${high}`;
    ui.m_icon.url = VQGambleStoneTbl.getIcon(stone.gsId);
    ui.m_name.text = row?.pic ?? "";
    ui.m_desc.text = row?.desc ?? "";
    ui.m_bout.title = `第${stoneNumber(stone) + 1}场竞拍中`;
    ui.m_word.text = "当前价格";
    ui.m_time.until(stone.eT, { words: "{time}后收起来", format });
    timer.loop(1000, this, this.showPrice);
    // The loop makes its first call only after a second, so the price is drawn once by hand.
    this.showPrice();
    if (this.isAsking) this._showConfirm();
  }

  _refreshProcess(stone: GambleStoneData): void {
    const { ui } = this;
    ui.m_time.until(stone.eT, { words: "{time}后敲下一下", ended: "敲", format });
    ui.m_bout.title = `第${stoneNumber(stone) + 1}场解石中`;
    // Only the buyer gets the button to knock.
    ui.m_btn_start.visible = stone.username === DC.selfVo.username;
    ui.m_word.text = "当前价值";
    ui.m_icon.url = "";
    this.showWorth(stone);
    this.showGuess();
    // Comes before the signs, because a new sign plays its knock on this skeleton.
    this.loadStone(stone);
    this._refreshSigns(stone);
  }

  _refreshShow(stone: GambleStoneData, isNew: boolean): void {
    const { ui } = this;
    const isBroken = stone.gjId === BROKEN;
    ui.m_time.until(stone.eT, { words: "{time}后收场", format });
    ui.m_bout.title = `第${stoneNumber(stone) + 1}场解石展示`;
    ui.m_word.text = "切出来值";
    this.showWorth(stone);
    drawShow(ui.m_show, stone);
    if (isNew) ui.m_show.m_t0.play();
    this.loadStone(stone);
    this._refreshSigns(stone);
    // A broken stone is shown as a flat picture in place of the skeleton, which is hidden below.
    ui.m_icon.url = isBroken ? VQGambleJadeTbl.getIcon(stone.gjId) : "";
    if (this.sk) this.sk.visible = !isBroken;
  }

  /** A new sign comes with a knock, and with the word of whoever holds the hammer. */
  _refreshSigns(stone: GambleStoneData): void {
    const { ui } = this;
    const { signs } = stone;
    const newest = signs.length - 1;
    // The first list for a stone is only noted, not played. Whoever enters at three signs gets
    // index 2 without a knock; a list of four then has 3 > 2 and knocks. The same list again has 3
    // > 3 and is drawn quietly.
    const isFirst = this._signAniIndex === undefined;
    const isNew = !isFirst && newest > (this._signAniIndex ?? -1);
    this._signAniIndex = isFirst && newest < 0 ? -1 : newest;
    const draw = () =>
      drawSigns(
        ui.m_list_sign,
        signs,
        settingsOf(this.hall.setting?.setId).hitnumber,
        isNew ? newest : -1,
      );
    const words = VQGambleStoneDialogTbl.getCfg(signs.at(-1) ?? 0)?.dialog;
    // Before the first cut the stone waits for it with the same words as on its way to the bench.
    ui.m_words.text = words ?? this.wordsBefore(stone);
    if (!isNew) return draw();
    if (words) this._barrageView?.players.addPaiMaiYuanBarrage(words);
    playKnock(this.sk, this, signs.length, this.pictures);
    ui.m_pricePop.play();
    // The list is drawn only when the hammer has landed, so the sign does not appear ahead of its
    // knock.
    timer.once(HIT_MS, this, draw);
  }

  _refreshTaoBaoGe({ one }: TaoBaoGe): void {
    const { ui } = this;
    // Checked before the page is set, so the entrance plays when the pavilion appears and not at
    // each redraw of it.
    if (ui.m_c1.selectedIndex !== PAVILION_PAGE) ui.m_taoBao.m_t0.play();
    ui.m_c1.selectedIndex = PAVILION_PAGE;
    ui.m_bout.visible = false;
    ui.m_icon.url = "";
    ui.m_closedWords.text = "歇一歇，去淘宝阁看看";
    this.countToNext();
    ui.m_btn_tao.show(settingsOf(this.hall.setting?.setId).buy_smallstone[0]);
    // Only greyed, not locked by this line: a tap still has to tell the reason.
    ui.m_btn_tao.grayed = Boolean(whyNoSmallStone(one));
    const stones = VQGambleSmallStoneTbl.getAllCfg();
    const { m_stone0, m_stone1, m_stone2 } = ui.m_taoBao;
    // Shows the first three rows of the table, which must have at least that many.
    [m_stone0, m_stone1, m_stone2].forEach((icon, at) => {
      icon.url = VQGambleSmallStoneTbl.getIcon(stones[at].id);
    });
    // Server times are in seconds and the timer takes milliseconds: with 90 seconds left it is set
    // to 90000. A packet whose time is over sets none.
    const left = one.eT - ServerTime.serverTime;
    // Then it may be the auction's day.
    if (left > 0) timer.once(left * 1000, this, this._refresh);
    this.goOnCutting();
  }

  /** He may have left the bench in the midst of it. */
  private goOnCutting(): void {
    const { receive, one } = this._taoBaoGe ?? {};
    // The stone counts only if the packet was received and its time is not over; the next line
    // also wants signs still to be knocked out.
    const stone = receive && one && one.eT > ServerTime.serverTime && pavilionStone(one);
    if (stone && stone.count < stone.signs.length) this.openCutting();
  }

  _onClickTaoBtn(): void {
    const { buy_smallstone } = settingsOf(this.hall.setting?.setId);
    const one = this._taoBaoGe?.one;
    const reason = one && whyNoSmallStone(one);
    // A reason not to buy may be that he has bought already, so an unfinished stone is opened
    // again besides telling him.
    if (reason) {
      this.goOnCutting();
      return FloatEffect.upItems(reason);
    }
    // The money is checked before he is asked. Once he agrees, the packet is received, and
    // `_onReceiveRedPacket` opens the cutting.
    if (!one || !DC.chkItemCostEnough(buy_smallstone)) return;
    askToConfirm(`是否花费${buy_smallstone[0][1]}玉币从淘宝阁淘一块原石`, () =>
      VQRedPacketRainMgr.ins.receive(one.guid),
    );
  }

  _onReceiveRedPacket({ cfgId }: OneRedPacketRainData, _inv?: InventoryAddGS2C): void {
    // The event also comes for other kinds of red packets, which are none of the hall's business.
    if (VQRedEnvelopeTbl.getCfg(cfgId)?.type !== RedEnvelopeType.TaBaoGe) return;
    // Marked here so that `goOnCutting` can lead back to the stone without waiting for the next
    // refresh.
    if (this._taoBaoGe) this._taoBaoGe.receive = true;
    this.ui.m_btn_tao.grayed = true;
    this.openCutting();
  }

  _onClickSale(): void {
    if (DC.chkItemCostEnough([["GOLD", this.price]])) this._showConfirm();
  }

  /**
   * Asks about the snatch, and also renews an open question when the price has moved. Outside a
   * sale it does nothing.
   */
  _showConfirm(): void {
    const { stoneId, stage } = this.hall.gsData ?? {};
    if (!stoneId || stage !== Stage.Sale) return;
    // Held fast for this question, so the offer sent is the one he read, even if the label has
    // changed since.
    const { price } = this;
    const { uiName } = UINameConst.TipsSelectView;
    // Has to be read before the record is marked below. The record may have served another
    // question in the meantime, and once marked it would pass for ours.
    const asked = this.isAsking ? FGUIManager.ins.getActivePanel(uiName) : undefined;
    const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
    question.data = UINameConst.VQConfirmView.uiName;
    this._t = question;
    question.context = `是否花费${price}玉币抢得这块原石`;
    question.btnConfirmHandle = () => {
      // From here on a sinking price no longer renews the question he has just answered.
      this._t = undefined;
      // Checked a second time, as the money may have gone while the question was open.
      if (!DC.chkItemCostEnough([["GOLD", price]])) return;
      // The price sinks while the server decides: asked for once more it would be gone, to himself.
      this.net.send(eCmdType.gambleStone2, { value: [price], strvalue: [stoneId], about: stoneId });
    };
    // With another price it stays where it lies: he may have opened something over it.
    if (asked) asked.enable(question);
    else question.show();
  }

  _onStageChanged(stage: Stage, stone: GambleStoneData): void {
    // The stone that the question is about is gone.
    if (this.isAsking) FGUIManager.ins.closePanel(UINameConst.TipsSelectView.uiName);
    this._t = undefined;
    // The show follows the cutting on the same bench, so no curtain falls and its redraw is not
    // held back.
    if (stage === Stage.Show) return;
    const { m_transition, m_curtainIn, m_curtainOut } = this.ui;
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneTransitionView.uiName);
    // An opening left from the stage before is cut short, so that its `end` does not announce that
    // stage.
    m_curtainOut.stop();
    m_transition.visible = this.isFalling = true;
    const shut = () => {
      this.isFalling = false;
      // Makes up for the redraws dropped during the fall, while the shut curtain still hides the
      // change.
      this._refresh();
      m_curtainOut.play(end);
    };
    // The curtain is taken away in any case, but the announcement is left out when another window
    // lies on top.
    const end = () => {
      m_transition.visible = false;
      if (!this.isSeen) return;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneTransitionView, {
        args: [stage, stone],
        destroyOther: false,
      });
    };
    // Played once, without delay, from the start to the moment at which the curtain is shut.
    m_curtainIn.play(shut, 1, 0, 0, CURTAIN_SHUT);
  }

  /** Nothing lies over it in which the player is at something else. */
  private get isSeen(): boolean {
    return FGUIManager.ins.topPageName === this.ui.name;
  }

  /** Other questions use the same record, so it is ours only while it carries our mark. */
  private get isAsking(): boolean {
    const { _t } = this;
    return !!_t && !_t.isClose && _t.data === UINameConst.VQConfirmView.uiName;
  }

  private get price(): number {
    // Read back from the label, so it is a price only during the sale. Later the label shows the
    // buyer's price or the worth, and a worth still unknown gives NaN.
    return Number(this.ui.m_value.text);
  }

  /**
   * Looked up at each call, so the same object serves one stone after another.
   */
  private readonly pictures: StonePictures = {
    stone: (step) => VQGambleStoneTbl.getIcon2(this.hall.gsData?.gsId ?? 0, step),
    jade: () => VQGambleJadeTbl.getIcon(this.hall.gsData?.gjId ?? 0),
  };

  /** The server counts its visitors anew after a cut line. */
  private enterHall(): void {
    this.net.send(eCmdType.gambleStone1, { value: [BoutAction.Enter] });
  }

  private seatGuests(): void {
    this._barrageView?.players._onGetPlayers(this.hall.guests);
  }

  private changeStone(stoneId: string): void {
    // A redraw of the same stone keeps its skeleton and sign index. Otherwise each redraw would
    // build it anew, and no sign would ever count as new.
    if (stoneId === this.stoneId) return;
    this.stoneId = stoneId;
    this._signAniIndex = undefined;
    this.sk?.dispose();
    this.sk = undefined;
  }

  /** As it lies there at this moment. */
  private loadStone({ signs, stage }: GambleStoneData): void {
    // Built once for each stone. Later knocks are played on it by `_refreshSigns`.
    if (this.sk) return;
    const sk = (this.sk = this.ui.m_sk.addChild(new Skeleton(STONE_SKELETON)));
    swapSlots(sk, 1, this.pictures);
    if (stage === Stage.Show) {
      swapSlots(sk, PAVILION_PAGE, this.pictures);
      showJade(sk, this);
    } else {
      // Whoever comes in during the cutting sees the stone as the knocks so far have left it.
      // Without a step for this number of signs the first picture stays.
      const step = knockStep(signs.length);
      if (step) swapSlots(sk, step.picture, this.pictures);
      sk.play(0, false);
    }
  }

  private whyNoKnock(): string | undefined {
    const { gsData, setting } = this.hall;
    // Undefined means that nothing speaks against a knock. Outside the cutting there is no reason
    // to give, as the button is hidden then.
    if (gsData?.stage !== Stage.Process) return undefined;
    return whyNoKnock(gsData, settingsOf(setting?.setId), ServerTime.serverTime);
  }

  private knock(): void {
    this.net.send(eCmdType.gambleStone1, { value: [BoutAction.Knock] });
  }

  private refreshWait(stone: GambleStoneData): void {
    const { ui } = this;
    ui.m_bout.title = `第${stoneNumber(stone) + 1}场等待解石`;
    ui.m_icon.url = VQGambleStoneTbl.getIcon(stone.gsId);
    ui.m_word.text = "成交价";
    ui.m_value.text = String(stone.buyNum);
    // The value above is what the buyer paid; the worth takes its place once the cutting begins.
    ui.m_words.text = this.wordsBefore(stone);
    ui.m_time.until(stone.eT, { words: "{time}后开切", format });
    this.showGuess();
  }

  private wordsBefore(stone: GambleStoneData): string {
    const { pendstronedialog } = settingsOf(this.hall.setting?.setId);
    // The stone's number picks the line, so it stays the same while waiting and on the bench. With
    // 3 lines, number 4 gives 4 % 3, the line at index 1.
    return pendstronedialog[stoneNumber(stone) % pendstronedialog.length];
  }

  private showBuyer({ username, headIcon, cLv, curTitle, nickname }: GambleStoneData): void {
    const { m_head, m_nickname } = this.ui;
    if (username === DC.selfVo.username) m_head.showSelfHeadIcon(true);
    else m_head.setOtherHead(headIcon, cLv, 0, curTitle);
    opensCard(m_head, username);
    m_nickname.text = nickname;
  }

  /** Until the guesses are closed, nobody knows. */
  private showWorth({ jiazhi }: GambleStoneData): void {
    this.ui.m_value.text = jiazhi > 0 ? String(jiazhi) : "？";
  }

  private showPrice(): void {
    const { ui, hall } = this;
    const row = hall.gsData && VQGambleStoneTbl.getCfg(hall.gsData.gsId);
    // The timer may tick once the stage has moved on, since the refresh that clears it waits for
    // the curtain.
    if (!row || hall.gsData?.stage !== Stage.Sale) return;
    this.praise(hall.gsData, row);
    const cfg = settingsOf(hall.setting?.setId);
    // Worked out here from the start of the sale and the server's clock. No message comes for each
    // step down.
    const price = priceAt(row, cfg, hall.gsData.sT, ServerTime.serverTime);
    ui.m_btn_sale.show(["GOLD", price]);
    // An unchanged price ends here, so neither the label pops nor the question is renewed each
    // second.
    if (price === this.price) return;
    ui.m_value.text = String(price);
    ui.m_pricePop.play();
    // Comes after the label is written, because the question reads its price from there.
    if (this.isAsking) this._showConfirm();
  }

  /** The auctioneer has a few words for each stone, and says them by turns. */
  private praise({ stoneId, sT }: GambleStoneData, { dialog, dialogtime }: VQGambleStoneTbl): void {
    // The stone may come a moment before this clock has reached its time.
    const turn = Math.max(0, Math.floor((ServerTime.serverTime - sT) / dialogtime));
    // With a `dialogtime` of 10, a stone that started at 1000 is in turn 2 at 1025 and in turn 3
    // at 1030.
    const said = `${stoneId} ${turn}`;
    // Without a crowd it leaves before the turn is noted, so the words are still said if the crowd
    // comes within the same turn.
    if (said === this.lastPraise || !this._barrageView) return;
    this.lastPraise = said;
    // After the last line it starts over: with 3 lines, turn 3 says the first again.
    this._barrageView.players.addPaiMaiYuanBarrage(dialog[turn % dialog.length]);
  }

  private showGuess(): void {
    const { ui, hall } = this;
    const { gsData } = hall;
    if (!gsData) return;
    const cfg = settingsOf(hall.setting?.setId);
    const own = hall.findGuessData(gsData);
    // An own guess stays in sight after guessing has closed. Without one, the box goes as soon as
    // the stone takes no more.
    ui.m_guess.visible = !!own || takesGuesses(gsData, cfg);
    ui.m_ctr_guess.selectedIndex = Number(!!own);
    const buyer = gsData.username === DC.selfVo.username ? "自己" : "他";
    ui.m_guessed.title = `你猜${buyer}${own?.val === Guess.Gain ? "赚" : "亏"}`;
    ui.m_guessCost.show(cfg.guessgold);
  }

  private guess(guess: Guess): void {
    const stoneId = this.hall.gsData?.stoneId;
    // The cost is checked before anything is sent. The guess itself shows only when the reply has
    // put it into the data and `showGuess` is called by the event.
    if (!stoneId || !this.ui.m_guessCost.check()) return;
    this.net.send(eCmdType.gambleStone3, { value: [guess], strvalue: [stoneId], alone: true });
  }

  private showClosed(): void {
    const { ui } = this;
    // An auction setting means that the stones are at the auction today, which decides both the
    // button and the words.
    const auctions = VQGambleStoneAuctionData.ins.setting !== undefined;
    ui.m_c1.selectedIndex = CLOSED_PAGE;
    ui.m_bout.visible = false;
    ui.m_icon.url = "";
    ui.m_closedWords.text = "台上空着";
    ui.m_btn_auction.visible = auctions;
    ui.m_shutWords.text = auctions ? "石头们今天在拍卖场" : "石头们今天休息";
    this.countToNext();
  }

  private countToNext(): void {
    const { breakEnd } = this.hall;
    const now = ServerTime.serverTime;
    // A break that is still on goes first. With `breakEnd` 500 it counts to 500 while it is 400;
    // at 600 the next opening is worked out instead. If there is none, the countdown stays empty.
    const next = breakEnd > now ? breakEnd : nextOpening(DC.selfVo.svrOpenTime, now);
    if (next) this.ui.m_next.until(next, { words: "{time}后开场", ended: "马上开场" });
  }

  private openCutting(): void {
    const { VQGambleStoneOperateView2: view } = UINameConst;
    // Each refresh of the pavilion may lead here, also after a knock at the bench, so a view that
    // exists already is not opened a second time. Nor does it push in while the player is in
    // another window.
    if (!this.isSeen || FGUIManager.ins.getPanel(view.uiName)) return;
    FGUIManager.ins.createOrOpenPanel2(view, OVER_HALL);
  }
}
