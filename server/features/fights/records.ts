/** Finished fights, kept to be watched again. */
import { eCmdType, type FightResult, toJson } from "../../../client/message/commands";
import type { FightRecordType } from "../../../client/message/enums";
import type { Json } from "../../../client/message/json";
import type { GameServer } from "../../GameServer";
import { refuse } from "../../refuse";
import { stateOf } from "../../state";

/** Of each kind. A record is some 100 kB. */
const MOST_KEPT = 64;

const archiveOf = stateOf("fightRecords", (_: GameServer) => ({
  lastId: 0,
  /** The oldest first. */
  records: [] as { id: string; kind: FightRecordType; text: Json<FightResult> }[],
}));

/** Gives the id under which `fightRecord` finds it. The oldest of its kind makes room. */
export function keepFightRecord(
  server: GameServer,
  kind: FightRecordType,
  result: FightResult,
): string {
  const archive = archiveOf(server);
  const { records } = archive;
  const id = String(++archive.lastId);
  records.push({ id, kind, text: toJson(result) });
  const ofKind = records.filter((record) => record.kind === kind);
  if (ofKind.length > MOST_KEPT) records.splice(records.indexOf(ofKind[0]), 1);
  return id;
}

/** For a mode that sends its replays in a message of its own. */
export function findFightRecord(
  server: GameServer,
  kind: FightRecordType,
  id: string,
): Json<FightResult> {
  const found = archiveOf(server).records.find((one) => one.id === id && one.kind === kind);
  return found?.text ?? refuse("这场战斗的录像已经过期");
}

export function fightRecords(server: GameServer): void {
  server.onCommand(eCmdType.fightRecord, (_player, [kind], [id]) => ({
    numbers: [kind],
    texts: [id, findFightRecord(server, kind, id)],
  }));
}
