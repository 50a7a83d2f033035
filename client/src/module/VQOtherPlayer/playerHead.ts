import type { UIObject } from "../../../../engine";
import type { BaseUserData } from "../../../message/game/BaseUserData";
import type { VQHead } from "../VQHead/VQHead";
import { OtherPlayerMgr } from "./OtherPlayerMgr";

type Face = Pick<BaseUserData, "username" | "headIcon"> &
  Partial<Pick<BaseUserData, "cLv" | "sex">>;

/** A player's head, with what a tap on a head does everywhere. */
export function showPlayerHead(head: VQHead, player: Face): void {
  head.setOtherHead(player.headIcon, player.cLv, 0, 0, player.sex);
  opensCard(head, player.username);
}

/** A tap opens the card of this player; nobody has one without a name. `guildName` as `getOtherInfo` takes it. */
export function opensCard(head: UIObject, username: string | undefined, guildName?: string): void {
  head.setClick(
    username ? () => OtherPlayerMgr.ins.getOtherInfo(username, false, guildName) : null,
  );
}
