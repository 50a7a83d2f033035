import { EventName } from "../../manager/EventName";

/** What a view of pets `follows`. */
export const PET_CHANGES = [
  EventName.DEPUTY_POS_DATA_CHANGED,
  EventName.DEPUTY_SHIP_DATA_CHANGE,
  EventName.VQ_PET_TALENT_DATA_REFRESH,
  EventName.VQ_PET_EQUIP_CHANGE,
  EventName.VQ_GEMSTONE_PUT_ON_OFF,
  EventName.PET_SUPER_WEAPON_LV_UP,
  EventName.PET_FRIEND_CHANGE,
  EventName.PET_BOND_CHANGE,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.STOCK_CHANGED,
] as const;
