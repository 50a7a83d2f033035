import { eCmdType, type PrivilegeSwitches, toJson } from "../../client/message/commands";
import { PrivilegeEm } from "../../client/message/enums";
import { VQ_privilegeData } from "../../client/message/vq/VQPrivilegeMsg";
import { VQPrivilegeTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { type Player, playerState } from "../Player";
import { Refused, refuse } from "../refuse";

const switchesOf = playerState((): PrivilegeSwitches => ({ privilege2: {} }));
const lastSent = playerState(() => ({ ids: "" }));

/** The privileges of titles and cards, and the switches of the exploring speeds. */
export function privileges(server: GameServer): void {
  const heldBy = ({ data }: Player) =>
    VQPrivilegeTbl.grantedIds(data.vipData, server.now, data.cLv);

  function sendHeld(player: Player): void {
    const record = new VQ_privilegeData();
    const ids = heldBy(player);
    for (const id of ids) record.privilegeIds[id] = (record.privilegeIds[id] ?? 0) + 1;
    lastSent(player).ids = ids.join();
    player.send(record);
  }

  server.onEnter((player) => {
    sendHeld(player);
    sendSwitches(player);
  });
  server.onAnswered((player) => {
    if (lastSent(player).ids !== heldBy(player).join()) sendHeld(player);
  });

  server.onCommand(eCmdType.userPrivilege, (player, [privilege, isOn]) => {
    const { vipData, cLv } = player.data;
    if (!(privilege in PrivilegeEm)) refuse(Refused.BadRequest);
    if (isOn && !VQPrivilegeTbl.isActive(privilege, vipData, server.now, cLv))
      refuse(Refused.NoRight);
    switchesOf(player).privilege2[privilege] = isOn ? 1 : 0;
    sendSwitches(player);
  });
}

function sendSwitches(player: Player): void {
  player.push(eCmdType.updatePrivilege, { texts: [toJson(switchesOf(player))] });
}
