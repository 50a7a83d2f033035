/** Teams that somebody forms alone, of others who need not be there: one road for every kind. */
import { eCmdType, type TeamMate, toJson } from "../../client/message/commands";
import type { eTeamtype } from "../../client/message/enums";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { transientState } from "../state";

export interface MateKind {
  candidates(player: Player): TeamMate[];
  /** Also asked for whoever may not form one: he has nobody. */
  chosen(player: Player): TeamMate[];
  /** Refuses whoever may not be taken along. */
  add(player: Player, username: string, isInPerson: boolean): void;
  remove(player: Player, username: string): void;
  dismiss(player: Player): void;
}

const kindsOf = transientState((_: GameServer) => new Map<eTeamtype, MateKind>());

export function onTeamMates(server: GameServer, type: eTeamtype, kind: MateKind): void {
  kindsOf(server).set(type, kind);
}

/** For a player whose team has changed without his doing. */
export function showTeam(player: Player, type: eTeamtype): void {
  const mates = kindsOf(player.server).get(type)?.chosen(player) ?? [];
  player.push(eCmdType.teamSelect, { numbers: [type, 1, 0], texts: ["", toJson(mates)] });
}

export function teamMates(server: GameServer): void {
  const kindFor = (type: eTeamtype) => kindsOf(server).get(type) ?? refuse(Refused.NotOpen);

  // The teams that he has formed are still his.
  server.onEnter((player) => {
    for (const type of kindsOf(server).keys()) showTeam(player, type);
  });

  server.onCommand(eCmdType.teamList, (player, [type]) => ({
    numbers: [type],
    texts: [toJson(kindFor(type).candidates(player))],
  }));
  server.onCommand(eCmdType.teamSelect, (player, [type, isRemoved, isInPerson], [username]) => {
    const kind = kindFor(type);
    if (isRemoved) kind.remove(player, username);
    else kind.add(player, username, Boolean(isInPerson));
    const chosen = kind.chosen(player);
    const online = chosen.find((mate) => mate.username === username)?.online ?? 0;
    return {
      numbers: [type, Number(Boolean(isRemoved)), online],
      texts: [username, toJson(chosen)],
    };
  });
  server.onCommand(eCmdType.teamDismiss, (player, [type]) => {
    kindFor(type).dismiss(player);
    return { numbers: [type] };
  });
}
