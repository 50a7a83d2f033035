/** Finished fights, kept to be watched again. */
import { deflateRawSync, inflateRawSync } from "node:zlib";
import { eCmdType, type FightResult, toJson } from "../../../client/message/commands";
import { FightRecordType } from "../../../client/message/enums";
import type { Json } from "../../../client/message/json";
import type { GameServer } from "../../GameServer";
import { refuse } from "../../refuse";
import { stateOf } from "../../state";

/** Of each kind. A record is some 100 kB, and a sixth of it when packed. */
const MOST_KEPT = 64;
/** A week of the guilds' competition stays together. */
const MOST_OF_KIND: Partial<Record<FightRecordType, number>> = { [FightRecordType.GuildGVG]: 160 };

interface FightRecord {
  id: string;
  /** Packed, but for those of an older store. */
  text: string;
}

const pack = (text: string): string => deflateRawSync(text, { level: 3 }).toString("base64");

const unpack = (text: string): Json<FightResult> =>
  (text.startsWith("{")
    ? text
    : inflateRawSync(Buffer.from(text, "base64")).toString()) as Json<FightResult>;

const lastIds = stateOf("fightRecordIds", (_: GameServer) => ({}) as Record<string, number>);

/** Each has a state of its own: a new record does not have all others written anew. */
const places = new Map<string, (server: GameServer) => Partial<FightRecord>>();

/** A record shares its place with the oldest of its kind, which makes room. */
function placeOf(server: GameServer, kind: FightRecordType, id: number): Partial<FightRecord> {
  const name = `fightRecord ${kind}.${id % (MOST_OF_KIND[kind] ?? MOST_KEPT)}`;
  let place = places.get(name);
  if (!place) places.set(name, (place = stateOf(name, () => ({}))));
  return place(server);
}

/** Gives the id under which `fightRecord` finds it. The oldest of its kind makes room. */
export function keepFightRecord(
  server: GameServer,
  kind: FightRecordType,
  result: FightResult,
): string {
  const ids = lastIds(server);
  const id = (ids[kind] = (ids[kind] ?? 0) + 1);
  const record: FightRecord = { id: `${kind}.${id}`, text: pack(toJson(result)) };
  Object.assign(placeOf(server, kind, id), record);
  return record.id;
}

/** For a mode that sends its replays in a message of its own. */
export function findFightRecord(
  server: GameServer,
  kind: FightRecordType,
  id: string,
): Json<FightResult> {
  const number = Number(/^\d+\.(\d+)$/.exec(id)?.[1]);
  const isKept = number > 0 && number <= (lastIds(server)[kind] ?? 0);
  const found = isKept ? placeOf(server, kind, number) : undefined;
  if (found?.id !== id || !found.text) refuse("这场战斗的录像已经过期");
  return unpack(found.text);
}

export function fightRecords(server: GameServer): void {
  server.onCommand(eCmdType.fightRecord, (_player, [kind], [id = ""]) => ({
    numbers: [kind],
    texts: [id, findFightRecord(server, kind, id)],
  }));
}
