/*
 * Gathers a player's privileges from all their sources and keeps his switches for those he can
 * turn on and off. `heldBy` is the one list behind both the record sent to the client and the test
 * for changes. Privileges and switches go out on entering; later the privileges follow only when
 * the list differs from the one last sent, and the switches after each change.
 */
import { eCmdType, type PrivilegeSwitches, toJson } from "../../client/message/commands";
import { PrivilegeEm } from "../../client/message/enums";
import { VQ_privilegeData } from "../../client/message/vq/VQPrivilegeMsg";
import { equipmentPrivileges } from "../../client/src/module/VQEquip/rules/suits";
import { treasurePrivileges } from "../../client/src/module/VQAntique/rules";
import { partnersPrivileges } from "../../client/src/module/VQFriendship/rules/growth";
import { bookPrivileges } from "../../client/src/module/VQSeason/rules";
import { VQPrivilegeTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState, transientState } from "../state";
import { Refused, refuse } from "../refuse";

const switchesOf = playerState("privilegeSwitches", (): PrivilegeSwitches => ({ privilege2: {} }));
const lastSent = transientState((_: Player) => ({ ids: "" }));

const SPEEDS = new Map([
  [PrivilegeEm.ExploreSpeed2, 2],
  [PrivilegeEm.ExploreSpeed3, 3],
]);

/** How many explorations one of his steps counts for. */
export function exploreSpeedOf(player: Player, now: number): number {
  // A switch alone is not enough. If its privilege has run out, the switch may still be on, but
  // the speed is 1 again.
  const { vipData, cLv } = player.data;
  const isInForce = (privilege: PrivilegeEm) =>
    switchesOf(player).privilege2[privilege] &&
    VQPrivilegeTbl.isActive(privilege, vipData, now, cLv);
  return [...SPEEDS].find(([privilege]) => isInForce(privilege))?.[1] ?? 1;
}

const heldBy = ({ data }: Player, now: number) => [
  ...VQPrivilegeTbl.grantedIds(data.vipData, now, data.cLv),
  ...equipmentPrivileges(data.equipData.equipPosArr),
  ...treasurePrivileges(data.vq_artifact),
  ...partnersPrivileges(data.flData),
  ...bookPrivileges(data.seasonData.vqjLv),
];

/** What `VQPrivilegeTbl.getValue` reads. */
export function privilegesOf(player: Player, now: number): VQ_privilegeData {
  const record = new VQ_privilegeData();
  // Several sources can grant the same id, so the record counts them: ids 4, 7, 4 give 2 for 4 and
  // 1 for 7.
  for (const id of heldBy(player, now))
    record.privilegeIds[id] = (record.privilegeIds[id] ?? 0) + 1;
  return record;
}

/** The privileges of titles, cards, equipment, treasures, partners and the season book, and the switches of the exploring speeds. */
export function privileges(server: GameServer): void {
  function sendHeld(player: Player): void {
    lastSent(player).ids = heldBy(player, server.now).join();
    player.send(privilegesOf(player, server.now));
  }

  server.onEnter((player) => {
    sendHeld(player);
    sendSwitches(player);
  });
  // Any request may change equipment, level or partners, and time ends some privileges. Comparing
  // after each answer spares the other features from reporting it.
  server.onAnswered((player) => {
    if (lastSent(player).ids !== heldBy(player, server.now).join()) sendHeld(player);
  });

  server.onCommand(eCmdType.userPrivilege, (player, [privilege, isOn]) => {
    const { vipData, cLv } = player.data;
    // Without this check any number from the client could become a key of the saved switches.
    if (!(privilege in PrivilegeEm)) refuse(Refused.BadRequest);
    // Only turning on needs the right, so a switch whose privilege has lapsed can still be turned
    // off.
    if (isOn && !VQPrivilegeTbl.isActive(privilege, vipData, server.now, cLv))
      refuse(Refused.NoRight);
    const switches = switchesOf(player).privilege2;
    // One speed at a time: a change from 3 to 2 names only the new one.
    if (isOn && SPEEDS.has(privilege)) for (const other of SPEEDS.keys()) delete switches[other];
    switches[privilege] = isOn ? 1 : 0;
    sendSwitches(player);
  });
}

function sendSwitches(player: Player): void {
  player.push(eCmdType.updatePrivilege, { texts: [toJson(switchesOf(player))] });
}
