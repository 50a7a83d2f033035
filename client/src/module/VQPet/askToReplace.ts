import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { askToConfirm } from "../Tips/askToConfirm";
import { PetMgr } from "./PetMgr";
import { inheritedLevel } from "./rules/levels";

/** Before a pet of the bag takes another's slot, and with it what that has. */
export function askToReplace(heir: DeputyGS2C, leaver: DeputyGS2C, onConfirm: () => unknown): void {
  const [newcomer, old] = [heir, leaver].map(({ cfgId }) =>
    PetMgr.getPetName(cfgId, DC.selfVo.userPetTaletData),
  );
  const lv = inheritedLevel(heir, leaver);
  const isCut = heir.lv < lv && lv < leaver.lv;
  const rest = isCut ? "\n多出的等级会退成材料，近日换回来时再补上" : "";
  askToConfirm(`让${newcomer}替下${old}吗？`, onConfirm, {
    next: `它将以${lv}级上阵，并接过能用的装备${rest}`,
  });
}
