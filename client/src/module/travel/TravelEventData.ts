import { EnumTravelEventStatus, EnumTravelEventStatusDetail } from "../../../message/enums";
import { OneTravelEvent } from "../../../message/game/TravelMsg";
import { DC } from "../../manager/DataCenter";
import { type ItemPair, type Pair, TravelEventTbl } from "../../tbl";
import { canCancel } from "./rules";

const { UNSTART, DONE, END } = EnumTravelEventStatusDetail;

/** Which controls the game view shows for an event. */
export enum TravelOpera {
  /** It can still be walked around. */
  Open = 0,
  /** There is nothing to do. */
  None = 1,
  /** One has to go through with it. */
  Under = 2,
}

/** An event on the travel board. */
export abstract class TravelEventData {
  data = new OneTravelEvent();
  tbl!: TravelEventTbl;
  /** Its cell of the board, [column, row]. */
  pos: Pair | null = null;
  /** What it has won, from the moment at which the server tells. */
  reward: ItemPair[] = [];

  get uuid(): number {
    return this.data.id;
  }

  get status_code(): EnumTravelEventStatusDetail {
    return this.data.status;
  }

  /** Keeps the record itself: the controller changes it in place. */
  initData(record: OneTravelEvent): void {
    this.data = record;
    this.tbl = TravelEventTbl.getCfg(record.eCfgId)!;
  }

  getStatus(): EnumTravelEventStatus {
    if (this.status_code >= END) return EnumTravelEventStatus.END;
    if (this.status_code >= DONE) return EnumTravelEventStatus.DONE;
    return this.status_code > UNSTART ? EnumTravelEventStatus.ING : EnumTravelEventStatus.UNSTART;
  }

  /** 0 where there is no choice to make. */
  getType(): number {
    return 0;
  }

  getOperaShow(): TravelOpera {
    return canCancel(this.data) ? TravelOpera.Open : TravelOpera.Under;
  }

  /** For one that was under way before the page was loaded: its reward has long been sent. */
  recallReward(): void {}

  /** Whether the auto traveller may take its next step. */
  abstract canAuto(): boolean;
  /** Where its next step leads. */
  abstract nextStatusCode(): EnumTravelEventStatusDetail;

  /** An event under way has been paid for. */
  hasPower(): boolean {
    if (this.getStatus() !== EnumTravelEventStatus.UNSTART) return true;
    return Math.abs(this.tbl.power_cost) <= DC.selfVo.travelData.dayPower;
  }
}
