import { FriendBondState } from "../../../message/enums";
import {
  VQRelationshipFriendDogTbl,
  VQRelationshipFriendTbl as Settings,
  type VQRelationshipGiftTbl,
} from "../../tbl";

/** How well a friend's dog knows somebody of that intimacy. */
export function dogLevelOf(intimacy: number): VQRelationshipFriendDogTbl | undefined {
  return VQRelationshipFriendDogTbl.getAllCfg().findLast(({ need }) => need <= intimacy);
}

export const whyNoMoreFriends = (friends: number): string | undefined =>
  friends >= (Settings.friend_max ?? 0) ? "好友满了" : undefined;

/** For whoever says goodbye to a friend. */
export const whyNoParting = (isFriend: boolean): string | undefined =>
  isFriend ? undefined : "已经删除好友";

/** He has asked for a bond, or for its end. `own` is how he stands with that friend. */
export const whyAwaited = (own: FriendBondState): string | undefined =>
  own === FriendBondState.AskedToBond || own === FriendBondState.AskedToRelease
    ? "已经问过了，等他回话"
    : undefined;

/** A bond that one would like to end may still be kept by the other. */
const isKept = (own: FriendBondState): boolean =>
  own === FriendBondState.Bonded || own === FriendBondState.AskedToRelease;

/** `bonds`: how somebody stands with each of his friends. */
export const hasAllBonds = (bonds: readonly FriendBondState[]): boolean =>
  bonds.filter(isKept).length >= (Settings.feed_max ?? 0);

/** For whoever asks a friend, and for whoever agrees. */
export function whyNoBond(
  own: FriendBondState,
  degree: number,
  bonds: readonly FriendBondState[],
): string | undefined {
  const { feed_need: need = 0, feed_max } = Settings;
  if (own === FriendBondState.Bonded) return "你们已经结缔了";
  if (own !== FriendBondState.None) return whyAwaited(own);
  if (degree < need) return `友情到${need}才能结缔，先送点小礼物`;
  return hasAllBonds(bonds) ? `最多和${feed_max}位好友结缔` : undefined;
}

/** Only the bonded feed each other's dogs. */
export function whyNotFed(own: FriendBondState, theirs: FriendBondState): string | undefined {
  if (own === FriendBondState.AskedToRelease) return "正等他回话，先不喂了";
  if (theirs === FriendBondState.AskedToRelease) return "他想解除结缔，先回他的话";
  const isBonded = own === FriendBondState.Bonded && theirs === FriendBondState.Bonded;
  return isBonded ? undefined : "结缔以后才能喂他家的狗";
}

/** `sent`: of that gift, today and to that friend. */
export const whyNoGift = (
  { daily_max }: Pick<VQRelationshipGiftTbl, "daily_max">,
  sent: number,
  amount = 1,
): string | undefined => (sent + amount > daily_max ? "今天送够了，明天再来" : undefined);
