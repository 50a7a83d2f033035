/** The server judges the player's requests as always, and keeps nothing of what it grants. */
import { eCmdType } from "../client/message/commands";
import { decode, encode } from "../server/store/codec";
import type { RunningGame } from "./startGame";

export interface DryRun {
  /** Off: all is as usual. */
  isOn: boolean;
  /** Whether something has been granted since it was last looked at. */
  hasGranted: boolean;
}

type Fields = Record<string, unknown>;
type Entry = { key: string; value: unknown };

/** What changes with any request. */
const OWN_TALE = /\/(chance|lastSeen|account|schedule|census|origin)$/;

export function dryRun({ server, player }: RunningGame): DryRun {
  const run: DryRun = { isOn: false, hasGranted: false };
  const take = server["take"].bind(server);
  const touched: Set<Entry> = server.archive["touched"];
  server["take"] = (who, request) => {
    if (!run.isOn || who !== player || request.mType === eCmdType.heartbeat)
      return take(who, request);
    const before = new Map<Entry, string>();
    touched.add = (entry) => {
      if (!before.has(entry)) before.set(entry, encode(entry.value));
      return Set.prototype.add.call(touched, entry) as Set<Entry>;
    };
    const answers: Uint8Array[] = [];
    who.sendFrame = (frame) => void answers.push(frame);
    const refusal = take(who, request);
    Reflect.deleteProperty(touched, "add");
    Reflect.deleteProperty(who, "sendFrame");
    const changed = [...before].filter(([{ value }, text]) => encode(value) !== text);
    for (const [entry, text] of changed) entry.value = broughtBack(entry.value, decode(text));
    const isGranted = !refusal && changed.some(([{ key }]) => !OWN_TALE.test(key));
    // An answer would tell of what is no more.
    if (isGranted) run.hasGranted = true;
    else for (const answer of answers) who.sendFrame(answer);
    return refusal;
  };
  return run;
}

/** The same object with what it held before: features keep it at hand. */
function broughtBack(held: unknown, before: unknown): unknown {
  if (!isObject(held) || !isObject(before) || held.constructor !== before.constructor)
    return before;
  if (held instanceof Map || held instanceof Set) {
    held.clear();
    for (const one of before as unknown as Iterable<never>)
      if (held instanceof Map) held.set(one[0], one[1]);
      else held.add(one);
  } else if (Array.isArray(held)) held.splice(0, held.length, ...(before as unknown as unknown[]));
  else {
    for (const name of Object.keys(held)) if (!(name in before)) delete held[name];
    for (const name of Object.keys(before)) held[name] = broughtBack(held[name], before[name]);
  }
  return held;
}

const isObject = (value: unknown): value is Fields => typeof value === "object" && value !== null;
