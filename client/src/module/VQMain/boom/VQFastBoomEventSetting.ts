import { tweenSeconds, type UIObject, uiRoot } from "../../../../../engine";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import type { BoomHintData } from "../../../../message/vq/VQExploreProgressMsg";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQBoomRateSettingTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { type BoomEvent, boomEvent, BoomEventType } from "./rules";
import { type BoomEventList, type IVQFastBoomData, keyedInOrder } from "./VQFastBoomData";

export const FLIGHT_SECONDS = 0.3;
/** Where things fly without a target: so far from the upper right corner. */
const CORNER = 100;

/** The three screens, in the order of their tabs. */
export const boomViews = () => [
  UINameConst.VQFastBoomView,
  UINameConst.VQFastBoomNewView,
  UINameConst.VQFastBoomNewView2,
];

/** An event on a screen. What flies is its parent. */
export interface EventHandler {
  readonly parent: UIObject | undefined;
  onEnd(isCollected: boolean): void;
}

/** The rules of each type of event, and the events of the last spend that are not dealt with. */
export class VQFastBoomEventSetting {
  static get ins(): VQFastBoomEventSetting {
    return single(VQFastBoomEventSetting);
  }

  /** What collected things fly to. */
  static get fly(): UIObject | undefined {
    return VQFastBoomEventSetting.ins.flyTarget;
  }

  static set fly(target: UIObject | undefined) {
    VQFastBoomEventSetting.ins.flyTarget = target;
  }

  eventData: BoomEventList = {};
  readonly collectTypeArr = new Map<number, VQBoomRateSettingTbl[]>();

  flyTarget: UIObject | undefined = undefined;

  constructor() {
    for (const row of VQBoomRateSettingTbl.getCfgAll())
      this.collectTypeArr.set(row.collectsort, [
        ...(this.collectTypeArr.get(row.collectsort) ?? []),
        row,
      ]);
    E.ins
      .on(EventName.VQ_FAST_BOOM_COST_REWARD, this, this.initEvent)
      .on(EventName.VQ_FAST_BOOM_CHECK, this, this.checkEvent);
  }

  getSettingTbl(type: BoomEventType): VQBoomRateSettingTbl | undefined {
    return VQBoomRateSettingTbl.getCfg(type);
  }

  initEvent(json: string | undefined): void {
    if (!json) return;
    try {
      const list: BoomEventList = JSON.parse(json);
      for (const entry of Object.values(list))
        entry.inv &&= new InventoryAddGS2C().copydata(entry.inv);
      this.eventData = list;
    } catch (error) {
      console.error("the events of a quick exploration cannot be read", error);
    }
  }

  /** A hint has been dealt with: the player comes back to the events that are left. */
  checkEvent(guid: string): void {
    const entry = Object.values(this.eventData).find(({ hintGuid }) => hintGuid === guid);
    if (entry) this.forget(entry);
    const isShown = boomViews().some(({ uiName }) => FGUIManager.ins.getPanel<FUIBase>(uiName));
    const left = Object.values(this.eventData).filter(isWaiting);
    if (isShown || left.length === 0) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFastBoomView, {
      completeCallback: () => announce(keyedInOrder(left)),
    });
  }

  forget(entry: IVQFastBoomData): void {
    for (const [key, held] of Object.entries(this.eventData))
      if (held === entry) delete this.eventData[key];
  }

  /** What he leaves lying on a screen that he closes is his already: no fight leads back to it. */
  forgetBooked(): void {
    for (const entry of Object.values(this.eventData)) if (entry.inv) this.forget(entry);
  }

  checkShowSpecialEvent(): void {
    const entries = DC.selfVo.z7z8Data.boomData.rouletteArr.map(({ guid }) => ({
      ...boomEvent(BoomEventType.Roulette, { rouletteGuid: guid }),
      setting: {},
    }));
    if (entries.length > 0) announce(keyedInOrder(entries));
  }

  onEndFly(obj: EventHandler): void {
    const flying = obj.parent;
    if (!flying?.parent) return;
    const { fly } = VQFastBoomEventSetting;
    const target = fly?.localToGlobal() ?? uiRoot.localToGlobal(uiRoot.width - CORNER, CORNER);
    const { x, y } = flying.parent.globalToLocal(target.x, target.y);
    const start = { x: flying.x, y: flying.y };
    tweenSeconds.to(flying, { x, y }, FLIGHT_SECONDS, {
      onComplete: () => {
        this.onEnd(obj);
        flying.setXY(start.x, start.y);
        E.ins.event(EventName.VQ_FAST_BOOM_COST_REWARD_REFRESH);
      },
    });
  }

  onEnd(obj: EventHandler): void {
    obj.onEnd(true);
  }
}

/** Whether its hint or roulette is still to be had. */
export function isWaiting({ hintGuid, rouletteGuid }: BoomEvent): boolean {
  const { boomData } = DC.selfVo.z7z8Data;
  if (rouletteGuid) return boomData.getOneBRData(rouletteGuid) !== null;
  const isLive = ({ guid, eT }: BoomHintData) => guid === hintGuid && eT > ServerTime.serverTime;
  return !hintGuid || boomData.hintArr.some(isLive);
}

export function announce(list: BoomEventList, isNew = false): void {
  E.ins.event(EventName.VQ_FAST_BOOM_COST_REWARD, [JSON.stringify(list), isNew]);
}

declare module "../../../manager/E" {
  interface Payloads {
    /** `isNew`: the list is that of a spend just made. */
    [EventName.VQ_FAST_BOOM_COST_REWARD]: [json: string, isNew: boolean];
    [EventName.VQ_FAST_BOOM_CHECK]: [guid: string];
  }
}
