/*
 * Sums the growth lines of one module for the local player and opens the detail view with the
 * result.
 */
import { type FuncModuleEnum, MODULE_GROWTH_LINES } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPropTbl } from "../../tbl";
import { sumLines } from "../VQProp/growthLines";

/** All that a module gives the player. */
export function openModuleProps(module: FuncModuleEnum): void {
  const { selfVo } = DC;
  const props = sumLines(MODULE_GROWTH_LINES[module], selfVo);
  // The three arguments follow the order of `PropDetailArgs`. The module goes along so that the
  // view can name it and count its power.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPropDetail2View, {
    args: [VQPropTbl.getPropData(props, module), selfVo, module],
    destroyOther: false,
    showAni: enumWindowAniType.Scale,
  });
}
