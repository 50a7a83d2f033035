import { eCmdType, fromJson } from "../../../message/commands";
import { enumInvZ7Z8Str, EnumTravelEventStatusDetail, TravelRequest } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  OneTravelEvent,
  TravelData,
  TravelFightData,
  TravelStepData,
} from "../../../message/game/TravelMsg";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import type { ItemPair } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { isSpent, whyNoTrip } from "./rules";
import { TravelClientData } from "./TravelClientData";

/** The pages of the travel window. */
export enum TravelTab {
  Main = 0,
  Rank = 1,
  Shop = 2,
  Game = 3,
}

/** What comes of these is to be seen first: choices, the next event, a dearer meal. */
const TELLING = [
  TravelRequest.Event,
  TravelRequest.Cancel,
  TravelRequest.BuyPower,
  TravelRequest.BuyHealth,
];

/** What is bought on the way is of no use at home: of the two within one round trip the first holds. */
const AGAINST: Partial<Record<TravelRequest, readonly TravelRequest[]>> = {
  [TravelRequest.Home]: [TravelRequest.BuyPower, TravelRequest.BuyHealth],
  [TravelRequest.BuyPower]: [TravelRequest.Home],
  [TravelRequest.BuyHealth]: [TravelRequest.Home],
};

/** The dog's daily trip: its requests, what the server tells of it, and which screen it calls for. */
export class TravelCtr {
  static get ins(): TravelCtr {
    return single(TravelCtr);
  }

  /** The event that the player is on; 0 is none. */
  eventId = 0;
  /** The one whose step was asked for last: he may have turned to another since. */
  private steppedId = 0;
  /** The page to open next. */
  curIndex = TravelTab.Main;
  /** What the last event has brought. */
  inv: ItemPair[] = [];
  /** The event that the player is on has moved on. */
  isComptEvent = false;
  /** The dog as he went into his last fight. */
  readonly lastFight = new TravelData();
  /** Purchases within their limits' periods, by row of the shop. */
  bought: Partial<Record<string, number>> = {};

  /** A request waits only for one of its own kind. */
  private readonly askers: Partial<Record<TravelRequest, object>> = {};

  constructor() {
    GSMIns.onRecord(TravelData, this, this.onTravelData)
      .onRecord(TravelStepData, this, this.onTravelStepData)
      .onRecord(OneTravelEvent, this, this.onOneTravelEvent)
      .onRecord(TravelFightData, this, this.onTravelFightData)
      .onGranted(eCmdType.travelMsg, this, ({ value1: [, bought] }) => {
        this.bought = fromJson(bought);
        E.ins.event(EventName.TRAVEL_SHOP_DATA);
      });
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, () => TravelClientData.ins.init())
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onInventory)
      .on(EventName.TRAVEL_OPEN_OR_CLOSE_VIEW, this, this.openOrCloseView)
      .on(EventName.TRAVEL_OPEN_END_VIEW, this, this.onTravelEndView)
      .on(EventName.TRAVEL_OPEN_RECORD_CONFIRM_VIEW, this, () =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelRecordView, {
          showAni: enumWindowAniType.Scale,
        }),
      );
  }

  /** False while the last request of this type is under way or rests; rewards are claimed row by row. */
  TravelMsg(type: TravelRequest, ...details: number[]): boolean {
    if (AGAINST[type]?.some((one) => this.isUnderWay(one))) return false;
    // Walking round an event is one of the things to be done with it.
    const kind = type === TravelRequest.Cancel ? TravelRequest.Event : type;
    const owner = (this.askers[kind] ??= {});
    const isSent = ask(owner, eCmdType.travelMsg, {
      value: [type, ...details],
      alone: type !== TravelRequest.WeekReward,
      rests: TELLING.includes(type),
      onFailed: () => E.ins.event(EventName.TRAVEL_REQUEST_FAILED, [type]),
    });
    if (isSent && type === TravelRequest.Event) [this.steppedId] = details;
    return isSent;
  }

  /** An event's next step has been asked for, and not answered. */
  get isStepping(): boolean {
    return this.isUnderWay(TravelRequest.Event);
  }

  openMainView(): void {
    console.log("打开主界面");
    E.ins.event(EventName.TRAVEL_OPEN_OR_CLOSE_VIEW, [true, this.enterMainView()]);
  }

  /** Tells the server that the travel window opens, and gives its page. */
  enterMainView(): TravelTab {
    this.TravelMsg(TravelRequest.Open);
    const isAtHome = DC.selfVo.travelData.cfgId === 0;
    return isAtHome && this.curIndex === TravelTab.Game ? TravelTab.Main : this.curIndex;
  }

  /** Opens what the trip's state calls for; `id` is the route of a new one. */
  openGameView(ischeck = false, id = 0): void {
    const { travelData } = DC.selfVo;
    if (isSpent(travelData)) return void E.ins.event(EventName.TRAVEL_OPEN_END_VIEW);
    if (!ischeck && travelData.cfgId === 0) {
      console.log("打开天赋选择界面");
      const reason = whyNoTrip(travelData);
      if (reason) return FloatEffect.upItems(reason);
      FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelPropAddView, {
        args: id,
        showAni: enumWindowAniType.TranslationL,
      });
      return;
    }
    console.log("打开游戏界面");
    E.ins.event(EventName.TRAVEL_OPEN_OR_CLOSE_VIEW, [true, TravelTab.Game]);
  }

  onTravelEndView(): void {
    console.log("打开结束界面");
    const bag = DC.selfVo.travelData.invArr.at(0);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelEndView, {
      args: bag ? ItemMgr.getItemArr(bag, true) : [],
      showAni: enumWindowAniType.Scale,
    });
  }

  onTravelData(record: TravelData): void {
    const { travelData } = DC.selfVo;
    const isClaimed = travelData.weekRewardArr.length !== record.weekRewardArr.length;
    travelData.copydata(record);
    TravelClientData.ins.init();
    if (isClaimed) E.ins.event(EventName.TRAVEL_WEEK_REWARD_DATA);
  }

  onTravelStepData(record: TravelStepData): void {
    Object.assign(DC.selfVo.travelData, record.copyOne());
    E.ins.event(EventName.TRAVEL_PROP_DATA, ["step"]);
  }

  onOneTravelEvent(record: OneTravelEvent): void {
    const { travelData } = DC.selfVo;
    const board = TravelClientData.ins;
    const { id, status } = record;
    const held = travelData.getOne(id)?.[0];
    // One thing may lead to the next without an end of its own.
    if (id === this.eventId) this.isComptEvent = true;
    if (held) {
      held.copydata(record);
      board.updateEventData(id);
    } else {
      const event = new OneTravelEvent().copydata(record);
      travelData.eArr.push(event);
      board.addEventData(event);
    }
    if (status < EnumTravelEventStatusDetail.END) return;
    travelData.eArr = travelData.eArr.filter((event) => event.id !== id);
    board.deleteEventData(id);
  }

  onTravelFightData({ eventId, curHPC, maxATT, maxHPC, maxSpeed }: TravelFightData): void {
    const { travelData } = DC.selfVo;
    this.lastFight.copydata(travelData);
    Object.assign(travelData, { curHPC, maxATT, maxHPC, maxSpeed });
    E.ins.event(EventName.TRAVEL_PROP_DATA, ["fight", eventId]);
  }

  /** Into the bag, which sums all that the trip has won. */
  addInv(delta: InventoryAddGS2C): void {
    if (delta.z7z8Str !== enumInvZ7Z8Str.travelEvent) return;
    const { invArr } = DC.selfVo.travelData;
    (invArr[0] ??= new InventoryAddGS2C()).addInv(delta);
  }

  /** It comes apart from its event's record. */
  eventReward(delta: InventoryAddGS2C): void {
    if (delta.z7z8Str !== enumInvZ7Z8Str.travelEvent) return;
    this.inv = ItemMgr.getItemArr(delta);
    const event = TravelClientData.ins.getEventDataById(this.steppedId);
    if (event) event.reward = this.inv;
  }

  private isUnderWay(type: TravelRequest): boolean {
    const owner = this.askers[type];
    return owner !== undefined && isAsking(owner);
  }

  private onInventory(delta: InventoryAddGS2C): void {
    this.addInv(delta);
    this.eventReward(delta);
  }

  private openOrCloseView(isOpen: boolean, tab?: TravelTab): void {
    const { TravelView } = UINameConst;
    if (!isOpen) return FGUIManager.ins.closePanel(TravelView.uiName);
    FGUIManager.ins.show(TravelView, tab, { showAni: enumWindowAniType.Scale });
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.TRAVEL_OPEN_OR_CLOSE_VIEW]: [isOpen: boolean, tab?: TravelTab];
    [EventName.TRAVEL_OPEN_END_VIEW]: [];
    [EventName.TRAVEL_OPEN_RECORD_CONFIRM_VIEW]: [];
    [EventName.TRAVEL_WEEK_REWARD_DATA]: [];
    /** After a fight, with its event, or after any other step. */
    [EventName.TRAVEL_PROP_DATA]: [source: "fight" | "step", eventId?: number];
    [EventName.TRAVEL_REQUEST_FAILED]: [type: TravelRequest];
    [EventName.TRAVEL_SHOP_DATA]: [];
  }
}
