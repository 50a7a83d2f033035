/** Sample data from the real tables, for the testers' page and the scenes of `npm run look`. */
import { InventoryAddGS2C } from "../../message/game/Inventory";
import { ResourceRecoveryData } from "../../message/vq/resourceRecovery";
import { EventName } from "../manager/EventName";
import { FGUITipsManager } from "../module/Tips/FGUITipsManager";
import type { VQTipsLvUpData } from "../module/Tips/records/gains";
import { VQItemTbl, VQRoleGradeTbl } from "../tbl";

/** So many entries, with short and long counts. */
export function sampleRewards(count: number, z7z8Str = ""): InventoryAddGS2C {
  const inv = InventoryAddGS2C.with({ z7z8Str });
  inv.addCurrency("GOLD", 200);
  // Rows 3, 20, 37 and so on, counted from 0: a spread over the table that is the same each time.
  const items = VQItemTbl.getAllCfg().filter((_, at) => at % 17 === 3);
  // The gold above is the first entry, so `count` starts at 1, and 7 gives gold and up to six
  // items. Their counts go round: 1, 20, 128,600, then 1 again.
  items.slice(0, count - 1).forEach(({ id }, at) => inv.addItem(id, [1, 20, 128_600][at % 3]));
  return inv;
}

export function sampleLevelUp(newLv: number): VQTipsLvUpData {
  // A level without a row in the table gets an empty list.
  const propsAt = (lv: number) => VQRoleGradeTbl.getCfg(lv)?.prop ?? [];
  return Object.assign(FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP), {
    oldLv: newLv - 1,
    newLv,
    oldProps: propsAt(newLv - 1),
    newProps: propsAt(newLv),
  });
}

/**
 * Each type has one entry more than its number: type 1 asks for 2, type 6 for 7.
 */
export function sampleRecovery(): ResourceRecoveryData {
  const rrDic = Object.fromEntries(
    [1, 2, 3, 4, 5, 6].map((type) => [type, { invStr: sampleRewards(type + 1).getJSON2() }]),
  );
  return Object.assign(new ResourceRecoveryData(), { exp: 48_200, rrDic });
}
