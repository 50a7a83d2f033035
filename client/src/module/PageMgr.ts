import { single } from "../single";
import { VQLevelMainCtr } from "./VQLadder/VQLevelMainCtr";
import { VQPetDescMainCtrl } from "./VQPetDesc/VQPetDescMainCtrl";
import { VQRoleCtrl } from "./VQRole/VQRoleCtrl";
import { VQAreaMainTabCtr } from "./VQArea/VQAreaMainTabCtr";
import { VQEquipMainCtrl } from "./VQEquip/VQEquipMainCtrl";
import { VQDailyMainCtrl } from "./VQDaily/VQDailyMainCtrl";
import { VQPlayerLevel3MainCtrl } from "./VQPlayerLevel/VQPlayerLevel3MainCtrl";
import { VQPlayerLevelCtrl } from "./VQPlayerLevel/VQPlayerLevelCtrl";
import { VQTaskMainCtrl } from "./VQTask/VQTaskMainCtrl";

/** Makes the controllers of the windows with tabs, once, at start-up. A feature adds its own here. */
export class PageMgr {
  static get ins(): PageMgr {
    return single(PageMgr);
  }

  readonly areaCtrl = new VQAreaMainTabCtr();
  readonly dailyCtrl = new VQDailyMainCtrl();
  readonly equipCtrl = new VQEquipMainCtrl();
  readonly levelCtrl = VQLevelMainCtr.ins;
  readonly petDescCtrl = new VQPetDescMainCtrl();
  readonly roleCtrl = new VQRoleCtrl();
  readonly playerLevel3Ctrl = new VQPlayerLevel3MainCtrl();
  readonly playerLevelCtrl = VQPlayerLevelCtrl.ins;
  readonly taskCtrl = VQTaskMainCtrl.ins;
}
