/*
 * Copies what others may see of a player onto the caller's own face object and returns that
 * object, with just the username filled in for an unknown player.
 */
import type { userBaseInfo } from "../../../client/message/vq/userInfo";
import type { GameServer } from "../../GameServer";
import { clothesOf } from "../faces";

/** Fills in what everybody may know of a player. */
export function faceIn<T extends userBaseInfo>(server: GameServer, username: string, face: T): T {
  const player = server.findPlayer(username);
  if (!player) return Object.assign(face, { username });
  const { nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower } = player.seen;
  // Later entries win: what clothesOf brings replaces job or jobW if it has the same keys.
  return Object.assign(face, {
    ...{ username, nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower },
    job: player.seen.skinCloth,
    jobW: player.seen.skinWeapon || player.seen.skin2Weapon,
    ...clothesOf(player),
    batch: player.serverId,
  });
}
