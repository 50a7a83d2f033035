import { type FuncModuleEnum, MODULE_GROWTH_LINES } from "../../../message/enums";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPropTbl } from "../../tbl";
import { sumLines } from "../VQProp/growthLines";

/** All that a module gives the player. */
export function openModuleProps(module: FuncModuleEnum, record: SharedUserData): void {
  const props = sumLines(MODULE_GROWTH_LINES[module], record);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPropDetail2View, {
    args: [VQPropTbl.getPropData(props, module), record, module],
    destroyOther: false,
    showAni: enumWindowAniType.Scale,
  });
}
