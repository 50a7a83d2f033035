import type { cUnionMember } from "../../../../message/vq/unionData";
import type { VQHead } from "../../VQHead/VQHead";
import { DC } from "../../../manager/DataCenter";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";

/** A member of the player's guild, with what a tap on a head does everywhere. */
export function showMemberHead(
  head: VQHead,
  { username, headIcon, cLv, sex }: Pick<cUnionMember, "username" | "headIcon" | "cLv" | "sex">,
): void {
  head.setOtherHead(headIcon, cLv, 0, 0, sex);
  opensCard(head, username);
}

/** A tap on the head opens the card of this player. Nobody has one for himself, or for who is unknown. */
export function opensCard(head: VQHead, username: string | undefined): void {
  const isOther = username && username !== DC.selfVo.username;
  head.setClick(isOther ? () => OtherPlayerMgr.ins.getOtherInfo(username) : null);
}
