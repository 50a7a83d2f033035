import type { UIObject } from "../../../../engine";
import type { BaseUserData } from "../../../message/game/BaseUserData";
import type { VQHead } from "../VQHead/VQHead";
import { OtherPlayerMgr } from "./OtherPlayerMgr";

type Face = Pick<BaseUserData, "username" | "headIcon"> &
  Partial<Pick<BaseUserData, "cLv" | "sex">>;

/** A player's head. A tap on it, or on the `row` that is all his, opens his card. */
export function showPlayerHead(head: VQHead, player: Face, row: UIObject = head): void {
  head.setOtherHead(player.headIcon, player.cLv, 0, 0, player.sex);
  opensCard(row, player.username);
}

/**
 * A tap opens the card of this player; nobody has one without a name. A row that is all his takes it
 * wherever none of its buttons does. `guildName` as `getOtherInfo` takes it.
 */
export function opensCard(node: UIObject, username: string | undefined, guildName?: string): void {
  node.setClick(
    username ? () => OtherPlayerMgr.ins.getOtherInfo(username, false, guildName) : null,
  );
}
