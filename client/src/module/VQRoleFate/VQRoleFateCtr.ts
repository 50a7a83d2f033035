import type { SkillPos } from "../../../message/enums";
import type { SkillMSG } from "../../../message/game/SkillMSG";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";

/** @standIn The role's fates. It only tells which skill a position uses. */
export class VQRoleFateCtr {
  static get ins(): VQRoleFateCtr {
    return single(VQRoleFateCtr);
  }

  getSkillByType(type: SkillPos): SkillMSG | undefined {
    return DC.selfVo.skillArr.find(({ pos, equip }) => pos === type && equip === 1);
  }
}
