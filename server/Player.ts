import { type Commands, eCmdType } from "../client/message/commands";
import { changeG2C, recordToText } from "../client/message/envelope";
import { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import type { MessageBase } from "../client/message/messageBase";
import { Chance } from "../engine/core";
import type { Connection } from "./Connection";

type Rest<List> = List extends readonly [unknown, ...infer Tail] ? Tail : never;

/** What a reply carries after its result and its error text. A list may be left out if empty. */
export type Answer<T extends keyof Commands> = {
  /** 1 unless the command tells more by it. */
  result?: number;
} & Slot<"numbers", Rest<Commands[T]["value2"]>> &
  Slot<"texts", Rest<Commands[T]["value1"]>>;

type Slot<Name extends string, List> = [] extends List
  ? { [N in Name]?: List }
  : { [N in Name]: List };

/** A role on one server, online or not. What is sent to one who is offline is dropped. */
export class Player {
  /** The player record, as it goes to the client at login. */
  readonly data = new UserDataGS2C();
  /** For what he alone finds or is offered. */
  readonly chance = new Chance();
  connection: Connection | undefined;

  constructor(
    readonly id: number,
    readonly account: string,
    readonly serverId: number,
  ) {
    this.data.username = String(id);
  }

  /** Unlike the client's, this sending leaves the record as it is. */
  send(record: MessageBase): void {
    this.post(eCmdType.oldMsg, [record.msgId], [recordToText(record)]);
  }

  /** Sends a command's reply, asked for or not. */
  push<T extends keyof Commands>(command: T, answer: Answer<T>): void {
    const { result = 1, numbers = [], texts = [] } = answer as AnyAnswer;
    this.post(command, [result, ...numbers], ["", ...texts]);
  }

  /** Sends one of the pushes that carry a record's name where a reply has its error text. */
  pushNamed(
    command: eCmdType.userDataChg | eCmdType.userDataRefresh,
    name: string,
    texts: string[],
  ): void {
    this.post(command, [1], [name, ...texts]);
  }

  pushRefusal(command: eCmdType, reason: string): void {
    this.post(command, [0], [reason]);
  }

  private post(mType: number, value2: number[], value1: string[]): void {
    this.connection?.send(Object.assign(new changeG2C(), { mType, value2, value1 }));
  }
}

interface AnyAnswer {
  result?: number;
  numbers?: number[];
  texts?: string[];
}

/** State that a feature keeps for each player beside the record, made on first use. */
export function playerState<T>(make: (player: Player) => T): (player: Player) => T {
  return stateOf(make);
}

/** The same for any other owner: a guild, a server. */
export function stateOf<Owner extends object, T>(make: (owner: Owner) => T): (owner: Owner) => T {
  const states = new WeakMap<Owner, T>();
  return (owner) => {
    if (!states.has(owner)) states.set(owner, make(owner));
    return states.get(owner) as T;
  };
}
