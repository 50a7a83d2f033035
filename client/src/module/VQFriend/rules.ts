import { VQRelationshipFriendDogTbl } from "../../tbl";

/** How well a friend's dog knows somebody of that intimacy. */
export function dogLevelOf(intimacy: number): VQRelationshipFriendDogTbl | undefined {
  return VQRelationshipFriendDogTbl.getAllCfg().findLast(({ need }) => need <= intimacy);
}
