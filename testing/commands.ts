/** Commands across the real wire, for features whose screens do not send them. */
import { expect } from "vitest";
import type { Granted } from "../client/loginmodule/manager/GameSocketManager";
import { type Commands, eCmdType } from "../client/message/commands";
import { changeG2C, cmdC2G, loginC2L2D, ProtoMessage } from "../client/message/envelope";
import type { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import { DC, GSMIns } from "../client/src/manager/DataCenter";
import { clock } from "../engine/core";
import type { PlayerSetup } from "../client/message/devService";
import { setUpPlayer } from "../server/features/development";
import type { GameServer } from "../server/GameServer";
import type { Player } from "../server/Player";
import { play } from "./bench";

/** `refusal` is 0 when the command was carried out, else the error code or sentence. */
export type Outcome<T extends keyof Commands> = Pick<Granted<T>, "value1" | "value2"> & {
  refusal: number | string;
};

/** Sends from the running client. The lists are untyped, so that a test can send what no screen would. */
export async function ask<T extends keyof Commands>(
  command: T,
  value: number[] = [],
  strvalue: string[] = [],
): Promise<Outcome<T>> {
  const replies: Outcome<T>[] = [];
  GSMIns.onReply(command, replies, (reply) => replies.push(outcomeOf(reply as changeG2C)));
  GSMIns.sendMsg(Object.assign(new cmdC2G(), { mType: command, value, strvalue }));
  await play(50);
  GSMIns.offAllCaller(replies);
  return lastOf(replies, command);
}

export interface Rival {
  player: Player;
  ask<T extends keyof Commands>(command: T, value?: number[], strvalue?: string[]): Outcome<T>;
}

/** A second sample player, online without a client. After this the server takes no other login. */
export function connectRival(server: GameServer, setup: PlayerSetup): Rival {
  const player = setUpPlayer(server, { sample: "seasoned", ...setup });
  const codec = ProtoMessage.getIns();
  const heard: unknown[] = [];
  const wire = server.accept({ send: (frame) => heard.push(codec.decode(frame)), close() {} });
  server.onLogin((connection) => server.admit(connection, player));
  wire.receive(codec.encode(new loginC2L2D()));
  return {
    player,
    ask<T extends keyof Commands>(command: T, value: number[] = [], strvalue: string[] = []) {
      heard.length = 0;
      wire.receive(codec.encode(Object.assign(new cmdC2G(), { mType: command, value, strvalue })));
      const replies = heard
        .filter((one) => one instanceof changeG2C)
        .filter((one) => one.mType === command);
      return lastOf(replies.map(outcomeOf<T>), command);
    },
  };
}

/** Lets hours pass in one frame, for client and server alike. */
export async function skip(seconds: number): Promise<void> {
  clock.step(seconds * 1000);
  await play();
}

/** Every delta has reached the client exactly once. */
export function expectSameStock({ data }: Player): void {
  const stockOf = ({ currency, bagData }: UserDataGS2C) => ({
    ...currency,
    GDFUND: 0, // the guild's, which the client shows among his own
    items: Object.fromEntries(bagData.itemArr.map(({ id, num, eTArr }) => [id, [num, ...eTArr]])),
    collectibles: bagData.collectionArr.map(({ id }) => id),
  });
  expect(stockOf(DC.selfVo)).toEqual(stockOf(data));
}

function outcomeOf<T extends keyof Commands>({ value1, value2 }: changeG2C): Outcome<T> {
  const refusal = value2[0] === 0 ? Number(value1[0]) || value1[0] : 0;
  return { value1: [...value1], value2: [...value2], refusal } as unknown as Outcome<T>;
}

function lastOf<T extends keyof Commands>(replies: Outcome<T>[], command: T): Outcome<T> {
  const last = replies.at(-1);
  if (!last) throw new Error(`no reply to ${eCmdType[command]}`);
  return last;
}
