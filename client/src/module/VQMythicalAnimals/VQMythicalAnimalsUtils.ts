import { FunctionOpenType } from "../../../message/enums";
import { DataCenter, DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  type ItemPair,
  VQMythicalAnimalsSettingTbl,
  VQMythicalAnimalsSkinTbl,
  VQMythicalAnimalsTbl,
} from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { serverPropASubB } from "../VQProp/attributes";
import { rolePower } from "../VQProp/power";

export class VQMythicalAnimalsUtils {
  /** The way in: the shrine, or its tasks while the beast sleeps. */
  static open(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.MythicalAnimals, true)) return;
    const { VQMythicalAnimalsScene: scene, VQMythicalAnimalsUnlock: unlock } = UINameConst;
    if (DataCenter.isUnlockDogzData()) FGUIManager.ins.createOrOpenPanel2(scene);
    else FGUIManager.ins.createOrOpenPanel2(unlock);
  }

  /** What the player would lose without it. */
  static getPower(): number {
    const { propFight1 } = DC.selfVo;
    const without = serverPropASubB(propFight1, DC.dogzData.prop);
    return rolePower(DC.selfVo, propFight1) - rolePower(DC.selfVo, without);
  }

  static getCurrMonId(): number {
    return VQMythicalAnimalsUtils.getMonId(DC.selfVo.dogzMsg.skin);
  }

  /** The skin-table id of a skin; that of 0 is the look of the stage. */
  static getMonId(skin: number): number {
    const row =
      VQMythicalAnimalsSkinTbl.getCfg(skin) ?? VQMythicalAnimalsTbl.getCfg(DataCenter.dogzStage);
    return Number(row?.skin ?? VQMythicalAnimalsSettingTbl.unlock_skin?.[0]);
  }

  static canPay(cost: readonly ItemPair[] | undefined, times = 1): boolean {
    return cost?.every(([key, count]) => DC.getItemCostNum(key) >= count * times) ?? false;
  }
}
