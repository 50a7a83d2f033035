import { DC } from "../../manager/DataCenter";
import { VQMirageCarGiftTbl } from "../../tbl";

/** What the week's 灵气 brings: his own and the guild's both have to be there. */
export function giftState({ id, need, together_need }: VQMirageCarGiftTbl) {
  const [own = 0, joint = 0] = DC.mirageElementValArr;
  return {
    reached: own >= need && joint >= together_need,
    claimed: DC.mirageElementRewardArr.includes(id),
  };
}

/** The place of the first that can be claimed, or -1. */
export const firstGiftDue = (): number =>
  VQMirageCarGiftTbl.getAllCfg().findIndex((row) => {
    const { reached, claimed } = giftState(row);
    return reached && !claimed;
  });
