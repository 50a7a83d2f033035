import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { ShipOrEC_LvMsg } from "../../message/game/RoleMsg";
import { single } from "../single";
import { E } from "./E";
import { EventName } from "./EventName";

/** Takes the events of the air base. This game has no such screen, so they end here. */
export class MainAirBaseCtrl {
  static get ins(): MainAirBaseCtrl {
    return single(MainAirBaseCtrl);
  }

  init(): void {
    E.ins.on(EventName.OPEN2_AIRBASE_SHIP_VIEW, this, this.openShipView);
    E.ins.on(EventName.GET_MAIN_SHIP_VIEW_SHOW_STATE, this, this.getMainShipViewShowState);
    GameSocketManager.ins.onRecord(ShipOrEC_LvMsg, this, this.onecLvChange);
  }

  openShipView(): void {}

  getMainShipViewShowState(): void {}

  onecLvChange(): void {}
}
