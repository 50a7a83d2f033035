/*
 * Stands for a square with nothing to do: the auto traveller never steps it, and its next status
 * is always UNSTART.
 */
import { EnumTravelEventStatusDetail } from "../../../message/enums";
import { TravelEventData, TravelOpera } from "./TravelEventData";

/** An empty square. */
export class TravelEventNoneData extends TravelEventData {
  override canAuto(): boolean {
    return false;
  }

  override nextStatusCode(): EnumTravelEventStatusDetail {
    return EnumTravelEventStatusDetail.UNSTART;
  }

  override getOperaShow(): TravelOpera {
    return TravelOpera.None;
  }
}
