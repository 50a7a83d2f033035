import { DC } from "../../../manager/DataCenter";
import { askToConfirm } from "../../Tips/askToConfirm";
import { canRecall } from "../rules/armies";
import { type Army, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";

/** Asks before an army of the player's comes back: with its captain a whole rally goes home. */
export function askToRecall(
  { tagGuid, massGuid }: Pick<Army, "tagGuid" | "massGuid">,
  onConfirmed: () => void,
): void {
  const map = VQGuildSLGDataMgr.ins;
  const captain = map.slgMassInfoMap?.[massGuid]?.massUsername;
  const leaving = captain === DC.selfVo.username ? "是否确认解散本次集结?" : "是否退出当前队伍?";
  askToConfirm(massGuid ? leaving : "叫这支队伍回来吗？", onConfirmed, {
    holds: () => {
      const army = map.getSelfUnionSLGUserData(tagGuid);
      return army !== undefined && canRecall(army);
    },
  });
}
