import { timer } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { FUIBase } from "../../manager/FGUI";

const CHANGES = [
  EventName.DEPUTY_POS_DATA_CHANGED,
  EventName.DEPUTY_SHIP_DATA_CHANGE,
  EventName.VQ_PET_TALENT_DATA_REFRESH,
  EventName.VQ_PET_EQUIP_CHANGE,
  EventName.VQ_GEMSTONE_PUT_ON_OFF,
  EventName.PET_SUPER_WEAPON_LV_UP,
  EventName.PET_FRIEND_CHANGE,
  EventName.PET_BOND_CHANGE,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.INVENTORY_ADD_GS2C,
  EventName.FUNCTION_OPEN,
  EventName.INIT_SELFSETOVER,
];

/** For `onEnable`. One answer of the server is many messages: `redraw` runs once for them all. */
export function onPetsChanged(view: FUIBase, redraw: () => void): void {
  for (const event of CHANGES) E.ins.on(event, view, () => timer.callLater(view, redraw));
}
