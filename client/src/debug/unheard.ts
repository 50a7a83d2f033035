import type { EventKey } from "../../../engine/core";
import {
  ANSWERED,
  GameSocketManager,
  grantKey,
  replyKey,
} from "../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../message/commands";
import { changeG2C } from "../../message/envelope";
import { Awaited } from "../manager/ask";
import { single } from "../single";

/** What they tell comes by another message as well, or is asked for by the window that shows it. */
const KNOWN_OTHERWISE = [
  eCmdType.expeditionQuanReward,
  eCmdType.qinlingTrialLeaveTeam,
  eCmdType.unionRankingCompetitionFightRecord,
];

/**
 * Names each reply that nobody hears, as the server names a request that nobody answers: a listener
 * is missing, or its manager in the lists of controllers. A window that has closed before its answer
 * came has listened once, which is enough. To be called ahead of the managers.
 */
export function nameUnheard(): void {
  const socket = GameSocketManager.ins;
  const awaited = single(Awaited);
  const { on, once, event, sendLists } = socket;
  const listened = new Set<EventKey>();
  const named = new Set<eCmdType>();
  /** What was asked last, by command. */
  const asked = new Map<eCmdType, unknown[]>();
  /** What the late managers are still to hear. */
  const kept = new Set<EventKey>();

  const judge = (command: eCmdType) => {
    const key = replyKey(command);
    const keys = [key, grantKey(command)];
    if (awaited.has(key) || keys.some((one) => listened.has(one) || socket.hasListener(one)))
      return;
    if (!named.has(command)) console.warn(`nobody hears ${eCmdType[command]}`);
    named.add(command);
  };

  socket.on = (name, ...rest) => {
    listened.add(name);
    return on.call(socket, name, ...rest);
  };
  socket.once = (name, ...rest) => {
    listened.add(name);
    return once.call(socket, name, ...rest);
  };
  socket.sendLists = (command, value = [], strvalue = []) => {
    asked.set(command, [...value, ...strvalue]);
    return sendLists.call(socket, command, value, strvalue);
  };
  socket.event = (name, data, since) => {
    const isHeard = event.call(socket, name, data, since);
    if (since && kept.has(name)) judge((data as changeG2C).mType);
    return isHeard;
  };

  socket.on(ANSWERED, named, (key: string, reply: object) => {
    if (!(reply instanceof changeG2C) || !tellsMore(reply, asked.get(reply.mType))) return;
    if (socket.witness) kept.add(key);
    else judge(reply.mType);
  });
}

/** An answer may say no more than that this or that was granted or refused. */
function tellsMore({ mType, value1, value2 }: changeG2C, asked: readonly unknown[] = []): boolean {
  if (!value2[0] || KNOWN_OTHERWISE.includes(mType)) return false;
  return [...value1.slice(1), ...value2.slice(1)].some((told) => told && !asked.includes(told));
}
