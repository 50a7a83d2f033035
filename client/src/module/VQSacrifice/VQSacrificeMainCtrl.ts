/*
 * Runs the sacrifice from the player's tap to the prize on screen. A tap on draw is checked
 * against the price, and the controller either sends the request or offers the missing items for
 * gold. The server's grant is booked into the stock by onGranted, which also keeps the prizes as
 * `unseen` and `present` until a screen shows them. Pages are registered under the numbers of the
 * tabs, and each tells the main view which ground to show behind it. Other screens follow through
 * events, whose argument lists are declared at the end.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { PopupType, PresentEm, SacrificeAction, VQModuleEm } from "../../../message/enums";
import { fromJson, type InventoryText, type Parsed } from "../../../message/json";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { AntiqueSacrificeData } from "../../../message/vq/VQAntiqueMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  PageCtrlBase,
  PageMainCtrl,
  UINameConst,
} from "../../manager/FGUI";
import { single } from "../../single";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { VQPresentTabCtr } from "../VQPresent/VQPresentTabCtr";
import { VQSacrificeHelper } from "./VQSacrificeHelper";
import type { VQSacrificeMainView } from "./VQSacrificeMainView";

/**
 * These numbers are both the keys for registerCtrl and the selectedIndex of the view's tabs, so
 * they must follow the order of the tabs.
 */
export enum SacrificePage {
  Altar = 0,
  Exchange = 1,
  Gift = 2,
}

/** What the main view shows behind a page. */
export enum SacrificeGround {
  /**
   * A ground is its page's number plus one: Exchange is page 1 but ground 2. setC1 takes grounds
   * and setTab takes pages, so the two must not be mixed.
   */
  Altar = 1,
  Exchange = 2,
  Gift = 3,
}

export type SacrificeReply = Granted<eCmdType.antiqueSacrifice>;

export class VQChaosSacrificeCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQChaosSacrificeView;

  override onEnable(args?: unknown): void {
    super.onEnable(args);
    // The main view may be absent here, and then the ground simply stays as it is.
    (this.mainView as VQSacrificeMainView | undefined)?.setC1(SacrificeGround.Altar);
  }
}

export class VQSacrificeExchangeCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQSacrificeExchangeView;

  override onEnable(args?: unknown): void {
    super.onEnable(args);
    (this.mainView as VQSacrificeMainView | undefined)?.setC1(SacrificeGround.Exchange);
  }
}

export class VQSacrificeGiftCtrl extends VQPresentTabCtr {
  override onEnable(args?: unknown): void {
    super.onEnable(args);
    (this.mainView as VQSacrificeMainView | undefined)?.setC1(SacrificeGround.Gift);
    this.view?.setUIModule(VQModuleEm.VQMain);
  }
}

/** The sacrifice: its window, its requests, and what they bring. */
export class VQSacrificeMainCtrl extends PageMainCtrl {
  static get ins(): VQSacrificeMainCtrl {
    return single(VQSacrificeMainCtrl);
  }

  override uiInfo = UINameConst.VQSacrificeMainView;

  /** What the last draw has brought, until a screen shows it. */
  private unseen: Parsed<InventoryText> | undefined;
  /** What long patience has brought on top of a draw; it is shown after the draw. */
  private present: Parsed<InventoryText> | undefined;

  constructor() {
    super();
    VQSacrificeHelper.reset();
    this.registerCtrl(SacrificePage.Altar, VQChaosSacrificeCtrl);
    this.registerCtrl(SacrificePage.Exchange, VQSacrificeExchangeCtrl);
    this.registerCtrl(SacrificePage.Gift, VQSacrificeGiftCtrl, [PresentEm.LingBao]);
    // The controller listens from its construction on, not from the opening of a view, so a grant
    // is booked even when the altar has been closed in the meantime.
    E.ins.on(EventName.VQ_SACRIFICE_MAIN_VIEW_CLICK_TAB, this, this.refresh);
    E.ins.on(EventName.VQ_SACRIFICE_CLICK_LOTTERY, this, this.onClickLottery);
    GSMIns.onGranted(eCmdType.antiqueSacrifice, this, this.onGranted).onRecord(
      AntiqueSacrificeData,
      this,
      this.onData,
    );
  }

  /** What it lacks for a draw, the player may buy at once. */
  onClickLottery(_kind: number, count: number): void {
    const { type } = VQSacrificeHelper;
    const cost = VQSacrificeHelper.getCost(type);
    // The altar page waits while a draw is asked for, so every way out that sends no draw, or sees
    // it fail, has to fire this event.
    const recover = () => void E.ins.event(EventName.VQ_SACRIFICE_RECOVER_STATE);
    if (!cost) return recover();
    if (cost.has < cost.need * count) {
      // The page is freed before the shop opens, since no draw is on its way. The shortfall is
      // rounded up to whole draws: with need 2, has 5 and count 4, 3 items are missing, 3 / 2 is
      // 1.5, and 2 portions are offered.
      recover();
      return this.offerCost(type, Math.ceil((cost.need * count - cost.has) / cost.need));
    }
    const value: [number, number, SacrificeAction] = [type, count, SacrificeAction.Draw];
    const request = { value, about: "draw", onFailed: recover };
    const isSent = ask(this, eCmdType.antiqueSacrifice, request, (reply) => {
      E.ins.event(EventName.VQ_SACRIFICE_MSG, [eCmdType.antiqueSacrifice, reply]);
      // With no listener left, no result screen will take the reply, so the prizes are shown in a
      // popup instead. showUnseen finds only what onGranted has stored before.
      if (!E.ins.hasListener(EventName.VQ_SACRIFICE_MSG)) this.showUnseen();
    });
    // A request that was not sent gets no answer, so onFailed cannot be relied on here.
    if (!isSent) recover();
  }

  /** Opens the exchange for what a draw costs; without a price there is none. */
  offerCost(type: number, count = 1): void {
    const cost = VQSacrificeHelper.getCost(type);
    if (!cost || cost.price.length === 0) {
      // One more than the stock holds is a cost that cannot be met, so this check is bound to find
      // too little.
      if (cost) DC.chkItemCostEnough([[cost.key, cost.has + 1]]);
      return;
    }
    const { id, key, need, price } = cost;
    const [[currency, each]] = price;
    // A portion is what one draw needs, and the number offered is capped by the purchase limit,
    // even if more draws were asked for.
    const wanted = Math.min(count, VQSacrificeHelper.PURCHASE_LIMIT_2);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGoldExchangeView, {
      args: [
        [[currency, each * wanted], [key, need * wanted], VQSacrificeHelper.PURCHASE_LIMIT_2],
        2,
        (_, bought) => this.buy(id, bought),
        [each, wanted],
      ],
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
    });
  }

  buy(id: number, count: number): void {
    // The purchase itself is booked in onGranted, on the branch for everything but draws; the
    // event here only tells the screens.
    ask(this, eCmdType.antiqueSacrifice, { value: [id, count, SacrificeAction.Buy] }, (reply) =>
      E.ins.event(EventName.VQ_SACRIFICE_MSG, [eCmdType.antiqueSacrifice, reply]),
    );
  }

  claimScore(): void {
    // No reward is named, hence the 0: points rewards are claimed in order, and scoreTrackOf
    // derives the next one from scoreTaken.
    ask(this, eCmdType.antiqueSacrifice, { value: [0, 1, SacrificeAction.Score] });
  }

  claimLevel(id: number): void {
    ask(this, eCmdType.antiqueSacrifice, { value: [id, 1, SacrificeAction.Level] });
  }

  /** The screen of the results shows them. */
  onSeen(): void {
    this.unseen = undefined;
    HeldPrizes.ins.release(this);
  }

  /** Whoever has left a draw in its midst sees at once what it has brought. */
  showUnseen(): void {
    // Read before onSeen, which clears the field.
    const { unseen } = this;
    this.onSeen();
    if (unseen) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, unseen]);
    this.showPresent();
  }

  /** Once the draw has been seen. */
  showPresent(): void {
    const { present } = this;
    // Cleared before the popup starts, so a second call shows nothing twice.
    this.present = undefined;
    if (present) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, present]);
  }

  /** Everything is in the stock before a screen shows it. */
  private onGranted({ value2: [, action], value1 }: SacrificeReply): void {
    const [, counters, inv, , present] = value1;
    const gain = fromJson(inv);
    if (action === SacrificeAction.Draw) {
      DC.addInventoryToC(gain);
      this.unseen = gain;
      // The stock already counts the prizes, yet they are held back under this controller's name
      // until onSeen releases them. That way the purse on screen doesn't give the result away
      // while the candle still flares up.
      HeldPrizes.ins.hold(this, new InventoryAddGS2C().copydata(gain ?? {}));
    } else DC.onInventoryData(gain);
    if (counters) {
      const one = fromJson(counters);
      // One kind's counters are replaced as a whole under its cfgId; the other kind keeps its own.
      VQSacrificeHelper.data.oneDic[one.cfgId] = one;
    }
    if (present) {
      this.present = fromJson(present);
      // Booked at once like the draw, though showPresent tells of it later.
      DC.addInventoryToC(this.present);
    }
    E.ins.event(EventName.VQ_SACRIFICE_REFRESH_LV);
  }

  private onData(data: AntiqueSacrificeData): void {
    // The new record is in place before findNews and the event, so whoever refreshes on the event
    // finds the new level and counters.
    DC.selfVo.vq_antique.sacrifice = data.copyOne();
    VQSacrificeHelper.findNews();
    E.ins.event(EventName.VQ_SACRIFICE_REFRESH_LV);
  }
}

/**
 * Merges into the event manager's Payloads, so the compiler checks the argument list of each event
 * named here, both where it is fired and where it is heard.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_SACRIFICE_MAIN_VIEW_CLICK_TAB]: [tab: number];
    [EventName.VQ_SACRIFICE_MAIN_VIEW_PLAY_ANI]: [isReverse?: boolean];
    [EventName.VQ_SACRIFICE_MAIN_VIEW_TOUCH_ENABLE]: [isEnabled: boolean];
    [EventName.VQ_SACRIFICE_CLICK_LOTTERY]: [kind: number, count: number];
    [EventName.VQ_SACRIFICE_MSG]: [type: eCmdType, reply: SacrificeReply];
    [EventName.VQ_SACRIFICE_CHANGE_TYPE]: [type: number];
  }
}
