/** The partners that assist pets in their fights. */
import { FunctionOpenType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQFriendshipStarTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

export const placedPets = () => DC.selfVo.deputyData.deputyPosArr.map(({ deputy }) => deputy);

export const starRowOf = (id: number) =>
  VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, DC.selfVo.flData.dic[id]?.star ?? 0);

/** The partners of the placed pets. */
export function getUsedFriendId(ignorePetId?: number): number[] {
  return placedPets().flatMap(({ id, fIdArr }) => (id === ignorePetId ? [] : fIdArr));
}

export function getUnusedFriendId(): number[] {
  const used = getUsedFriendId();
  return Object.values(DC.selfVo.flData.dic).flatMap(({ cfgId }) =>
    used.includes(cfgId) ? [] : cfgId,
  );
}

/** It has none yet, and one who has learned his skill is free. */
export const lacksPartner = ({ fIdArr }: DeputyGS2C): boolean =>
  fIdArr.length === 0 &&
  VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PetFriend) &&
  getUnusedFriendId().some((id) => starRowOf(id)?.skill);
